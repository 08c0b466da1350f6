/*
 * Gives the team's tabs a common base for their pages and another for their heads. The page
 * methods are empty hooks that TeamMainView calls through its table. The head fills itself from
 * the manager's team profile in RefreshUI, and does so again on three team events while it is in
 * view; a derived head extends RefreshUI for its own values.
 */
using Torvik.Quenbar.EventDefine;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>What one tab of the player's team shows.</summary>
public class MainPageBase : UIComponent
{
    /// <summary>Before the first <see cref="Show"/> in each team.</summary>
    public virtual void Initialize() { }

    public virtual void Show() { }

    public virtual void Reset() { }
}

/// <summary>The head of each tab: badge, name, level and experience of the team.</summary>
public class MainPageTeamInfoBase : UIComponent
{
    [Child("CompBaseInfo/CompBadge")] readonly BadgeItem _badgeItem = null!;
    [Child("CompBaseInfo/TextName")] readonly Text _textName = null!;
    [Child("CompBaseInfo/TextLevel")] readonly Text _textLevel = null!;
    [Child("CompBaseInfo/ProgressBarXP")] readonly ProgressBar _progressBarXp = null!;
    [Child("CompBaseInfo/ProgressBarXP/title")] readonly Text _textXp = null!;
    [Child("CompBaseInfo/ProgressBarXP/ImageXp")] readonly UIObject _imageXp = null!;
    [Child("CompBaseInfo/BtnInfo")] readonly Button _btnInfo = null!;
    [Child("CompBaseInfo/BtnEdit")] readonly Button _btnEdit = null!;

    protected override void OnConstruct()
    {
        SetXpIcon(_imageXp);
        _btnInfo.Click.Add(OpenInfo);
        _btnEdit.Click.Add(() => UIWindowHelper.Open(nameof(EditTeamWindow)));
        Listen<TeamEventDefine.UpdateTeamProfileSuccess>(_ => RefreshIfShown());
        Listen<TeamEventDefine.TeamXpChanged>(_ => RefreshIfShown());
        Listen<TeamEventDefine.TeamRenewed>(_ => RefreshIfShown());
    }

    /// <summary>
    /// Called once from OnConstruct, for a derived head that needs to hand the icon on.
    /// </summary>
    protected virtual void SetXpIcon(UIObject xpIcon) { }

    public virtual void RefreshUI()
    {
        if (Manager.TeamProfile is not { } team) return;
        _badgeItem.ShowSelfTeamBadge();
        _textName.Value = team.Name;
        _textLevel.Value = $"{team.Lv}";
        // Keeps the bar from overflowing: 300 of 1000 reads "300/1000", but 1200 of 1000 makes the
        // maximum 1200 and reads "1200/1200". With NextLvXp below 1 only the team's experience is
        // written.
        var most = Math.Max(team.Xp, team.NextLvXp);
        _progressBarXp.Max = most;
        _progressBarXp.Value = team.Xp;
        _textXp.Value = team.NextLvXp < 1 ? $"{team.Xp}" : $"{team.Xp}/{most}";
        _btnEdit.Visible = Manager.SelfIsLeader;
    }

    /// <summary>
    /// A hidden head skips the event; LobbyPage and QuestsPage refresh theirs in Show.
    /// </summary>
    void RefreshIfShown()
    {
        if (UiToolkitUtils.ActiveInHierarchy(this)) RefreshUI();
    }

    static void OpenInfo()
    {
        if (Manager.TeamProfile is not { } team) return;
        UIWindowHelper.Open(
            nameof(TeamInfoWindow), new TeamInfoWindowData { TeamProfile = team, OpenSource = TeamInfoWindow.OpenSource.SelfTeam });
    }
}
