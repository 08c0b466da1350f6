using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Services;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team.Model;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Main;

public sealed class MainSceneControllerArgs : SceneArgs;

/// <summary>The street in front of the restaurants: the player comes here at the start and after every level.</summary>
[SceneController(SharedConsts.SceneNameMain)]
public sealed class MainSceneController : AbstractSceneController<MainSceneController, MainSceneControllerArgs>
{
    const float MusicRises = 3;
    const float BeforeEntered = 0.6f;
    const int LuckyBoxGuide = 32000231;
    const int LuckySpinGuide = 32000281;
    const int RankGuide = 32000241;

    /// <summary>What the kitchen still asks about the last visit of the street.</summary>
    sealed class Visit
    {
        public bool OpenedWorktableUpgradeWindow;
    }

    MainWindow? _mainWindow;
    ModalWindowTrigger? _modalWindowTrigger;
    bool _isWorkflowComplete;

    /// <summary>The player has seen the upgrades since the street was last built.</summary>
    public static bool OpenedWorktableUpgradeWindow
    {
        get => Game.Current.Get<Visit>().OpenedWorktableUpgradeWindow;
        set => Game.Current.Get<Visit>().OpenedWorktableUpgradeWindow = value;
    }

    static bool IsPassedNoviceLevel => GameSave.Get<GuideProfile>().IsPassedNoviceLevel;

    static ActivityManager Activities => PersistentObjectLocator.Get<ActivityManager>();

    public override async Task BuildScene()
    {
        OpenedWorktableUpgradeWindow = false;
        GameSave.Get<OwedRewardsProfile>().GrantLeftOver();
        await Activities.GetAllServerActivityData();
        GameSave.Get<RankProfile>().RequestRankData(RankType.Global);
        await PreLoadActivityEntryAsset();
        DispatchBuildProgress(0.3f);
        if (IsPassedNoviceLevel) await OpenMainWindow();
        else await UISystem.Open<NoviceLevelWindow>();
        DispatchBuildProgress(1);
        await Clock.Game.Delay(BeforeEntered, this);
        SceneEventDefine.SceneSceneEntered.SendEventMessage(SharedConsts.SceneNameMain);
    }

    /// <summary>The side menu then finds its icons at hand.</summary>
    static async Task PreLoadActivityEntryAsset()
    {
        var icons = Activities.GetAllCanShowEnterRightMenuActivity().Concat(Activities.GetAllCanShowEnterLeftMenuActivity())
            .Select(activity => ActivityManager.IconAddressOf(activity.GetActivityName()))
            .ToList();
        if (icons.Count > 0) await AssetsManager.Instance.ProLoadAssetsAsync<ContentNode>(icons);
    }

    /// <summary>For a new player the workflow waits for the end of the tutorial.</summary>
    public override void OnLoadingCompleted(string sceneName)
    {
        if (sceneName != SharedConsts.SceneNameMain) return;
        PlayBgm();
        OpenDealsProfile.Current.SettleUnanswered();   // now the player sees what it brings
        Start(async () =>
        {
            await SaveNotices.TellOfRecovery();
            if (IsPassedNoviceLevel) StartWorkflow();
        });
    }

    public static void PlayBgm() => BGMSwitcher.FadeIn(Bgm.Main, MusicRises);

    async Task OpenMainWindow()
    {
        if (_mainWindow is not { IsDisposed: false }) _mainWindow = await UISystem.Open<MainWindow>();
    }

    protected override void RegisterMessages()
    {
        base.RegisterMessages();
        Listen<GuideEventDefine.FTUEGuideEnd>(message => Start(() => TakeOver(message.OpenedCallBack)));
        Listen<UISystemEventDefine.CloseDebugWindow>(_ => Start(RefreshAfterDebugging));
        Listen<UISystemEventDefine.RestaurantSelectViewShowEnd>(_ =>
        {
            if (_isWorkflowComplete) CheckAutoOpenWindow_GuideAfter();
        });
        Listen<GuideEventDefine.GuideClose>(_ =>
        {
            if (_isWorkflowComplete) CheckAutoOpenWindow_GuideAfter();
        });
        Listen<UISystemEventDefine.OpenWindow>(message =>
        {
            if (message.ViewName == "WorkTableUpgradeWindow") OpenedWorktableUpgradeWindow = true;
        });
    }

    protected override void UnregisterMessages()
    {
        base.UnregisterMessages();
        _modalWindowTrigger?.UnregisterMessages();
    }

    /// <summary>The tutorial has led a new player here.</summary>
    async Task TakeOver(Action? opened)
    {
        await OpenMainWindow();
        opened?.Invoke();
        StartWorkflow();
    }

    async Task RefreshAfterDebugging()
    {
        if (_mainWindow == null) return;   // a new player is still in the tutorial
        await _mainWindow.RefreshPlayerLevelInfo();
        StartWorkflow();
    }

    void StartWorkflow() => Start(RunWorkflow);

    /// <summary>What waits for the player: rewards, unlocks, trophies, then guides and the windows that open by themselves.</summary>
    async Task RunWorkflow()
    {
        _modalWindowTrigger ??= new();
        await RewardHelperNew.CheckDisplayWaitingToReceiveRewards();
        await EntryUnlockHelper.CheckWaitingToDisplayUnlockedEntries(false);
        if (!IsAlive) return;
        await _mainWindow!.OnDisplay();
        if (!IsAlive || !MainWindowIsTopWindow()) return;
        CheckGuide();
        CheckAutoOpenWindow_GuideAfter();
        _isWorkflowComplete = true;
    }

    static bool MainWindowIsTopWindow() => !UISystem.IsOpening && UISystem.GetTopWindow() is MainWindow;

    void CheckGuide()
    {
        GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.FirstInPanel, nameof(MainWindow));
        if (_mainWindow!.GetCurrentOpenView() is RestaurantSelectView) CheckAfterGameGuide();
        if (MainWindowIsTopWindow()) CheckExpChangedGuide();   // not over a guide, nor over a lost level that is offered again
    }

    /// <summary>A lost level is offered again.</summary>
    static void CheckAfterGameGuide()
    {
        var level = LevelInfo.Current;
        if (GuideManager.Instance.IsInGuide) return;
        if (level.GameResult == GameResult.Failed) PreparationWindow.OpenAgain();
        else if (level.GameResult == GameResult.Win) OfferWinGuide(level.LevelId);
        else OfferWinGuide(GameSave.Get<RestaurantProfile>().MaxPassLevelId);   // the game may have been closed after that win
    }

    static void OfferWinGuide(int levelId) => GuideManager.Instance.CheckGuideTrigger(
        TriggerGuideType.FirstInPanel, new List<string> { nameof(MainWindow), "GameWin", $"{levelId}" });

    /// <summary>A guide may explain a feature as soon as it is open.</summary>
    static void CheckExpChangedGuide()
    {
        var guides = GuideManager.Instance;
        // The first two speak of something free, so they wait until it is.
        var (hasBox, hasSpin) = (ShopProfile.Current.CheckLuckyBoxIsCanClaim(), LuckySpinProfile.Current.IsFree());
        if (hasBox && OfferGuide(SharedConsts.LuckyBoxSystemId, "LuckyBoxUnLock") && guides.IsPlayingGuideById(LuckyBoxGuide))
        {
            Notifications.IsNeedOpenNotificationPermissionTipsWindow = true;
            GuideEventDefine.ExecuteLuckBoxUnlockGuide.SendEventMessage();
        }
        if (hasSpin && OfferGuide(SharedConsts.LuckySpinSystemId, "LuckySpinUnLock") && guides.IsPlayingGuideById(LuckySpinGuide))
            Notifications.IsNeedOpenNotificationPermissionTipsWindow = true;
        if (OfferGuide(SharedConsts.RankSystemId, "RankUnLock") && guides.IsPlayingGuideById(RankGuide))
            GuideEventDefine.ExecuteRankUnlockGuide.SendEventMessage();
        OfferGuide(SharedConsts.DailyTaskSystemId, "DailyTasksUnLock");
        OfferGuide(SharedConsts.TeamSystemId, "TeamUnLock");
    }

    /// <returns>False while the feature is locked.</returns>
    static bool OfferGuide(int feature, string trigger)
    {
        if (!EntryUnlockHelper.IsEntryUnlock(feature)) return false;
        GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.CustomCondition, trigger);
        return true;
    }

    void CheckAutoOpenWindow_GuideAfter()
    {
        if (GuideManager.Instance.IsInGuide || _modalWindowTrigger == null) return;
        _modalWindowTrigger.InitializeWindowQueue();
        if (_modalWindowTrigger.PopupWindowsCount > 0) _modalWindowTrigger.Trigger();
    }
}
