/*
 * Shows one leaderboard entry and opens the player's details on a tap. Initialize may be called
 * again with another entry, so it sets each part of the row afresh. The player's own row takes its
 * name from the local save instead of the entry, and follows changes of name, avatar and frame
 * through the listeners set in OnConstruct. Other rows ask the server on a tap, with the window's
 * loading state on while they wait.
 */
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Profile;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Team;
using Torvik.Quenbar.Team.UI;

namespace Torvik.Quenbar.Tasks;

/// <summary>A row of the leaderboard; a tap opens the player's card.</summary>
public sealed class CompRankItem : AbstractUIComponent
{
    const int Medals = 3;

    [Child] readonly Controller _userType = null!;
    [Child] readonly Controller _teamStatus = null!;
    [Child] readonly CommonAvatarItem _compAvatar = null!;
    [Child] readonly Loader _loaderMedal = null!;
    [Child] readonly Text _textRank = null!;
    [Child] readonly Text _textPlayerName = null!;
    [Child] readonly Text _textCup = null!;
    [Child] readonly Text _textTeamName = null!;
    [Child] readonly BadgeItem _compTeamBadge = null!;

    LeaderboardEntry _entry = new();
    RankWindow _window = null!;

    public bool IsSelf { get; private set; }

    /// <summary>
    /// Position counts from 0, so the first place shows 1; a Position of -1 gives 0, which
    /// Initialize shows as a question mark.
    /// </summary>
    public int DisplayRank => _entry.Position + 1;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Click.Add(OnClick);
        // Registered once for the row, whoever it shows; RefreshSelfInfo does nothing unless the
        // row is the player's own.
        Listen<UserEventDefine.PlayerAvatarChanged>(_ => RefreshSelfInfo());
        Listen<UserEventDefine.PlayerFrameChanged>(_ => RefreshSelfInfo());
        Listen<UserEventDefine.PlayerNameChanged>(_ => RefreshSelfInfo());
    }

    public void Initialize(LeaderboardEntry entry, RankWindow window)
    {
        _entry = entry;
        _window = window;
        IsSelf = RankProfile.IsSelf(entry);
        _userType.Page = IsSelf ? "Self" : "Other";
        // An empty Url clears the medal that an earlier entry may have left.
        _loaderMedal.Url = DisplayRank is >= 1 and <= Medals ? $"ui://RankWindowPackage/medal-{DisplayRank}" : "";
        _textRank.Value = DisplayRank switch
        {
            < 1 => "?",
            > RankProfile.MaxRankCount => $"{RankProfile.MaxRankCount}+",
            _ => $"{DisplayRank}",
        };
        _textCup.Value = $"{entry.StatValue}";
        _textPlayerName.Value = entry.DisplayName;
        // For the own row the team manager's data goes before the entry's. Without a team profile
        // there, the entry's team is shown, with logo 0 if it has no emblem.
        if (IsSelf && TeamManager.Instance.TeamProfile is { } team) ShowTeam(team.Name, team.Emblem.Logo);
        else ShowTeam(entry.TeamName, entry.TeamEmblem?.Logo ?? 0);
        // Has to follow the name set above, which it overwrites with the saved one.
        if (IsSelf) RefreshSelfInfo();
        else _compAvatar.SetAvatarFrame(entry.AvatarFrame).SetAvatar(entry.UserId, entry.AvatarUrl);
        _compAvatar.SetAvatarDirection(isFlipX: true);
    }

    public void RefreshSelfInfo()
    {
        if (!IsSelf) return;
        _textPlayerName.Value = GameSave.Current.Get<PlayerProfile>().PlayerName;
        _compAvatar.SetSelfAvatarFrame().SetSelfAvatar();
    }

    void ShowTeam(string? name, int logo)
    {
        _teamStatus.Page = string.IsNullOrEmpty(name) ? "None" : "InTheTeam";
        _textTeamName.Value = name ?? "";
        _compTeamBadge.SetData(logo);
    }

    void OnClick()
    {
        if (IsSelf) UIWindowHelper.Open(nameof(PersonalInformationWindow), new PersonalInformationWindowData { IsSelf = true });
        else Work.Start(() => OpenCard(_entry, _window), nameof(CompRankItem));
    }

    /// <summary>The row may show somebody else by the time the answer comes.</summary>
    static async Task OpenCard(LeaderboardEntry player, RankWindow window)
    {
        window.SetLoadingState(true);
        try
        {
            var answer = await ServerHttpApiAsync.RequestApi<GetUserStatsRequest, GetUserStatsResult>(
                ServerHttpApi.GetUserStats, new() { UserId = player.UserId });
            // After the wait the answer is dropped if the window is gone or another lies on top;
            // the return still passes through the finally block.
            if (window.IsDisposed || UISystem.Current.GetTopWindow() != window) return;
            Log.Info($"[RankProfile] 获取 {player.UserId} 玩家生涯数据成功");
            UIWindowHelper.Open(
                nameof(PersonalInformationWindow),
                new PersonalInformationWindowData { UserStats = answer.UserStats, UserProfile = player });
        }
        catch (ServerHttpException failure)
        {
            // Only a ServerHttpException ends here; other exceptions pass on to the caller once
            // the finally block has run.
            Log.Info($"[RankProfile] 获取 {player.UserId} 玩家生涯数据失败，错误信息 {failure.Message}");
            if (!window.IsDisposed) NetworkHelper.CheckNetError(isShowNetOffLineWindow: true);
        }
        finally
        {
            if (!window.IsDisposed) window.SetLoadingState(false);
        }
    }
}
