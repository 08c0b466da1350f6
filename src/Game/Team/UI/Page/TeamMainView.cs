/*
 * Runs the tabs of a player's team from one table of type, button and page. Tab clicks and the
 * task events both end in OnTab, which selects the page, shows it, may check for a guide and sends
 * a message about the tab; TeamView answers the lobby and quests messages with a request for newer
 * data. Show initializes the pages once, until Reset clears the flag and the selection for the
 * next team.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Tutorial;
using Torvik.Quenbar.UI.RedPoints;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>The three tabs of a player who is in a team.</summary>
public sealed class TeamMainView : UIComponent
{
    public enum PageType { None = 0, Lobby = 1, Chat = 2, Quests = 3 }

    [Child] readonly Button _btnLobbyTab = null!;
    [Child] readonly Button _btnChatTab = null!;
    [Child] readonly Button _btnQuestsTab = null!;
    [Child] readonly LobbyPage _compLobbyPage = null!;
    [Child] readonly ChatPage _compChatPage = null!;
    [Child] readonly QuestsPage _compQuestsPage = null!;

    (PageType Type, Button Tab, MainPageBase Page)[] _pages = [];
    RedPointNodeBase? _questsRedPoint;
    bool _isInitialized;

    public PageType CurrentPage { get; private set; }

    protected override void OnConstruct()
    {
        _pages =
        [
            (PageType.Lobby, _btnLobbyTab, _compLobbyPage),
            (PageType.Chat, _btnChatTab, _compChatPage),
            (PageType.Quests, _btnQuestsTab, _compQuestsPage),
        ];
        foreach (var (type, tab, _) in _pages) tab.Click.Add(() => OnTab(type));
        Listen<TeamEventDefine.TeamTaskGoTeamDonate>(_ => OnTab(PageType.Quests));
        Listen<TeamEventDefine.TeamTaskGoTeamCheckIn>(_ => OnTab(PageType.Quests));
        Listen<TeamEventDefine.TeamTaskGoClaimDailyReward>(_ => OnTab(PageType.Quests));
        Listen<TeamEventDefine.TeamTaskGoTeamHelp>(_ => OnTab(PageType.Chat));
        Listen<TeamEventDefine.TeamTaskGoTeamRequest>(_ => OnTab(PageType.Chat));
        Listen<TeamEventDefine.TeamTaskGoTeamChat>(_ => OnTab(PageType.Chat));
        Listen<TeamEventDefine.TeamTaskGoDonateBooster>(_ => OnTab(PageType.Chat));
    }

    public void Show()
    {
        if (!_isInitialized)
        {
            _isInitialized = true;
            foreach (var (_, _, page) in _pages) page.Initialize();
            // Reset keeps the red point, so initializing again for another team does not attach a
            // second one to the tab.
            _questsRedPoint ??= RedPointEventSystem.Instance.Init(
                RedPointEventType.TeamQuests, _btnQuestsTab, RedPointType.Amount, -115, -26);
        }
        // A page must be selected before PageOf, which finds no entry for None and would throw.
        if (CurrentPage == PageType.None) ShowPage(PageType.Lobby);
        PageOf(CurrentPage).Show();
        _questsRedPoint?.Notify();
    }

    /// <summary>
    /// Changes only selection and visibility, and None hides all pages. The caller still has to
    /// call the page's Show to fill it.
    /// </summary>
    public void ShowPage(PageType pageType)
    {
        CurrentPage = pageType;
        foreach (var (type, tab, page) in _pages) tab.Selected = page.Visible = type == pageType;
    }

    public void Reset()
    {
        _isInitialized = false;
        ShowPage(PageType.None);
        foreach (var (_, _, page) in _pages) page.Reset();
    }

    public void CheckGuide()
    {
        // The key is built from the enum name: Chat gives "FirstOpenTeamChatPage".
        if (CurrentPage != PageType.None)
            GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.FirstInPanel, $"FirstOpenTeam{CurrentPage}Page");
    }

    MainPageBase PageOf(PageType type) => _pages.First(page => page.Type == type).Page;

    void OnTab(PageType type)
    {
        // Task events can come at any time, so without a team they must not open a page.
        if (type == CurrentPage || !Manager.IsJoinedTeam) return;
        ShowPage(type);
        PageOf(type).Show();
        // The lobby's guide is left to TeamView, which calls CheckGuide when the page has slid in
        // or a team is entered.
        if (type != PageType.Lobby) CheckGuide();
        if (type == PageType.Lobby) TeamEventDefine.ClickLobbyTab.SendEventMessage();
        else if (type == PageType.Chat) TeamEventDefine.ClickChatTab.SendEventMessage();
        else TeamEventDefine.ClickQuestsTab.SendEventMessage();
    }
}
