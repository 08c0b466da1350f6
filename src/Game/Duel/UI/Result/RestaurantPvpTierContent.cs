/*
 * Plays the player's badge from the standing held before the duel to the one the profile reports
 * when InitializeUI runs. InitializeUI has to finish first, because PlayAnimation and the steps
 * below it read the standings, the star arch and the extra stars that it fills in. PlayAnimation
 * then picks one path, for a player already at the top tier, a win, a loss or a tie, and wins and
 * losses split again on whether the tier or class changed. RefreshTierUI puts icon, name and arch
 * on one standing; the paths that swap the badge call it again with the new data while the icon is
 * hidden.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Duel;

/// <summary>Shows the standing before the duel, and plays the way to the standing after it.</summary>
public sealed class RestaurantPvpTierContent : UIComponent
{
    const string Templates = "Assets/Game/RestaurantPvp/Prefabs/";
    const float QuickTime = 0.2f;
    const float RoomForSecondRow = 40;
    const int LastPlainTier = 2;

    [Child] readonly List _listProtectiveCardTips = null!;
    [Child("CompTierDes")] readonly RestaurantPvpResultTierResultDescribe _tierResultDescribe = null!;
    [Child] readonly UIComponent _compTier = null!;
    [Child("CompTier/CompTierIcon")] readonly RestaurantPvpTierIconItem _tierIconItem = null!;
    [Child("CompTier/CompTierName")] readonly RestaurantPvpTierNameItem _tierNameItem = null!;
    [Child("CompTier/GraphCenter")] readonly Graph _graphTierCenter = null!;
    [Child("CompTier/GraphStar")] readonly Graph _graphStar = null!;
    [Child("CompTier/GraphUpEffect")] readonly Graph _graphTierUpEffect = null!;
    [Child("CompTier/Show")] readonly Transition _showTierAnim = null!;
    [Child("ListIncreaseStar_1")] readonly List _firstStarRow = null!;
    [Child("ListIncreaseStar_2")] readonly List _secondStarRow = null!;

    RestaurantPvpResultTierClassStar _tierClassStar = null!;
    ExtraStars _extraStars = null!;
    RestaurantPvpUserTierData _oldTierData = null!;
    RestaurantPvpUserTierData _newTierData = null!;
    RestaurantPvpResult _result;

    bool IsTierChanged => _oldTierData.Tier != _newTierData.Tier;

    bool IsTierOrTierClassChanged => IsTierChanged || _oldTierData.TierClass != _newTierData.TierClass;

    /// <summary>
    /// Taken from the totals and not from RevisedTierStar, because the arch is lit from 0 again in
    /// a new class and its count alone would not give the stars won.
    /// </summary>
    int GainedStars => _newTierData.GetCurrentTotalStar() - _oldTierData.GetCurrentTotalStar();

    public async Task InitializeUI(RestaurantPvpRuntimeData duel)
    {
        _result = duel.PKResult;
        _oldTierData = duel.BeforeTheCompetitionData!.UserTierData;
        _newTierData = RestaurantPvpProfile.Current.GetSelfTierData();
        _extraStars = new(_firstStarRow, _secondStarRow, _tierResultDescribe, _graphTierCenter);
        // The arch must exist before RefreshTierUI, which sets up its stars at once.
        _tierClassStar = (await Create("ResultWindowStarAnim", _graphStar)).Get<RestaurantPvpResultTierClassStar>()!;
        await RefreshTierUI(_oldTierData);
    }

    async Task<SceneObject> Create(string template, Graph graph)
    {
        var made = await UiToolkitUtils.CreateObjectToGraph($"{Templates}{template}.prefab", graph);
        // The component can be disposed while the prefab loads. Throwing here ends the whole chain
        // of awaiting callers before they touch it.
        if (IsDisposed) throw new OperationCanceledException();
        return made ?? throw new InvalidOperationException($"There is no template {template}");
    }

    async Task RefreshTierUI(RestaurantPvpUserTierData tierData)
    {
        await Task.WhenAll(_tierIconItem.SetData(tierData, isDynamic: true), _tierIconItem.CreateDownEffect(tierData.Tier));
        // Initialize comes before PlayIdleAnimation because it rebuilds the list of star animators
        // that the idle clip is played on.
        _tierClassStar.Initialize(tierData.Row.TierStar);
        _tierNameItem.SetData(tierData);
        // The top tier has no star arch, only a score, so the graph is hidden whatever its scale.
        _graphStar.Visible = !tierData.IsMaxTier;
        _tierClassStar.PlayIdleAnimation(tierData.RevisedTierStar);
    }

    /// <summary>
    /// The old standing is tested before the result, so a player who began at the top tier gets the
    /// score animation after a win, a loss or a tie. A player who reaches the top tier in this duel
    /// still goes through the win path.
    /// </summary>
    public Task PlayAnimation() => _oldTierData.IsMaxTier ? PlayMaxTierAnimation() : _result switch
    {
        RestaurantPvpResult.Win => PlayWinAnimation(),
        RestaurantPvpResult.Fail => PlayFailAnimation(),
        _ => PlayTieAnimation(),
    };

    Task PlayShowTierUIAnimation()
    {
        Visible = true;
        _compTier.Visible = true;
        return _showTierAnim.PlayAsync();
    }

    async Task PlayWinAnimation()
    {
        // Done before the badge is shown, so that it appears in its final place. The shift is
        // added to the current Y, so another run would move the badge by a further 40.
        if (ExtraStars.IsHaveBothAwards) _compTier.Y += RoomForSecondRow;
        await PlayShowTierUIAnimation();
        await (IsTierOrTierClassChanged ? PlayTierOrTierClassImproveAnimation() : PlayStarIncreaseAnimation());
    }

    async Task PlayTieAnimation()
    {
        // The new standing is put in before anything is visible, so a tie shows the result without
        // animating a change.
        await RefreshTierUI(_newTierData);
        await PlayShowTierUIAnimation();
    }

    async Task PlayFailAnimation()
    {
        await PlayShowTierUIAnimation();
        await PlayProtectiveCardsAnimation();
        await _tierResultDescribe.CheckShowProtectionTips();
        await (IsTierOrTierClassChanged ? PlayTierOrTierClassDecreaseAnimation() : PlayStarReduceAnimation());
    }

    /// <summary>Points that fell fade in again; points that rose are stamped onto the badge.</summary>
    async Task PlayMaxTierAnimation()
    {
        const float StampScale = 5;
        await PlayShowTierUIAnimation();
        // With an unchanged score, or a new score below zero, the old text simply stays.
        if (_newTierData.Score == _oldTierData.Score || _newTierData.Score < 0) return;
        var text = _tierIconItem.TextScore;
        Change(1, 0, alpha => text.Alpha = alpha);
        // The fade takes 0.2 s and the wait 0.3 s, so the text is swapped only once it is
        // invisible.
        await this.Wait(0.3);
        _tierIconItem.SetText(_newTierData.Tier, _newTierData.Score);
        if (_newTierData.Score < _oldTierData.Score) Change(0, 1, alpha => text.Alpha = alpha);
        else
        {
            // A rise from 1200 to 1215 makes the text opaque at once and shrinks it from five
            // times its size to normal in 0.2 s. A fall from 1215 to 1200 takes the other branch
            // and fades in at normal size.
            text.Alpha = 1;
            text.Scale = new(StampScale);
            Change(StampScale, 1, scale => text.Scale = new(scale));
        }

        await this.Wait(0.3);
    }

    async Task PlayStarIncreaseAnimation()
    {
        // With both awards the arch shrinks away, the won stars appear and fly to the badge, and
        // the arch returns. Otherwise only a tip is asked for, and the last branch is also reached
        // when neither award flag is set.
        if (ExtraStars.IsHaveBothAwards)
        {
            await this.Wait(0.5);
            ScaleStars(0);
            await this.Wait(0.2);
            await _extraStars.Show(GainedStars);
            await this.Wait(0.2);
            await _extraStars.PlayFlyAnimation();
            ScaleStars(1);
            await this.Wait(0.2);
        }
        else if (ExtraStars.IsHaveConsecutiveWinsAward) await _tierResultDescribe.CheckShowConsecutiveWinsTips();
        else await _tierResultDescribe.CheckShowLastSeasonAwardTips();

        var (before, after) = (_oldTierData.RevisedTierStar, _newTierData.RevisedTierStar);
        // Equal counts leave nothing to light, so the animation and its wait are skipped.
        if (before != after) await PlayStarPuppetAnimation(before, after, delayRatio: 1);
    }

    async Task PlayTierOrTierClassImproveAnimation()
    {
        await this.Wait(0.5);
        ScaleStars(0);
        await this.Wait(0.1);
        _tierNameItem.PlayHideAnimation(QuickTime);
        await this.Wait(0.1);
        await _extraStars.Show(GainedStars);
        await BurstOldBadge();
        await PresentNewBadge();
        if (!_newTierData.IsMaxTier)
        {
            // RefreshTierUI has already lit the new count while the arch was scaled to 0. It is
            // put back to none here, so that the stars can light up one by one below.
            _tierClassStar.PlayIdleAnimation(0);
            ScaleStars(1);
            await this.Wait(0.1);
        }

        _tierNameItem.PlayShowAnimation(QuickTime);
        await this.Wait(0.2);
        // Only 70 percent of the lighting is waited for. Two stars take 2 * 0.3 + 1 = 1.6 s, so
        // this path ends after 1.12 s while the arch finishes by itself.
        if (_newTierData is { IsMaxTier: false, RevisedTierStar: > 0 and var stars })
            await PlayStarPuppetAnimation(0, stars, delayRatio: 0.7f);
    }

    /// <summary>Light gathers round the badge, the stars fly in, and it goes in a flash.</summary>
    async Task BurstOldBadge()
    {
        var light = (await Create("TierOrTierClassImprove", _graphTierUpEffect)).Find("Puppet")!.Get<SkeletalAnimator>()!;
        // The old tier chooses the clips, since it is the old badge that bursts: going from tier 2
        // to tier 3 still plays the clips of set 1.
        var set = _oldTierData.Tier <= LastPlainTier ? 1 : 2;
        light.PlaySkeletalClip($"show{set}", isLoop: false, $"idle{set}", isNextLoop: true);
        _graphTierUpEffect.Visible = true;
        await this.Wait(1);
        await _extraStars.PlayFlyAnimation();
        await this.Wait(0.3);
        // Hidden before the refresh, so the new icon loads unseen until PresentNewBadge plays it
        // in.
        _tierIconItem.HideIcon();
        await RefreshTierUI(_newTierData);
        SEManager.Instance.Play(IsTierChanged ? SoundEffect.PvpTierImprove1 : SoundEffect.PvpTierImprove2);
        if (IsTierChanged)
        {
            light.PlaySkeletalClip($"animation{set}", isLoop: false);
            // The length is read from the clip itself, so the fade below starts when the burst has
            // ended, whichever set is used.
            await this.Wait(light.GetAnimationTime($"animation{set}"));
        }

        light.PlaySkeletalClip($"fade{set}", isLoop: false);
        await this.Wait(0.3);
    }

    async Task PresentNewBadge()
    {
        if (IsTierChanged)
        {
            await _tierIconItem.PlaySpecialShowIconAnimation();
            await _tierResultDescribe.ShowTierImproveTips();
            return;
        }

        await _tierIconItem.PlayNormalShowIconAnimation();
        if (_newTierData.Row.NotLoseTierClass) await _tierResultDescribe.ShowNotLoseTierClassTips();
        else await _tierResultDescribe.ShowTierClassImproveTips();
    }

    async Task PlayStarReduceAnimation()
    {
        var (before, after) = (_oldTierData.RevisedTierStar, _newTierData.RevisedTierStar);
        if (before == after) return;
        // The sound runs beside the animation, so its 0.4 s count from the moment the stars begin
        // to break.
        PlayerSound(SoundEffect.PvpStarSplit, delay: 0.4f);
        await this.Wait(_tierClassStar.PlayFadeAnimation(before, after));
    }

    async Task PlayTierOrTierClassDecreaseAnimation()
    {
        // Breaks just the first star, whatever the old count was, and waits the 0.667 s that
        // PlayFadeAnimation returns for a fall to 0.
        await this.Wait(_tierClassStar.PlayFadeAnimation(1, 0));
        PlayerSound(SoundEffect.PvpTierSplit, delay: 0.2f);
        await _tierIconItem.PlayDamageAnimation();
        ScaleStars(0);
        await this.Wait(0.1);
        _tierNameItem.PlayHideAnimation(QuickTime);
        await this.Wait(0.3);
        _tierIconItem.HideIcon();
        // The arch is at scale 0 and the icon hidden here, so the swap is not seen. The stars of
        // the lower standing come back already lit, without the lighting that an improvement
        // plays.
        await RefreshTierUI(_newTierData);
        await _tierIconItem.PlayNormalShowIconAnimation();
        ScaleStars(1);
        await this.Wait(0.1);
        _tierNameItem.PlayShowAnimation(QuickTime);
        await this.Wait(0.5);
    }

    /// <param name="delayRatio">The part of the lighting that is waited for.</param>
    async Task PlayStarPuppetAnimation(int oldStarNum, int newStarNum, float delayRatio)
    {
        const float UntilStarLands = 0.2f;
        // Times the sounds to match the arch. From 1 star to 3, the first sound comes at 0.26 +
        // 0.2 = 0.46 s and the second at 0.76 s, while the full animation lasts 0.26 + 2 * 0.3 + 1
        // = 1.86 s.
        var first = oldStarNum * RestaurantPvpResultTierClassStar.HeldStarTime + UntilStarLands;
        for (var i = 0; i < newStarNum - oldStarNum; i++)
            PlayerSound(SoundEffect.PvpStarImprove, first + i * RestaurantPvpResultTierClassStar.NewStarTime);
        await this.Wait(_tierClassStar.PlayShowAnimation(oldStarNum, newStarNum) * delayRatio);
    }

    /// <summary>The cards that the player holds, and the one that has just been used up.</summary>
    async Task PlayProtectiveCardsAnimation()
    {
        var profile = RestaurantPvpProfile.Current;
        // Emptied first, so that the count tested below covers only the cards added in this run.
        _listProtectiveCardTips.ReturnAll();
        await Show(
            RestaurantPvpProfile.StarProtectionCardId, profile.StarProtectionCardCount,
            RestaurantPvpResultWindowStarPrompt.StarProtection_Card);
        await Show(
            RestaurantPvpProfile.TierClassProtectionCardId, profile.TierClassProtectionCardCount,
            RestaurantPvpResultWindowStarPrompt.TierClassProtection_Card);
        if (_listProtectiveCardTips.Count > 0) await this.Wait(0.2);

        async Task Show(int cardId, int held, RestaurantPvpResultWindowStarPrompt used)
        {
            // A card whose last copy was just spent has a held count of 0, but its prompt is set,
            // so it is still shown. Only a card neither held nor used is left out.
            if (held <= 0 && !profile.IsHaveResultWindowTierTips(used)) return;
            var card = (RestaurantPvpProtectiveCardItem)_listProtectiveCardTips.AddItem()!;
            card.SetData(cardId, count: -1);
            card.PlayShowAnimation();
            await this.Wait(0.1);
        }
    }

    /// <summary>
    /// Starts from the present scale and returns at once, so callers add their own wait where the
    /// next step needs the arch settled.
    /// </summary>
    void ScaleStars(float to) => Change(_graphStar.Scale.X, to, scale => _graphStar.Scale = new(scale));

    void Change(float from, float to, Action<float> set) => Tween.Value(from, to, QuickTime, set).SetTarget(this);

    /// <summary>
    /// Started as a separate task: the caller goes on at once and can time several sounds from the
    /// same moment.
    /// </summary>
    void PlayerSound(SoundEffect soundEffect, float delay) => Start(async () =>
    {
        await this.Wait(delay);
        SEManager.Instance.Play(soundEffect);
    });
}
