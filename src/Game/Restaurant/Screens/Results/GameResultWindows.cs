/*
 * Completes the win and fail windows with the player panels that fit the way the level was played.
 * Each class binds its panels and fills them in InitializePlayers, which GameFailWindowBase awaits
 * at the end of its Initialize. Against a boss there are two panels, one for the player and one
 * for the robot, with opposite isWin flags.
 */
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>A level that was played alone is won.</summary>
public sealed class GameWinWithSinglePlayerWindow : GameWinWindowBase
{
    [Child("CompGameInfoContent")] readonly CompPlayerGameInfoContent _playerGameInfo = null!;

    protected override Task InitializePlayers() => _playerGameInfo.Initialize(DisplayPlayerType.Self, isWin: true);
}

/// <summary>A boss is beaten.</summary>
public sealed class GameWinWithDoublePlayerWindow : GameWinWindowBase
{
    [Child("CompDoubleSelfGameInfoContent")] readonly CompPlayerGameInfoContent _selfGameInfo = null!;
    [Child("CompDoubleOpponentGameInfoContent")] readonly CompPlayerGameInfoContent _opponentGameInfo = null!;
    [Child("CompRewardContent/CompTraining")] readonly UIObject _compTraining = null!;

    /// <summary>The first boss pays nothing: a word stands in the rewards' place.</summary>
    public override Task Initialize<T>(T data)
    {
        // Decided before the base call, so the word does not wait for anything the base class
        // loads.
        _compTraining.Visible = !GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel;
        return base.Initialize(data);
    }

    /// <summary>
    /// Both panels load at the same time; the task ends when the later one is done, and fails if
    /// either fails.
    /// </summary>
    protected override Task InitializePlayers() => Task.WhenAll(
        _selfGameInfo.Initialize(DisplayPlayerType.Self, isWin: true),
        _opponentGameInfo.Initialize(DisplayPlayerType.Robot, isWin: false));
}

/// <summary>A level that was played alone is lost.</summary>
public sealed class GameFailWithSinglePlayerWindow : GameFailWindowBase
{
    [Child("CompGameInfoContent")] readonly CompPlayerFailGameInfoContent _playerGameInfo = null!;

    /// <summary>
    /// This panel takes neither a player nor an outcome, unlike the type the other windows use.
    /// </summary>
    protected override Task InitializePlayers() => _playerGameInfo.Initialize();
}

/// <summary>The boss has won.</summary>
public sealed class GameFailWithDoublePlayerWindow : GameFailWindowBase
{
    [Child("CompDoubleSelfGameInfoContent")] readonly CompPlayerGameInfoContent _selfGameInfo = null!;
    [Child("CompDoubleOpponentGameInfoContent")] readonly CompPlayerGameInfoContent _opponentGameInfo = null!;

    protected override Task InitializePlayers() => Task.WhenAll(
        _selfGameInfo.Initialize(DisplayPlayerType.Self, isWin: false),
        _opponentGameInfo.Initialize(DisplayPlayerType.Robot, isWin: true));
}
