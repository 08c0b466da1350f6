using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>What a special rule shows over the level.</summary>
public class SpecialRulesEffect
{
    public virtual Task Show() => Task.CompletedTask;
}

public static class SpecialRulesEffectFactory
{
    const int RaysOfABomb = 5;

    /// <param name="go">The rule's mark on the order that was served.</param>
    /// <returns>Null for a rule that shows nothing.</returns>
    public static SpecialRulesEffect? CreateRulesEffect(
        SceneObject go, UIComponent root, SpecialRulesType specialRulesType, PlayerType playerType) =>
        specialRulesType == SpecialRulesType.Bomb ? new OrderBombEffect(new(playerType, RaysOfABomb, go, root)) : null;
}

/// <param name="PlayerType">Who is paid.</param>
/// <param name="FinishOrderCount">Portions that the bomb picks itself when it is given no orders.</param>
/// <param name="BombGo">The bomb's figure, where it lies in the world; the effect takes it over.</param>
/// <param name="Root">Where the bomb and its rays are shown.</param>
/// <param name="Scale">Of the bomb; 0 for the size that it has on an order.</param>
/// <param name="Interval">Seconds between two rays; 0 for the usual pace.</param>
public sealed record OrderBombEffectData(
    PlayerType PlayerType, int FinishOrderCount, SceneObject BombGo, UIComponent Root, List<BaseOrderEntity>? Orders = null,
    float Scale = 0, float Interval = 0);

/// <summary>A bomb goes off and fires a ray at one order after another; each is paid as if it had been served.</summary>
public sealed class OrderBombEffect(OrderBombEffectData data) : SpecialRulesEffect
{
    const float ShrinkTime = 0.2f;
    const float UsualInterval = 0.1f;

    public override async Task Show()
    {
        using var shown = new ShownEffect(nameof(OrderBombEffect));
        using var portions = data.Orders is { Count: > 0 } orders
            ? new CardPortions(CardPortions.InRounds(orders.Distinct(), CardPortions.All), data.PlayerType)
            : CardPortions.Spread(data.FinishOrderCount, data.PlayerType);
        if (portions.Count == 0)
        {
            data.BombGo.Destroy();
            return;
        }
        var source = Camera.ToStage(data.BombGo.WorldPosition);
        var holder = data.Root.Add(new Graph { Position = data.Root.FromRoot(source) });
        UiToolkitUtils.SetObjectToGraph(data.BombGo, holder, Camera.WorldUnit * (data.Scale > 0 ? data.Scale : 1));
        data.BombGo.Find("Puppet")!.Get<SkeletalAnimator>()!.PlaySkeletalClip("work", isLoop: true);
        SEManager.Instance.Play(SoundEffect.OrderBomb);
        foreach (var portion in portions)
        {
            ShowServeAnimation(portion, source);
            await GameTweenManager.Instance.DelayAsync(data.Interval > 0 ? data.Interval : UsualInterval, data.Root);
        }
        _ = holder.ScaleTo(0, ShrinkTime, Ease.QuadOut).OnComplete(holder.Dispose);
    }

    static void ShowServeAnimation(CardPortion portion, Vector2 source)
    {
        if (LevelManager.Instance is not { IsFinish: false } level || portion.Place is not { } target || !portion.Take()) return;
        var lights = Enum.GetValues<RayLight>();
        LevelEventDefine.ShowRayLightEffect.SendEventMessage(source, target, lights[Game.Current.LookRandom.Next(lights.Length)], () =>
        {
            if (LevelManager.Instance == level && !level.IsFinish) portion.Land(null, CompleteOrderType.SpecialRule);
        });
    }
}
