namespace Torvik.Quenbar.Engine.Input;

/// <summary>
/// Takes what the window reports and hands it on at the start of a frame: to the interface, and as fingers to the scene.
/// </summary>
public sealed class Pointers
{
    const float DragFrom = 24;   // units
    const float SecondTapWithin = 0.35f, SecondTapReach = 60;   // seconds after the first is lifted, and units
    const float StrayWithin = 0.4f;   // seconds too; systems take two presses within half a second for a double click
    const float StrayForAtMost = 1;   // whoever never stops clicking is heard in the end

    readonly UIRoot _stage = Game.Current.Stage;
    readonly Queue<Report> _reports = new();
    readonly Dictionary<int, Finger> _fingers = [];
    (double Time, Vector2 Place)? _firstTap;
    (double Time, double HeardAt, Vector2 Place, UIObject? Hearer)? _lastTap;

    enum Kind { Down, Move, Up, Cancel, Wheel, Key, Text, Composition }

    readonly record struct Report(Kind Kind, int Id, Vector2 Pixels, string Text, KeyStroke Stroke = default);

    public IReadOnlyCollection<Finger> Fingers => _fingers.Values;

    /// <summary>Where the mouse hovers, pressed or not.</summary>
    public Vector2 HoverPlace { get; private set; }

    public bool IsHoverOverUi => Game.Current.Stage.HitTest(HoverPlace) != null;

    public event Action<Finger>? Down, Moved, Up;

    /// <summary>A key that no field has taken; holding it does not repeat it.</summary>
    public event Action<string>? KeyPressed;

    public event Action<string>? Typed;

    /// <summary>Somebody reads what is typed.</summary>
    public bool WantsText => Typed != null || _stage.Focus != null;

    /// <summary>While false, fingers reach neither the interface nor the scene.</summary>
    public bool IsEnabled { get; set; } = true;

    public void PressAt(int id, Vector2 pixels) => _reports.Enqueue(new(Kind.Down, id, pixels, ""));

    public void MoveTo(int id, Vector2 pixels) => _reports.Enqueue(new(Kind.Move, id, pixels, ""));

    public void ReleaseAt(int id, Vector2 pixels) => _reports.Enqueue(new(Kind.Up, id, pixels, ""));

    /// <summary>The window lost its focus: nothing was tapped.</summary>
    public void CancelAll() => _reports.Enqueue(new(Kind.Cancel, 0, default, ""));

    public void Wheel(Vector2 steps) => _reports.Enqueue(new(Kind.Wheel, 0, steps, ""));

    /// <param name="key">Its name, such as "Escape".</param>
    public void Key(string key, KeyModifiers modifiers = KeyModifiers.None, bool isRepeat = false) =>
        _reports.Enqueue(new(Kind.Key, 0, default, "", new(key, modifiers, isRepeat)));

    public void Type(string text) => _reports.Enqueue(new(Kind.Text, 0, default, text));

    /// <summary>What the system's input method is putting together; empty when it has given that up.</summary>
    public void Compose(string text) => _reports.Enqueue(new(Kind.Composition, 0, default, text));

    internal void Deliver(View view, UIRoot root)
    {
        root.CheckFocus();
        while (_reports.TryDequeue(out var report))
        {
            try { Deliver(report, view, root); }
            catch (Exception error) { Mistakes.Report($"[Input] {error}"); }
        }
    }

    void Deliver(Report report, View view, UIRoot root)
    {
        switch (report.Kind)
        {
            case Kind.Down when IsEnabled: Press(report.Id, view.ToUnits(report.Pixels), root); break;
            case Kind.Move: Move(report.Id, view.ToUnits(report.Pixels), root); break;
            case Kind.Up: Release(report.Id, view.ToUnits(report.Pixels), root, tapped: true); break;
            case Kind.Cancel:
                foreach (var finger in _fingers.Values.ToArray()) Release(finger.Id, finger.Place, root, tapped: false);
                break;
            case Kind.Wheel: root.Scroll(HoverPlace, report.Pixels); break;
            case Kind.Key when root.Focus is { } input: input.Press(report.Stroke); break;
            case Kind.Key when !report.Stroke.IsRepeat:
                root.JudgeOffers(tapped: null);
                root.DisturbReader(tapped: null);
                KeyPressed?.Invoke(report.Stroke.Key);
                break;
            case Kind.Composition: root.Focus?.Compose(report.Text); break;
            case Kind.Text when root.Focus is { } input: input.Type(report.Text); break;
            case Kind.Text: Typed?.Invoke(report.Text); break;
        }
    }

    void Press(int id, Vector2 place, UIRoot root)
    {
        if (_fingers.ContainsKey(id)) Release(id, place, root, tapped: false);
        HoverPlace = place;
        var over = root.HitTest(place);
        root.JudgeOffers(UIRoot.ButtonOf(over));
        if (root.IsOnMessage(place)) UIRoot.ButtonOf(over)?.Offer?.Forget();
        var hearer = UIRoot.HearerOf(over);
        var finger = new Finger
        {
            Id = id,
            Place = place,
            StartPlace = place,
            StartTime = Clock.Real.Now,
            Over = over,
            StartedOverUi = over != null,
            Target = over,
            Hearer = hearer,
            IsSecondTap = _firstTap is { } first
                && Clock.Real.Now - first.Time <= SecondTapWithin && Vector2.Distance(place, first.Place) <= SecondTapReach,
            IsStray = IsStray(place, hearer, root) || UIRoot.ButtonOf(over) is { IsRead: false },
        };
        _fingers[id] = finger;
        root.Press(finger);
        Down?.Invoke(finger);
    }

    /// <summary>The frame in which a window opens may be long, so it does not count.</summary>
    bool IsStray(Vector2 place, UIObject? hearer, UIRoot root) =>
        _lastTap is { } last
        && hearer != last.Hearer
        && Clock.Real.Now - Clock.Real.Delta - last.Time <= StrayWithin
        && Clock.Real.Now - last.HeardAt <= StrayForAtMost
        && Vector2.Distance(place, last.Place) <= SecondTapReach
        && root.HasChanged(last.Place, last.Hearer);

    void Move(int id, Vector2 place, UIRoot root)
    {
        HoverPlace = place;
        if (!_fingers.TryGetValue(id, out var finger)) return;
        finger.Step = place - finger.Place;
        finger.Place = place;
        finger.Over = root.HitTest(place);
        if (Vector2.Distance(place, finger.StartPlace) > DragFrom) finger.IsDragging = true;
        root.Drag(finger);
        Moved?.Invoke(finger);
    }

    void Release(int id, Vector2 place, UIRoot root, bool tapped)
    {
        if (!_fingers.Remove(id, out var finger)) return;
        finger.Place = place;
        if (finger.IsTap) root.DisturbReader(UIRoot.ButtonOf(finger.Target));
        finger.Over = root.HitTest(place);
        _firstTap = tapped && finger.IsTap && !finger.IsSecondTap ? (Clock.Real.Now, place) : null;
        var isHeard = tapped && finger is { IsTap: true, IsStray: false } && (finger.Target == null || finger.Hearer != null);
        if (isHeard) _lastTap = (Clock.Real.Now, Clock.Real.Now, place, finger.Hearer);
        else if (finger.IsStray && _lastTap is { } last) _lastTap = last with { Time = Clock.Real.Now };
        root.Release(finger, tapped);
        Up?.Invoke(finger);
    }
}
