/*
 * Gives the releaser's side possession of up to Params[0] open orders and shows a fox painting
 * them. ShowEffect runs two timelines side by side: ShowFox handles curtain and figure,
 * ShowOrderPossess picks the orders, changes them and starts a painting for each. The show ends
 * when both are over. Side differences come from ReleaserType, through IsOwn.
 */
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A fox paints some orders in its side's colour; for a while only that side can serve them.</summary>
public abstract class OrderPossessEffect : CardEffect
{
    const string Folder = Prefabs + "OrderPossess/";

    SceneObject _fox = null!;

    bool IsOwn => ReleaserType == PlayerType.Player;

    protected override void InitRootSizeAndPosition() => GraphEffect.Position = new(Content.Width / 2, 470);

    protected override async Task PreLoadEffect() => _fox = await GraphEffect.Load(Folder + "OrderPossessFox.prefab");

    protected override Task ShowEffect() => Task.WhenAll(ShowFox(), ShowOrderPossess());

    Task ShowFox()
    {
        ShowBlackMask();
        GraphEffect.Visible = true;
        _fox.Play(IsOwn ? "idle2" : "idle1");
        PlaySound(SoundEffect.SkillOrderPossess1, delay: 0.6f);
        return HideBlackMask(2.7f);
    }

    async Task ShowOrderPossess()
    {
        await Delay(1.3f);
        SendSkillPreparationStageEndMessage();
        var targets = GetTargetOrders();
        // All orders change hands at once, before any painting is loaded, so the rule does not
        // wait for the pictures.
        foreach (var order in targets) order.PossessOrder(ReleaserType, CardEntry.Params[1]);
        _fox.Part(IsOwn ? "PaintBlue" : "PaintRed").IsActive = true;
        PlaySound(SoundEffect.SkillOrderPossess2, delay: 0.45f);
        PlaySound(SoundEffect.SkillOrderPossess2, delay: 0.85f);
        // AddGraph inserts right after the fox, so a painting added later lies behind the earlier
        // ones. Targets that are no OrderEntity are possessed without a painting.
        foreach (var order in targets.OfType<OrderEntity>().OrderBy(order => order.Go!.WorldPosition.Y)) Start(() => ShowPainting(order));
        await Delay(1.5f);
    }

    /// <summary>At random, but what the side has already comes last.</summary>
    List<BaseOrderEntity> GetTargetOrders()
    {
        var guests = LevelManager.Instance!.CustomerManager;
        var open = guests.GetAllCanCompleteOrder(PlayerType.Player).Union(guests.GetAllCanCompleteOrder(PlayerType.Opponent));
        // Union lists an order open to both sides once. The sort is stable, so the random order
        // survives within each group: of three orders, one already possessed, a count of 2 takes
        // the other two. With too few orders, all are taken.
        return [.. RandomUtils.RandomizeList(open).OrderBy(order => order.IsPossess(ReleaserType)).Take((int)CardEntry.Params[0])];
    }

    async Task ShowPainting(OrderEntity order)
    {
        var holder = AddGraph(UiToolkitUtils.GetLocalPosition(order.Go!.WorldPosition, Content));
        (await holder.Load(Folder + "OrderPossessPainting.prefab")).Play(IsOwn ? "work2" : "work1");
        await Delay(0.55f);
        // The order may have gone during the wait, so its object is checked again.
        if (order.Go is { IsAlive: true }) order.ShowPossessEffect(Folder + "OrderPossessPaintBlock.prefab");
    }
}

public sealed class SelfReleasedOrderPossessEffect : OrderPossessEffect;

public sealed class OpponentReleasedOrderPossessEffect : OrderPossessEffect;
