using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>The windows of a level against a boss.</summary>
public sealed class RobotLevelScreens : LevelScreens
{
    public override void ShowWin(GameResultWindowData data) => LevelEnd.Open(nameof(YouWinHintWindow), data);

    public override void ShowFail(GameResultWindowData data) => LevelEnd.Open(nameof(YouFailHintWindow), data);
}
