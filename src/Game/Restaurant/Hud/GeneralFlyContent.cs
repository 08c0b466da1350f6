/*
 * Turns events of the level into effects over the interface. Energy, goal and ray events pass
 * through Show, which gives each flight its own Arrival and keeps its errors from the others;
 * EnergyFlight, RayFlight and FlyGoal then do the moving. A bomb becomes an OrderBombEffect, whose
 * rays come back here as ShowRayLightEffect events.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>
/// Shows where something went: energy to the card, icons to the goal, rays of light to whatever a booster changes. Whoever
/// sends one of them is called back exactly once, also when nothing could be shown.
/// </summary>
public sealed class GeneralFlyContent : AbstractUIComponent
{
    /// <summary>While a guide runs, flights are seen above its mask.</summary>
    UIComponent FlightParent => GuideManager.Instance.IsInGuide ? Game.Current.Stage : this;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        // FlightParent is read when the flight starts; a guide that begins or ends later does not
        // move the flight to another parent.
        Listen<LevelEventDefine.DisplayGetEnergy>(message =>
            Start(() => Show(message.Callback, arrival => EnergyFlight.Show(FlightParent, message, arrival))));
        // FlyGoal gets no Arrival, so the callback comes when Show disposes it, after the whole
        // flight.
        Listen<LevelEventDefine.DisplayGetGoal>(message => Start(() => Show(message.Callback, _ => FlyGoal(message))));
        Listen<LevelEventDefine.ShowRayLightEffect>(message =>
            Start(() => Show(message.OnComplete, arrival => RayFlight.Show(FlightParent, message, arrival))));
        Listen<LevelEventDefine.DisplayBombOrder>(message => ShowBombOrder(message.Orders, message.Position));
        Listen<LevelEventDefine.AutoServeOrder>(message => Waiter.ServeAll(this, message.Target));
    }

    /// <param name="position">In the world.</param>
    void ShowBombOrder(List<BaseOrderEntity> orders, Vector3 position)
    {
        const string Bomb = "Assets/Game/Restaurants/Common/SpecialOrder/Prefabs/SpecialOrderBomb.prefab";
        var bomb = Game.Current.Templates.Create(Bomb, null)!;
        // Has to be set before the effect starts, which reads the bomb's world position as the
        // source of its rays.
        bomb.Position = position + new Vector3(0.75f, -0.7f, 0);
        // The count of 0 matters only if orders is empty; otherwise the portions come from the
        // orders.
        Start(new OrderBombEffect(new(PlayerType.Player, 0, bomb, this, orders, Scale: 1.5f, Interval: 0.15f)).Show);
    }

    async Task Show(Action? callback, Func<Arrival, Task> flight)
    {
        using var shown = new ShownEffect(nameof(GeneralFlyContent));
        // Made before the check for disposal, so that the sender is answered even if this
        // component has gone. Cancellation passes through ShowErrors.Catch, but the using still
        // disposes the Arrival.
        using var arrival = new Arrival(callback);
        if (!IsDisposed) await ShowErrors.Catch(nameof(GeneralFlyContent), () => flight(arrival));
    }

    /// <summary>The icon springs out of its place, then hurries to its counter.</summary>
    async Task FlyGoal(LevelEventDefine.DisplayGetGoal message)
    {
        const float LastScale = 0.9f;
        var (target, icon) = (message.TargetObj, message.TargetGoalIcon);
        if (target.IsDisposed || icon.IsDisposed) return;
        var thing = new FlyingThing(FlightParent.Add(GoalIcon(icon.Size))) { Place = message.SourcePos };
        try
        {
            var popScale = LevelInfo.Current.LevelGoal == LevelGoal.Gold ? 1.2f : 1.4f;
            // The upper bound is exclusive, so each axis gets a whole number from -100 to 100.
            var spread = new Vector2(Game.Current.LookRandom.Next(-100, 101), Game.Current.LookRandom.Next(-100, 101));
            // Not awaited: it runs beside the move and takes the same 0.3 seconds, so the pop is
            // over when the shrinking begins.
            _ = thing.Body.ScaleTo(popScale, 0.3f, Ease.QuadOut);
            await thing.MoveTo(message.SourcePos + spread, 0.3f, Ease.QuadOut);
            _ = thing.Body.ScaleTo(LastScale, 0.5f, Ease.QuadOut);
            // The counter's place is read only now, after the pop, and is not followed during the
            // flight.
            await thing.MoveTo(target.CentreInRoot, 0.5f, Ease.QuadOut);
        }
        finally { thing.Body.Dispose(); }
    }

    static UIComponent GoalIcon(Vector2 size)
    {
        var goal = LevelInfo.Current.LevelGoal;
        var icon = (goal == LevelGoal.Gold ? Game.Current.Packages.Create("ui://LevelWindowPackage/CompFlyCoin") : null)
            ?? new UIComponent { Pivot = new(0.5f) };
        icon.Touchable = false;
        icon.Size = size;
        // Filled only if it is empty: an icon from the package brings its own content, while the
        // plain component, also used when the coin cannot be created, needs a loader.
        if (icon.Count == 0) icon.Add(new Loader { Url = goal.IconUrl(), Size = size });
        return icon;
    }
}
