/*
 * Sends a duck across the victim's view in three crossings, with a trail of bubbles, and changes
 * no rule of the level. Each sealed class describes its path as a Course; PreLoadEffect builds a
 * clipped pond from it and PlayMoveAnimation swims it. ShowEffect plays the entrance first, then
 * frees the card and lifts the curtain before the swim starts. The looping bubble sound outlives
 * single steps, so both the end of the swim and OnDispose stop it.
 */
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A rubber duck swims three times across the other side's view and leaves bubbles there. Nothing else changes.</summary>
public abstract class YellowDuckEffect : AttackEffect
{
    const string Folder = Prefabs + "YellowDuck/";

    UIComponent _pond = null!;
    FlyingThing _swimmer = null!;
    SceneObject _duck = null!;
    /// <summary>
    /// Set only while the loop plays; null tells OnDispose that there is nothing to stop.
    /// </summary>
    AudioPlayer? _bubbleSound;

    /// <param name="Left">The duck and its bubbles are seen only right of it.</param>
    /// <param name="Entry">Where the duck drops in.</param>
    /// <param name="Nudge">Its run-up to the right.</param>
    /// <param name="Beyond">How far it swims out of sight.</param>
    /// <param name="Step">How much lower each crossing lies.</param>
    protected readonly record struct Course(float Scale, float Left, Vector2 Entry, float Nudge, float Beyond, float Step);

    protected override float DisposeDelay => 2;

    protected abstract Course Swim { get; }

    protected abstract void Enter();

    protected override async Task PreLoadEffect()
    {
        var scale = Swim.Scale * Camera.WorldUnit;
        await GraphEffect.Load(Folder + "YellowDuckEnter.prefab", scale);
        _pond = Content.Add(new UIComponent { Visible = false, IsClipped = true, X = Swim.Left });
        _pond.Size = new(Content.Width - Swim.Left, Content.Height);
        _swimmer = new(_pond.Add(new UIComponent()));
        _duck = await _swimmer.Body.Add(new Graph()).Load(Folder + "YellowDuckMove.prefab", scale);
        _swimmer.LeaveBehind(_duck, scale);
        // Rate shrinks with the area, not the length: at scale 0.6 only 0.36 of the bubbles
        // remain.
        foreach (var bubbles in _swimmer.Trail) bubbles.Rate *= Swim.Scale * Swim.Scale;   // a small duck must not hide the score
    }

    protected override async Task ShowEffect()
    {
        ShowBlackMask();
        Enter();
        GraphEffect.Reveal().Play("idle");
        PlaySound(SoundEffect.SkillYellowDuck2);
        await Delay(1.03f);
        _ = HideBlackMask();
        SendSkillPreparationStageEndMessage();
        await PlayMoveAnimation();
    }

    async Task PlayMoveAnimation()
    {
        // Swim is worked out anew at each read, so one copy serves the whole path.
        var (puppet, course) = (_duck.Animator(), Swim);
        _swimmer.Place = Content.ToRoot(course.Entry);
        _pond.Visible = true;
        puppet.SetFlipX(true);
        puppet.PlaySkeletalClip("in", isLoop: false);
        PlaySound(SoundEffect.SkillYellowDuck1);
        await Delay(0.5f);
        puppet.PlaySkeletalClip("idle", isLoop: true);
        await TweenMove(course.Entry.X + course.Nudge, 0.3f, Ease.QuadOut);
        _bubbleSound = SEManager.Instance.Play(SoundEffect.SkillYellowDuck2, isLoop: true);
        _duck.Part("BubblePs").IsActive = true;
        // With a content width of 1000, the course with Left 500 enters at 920, backs up to 970,
        // then swims to 380, 1120 and 380. Each end lies outside the pond, so the turns are not
        // seen.
        await TweenMove(course.Left - course.Beyond, 0.8f, Ease.QuadIn);
        Turn(looksLeft: false);
        await TweenMove(Content.Width + course.Beyond, 0.7f, Ease.Linear);
        Turn(looksLeft: true);
        await TweenMove(course.Left - course.Beyond, 0.7f, Ease.Linear);
        puppet.Object.IsActive = false;
        foreach (var bubbles in _swimmer.Trail) bubbles.Stop();
        StopBubbleSound();
        // Bubbles already out stay visible for these 3 s, and for the DisposeDelay of 2 s after
        // them.
        await Delay(3);

        void Turn(bool looksLeft)
        {
            puppet.SetFlipX(looksLeft);
            _swimmer.Place += new Vector2(0, course.Step);
        }
    }

    /// <summary>
    /// Only X changes; the height stays as Turn last set it. Place is in root units, so the target
    /// is converted from Content first.
    /// </summary>
    Tween TweenMove(float targetX, float moveDuration, Ease ease) =>
        _swimmer.MoveTo(_swimmer.Place with { X = Content.ToRoot(new(targetX, 0)).X }, moveDuration, ease);

    void StopBubbleSound()
    {
        SEManager.Instance.Stop(SoundEffect.SkillYellowDuck2, _bubbleSound, isNeedFade: true);
        _bubbleSound = null;
    }

    public override void OnDispose()
    {
        // An effect disposed in mid-swim never reaches the stop at the end of PlayMoveAnimation,
        // and the loop would play on.
        if (_bubbleSound != null) StopBubbleSound();
        base.OnDispose();
    }
}

public sealed class SelfReleasedYellowDuckEffect : YellowDuckEffect
{
    protected override float Height => 243;

    protected override Course Swim => new(0.6f, Content.Width / 2, new(Content.Width - 80, 130), Nudge: 50, Beyond: 120, Step: 90);

    protected override void Enter() => FlyToOpponent(lift: 80);
}

public sealed class OpponentReleasedYellowDuckEffect : YellowDuckEffect
{
    const float FromBelow = 1570;

    protected override float Height => 370;

    /// <summary>The duck comes back above the caption.</summary>
    protected override CardSpot Spot => new(Stand, CaptionY: 1000);

    /// <summary>
    /// The height is measured from the lower edge: with a content height of 2000 the crossings lie
    /// at 430, 580 and 730.
    /// </summary>
    protected override Course Swim => new(1, 0, new(Content.Width - 130, Content.Height - FromBelow), Nudge: 80, Beyond: 200, Step: 150);

    protected override void Enter() => GraphEffect.Visible = true;
}
