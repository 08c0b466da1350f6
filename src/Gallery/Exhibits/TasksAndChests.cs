/*
 * Shows the daily tasks, the chest slots and the spin wheels, and offers helpers that put tasks,
 * deeds and chests into the player's profiles. Exhibits first raise the trophies where a feature
 * has to be open, then fill the profiles, and then open the street, so that its pages are built
 * from that state. What should be seen happening, such as a chest falling into its slot, is done
 * after the street is there. The profiles are shared through their Current instances, so a
 * helper's change is visible to the windows without being passed on.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The daily tasks, the chests on the street and the two wheels.</summary>
public static class TasksAndChests
{
    public const int AllOpen = 275;   // trophies
    public const int BronzeChest = 53000001, BronzeCrate = 53000002, GemChest = 53000005, DiamondChest = 53000006;
    public const int WinThree = 3110001, ServeForty = 3110003, CollectCoins = 3110007, UseBoosters = 3110011, SpinOnce = 3110014;

    /// <summary>Today's list is just these.</summary>
    public static DailyTaskInfo GiveTasks(params int[] ids)
    {
        // The refresh is made first, so that it does not fall after the list has been replaced and
        // put other tasks in it. An id without a row in the config fails in the line that builds
        // the list.
        DailyTasksProfile.Current.CheckRefreshTask();
        var day = DailyTasksProfile.Current.DailyTaskInfo;
        day.Tasks = [.. ids.Select(id => new TaskEntry(id, DailyTasksConfig.Current.QueryById(id)!.CompleteType))];
        return day;
    }

    /// <summary>
    /// Reports a deed as the game does, by message, so only tasks already on the list can count it:
    /// call GiveTasks first. The count is added to what was done before.
    /// </summary>
    public static void Do(TaskCompleteType deed, int count) =>
        DailyTasksEventDefine.DailyTasksCheckTask.SendEventMessage(deed, count, SetValueMethod.Add);

    /// <summary>
    /// Fills a slot by its index, whatever it held, and returns it so that the caller can start or
    /// speed up the unlocking. The flag for a new drop is set after the chest is in.
    /// </summary>
    public static TreasureChestSlot GiveChest(int index, int chestId, bool isNew = false)
    {
        var slot = TreasureChestProfile.Current.TreasureChestSlots[index];
        slot.SetTreasureChest(TreasureChestConfig.Current.QueryById(chestId)!);
        slot.IsNewDrop = isNew;
        return slot;
    }

    [Exhibit("Tasks/Locked")]
    public static void Locked(Showcase show)
    {
        show.OpenStreet();
        show.GoToPage(NavigationButtonType.Tasks).Shot();
    }

    [Exhibit("Tasks/Day")]
    public static void Day(Showcase show)
    {
        show.WithTrophies(AllOpen);
        GiveTasks(WinThree, ServeForty, CollectCoins, UseBoosters, SpinOnce).Progress = 3;
        Do(TaskCompleteType.ETT_Win, 3);
        Do(TaskCompleteType.ETT_ServeCustomer, 26);
        show.OpenStreet();
        // Sent directly instead of through GoToPage, whose run of 1 would swallow the start of the
        // payment that is filmed next.
        GeneralEventDefine.DisplayAppointMainView.SendEventMessage(NavigationButtonType.Tasks);
        show.Strip("pays", 1.8).Run(1).Tap("BtnTaskItemReward").Run(0.4).Shot();
        show.Tap("CompTop/BtnReplace").Run(0.5).Shot("replace");
        // Index 1 is the second row of the list, whose button is tapped through the row because
        // the other rows may have one of the same name.
        var row = (DailyTasksItem)((UIComponent)Showcase.FindUi(show.Game.Stage, "ListTasks")!)[1];
        show.Tap(row.Child("BtnWatchAd")!).WatchAd().Run(1.5).Shot("replaced");
    }

    [Exhibit("Tasks/Week")]
    public static void Week(Showcase show)
    {
        show.WithTrophies(AllOpen);
        GiveTasks(WinThree).Progress = 6;
        Do(TaskCompleteType.ETT_Win, 3);
        show.OpenStreet();
        show.GoToPage(NavigationButtonType.Tasks).Run(0.9).Strip("last day", 1.6, new(0, 1560, 1080, 2120)).Run(2).Shot();
    }

    [Exhibit("Chests/Slots")]
    public static void Slots(Showcase show)
    {
        show.WithTrophies(AllOpen);
        GiveChest(0, BronzeCrate).StartUnlocking();
        // Together with the line above, this leaves slot 0 still unlocking and slot 1 sped up, so
        // the shots show different states side by side.
        GiveChest(1, DiamondChest).DoSpeedUp();
        for (var level = 21001001; level <= 21001014; level++) GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(level, 2, 50, 4);
        show.OpenStreet();
        // Given only now, with the street open, so that the drop is still new when CheckNewDrop
        // looks for it. That call is started without waiting, which lets the strip film the fall.
        GiveChest(2, GemChest, isNew: true);
        Work.Start(((TreasureChestSlotNode)Showcase.FindUi(show.Game.Stage, "CompChestSlots")!).CheckNewDrop());
        show.Run(0.2).Strip("falls", 1.5).Run(0.2).Shot();
        show.Tap("Slot0").Until<TreasureChestWindow>();
        show.Run(0.3).Shot("unlocking").Tap("CompTreasureChestPanel/BtnClose").Until<MainWindow>();
        show.Tap("Slot2").Until<TreasureChestWindow>();
        show.Run(0.3).Shot("waits");
    }

    [Exhibit("Chests/Opening")]
    public static void Opening(Showcase show)
    {
        show.WithTrophies(AllOpen);
        // The slot is kept because the chest is sped up later, after the window has started its
        // unlocking; the second tap on the slot then opens it.
        var slot = GiveChest(3, BronzeChest);
        show.OpenStreet();
        show.Tap("Slot3").Until<TreasureChestWindow>();
        show.Run(0.3).Shot("locked").Tap("BtnUnlock").Until<MainWindow>();
        slot.DoSpeedUp();
        show.Run(0.3).Tap("Slot3").Strip("opens", 1.4).Run(0.3).Shot("coins").Run(3.7).Shot("card").Run(2).Shot();
    }

    [Exhibit("Spin/Wheels")]
    public static void Wheels(Showcase show)
    {
        show.WithTrophies(AllOpen).OpenStreet();
        LuckySpinProfile.Current.ResetFree();
        EntryUnlockHelper.AddUnlockEntryId(SharedConsts.SuperLuckySpinSystemId);
        // The 550 coins are set before the wheels open, and the second wheel's shot shows that
        // they do not suffice. The play added below goes in without payment, so the spin can be
        // filmed.
        Upgrades.Hold(SharedConsts.CoinId, 550);
        show.Tap("BtnCollection").Run(0.3).Tap("BtnLuckySpin").Until<LuckySpinWindow>();
        show.Run(0.4).Shot("pack").Tap("BtnSwitchSpin").Run(0.6).Shot("too dear");
        LuckySpinProfile.Current.AddPlayCnt(LuckySpinType.Super, 1);
        show.Run(0.1).Shot().Tap("BtnSpin").Run(0.8).Strip("turns", 3.2);
    }
}
