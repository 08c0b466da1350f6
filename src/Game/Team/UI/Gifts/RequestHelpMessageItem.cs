/*
 * Draws a request for help in the team chat, with its gift, its progress and one button. The
 * button serves both sides: the asker collects with it, the others help. RefreshUI decides its
 * title, colour and state from the helpers in the message, and both operations redraw through it
 * after the manager has succeeded. A collected request is shown for a moment and then removed from
 * the manager.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Shop.Rewards;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>Somebody asks for help: the others help, and the asker collects when enough have.</summary>
public sealed class RequestHelpMessageItem : MessageItemBase
{
    /// <summary>
    /// Seconds for which the collected state stays in view before the message goes.
    /// </summary>
    const float RemoveAfter = 0.3f;

    [Child] readonly Text _textName = null!;
    [Child] readonly Loader _loaderIcon = null!;
    [Child] readonly UIComponent _compCount = null!;
    [Child("CompCount/TextRewardCount")] readonly Text _textRewardCount = null!;
    [Child] readonly ProgressBar _progressBar = null!;
    [Child] readonly KitButton _btnGeneral = null!;
    [Child] readonly Controller _requestType = null!;

    bool IsOwn => MsgData.SenderId == Manager.SelfUserId;

    protected override void OnConstruct()
    {
        _progressBar.Describe = (helpers, wanted) => $"{helpers}/{wanted}";
        _btnGeneral.Click.Add(() =>
        {
            if (IsOffline()) return;
            // Turned off at the tap, before the request starts, so a quick second tap can't send
            // another.
            _btnGeneral.Enabled = false;
            Start(() => IsOwn ? Collect(MsgData) : Help(MsgData));
        });
    }

    protected override void RefreshUI()
    {
        _textName.Value = GetName();
        // Only the first gift is shown; with none the icon stays empty and the page is "Other".
        var gift = MsgData.Gifts.ToRewardItems().FirstOrDefault();
        _loaderIcon.Url = gift == null ? "" : gift.PileUrl;
        _requestType.Page = gift == null ? "Other" : RewardKind(gift);
        _textRewardCount.Value = $"x{gift?.Amount}";
        // A missing gift makes the comparison false, so the count is hidden then as well as for a
        // single piece.
        _compCount.Visible = gift?.Amount > 1;

        var help = MsgData.ConvertContent<MsgHelpRequest>() ?? new();
        _progressBar.Max = help.MaxHelp;
        _progressBar.Value = help.Helpers.Count;
        var isComplete = help.Helpers.Count >= help.MaxHelp;
        // With 3 of 5 helpers a teammate who has not helped can tap, one who has can't, and the
        // asker sees "not ready". With 5 of 5 only the asker can tap, until the gifts are claimed.
        if (!IsOwn) ShowButton("GUILD_CHAT_BUTTON_HELP", "yellow", !isComplete && !help.Helpers.Contains(Manager.SelfUserId));
        else if (!isComplete) ShowButton("GUILD_NOT_READY", "yellow", isEnabled: false);
        else ShowButton(MsgData.GiftsClaimed ? "GUILD_COLLECTED" : "GUILD_COLLECT", "green", !MsgData.GiftsClaimed);
    }

    protected override void UpdateUserUI(UserProfile userProfile)
    {
        if (userProfile.UserId == MsgData.SenderId) _textName.Value = GetName();
    }

    void ShowButton(string titleKey, string color, bool isEnabled)
    {
        _btnGeneral.Title = Say(titleKey);
        _btnGeneral.Color = color;
        _btnGeneral.Enabled = isEnabled;
    }

    async Task Collect(Message message)
    {
        if (!await Manager.Covered(() => Manager.ClaimTeamRequest(message))) return;
        // The pattern fails on an empty list; the reward is then skipped, but the message is still
        // removed below.
        if (message.Gifts.ToRewardItems() is [var gift, ..])
            await RewardHelperNew.OnRewarded(gift, Alive(_loaderIcon), "TeamRequestMessageItem");
        if (!IsDisposed)
        {
            RefreshUI();
            // Touches are blocked during the pause, as the message is about to disappear.
            using (UITouchController.Block(this)) await Clock.Game.Delay(RemoveAfter, this);
        }
        // Outside the check for a disposed row, because the manager has to drop the message even
        // when the chat was closed meanwhile.
        Manager.RemoveMessage(message.MsgId);
    }

    async Task Help(Message message)
    {
        // No reward means that the help did not go through, so neither the redraw nor the event
        // follows.
        if (await Manager.Covered(() => Manager.HelpTeamRequest(message)) is not { } reward) return;
        // Redraw and event come before the awaited reward, so the chat and the listeners don't
        // wait for it to end.
        if (!IsDisposed) RefreshUI();
        TeamEventDefine.HelpTeamRequestSuccess.SendEventMessage();
        await RewardHelperNew.OnRewarded(reward, Alive(_btnGeneral), "HelpTeamRequest");
    }
}
