using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Profile;
using Torvik.Quenbar.Protocol;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>A member's card. The leader removes the member here, or hands over the lead.</summary>
public sealed class TeamMemberInfoWindow : UIWindowView, IClosableWindow
{
    const int DaysOfYear = 365, DaysOfMonth = 30;

    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/BtnViewProfile")] readonly Button _btnViewProfile = null!;
    [Child("CompPanel/BtnDonate")] readonly Button _btnDonate = null!;
    [Child("CompPanel/BtnMemberInfoKick")] readonly Button _btnKick = null!;
    [Child("CompPanel/BtnMemberInfoTransfer")] readonly Button _btnTransfer = null!;
    [Child("CompPanel/CompAvatar")] readonly CommonAvatarItem _compAvatar = null!;
    [Child("CompPanel/TextName")] readonly Text _textName = null!;
    [Child("CompPanel/TextJoinTips")] readonly Text _textJoinTips = null!;
    [Child("CompPanel/PlayerType")] readonly Controller _playerType = null!;
    [Child("CompPanel/ListData")] readonly List _listData = null!;

    TeamMemberProfile _member = null!;
    bool _isAssignTeamOwner;
    bool _isRemoveMember;

    bool IsSelf => _member.UserId == Manager.SelfUserId;

    /// <summary>Without data it shows the player.</summary>
    public override Task Initialize<T>(T data)
    {
        _member = DataAs<TeamMemberProfile>(data) ?? Manager.SelfMember ?? throw new InvalidOperationException("The player is in no team");
        _btnClose.Click.Add(CloseWindow);
        _btnViewProfile.Click.Add(() => Start(OnViewProfileButtonClick));
        _btnDonate.Click.Add(() => UIWindowHelper.Open(nameof(TeamDonateBoosterWindow), _member));
        _btnKick.Click.Add(() => Start(OnKickButtonClick));
        _btnTransfer.Click.Add(() => Start(OnTransferButtonClick));
        _compAvatar.SetAvatarDirection(isFlipX: true).SetAvatar(_member.UserId, _member.AvatarUrl);
        _textName.Value = LobbyMemberItem.NameOf(_member);
        InitDataList();
        RefreshUI();
        return Task.CompletedTask;
    }

    public void CloseWindow()
    {
        Close();
        TeamEventDefine.CloseTeamMemberInfoWindow.SendEventMessage(_isAssignTeamOwner, _isRemoveMember);
    }

    void InitDataList()
    {
        _listData.Bind<MemberInfoItem>();
        AddRow(MemberInfoType.Trophies, $"{LobbyMemberItem.TrophiesOf(_member)}");
        AddRow(MemberInfoType.WeeklyActivity, $"{_member.Activity}");
        AddRow(MemberInfoType.WeeklyStars, $"{_member.Stars}");
        AddRow(MemberInfoType.HelpGiven, $"{_member.Helps}");
        AddRow(MemberInfoType.BoosterDonations, ByQuality(_member.Donate));
        AddRow(MemberInfoType.ClaimedBooster, ByQuality(_member.Claim));
        AddRow(MemberInfoType.Online, GetOnlineStr(_member));
    }

    void AddRow(MemberInfoType type, string value) => ((MemberInfoItem)_listData.AddItem()!).SetData(type, value);

    static string ByQuality(List<int> counts) =>
        $"[color=#EAB888]{counts.ElementAtOrDefault(0)}[/color] / [color=#ADC7D3]{counts.ElementAtOrDefault(1)}[/color]";

    void RefreshUI()
    {
        _playerType.Page = IsSelf ? "Self" : Manager.SelfIsLeader ? "OtherAndSelfIsOwner" : "Other";
        _textJoinTips.Value = (Manager.TeamProfile?.OwnerId == _member.UserId ? Say("GUILD_TEAM_OWNER") : "") + GetJoinTips(_member);
    }

    static string GetJoinTips(TeamMemberProfile member) => (TimeKit.GetServerTimeUtc() - member.JoinTeamTime) switch
    {
        { TotalDays: > DaysOfYear } span => Say("GUILD_JOIN_TIME_YEARS", span.Days / DaysOfYear),
        { TotalDays: > DaysOfMonth } span => Say("GUILD_JOIN_TIME_MONTHS", span.Days / DaysOfMonth),
        { TotalDays: > 1 } span => Say("GUILD_JOIN_TIME_DAYS", span.Days),
        { TotalHours: > 1 } span => Say("GUILD_JOIN_TIME_HOURS", (int)span.TotalHours),
        var span => Say("GUILD_JOIN_TIME_MINS", Math.Max(0, (int)span.TotalMinutes)),
    };

    static string GetOnlineStr(TeamMemberProfile member)
    {
        var away = member.Online ? TimeSpan.Zero : TimeKit.GetServerTimeUtc() - TimeKit.ConvertIntDateTime(member.LastOnlineTime);
        return away switch
        {
            { TotalDays: > DaysOfYear } => Say("GUILD_ONLINE_TIME_YEARS", away.Days / DaysOfYear),
            { TotalDays: > 1 } => Say("GUILD_ONLINE_TIME_DAYS", away.Days),
            { TotalHours: > 1 } => Say("GUILD_ONLINE_TIME_HOURS", (int)away.TotalHours),
            { TotalMinutes: > 1 } => Say("GUILD_ONLINE_TIME_MINS", (int)away.TotalMinutes),
            _ => Say("GUILD_ONLINE_STATUS"),
        };
    }

    Task OnViewProfileButtonClick() => IsSelf
        ? UISystem.Open<PersonalInformationWindow, PersonalInformationWindowData>(new() { IsSelf = true })
        : PlayerCards.Open(_member);

    async Task OnKickButtonClick()
    {
        if (IsOffline()) return;
        _isRemoveMember = await Manager.Covered(() => Manager.RemoveMember(_member.UserId), delay: 0);
        if (_isRemoveMember) CloseWindow();
        else Manager.ShowNetworkAnomalyTips();
    }

    async Task OnTransferButtonClick()
    {
        if (IsOffline() || !await ShowAssignTeamOwnerConfirmWindow() || IsClose) return;
        _isAssignTeamOwner = await Manager.Covered(() => Manager.AssignTeamOwner(_member.UserId), delay: 0);
        if (!_isAssignTeamOwner) Manager.ShowNetworkAnomalyTips();
        else if (!IsDisposed) RefreshUI();
    }

    Task<bool> ShowAssignTeamOwnerConfirmWindow() =>
        Confirm(
            "GUILD_TRANSFER_OWNER",
            Say("GUILD_TRANSFER_OWNER_TIPS", MarkedText.Plain(_member.DisplayName)),
            Say("GUILD_TRANSFER_OWNER_THINK_AGAIN"));
}
