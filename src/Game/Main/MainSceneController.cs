using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Growth;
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
    }

    /// <summary>What waits for the player: rewards of the road, then what the last level leads to.</summary>
    void StartWorkflow()
    {
        RewardToast.Show("ROAD_REWARDS", TrophyRoad.GrantReached());
        _mainWindow?.OnDisplay();
        if (MainWindowIsTopWindow()) CheckGuide();
    }

    static bool MainWindowIsTopWindow() => !UISystem.IsOpening && UISystem.GetTopWindow() is MainWindow;

    /// <summary>A lost level is offered again.</summary>
    void CheckGuide()
    {
        var guides = GuideManager.Instance;
        guides.CheckGuideTrigger(TriggerGuideType.FirstInPanel, nameof(MainWindow));
        if (_mainWindow?.GetCurrentOpenView() is not RestaurantSelectView) return;
        var level = LevelInfo.Current;
        if (level.GameResult == GameResult.Failed) PreparationWindow.OpenAgain();
        else if (level.GameResult == GameResult.Win) guides.CheckGuideTrigger(TriggerGuideType.FirstInPanel, new List<string> { nameof(MainWindow), "GameWin", $"{level.LevelId}" });
    }
}
