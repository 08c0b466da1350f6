/*
 * Turns the input below the chat into messages and shows when the player must wait. A line is sent
 * when its field loses the focus: Send takes the text, censors it, hands it to the manager and
 * starts the cooldown. The request and donation buttons read their allowance from the team's
 * counters and refresh themselves after each success and when a countdown ends. The two round
 * buttons rest for a set time after a message, without any counter.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>Below the chat: ask for help, give a card, send an emoji, write a line.</summary>
public sealed class ChatPageBottomButtonContent : UIComponent
{
    const float WideSpring = 1.1f, RoundSpring = 1.25f;

    [Child] readonly ChatPageBottomButton _btnTeamRequest = null!;
    [Child] readonly ChatPageBottomButton _btnDonateBooster = null!;
    [Child] readonly ChatPageBottomChatButton _btnEmoji = null!;
    [Child] readonly ChatPageBottomChatButton _btnChat = null!;
    [Child] readonly TextInput _inputMessage = null!;

    protected override void OnConstruct()
    {
        _btnTeamRequest.Click.Add(() => UIWindowHelper.Open(nameof(TeamRequestHelpWindow)));
        _btnDonateBooster.Click.Add(() => UIWindowHelper.Open(nameof(TeamDonateBoosterWindow)));
        _btnChat.Click.Add(() =>
        {
            _inputMessage.Value = "";
            _inputMessage.Focus();
        });
        _inputMessage.MaxLength = TeamTextLimits.Line;
        // Losing the focus is the only thing that sends; Submitted merely takes the focus back.
        _inputMessage.FocusLost += () => Start(Send);
        _inputMessage.Submitted += _inputMessage.Focus;   // the next line needs no click
        // The emoji panel raises this event when an emoji is picked, so the button needs no link
        // to the panel.
        Listen<TeamEventDefine.SendEmojiMessage>(_ => _btnEmoji.ShowCooldown());
        Listen<TeamEventDefine.TeamTaskGoTeamRequest>(_ => UiToolkitUtils.DoSpringing(_btnTeamRequest, WideSpring));
        Listen<TeamEventDefine.TeamTaskGoDonateBooster>(_ => UiToolkitUtils.DoSpringing(_btnDonateBooster, WideSpring));
        Listen<TeamEventDefine.TeamTaskGoTeamChat>(_ =>
        {
            UiToolkitUtils.DoSpringing(_btnEmoji, RoundSpring);
            UiToolkitUtils.DoSpringing(_btnChat, RoundSpring);
        });
    }

    /// <summary>
    /// Runs at each showing of the page, so the click is Set and not added once more.
    /// </summary>
    public void RefreshUI(Action emojiClick)
    {
        _btnEmoji.Click.Set(emojiClick);
        _btnTeamRequest.RefreshUI(ChatPageBottomButtonType.TeamRequest);
        _btnDonateBooster.RefreshUI(ChatPageBottomButtonType.DonateBooster);
    }

    /// <summary>An input that ends because the player leaves the chat sends nothing.</summary>
    async Task Send()
    {
        var typed = _inputMessage.Value;
        // Emptied before the first wait, so that what is typed while the censor works is kept, and
        // a second loss of focus finds nothing to send twice. A text that is dropped below is gone
        // as well.
        _inputMessage.Value = "";
        if (typed.Length == 0 || ChatPage.IsLeft(_inputMessage) || !Manager.IsJoinedTeam) return;
        var line = await Censor(typed);
        // The censor may leave nothing over.
        if (line.Length == 0) return;
        // Not awaited: the event, which counts for the chat task, and the cooldown follow at once
        // without the server's answer.
        Start(() => Manager.SendTextMessage(line));
        TeamEventDefine.SendTextMessage.SendEventMessage();
        _btnChat.ShowCooldown();
    }
}

public enum ChatPageBottomButtonType { TeamRequest = 0, DonateBooster = 1 }

/// <summary>A button with a daily allowance; when that is used up, it counts down to the next.</summary>
public sealed class ChatPageBottomButton : KitButton
{
    [Child("title")] readonly RemainingTime _title = null!;

    /// <summary>
    /// Null until RefreshUI is called; until then InitUI does nothing, even when one of the events
    /// arrives.
    /// </summary>
    ChatPageBottomButtonType? _buttonType;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Listen<TeamEventDefine.TeamRequestMessageSendSuccess>(_ => InitUI());
        Listen<TeamEventDefine.DonateBoosterMessageSendSuccess>(_ => InitUI());
    }

    public void RefreshUI(ChatPageBottomButtonType buttonType)
    {
        _buttonType = buttonType;
        InitUI();
    }

    /// <summary>
    /// The counter is reset first if its day is over, then read; the other way round a used-up
    /// allowance of the day before would keep the button off.
    /// </summary>
    void InitUI()
    {
        var counters = TeamManager.Counters;
        if (_buttonType == ChatPageBottomButtonType.TeamRequest)
        {
            counters.CheckResetTeamRequest();
            Show("GUILD_CHAT_REQUEST_BOOSTER", counters.CanRequest(), counters.GetNextTeamRequestResetDateTime());
        }
        else if (_buttonType == ChatPageBottomButtonType.DonateBooster)
        {
            counters.CheckResetDonateBooster();
            Show("GUILD_CHAT_DONATION_BOOSTER", counters.CanDonateBooster(), counters.GetNextDonateBoosterResetDateTime());
        }
    }

    /// <summary>A table that allows nothing has no time to wait for: the button just stays off.</summary>
    void Show(string titleKey, bool isAvailable, DateTime resetTime)
    {
        // A countdown still running from an earlier call would go on writing over the title.
        _title.Stop();
        _title.Value = Say(titleKey);
        Enabled = isAvailable;
        // At the end of the countdown InitUI runs again, which resets the counter and turns the
        // button on.
        if (!isAvailable && resetTime > TimeKit.GetServerTimeUtc()) _title.CountTo(resetTime, InitUI);
    }
}

/// <summary>A round button that can rest for some seconds after each message.</summary>
public sealed class ChatPageBottomChatButton : KitButton
{
    [Child] readonly Image _imageCd = null!;

    /// <summary>
    /// Seconds of rest. It is 0 until Initialize is called, and with 0 or less the button never
    /// rests.
    /// </summary>
    float _cooldown;

    public void Initialize(float cooldown) => _cooldown = cooldown;

    public void ShowCooldown()
    {
        if (_cooldown <= 0) return;
        // Otherwise the end of an older tween would make the button touchable in the middle of the
        // new rest.
        Game.Current.Tweens.Kill(_imageCd);
        _imageCd.Amount = 1;
        Rest(true);
        UiToolkitUtils.TweenFill(_imageCd, 1, 0, _cooldown, () => Rest(false));
    }

    /// <summary>
    /// The cover and the touch lock change together, so the button is locked exactly as long as the
    /// cover is visible.
    /// </summary>
    void Rest(bool isResting)
    {
        _imageCd.Visible = isResting;
        Touchable = !isResting;
    }
}
