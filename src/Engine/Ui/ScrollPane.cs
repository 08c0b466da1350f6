namespace Torvik.Quenbar.Engine.Ui;

public enum ScrollKind { Vertical, Horizontal, Both }

/// <summary>Lets a finger or the wheel move a component's children; they glide on and spring back at the ends.</summary>
public sealed class ScrollPane
{
    const float Overshoot = 0.4f;    // how much of the pull shows beyond an end
    const float WheelStep = 160;     // units
    const float HoldTime = 0.08f;    // a finger that rested so long before it was lifted lets nothing glide on

    readonly UIComponent _owner;
    Vector2 _position, _speed, _target, _turned;
    double _movedAt;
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

    public bool IsDragged { get; private set; }

    /// <summary>Speed that is left after a sixtieth of a second.</summary>
    public float Deceleration { get; set; } = 0.955f;

    /// <summary>Comes to rest at multiples of this; 0 rests anywhere.</summary>
    public Vector2 Snap { get; set; }

    public event Action? Scrolled, ScrollEnded;

    /// <summary>Distance of the view from the content's upper left corner.</summary>
    public Vector2 Position
    {
        get => _position;
        set { Stop(); Place(Clamp(value)); }
    }

    /// <summary>Where it is gliding to, or its position when it rests.</summary>
    public Vector2 Destination => _glide is { IsActive: true } ? _target : _position;

    public Vector2 ContentSize
    {
        get
        {
            var size = Vector2.Zero;
            foreach (var child in _owner.Children)
                // a list's items keep their room
                if (child.Visible) size = Vector2.Max(size, child.Position + child.Size * (_owner is List ? Vector2.One : child.Scale));
            return size + Padding;
        }
    }

    Vector2 Padding => (_owner as List)?.EndPadding ?? Vector2.Zero;

    public Vector2 Range => Vector2.Max(Vector2.Zero, ContentSize - _owner.Size);

    /// <summary>0 at the start, 1 at the end.</summary>
    public Vector2 Part
    {
        get => new(Range.X <= 0 ? 0 : _position.X / Range.X, Range.Y <= 0 ? 0 : _position.Y / Range.Y);
        set => Position = value * Range;
    }

    internal bool Shows(UIObject child) =>
        child.X - _position.X < _owner.Width + 60 && child.Y - _position.Y < _owner.Height + 60
        && child.X + child.Width - _position.X > -60 && child.Y + child.Height - _position.Y > -60;

    internal void Refresh()
    {
        if (!IsDragged && _glide is not { IsActive: true }) Place(Clamp(_position));
    }

    public Tween ScrollTo(Vector2 position, float seconds = 0.3f, Ease ease = Ease.QuadOut)
    {
        Stop();
        _target = Clamp(position);
        var glide = Tween.Value(_position, _target, seconds, Place).SetEase(ease).SetTarget(_owner);
        _glide = glide;
        return glide.OnComplete(() => ScrollEnded?.Invoke());
    }

    /// <summary>Moves as little as needed for the child to be seen.</summary>
    public void ScrollIntoView(UIObject child, bool animated = true)
    {
        var (low, high) = (child.Position + child.Size - _owner.Size, child.Position);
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
        _turned += Kind == ScrollKind.Horizontal ? new Vector2(steps.X != 0 ? steps.X : -steps.Y, 0) : new Vector2(0, -steps.Y);
        var target = new Vector2(Turn(Destination.X, Snap.X, ref _turned.X), Turn(Destination.Y, Snap.Y, ref _turned.Y));
        if (target != Destination) ScrollTo(target, 0.18f);
    }

    static float Turn(float from, float snap, ref float turned)
    {
        var steps = snap > 0 ? MathF.Truncate(turned) : turned;
        turned -= steps;
        return snap <= 0 ? from + steps * WheelStep : steps == 0 ? from : (MathF.Round(from / snap) + steps) * snap;
    }

    void Begin(UITouch touch)
    {
        Stop();
        if (IsEnabled && touch.Finger?.Captors.Exists(IsRival) != true) touch.Capture(_owner);
    }

    /// <summary>A pane inside this one that moves the same way has the finger for itself.</summary>
    bool IsRival(UIObject captor) =>
        captor is UIComponent { ScrollPane: { IsEnabled: true } inner } && inner.Kind == Kind && inner.Range != default;

    void Move(UITouch touch)
    {
        if (!IsEnabled || touch.Finger is not { IsDragging: true } finger) return;
        if (!IsDragged && !Wants(finger.Place - finger.StartPlace)) return;
        IsDragged = true;
        var step = -finger.Step / _owner.ActualSize * _owner.Size;
        step = new(Kind == ScrollKind.Vertical ? 0 : step.X, Kind == ScrollKind.Horizontal ? 0 : step.Y);
        var range = Range;
        if (_position.X < 0 || _position.X > range.X) step.X *= Overshoot;
        if (_position.Y < 0 || _position.Y > range.Y) step.Y *= Overshoot;
        _speed = Vector2.Lerp(_speed, step / Math.Max(0.004f, Clock.Real.Delta), 0.5f);
        _movedAt = Clock.Real.Now;
        Place(_position + step);
    }

    bool Wants(Vector2 way) => Kind == ScrollKind.Both || Kind == ScrollKind.Vertical == Math.Abs(way.Y) >= Math.Abs(way.X);

    void End(UITouch touch)
    {
        if (!IsDragged) return;
        IsDragged = false;
        if (Clock.Real.Now - _movedAt > HoldTime) _speed = default;
        // The way that a slowing content still goes, as one movement with a soft end.
        var rest = _position + _speed / 60 * Deceleration / (1 - Deceleration);
        if (Snap.X > 0) rest.X = StopNear(rest.X, _position.X, _speed.X, Snap.X);
        if (Snap.Y > 0) rest.Y = StopNear(rest.Y, _position.Y, _speed.Y, Snap.Y);
        _speed = default;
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
        Scrolled?.Invoke();
    }

    Vector2 Clamp(Vector2 position) => Vector2.Clamp(position, Vector2.Zero, Range);
}
