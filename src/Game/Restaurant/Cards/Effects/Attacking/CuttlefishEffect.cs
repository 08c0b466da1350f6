/*
 * Plays the squid card in two variants, one for the side that played it and one for the victim.
 * ShowEffect sets the timing: it darkens the view, lets the variant's Enter bring the squid in,
 * and starts PlayAnimation alongside its own delays. PlayAnimation runs the dance and then places
 * the blots where RandomInkPos says. The variants differ in size, height, entrance and blot
 * places.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A squid dances and spits ink over the other side's view. Nothing else changes; its time runs on in a pause.</summary>
public abstract class CuttlefishEffect : AttackEffect
{
    const string Puppet = "CuttlefishPuppet";
    const float DanceTime = 3;

    SceneObject _squid = null!;

    protected abstract float Scale { get; }

    protected virtual float InkScale => 1;

    /// <summary>Seconds.</summary>
    float InkTime => CardEntry.Params[0];

    /// <summary>A place for each blot, in world units from the squid.</summary>
    protected abstract Vector2[] RandomInkPos();

    protected abstract void Enter();

    protected override async Task PreLoadEffect() => _squid = await GraphEffect.Load(Prefabs + "CuttlefishEffect.prefab", Scale);

    protected override async Task ShowEffect()
    {
        var inkTime = InkTime;
        ShowBlackMask();
        Enter();
        // Not awaited: the mask leaves after DanceTime, whatever the animation is still doing.
        Start(PlayAnimation);
        await DelayThroughPause(DanceTime);
        await HideBlackMask();
        Start(() => SendDisplayCardEffectEndMessage(0.2f));
        // Keeps the effect going for the ink's time after the dance and the mask's departure.
        await DelayThroughPause(inkTime);
    }

    async Task PlayAnimation()
    {
        _squid.Part(Puppet).IsActive = true;
        var squid = _squid.Animator(Puppet);
        squid.PlaySkeletalClip("work", isLoop: false);
        PlaySound(SoundEffect.SkillCuttlefishShow);
        foreach (var hop in new[] { 1, 1.6f, 2.2f }) PlaySound(SoundEffect.SkillCuttlefishJump, hop);
        // The spit starts 0.2 s before the dance clip ends.
        await DelayThroughPause(squid.GetAnimationTime("work") - 0.2f);
        PlaySound(SoundEffect.SkillCuttlefishShowInk);
        _squid.Part("Spit").IsActive = true;
        var ink = _squid.Part("Ink");
        ink.Scale = new(InkScale);
        // Zip stops at the shorter list, so one place shows one blot and three places show up to
        // three.
        foreach (var (blot, place) in ink.Children.ToArray().Zip(RandomInkPos()))
        {
            blot.Position = new(place, 0);
            blot.IsActive = true;
            var animator = blot.Get<SkeletalAnimator>()!;
            // Stretches the clip to last InkTime: a 2 s clip with 4 s of ink plays at speed 0.5.
            animator.PlaySkeletalClip("work", isLoop: false, timeScale: animator.GetAnimationTime("work") / InkTime);
            await DelayThroughPause(0.08f);
        }
    }
}

public sealed class SelfReleasedCuttlefishEffect : CuttlefishEffect
{
    protected override float Height => 260;

    protected override float Scale => 50;

    protected override float InkScale => 0.8f;

    /// <summary>In the face of the opponent's chef.</summary>
    protected override Vector2[] RandomInkPos()
    {
        // Without a chef on display the way is zero and the blot lands on the squid itself.
        var way = (Display.Chef(VictimType) ?? Stand) - Stand;
        // Interface y grows downwards, world y upwards, hence the sign. Dividing by 50 * 0.8 = 40
        // undoes both scales: a chef 200 right and 80 below gives (5, -2).
        return [new Vector2(way.X, -way.Y) / (Scale * InkScale)];
    }

    protected override void Enter()
    {
        ShowHighlightObject(Display.Chefs, isBeforeEffect: true);
        FlyToOpponent(lift: 50);
    }
}

public sealed class OpponentReleasedCuttlefishEffect : CuttlefishEffect
{
    /// <summary>
    /// Each row is one complete layout, a place per blot; negative y lies below the squid.
    /// </summary>
    static readonly Vector2[][] InkPos =
    [
        [new(0, -4), new(-2.8f, -9), new(2.5f, -11)],
        [new(0, -4.5f), new(-2.8f, -12), new(2.5f, -9.5f)],
        [new(0, -10), new(-2.8f, -3), new(2.5f, -4.5f)],
        [new(0, -10), new(-2.8f, -4.5f), new(2.5f, -3)],
    ];

    protected override float Height => 500;

    protected override float Scale => 100;

    protected override Vector2[] RandomInkPos() => InkPos[Game.Current.LookRandom.Next(InkPos.Length)];

    protected override void Enter() => DropIn();
}
