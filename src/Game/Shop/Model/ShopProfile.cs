/*
 * Keeps the player's daily deals and the current pack, renews both and records purchases.
 * CheckRefreshShopProduct runs the daily round: the ladder takes at most one step, then the deals
 * are drawn, then the day is marked. PurchaseProduct books claims and spending, and the spending
 * raises the target stage in GiftData that the next step of the ladder reads.
 * LastRefreshDailyProductTime marks the current day, and both refreshes are judged by it. The
 * OnUnlock methods replace deals outside this round.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Shop;

/// <summary>What the shop offers this player now. Its day turns at 00:00 UTC.</summary>
public sealed class ShopProfile : SavedProfile
{
    const int WelcomeGroup = 1;
    const int NormalGroup = 2;
    const int LowestStagePacks = 3;
    const int DaysUntilStageFalls = 3;
    const int FirstWelcomePack = 3801001;
    const int SecondWelcomePack = 3801002;

    public GiftData GiftData = new();
    public List<ShopProductEntry> DailyProductData = [];
    public string LastRefreshDailyProductTime = "";
    public string LuckyBoxNextRefreshTime = "";

    /// <summary>The ladder has just started: its pack hops when the page is shown.</summary>
    public bool IsNeedDisplayUnlockShopGiftEffect;

    public static ShopProfile Current => GameSave.Current.Get<ShopProfile>();

    static DateTime Now => TimeKit.GetServerTimeUtc();

    /// <summary>True when anything was drawn again or a new day has begun.</summary>
    public bool CheckRefreshShopProduct()
    {
        if (!EntryUnlockHelper.IsUnlockShopDailyDeals()) return false;
        var hasNewPack = IsNeedRefreshGiftProduct();
        if (hasNewPack) RefreshGiftProduct();   // it must still see yesterday's target stage
        var hasNewDeals = IsNeedRefreshDailyProduct();
        if (hasNewDeals) RefreshDailyProduct();
        // Both checks above need the old mark, and drawing does not move it, so the day is marked
        // last. Resetting the spending also drops the target stage to T3.
        if (!IsNewDaily()) return hasNewPack || hasNewDeals;
        GiftData.ResetDailySpendCash();
        MarkDay();
        return true;
    }

    public bool IsNewDaily() => !TimeKit.IsSameDay(GetLastRefreshDailyProductDate(), Now);

    public DateTime GetLastRefreshDailyProductDate() => DateTimeUtils.Convert2DateTime(LastRefreshDailyProductTime);

    public bool IsNeedRefreshDailyProduct() => DailyProductData.Count == 0 || IsNewDaily();

    public void RefreshDailyProduct()
    {
        DailyProductData = DailyDeals.Draw();
        SaveToCache();
    }

    public ShopProductEntry? QueryDailyProductEntry(int id) => DailyProductData.Find(deal => deal.Id == id);

    public List<ShopProductEntry> QueryDailyProductEntryByType(ShopItemType type) => DailyProductData.FindAll(deal => deal.Type == type);

    /// <summary>
    /// Does not save; RefreshGiftProduct does so once the ladder has started.
    /// </summary>
    public void OnUnlockWelcomePark() => DailyProductData = DailyDeals.Starter();

    public void OnUnlockLuckyBox()
    {
        DailyProductData = DailyDeals.WithLuckyBox();
        // Counts today as drawn, so that these deals stay until the next UTC day.
        MarkDay();
    }

    public void OnUnlockMiniOrderBoom()
    {
        DailyProductData = DailyDeals.WithMiniOrderBoom();
        MarkDay();
    }

    /// <summary>
    /// The day is not marked anew: the deals that are kept run on with their claims and end when
    /// they would have ended anyway.
    /// </summary>
    public void OnUnlockLuckySpin()
    {
        DailyProductData = DailyDeals.WithLuckySpin(DailyProductData);
        SaveToCache();
    }

    void MarkDay()
    {
        LastRefreshDailyProductTime = Now.ToUnifiedString();
        SaveToCache();
    }

    static TimeSpan BetweenLuckyBoxes => TimeSpan.FromMinutes(ShopConfig.Current.QueryLuckyBox()?.CD ?? 0);

    public DateTime GetLuckyBoxNextRefreshTime() => TimeKit.GetEndOfWait(ref LuckyBoxNextRefreshTime, BetweenLuckyBoxes);

    public void UpdateLuckyBoxNextRefreshTime()
    {
        // Runs from now, not from the end of the last wait: with a CD of 240, 10:00 leads to 14:00
        // however long the box was waiting.
        LuckyBoxNextRefreshTime = (Now + BetweenLuckyBoxes).ToUnifiedString();
        SaveToCache();
    }

    public bool CheckLuckyBoxIsCanClaim() =>
        EntryUnlockHelper.IsEntryUnlock(SharedConsts.LuckyBoxSystemId) && GetLuckyBoxNextRefreshTime() <= Now;

    [RedPointCount(RedPointEventType.Shop_LuckyBox)]
    public static bool IsFreeBoxWaiting() => Current.CheckLuckyBoxIsCanClaim();

    [RedPointCount(RedPointEventType.Shop_LuckySpin)]
    public static bool IsFreeSpinWaiting() => GameSave.Current.Get<LuckySpinProfile>().IsFree();

    public void CheckGiftRefresh()
    {
        if (IsNeedRefreshGiftProduct()) RefreshGiftProduct();
    }

    public bool IsNeedRefreshGiftProduct()
    {
        if (!EntryUnlockHelper.IsUnlockShopGiftPack()) return false;
        // Covers a ladder that has not started and a pack the table no longer has.
        if (GiftData.StartTime.Length == 0 || GiftData.GiftEntry.ShopEntry is not { } pack) return true;
        if (GiftData.IsWelcomePark) return GiftData.IsPurchasedCurrentGift || GiftData.StartTimeDate.AddMinutes(pack.CD) <= Now;
        // A bought T0 pack stays until the day turns, as there is no higher stage.
        if (GiftData.IsPurchasedCurrentGift && GiftData.CurrentStage != GiftStage.T0) return true;
        return GiftData.NormalGiftTargetStage > GiftData.CurrentStage || IsNewDaily();
    }

    /// <summary>One step of the ladder.</summary>
    public void RefreshGiftProduct()
    {
        // Asked first, because IsWelcomePark is still false before the start and would lead to the
        // gift packs.
        if (GiftData.StartTime.Length == 0) StartLadder();
        else if (GiftData.IsWelcomePark) LeaveWelcomePack();
        else LeaveNormalPack();
        SaveToCache();
    }

    void StartLadder()
    {
        // Must come before StartPack, which reads the flag to choose the group of packs.
        GiftData.SetIsWelcomePark(true);
        StartPack(GiftStage.T3);
        IsNeedDisplayUnlockShopGiftEffect = true;
        OnUnlockWelcomePark();
    }

    void LeaveWelcomePack()
    {
        // Buying any welcome pack ends them; otherwise T3, T2, T1 and T0 follow one another as
        // each runs out.
        var isLast = GiftData.IsPurchasedCurrentGift || GiftData.CurrentStage == GiftStage.T0;
        GiftData.SetIsWelcomePark(!isLast);
        // Welcome steps leave the target alone, so what a purchase raised it to still holds here:
        // after the first welcome pack is bought, the gift packs begin at T1 or higher.
        StartPack(isLast ? GiftData.NormalGiftTargetStage : GiftData.CurrentStage + 1);
    }

    void LeaveNormalPack()
    {
        var stage = GiftData.CurrentStage;
        // A higher target is reached in one jump. At T3 a new pack starts; above it, a stage begun
        // on the 1st falls by one on the 4th, at whatever hour. Until then the pack is renewed
        // without claims but StartTime stays, so the count of days goes on.
        if (GiftData.NormalGiftTargetStage > stage) StartPack(GiftData.NormalGiftTargetStage);
        else if (stage == GiftStage.T3) StartPack(stage);
        else if ((Now.Date - GiftData.StartTimeDate.Date).Days >= DaysUntilStageFalls) StartPack(stage - 1);
        else GiftData.UpdateGiftEntries(GetGiftShopEntryId(stage, false));
    }

    void StartPack(GiftStage stage) => GiftData.ResetGiftEntries(GetGiftShopEntryId(stage, GiftData.IsWelcomePark), stage);

    /// <summary>The lowest gift pack is any of the first three but the present one. 0 when the table has no such packs.</summary>
    public int GetGiftShopEntryId(GiftStage giftStage, bool isWelcomePack)
    {
        var rows = ShopConfig.Current.QueryEntriesByTypeAndGroup(ShopItemType.GiftPack, isWelcomePack ? WelcomeGroup : NormalGroup);
        if (rows.Count == 0) return 0;
        var others = rows.Take(LowestStagePacks).Where(row => row.Id != GiftData.GiftEntry.Id).ToList();
        var isDrawn = !isWelcomePack && giftStage == GiftStage.T3 && others.Count > 0;
        // When nothing is drawn, the stage is the row's index, held to the last row: T0 is 3, but
        // takes row 1 when there are only two.
        return isDrawn ? others[Game.Current.Random.Next(others.Count)].Id : rows[Math.Min((int)giftStage, rows.Count - 1)].Id;
    }

    /// <summary>Records a purchase that has been paid.</summary>
    public void PurchaseProduct(int id, ShopItemType type)
    {
        switch (type)
        {
            case ShopItemType.BigProp or ShopItemType.SmallProp: OnPurchaseDailyProduct(id); break;
            case ShopItemType.Diamond: OnPurchaseDiamond(id); break;
            case ShopItemType.GiftPack: OnPurchaseGift(id); break;
        }
        DailyTasksEventDefine.DailyTasksCheckTask.SendEventMessage(TaskCompleteType.ETT_ShopGetGoods, 1, SetValueMethod.Add);
        SaveToCache();
    }

    public void OnPurchaseDailyProduct(int id)
    {
        QueryDailyProductEntry(id)?.OnPurchased();
        SaveToCache();
    }

    public void OnPurchaseDiamond(int id)
    {
        if (ShopConfig.Current.QueryById(id) is { } row) GiftData.AddDailySpendCash(row.Price);
    }

    public void OnPurchaseGift(int id)
    {
        // Nothing is recorded for a pack other than the one on offer.
        if (GiftData.GiftEntry.Id != id || GiftData.GiftEntry.ShopEntry is not { } row) return;
        GiftData.GiftEntry.OnPurchased();
        // Buying at T0 restarts the three days after which the stage falls.
        if (GiftData is { IsWelcomePark: false, CurrentStage: GiftStage.T0 }) GiftData.UpdateStartTime();
        // Gift packs raise the target through the money spent, while the two welcome packs name it
        // directly.
        if (row.Group != WelcomeGroup) GiftData.AddDailySpendCash(row.Price);
        else if (id == FirstWelcomePack) GiftData.SetNormalGiftTargetStage(GiftStage.T1);
        else if (id == SecondWelcomePack) GiftData.SetNormalGiftTargetStage(GiftStage.T2);
        // Last, because a listener may move the ladder on to the target stage.
        if (GiftData.IsWelcomePark) ActivityEventDefine.PackBought.SendEventMessage(GiftData.WelcomePackActivity);
    }
}
