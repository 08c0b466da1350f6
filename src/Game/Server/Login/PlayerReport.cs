using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>Tells a server all that others may see of the player, for an account or a save that it does not know yet.</summary>
static class PlayerReport
{
    public static void SendAll()
    {
        var player = GameSave.Current.Get<PlayerProfile>();
        var career = GameSave.Current.Get<PlayerBehaviorProfile>().CareerData;
        var trophies = GameSave.Current.Get<PlayerGrowthProfile>().Exp;
        var looks = new Dictionary<string, object>
        {
            ["avatarUrl"] = player.AvatarId,
            ["avatarFrame"] = player.GetFrameId(),
            ["character"] = player.RoleId,
            ["trophy"] = trophies,
        };
        if (player.PlayerName.Length > 0) looks["displayName"] = player.PlayerName;
        var numbers = new Dictionary<string, int>
        {
            ["highestTrophy"] = Math.Max(career.MaxCup, trophies),
            ["gameWon"] = career.TotalWin,
            ["star"] = career.StarCnt,
            ["currentWinStreak"] = career.CurWinningStreak,
            ["longestWinStreak"] = career.MaxWinningStreak,
            ["currentLevel"] = career.MaxLevel,
            ["gamePlayed"] = career.TotalPlay,
            ["maxCombo"] = career.MaxCombo,
        };
        ServerHttpApi.UpdateUserData(new() { Data = looks }, null, null);
        ServerHttpApi.UpdateUserStats(new() { Data = numbers }, null, null);
        PlayerDataUploader.UploadPlayerLeaderboardData([new() { StatisticName = StatisticNames.Trophy, Value = trophies }], null, null);
    }
}
