using Torvik.Quenbar.Player.Growth;

namespace Torvik.Quenbar.Tasks;

public sealed class LuckySpinReward
{
    public int Id;
    public int Amount;

    /// <summary>Its weight in the draw.</summary>
    public int Probability;
}

/// <summary>One slot of a wheel.</summary>
public sealed class LuckySpinEntry : DataEntry
{
    /// <summary>A wheel shows the rows of one number.</summary>
    public int Number;

    public int Pos;

    /// <summary>The name of a <see cref="LuckySpinType"/>.</summary>
    public string Type = "";

    public string ProductID = "";

    /// <summary>The trophies for which the row applies, both ends included.</summary>
    public int GearsStart, GearsEnd;

    public LuckySpinReward Reward = new();
}

public sealed class LuckySpinConfig : DataCollection<LuckySpinEntry>
{
    /// <summary>The rows of one of the groups that fit the player's trophies, chosen anew with every call.</summary>
    public List<LuckySpinEntry> GetLuckySpinEntrysByType(LuckySpinType type)
    {
        var trophies = GameSave.Current.Get<PlayerGrowthProfile>().Exp;
        var rows = Entries.FindAll(row => row.Type == $"{type}" && row.GearsStart <= trophies && trophies <= row.GearsEnd);
        if (rows.Count == 0) return rows;
        var number = rows[Game.Current.Random.Next(rows.Count)].Number;
        return rows.FindAll(row => row.Number == number);
    }
}
