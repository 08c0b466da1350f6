using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tests.Journey;

/// <summary>
/// What the walker ought to own. Entries come from the tables and from what the screens say, never from the game's own counts.
/// </summary>
sealed class Ledger
{
    public const int Gold = SharedConsts.CoinId, Gems = SharedConsts.GemId, Trophies = SharedConsts.Trophy, Shields = 11070111;

    readonly List<(string Source, int Id, int Amount)> _entries = [("start", Gems, 100), ("start", FirstItems.FoodTrucksCard, 3)];
    readonly HashSet<object> _occasions = [];
    int _checked;

    /// <summary>The diamonds in the piggy bank.</summary>
    public int Pig { get; set; }

    public int MostGold { get; private set; }

    /// <summary>The ids of everything that is kept account of.</summary>
    public static IEnumerable<int> Kept =>
        [Gold, Gems, Trophies, Shields, .. GameConfig.Current.Get<CardConfig>().Entries.Select(card => card.Id)];

    public IEnumerable<string> Sources => _entries.Select(entry => entry.Source).Distinct();

    public int this[int id] => _entries.Where(entry => entry.Id == id).Sum(entry => entry.Amount);

    public void Book(string source, int id, int amount)
    {
        if (amount != 0) _entries.Add((source, id, amount));
    }

    public void Book(string source, IEnumerable<RewardItem> rewards)
    {
        foreach (var reward in rewards) Book(source, reward.Id, reward.Amount);
    }

    /// <summary>True only the first time, for what may be seen often but is booked once.</summary>
    public bool IsNew(object occasion) => _occasions.Add(occasion);

    /// <summary>The road owes every node that they reach, and counts none beyond its end.</summary>
    public void BookTrophies(string source, int amount)
    {
        var road = GameConfig.Current.Get<PlayerGrowthConfig>().Entries;
        Book(source, Trophies, Math.Min(amount, road[^1].RequiresExp - this[Trophies]));
        foreach (var node in road.Where(node => node.RequiresExp <= this[Trophies] && IsNew(node.Id))) Book("road", node.BundledRewards);
    }

    /// <summary>On the street: the save and the counters at the top agree with the ledger.</summary>
    public void Check()
    {
        var wrong = Kept.Where(id => Owned(id) != this[id]).Select(id => $"{Owned(id)} of {id} in place of {this[id]}").ToList();
        if (wrong.Count > 0) Assert.Fail($"He has {string.Join(", ", wrong)}. New entries: {string.Join(' ', _entries.Skip(_checked))}");
        var street = Assert.IsType<MainWindow>(Sight.Top);
        Assert.Contains($"{this[Gold]}", street.GetHudItem(HudItemType.Gold)!.Texts());
        Assert.Contains($"{this[Gems]}", street.GetHudItem(HudItemType.Diamond)!.Texts());
        _checked = _entries.Count;
        MostGold = Math.Max(MostGold, this[Gold]);
    }

    public string Summary(int id) => string.Join(", ", _entries.Where(entry => entry.Id == id)
        .GroupBy(entry => entry.Source, (source, entries) => $"{source} {entries.Sum(entry => entry.Amount)}"));

    static int Owned(int id) => id == Trophies ? GameSave.Current.Get<PlayerGrowthProfile>().Exp : new RewardItem(id, 1).GetOwnCount();
}
