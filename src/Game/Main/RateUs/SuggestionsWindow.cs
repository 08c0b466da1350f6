/*
 * Takes a suggestion, sends it to the server and reports success to whoever opened the window.
 * Each change of the text runs LimitTextStrCnt, which updates the counter and the send button; the
 * button runs SendOnClick, which closes the window only if Send succeeds.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.RateUs;

public sealed record SuggestionsParamer(Action? SendSucceedCallBack);

/// <summary>A letter to whoever runs the server. It stays as it was typed until it has arrived.</summary>
public sealed class SuggestionsWindow : UIWindowView, IClosableWindow
{
    [Child("Panel/BtnClose")] readonly Button _btnClose = null!;
    [Child("Panel/BtnSend")] readonly Button _btnSend = null!;
    [Child("Panel/InputTextName")] readonly TextInput _inputTextContent = null!;
    [Child("Panel/TextCountTips")] readonly Text _textCountTips = null!;

    Action? _callBack;
    /// <summary>
    /// True while the text is at its limit, so the tip comes once each time the limit is reached.
    /// With a limit of 100, the 100th character shows it, further changes at 100 don't, and
    /// dropping to 99 makes it ready again.
    /// </summary>
    bool _isAlreadyTips;

    public override Task Initialize<T>(T data)
    {
        _callBack = (DataAs<SuggestionsParamer>(data) ?? throw new ArgumentNullException(nameof(data))).SendSucceedCallBack;
        _inputTextContent.Changed += LimitTextStrCnt;
        _btnClose.Click.Add(CloseWindow);
        _btnSend.Click.Add(() => Start(SendOnClick));
        // Sets the counter and the button before the first change.
        LimitTextStrCnt();
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();

    void LimitTextStrCnt()
    {
        var (length, most) = (_inputTextContent.Value.Length, _inputTextContent.MaxLength);
        _textCountTips.Value = $"{length}/{most}";
        _btnSend.Enabled = !string.IsNullOrWhiteSpace(_inputTextContent.Value);
        if (length >= most && !_isAlreadyTips)
            UIWindowHelper.ShowTips(StringUtils.GetLocalizedString("STORE_EVALUATION_CHARACTER_LIMIT_TIPS", most));
        _isAlreadyTips = length >= most;
    }

    async Task SendOnClick()
    {
        if (!await Send())
        {
            await UISystem.Open<NetOffLineWindow>();
            return;
        }
        // Has to come before the callback: RateUsWindow passes its CloseWindow, which saves the
        // profile.
        GameSave.Current.Get<PlayerBehaviorProfile>().SetNotPromptAgainRateUs();
        Close();
        _callBack?.Invoke();
        await Clock.Game.Delay(UIWindowHelper.AfterDoubleClick);
        UIWindowHelper.ShowTips(StringUtils.GetLocalizedString("STORE_EVALUATION_SEND_TIPS"));
    }

    /// <summary>
    /// A null reply counts as failure; an exception passes on to the caller after the busy window
    /// has been told to close.
    /// </summary>
    async Task<bool> Send()
    {
        await UIWindowHelper.DisplayBusynessWindow(true);
        try
        {
            var sending = ServerHttpApiAsync.SendReviewAsync(new()
            {
                UserId = LoginUtils.GetBackendId(),
                Review = _inputTextContent.Value
            });
            return await sending != null;
        }
        finally { await UIWindowHelper.DisplayBusynessWindow(false); }
    }
}
