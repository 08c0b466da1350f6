using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Common.BaseInfo;

public sealed partial class PlayerBehaviorProfile
{
    /// <summary>The career numbers that the game server keeps too, under its names and the log's.</summary>
    static readonly Dictionary<PlayerCareerType, (string Key, string What)> Statistics = new()
    {
        [PlayerCareerType.MaxCup] = ("highestTrophy", "最高奖杯数"),
        [PlayerCareerType.TotalWin] = ("gameWon", "总胜场数"),
        [PlayerCareerType.StarCnt] = ("star", "星星数量"),
        [PlayerCareerType.CurWinningStreak] = ("currentWinStreak", "当前连胜"),
        [PlayerCareerType.MaxWinningStreak] = ("longestWinStreak", "最高连胜"),
        [PlayerCareerType.MaxLevel] = ("currentLevel", "最高关卡"),
        [PlayerCareerType.TotalPlay] = ("gamePlayed", "游戏总场数"),
        [PlayerCareerType.MaxCombo] = ("maxCombo", "最高连击"),
    };

    /// <summary>Sets a career number, tells the game server and writes the save at once.</summary>
    /// <param name="savesFile">False while a level runs, which writes the file at its end.</param>
    public void SetPlayerCareerValueByType(PlayerCareerType type, float value, bool savesFile = true)
    {
        CareerData.Set(type, value);
        if (Statistics.TryGetValue(type, out var statistic)) TellStatistic(statistic.Key, (int)value, statistic.What);
        if (type == PlayerCareerType.MaxCup) TellTrophies((int)value, Statistics[type].What);
        if (savesFile) SaveToFile();
        else SaveToCache();
    }

    static void TellStatistic(string key, int value, string what) => ServerHttpApi.UpdateUserStats(
        new() { UserId = LoginUtils.GetPlayFabId(), Data = { [key] = value } },
        _ => Log.Info($"[UpdateUserStats] 更新({what})成功"),
        _ => Log.Info($"[UpdateUserStats] 更新({what})失败"));

    static void TellTrophies(int trophies, string what) => ServerHttpApi.UpdateUserData(
        new() { UserId = LoginUtils.GetPlayFabId(), Data = { ["trophy"] = trophies } },
        _ => Log.Info($"[UpdateUserData] 更新({what})成功"),
        _ => Log.Info($"[UpdateUserData] 更新({what})失败"));
}
