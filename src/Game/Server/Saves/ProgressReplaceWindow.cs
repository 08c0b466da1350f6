/*
 * Lets the player settle which of two differing saves survives. Initialize shows both summaries; a
 * choice opens the verification panel, and the right number starts SynchronizeSaveFile, which ends
 * in the success panel or in a message of failure. The field _step is shared by all of this:
 * handlers check it first, so late or doubled clicks do nothing. The opener's callback runs at the
 * end, except where a jump to the main scene takes its place.
 */
namespace Torvik.Quenbar.Server;

/// <summary>
/// The save and the server's copy differ: the player keeps one of them, and confirms that by typing a number.
/// It is opened with what to call when the player has finished.
/// </summary>
public sealed class ProgressReplaceWindow : UIWindowView, IClosableWindow
{
    public const string VerificationString = "1234";

    [Child] readonly UIObject _maskBlack = null!;
    [Child("CompProgressReplace/CompCurrentDataContent")] readonly CompSaveSummary _compCurrent = null!;
    [Child("CompProgressReplace/CompServerDataContent")] readonly CompSaveSummary _compServer = null!;
    [Child("CompProgressReplace/BtnLoadCurrent")] readonly KitButton _btnLoadCurrent = null!;
    [Child("CompProgressReplace/BtnLoadServer")] readonly KitButton _btnLoadServer = null!;
    [Child] readonly UIComponent _compVerification = null!;
    [Child("CompVerification/Status")] readonly Controller _verificationStatusController = null!;
    [Child("CompVerification/TextIntroduce")] readonly RichText _textIntroduce = null!;
    [Child("CompVerification/InputVerification")] readonly TextInput _inputVerification = null!;
    [Child("CompVerification/BtnCancel")] readonly Button _btnCancel = null!;
    [Child("CompVerification/BtnOK")] readonly Button _btnVerificationOK = null!;
    [Child("CompVerification/Show")] readonly Transition _showVerification = null!;
    [Child("CompVerification/Hide")] readonly Transition _hideVerification = null!;
    [Child] readonly Transition _moveTop = null!;
    [Child] readonly Transition _moveCenter = null!;
    [Child] readonly UIComponent _compSuccess = null!;
    [Child("CompSuccess/BtnOK")] readonly Button _btnSuccessOK = null!;
    [Child("CompSuccess/Show")] readonly Transition _showSuccess = null!;

    Action? _closeCallBack;
    /// <summary>
    /// _isSelectedCurrent has a meaning only from Confirming on; it then decides which save is
    /// overwritten and how the window is left.
    /// </summary>
    bool _isSelectedCurrent, _isAtTop;
    Step _step;

    /// <summary>
    /// Only Confirming can go back, to Choosing. Replacing leads to Done on success and straight to
    /// Leaving on failure.
    /// </summary>
    enum Step { Choosing, Confirming, Replacing, Done, Leaving }

    static SaveFileSynchronizer Synchronizer => SaveFileSynchronizer.Instance;

    /// <summary>
    /// Compared exactly: a space before or after the number makes it wrong.
    /// </summary>
    bool IsTypedRight => _inputVerification.Value == VerificationString;

    public override Task Initialize<T>(T data)
    {
        // The data must be the opener's Action; it is kept until the window is left.
        _closeCallBack = DataAs<Action>(data);
        ShowBoth(SaveSummary.OfCurrent(), SaveSummary.OfServer());
        Synchronizer.NeedToShowProgressWindow = false;
        _btnLoadCurrent.Click.Add(() => ShowVerificationPanel(isCurrent: true));
        _btnLoadServer.Click.Add(() => ShowVerificationPanel(isCurrent: false));
        _btnCancel.Click.Add(HideVerificationPanel);
        _btnVerificationOK.Click.Add(OnVerificationOKButtonClick);
        _inputVerification.Changed += OnInputValueChanged;
        _inputVerification.FocusGained += () => Start(FollowKeyboard);
        _inputVerification.Submitted += OnVerificationOKButtonClick;
        _btnSuccessOK.Click.Add(OnSuccessOKClick);
        return Task.CompletedTask;
    }

    /// <summary>The back key goes one step back; the choice itself can only be left with the game.</summary>
    public void CloseWindow()
    {
        // During Replacing and Leaving this ends in OnSuccessOKClick, which returns unless the
        // step is Done: the back key cannot interrupt a replacement.
        if (_step == Step.Choosing) BackButtonResponder.ShowApplicationQuitConfirmationWindow();
        else if (_step == Step.Confirming) HideVerificationPanel();
        else OnSuccessOKClick();
    }

    void ShowBoth(SaveSummary current, SaveSummary server)
    {
        // Exactly one side is marked as ahead and gets the green button. When IsAheadOf answers
        // false, that is the server's copy.
        var isCurrentAhead = current.IsAheadOf(server);
        _compCurrent.Show(current, "SAVE_COMPARISON_CURRENT", isCurrentAhead);
        _compServer.Show(server, "SAVE_COMPARISON_SERVER", !isCurrentAhead);
        _btnLoadCurrent.Color = isCurrentAhead ? "green" : "red";
        _btnLoadServer.Color = isCurrentAhead ? "red" : "green";
    }

    void ShowVerificationPanel(bool isCurrent)
    {
        if (_step != Step.Choosing) return;
        _step = Step.Confirming;
        _isSelectedCurrent = isCurrent;
        // Must come before the panel is made visible. After a cancel and a quick new choice the
        // hiding may still be playing, and its end would hide the panel just opened.
        _hideVerification.Stop();
        _maskBlack.Visible = _compVerification.Visible = true;
        _textIntroduce.Value =
            StringUtils.GetLocalizedString(isCurrent ? "SAVE_CONFIRM_CURRENT" : "SAVE_CONFIRM_SERVER", VerificationString) ?? "";
        // Emptied so that a number typed for one save cannot confirm the other.
        _inputVerification.Value = "";
        // Called directly, so the status page is right whether or not the assignment raised
        // Changed.
        OnInputValueChanged();
        _showVerification.Play();
        _inputVerification.Focus();
    }

    void HideVerificationPanel()
    {
        if (_step != Step.Confirming) return;
        // The step goes back at once, not after the animation, so the player can choose again
        // while the panel is still fading.
        _step = Step.Choosing;
        _hideVerification.Play(() => _maskBlack.Visible = _compVerification.Visible = false);
    }

    /// <summary>
    /// A keyboard on the screen comes some frames after the focus, and the player may send it away before he is done. A finger
    /// that presses a button ends the input: the panel waits until it is lifted, else it would miss.
    /// </summary>
    async Task FollowKeyboard()
    {
        // Lasts until the focus is gone and the panel is back in the centre; ending with the focus
        // alone could leave it at the top. Each gain of focus starts such a loop, and the shared
        // _isAtTop keeps two of them from playing the same move twice.
        do
        {
            await Clock.Real.NextFrame(this);
            var isCovered = _inputVerification.HasFocus && Game.Current.HasScreenKeyboard();
            if (isCovered && !_isAtTop) MoveTop();
            else if (!isCovered && _isAtTop && Game.Current.Stage.TouchTarget == null) MoveCenter();
        }
        while (_inputVerification.HasFocus || _isAtTop);
    }

    void MoveTop()
    {
        _isAtTop = true;
        // The opposite move may still be playing, and both would pull at the panel; MoveCenter
        // does the same the other way round.
        _moveCenter.Stop();
        _moveTop.Play();
    }

    void MoveCenter()
    {
        _isAtTop = false;
        _moveTop.Stop();
        _moveCenter.Play();
    }

    void OnInputValueChanged() => _verificationStatusController.Page = IsTypedRight ? "Complete" : "Incomplete";

    void OnVerificationOKButtonClick()
    {
        // The button and the input's submission both arrive here. The first to pass sets
        // Replacing, so a second one cannot start another replacement.
        if (_step != Step.Confirming || !IsTypedRight) return;
        _step = Step.Replacing;
        Start(SynchronizeSaveFile);
    }

    async Task SynchronizeSaveFile()
    {
        var isReplaced = false;
        // Keeping the local save has to wait for the synchronizer's answer, while taking the
        // server's gives its result at once. An exception is reported and then counts as a
        // failure, so the player is told in either case.
        try { isReplaced = _isSelectedCurrent ? await Synchronizer.OverwriteWithLocalSave() : Synchronizer.OverwriteWithServerSave(); }
        catch (Exception error) { Mistakes.Report($"[{nameof(ProgressReplaceWindow)}] {error}"); }
        if (isReplaced) ShowSuccess();
        else await TellOfFailure();
    }

    void ShowSuccess()
    {
        _step = Step.Done;
        _compVerification.Visible = false;
        _compSuccess.Visible = true;
        _showSuccess.Play();
    }

    /// <summary>The opener goes on only when that has been read: the next scene would sweep the message away.</summary>
    async Task TellOfFailure()
    {
        _step = Step.Leaving;
        // This window closes before the message opens; the step Leaving keeps later input from
        // finishing a second time.
        Close();
        try
        {
            var tips = StringUtils.GetLocalizedString("SAVE_REPLACE_FAILED");
            // The inner await opens the message, the outer one waits until the player has closed
            // it.
            await (await UISystem.Open<NetOffLineWindow, NetOffLineWindowData>(new() { Tips = tips })).WaitUntilClosed();
        }
        finally { _closeCallBack?.Invoke(); }
    }

    /// <summary>A street that stands already is built anew from the adopted save.</summary>
    void OnSuccessOKClick()
    {
        if (_step != Step.Done) return;
        _step = Step.Leaving;
        // With the server's save adopted in any scene but the start, the jump replaces both Close
        // and the callback. In the start scene, or with the current save kept, the opener goes on
        // through OnClose.
        if (!_isSelectedCurrent && SceneManagerUtility.ActiveSceneName != SharedConsts.SceneNameGameStart)
        {
            SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
            return;
        }
        OnClose();
    }

    void OnClose()
    {
        Close();
        _closeCallBack?.Invoke();
    }
}
