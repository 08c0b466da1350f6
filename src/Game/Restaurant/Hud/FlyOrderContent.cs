using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>
/// Carries served dishes to their orders. An order is complete only when its dish lands, so every flight lands exactly
/// once: one that fails or is cut short lands with empty hands.
/// </summary>
public sealed class FlyOrderContent : AbstractUIComponent
{
    const string Trail = "Assets/Game/Effect/Prefab/Effect_TuoWei/Effect_UI_Tuowei_Food.prefab";
    const int HoldFlightsGuide = 32000121;
    const int ReleaseFlightsGuide = 32000123;

    /// <summary>A flight takes 0.4 seconds for 1000 units, but never much less or more.</summary>
    const float SecondsPerUnit = 0.4f / 1000;

    const float ShrinkPart = 0.8f;
    const float Bend = 35;
    const float BendDepth = 0.35f;

    /// <summary>How far a bend may leave the screen.</summary>
    const float BendMargin = 100;

    readonly List<Tween> _moving = [];

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Listen<LevelEventDefine.FlyOrder>(message =>
            Start(() => ShowErrors.Catch("FlyToOrderWithLocalPosition Show", () => Fly(message.FlyOrderData))));
        Listen<GuideEventDefine.TriggerBegin>(message => { if (message.Id == ReleaseFlightsGuide) Release(); });
        Listen<LevelEventDefine.RulesOrderCompleted>(message => Start(() => ShowErrors.Catch(
            "CreateRulesOrderCompleted Show",
            () => CreateRulesOrderCompleted(message.Go, message.SpecialRulesType, message.ReleaserType))));
    }

    Task CreateRulesOrderCompleted(SceneObject go, SpecialRulesType specialRulesType, PlayerType releaserType) =>
        SpecialRulesEffectFactory.CreateRulesEffect(go, this, specialRulesType, releaserType)?.Show()
            ?? throw new NotSupportedException($"The rule {specialRulesType} has no effect");

    async Task Fly(FlyOrderData data)
    {
        using var shown = new ShownEffect("FlyOrderContent FlyToOrderWithLocalPosition");
        var parent = GuideManager.Instance.IsInGuide ? Game.Current.Stage : (UIComponent)this;   // above the guide's mask
        UIComponent? body = null;
        using var landing = new Arrival(() => Land(data, body));
        try
        {
            if (IsDisposed || Game.Current.Packages.Create("ui://LevelWindowPackage/CompOrder") is not { } made) return;
            body = parent.Add(made);
            var (flight, start, target) = await Prepare(data, body);
            var duration = Math.Clamp(Vector2.Distance(start, target) * SecondsPerUnit, 0.3f, 0.4f);
            Shrink(body, ShrinkPart * duration);
            await Hold(
                data.OrderSource == OrderSource.Worktable
                    ? Curve(flight, start, target, duration)
                    : flight.MoveTo(target, duration, Ease.QuadIn));
            landing.Tell();
            SEManager.Instance.Play(SoundEffect.OrderComplete);
        }
        finally
        {
            landing.Tell();   // while the dish can still be handed over
            body?.Dispose();
        }
    }

    /// <summary>Puts the dish where it was served, in the size that it had there.</summary>
    static async Task<(FlyingThing Flight, Vector2 Start, Vector2 Target)> Prepare(FlyOrderData data, UIComponent body)
    {
        var flight = new FlyingThing(body);
        var (source, target) = (Camera.ToStage(data.SourcePosition), Camera.ToStage(data.TargetPosition));
        var trail = body.Insert(new Graph(), 0);
        if (FlyingDish.Load(body, data.DishId) is { Children: [var holder, ..] })
        {
            if (data.OrderSource == OrderSource.Worktable) body.Scale = new Vector2(1 / holder.Scale.X, 1 / holder.Scale.Y);
            trail.Position = new Vector2(holder.Position.X, -holder.Position.Y) * Camera.WorldUnit;
            source -= trail.Position * body.Scale;
        }
        flight.Place = source;
        if (await UiToolkitUtils.CreateObjectToGraph(Trail, trail) is { } sparks) flight.LeaveBehind(sparks, Camera.WorldUnit);
        return (flight, source, target);
    }

    /// <summary>The dish leaves the interface with whoever waits for it.</summary>
    static void Land(FlyOrderData data, UIComponent? body)
    {
        var dish = FlyingDish.Take(body);
        if (data.CompleteCB == null) dish?.Destroy();
        try { data.CompleteCB?.Invoke(dish); }
        catch (Exception error) { ShowErrors.Report("FlyToOrderWithLocalPosition CompleteCB", error); }
    }

    /// <summary>What the player serves flies off also in a pause: a guide that has paused the level waits for it.</summary>
    static Tween Curve(FlyingThing flight, Vector2 start, Vector2 target, float duration)
    {
        var side = Game.Current.Random.Next(100) < 50 ? -Bend : Bend;
        var middle = Middle(start, target, side);
        if (middle.X < -BendMargin || middle.X > View.Width + BendMargin) middle = Middle(start, target, -side);
        var path = new CurvePath(PathKind.CatmullRom, new(start, 0), new(middle, 0), new(target, 0));
        return new Tween(duration, way => { var now = path.At(way); flight.Place = new(now.X, now.Y); }).SetEase(Ease.SineIn)
            .WithLevel(flight.Body)
            .Play();
    }

    static Vector2 Middle(Vector2 start, Vector2 target, float degrees) =>
        start + Vector2.Transform(target - start, Matrix3x2.CreateRotation(degrees * MathF.PI / 180)) * BendDepth;

    /// <summary>A bubble shows its dishes smaller than a table does.</summary>
    void Shrink(UIComponent body, float seconds)
    {
        if (body.Scale != Vector2.One)
            Hold(Tween.Value(body.Scale, Vector2.One, seconds, scale => body.Scale = scale).SetEase(Ease.SineIn).WithLevel(body).Play());
    }

    /// <summary>One step of the tutorial lets dishes wait until it has explained them.</summary>
    Tween Hold(Tween flight)
    {
        _moving.Add(flight.OnKill(() => _moving.Remove(flight)));
        return GuideManager.Instance.IsPlayingGuideById(HoldFlightsGuide) ? flight.Pause() : flight;
    }

    void Release() => _moving.ForEach(static tween => tween.Play());
}
