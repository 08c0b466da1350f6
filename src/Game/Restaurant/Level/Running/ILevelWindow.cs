namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>What a running level asks of the window that lies over its kitchen.</summary>
public interface ILevelWindow
{
    /// <summary>Plays the window's opening; the level goes on when it is over.</summary>
    Task ShowEnterEffect();

    /// <summary>Each frame in which the level runs, after its clock was advanced.</summary>
    void OnUpdate();

    /// <summary>Where the icon of a broken limit stands.</summary>
    Vector3 HudFailPos { get; }

    Loader? LoaderGoalIcon { get; }

    /// <summary>The icon of one special limit, or null when the level does not have it.</summary>
    Loader? GetLimitLoader(LimitType limitType);

    /// <summary>Where a side's chef stands, as a point of the world.</summary>
    Vector3 GetRoleWorldPosition(PlayerType playerType);
}

/// <summary>
/// All windows that a level opens. Whoever wants a level without them sets <see cref="SilentLevelScreens"/> as the
/// service of this kind before it begins.
/// </summary>
public interface ILevelScreens
{
    static ILevelScreens Current => Game.Current.Find<ILevelScreens>() ?? LevelScreens.Of(LevelInfo.Current.BattleType);

    Task<ILevelWindow> OpenLevelWindow();

    /// <summary>Introduces the chefs of a new player's first boss level; over when it has closed.</summary>
    Task ShowFirstEnter();

    /// <summary>Shows the goal before cooking begins; over when it has closed.</summary>
    Task ShowPrepareCooking(BattleType battleType);

    void OpenPause();

    /// <summary>
    /// Says why the level was lost and offers to go on. Whoever declines sends ShowGameFailed and calls
    /// <see cref="LevelManager.ShowGameFailWindow"/>.
    /// </summary>
    void ShowFailReason(LevelResult result);

    void ShowWin(GameResultWindowData data);

    void ShowFail(GameResultWindowData data);
}

/// <summary>What a level was worth.</summary>
public sealed class GameResultWindowData
{
    public int Gold;

    /// <summary>The part of the gold that new stars brought.</summary>
    public int StarGold;

    public int Exp;

    public int Gem;
}
