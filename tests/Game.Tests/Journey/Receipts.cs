/*
 * Works out from the tables what a win, a duel, a chest, a wheel spin, a card, an upgrade or a
 * task should bring or cost, and books it in the ledger. Wins and duels are also compared with the
 * amounts on their result screen before they are booked. Spins and cards from the preparation
 * window are booked by the listeners that Follow registers, at the moment they happen. BookDeeds
 * instead reads the save for what has been done since its last call, and relies on the ledger's
 * IsNew to count each deed once.
 */
using System.Globalization;
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team.Model;
using static Torvik.Quenbar.Tests.Journey.Ledger;

namespace Torvik.Quenbar.Tests.Journey;

/// <summary>What each deed is worth by the tables, written into the ledger and compared with what its screen says.</summary>
static class Receipts
{
    static GameConfig Tables => GameConfig.Current;

    /// <summary>
    /// Devices and ingredients in one sequence, without the rows that are switched off by Flag or
    /// excluded by NotUpgrade.
    /// </summary>
    public static IEnumerable<UpgradableEntry> Upgradables => Tables.Get<DeviceConfig>().Entries
        .Concat<UpgradableEntry>(Tables.Get<IngredientConfig>().Entries)
        .Where(item => item.Flag != 0 && item.NotUpgrade != 1);

    /// <summary>For what happens in the middle of a show.</summary>
    public static void Follow(this Ledger ledger, EventGroup events)
    {
        events.Listen<LuckySpinEventDefine.LuckySpinGetReward>(spin => ledger.BookSpin(spin.Type));
        // Cards with another reason are passed over here, as draws, chests and the like are booked
        // where they are seen.
        events.Listen<UserEventDefine.GetCard>(card =>
        {
            if (card.Reason == nameof(PreparationWindow)) ledger.BookCardOfPreparation(card.Id);
        });
    }

    /// <summary>The walker plays no level again once he has won it, so all its stars are new.</summary>
    public static void BookWin(this Ledger ledger, LevelManager level, UIComponent screen)
    {
        var row = level.LevelInfo.LevelEntry;
        var isBonus = level.LevelInfo.IsSpecialRuleLevel;
        // Only the share of the takings is rounded down. Takings of 255 at a rate of 30 give 76,
        // and 2 stars at 10 each add 20, which makes 96.
        var gold = (int)(level.LevelRuntimeData.CurGolds * row.TurnoverConversionRate / 100) + level.LevelScore * row.StarConversionRate;
        var gems = level.LevelScore * row.StarConversionRateGems;
        var trophies = isBonus ? 0 : row.ExpRewards;
        AssertShown(screen, gold, gems, trophies);
        ledger.Book(isBonus ? "bonus levels" : "levels", [new(Gold, gold), new(Gems, gems)]);
        ledger.BookTrophies("levels", trophies);
        // The piggy bank takes nothing from bonus levels, nor before this system is unlocked.
        if (isBonus || !EntryUnlockHelper.IsEntryUnlock(SharedConsts.LuckyBoxSystemId)) return;
        var fullPig = Tables.Get<PiggyBankConfig>().Products[^1].Requirement;
        // What exceeds the last product's requirement is lost: 95 and 10 more make 100 if that is
        // the limit.
        ledger.Pig = Math.Min(ledger.Pig + PiggyBankProfile.GetGoldByDiff(row.Diff, level.LevelScore), fullPig);
    }

    public static void BookDuel(this Ledger ledger, int score, int opponentScore, UIComponent screen)
    {
        // Shares of his own score for a win, a draw and a defeat. A win by 133 to 100 gives 26
        // gold and 39 trophies, both rounded down.
        var (goldShare, trophyShare) = (score - opponentScore) switch { > 0 => (0.2f, 0.3f), 0 => (0.15f, 0.2f), _ => (0.1f, 0.15f) };
        var road = Tables.Get<PlayerGrowthConfig>();
        var isInLeague = ledger[Trophies] >= road.QueryFirstStageEntry()!.RequiresExp;
        var gold = (int)(score * goldShare);
        // Before the league's first stage a duel earns no trophies. Near the road's end only the
        // remainder is paid, and the screen must show that smaller number: with 15 left, 39 become
        // 15.
        var trophies = isInLeague ? Math.Min((int)(score * trophyShare), road.QueryMaxExp() - ledger[Trophies]) : 0;
        AssertShown(screen.All<RestaurantPvpRewardContent>().Single(), gold, trophies);
        ledger.Book("duels", Gold, gold);
        ledger.BookTrophies("duels", trophies);
    }

    /// <summary>The tiles of the opened chest, whose gold and diamonds must be what its row promises.</summary>
    public static void BookChest(this Ledger ledger, TreasureChestEntry chest, UIComponent screen)
    {
        // Groups the counts by picture, reading "X12" as 12. A picture that is missing gives an
        // empty group, whose sum of 0 is not booked.
        var tiles = screen.All<List>().SelectMany(row => row.Children.Cast<UIComponent>()).ToLookup(
            tile => tile.Child<Loader>("Base/Loader")!.Url,
            tile => int.Parse(tile.Child<Text>("Base/TextCount")!.Value.TrimStart('X'), CultureInfo.InvariantCulture));
        foreach (var id in Kept)
        {
            var amount = tiles[new RewardItem(id, 1).ImageUrl].Sum();
            // The range is tested only for ids that the chest's row names itself. Others, such as
            // cards, are booked as the tiles show them.
            if (chest.DropRewards.Find(drop => drop.Id == id) is { } promise) Assert.InRange(amount, promise.Amount[0], promise.Amount[1]);
            ledger.Book("chests", id, amount);
        }
    }

    /// <summary>What the save has ticked off since the last time, also at a guide's bidding: upgrades and tasks.</summary>
    public static void BookDeeds(this Ledger ledger)
    {
        // Step 0 leads from level 1 to level 2. The pair of item and step is the key, so repeated
        // calls charge each step once.
        foreach (var item in Upgradables)
            for (var step = 0; step < PaidUpgrades(item); step++)
                if (ledger.IsNew((item.Id, step)))
                    ledger.Book("upgrades", [new(Gold, -item.UpgradeGold[step]), new(Gems, -item.UpgradeDiamond[step])]);

        var day = DailyTasksProfile.Current.DailyTaskInfo;
        foreach (var id in NewlyClaimed(day.Tasks, day.LastRefreshTime))
            ledger.Book("tasks", DailyTasksConfig.Current.QueryById(id)!.GetBundledRewards()!);
        if (day.ProgressRewardReceived && ledger.IsNew(("week", day.LastRefreshTime))) ledger.Book("tasks", [day.ProgressReward!]);

        var team = GameSave.Current.Get<TeamTaskProfile>();
        foreach (var id in NewlyClaimed(team.Tasks, team.LastRefreshTime))
            ledger.Book("team tasks", Tables.Get<TeamTaskConfig>().QueryTaskById(id)!.GetBundledRewards()!);

        // The time of the draw is part of the key, so a task that is drawn again later pays again.
        // The query is lazy and marks tasks as it runs, so its result must be walked through only
        // once.
        IEnumerable<int> NewlyClaimed(List<TaskEntry> tasks, string drawnAt) =>
            tasks.Where(task => task.State == TaskState.Received && ledger.IsNew((task.Id, drawnAt))).Select(task => task.Id);
    }

    /// <summary>
    /// An upgrade is paid when it begins, and level 1 costs nothing. At level 3 two are paid, or
    /// three if the next is already under way.
    /// </summary>
    public static int PaidUpgrades(UpgradableEntry item)
    {
        var record = GameSave.Current.Get<RestaurantProfile>().GetUpgradableEntryById(item.Id);
        return record.IsUpgrading ? record.Level : record.Level - 1;
    }

    /// <summary>The prize is the slot that has stopped at the top.</summary>
    static void BookSpin(this Ledger ledger, LuckySpinType type)
    {
        var wheel = Sight.Top!.Content!.Child<LuckySpinWheel>($"Comp{type}/CompWheelContent")!;
        // The smallest Y is the highest slot. This holds only once the wheel has stopped and while
        // its window is on top, so it is read when the reward event arrives.
        var place = wheel.Slots.MinBy(slot => slot.LoaderIcon.CentreInRoot.Y)!.Pos;
        var prize = Tables.Get<LuckySpinConfig>().Entries.Single(row => row.Type == $"{type}" && row.Pos == place).Reward;
        ledger.Book("wheel", prize.Id, prize.Amount);
    }

    /// <summary>Who has no card buys one, and who cannot pay is given it.</summary>
    static void BookCardOfPreparation(this Ledger ledger, int card)
    {
        var price = Tables.Get<CardConfig>().QueryById(card)!.Price;
        // Whether he can pay is judged by the ledger, so a wrong balance in the save comes to
        // light at the next check.
        if (ledger[Gems] >= price) ledger.Book("cards", [new(card, 1), new(Gems, -price)]);
        else ledger.Book("alms", card, 1);
    }

    /// <summary>
    /// Looks for each amount as a whole text such as "+96". Amounts of zero are not looked for.
    /// </summary>
    static void AssertShown(UIComponent screen, params int[] amounts)
    {
        var texts = screen.Texts();
        Assert.All(amounts.Where(amount => amount > 0), amount => Assert.Contains($"+{amount}", texts));
    }
}
