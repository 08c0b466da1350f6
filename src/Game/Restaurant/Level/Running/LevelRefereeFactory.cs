using Torvik.Quenbar.Duel;

namespace Torvik.Quenbar.Restaurant.Level;

public static class LevelRefereeFactory
{
    public static LevelReferee Create(LevelInfo levelInfo, LevelRuntimeData levelRuntimeData) => levelInfo.BattleType switch
    {
        BattleType.PveWithRobot => new PveWithRobotLevelReferee(levelInfo, levelRuntimeData),
        BattleType.Pvp => new PvpLevelReferee(levelInfo, levelRuntimeData),
        _ => new DefaultLevelReferee(levelInfo, levelRuntimeData),
    };
}
