using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>Named as the pages of a row.</summary>
public enum UpgradeStatus { WaitUpgrade, Upgrading, MaxLevel, WaitPlayUpgradeAnim }

public enum LockStatus { UnLock, Lock }

/// <summary>A device or an ingredient as the upgrade list sees it.</summary>
public sealed class WorkTableUpgradeItemData(int id)
{
    public int Id => id;

    public UpgradeStatus CurrentUpgradeStatus { get; private set; }

    public LockStatus CurrentLockStatus { get; private set; } = LockStatus.Lock;

    public bool IsRecommend { get; set; }

    /// <summary>The record in the save.</summary>
    public RestaurantProfile.UpgradableEntityEntry UpgradableEntityEntry { get; } =
        GameSave.Current.Get<RestaurantProfile>().GetUpgradableEntryById(id);

    public UpgradableEntry UpgradableEntry { get; } = GameConfig.Current.QueryById<UpgradableEntry>(id)!;

    public int Level => UpgradableEntityEntry.Level;

    /// <summary>A delivered upgrade is not shown before its animation has played.</summary>
    public int DisplayLevel => CurrentUpgradeStatus == UpgradeStatus.WaitPlayUpgradeAnim ? Level - 1 : Level;

    public bool IsCanReceive => UpgradableEntityEntry.CheckCanReceive();

    public bool IsCanUpgrade => UpgradableEntityEntry.CanUpgrade();

    public bool IsNeedPlayUpgradeAnimInUI => UpgradableEntityEntry.IsNeedPlayUpgradeAnimInUI;

    public (int Gold, int Gems) Cost => RestaurantProfile.GetWorkTableUpgradeGoldAndDiamond(id, Level);

    public void RefreshStatus()
    {
        var record = UpgradableEntityEntry;
        CurrentLockStatus = record.IsActive() ? LockStatus.UnLock : LockStatus.Lock;
        CurrentUpgradeStatus = record.IsUpgrading ? UpgradeStatus.Upgrading
            : record.IsNeedPlayUpgradeAnimInUI ? UpgradeStatus.WaitPlayUpgradeAnim
            : record.IsMaxLevel() ? UpgradeStatus.MaxLevel
            : UpgradeStatus.WaitUpgrade;
    }
}

/// <summary>Where the pictures of a restaurant's devices and ingredients lie.</summary>
static class WorkTableArt
{
    public static Task Load(int regionId) => UiToolkitUtils.AddPackage("Interface/", Package(regionId));

    /// <summary>The item in its present look.</summary>
    public static string Of(int regionId, int itemId) => $"ui://{Package(regionId)}/{itemId}_{Look(itemId)}";

    /// <summary>A device in one picture with the item that it is bound to.</summary>
    public static string Combined(DeviceEntry device) =>
        $"ui://{Package(device.Region)}/{device.Id}_{Look(device.GraphBindingId)}_{Look(device.Id)}";

    static string Package(int regionId) => $"RestaurantWorkTable_{regionId}Package";

    static int Look(int itemId) => GameSave.Current.Get<RestaurantProfile>().GetEntityGraphLevel(itemId);
}

/// <summary>What things cost in diamonds, and how a price is written.</summary>
static class UpgradePrice
{
    static readonly Color Brown = new(0x66, 0x39, 0x2A), Red = new(0xF7, 0x1E, 0x33);

    /// <param name="rate">Gold or seconds for one diamond.</param>
    public static int InDiamonds(double amount, int rate)
    {
        if (rate < 1) Log.Error($"[Upgrade] An exchange rate of {rate} counts as 1");
        return Math.Max(0, (int)Math.Ceiling(amount / Math.Max(1, rate)));
    }

    /// <summary>White when the player can pay it, else red.</summary>
    /// <param name="besides">What else he is about to pay in the same currency.</param>
    public static void Show(Text text, int currencyId, int price, int besides = 0)
    {
        var isEnough = GameSave.Current.Get<Shop.Rewards.ConsumablesProfile>().IsEnough(currencyId, price + besides);
        text.Value = $"{price}";
        text.Color = isEnough ? Color.White : Red;
        text.OutlineColor = isEnough ? Brown : Color.White;
    }
}
