using System.Text.Json.Serialization;

namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>A number of one item that the player is to get.</summary>
public sealed class RewardItem
{
    public int Id;
    public int Amount;
    public string Reason = "";

    /// <summary>What only this kind of item needs; never part of a table or save.</summary>
    [JsonIgnore]
    public object? Param;

    readonly ItemEntry? _itemEntry;

    public RewardItem()
    {
    }

    public RewardItem(int id, int amount, string reason = "", object? param = null)
    {
        Id = id;
        Amount = amount;
        Reason = reason;
        Param = param;
        _itemEntry = GameConfig.Current.QueryById<ItemEntry>(id);
    }

    public RewardItem(ItemEntry item, int amount) => (Id, Amount, _itemEntry) = (item.Id, amount, item);

    /// <summary>The item's row; null when the id is no item.</summary>
    [JsonIgnore]
    public ItemEntry? ItemEntry => _itemEntry ?? GameConfig.Current.QueryById<ItemEntry>(Id);

    [JsonIgnore]
    public string ImageUrl => ItemEntry?.IconUrl ?? "";

    /// <summary>Where there is room, gold and diamonds are shown as a pile.</summary>
    [JsonIgnore]
    public string PileUrl => Id is SharedConsts.CoinId or SharedConsts.GemId ? $"ui://CommonUIPackage/APileIcon_{Id}" : ImageUrl;

    public int GetOwnCount() => ItemEntry?.GetOwnCount() ?? 0;

    public string GetItemName() => ItemEntry?.RewardName ?? "";

    public RewardItem GetDeepCopy() => new(Id, Amount, Reason, Param);

    public void OnRewarded() => OnRewarded(Reason);

    public void OnRewarded(string reason) => ItemEntry?.OnRewarded(Amount, reason, Param);
}

/// <summary>What a restaurant gives when its stars reach a stage.</summary>
public sealed class StageReward
{
    public int Stage;
    public int Requirement;
    public List<RewardItem> RewardsList = [];
}

/// <summary>An id with a number.</summary>
public sealed class PropItem : DataEntry
{
    public int Count;

    public PropItem()
    {
    }

    public PropItem(int id, int count) => (Id, Count) = (id, count);
}
