namespace Torvik.Quenbar.Engine.Ui;

public enum ScrollKind { Vertical, Horizontal, Both }

/// <summary>Lets a finger or the wheel move a component's children; they glide on and spring back at the ends.</summary>
public sealed class ScrollPane
{
    /// <summary>How far a child's picture may reach beyond its size and still be drawn while the child itself is out of view.</summary>
    internal const float Overhang = 60;

    const float Overshoot = 0.4f;    // how much of the pull shows beyond an end
    const float WheelStep = 160;     // units
    const float HoldTime = 0.08f;    // a finger that rested so long before it was lifted lets nothing glide on
    const float WheelRest = 0.4f;    // only a wheel that rested so long pulls the header; one that just ran into the top does not
    const float CatchFrom = 24;      // units that it would still have glided
    const int MostTries = 8;         // to reach a place that moves while the rows around it are measured

    readonly UIComponent _owner;
    Vector2 _position, _start, _target, _turned;
    Vector2 _speed, _speedBefore, _way;   // of the finger: units a second, those before this frame, and its way within it
    double _movedAt, _movedBefore, _turnedAt = double.MinValue;
    float _lockedHeight;
    Tween? _glide;

    internal ScrollPane(UIComponent owner, ScrollKind kind)
    {
        (_owner, Kind) = (owner, kind);
        owner.TouchBegin.Add(Begin);
        owner.TouchMove.Add(Move);
        owner.TouchEnd.Add(End);
    }

    public ScrollKind Kind { get; }

    public bool IsEnabled { get; set; } = true;

    /// <summary>Else the wheel passes on to what lies around it.</summary>
    public bool TakesWheel { get; set; } = true;

    public bool IsDragged { get; private set; }

    /// <summary>Speed that is left after a sixtieth of a second.</summary>
    public float Deceleration { get; set; } = 0.955f;

    /// <summary>Comes to rest at multiples of this; 0 rests anywhere.</summary>
    public Vector2 Snap { get; set; }

    public event Action? Scrolled, ScrollEnded;

    /// <summary>Fills the gap above the content while that is pulled down: its height is that of the pull.</summary>
    public UIComponent? Header { get; private set; }

    /// <summary>The header's authored height.</summary>
    public float HeaderHeight { get; private set; }

    /// <summary>The content was pulled down, however little, and is let go. The header is still as high as the pull.</summary>
    public event Action? PullDownReleased;

    public bool IsAtBottom => _position.Y >= Range.Y - 1;

    /// <summary>Distance of the view from the content's upper left corner.</summary>
    public Vector2 Position
    {
        get => _position;
        set { Stop(); Place(Clamp(value)); }
    }

    /// <summary>Where it is gliding to, or its position when it rests.</summary>
    public Vector2 Destination => _glide is { IsActive: true } ? Clamp(_target) : _position;

    public Vector2 ContentSize => _owner.ContentSize;

    public Vector2 Range => Vector2.Max(Vector2.Zero, ContentSize - _owner.Size);

    /// <summary>0 at the start, 1 at the end.</summary>
    public Vector2 Part
    {
        get => new(Range.X <= 0 ? 0 : _position.X / Range.X, Range.Y <= 0 ? 0 : _position.Y / Range.Y);
        set => Position = value * Range;
    }

    internal bool Shows(UIObject child) =>
        child.X - _position.X < _owner.Width + Overhang && child.Y - _position.Y < _owner.Height + Overhang
        && child.X + child.Width - _position.X > -Overhang && child.Y + child.Height - _position.Y > -Overhang;

    public void SetHeader(string url)
    {
        Header?.Dispose();
        Header = Game.Current.Packages.Create(url);
        if (Header == null) return;
        Header.Parent = _owner;   // but none of its children: a list does not count it
        HeaderHeight = Header.Height;
        ShowHeader();
    }

    /// <summary>Keeps the header open at a height; 0 lets it close.</summary>
    public void LockHeader(float height)
    {
        _lockedHeight = height;
        if (!IsDragged && _position.Y <= 0) ScrollTo(_position with { Y = -height });
    }

    void ShowHeader()
    {
        if (Header == null) return;
        Header.Visible = _position.Y < 0;
        Header.Position = _position with { Y = Math.Min(0, _position.Y) };
        Header.SetSize(_owner.Width, -Header.Y);
    }

    /// <summary>The content has grown above the view: the view and its glide go along, so nothing is seen to move.</summary>
    internal void Follow(float growth)
    {
        if (growth == 0) return;
        _start.Y += growth;
        _target.Y += growth;
        Place(_position + new Vector2(0, growth));
    }

    /// <summary>Rows have come or gone above the view. New ones take the header's place, so there is nothing to spring back from.</summary>
    internal void Hold(float growth)
    {
        if (_position.Y < 0) Stop();
        Follow(growth);
    }

    internal void Refresh()
    {
        if (!IsDragged && _glide is not { IsActive: true }) Place(Clamp(_position));
    }

    public Tween ScrollTo(Vector2 position, float seconds = 0.3f, Ease ease = Ease.QuadOut)
    {
        Stop();
        _target = position;
        return Glide(seconds, ease, null);
    }

    public void ScrollToBottom(bool animated = false) => Seek(() => _position with { Y = Range.Y }, animated);

    /// <summary>Goes to a place that is asked anew on the way, because rows get their heights only when they come into view.</summary>
    internal void Seek(Func<Vector2> place, bool animated)
    {
        Stop();
        _target = place();
        if (animated) Glide(0.3f, Ease.QuadOut, place);
        else Reach(place);
    }

    void Reach(Func<Vector2> place)
    {
        for (var i = 0; i < MostTries && Clamp(place()) != _position; i++) Place(Clamp(place()));
    }

    Tween Glide(float seconds, Ease ease, Func<Vector2>? place)
    {
        _start = _position;
        void Advance(float way)
        {
            if (place != null) _target = place();
            Place(way == 1 ? Clamp(_target) : _start + (Clamp(_target) - _start) * way);
        }
        _glide = Tween.Value(0f, 1f, seconds, Advance).SetEase(ease).SetTarget(_owner);
        return _glide.OnComplete(() =>
        {
            Reach(place ?? (() => _position));
            ScrollEnded?.Invoke();
        });
    }

    /// <summary>
    /// Moves as little as needed for the child to be seen, and what hangs over its edges too: a list keeps its padding free for that.
    /// </summary>
    public void ScrollIntoView(UIObject child, bool animated = true)
    {
        _owner.EnsureLayout();
        var (before, after) = _owner is ItemList list ? (list.StartPadding, list.EndPadding) : default;
        var (low, high) = (child.Position + child.Size + after - _owner.Size, child.Position - before);
        var target = Vector2.Max(low, Vector2.Min(high, _position));
        if (animated) ScrollTo(target);
        else Position = target;
    }

    /// <summary>
    /// A wheel turns on from where the last turn leads to. A soft one gathers its small steps until they turn a whole page.
    /// </summary>
    internal void Wheel(Vector2 steps)
    {
        if (!IsEnabled || IsDragged) return;
        var hasRested = Clock.Real.Now - _turnedAt > WheelRest;
        _turnedAt = Clock.Real.Now;
        if (Header != null && steps.Y > 0 && _position.Y <= 0)
        {
            if (hasRested && _position.Y == 0) PullByWheel();
            return;
        }
        _turned += Kind == ScrollKind.Horizontal ? new Vector2(steps.X != 0 ? steps.X : -steps.Y, 0) : new Vector2(0, -steps.Y);
        var target = new Vector2(Turn(Destination.X, Snap.X, ref _turned.X), Turn(Destination.Y, Snap.Y, ref _turned.Y));
        if (target != Destination) ScrollTo(target, 0.18f);
    }

    /// <summary>Turning the wheel up at the top is a whole pull.</summary>
    void PullByWheel()
    {
        Stop();
        var pulled = _position with { Y = -HeaderHeight * 1.1f };
        _glide = Tween.Value(_position, pulled, 0.2f, Place).SetEase(Ease.QuadOut).SetTarget(_owner).OnComplete(LetGo);
    }

    /// <summary>Springs back from beyond an end.</summary>
    void LetGo()
    {
        ScrollTo(_position with { Y = _position.Y < 0 ? -_lockedHeight : _position.Y }, 0.3f, Ease.CubicOut);
        if (_position.Y < 0) PullDownReleased?.Invoke();
    }

    static float Turn(float from, float snap, ref float turned)
    {
        var steps = snap > 0 ? MathF.Truncate(turned) : turned;
        turned -= steps;
        return snap <= 0 ? from + steps * WheelStep : steps == 0 ? from : (MathF.Round(from / snap) + steps) * snap;
    }

    /// <summary>A touch holds a list. Pages glide on to their stop unless the finger drags them away.</summary>
    void Begin(UITouch touch)
    {
        if (!IsEnabled || touch.Finger?.Captors.Exists(IsRival) == true) return;
        touch.Finger?.HasScrolled |= IsDragged || Snap == default && Vector2.Distance(Destination, _position) > CatchFrom;
        if (Snap == default) Stop();
        _speed = _speedBefore = _way = default;
        _movedAt = Clock.Real.Now;
        _movedBefore = _movedAt - Clock.Real.Delta;
        touch.Capture(_owner);
    }

    /// <summary>A pane inside this one that moves the same way has the finger for itself.</summary>
    bool IsRival(UIObject captor) =>
        captor is UIComponent { ScrollPane: { IsEnabled: true } inner } && inner.Kind == Kind && inner.Range != default;

    void Move(UITouch touch)
    {
        if (!IsEnabled || touch.Finger is not { } finger) return;
        var step = -finger.Step / _owner.ActualSize * _owner.Size;
        step = new(Kind == ScrollKind.Vertical ? 0 : step.X, Kind == ScrollKind.Horizontal ? 0 : step.Y);
        var range = Range;
        if (_position.X < 0 || _position.X > range.X) step.X *= Overshoot;
        if (_position.Y < 0 || _position.Y > range.Y) step.Y *= Overshoot;
        Measure(step);
        if (!IsDragged && (!finger.IsDragging || !Wants(finger.Place - finger.StartPlace))) return;
        if (!IsDragged) foreach (var one in Game.Current.Pointers.Fingers) one.HasScrolled |= one.Captors.Contains(_owner);
        IsDragged = true;
        Stop();
        Place(_position + step);
    }

    /// <summary>A mouse may report many times within a frame, and a slow one not in every frame.</summary>
    void Measure(Vector2 step)
    {
        var now = Clock.Real.Now;
        if (_movedAt != now) (_speedBefore, _way, _movedBefore, _movedAt) = (_speed, default, _movedAt, now);
        _way += step;
        var passed = (float)(now - _movedBefore);
        // before a rest it may have been fast; what counts is how little it has moved since
        _speed = Vector2.Lerp(_speedBefore, _way / Math.Max(0.004f, passed), passed > HoldTime ? 1 : 0.5f);
    }

    bool Wants(Vector2 way) => Kind == ScrollKind.Both || Kind == ScrollKind.Vertical == Math.Abs(way.Y) >= Math.Abs(way.X);

    void End(UITouch touch)
    {
        if (!IsDragged)
        {
            if (_glide is not { IsActive: true } && Clamp(_position) != _position) ScrollTo(_position);   // a tap has stopped its way back
            return;
        }
        IsDragged = false;
        if (Header != null && _position.Y < 0)
        {
            LetGo();
            return;
        }
        if (Clock.Real.Now - _movedAt > HoldTime) _speed = default;
        // The way that a slowing content still goes, as one movement with a soft end.
        var rest = _position + _speed / 60 * Deceleration / (1 - Deceleration);
        if (Snap.X > 0) rest.X = StopNear(rest.X, _position.X, _speed.X, Snap.X);
        if (Snap.Y > 0) rest.Y = StopNear(rest.Y, _position.Y, _speed.Y, Snap.Y);
        var distance = Vector2.Distance(Clamp(rest), _position);
        if (distance < 1) { ScrollEnded?.Invoke(); return; }
        ScrollTo(rest, Math.Clamp(distance / 900, 0.25f, Snap == default ? 1.1f : 0.4f), Ease.CubicOut);
    }

    /// <summary>The nearest stop; after a flick the next one on the way, however short it was.</summary>
    static float StopNear(float rest, float position, float speed, float snap)
    {
        const float Flick = 500, ShortestWay = 0.05f;   // units a second, and of a stop
        var stop = MathF.Round(rest / snap);
        if (speed > Flick) stop = Math.Max(stop, MathF.Ceiling(position / snap - ShortestWay));
        if (speed < -Flick) stop = Math.Min(stop, MathF.Floor(position / snap + ShortestWay));
        return stop * snap;
    }

    void Stop() => _glide?.Kill();

    void Place(Vector2 position)
    {
        if (_position == position) return;
        _position = position;
        ShowHeader();
        Scrolled?.Invoke();
    }

    Vector2 Clamp(Vector2 position) => Vector2.Clamp(position, new(0, -_lockedHeight), Range);
}
