/*
 * Shows the team's head above a list of daily and task content. Show adds the two list items on
 * its first call and refreshes everything on each. The task events that make TeamMainView open
 * this tab are heard here too: the page scrolls to the daily content, which springs the matching
 * button. The head also keeps its experience icon where rewards can find it as a target.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>What a member can do for the team today and this week.</summary>
public sealed class QuestsPage : MainPageBase
{
    [Child] readonly QuestsPageTeamInfo _compTeamInfo = null!;
    [Child] readonly List _listContent = null!;

    QuestsPageDailyContent? _daily;
    QuestsPageTaskContent? _tasks;

    protected override void OnConstruct()
    {
        Listen<TeamEventDefine.TeamTaskGoTeamDonate>(_ => ScrollToDaily());
        Listen<TeamEventDefine.TeamTaskGoTeamCheckIn>(_ => ScrollToDaily());
        Listen<TeamEventDefine.TeamTaskGoClaimDailyReward>(_ => ScrollToDaily());
    }

    public override void Show()
    {
        _daily ??= (QuestsPageDailyContent)_listContent.AddItem(Package + "CompQuestsPageDailyContent")!;
        _tasks ??= (QuestsPageTaskContent)_listContent.AddItem(Package + "CompQuestsPageTaskContent")!;
        _compTeamInfo.RefreshUI();
        _daily.RefreshUI();
        _tasks.RefreshUI();
    }

    void ScrollToDaily()
    {
        // There is no daily item before the first Show, and such an event scrolls nothing.
        if (_daily != null) _listContent.ScrollPane!.ScrollIntoView(_daily);
    }
}

/// <summary>The head of the quests; the team's experience flies into its bar.</summary>
public sealed class QuestsPageTeamInfo : MainPageTeamInfoBase
{
    /// <summary>
    /// Held by the current game, so the static members reach the icon without a page at hand.
    /// Writer and reader rely on Get returning the same instance.
    /// </summary>
    sealed class Shown
    {
        public UIObject? XpIcon;
    }

    /// <summary>
    /// Null before a head is constructed and after its icon is disposed; XpTargets then returns an
    /// empty map, as it does for rewards without team experience.
    /// </summary>
    public static UIObject? XpIconObject => Game.Current.Get<Shown>().XpIcon is { IsDisposed: false } icon ? icon : null;

    /// <summary>Where the experience among some rewards flies to.</summary>
    public static Dictionary<RewardItem, UIObject> XpTargets(List<RewardItem> rewards) =>
        rewards.Find(reward => reward.Id == SharedConsts.TeamXpId) is { } xp && XpIconObject is { } icon ? new() { [xp] = icon } : [];

    /// <summary>
    /// Runs while the head is constructed, and the head built last replaces the icon of an earlier
    /// one.
    /// </summary>
    protected override void SetXpIcon(UIObject xpIcon) => Game.Current.Get<Shown>().XpIcon = xpIcon;
}

/// <summary>Weekly reward, check-in and donations.</summary>
public sealed class QuestsPageDailyContent : UIComponent
{
    [Child] readonly QuestsPageDailyItem _btnReward = null!;
    [Child] readonly QuestsPageDailyItem _btnCheckIn = null!;
    [Child] readonly QuestsPageDailyItem _btnDonate = null!;

    protected override void OnConstruct()
    {
        Listen<TeamEventDefine.TeamTaskGoTeamDonate>(_ => Spring(_btnDonate));
        Listen<TeamEventDefine.TeamTaskGoTeamCheckIn>(_ => Spring(_btnCheckIn));
        Listen<TeamEventDefine.TeamTaskGoClaimDailyReward>(_ => Spring(_btnReward));
    }

    public void RefreshUI()
    {
        _btnReward.RefreshUI(QuestsPageDailyItemType.WeeklyReward);
        _btnCheckIn.RefreshUI(QuestsPageDailyItemType.CheckIn);
        _btnDonate.RefreshUI(QuestsPageDailyItemType.Donate);
    }

    static void Spring(UIObject item)
    {
        // An earlier spring may still be running. Killing it can leave the scale midway, say at
        // 1.1, so it goes back to one before the next spring starts.
        Game.Current.Tweens.Kill(item);
        item.Scale = Vector2.One;
        UiToolkitUtils.DoSpringing(item);
    }
}
