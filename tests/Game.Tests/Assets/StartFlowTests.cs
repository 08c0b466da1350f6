/*
 * Checks the start of the game from the start scene to the main window, including windows, jumps
 * and failures that come in between. The constructor stops as soon as the UI system is ready, so
 * each test can step in while the start is still running. Tests then listen for events or wait for
 * a condition, and look at the top window and the loaded scenes.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Server.Start;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Assets;

/// <summary>What comes between the splash picture and the street.</summary>
public sealed class StartFlowTests : IDisposable
{
    readonly GameRig _rig = GameRig.Start();
    readonly EventGroup _events = new();

    public StartFlowTests()
    {
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        // Find may return nothing yet; the pattern covers that as well as a system that is not
        // initialized.
        _rig.Until(() => UISystem.Find() is { Initialized: true });
    }

    public void Dispose() => _rig.Dispose();

    static UIWindowView? Top => UISystem.Current.GetTopWindow();

    /// <summary>
    /// Evaluated anew whenever it is enumerated, so a condition that is polled sees the current
    /// scenes.
    /// </summary>
    IEnumerable<string> Scenes => _rig.Game.World.Scenes.Select(scene => scene.Name);

    [Fact]
    public void A_window_that_opens_during_the_start_lies_before_the_start_window()
    {
        UIWindowView? seen = null;
        _events.Listen<GeneralEventDefine.BackendLoginCompleted>(_ =>
        {
            UIWindowHelper.Open(nameof(NetOffLineWindow));
            // Read inside the handler, so the window must be on top the moment Open returns, not
            // some frames later.
            seen = Top;
        });
        _rig.Until(() => seen != null);
        Assert.IsType<NetOffLineWindow>(seen);
        // The main window already exists here while the start window still covers it.
        _rig.Until(() => UISystem.Current.FindUIView(nameof(MainWindow)) != null);
        Assert.IsType<GameStartWindow>(Top);   // but nobody sees the street being built
    }

    [Fact]
    public void The_quit_question_of_the_splash_stands_before_the_street()
    {
        _rig.Game.Pointers.Key("Escape");
        // The question was raised before the street existed and must still be on top a second
        // after the main scene has become the only one.
        _rig.Until(() => Scenes.SequenceEqual([SharedConsts.SceneNameMain])).Run(1);
        Assert.IsType<CommonTipsWindow>(Top);
        _rig.Tap("BtnConfirm").Until<MainWindow>();
    }

    [Theory]
    [InlineData(SharedConsts.SceneNameMain)]
    [InlineData(SharedConsts.SceneNameGameScene)]
    public void A_jump_while_the_street_is_built_follows_the_start(string scene)
    {
        var entered = new List<string>();
        _events.Listen<SceneEventDefine.SceneLoadCompleted>(message => entered.Add(message.Name));
        LevelInfo.Current.LevelId = 21001001;
        // The jump is sent when the main window exists but the start is not over, so it has to
        // wait its turn.
        _rig.Until(() => UISystem.Current.FindUIView(nameof(MainWindow)) != null);
        SceneEventDefine.JumpScene.SendEventMessage(scene);
        // Two entries are awaited even if the target is the main scene: the start finishes first,
        // then the jump enters the scene again.
        _rig.Until(() => entered.Count == 2).Run(0.5);
        Assert.Equal([SharedConsts.SceneNameMain, scene], entered);
        Assert.Equal([scene], Scenes);
        Assert.Null(UISystem.Current.FindUIView(nameof(GameStartWindow)));
    }

    [Fact]
    public void Trying_again_repeats_the_steps_that_failed()
    {
        var logins = 0;
        _events.Listen<GeneralEventDefine.BackendLoginCompleted>(_ => logins++);
        // The window is broken only within this statement, so it can open when the player confirms
        // the question.
        using (_rig.BreakWindow(nameof(GameStartWindow))) _rig.UntilAsked();
        _rig.Tap("BtnConfirm").Until(() => Top is GameStartWindow).Until<MainWindow>();
        // One login in total over the failed and the repeated attempt.
        Assert.Equal(1, logins);
        _rig.Game.TakeMistakes(nameof(GameStartWindow));
    }

    [Fact]
    public void When_not_even_the_question_opens_the_program_is_told_why()
    {
        // Not wrapped in a using, unlike the test above, so both windows stay broken while the
        // start looks for a way to report.
        _rig.BreakWindow(nameof(GameStartWindow));
        _rig.BreakWindow(nameof(CommonTipsWindow));
        _rig.Until(() => BootStrap.Problem != null);
        // The reported problem names the window of the question, the last one that failed, rather
        // than just the start window.
        Assert.Contains(nameof(CommonTipsWindow), BootStrap.Problem, StringComparison.Ordinal);
        _rig.Game.TakeMistakes("Window");
    }

    [Fact]
    public void A_new_player_reaches_the_street_through_the_window_of_the_first_levels()
    {
        var opened = new List<string>();
        _events.Listen<UISystemEventDefine.OpenWindow>(message => opened.Add(message.ViewName));
        // Set after the constructor but before the main window opens, early enough for the start
        // to act on it.
        var guides = GameSave.Current.Get<GuideProfile>();
        guides.NoviceLevel = guides.ShowedNoviceLevel = GuideProfile.MaxNoviceLevel;
        MainSceneController.OpenedWorktableUpgradeWindow = true;
        _rig.Until<MainWindow>();
        Assert.Equal([nameof(GameStartWindow), nameof(NoviceLevelWindow), nameof(MainWindow)], opened);
        // The start uses the flag up. It is static, so it would otherwise still be set for
        // whatever comes next in the process.
        Assert.False(MainSceneController.OpenedWorktableUpgradeWindow);
    }
}
