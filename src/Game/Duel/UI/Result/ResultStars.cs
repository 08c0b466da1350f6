/*
 * Draws the stars of a tier class on an arch, and the won stars that fly into the badge. For the
 * arch, Initialize must run first, since it builds the animator list that the clips are played on;
 * the show and fade methods then start a task and return at once with the seconds a caller should
 * wait. Both tasks end in PlayIdleAnimation, which stores the lit count from which the next one
 * starts. A flying star is initialized, shown, and then sent to its target.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Duel;

/// <summary>The stars of one class on their arch: they light up and they break.</summary>
public sealed class RestaurantPvpResultTierClassStar : SceneComponent
{
    /// <summary>Seconds from one star to the next: those that were held already, and the new ones.</summary>
    public const float HeldStarTime = 0.26f, NewStarTime = 0.3f;

    const float StarCurveCoefficient = 0.07f;
    const float Pitch = 1.4f;
    const float FirstStarFadeTime = 0.667f;
    const float FadeTime = 1;

    public List<SceneObject> StarObjPool = [];

    readonly List<SkeletalAnimator> _listStarPuppet = [];
    int _currentHighlightStarCount;

    /// <summary>
    /// The arch is a parabola that drops with the square of the distance from the middle: a star at
    /// x = 1.4 sits 0.07 * 1.96 = 0.137 lower, one at x = 2.8 sits 0.549 lower.
    /// </summary>
    public static Vector2 GetStarLocalPos(int currentIndex, int totalCount)
    {
        var x = Pitch * RestaurantPvpTierInfo.FromMiddle(currentIndex, totalCount);
        return new(x, -StarCurveCoefficient * x * x);
    }

    /// <summary>Shows as many of the stars as the pool has.</summary>
    public void Initialize(int starTotalConut)
    {
        // Only active stars are listed. They are the first ones of the pool, so an index means the
        // same star in both lists.
        _listStarPuppet.Clear();
        foreach (var (index, star) in StarObjPool.Index())
        {
            star.IsActive = index < starTotalConut;
            if (!star.IsActive) continue;
            star.Position = new(GetStarLocalPos(index, starTotalConut), 0);
            _listStarPuppet.Add(star.Get<SkeletalAnimator>()!);
        }
    }

    public void PlayIdleAnimation(int index)
    {
        _currentHighlightStarCount = index;
        Loop(index, lit: "Idle2", unlit: "Idle1");
    }

    /// <summary>
    /// Unlike PlayIdleAnimation this leaves the stored count alone, because it is only a still pose
    /// between two animations.
    /// </summary>
    public void PlayStationaryIdleAnimation(int index) => Loop(index, lit: "StationaryIdle2", unlit: "StationaryIdle1");

    void Loop(int litCount, string lit, string unlit)
    {
        foreach (var (index, star) in _listStarPuppet.Index()) star.PlaySkeletalClip(index < litCount ? lit : unlit, isLoop: true);
    }

    /// <returns>Seconds until the new stars have settled.</returns>
    public float PlayShowAnimation(int oldIndex, int newIndex)
    {
        Start(() => Light(oldIndex, newIndex));
        // From 1 star to 3 this gives 0.26 + 2 * 0.3 + 1 = 1.86 s.
        return HeldStarTime * oldIndex + NewStarTime * (newIndex - oldIndex) + 1;
    }

    async Task Light(int oldIndex, int newIndex)
    {
        PlayStationaryIdleAnimation(_currentHighlightStarCount);
        await Clock.Game.NextFrame(this);
        // Starts at 0 and not at oldIndex, so stars already held play their shorter clip first.
        // The limit keeps a count above the number of active stars from running off the list.
        for (var k = 0; k < Math.Min(newIndex, _listStarPuppet.Count); k++)
        {
            var isHeld = k < oldIndex;
            _listStarPuppet[k].PlaySkeletalClip(isHeld ? "Show1" : "Show2", isLoop: false, "StationaryIdle2", isNextLoop: true);
            await this.Wait(isHeld ? HeldStarTime : NewStarTime);
        }

        await this.Wait(1.2);
        PlayIdleAnimation(newIndex);
    }

    /// <returns>Seconds until the lost stars are gone.</returns>
    public float PlayFadeAnimation(int oldIndex, int newIndex)
    {
        Start(() => Break(oldIndex, newIndex));
        return newIndex == 0 ? FirstStarFadeTime : FadeTime;
    }

    async Task Break(int oldIndex, int newIndex)
    {
        PlayStationaryIdleAnimation(_currentHighlightStarCount);
        await Clock.Game.NextFrame(this);
        var longest = 0f;
        // There is no wait inside the loop, so all lost stars break together. With nothing to
        // break, the wait below is 0.
        for (var k = newIndex; k < Math.Min(oldIndex, _listStarPuppet.Count); k++)
        {
            _listStarPuppet[k].PlaySkeletalClip(k == 0 ? "fade1" : "fade2", isLoop: false, "StationaryIdle1", isNextLoop: true);
            longest = k == 0 ? FirstStarFadeTime : FadeTime;
        }

        await this.Wait(longest);
        PlayIdleAnimation(newIndex);
    }
}

/// <summary>A star that was won, on its way into the badge.</summary>
public sealed class RestaurantPvpResultIncreaseStar : UIComponent
{
    public const string StarPath = "Assets/Game/RestaurantPvp/Prefabs/OneStar.prefab";
    const float CurveCoefficient = 0.00033f;
    const float StarScale = 85;
    const float FlyTime = 0.3f;

    [Child] readonly Graph _graphStar = null!;

    UIObject _flyTarget = null!;
    SkeletalAnimator? _starPuppetAnimation;

    public async Task Initialize(UIObject flyTarget, int currentIndex, int totalCount)
    {
        // Several stars may be set up in turn, and the owner can be gone before this one starts.
        if (IsDisposed) return;
        _flyTarget = flyTarget;
        var aside = RestaurantPvpTierInfo.StarPitch * RestaurantPvpTierInfo.FromMiddle(currentIndex, totalCount);
        // Bends the row like the arch, but with the opposite sign: a star 100 units aside is moved
        // by +3.3 in Y.
        _graphStar.Position = Size / 2 + new Vector2(0, CurveCoefficient * aside * aside);
        _graphStar.Visible = false;
        var star = await UiToolkitUtils.CreateObjectToGraph(StarPath, _graphStar, StarScale);
        // Stays null if the prefab or its puppet is missing. The clip calls then do nothing, while
        // showing and flying still work.
        _starPuppetAnimation = star?.Find("Puppet")?.Get<SkeletalAnimator>();
    }

    public void Show_1()
    {
        if (IsDisposed) return;
        Show("show");
        SEManager.Instance.Play(SoundEffect.PvpAStarShow);
    }

    /// <summary>Silent, for stars that come together.</summary>
    public void Show_2() => Show("show2");

    void Show(string clip)
    {
        _graphStar.Visible = true;
        _starPuppetAnimation?.PlaySkeletalClip(clip, isLoop: false);
    }

    public void FlyToTarget()
    {
        // The target's origin is converted into this component's coordinates, because the graph's
        // position is local to it.
        Tween.Value(_graphStar.Position, _flyTarget.ToOther(default, this), FlyTime, place => _graphStar.Position = place).SetTarget(this);
        _starPuppetAnimation?.PlaySkeletalClip("fade", isLoop: false);
    }
}
