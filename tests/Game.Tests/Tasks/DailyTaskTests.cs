/*
 * Tests the daily tasks: how a day's list is drawn, which deeds advance it, how the week's
 * progress and reward go on, and how the tasks page shows all this. Begin supplies a loaded game
 * with enough trophies, and GiveTasks puts known tasks in the list so that their progress can be
 * foretold. Deeds come either from events sent directly or from really playing a level or tapping
 * through windows. Drawing is random, so its rules are checked over many days.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Tests.Journey;
using static Torvik.Quenbar.Gallery.Exhibits.TasksAndChests;
using static Torvik.Quenbar.Tasks.TaskCompleteType;

namespace Torvik.Quenbar.Tests.Tasks;

public sealed class DailyTaskTests
{
    const int WinFive = 3110002, WinsInARow = 3110102, UpgradeDevice = 3110106, TakeCards = 3110010, WaffleIron = 22000104;

    static DailyTasksProfile Profile => DailyTasksProfile.Current;

    static DailyTaskInfo Day => Profile.DailyTaskInfo;

    static ConsumablesProfile Purse => GameSave.Current.Get<ConsumablesProfile>();

    /// <summary>
    /// Gold and diamonds as one pair, so that a payment in either can be compared in a single
    /// assertion.
    /// </summary>
    static (int Gold, int Gems) Held => (Purse.GetCount(SharedConsts.CoinId), Purse.GetCount(SharedConsts.GemId));

    /// <summary>
    /// Also used by ChestAndSpinTests. The persistent objects are loaded before the trophies are
    /// set, since those belong to the loaded save.
    /// </summary>
    internal static GameRig Begin(int trophies = AllOpen, string? data = null)
    {
        var rig = GameRig.Start(data);
        rig.Await(PersistentObjectsLoader.Initialize());
        rig.WithTrophies(trophies);
        return rig;
    }

    /// <summary>
    /// Jumps to the next midnight. The profile learns of it at its next check, so two calls in a
    /// row skip a whole day.
    /// </summary>
    static void NextDay() => TimeKit.SetServerTimeUtc(TimeKit.GetStartTimeOfNextDay());

    /// <summary>
    /// Each digit is the difficulty of one task in list order: from 826 trophies the last two tasks
    /// are of difficulty 1, and from 1651 the last one is of 2.
    /// </summary>
    [Theory]
    [InlineData(825, "00000")]
    [InlineData(826, "00011")]
    [InlineData(1651, "00012")]
    public void Every_day_brings_five_new_tasks_and_no_deed_is_held_twice_even_after_replacing(int trophies, string difficulties)
    {
        using var rig = Begin(trophies);
        for (var day = 0; day < 30; day++)
        {
            // Copies the ids before the clock moves, because the check below refills the list.
            var yesterday = Day.Tasks.ConvertAll(task => task.Id);
            NextDay();
            Profile.CheckRefreshTask();
            Assert.False(Day.CheckRefreshTasks());
            Assert.Equal(difficulties, string.Concat(Day.Tasks.Select(task => DailyTasksConfig.Current.QueryById(task.Id)!.Diff)));
            Assert.DoesNotContain(Day.Tasks, task => yesterday.Contains(task.Id));
            var row = DailyTasksConfig.Current.QueryById(Day.Tasks[0].Id)!;
            Assert.NotEqual(row.Id, Profile.ReplaceTask(Day.Tasks[0], row.Diff, force: false, row)!.Id);
            // One replacement takes the day's allowance from 5 to 4, and the five tasks must still
            // be of five different types, the new one included.
            Assert.Equal((4, 5), (Day.ReplaceCnt, Day.Tasks.DistinctBy(task => task.TaskType).Count()));
        }
    }

    /// <summary>
    /// The three days reached stay when a task of the list was claimed and the week's reward is
    /// still open; in the other two cases the week begins again at 0.
    /// </summary>
    [Theory]
    [InlineData(true, false, 3)]
    [InlineData(false, false, 0)]
    [InlineData(true, true, 0)]
    public void The_week_goes_on_only_after_a_claimed_list_and_until_its_reward_is_taken(bool claimed, bool rewardTaken, int days)
    {
        using var rig = Begin();
        GiveTasks(WinThree).Progress = 3;
        Do(ETT_Win, 3);
        if (claimed) Profile.FinishedTask(WinThree);
        if (rewardTaken) Profile.SetProgressRewardReceived();
        NextDay();
        NextDay();
        Profile.CheckRefreshTask();
        Assert.Equal((days, false, 150), (Day.Progress, Day.ProgressRewardReceived, Day.ProgressReward!.Amount));
    }

    [Fact]
    public void A_won_level_counts_each_of_its_deeds_once_and_may_bring_a_chest()
    {
        using var rig = GameRig.InLevel(21001008, withWindows: false);
        rig.WithTrophies(AllOpen);
        // Makes the drop certain, so that the single new chest can be expected below.
        TreasureChestConfig.Current.DropRate = 100;
        GiveTasks(WinFive, ServeForty, CollectCoins, WinsInARow);
        var deeds = new List<TaskCompleteType>();
        // Notes every reported deed, so that one reported twice is found even where no task is
        // counting it.
        new EventGroup().Listen<DailyTasksEventDefine.DailyTasksCheckTask>(deed => deeds.Add(deed.TaskCompleteType));
        var (level, gold) = (GameRig.Level, Held.Gold);
        LevelTrial.Play(rig.Game, new(0.7f));
        rig.Until(() => deeds.Contains(ETT_Win));

        // Progress in the order in which the tasks were given: wins, served customers, earned
        // gold, and wins in a row.
        Assert.Equal([1, level.LevelRuntimeData.CurServerCustomerCount, Held.Gold - gold, 1], Day.Tasks.Select(task => task.Progress));
        foreach (var deed in (TaskCompleteType[])[ETT_GetCup, ETT_GetStar, ETT_SellFood, ETT_MaxCombo, ETT_GetEnergy, ETT_NoAngry])
            Assert.Single(deeds, deed);
        Assert.Single(TreasureChestProfile.Current.TreasureChestSlots, slot => slot.IsNewDrop);

        LevelEventDefine.GameAbandoned.SendEventMessage(level.LevelRuntimeData, level.LevelInfo);
        // An abandoned level breaks the row of wins but leaves the count of wins as it was.
        Assert.Equal((1, 0), (Day.Tasks[0].Progress, Day.Tasks[3].Progress));
    }

    [Fact]
    public void An_upgrade_that_takes_time_counts_when_it_starts_and_not_again()
    {
        using var rig = Begin();
        var restaurant = GameSave.Current.Get<RestaurantProfile>().GetRestaurantEntryByRegionId(1);
        var iron = restaurant.GetOrCreateDeviceEntity(WaffleIron);
        // This first upgrade is made before the task is given, so it does not count towards it.
        Assert.True(restaurant.UpdateDevice(WaffleIron));
        // Raises the goal to 5; with a lower goal, progress might stop at 1 and hide a second
        // count.
        DailyTasksConfig.Current.QueryById(UpgradeDevice)!.CompleteParam = 5;
        GiveTasks(UpgradeDevice);
        restaurant.UpdateDevice(WaffleIron);
        // The upgrade is still running, so this call must not add to the progress.
        restaurant.UpdateDevice(WaffleIron);
        Assert.Equal((true, 1), (iron.IsUpgrading, Day.Tasks[0].Progress));
    }

    [Fact]
    public void Who_has_everything_gets_only_tasks_that_he_can_still_do()
    {
        using var rig = Begin(8000);
        var progress = GameSave.Current.Get<RestaurantProfile>();
        foreach (var level in GameConfig.Current.Get<LevelConfig>().Entries) progress.UpdatePassedLevel(level.Id, 3, 50, 4);
        // UpdateEntity returns false once nothing more can be upgraded, which ends the inner loop
        // for each item.
        foreach (var item in Receipts.Upgradables)
            while (progress.GetUpgradableEntryById(item.Id).UpdateEntity()) { }
        // Two hundred draws, since an impossible task might come up by chance just now and then.
        for (var day = 0; day < 200; day++)
        {
            Day.RefreshTask();
            Assert.Empty(Day.Tasks.Select(task => (TaskCompleteType)task.TaskType)
                .Intersect([ETT_GetStar, ETT_LevelWinMaxScore, ETT_UpgradeDevice, ETT_UpgradeIngredient]));
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_card_counts_as_taken_along_also_when_a_shield_is_staked(int shields)
    {
        using var rig = Begin();
        Upgrades.Hold(Boosters.Shield, shields);
        GiveTasks(TakeCards);
        rig.ArriveOnStreet().Tap("CompRestaurantPanel/BtnPlay").Until<PreparationWindow>();
        rig.Run(1).Tap("PreparationWindow/BtnPlay");
        Assert.Equal(1, Day.Tasks[0].Progress);
    }

    /// <summary>
    /// The times fall at different points of the reward show. Wherever the game is closed, the two
    /// runs together must pay exactly once.
    /// </summary>
    [Theory]
    [InlineData(0.6)]
    [InlineData(1.1)]
    [InlineData(2.5)]
    [InlineData(4.4)]
    public void The_last_tasks_of_a_week_and_its_reward_pay_once_whenever_the_game_is_closed(double seconds)
    {
        using var data = new PlayerFolder();
        (int Gold, int Gems) before;
        using (var rig = Begin(data: data.Path))
        {
            // Six days are done already, so finishing this list completes the seventh and with it
            // the week.
            GiveTasks(CollectCoins, WinThree).Progress = 6;
            Do(ETT_Win, 3);
            Do(ETT_GetCoin, 250);   // the gold of the other task completes this one
            before = Held;
            // Saves the finished but unclaimed tasks, so the second game starts at least from here
            // however early the first is closed.
            GameSave.StoreCacheFile(saveToCache: true);
            rig.OpenStreet();
            GeneralEventDefine.DisplayAppointMainView.SendEventMessage(NavigationButtonType.Tasks);
            rig.Run(seconds);
        }
        using var again = Begin(data: data.Path);
        again.OpenStreet();
        again.GoToPage(NavigationButtonType.Tasks).Until(() => Day.ProgressRewardReceived).Until<MainWindow>();
        // The tasks bring 160 gold and the week 150 diamonds in total, no matter how much of it
        // the first game had paid.
        Assert.Equal((before.Gold + 160, before.Gems + 150), Held);
        Assert.Equal((7, 0), (Day.Progress, Profile.GetCanReceivableAmount()));
    }

    [Fact]
    public void At_midnight_the_open_page_stays_and_its_next_showing_brings_the_new_day()
    {
        using var rig = Begin();
        TimeKit.SetServerTimeUtc(TimeKit.GetStartTimeOfNextDay().AddSeconds(-6));
        GiveTasks(WinThree);
        var page = rig.OpenStreet().GetView(NavigationButtonType.Tasks);
        rig.GoToPage(NavigationButtonType.Tasks).Run(6);
        // Matches a timer whose numbers are all zero, whatever units it shows: the page stands
        // still at midnight.
        Assert.Matches("^Refreshes in (0+[a-z] ?)+$", page.Child<Text>("CompTop/TextTimer")!.Value);
        // The one task given above is still there, so the list was not exchanged under the
        // player's eyes.
        Assert.Single(Day.Tasks);

        rig.GoToPage(NavigationButtonType.PVE).GoToPage(NavigationButtonType.Tasks);
        Assert.Equal(5, page.Child<List>("CompTasks/ListTasks")!.Count);
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void Only_an_ad_that_was_watched_to_its_end_replaces_a_task()
    {
        using var rig = Begin();
        AdsProvider.Instance.Initialize("");
        GiveTasks(WinThree);
        var page = (DailyTasksView)rig.OpenStreet().GetView(NavigationButtonType.Tasks);
        rig.GoToPage(NavigationButtonType.Tasks).Tap("CompTop/BtnReplace").Run(0.5);
        var row = page.GetDailyTaskItemByTaskId(WinThree)!;
        rig.TapAt(row.Child("BtnWatchAd")!.CentreInRoot).WatchAd(toItsEnd: false).Run(2);
        // Breaking off the ad leaves both the task and the five replacements untouched.
        Assert.Equal((WinThree, 5), (Day.Tasks[0].Id, Day.ReplaceCnt));

        rig.TapAt(row.Child("BtnWatchAd")!.CentreInRoot).WatchAd().Run(1.5).Until<MainWindow>();
        Assert.NotEqual(WinThree, row.TaskId);
        // The same row now shows the new task, which is also first in the profile; one replacement
        // is used and the row has slid back to its place.
        Assert.Equal((row.TaskId, 4, 0), (Day.Tasks[0].Id, Day.ReplaceCnt, (int)row.Shift.X));
    }
}
