/*
 * Plays the walker's daily call on the team screen through real taps, and books in the ledger what
 * the rule tables say the visit pays. VisitTeam is the way in and must start with a sitting whose
 * ledger outlives the day, because the ledger's keys decide what happens once ever, once a day and
 * once a week. The other methods are single errands on the open page, and each tap through Press
 * lets the game settle before the next one.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Team;
using Torvik.Quenbar.Team.Model;
using Torvik.Quenbar.Team.UI;

namespace Torvik.Quenbar.Tests.Journey;

/// <summary>The walker's daily visit to his team of simulated cooks.</summary>
static class TeamErrands
{
    static TeamRulesConfig Rules => GameConfig.Current.Get<TeamRulesConfig>();

    public static void VisitTeam(this Sitting sitting, int day)
    {
        // The unlock check comes first, so the day's key is not asked for while the team is still
        // locked.
        if (!EntryUnlockHelper.IsEntryUnlock(SharedConsts.TeamSystemId) || !sitting.Ledger.IsNew(("team", day))) return;
        var page = sitting.GoTo(NavigationButtonType.Team);
        if (sitting.Ledger.IsNew("joined a team")) Join(sitting, page);
        Chat(sitting, $"Hello on day {day}");
        Press(sitting, "BtnQuestsTab");
        Press(sitting, "BtnCheckIn");
        foreach (var reward in Rules.CheckInRewards) sitting.Ledger.Book("check-in", reward.Id, reward.Amount);
        // The date of next week's first day names the week: visits on a Tuesday and a Friday ask
        // with the same key, so one reward is booked.
        if (sitting.Ledger.IsNew(("team", TimeKit.GetFirstDayOfNextWeek()))) ClaimWeeklyReward(sitting);
        // The button is looked up afresh after each claim, and the loop ends only when none is
        // left on the page.
        while (Showcase.FindUi(page, "BtnClaim") is { } claim)
        {
            sitting.Show.ScrollToAndTap(claim);
            sitting.Settle();
        }
        sitting.GoHome();
    }

    static void Join(Sitting sitting, UIComponent page)
    {
        // First throws when no listed team shows the join text, so the walk stops here if every
        // team is closed.
        var open = page.All<JoinTeamItem>().First(team => team.Texts().Contains(Game.Current.Localise("GUILD_BUTTON_JOIN")));
        sitting.Show.ScrollToAndTap(open.Child("CompBase/BtnJoin")!);
        sitting.Reach<TeamInfoWindow>(calm: 0.5);
        Press(sitting, "CompPanel/BtnJoin");
    }

    static void Chat(Sitting sitting, string line)
    {
        Press(sitting, "BtnChatTab");
        sitting.Show.Tap("InputMessage").TypeAndEnter(line);
        // Other message types are filtered out first, since the content is converted to MsgText
        // below.
        var said = TeamManager.Instance.GetMessages().Where(message => message.MsgType == MsgTypes.TEXT);
        Assert.Contains(line, said.Select(message => message.ConvertContent<MsgText>()!.Text));
    }

    /// <summary>Each level of the team adds a third.</summary>
    static void ClaimWeeklyReward(Sitting sitting)
    {
        Press(sitting, "BtnReward");
        // A team of level 1 gives three thirds, the plain amount; at level 2 a reward of 30
        // becomes 30 * 4 / 3 = 40.
        var thirds = 2 + TeamManager.Instance.TeamProfile!.Lv;
        foreach (var reward in Rules.WeeklyRewards) sitting.Ledger.Book("team week", reward.Id, reward.Amount * thirds / 3);
    }

    static void Press(Sitting sitting, string button)
    {
        sitting.Show.Tap(button);
        sitting.Settle();
    }
}
