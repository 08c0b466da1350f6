/*
 * Shows and hides badges as the counts behind them change. Init stores the data and goes through
 * SetEventType, which lets DoAwake register the observer and then calls Notify for the first
 * count. Later Notify calls come from the observed subjects or from a child badge. Only a change
 * between nothing and something reaches ChangeRedPointState and the parent. The derived badges
 * hook into these steps to write a number, a text or a countdown.
 */
namespace Torvik.Quenbar.UI.RedPoints;

/// <summary>A red dot that is seen while something waits. It watches its subjects for as long as it lives.</summary>
public class RedPointNodeBase : AbstractUIComponent
{
    [Child("Point")] readonly UIObject _pointGroup = null!;
    [Child("Appear")] readonly Transition? _appear = null;

    readonly List<RedPointNodeBase> _childList = [];
    /// <summary>
    /// Remembers what is registered, so that changing from Team to TeamQuests registers nothing
    /// twice and OnDispose can remove everything.
    /// </summary>
    readonly HashSet<SubjectType> _subjects = [];
    readonly RedPointObserver _observer;
    /// <summary>
    /// AddChild does not set this. Both directions have to be linked by the caller, or a child's
    /// change will not reach its parent.
    /// </summary>
    RedPointNodeBase? _parentNode;
    RedPointType _redPointType;
    RedPointEventType _eventType;

    public RedPointNodeBase() => _observer = new(Notify);

    public bool IsNotice { get; private set; }

    /// <summary>What it shows: a count, the end of a countdown, or the key of a text.</summary>
    protected object? RedPointData { get; set; }

    /// <summary>
    /// The data must be stored before SetEventType, because the overrides of DoAwake read it.
    /// </summary>
    public void Init(RedPointType redPointType, RedPointEventType type, object? parameter = null)
    {
        _redPointType = redPointType;
        RedPointData = parameter;
        SetEventType(type);
    }

    /// <summary>It goes on watching the subjects that it had.</summary>
    public void SetEventType(RedPointEventType newEventType)
    {
        _eventType = newEventType;
        DoAwake();
        Notify();
    }

    protected virtual void DoAwake()
    {
        // Children have to be added before Init for this to work: a badge that already has some
        // registers no subjects and relies on their calls.
        if (_childList.Count > 0) return;
        foreach (var subject in RedPointEventUtil.GetSubjectTypeList(_eventType))
            if (_subjects.Add(subject)) RedPointEventSystem.Instance.RegisterObserver(subject, _observer);
    }

    /// <summary>Counts anew. The parent badge hears only of its coming and going.</summary>
    public void Notify()
    {
        var amount = RedPointEventUtil.CheckRedPointAmount(_eventType);
        if (_redPointType == RedPointType.Amount) RedPointData = amount;
        // Runs even if the badge stays visible, so a rise from 2 to 3 is written although the next
        // line then returns.
        UpdateRedPointAmount();
        if (amount > 0 == IsNotice) return;
        IsNotice = amount > 0;
        ChangeRedPointState();
        // The parent recounts its own kind here; it does not look at its children's IsNotice.
        _parentNode?.Notify();
    }

    protected virtual void UpdateRedPointAmount() { }

    protected virtual void ChangeRedPointState()
    {
        // Has to come before the assignment below: once the group is visible, this test could not
        // tell a new appearance from an old one.
        if (IsNotice && !_pointGroup.Visible && IsShownInTree) _appear?.Play();
        _pointGroup.Visible = IsNotice;
    }

    /// <summary>It is seen when one of its child badges is.</summary>
    public void ReFreshNoticeState()
    {
        // With no children this gives false and hides the badge. The parent is not told.
        IsNotice = _childList.Exists(child => child.IsNotice);
        ChangeRedPointState();
    }

    public void AddChild(RedPointNodeBase child) => _childList.Add(child);

    public void AddChildList(IEnumerable<RedPointNodeBase> children) => _childList.AddRange(children);

    public void SetParent(RedPointNodeBase? parent) => _parentNode = parent;

    /// <summary>
    /// Show and Hide leave IsNotice alone, so a Notify that finds the same state does not undo
    /// them.
    /// </summary>
    public void Show() => _pointGroup.Visible = true;

    public void Hide() => _pointGroup.Visible = false;

    protected override void OnDispose()
    {
        foreach (var subject in _subjects) RedPointEventSystem.Instance.DeregisterObserver(subject, _observer);
        base.OnDispose();
    }
}

public sealed class RedPointNodeAmount : RedPointNodeBase
{
    [Child("Point/TextRedPoint")] readonly Text _textRedPoint = null!;

    /// <summary>
    /// Without data it shows 1. For RedPointType.Amount, Notify has stored the count just before.
    /// </summary>
    protected override void UpdateRedPointAmount() => _textRedPoint.Value = $"{RedPointData ?? 1}";
}

public sealed class RedPointNodeBubble : RedPointNodeBase
{
    const float WideText = 165;

    [Child("Point/Bubble/BgCtr")] readonly Controller? _bubbleBGCtr = null;
    [Child("Point/Bubble/BubbleTxt")] readonly Text? _bubbleText = null;

    protected override void DoAwake()
    {
        base.DoAwake();
        if (_bubbleText == null) return;
        _bubbleText.Value = StringUtils.GetLocalizedString($"{RedPointData ?? "BUTTON_CLAIM"}") ?? "";
        // The width is read after the text is set, since it depends on the translated words.
        // Exactly 165 already counts as wide.
        _bubbleBGCtr?.Index = _bubbleText.TextWidth >= WideText ? 1 : 0;
    }
}

/// <summary>Shows the time that is left, and goes when it is up.</summary>
public sealed class RedPointNodeTimer : RedPointNodeBase
{
    [Child("Point/TimerText")] readonly Text _timerText = null!;

    Timer? _timer;

    protected override void DoAwake()
    {
        base.DoAwake();
        RefreshTimer();
    }

    protected override void ChangeRedPointState()
    {
        base.ChangeRedPointState();
        // On the first Init, DoAwake comes before any count, so its refresh stops at IsNotice; the
        // countdown then starts from here.
        RefreshTimer();
    }

    public void UpdateTime(DateTime dateTime)
    {
        RedPointData = dateTime;
        RefreshTimer();
    }

    public void RefreshTimer()
    {
        if (!IsNotice) return;
        // A function is asked again at every refresh, so a moved end is picked up. Anything else
        // throws, null included, and so does the int that Notify stores for RedPointType.Amount.
        var target = RedPointData switch
        {
            DateTime time => time,
            Func<DateTime> ask => ask(),
            _ => throw new ArgumentException("the init parameter of RedPointTimer is must be a function or DateTime"),
        };
        if (target.TotalSeconds() < 1) return;
        // The old timer must go first, or it would keep writing its own time and hide the badge at
        // the earlier end.
        ResetTimer();
        // An earlier countdown may have hidden the group while IsNotice stayed true.
        Show();
        var seconds = (float)TimeKit.GetTimeSpanByDate(target, useLocalTime: false).TotalSeconds;
        _timer = Timer.Register(seconds, Hide, Write, isRemaining: true, useRealTime: true, linkObj: this);
    }

    void Write(float seconds) => _timerText.Value = TimeKit.GetLeftTimeText((long)seconds, DateTimeFormat.Multilingual);

    public void ResetTimer()
    {
        _timer?.Cancel();
        _timer = null;
    }
}
