/*
 * Plays kitchen levels through the real main scene and checks where the player ends up, with
 * healthy windows and with ones broken on purpose. xUnit builds the class anew for each case, so a
 * case has its own rig, which Dispose ends. Enter starts the level, and PlayUntil steps the game
 * with a winning player or one who declines the offer until a window shows. A deliberate failure
 * is taken from the log by TakeMistakes under the name it is expected to mention.
 */
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Tests.Restaurant;

/// <summary>The ways out of a kitchen, also when a window on them fails.</summary>
public sealed class LevelEndTests : IDisposable
{
    /// <summary>
    /// The longest wait, in seconds, for a level to be played to its end.
    /// </summary>
    const double WholeLevel = 300;

    readonly GameRig _rig = GameRig.InMainScene();

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// The level id has to be set before the jump, because the message names only the scene. The
    /// wait ends once a LevelManager exists, which may be before the level is running.
    /// </summary>
    void Enter()
    {
        LevelInfo.Current.LevelId = 21001001;
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
        _rig.Until(() => LevelManager.Instance != null);
    }

    /// <summary>Who does not win does not cook.</summary>
    T PlayUntil<T>(bool wins) where T : class => _rig.Until<T>(WholeLevel, wins ? new ScriptedPlayer(0.7f).Tick : LevelTrial.DeclineOffer);

    [Theory]
    [InlineData(nameof(RestaurantPrepareCookingWindow), false)]
    [InlineData(nameof(LevelCompleteHintWindow), true)]
    [InlineData(nameof(GameWinWithSinglePlayerWindow), true)]
    [InlineData(nameof(GameFailReasonHintWindow), false)]
    [InlineData(nameof(GameFailReasonWindow), false)]
    [InlineData(nameof(LevelIncompleteHintWindow), false)]
    [InlineData(nameof(GameFailWithSinglePlayerWindow), false)]
    public void A_window_that_cannot_open_leads_to_the_street(string window, bool wins)
    {
        // Broken before the level is entered, as the first of these windows already opens at its
        // start.
        _rig.BreakWindow(window);
        Enter();
        // The broken window can't be waited for, so the vanished LevelManager tells that the
        // kitchen was left.
        _rig.Until(() => LevelManager.Instance == null, WholeLevel, wins ? new ScriptedPlayer(0.7f).Tick : LevelTrial.DeclineOffer);
        _rig.Until<UIWindowView>();
        Assert.Equal(SharedConsts.SceneNameMain, SceneManagerUtility.ActiveSceneName);
        _rig.Game.TakeMistakes(window);
        // A win counts as one passed level of the region even if its window never showed; a loss
        // leaves zero.
        Assert.Equal(wins ? 1 : 0, GameSave.Current.Get<RestaurantProfile>().GetPassedLvByRegionId(1));
    }

    [Fact]
    public void A_tap_hurries_the_show_of_a_win_and_nothing_after_it()
    {
        Enter();
        var window = PlayUntil<GameWinWithSinglePlayerWindow>(wins: true);
        _rig.Run(0.6).TapAt(_rig.Game.Stage.Size / 2);
        _rig.Until(() => Showcase.FindUi(window, "BtnNext") != null, seconds: 1.5);
        Assert.Equal(1, _rig.Game.TimeScale);
        Assert.Empty(_rig.Errors);
    }

    [Fact]
    public void A_kitchen_without_its_display_offers_the_street()
    {
        _rig.BreakWindow("LevelMainWindow");
        Enter();
        _rig.UntilAsked().Tap("BtnConfirm").Until<MainWindow>();
        _rig.Game.TakeMistakes("LevelMainWindow");
    }

    [Fact]
    public void A_level_begins_although_the_show_of_its_goal_fails()
    {
        Enter();
        var window = _rig.Until<RestaurantPrepareCookingWindow>();
        // Emptying the Transition fields by reflection makes the show throw while the window
        // itself is open, and the level has to run regardless.
        foreach (var field in ChildField.Of(window.GetType()).Where(child => child.Field.FieldType == typeof(Transition)))
            field.Field.SetValue(window, null);
        _rig.Until(() => GameRig.Level.IsRunning);
        _rig.Game.TakeMistakes(nameof(NullReferenceException));
    }

    [Fact]
    public void A_win_bears_the_players_name_and_counts_until_the_next_level_starts()
    {
        // The name looks like markup, and has to appear letter for letter.
        GameSave.Current.Get<PlayerProfile>().SetPlayerName("[b]Ada <3");
        Enter();
        var result = PlayUntil<GameWinWithSinglePlayerWindow>(wins: true);
        _rig.Run(6);
        Assert.Equal("[b]Ada <3", Assert.IsType<Text>(Showcase.FindUi(result, "TextPlayerName")).Value);
        _rig.Tap("BtnReplay").Until<PreparationWindow>();
        // Replay only opens the preparation, so the result is still Win here; it turns Normal once
        // the next level runs.
        Assert.Equal(GameResult.Win, LevelInfo.Current.GameResult);
        _rig.Run(1).Tap("PreparationWindow/BtnPlay").Until(() => LevelManager.Instance is { IsRunning: true });
        Assert.Equal(GameResult.Normal, LevelInfo.Current.GameResult);
    }

    [Fact]
    public void The_pause_of_a_lost_level_does_not_hold_the_sounds_of_the_street()
    {
        Enter();
        PlayUntil<GameFailWithSinglePlayerWindow>(wins: false);
        _rig.Run(1).Tap("BtnBack").Until<PreparationWindow>();
        // Switching the sounds off and on would leave this loop paused if the lost level still
        // held its pause.
        var sound = SEManager.Instance.Play(SoundEffect.Fried, isLoop: true)!;
        SEManager.Instance.ChangeState(false);
        SEManager.Instance.ChangeState(true);
        Assert.Equal(AudioPlayer.State.Playing, sound.CurrentState);
    }
}
