/*
 * Leads the player through rewards that have a window of their own. Open sorts a reward into
 * random card, lucky box or, failing both, spin. Cards and boxes go through OpenEach, which awaits
 * one window per unit and takes a waiting entry off RewardReserveProfile at the draw; a spin gets
 * a single window after its icon has flown. WindowVisit.Run supplies the closed callback, which
 * goes into the window's data as OnClose.
 */
using Torvik.Quenbar.Common.IconFly;
using Torvik.Quenbar.Shop.CardWindows;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>Rewards that are opened in a window of their own: random cards, lucky boxes and spins.</summary>
public static class RewardOpenings
{
    const float BetweenWindows = 0.3f;
    const float SpinFlyTime = 1;

    public static async Task Open(RewardItem reward, UIObject? sourceObj, Vector2 flyTargetPos)
    {
        if (RewardHelperNew.IsRandomCardReward(reward)) await OpenEach(reward, OpenRandomlyObtainedCardWindow);
        else if (RewardHelperNew.IsLuckyBoxReward(reward))
        {
            await OpenEach(reward, OpenCardLuckyBoxWindow);
            NotifyShop(SubjectType.Shop_LuckyBox);
        }
        else
        {
            NotifyShop(SubjectType.Shop_LuckySpin);
            await OpenLuckySpinWindow(reward.Id, sourceObj, flyTargetPos);
        }
    }

    static void NotifyShop(SubjectType product)
    {
        RedPointEventSystem.Instance.NotifySubject(product);
        RedPointEventSystem.Instance.NotifySubject(SubjectType.ShopView);
    }

    /// <summary>One window for each unit. Its first draw releases one reservation; a replacement draws again.</summary>
    static async Task OpenEach(RewardItem reward, Func<int, Action?, Action?, Task> open)
    {
        var reserve = GameSave.Current.Get<RewardReserveProfile>();
        for (var i = 0; i < reward.Amount; i++)
        {
            if (i > 0) await RewardHelperNew.Pause(BetweenWindows);
            // Asked anew for each unit, since the profile may hold fewer entries than Amount. With
            // 3 units and 2 entries waiting, the first two draws remove one each and the third
            // removes none, where a blind removal would log an error.
            var isReserved = reserve.IsWaitingToReceiveRewards(reward.Id);
            void Drawn()
            {
                if (isReserved) reserve.RemoveWaitingToReceiveRewards(reward.Id);
                // Without this a second draw in the same window would use up the entry that
                // belongs to the next unit.
                isReserved = false;
            }
            await open(reward.Id, Drawn, null);
        }
    }

    public static Task OpenRandomlyObtainedCardWindow(int entryId, Action? randomCardCallback, Action? closeCallback) =>
        OpenCardWindow(nameof(RandomlyObtainedCardWindow), entryId, randomCardCallback, closeCallback);

    public static Task OpenCardLuckyBoxWindow(int entryId, Action? randomCardCallback, Action? closeCallback) =>
        OpenCardWindow(nameof(CardLuckyBoxWindow), entryId, randomCardCallback, closeCallback);

    /// <summary>
    /// Adding the delegates makes closed run before closeCallback; a null closeCallback adds
    /// nothing.
    /// </summary>
    static Task OpenCardWindow(string name, int entryId, Action? drawn, Action? closeCallback) =>
        WindowVisit.Run(name, closed => new RandomlyObtainedCardWindowData
        {
            EntryId = entryId,
            OnRandomCard = drawn,
            OnClose = closed + closeCallback,
        });

    /// <summary>The ticket first flies to where spins are kept.</summary>
    public static async Task OpenLuckySpinWindow(int entryId, UIObject? sourceObject, Vector2 flyTargetPos)
    {
        if (GameConfig.Current.QueryById(entryId) is not ConsumablesEntry { Type: ConsumableType.LuckySpin } spin) return;
        if (sourceObject is { IsDisposed: false })
        {
            using var block = UITouchController.Block();
            IconFlyHelper.PlayIconFlyingAnim(sourceObject, flyTargetPos, new() { FlyTime = SpinFlyTime, IconData = entryId });
            // The flight is not awaited itself, so this wait has to last as long as FlyTime. The
            // touch block ends with this scope, before the spin window opens.
            await Clock.Game.Delay(SpinFlyTime);
        }
        var type = spin.Effect == PropEffectType.LuckySpin ? LuckySpinType.General : LuckySpinType.Super;
        await WindowVisit.Run(nameof(LuckySpinWindow), closed => new LuckySpinWindowData { Type = type, OnClose = closed });
    }
}
