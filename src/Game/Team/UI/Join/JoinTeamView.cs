/*
 * Switches a player without a team between three pages, each tied to its tab button in one table.
 * The first Show initializes the pages and picks Join; later ones only show the page still
 * selected. A tab click goes through ShowPage, which sets selection and visibility, and then
 * through Show, which lets the page present itself.
 */
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Team.UI;

/// <summary>What a player without a team sees: teams to join, a search, and invitations.</summary>
public sealed class JoinTeamView : UIComponent
{
    public enum PageType { None = 0, Join = 1, Search = 2, Invitation = 3 }

    [Child] readonly Button _btnJoinTab = null!;
    [Child] readonly Button _btnSearchTab = null!;
    [Child] readonly Button _btnInvitation = null!;
    [Child] readonly JoinTeamPage _compJoinPage = null!;
    [Child] readonly SearchTeamPage _compSearchPage = null!;
    [Child] readonly TeamInvitationPage _compInvitationPage = null!;

    PageType _currentSelectedPage;

    (PageType Type, Button Tab, JoinPageBase Page)[] Pages =>
    [
        (PageType.Join, _btnJoinTab, _compJoinPage),
        (PageType.Search, _btnSearchTab, _compSearchPage),
        (PageType.Invitation, _btnInvitation, _compInvitationPage),
    ];

    public void Show()
    {
        // None holds before the first Show and after Reset. Join must be selected before the
        // lookup below, because no entry has the type None and Single would throw.
        if (_currentSelectedPage == PageType.None)
        {
            foreach (var (_, _, page) in Pages) page.Initialize();
            ShowPage(PageType.Join);
        }
        Pages.Single(entry => entry.Type == _currentSelectedPage).Page.Show();
    }

    /// <summary>The next <see cref="Show"/> begins anew, with the teams to join.</summary>
    public void Reset()
    {
        // None matches no entry, so this hides all three pages and unselects their tabs.
        ShowPage(PageType.None);
        foreach (var (_, _, page) in Pages) page.Reset();
    }

    public void ShowPage(PageType pageType)
    {
        _currentSelectedPage = pageType;
        foreach (var (type, tab, page) in Pages)
        {
            tab.Selected = type == pageType;
            page.Visible = type == pageType;
            if (tab.Selected) BringToFront(tab);
        }
    }

    public void CheckGuide()
    {
        if (_currentSelectedPage == PageType.Join)
            GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.CustomCondition, "JoinTeamIntroduce");
    }

    protected override void OnConstruct()
    {
        foreach (var (type, tab, _) in Pages) tab.Click.Add(() => OnTabClick(type));
    }

    void OnTabClick(PageType type)
    {
        // A click on the open tab leaves its page as it is.
        if (type == _currentSelectedPage) return;
        ShowPage(type);
        Show();
    }
}
