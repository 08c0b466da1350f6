using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Common.Utilities;

public static class PlayerDataUploader
{
    /// <summary>
    /// Tells the leaderboards the player's newest numbers. A failure is not tried again: the next change brings the then newest.
    /// </summary>
    public static void UploadPlayerLeaderboardData(List<StatisticUpdate> statisticUpdates, Action? successCallback, Action? failCallback) =>
        ServerHttpApi.UpdateLeaderBoardStats(
            new() { UserId = LoginUtils.GetBackendId(), Statistics = statisticUpdates },
            _ =>
            {
                Log.Info("玩家奖杯数据 上传成功");
                successCallback?.Invoke();
            },
            error =>
            {
                Log.Info("玩家奖杯 上传失败······错误信息 " + error.ErrorMessage);
                failCallback?.Invoke();
            });
}
