/*
 * Runs a guide's steps one after the other: OnShown starts ExecuteGuide, which sets a step up and
 * ends in SetClick. A tap, a real button or a timer then leads through DoClickAction to
 * OnGuideComplete, and from there to the next ExecuteGuide or to OnClose. FollowTargets runs
 * beside this and keeps lights and touch pad on their targets. _step is the shared token: work
 * that resumes after a wait compares it with its own step and gives up if they differ. _isWaiting
 * marks the phase in which a step can be completed.
 */
using System.Globalization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Tutorial;

/// <summary>
/// Plays the steps of one guide over whatever is on the screen. It never traps the player: a step whose target is out of
/// reach ends with a tap anywhere, and one that fails ends the guide as a skip does.
/// </summary>
public sealed class GuideWindow : UIWindowView, IClosableWindow
{
    const float DarkMask = 0.7f;
    const float AfterCooking = 0.2f, UnknownActionTime = 10;
    const float MaskFadeTime = 0.2f, AfterGift = 1.5f;

    [Child] readonly UIComponent _compMaskLayer = null!;
    [Child("CompMaskLayer/GraphMask")] readonly Graph _graphMask = null!;
    [Child("CompMaskLayer/GraphCircle")] readonly Graph _graphCircle = null!;
    [Child] readonly Graph _graphHand = null!;
    [Child("CompDialogueItem")] readonly GuideDialogueItem _guideDialogueItem = null!;
    [Child] readonly GuideDialogueItemWithBigRole _guideDialogueItemWithBigRole = null!;
    [Child] readonly Graph _graphTouchPad = null!;
    [Child] readonly UIComponent _graphHighLightRoot = null!;
    [Child] readonly Button _btnSkip = null!;

    GuideWindowData? _windowData;
    GuideHighLights _highLights = null!;
    GuideDialogues _dialogues = null!;
    /// <summary>
    /// Set in the step BoosterGift alone, and handed over when that step ends.
    /// </summary>
    CompShortcutItem? _gift;
    /// <summary>
    /// The window's parameter for the first step and null for later ones, unless TriggerComplete
    /// replaces it. It is read once, in the call of Show, so an answer after that has no effect.
    /// </summary>
    object? _highLightTarget;

    /// <summary>The step in this window; null once its guide is over, when the manager may have begun another.</summary>
    GuideEntry? _step;

    /// <summary>Nothing is left to end the step but its tap or its time.</summary>
    bool _isWaiting;

    bool _hasPausedLevel;

    /// <summary>The real button that ends the step.</summary>
    UIObject? _button;

    /// <summary>Where the step waits for a tap on its target; null in a step without one, and while it is being set up.</summary>
    public Vector2? HandPlace => _isWaiting && _highLights.ClickTarget is { IsInReach: true } target ? target.HandPos : null;

    /// <summary>A tap would end the step now.</summary>
    public bool IsWaitingForTap => _isWaiting && (_graphTouchPad.Visible || _button != null);

    static GuideManager Guides => GuideManager.Instance;

    public override Task Initialize<T>(T data)
    {
        _windowData = DataAs<GuideWindowData>(data);
        _highLights = new(Content!, _graphCircle, _graphHighLightRoot, _graphHand);
        _dialogues = new(_guideDialogueItem, _guideDialogueItemWithBigRole);
        _step = Guides.CurrentEntry;
        Listen<GuideEventDefine.TriggerComplete>(message => TriggerComplete(message.Id, message.Obj));
        Listen<GuideEventDefine.FTUEGuideSkipped>(_ => Abandon());
        _btnSkip.Click.Add(SkipGuide);
        _graphTouchPad.Click.Add(OnTouchPadClick);
        return _highLights.InitHand();
    }

    public override void OnShown()
    {
        base.OnShown();
        AlwaysOnTop = true;
        StartGuide();
        // One loop serves the whole guide, because OnGuideComplete replaces _step by the next one
        // without a null between.
        Guarded(FollowTargets);
    }

    void StartGuide()
    {
        if (_step == null) Abandon();
        else Guarded(() => ExecuteGuide(_step, _windowData?.Param));
    }

    /// <summary>The back key does not end a guide.</summary>
    public void CloseWindow() { }

    async Task ExecuteGuide(GuideEntry step, object? highLightTarget)
    {
        Log.Info($"[GuideWindow] 开始执行引导: {step.Id}");
        // Holds touches back until the method returns, so a tap meant for the step before cannot
        // fall into a half-built one.
        using var block = UITouchController.Block(this);
        var keepsDialogue = step.Id == GuideIds.CardExplained;
        ResetUI(keepsDialogue);
        _highLightTarget = highLightTarget;
        if (step.WaitTime > 0) await Clock.Game.Delay(step.WaitTime, this);
        await _highLights.WaitForTargets(step);
        // a finished level or a duel cannot stand still: the guide waits for another level
        if (step.NeedPauseGame && LevelManager.Instance is { IsFinish: true } or { LevelInfo.IsPveLevel: false }) Abandon();
        // Abandon above, or a skip or disposal during the waits, has cleared _step; going on would
        // change the kitchen or the save for a guide that is over.
        if (_step != step) return;
        _graphMask.Alpha = step.MaskColor == MaskColor.Black ? DarkMask : 0;
        await GuideSpecialActions.CheckSpecialPreAction(step);
        if (step.NeedPauseGame) PauseLevel();
        // Sent before Show, so a listener can still answer with TriggerComplete and name the
        // target.
        GuideEventDefine.TriggerBegin.SendEventMessage(step.Id, null);
        _graphMask.Visible = true;
        await _dialogues.SetDialogueItem(step.Dialogue);
        _highLights.Show(step, _highLightTarget);
        var first = _highLights.Targets.ElementAtOrDefault(0);
        if (step.Id == GuideIds.BoosterGift && first?.Obj is CompOperatingSpace bar)
            _gift = await CompShortcutItem.ShowShortcutItemUnLock(bar, _graphHighLightRoot);
        if (step.Dialogue.HaveDialogue && !keepsDialogue) await _dialogues.ShowEnterAnimation();
        await GuideSpecialActions.ShowSpecialEffect(step, first, this);
        if (_step != step) return;
        // Comes last, so that no tap, button or timer completes the step while it is being set up.
        SetClick(step);
        _btnSkip.Visible = step.CanSkip;
        Log.Info($"[GuideWindow] {step.Id} waits{(HandPlace is { } at ? $" at {(int)at.X},{(int)at.Y}" : "")}");
    }

    void ResetUI(bool keepsDialogue)
    {
        _graphTouchPad.Visible = _btnSkip.Visible = _graphMask.Visible = false;
        if (!keepsDialogue) _dialogues.Hide();
        _highLights.Clear();
        _gift = null;
    }

    async Task FollowTargets()
    {
        while (_step != null)
        {
            _highLights.Follow();
            if (_isWaiting) PlaceTouchPad(_step);
            if (_isWaiting && _step.NeedPauseGame) PauseLevel();   // a pause window that closes below lets it run
            await Clock.Game.NextFrame(this);
        }
    }

    void SetClick(GuideEntry step)
    {
        _isWaiting = true;
        if (!Enum.IsDefined(step.ActionType))
        {
            Log.Error($"点击类型设置错误 GuideId = {step.Id}, ActionType = {step.ActionType}");
            // The action is unknown, so the step ends by itself after ten seconds, or sooner by a
            // tap on the pad.
            Guarded(() => CompleteAfter(UnknownActionTime, step));
        }
        else if (step.ActionType == GuideActionType.DelayAutoClose) Guarded(() => CompleteAfter(AutoCloseTime(step), step));
        else if (step.ActionType == GuideActionType.ClickUIButton) _button = _highLights.ClickTarget?.Obj;
        // A ClickUIButton step whose target was not found has no button; PlaceTouchPad then
        // spreads the pad over the window.
        _button?.Click.Add(DoClickAction);
        (_button as Button)?.TakeAsRead();
        PlaceTouchPad(step);
    }

    void PlaceTouchPad(GuideEntry step)
    {
        if (step.ActionType == GuideActionType.DelayAutoClose) return;
        var target = step.ActionType == GuideActionType.ClickMask ? null : _highLights.ClickTarget;
        var isInReach = target is { IsInReach: true };
        // With a real button in reach the pad is hidden and the button gets the touch itself. If a
        // page slides the button away, the pad appears over the whole window and a tap there ends
        // the step.
        _graphTouchPad.Visible = _button == null || !isInReach;
        _graphTouchPad.Position = isInReach ? Content!.FromRoot(target!.Pos) : default;
        _graphTouchPad.Size = isInReach ? target!.Size : Content!.Size;
    }

    void OnTouchPadClick(UITouch touch)
    {
        SEManager.Instance.Play(SoundEffect.ClickButton);
        // The kind of tap must match: a double-click step ignores a single tap, and another step
        // ignores a tap marked as double.
        if (touch.IsDoubleClick == (_step?.ActionType == GuideActionType.DoubleClickButton)) DoClickAction();
    }

    /// <summary>
    /// Default reads the parameter as seconds, the other kinds as a device id whose cook time at
    /// its present level counts; these need a level. A cook time of 5 gives 5.2 seconds, or 2.6 for
    /// the half. An undefined kind gives 0 and ends the step without delay.
    /// </summary>
    static float AutoCloseTime(GuideEntry step)
    {
        var (kind, parameter) = (step.WaitTimeTypeForAutoClose, step.WaitTimeParametersForAutoClose);
        if (!Enum.IsDefined(kind)) return 0;
        if (kind == GuideActionAutoCloseType.Default) return float.Parse(parameter, CultureInfo.InvariantCulture);
        var device = int.Parse(parameter, CultureInfo.InvariantCulture);
        var cooking = GameConfig.Current.Get<DeviceConfig>().GetCookTime(device, LevelManager.Instance!.GetEntityLevel(device));
        var seconds = (cooking + AfterCooking) / (kind == GuideActionAutoCloseType.HalfOfTheDeviceCookingTime ? 2 : 1);
        Log.Notice($"deviceId {device}");
        Log.Notice($"waitTime {seconds}");
        return seconds;
    }

    async Task CompleteAfter(float seconds, GuideEntry step)
    {
        await Clock.Game.Delay(seconds, this);
        // The step may have ended earlier by a tap or a skip; its timer must not complete the one
        // that follows.
        if (_step == step) DoClickAction();
    }

    /// <summary>Only the first call of a step counts.</summary>
    void DoClickAction()
    {
        if (!_isWaiting || _step is not { } step) return;
        // Done before the asynchronous part, so a second tap or a late timer finds _isWaiting
        // false and returns.
        StopWaiting();
        Guarded(() => OnGuideComplete(step));
    }

    async Task OnGuideComplete(GuideEntry step)
    {
        using (UITouchController.Block(this))
        {
            if (_gift is { } gift) await HandOver(gift);
            // The level runs again before the thing in it is tapped. ClickTarget is still there,
            // as the lights are cleared later, by the next ExecuteGuide or by GiveBack.
            ResumeLevel();
            if (_highLights.ClickTarget?.Thing is { } thing) GuideTargets.Tap(thing, step);
            if (_dialogues.Shown is { } dialogue) await dialogue.CheckLeaveAction();
        }
        if (_step != step) return;
        Log.Info($"[GuideWindow] OnGuideComplete 本条引导完成：{step.Id}");
        var next = Guides.GetNextGuide();
        Guides.OnComplete(isSkip: false);
        // Both move together: lookups by guide id follow the manager, while the checks in this
        // window follow _step.
        Guides.CurrentEntry = _step = next;
        await (next == null ? OnClose(step.CloseImmediately) : ExecuteGuide(next, null));
    }

    async Task HandOver(CompShortcutItem gift)
    {
        await _dialogues.Leave();
        await gift.ShowShortcutItemFlyEffect();
        _ = Tween.Value(1f, 0, MaskFadeTime, alpha => _compMaskLayer.Alpha = alpha).SetTarget(this);
        await Clock.Game.Delay(AfterGift, this);
    }

    void SkipGuide()
    {
        if (_step is not { } step) return;
        // Cleared first: a step still being set up stops at its next check, a second call returns
        // above, and GiveBack leaves the manager's CurrentEntry alone.
        _step = null;
        Guides.OnComplete(isSkip: true);
        Start(() => OnClose(step.CloseImmediately));
    }

    async Task OnClose(bool closeImmediately)
    {
        GiveBack();
        GameSave.Current.StoreSoon();
        _graphMask.Visible = _btnSkip.Visible = false;
        Touchable = false;
        // The follow-up may close the windows below, so nothing is opened there meanwhile. A kitchen takes taps at once.
        using (LevelManager.Instance is { IsRunning: true } ? null : UITouchController.Block(this))
            if (!closeImmediately) await _dialogues.Leave();
        // The follow-up runs while the window is still open. Even if it throws, the window closes
        // and then GuideClose is sent.
        try
        {
            _windowData?.GuideEndCallBack();
        }
        finally
        {
            CloseImmediately();
            GuideEventDefine.GuideClose.SendEventMessage();
        }
    }

    /// <summary>The guide ends unrecorded and without its follow-up.</summary>
    void Abandon()
    {
        // Unlike OnClose, this way out sends no GuideClose and asks for no saving.
        GiveBack();
        CloseImmediately();
    }

    /// <summary>Every way out leads through here, also the end of the scene.</summary>
    void GiveBack()
    {
        // A repeated call, as from OnDispose after OnClose, finds _step null and changes nothing
        // in the manager.
        if (_step != null) Guides.CurrentEntry = _step = null;
        StopWaiting();
        ResumeLevel();
        _highLights?.Clear();
    }

    void StopWaiting()
    {
        _isWaiting = false;
        _graphTouchPad?.Visible = false;
        // The button lives on after the step, and a handler left on it could complete a later one.
        _button?.Click.Remove(DoClickAction);
        _button = null;
    }

    void PauseLevel()
    {
        // If somebody else has stopped the level, no message goes out and _hasPausedLevel stays
        // false.
        if (LevelManager.Instance is { IsRunning: true }) ChangeGameStatus(pause: true);
    }

    /// <summary>A level that somebody else has stopped stays so.</summary>
    void ResumeLevel()
    {
        if (_hasPausedLevel) ChangeGameStatus(pause: false);
    }

    void ChangeGameStatus(bool pause)
    {
        _hasPausedLevel = pause;
        LevelEventDefine.ChangeGameStatus.SendEventMessage(pause ? LevelStatus.Paused : LevelStatus.Running);
    }

    void TriggerComplete(int guideId, object? target)
    {
        Log.Info($"[GuideWindow] TriggerComplete GuideId = {guideId}, CurrentGuideId = {_step?.Id}");
        if (_step?.Id == guideId) _highLightTarget = target;
    }

    /// <summary>
    /// An exception ends the guide through SkipGuide, which does nothing if the guide is already
    /// over. Once the window is closed, the filter lets the exception through to Start.
    /// </summary>
    void Guarded(Func<Task> work) => Start(async () =>
    {
        try
        {
            await work();
        }
        catch (Exception error) when (!IsClose)
        {
            Mistakes.Report($"[GuideWindow] Step {_step?.Id} has failed: {error}");
            SkipGuide();
        }
    });

    protected override void OnDispose()
    {
        GiveBack();
        base.OnDispose();
    }
}
