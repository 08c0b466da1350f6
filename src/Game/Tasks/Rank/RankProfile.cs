/*
 * Keeps one cached leaderboard for each RankType and works out the player's own row.
 * RequestRankData answers from the cache while it is fresh; otherwise Pull asks the server, and
 * ProcessRankResult sorts the answer, finds or makes the own row and stores both. The boards share
 * a single own row, so SelfInfo belongs to the board that was last requested or answered. When the
 * player's Exp changes, the event handler uploads the new value and hands over the method that
 * marks the boards stale.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Tasks;

/// <summary>
/// The values are indexes into the profile's array of boards, so a new one needs a board there too.
/// </summary>
public enum RankType { Global = 0, Teams = 1 }

/// <summary>The leaderboards as the server last sent them; none of it is saved. It also reports the player's trophies.</summary>
public sealed class RankProfile : SavedProfile, IEventReceiver
{
    public const int MaxRankCount = 100;

    /// <summary>The position of a player whose place nobody knows.</summary>
    public const int Unplaced = -1;

    const int FreshSeconds = 300;

    sealed class Board
    {
        public List<LeaderboardEntry> Rows = [];
        public DateTime PulledUtc;
    }

    readonly Board[] _boards = [new(), new()];
    readonly EventGroup _eventGroup = new();

    /// <summary>
    /// Null until a board has been answered, and again after a failed pull; SelfInfo then builds an
    /// unplaced row from the save.
    /// </summary>
    LeaderboardEntry? _selfEntry;

    public static RankProfile Current => GameSave.Current.Get<RankProfile>();

    public bool IsUnLock => EntryUnlockHelper.IsEntryUnlock(SharedConsts.RankSystemId);

    public LeaderboardEntry SelfInfo => _selfEntry ?? LocalRow(Unplaced);

    static int Trophies => GameSave.Current.Get<PlayerGrowthProfile>().Exp;

    public List<LeaderboardEntry> GetRankDataList(RankType rankType) => _boards[(int)rankType].Rows;

    /// <summary>
    /// An age of exactly 300 seconds is still fresh. Duration drops the sign, so a server time that
    /// has jumped back by more than that also leads to a pull.
    /// </summary>
    public bool IsNeedPullRankData(RankType rankType) =>
        GetRankDataList(rankType).Count == 0
        || (TimeKit.GetServerTimeUtc() - _boards[(int)rankType].PulledUtc).Duration().TotalSeconds > FreshSeconds;

    /// <summary>
    /// The rows stay readable; only their age is spoiled, so that the next request pulls.
    /// </summary>
    public void ResetPullDataTime()
    {
        foreach (var board in _boards) board.PulledUtc = DateTime.MinValue;
    }

    /// <summary>While the leaderboards are locked, neither action is called.</summary>
    public void RequestRankData(RankType rankType, Action? successAction = null, Action? failureAction = null)
    {
        if (!IsUnLock) return;
        if (IsNeedPullRankData(rankType))
        {
            Pull(rankType, successAction, failureAction);
            return;
        }
        Log.Info("[RankProfile] 不需要重新获取排行数据。。。");
        // The shared own row may still be that of the other board, so it is looked up again before
        // the caller reads SelfInfo.
        _selfEntry = GetRankDataList(rankType).Find(IsSelf);
        successAction?.Invoke();
    }

    void Pull(RankType rankType, Action? successAction, Action? failureAction)
    {
        var board = _boards[(int)rankType];
        Log.Info("[RankProfile] 开始请求排行榜数据。。。 UserId = " + LoginUtils.GetBackendId());
        ServerHttpApi.GetLeaderboard(
            new() { UserId = LoginUtils.GetBackendId(), StatisticName = StatisticNames.Trophy, MaxResultsCount = MaxRankCount },
            answer =>
            {
                Log.Info($"[RankProfile] 获取排行数据成功。。。Count =  {answer.Leaderboard.Count}");
                ProcessRankResult(rankType, answer.Leaderboard);
                board.PulledUtc = TimeKit.GetServerTimeUtc();
                successAction?.Invoke();
            },
            error =>
            {
                Log.Info($"[RankProfile] 获取排行数据失败。。。错误信息{error.ErrorCode}, {error.ErrorMessage}");
                // Empty rows make the next request pull again, however recent PulledUtc is.
                board.Rows = [];
                _selfEntry = null;
                failureAction?.Invoke();
            });
    }

    /// <summary>Once for each answer. A player who is not in it stands behind its last row; one who shares a place yields it.</summary>
    public void ProcessRankResult(RankType rankType, List<LeaderboardEntry> rows)
    {
        List<LeaderboardEntry> sorted = [.. rows.OrderBy(row => row.Position)];
        if (sorted.Find(IsSelf) is { } own)
        {
            // Positions count from 0 and the career value from 1, and it is stored before a tie is
            // broken: with two rows at position 4 it becomes 5, and only then does the own row
            // move to position 5.
            GameSave.Current.Get<PlayerBehaviorProfile>().SetPlayerCareerValueByType(PlayerCareerType.GlobalRank, own.Position + 1);
            if (sorted.Count(row => row.Position == own.Position) > 1) own.Position++;
        }
        else sorted.Add(own = LocalRow(sorted.Count));
        _selfEntry = own;
        // With the own row among the first 100, the list is cut there. Otherwise it stays whole,
        // so that the window can still find that row: 100 others and the player make 101 rows, the
        // player at position 100.
        _boards[(int)rankType].Rows = sorted.IndexOf(own) < MaxRankCount ? [.. sorted.Take(MaxRankCount)] : sorted;
    }

    public static bool IsSelf(LeaderboardEntry row) => row.UserId == LoginUtils.GetBackendId();

    static LeaderboardEntry LocalRow(int position) => new()
    {
        UserId = LoginUtils.GetBackendId(),
        DisplayName = GameSave.Current.Get<PlayerProfile>().PlayerName,
        AvatarFrame = GameSave.Current.Get<PlayerProfile>().GetFrameId(),
        Trophy = Trophies,
        StatValue = Trophies,
        Position = position,
    };

    public void RegisterEvents() => _eventGroup.Listen<UserEventDefine.PlayerExpChanged>(OnHandleEventMessage);

    public void RemoveEvents() => _eventGroup.RemoveAllListener();

    public void OnHandleEventMessage(IEventMessage message) => PlayerDataUploader.UploadPlayerLeaderboardData(
        [new() { StatisticName = StatisticNames.Trophy, Value = Trophies }], ResetPullDataTime, null);
}
