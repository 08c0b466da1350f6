using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

public enum ChestType { Card = 1, Prop = 2, Gem = 3 }

public sealed class QualityDropRate
{
    public ChestQuality Quality;
    public int Weight;
}

/// <summary>One kind of treasure chest.</summary>
public sealed class TreasureChestEntry : DataEntry
{
    public string TextId = "";
    public ChestType Type;
    public ChestQuality Quality;
    public int Level;

    /// <summary>Minutes that it takes to unlock.</summary>
    public int RequiresTime;

    public List<DropEntry> DropRewards = [];

    public string AssetPath => AssetPathOf(Type);

    public string Name => StringUtils.GetLocalizedString(TextId) ?? "";

    public static string AssetPathOf(ChestType type) => $"Assets/Game/Common/Prefabs/{type}TreasureChest.prefab";

    /// <summary>Drawn anew with every call.</summary>
    public List<RewardItem> GetRewards() => [.. DropRewards.SelectMany(drop => drop.DoDrop())];

    /// <summary>How many items its drop groups give at least and at most.</summary>
    public (int Guaranteed, int Maximum) GetItemCount()
    {
        var (guaranteed, maximum) = (0, 0);
        foreach (var drop in DropRewards)
        {
            if (drop.Group is not { DropRewards.Count: > 0 } group) continue;
            Log.Verbose($"dropReward.Id is {drop.Id}");
            var isIndependent = group.DropType == DropType.Independence;
            if (!isIndependent) group.DropRewards.ForEach(reward => Log.Verbose($"------------reward.Id is {reward.Id}"));
            var (least, most) = isIndependent ? (1, 1) : group.GetAmountsOfOneEntry();
            if (drop.Rate == DropEntry.Certain) guaranteed += least;
            maximum += most;
        }
        return (guaranteed, maximum);
    }
}

public sealed class TreasureChestConfig : DataCollection<TreasureChestEntry>
{
    public List<QualityDropRate> QualityDropRates = [];

    /// <summary>Percent of the wins that bring a chest while a slot is free.</summary>
    public float DropRate = 100;

    /// <summary>Seconds of unlocking that one diamond saves.</summary>
    public int SpeedUpConversionRate = 120;

    public static TreasureChestConfig Current => GameConfig.Current.Get<TreasureChestConfig>();

    /// <summary>Any chest of that kind; null when there is none.</summary>
    public TreasureChestEntry? GetEntry(ChestQuality quality, ChestType type) =>
        RandomUtils.RandomizeList(Entries.Where(chest => chest.Quality == quality && chest.Type == type)).FirstOrDefault();

    /// <summary>A chest for the player's trophies; null when the drop table has none for them.</summary>
    public TreasureChestEntry? DropTreasureChest()
    {
        var trophies = GameSave.Current.Get<PlayerGrowthProfile>().Exp;
        if (GameConfig.Current.Get<TreasureChestDropConfig>().GetChestDropInfoByPlayerExp(trophies) is not var (weights, ids)) return null;
        var id = RandomUtils.RandomWithWeight(ids, weights);
        Log.Info($"掉落宝箱 Id = {id}");
        return QueryById(id);
    }

    /// <summary>Diamonds that skip so many seconds.</summary>
    public int GetSpeedUpCost(double seconds) => (int)Math.Ceiling(Math.Max(0, seconds) / SpeedUpConversionRate);
}
