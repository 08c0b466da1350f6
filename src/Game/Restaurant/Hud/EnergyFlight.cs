/*
 * Flies an energy icon from an order to its card. Show builds the body, hides the order's own
 * object and awaits the stages in turn: Trail loads the sparks, Fly hops, winds up and dashes,
 * then Burst, the arrival and Bounce follow. The FlyingThing carries the current place from one
 * movement to the next. The body is disposed however the flight ends, while the Arrival belongs to
 * the caller.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>Energy hops off an order, winds up, and dashes into the card.</summary>
static class EnergyFlight
{
    const float TrailScale = 70;
    const float WindUp = 60;
    const float SecondsPerUnit = 0.25f / 1000;
    const float AfterBurst = 1;

    static readonly Vector2 UsualIcon = new(45, 62);

    public static async Task Show(UIComponent parent, LevelEventDefine.DisplayGetEnergy message, Arrival arrival)
    {
        var (source, target) = (message.SourceObj, message.TargetObj);
        // The body is created by the last of the three checks, so an early return leaves nothing
        // to dispose. The arrival is not told here; that is left to the caller.
        if (!source.IsAlive || target.IsDisposed || Game.Current.Packages.Create("ui://CommonUIPackage/CompIconFlyItem") is not { } body)
            return;
        body.Touchable = false;
        // The size has to be set before Place, whose setter subtracts half of it to bring the
        // middle of the body to the point.
        body.Size = target.ActualSize;
        var thing = new FlyingThing(parent.Add(body)) { Place = Camera.ToStage(source.WorldPosition) };
        try
        {
            var icon = body.Child<CommonRewardIconItem>("CompRewardIcon")!;
            icon.Size = IconSize(source);
            icon.SetData(
                message.PlayerType == PlayerType.Player ? "ui://CommonUIPackage/energy_blue" : "ui://CommonUIPackage/energy_red", -1, "");
            source.IsActive = false;
            var trail = await Trail(thing, message.PlayerType);
            await Fly(thing, icon, target);
            Burst(trail);
            // Told as soon as the dash ends, so the receiver does not wait for the second in which
            // the body stays alive for the burst.
            arrival.Tell();
            Bounce(target);
            await GameTweenManager.Instance.DelayAsync(AfterBurst, body);
        }
        finally { body.Dispose(); }
    }

    static Vector2 IconSize(SceneObject source)
    {
        if (source.Find("Icon") is not { } icon || icon.Get<SceneRenderer>() is not { } renderer) return UsualIcon;
        return new Vector2(renderer.Bounds.Width, renderer.Bounds.Height) * icon.WorldScale;
    }

    static async Task<SceneObject?> Trail(FlyingThing thing, PlayerType side)
    {
        var address = $"Assets/Game/Effect/Prefab/Effect_UI_EnergyRayLight_{(side == PlayerType.Player ? "Blue" : "Red2")}.prefab";
        // Without an effect the result is null and the icon flies without sparks. TrailScale goes
        // both here and to LeaveBehind, because the drift of the sparks is divided by the scale at
        // which they are shown.
        var trail = await UiToolkitUtils.CreateObjectToGraph(address, thing.Body.Child<Graph>("GraphBelowTheIcon")!, TrailScale);
        if (trail == null) return null;
        thing.LeaveBehind(trail, TrailScale);
        trail.Find("Step_1").TrySetActive(true);
        trail.Find("Step_2").TrySetActive(true);
        return trail;
    }

    static async Task Fly(FlyingThing thing, UIObject icon, UIObject target)
    {
        _ = Tween.Value(1, 1.6f, 0.15f, scale => icon.Scale = new(scale)).WithLevel(icon);
        SEManager.Instance.Play(SoundEffect.GetEnergy);
        await thing.MoveTo(thing.Place + new Vector2(Hop(), Hop()), 0.25f, Ease.BackOut);
        await GameTweenManager.Instance.DelayAsync(0.04f, icon);
        SEManager.Instance.Play(SoundEffect.EnergyFly, delay: 0.07f);
        // The card may have gone during the hop. The end is then the thing's own place, so the
        // wind-up and the dash lead nowhere.
        var end = target.IsDisposed ? thing.Place : target.CentreInRoot;
        var way = thing.Place - end;
        // Draws back 60 units, away from the card: with the end at (0, 0), a thing at (300, 0)
        // goes to (360, 0). A way of almost no length is left out, as it has no direction to
        // normalize.
        await thing.MoveTo(thing.Place + (way.Length() > 0.01f ? Vector2.Normalize(way) * WindUp : default), 0.15f, Ease.SineOut);
        // Measured after the wind-up: 360 units would take 0.09 seconds and get 0.15, 800 take
        // 0.2, and from 1000 on it stays at 0.25.
        var duration = Math.Clamp(Vector2.Distance(end, thing.Place) * SecondsPerUnit, 0.15f, 0.25f);
        // Lasts 0.1 seconds longer than the dash, so that the icon is still partly visible when it
        // reaches the card.
        _ = Tween.Value(1, 0, duration + 0.1f, alpha => icon.Alpha = alpha).SetEase(Ease.QuadIn).WithLevel(icon);
        await thing.MoveTo(end, duration, Ease.QuadIn);
    }

    /// <summary>40 to 59 units to one side or the other.</summary>
    static float Hop() => Game.Current.LookRandom.Next(40, 60) * (Game.Current.LookRandom.Next(2) == 0 ? 1 : -1);

    static void Burst(SceneObject? trail)
    {
        foreach (var step in (ReadOnlySpan<string>)["Step_1", "Step_2"])
            trail?.Find(step)?.GetAll<Particles>().ForEach(sparks => sparks.Stop());
        trail?.Find("Step_3").TrySetActive(true);
    }

    static void Bounce(UIObject target)
    {
        // The loops go up to 1.5 and back to 1; an odd number of them would leave the card
        // enlarged.
        if (!target.IsDisposed)
            Tween.Value(1, 1.5f, 0.1f, scale => target.Scale = new(scale)).SetLoops(2, LoopType.BackAndForth).WithLevel(target);
    }
}
