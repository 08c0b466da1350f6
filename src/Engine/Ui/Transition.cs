/*
 * Moves the children of a component, or the component itself, along authored motion lines. Play
 * starts one linear tween over the whole length, and Apply turns its progress into a time that it
 * hands to every line: Pass calls hooks and starts nested transitions, Move sets the property of a
 * target. A run ends through Finish when the tween completes or through Stop when it is cut short.
 * The starts in _starts and the last time in _before belong to one run, so Play resets them.
 */
namespace Torvik.Quenbar.Engine.Ui;

/// <summary>An authored movement of a component's children. It runs on its component's clock and ends with it.</summary>
public sealed class Transition
{
    readonly UIComponent _owner;
    readonly List<MotionLine> _lines = [];
    /// <summary>
    /// Holds the start of a line for the whole run, loops included, so each repeat begins at the
    /// same place and relative ends do not add up.
    /// </summary>
    readonly Dictionary<MotionLine, Vector2> _starts = [];
    readonly Dictionary<string, Action> _hooks = [];
    readonly float _length;
    Tween? _run;
    Action? _ended;
    float _before;
    bool _backwards;

    internal Transition(UIComponent owner, ContentNode node)
    {
        _owner = owner;
        Name = node["name"] ?? "";
        foreach (var child in node.Children)
        {
            // A line that cannot be read is reported and left out; the others still play.
            try { _lines.Add(MotionLine.Read(child)); }
            catch (FormatException error) { Game.Current.Packages.Fault(child, error.Message); }
        }
        // Without an authored length the latest end decides: ends of 0.3 and 0.8 give 0.8, and no
        // lines give 0.
        _length = node["length"] is { } length ? ContentValue.Number(length) : _lines.Select(line => line.End).DefaultIfEmpty(0).Max();
        PlaysAlways = node["auto"] is { } auto && ContentValue.Flag(auto);
    }

    public string Name { get; }

    public bool IsPlaying => _run is { IsActive: true };

    /// <summary>Also of the transitions that it plays.</summary>
    public float TimeScale
    {
        get;
        set
        {
            // Only nested transitions are told here; the own run takes the value over in the
            // OnUpdate that Play sets.
            field = value;
            foreach (var line in _lines) if (Played(line) is { } played) played.TimeScale = value;
        }
    } = 1;

    /// <summary>It belongs to the look: it begins with its component and has no end.</summary>
    public bool PlaysAlways { get; }

    /// <summary>Calls something whenever the label is passed.</summary>
    public void SetHook(string label, Action call) => _hooks[label] = call;

    /// <param name="times">-1 has no end.</param>
    public void Play(Action? ended = null, int times = 1, float delay = 0, bool backwards = false)
    {
        // A former run stays where it stands, and its ended callback is dropped without a call.
        Stop(complete: false);
        _starts.Clear();
        _before = 0;
        _backwards = backwards;
        _ended = ended;
        // The floor keeps the tween's length above zero; Apply still reckons with _length, so an
        // empty transition stays at time 0.
        var run = new Tween(Math.Max(0.0001f, _length), Apply).SetEase(Ease.Linear)
            .SetLoops(times)
            .SetDelay(delay)
            .SetTarget(_owner)
            .FollowClockOf(_owner)
            .SurviveSceneSwitch();
        run.OnUpdate(() => run.TimeScale = TimeScale).OnComplete(Finish);
        _run = run;
        if (delay <= 0) Apply(0);   // no frame shows the state before it
    }

    public void PlayReverse(Action? ended = null, int times = 1, float delay = 0) => Play(ended, times, delay, backwards: true);

    /// <summary>Ends when the transition has run once; also when its component is gone.</summary>
    public Task PlayAsync()
    {
        var done = new TaskCompletionSource();
        Play(() => done.TrySetResult());
        // A Stop without call drops the callback, so the kill is the second way to finish the
        // task; TrySetResult lets both come.
        _run?.OnKill(() => done.TrySetResult());
        return done.Task;
    }

    /// <param name="complete">Jumps to the end first.</param>
    /// <param name="call">Then also tells whoever waits for the end.</param>
    public void Stop(bool complete = true, bool call = false)
    {
        if (_run is not { IsActive: true } run) return;
        // Cleared before Apply(1), whose hooks may call back: a nested Stop then returns at once,
        // and a nested Play keeps its new run because only the local one is killed.
        _run = null;
        var ended = _ended;
        _ended = null;
        if (complete) Apply(1);
        run.Kill();
        if (call) ended?.Invoke();
    }

    void Finish()
    {
        // Taken out before the call, so that a callback which plays again does not have its new
        // _ended wiped.
        var ended = _ended;
        _ended = null;
        ended?.Invoke();
    }

    void Apply(float progress)
    {
        // With a length of 2, progress 0.25 gives time 0.5 forwards and 1.5 backwards.
        var time = (_backwards ? 1 - progress : progress) * _length;
        foreach (var line in _lines)
        {
            if (line.Kind is MotionKind.Label or MotionKind.Play) { Pass(line, time); continue; }
            // Looked up at each step: a missing child is skipped, and one added during the run
            // joins in.
            var target = line.Of.Length == 0 ? _owner : _owner.Child(line.Of);
            if (target != null) Move(target, line, time);
        }
        _before = time;
    }

    void Pass(MotionLine line, float time)
    {
        // The span is open at its start, so a label is not passed again by the next step: one at
        // 0.5 is passed between 0.48 and 0.52, but not between 0.5 and 0.54. A label at 0 needs
        // both times at 0, as in the first Apply of Play. Backwards nothing is passed.
        var passed = !_backwards && (line.After == 0 ? time == 0 && _before == 0 : line.After > _before && line.After <= time);
        if (!passed) return;
        if (line.Kind == MotionKind.Label) { if (_hooks.TryGetValue(line.Name, out var call)) call(); }
        else if (Played(line) is { } played)
        {
            played.TimeScale = TimeScale;
            played.Play();
        }
    }

    Transition? Played(MotionLine line) => line.Kind != MotionKind.Play ? null
        : (line.Of.Length == 0 ? _owner : _owner.Child<UIComponent>(line.Of))?.Transition(line.Name);

    void Move(UIObject target, MotionLine line, float time)
    {
        if (line.Kind is MotionKind.Show or MotionKind.Hide)
        {
            if (time >= line.After) target.Visible = line.Kind == MotionKind.Show;
            return;
        }
        var way = line.IsSwinging ? 0 : line.Way(time);
        // A negative way means that the line has not begun. It then leaves the target alone,
        // unless it has a From and is the first of its kind for that target.
        if (way < 0 && !(line.From != null && IsFirst(line))) return;
        way = Math.Max(0, way);
        if (line.Kind == MotionKind.Tint)
        {
            if (target is IColored coloured) coloured.Color = Color.Mix(line.FromColor, line.ToColor, way);
            return;
        }
        // Without a From the present value is read only when the line begins, so it carries on
        // from where an earlier line has left the target.
        if (!_starts.TryGetValue(line, out var start)) _starts[line] = start = line.From ?? Present(target, line.Kind);
        // From a start of 10, a To of 50 ends at 60 if relative and at 50 if not; halfway that
        // gives 35 or 30. Without a To the line ends at the resting value, such as 1 for Alpha.
        var end = line.To is not { } to ? Rest(line.Kind) : line.Relative ? start + to : to;
        var value = line.IsSwinging ? line.Swing(time, _length) : start + (end - start) * way;
        switch (line.Kind)
        {
            case MotionKind.Move: target.Shift = value; break;
            case MotionKind.Scale: target.Scale = value; break;
            case MotionKind.Turn: target.Rotation = value.X; break;
            case MotionKind.Alpha: target.Alpha = Math.Clamp(value.X, 0, 1); break;
            case MotionKind.Size: target.Size = value; break;
            case MotionKind.Fill: if (target is Image image) image.Amount = value.X; break;
        }
    }

    /// <summary>The first line of a thing shows its start before its time has come.</summary>
    bool IsFirst(MotionLine line) => _lines.Find(one => one.Kind == line.Kind && one.Of == line.Of) == line;

    static Vector2 Rest(MotionKind kind) => kind is MotionKind.Scale or MotionKind.Alpha or MotionKind.Fill ? Vector2.One : Vector2.Zero;

    static Vector2 Present(UIObject target, MotionKind kind) => kind switch
    {
        MotionKind.Move => target.Shift,
        MotionKind.Scale => target.Scale,
        MotionKind.Turn => new(target.Rotation),
        MotionKind.Alpha => new(target.Alpha),
        MotionKind.Size => target.Size,
        MotionKind.Fill => new((target as Image)?.Amount ?? 1),
        _ => default,
    };
}
