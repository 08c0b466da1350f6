using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>Tells a server what others may see of the player.</summary>
static class PlayerReport
{
    static int Trophies => GameSave.Current.Get<PlayerGrowthProfile>().Exp;

    /// <summary>
    /// At every login, because the server may have been away when something changed; but only of a save that the player
    /// goes on with: another may have brought him further.
    /// </summary>
    public static void SendAll()
    {
        SendLooks();
        var career = GameSave.Current.Get<PlayerBehaviorProfile>().CareerData;
        var numbers = new Dictionary<string, int>
        {
            ["highestTrophy"] = Math.Max(career.MaxCup, Trophies),
            ["gameWon"] = career.TotalWin,
            ["star"] = career.StarCnt,
            ["currentWinStreak"] = career.CurWinningStreak,
            ["longestWinStreak"] = career.MaxWinningStreak,
            ["currentLevel"] = career.MaxLevel,
            ["gamePlayed"] = career.TotalPlay,
            ["maxCombo"] = career.MaxCombo,
        };
        ServerHttpApi.UpdateUserStats(new() { Data = numbers }, null, null);
        PlayerDataUploader.UploadPlayerLeaderboardData([new() { StatisticName = StatisticNames.Trophy, Value = Trophies }], null, null);
    }

    static void SendLooks()
    {
        var player = GameSave.Current.Get<PlayerProfile>();
        var looks = new Dictionary<string, object>
        {
            ["avatarUrl"] = player.AvatarId,
            ["avatarFrame"] = player.GetFrameId(),
            ["character"] = player.RoleId,
            ["trophy"] = Trophies,
        };
        if (player.PlayerName is not ("" or PlayerProfile.Nameless)) looks["displayName"] = player.PlayerName;
        ServerHttpApi.UpdateUserData(new() { Data = looks }, null, null);
    }
}
