using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Main;

public sealed class MainSceneControllerArgs : SceneArgs;

/// <summary>The street in front of the restaurants: the player comes here at the start and after every level.</summary>
[SceneController(SharedConsts.SceneNameMain)]
public sealed class MainSceneController : AbstractSceneController<MainSceneController, MainSceneControllerArgs>
{
    const float MusicRises = 3;
    const float BeforeEntered = 0.6f;

    /// <summary>A guide may explain them as soon as they are open.</summary>
    static readonly (int Feature, string Trigger)[] ExplainedFeatures =
    [
        (SharedConsts.LuckyBoxSystemId, "LuckyBoxUnLock"), (SharedConsts.LuckySpinSystemId, "LuckySpinUnLock"),
        (SharedConsts.RankSystemId, "RankUnLock"),
        (SharedConsts.DailyTaskSystemId, "DailyTasksUnLock"), (SharedConsts.TeamSystemId, "TeamUnLock"),
    ];

    MainWindow? _mainWindow;

    public override async Task BuildScene()
    {
        DispatchBuildProgress(0.3f);
        await OpenMainWindow();
        DispatchBuildProgress(1);
        await Clock.Game.Delay(BeforeEntered, this);
        SceneEventDefine.SceneSceneEntered.SendEventMessage(SharedConsts.SceneNameMain);
    }

    public override void OnLoadingCompleted(string sceneName)
    {
        if (sceneName != SharedConsts.SceneNameMain) return;
        PlayBgm();
        StartWorkflow();
    }

    public static void PlayBgm() => BGMSwitcher.FadeIn(Bgm.Main, MusicRises);

    async Task OpenMainWindow()
    {
        if (_mainWindow is not { IsDisposed: false }) _mainWindow = await UISystem.Open<MainWindow>();
    }

    protected override void RegisterMessages()
    {
        base.RegisterMessages();
        Listen<UISystemEventDefine.CloseDebugWindow>(_ => StartWorkflow());
        Listen<GuideEventDefine.FTUEGuideEnd>(message => Start(() => TakeOver(message.OpenedCallBack)));
    }

    /// <summary>The tutorial has led a new player here.</summary>
    async Task TakeOver(Action? opened)
    {
        await OpenMainWindow();
        opened?.Invoke();
        StartWorkflow();
    }

    /// <summary>What waits for the player: rewards of the road, then what the last level leads to.</summary>
    void StartWorkflow()
    {
        RewardToast.Show("ROAD_REWARDS", TrophyRoad.GrantReached());
        _mainWindow?.OnDisplay();
        if (MainWindowIsTopWindow()) CheckGuide();
    }

    static bool MainWindowIsTopWindow() => !UISystem.IsOpening && UISystem.GetTopWindow() is MainWindow;

    void CheckGuide()
    {
        var guides = GuideManager.Instance;
        guides.CheckGuideTrigger(TriggerGuideType.FirstInPanel, nameof(MainWindow));
        if (_mainWindow?.GetCurrentOpenView() is RestaurantSelectView) CheckAfterGameGuide();
        foreach (var (feature, trigger) in ExplainedFeatures)
            if (EntryUnlockHelper.IsEntryUnlock(feature)) guides.CheckGuideTrigger(TriggerGuideType.CustomCondition, trigger);
    }

    /// <summary>A lost level is offered again.</summary>
    static void CheckAfterGameGuide()
    {
        var level = LevelInfo.Current;
        if (level.GameResult == GameResult.Failed) PreparationWindow.OpenAgain();
        else if (level.GameResult == GameResult.Win)
            GuideManager.Instance.CheckGuideTrigger(
                TriggerGuideType.FirstInPanel, new List<string> { nameof(MainWindow), "GameWin", $"{level.LevelId}" });
    }
}
