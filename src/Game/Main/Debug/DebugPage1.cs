/*
 * Connects a page of debug buttons to the switches, the current save and the level jump.
 * Initialize adds the click handlers, so it should run once for each page. The handlers read
 * numbers through DebugActions.Number, and unusable input is answered in its field. A jump also
 * closes the window through the action passed in and sends an event, while clearing the save ends
 * by quitting the game.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Main;

/// <summary>Switches, items, trophies and progress. What is wrong with a field is written into it.</summary>
public sealed class DebugPage1 : AbstractUIComponent
{
    public const string Reason = "DebugView";

    const string BadInput = "输入错误";
    const int BelowLeague = 25;
    const float BeforeQuit = 1;

    [Child] readonly Button _btnEasilyPlay = null!;
    [Child] readonly Button _btnUseRecommendLv = null!;
    [Child] readonly Button _btnShowMemoryLog = null!;
    [Child] readonly Button _btnSkipAllGuide = null!;
    /// <summary>
    /// This button and the next get no click handler; their Selected state is read when a jump or a
    /// trophy change runs.
    /// </summary>
    [Child] readonly Button _btnPassPreviousRes = null!;
    [Child] readonly Button _btnPlayExpImproveEffect = null!;
    [Child] readonly Button _btnReward = null!;
    [Child] readonly Button _btnJumpLevel = null!;
    [Child] readonly Button _btnWorktableImprove = null!;
    [Child] readonly Button _btnWorktableReduce = null!;
    [Child] readonly Button _btnAddPlayerExp = null!;
    [Child] readonly Button _btnCleanProfile = null!;
    [Child] readonly Button _btnPiggyProfile = null!;
    [Child] readonly TextInput _inputRewardId = null!;
    [Child] readonly TextInput _inputRewardCount = null!;
    [Child] readonly TextInput _inputJumpRegion = null!;
    [Child] readonly TextInput _inputJumpRegionLvl = null!;
    [Child] readonly TextInput _inputRestaurantWorktableUpgrade = null!;
    [Child] readonly TextInput _inputAddExp = null!;
    [Child] readonly TextInput _inputAddPiggy = null!;
    [Child] readonly Loader _loaderReward = null!;
    [Child] readonly Text _textAddExpTitle = null!;
    [Child] readonly Text _textCleanProfileResult = null!;

    static PlayerGrowthProfile Trophies => GameSave.Current.Get<PlayerGrowthProfile>();

    public void Initialize(Action closeAction)
    {
        Toggle(_btnEasilyPlay, DebugProfile.IsEasilyPlay, isOn => DebugProfile.IsEasilyPlay = isOn);
        Toggle(_btnUseRecommendLv, DebugProfile.UseRecommendLv, isOn => DebugProfile.UseRecommendLv = isOn);
        Toggle(_btnShowMemoryLog, DebugProfile.ShowMemoryLog, isOn => DebugProfile.ShowMemoryLog = isOn);
        Toggle(_btnSkipAllGuide, DebugProfile.IsSkipAllGuide, isOn => DebugProfile.IsSkipAllGuide = isOn);
        _btnReward.Click.Add(RewardButtonOnClick);
        _btnJumpLevel.Click.Add(() => JumpLevelButtonOnClick(closeAction));
        _btnWorktableImprove.Click.Add(() => WorktableUpgrade(+1));
        _btnWorktableReduce.Click.Add(() => WorktableUpgrade(-1));
        _btnAddPlayerExp.Click.Add(AddExpButtonOnClick);
        _btnCleanProfile.Click.Add(() => Start(CleanProfileOnClick));
        _btnPiggyProfile.Click.Add(AddPiggyBankDiamond);
        RefreshExpTips();
    }

    static void Toggle(Button toggle, bool isOn, Action<bool> set)
    {
        toggle.Selected = isOn;
        // The handler passes on the state that the button has at the click, and does not flip a
        // value of its own.
        toggle.Click.Add(() => set(toggle.Selected));
    }

    void RefreshExpTips() => _textAddExpTitle.Value = $"增加经验。玩家当前经验为 {Trophies.Exp}";

    void RewardButtonOnClick()
    {
        // Both fields are read before anything is refused, so both complaints can show after one
        // click. An unreadable id becomes 0 and is looked up like any other.
        var (id, count) = (_inputRewardId.Number() ?? 0, _inputRewardCount.Number());
        var entry = GameConfig.Current.QueryById(id);
        if (entry == null) _inputRewardId.Value = DebugActions.InvalidId;
        // A null count does not match here and keeps the complaint from Number; 0 or -3 gets this
        // one.
        if (count <= 0) _inputRewardCount.Value = "无效数量";
        // "Is not > 0" is also true for null, so count.Value below has a number.
        if (entry == null || count is not > 0) return;
        Work.Start(RewardHelperNew.OnRewarded(new RewardItem(id, count.Value), _loaderReward, Reason), Reason);
        EntryUnlockHelper.AddUnlockEntryId(id);
    }

    /// <summary>The second field may also hold a level's whole id.</summary>
    void JumpLevelButtonOnClick(Action closeAction)
    {
        if ((_inputJumpRegion.Number(), _inputJumpRegionLvl.Number()) is not ({ } region, { } level)) return;
        var levels = GameConfig.Current.Get<LevelConfig>();
        // If only the second lookup finds the level, the region typed in no longer matters,
        // because the steps below use the region of the entry.
        var entry = levels.GetLevelEntry(region, level) ?? levels.QueryById(level);
        // A level whose Flag is -1 is refused like a missing one. Both fields get the complaint,
        // since either may be the wrong one.
        if (entry is not { Flag: not -1 } || !GameConfig.Current.Get<RestaurantConfig>().CheckIsValidRegionId(entry.Region))
        {
            _inputJumpRegion.Value = _inputJumpRegionLvl.Value = DebugActions.InvalidId;
            return;
        }
        GameSave.Current.Get<RestaurantProfile>().DebugChangePassedLevel(entry.Id, _btnPassPreviousRes.Selected);
        // a restaurant opens by trophies, which no jump brings
        EntryUnlockHelper.AddUnlockEntryId(GameConfig.Current.Get<RestaurantConfig>().GetIdByRegionId(entry.Region));
        // The window closes before the event goes out, so the jump is not handled with the window
        // still open.
        closeAction();
        GameDebugEventDefine.DebugJumpLevel.SendEventMessage(entry.Id);
    }

    void WorktableUpgrade(int delta)
    {
        var region = _inputRestaurantWorktableUpgrade.Number() ?? 0;
        // The call for the devices is also the check: for an unknown region it changes nothing and
        // returns false, and the ingredients are not tried.
        if (DebugActions.ChangeUpgrades(region, ofIngredients: false, delta))
            DebugActions.ChangeUpgrades(region, ofIngredients: true, delta);
        else _inputRestaurantWorktableUpgrade.Value = DebugActions.InvalidId;
    }

    void AddExpButtonOnClick()
    {
        if (_inputAddExp.Number(BadInput) is not { } amount) return;
        var before = Trophies.Exp;
        Trophies.AddExp(amount);
        RefreshExpTips();
        // Trophies that did not rise leave nothing to pay. With the effect button selected, the
        // road is not paid here either.
        if (Trophies.Exp <= before || _btnPlayExpImproveEffect.Selected) return;
        var league = GameConfig.Current.Get<PlayerGrowthConfig>().QueryFirstStageEntry();
        // Applies only when the total lands exactly on the first stage while the league is locked:
        // a threshold of 1000 would leave 975. Without a stage entry the comparison with null is
        // false.
        if (!Trophies.IsStageSeasonUnlock && Trophies.Exp == league?.RequiresExp)   // only its show opens the league
        {
            Trophies.AddExp(-BelowLeague);
            RefreshExpTips();
            // Added after RefreshExpTips, which writes the whole title and would wipe the hint.
            _textAddExpTitle.Value += "，4025以上的经验需要勾选经验增长动画";
        }
        // Also runs after the step back, and then pays only up to the lowered total.
        DebugActions.SkipRoadShow();
    }

    async Task CleanProfileOnClick()
    {
        // Touches stay blocked until the method ends, so nothing else can be pressed during the
        // upload and the delay.
        using var block = UITouchController.Block(this);
        // The upload is tried only when the new file could be created. The game quits after the
        // delay whether this succeeded or not.
        var isCleaned = GameSave.Current.TryCreateFile() && await SaveFileSynchronizer.Instance.UploadToServer();
        _textCleanProfileResult.Value = isCleaned ? "清除存档成功" : "清除存档失败";
        await Clock.Game.Delay(BeforeQuit, this);
        BackButtonResponder.Quit();
    }

    void AddPiggyBankDiamond()
    {
        if (_inputAddPiggy.Number(BadInput) is not { } diamonds) return;
        // The amount is passed as the new total, not as an increase: entering 50 twice passes 50
        // both times.
        GameSave.Current.Get<PiggyBankProfile>().SetCurrentDiamond(diamonds);
        ActivityEventDefine.ActivityEntryUpdate.SendEventMessage("piggy_bank");
        _inputAddPiggy.Value = "";
    }
}
