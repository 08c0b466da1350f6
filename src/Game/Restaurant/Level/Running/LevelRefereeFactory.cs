/*
 * Chooses the referee by BattleType; types without a case of their own get the default one.
 */
using Torvik.Quenbar.Duel;

namespace Torvik.Quenbar.Restaurant.Level;

public static class LevelRefereeFactory
{
    /// <summary>
    /// Robot data is needed for PveWithRobot alone: null throws there and is ignored otherwise.
    /// </summary>
    public static LevelReferee Create(LevelInfo levelInfo, LevelRuntimeData levelRuntimeData, RobotRunTimeData? robotRunTimeData = null) =>
        levelInfo.BattleType switch
        {
            BattleType.PveWithRobot => new PveWithRobotLevelReferee(
                levelInfo, levelRuntimeData, robotRunTimeData ?? throw new ArgumentNullException(nameof(robotRunTimeData))),
            BattleType.Pvp => new PvpLevelReferee(levelInfo, levelRuntimeData),
            _ => new DefaultLevelReferee(levelInfo, levelRuntimeData),
        };
}
