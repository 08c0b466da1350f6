/*
 * Draws one button of the quests page, which stands for the weekly reward, the check-in or the
 * donation, and carries out its tap. RefreshUI picks the kind and hands its data to Fill, which
 * shows either the open state or a countdown to the reset time. A tap follows the kind stored
 * last: the two rewards go through Claim, which asks the server, refreshes the button and presents
 * the rewards, while the donation opens its own window. When the countdown ends, the button opens
 * by itself.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.UI.RedPoints;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

public enum QuestsPageDailyItemType { WeeklyReward = 0, CheckIn = 1, Donate = 2 }

/// <summary>Something to claim or to do once in a while; when it is done, it counts down to the next time.</summary>
public sealed class QuestsPageDailyItem : Button
{
    [Child] readonly Loader _loaderIcon = null!;
    [Child] readonly Text _textTitle = null!;
    [Child] readonly RemainingTime _textTime = null!;
    [Child] readonly Controller _status = null!;

    QuestsPageDailyItemType _itemType;
    RedPointNodeBase? _redPoint;

    static bool CanClaimWeekly() => Manager.GetTeamWeeklyClaim() is { Claimed: false };

    static bool CanCheckIn() => Manager.GetTeamCheckIn() is { CanCheckin: true };

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Click.Add(() => Start(() => _itemType switch
        {
            QuestsPageDailyItemType.WeeklyReward => ClaimWeeklyReward(),
            QuestsPageDailyItemType.CheckIn => CheckIn(),
            _ => Donate(),
        }));
        // The donation is booked in its own window, so this button learns of it by event; the two
        // rewards refresh themselves in Claim.
        Listen<TeamEventDefine.TeamDonationSuccess>(_ =>
        {
            if (_itemType == QuestsPageDailyItemType.Donate) RefreshUI(_itemType);
        });
    }

    public void RefreshUI(QuestsPageDailyItemType itemType)
    {
        // Stored before the early return, so that a tap follows the right kind even while there is
        // no lobby data.
        _itemType = itemType;
        if (IsDisposed || Manager.TeamLobby is not { } lobby) return;
        if (itemType == QuestsPageDailyItemType.WeeklyReward)
            Fill("GUILD_REWARDS", "ico_rewards", CanClaimWeekly(), lobby.TeamWeeklyClaim?.ResetTime, RedPointEventType.TeamWeeklyReward);
        else if (itemType == QuestsPageDailyItemType.CheckIn)
            Fill("GUILD_LOGIN", "ico_login", CanCheckIn(), lobby.TeamCheckin?.ResetTime, RedPointEventType.TeamCheckIn);
        else Fill("GUILD_DONATE", "ico_donate", Manager.CanDonate, lobby.TeamDonate?.ResetTime, null);
    }

    void Fill(string titleKey, string icon, bool isOpen, int? resetTime, RedPointEventType? redPoint)
    {
        _textTitle.Value = Say(titleKey);
        _loaderIcon.Url = Package + icon;
        // The node is made once and kept over later refreshes; the donation passes null and gets
        // none.
        if (redPoint is { } kind) _redPoint ??= RedPointEventSystem.Instance.Init(kind, this);
        var reset = TimeKit.GetDateTime(resetTime ?? 0);
        // The open state wins over the clock. A closed record whose reset time has passed is also
        // shown as open, because it belongs to an earlier period; with a reset two hours ahead the
        // button locks and counts down.
        if (isOpen) ShowNormal();
        else if (reset < TimeKit.GetServerTimeUtc()) EndCountdown();
        else
        {
            _status.Page = "Finished";
            Touchable = false;
            _textTime.CountTo(reset, EndCountdown);
            _redPoint?.Notify();
        }
    }

    void ShowNormal()
    {
        _textTime.Stop();
        _status.Page = "Normal";
        Touchable = true;
        _redPoint?.Notify();
    }

    void EndCountdown()
    {
        ShowNormal();
        Manager.SetTeamLobbyDataCanUpdateStatus();
    }

    Task ClaimWeeklyReward() => Claim(
        CanClaimWeekly, Manager.RefreshTeamWeeklyClaimData, () => Manager.GetTeamWeeklyClaim()!.Rewards, Manager.ClaimTeamWeeklyRewards,
        "ClaimTeamWeeklyRewards", TeamEventDefine.ClaimTeamWeeklyRewardSuccess.SendEventMessage);

    Task CheckIn() => Claim(
        CanCheckIn, Manager.RefreshTeamCheckInData, () => Manager.GetTeamCheckIn()!.Rewards, Manager.TeamCheckIn,
        "TeamCheckIn", TeamEventDefine.TeamCheckInSuccess.SendEventMessage);

    /// <summary>A record that says "done" may be of an earlier day, so the server is asked before the player is refused.</summary>
    async Task Claim(
        Func<bool> isOpen, Func<Task<bool>> refresh, Func<List<RewardData>> offered, Func<Task<bool>> claim, string reason, Action tell)
    {
        if (IsOffline()) return;
        var rewards = await Manager.Covered(async () =>
        {
            if (!isOpen()) await refresh();
            if (!isOpen()) return null;
            // Taken before the claim, for the case that the player is no longer in a team when the
            // answer comes.
            var promised = offered().ToRewardItems();
            if (!await claim()) return null;
            return Manager.IsJoinedTeam ? offered().ToRewardItems() : promised;   // the answer's: the team may have risen since the offer
        });
        // Null stands for both a reward that is still closed after the refresh and a claim that
        // failed.
        if (rewards == null)
        {
            Manager.ShowNetworkAnomalyTips();
            return;
        }
        RefreshUI(_itemType);
        tell();   // first, so that the task's progress reaches the disk together with the rewards
        await Manager.PresentRewards(new() { Rewards = rewards, Reason = reason, RewardTargets = QuestsPageTeamInfo.XpTargets(rewards) });
    }

    static async Task Donate()
    {
        if (!Manager.CanDonate) await Manager.Covered(Manager.RefreshTeamDonateData, delay: 0);
        if (Manager.CanDonate) await UISystem.Current.Open<TeamDonationWindow>();
        else Manager.ShowNetworkAnomalyTips();
    }
}
