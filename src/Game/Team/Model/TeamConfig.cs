using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Team.Model;

/// <summary>What members may ask for and give, and the limits of founding a team. It has no rows.</summary>
public sealed class TeamConfig : DataCollection<DataEntry>
{
    public List<RequestRewardEntry> RequestRewardEntries = [];

    /// <summary>How many cards of each quality may be given within a day.</summary>
    public List<DonateBoosterEntry> DonateBoosterEntries = [];

    public TeamEditConfig TeamEditConfig = new();

    public override string IdPrefix => nameof(TeamConfig);

    public string RandomName() => Any(TeamEditConfig.TeamNameFirst) + Any(TeamEditConfig.TeamNameSecond);

    static string Any(List<string> words) => words[Game.Current.Random.Next(words.Count)];
}

/// <summary>Something that a help request can ask for.</summary>
public sealed class RequestRewardEntry
{
    public int Id;
    public int Amount;
    public int Weight;
}

public sealed class DonateBoosterEntry
{
    public CardQuality Quality;
    public int Count;
}

public sealed class TeamEditConfig
{
    public int CostCurrencyId;
    public int CostCurrencyAmount;
    public int MinRequirement;
    public int MaxRequirement;

    /// <summary>Bytes of UTF-8.</summary>
    public int InputNameMinLength;

    public List<string> TeamNameFirst = [];
    public List<string> TeamNameSecond = [];
}

public sealed class TeamBadgeEntry : DataEntry
{
    /// <summary>-1: it is not offered.</summary>
    public int Flag;

    public string Url => $"ui://TeamBadgePackage/badge_{Id}";
}

public sealed class TeamBadgeConfig : DataCollection<TeamBadgeEntry>
{
    public override string IdPrefix => nameof(TeamBadgeConfig);

    public List<TeamBadgeEntry> QueryValidEntries() => Entries.FindAll(badge => badge.Flag != -1);

    public TeamBadgeEntry? GetDefaultEntry() => Entries.Find(badge => badge.Flag != -1);
}

/// <summary>The values by which the server runs teams. Only the server reads them; by this class the content build checks them.</summary>
public sealed class TeamRulesConfig : DataCollection<DataEntry>
{
    public int MaxSize;
    public int AutoRemoveDays;
    public List<int> LevelXp = [];
    public List<Reward> LevelGifts = [];
    public List<Reward> CheckInRewards = [];
    public List<Reward> WeeklyRewards = [];
    public List<TeamDonateInfo> Donations = [];
    public int TasksPerDay;
    public int MaxHelp;
    public Reward HelperReward = new();
    public List<int> CookCards = [];
    public List<int> CookEmojis = [];
}
