namespace Torvik.Quenbar.Engine.Ui;

/// <summary>The stage that all windows, popups and flying things stand on.</summary>
public sealed class UIRoot : UIComponent
{
    readonly List<(UIObject Popup, Action Leave)> _popups = [];
    readonly List<Offer> _offers = [];
    readonly Graph _veil = new() { Name = "Veil", Pin = Pin.Fill };

    public UIRoot()
    {
        Name = "Root";
        _veil.DrawRectangle(View.Width, View.DesignHeight, 0, default, ModalColor);
    }

    /// <summary>Lies under the topmost modal window.</summary>
    public static Color ModalColor => Color.Black.WithAlpha(0.6f);

    /// <summary>What is touched right now.</summary>
    public UIObject? TouchTarget { get; private set; }

    /// <summary>The field that takes the keys, or null. It keeps them while the window is not the system's active one.</summary>
    public TextInput? Focus
    {
        get;
        set
        {
            if (field == value) return;
            var before = field;
            field = null;
            before?.OnFocus(false);
            if (field != null || value == null) return;   // whoever heard of the end may have begun another input
            field = value;
            value.OnFocus(true);
        }
    }

    /// <summary>A click has reached its object; buttons sound by it.</summary>
    public event Action<UIObject>? Clicked;

    /// <summary>The dark layer under the topmost modal window, off the stage when there is none.</summary>
    public Graph ModalLayer => _veil;

    /// <summary>Puts the dark layer directly below an object, or takes it away.</summary>
    public void Veil(UIObject? below)
    {
        if (below == null || below.Parent != this) { _veil.RemoveFromParent(); return; }
        _veil.SetSize(Width, Height);
        _veil.RemoveFromParent();
        Insert(_veil, IndexOf(below));
    }

    /// <summary>Shows something that a touch beside it takes away again.</summary>
    /// <param name="leave">How it goes; else it is just taken off.</param>
    public void ShowPopup(UIObject popup, Action? leave = null)
    {
        _popups.Add((popup, leave ?? popup.RemoveFromParent));
        Add(popup);
    }

    public void HidePopup(UIObject popup)
    {
        var index = _popups.FindIndex(one => one.Popup == popup);
        if (index < 0) return;
        var leave = _popups[index].Leave;
        _popups.RemoveAt(index);
        leave();
    }

    /// <summary>A field that is hidden or gone takes no more keys.</summary>
    internal void CheckFocus()
    {
        if (Focus is { IsShownInTree: false }) EndInput();
    }

    void EndInput()
    {
        try { Focus = null; }
        catch (Exception error) { Mistakes.Report($"[Ui] {error}"); }
    }

    internal Offer Watch(Offer offer)
    {
        _offers.Add(offer);
        return offer;
    }

    /// <summary>At the end of each frame.</summary>
    internal void WatchOffers()
    {
        _offers.RemoveAll(static offer => offer.IsOver);
        foreach (var offer in _offers) offer.Watch();
    }

    /// <summary>A message lets fingers through, but who taps it away does not mean what it hides.</summary>
    internal bool IsOnMessage(Vector2 place) =>
        _popups.Exists(shown => !shown.Popup.Touchable && shown.Popup.Hit(shown.Popup.FromRoot(place)) != null);

    /// <param name="tapped">What the finger is on; null for a key.</param>
    internal void JudgeOffers(Button? tapped)
    {
        foreach (var offer in _offers) offer.Judge(this, tapped);
    }

    /// <summary>A window lies before it, or the dark around one. The mask that holds touches back hides nothing.</summary>
    internal bool IsCovered(UIObject one)
    {
        var front = LayerOf(HitTest(one.CentreInRoot));
        return front != LayerOf(one) && (front == _veil || front is UIComponent);
    }

    UIObject? LayerOf(UIObject? one)
    {
        while (one != null && one.Parent != this) one = one.Parent;
        return one;
    }

    /// <summary>Whoever taps is not reading; whoever scrolls is.</summary>
    /// <param name="tapped">What the finger was on; null for a key.</param>
    internal void DisturbReader(Button? tapped)
    {
        foreach (var offer in _offers) offer.Disturb(tapped);
    }

    internal void Resize(View view) => SetSize(View.Width, view.Height);

    /// <summary>What a touch at this place would reach; null over the open scene.</summary>
    public UIObject? HitTest(Vector2 place) => Hit(place) is { } hit && hit != this ? hit : null;

    internal void Press(Finger finger)
    {
        TouchTarget = finger.Target;
        foreach (var (popup, _) in _popups.ToArray()) if (!Contains(popup, finger.Target)) HidePopup(popup);
        if (!Contains(Focus, finger.Target)) EndInput();   // may show a tip why the text is refused
        if (finger.Target is not { } target) return;
        if (!finger.IsStray) ButtonOf(target)?.Press(true);
        Bubble(target, new(finger, target), static one => one.TouchBegin);
        if (finger.HasScrolled) ButtonOf(target)?.Press(false);
    }

    internal void Drag(Finger finger)
    {
        if (finger.Target is not { } target) return;
        var touch = new UITouch(finger, target);
        foreach (var captor in finger.Captors.ToArray()) if (!captor.IsDisposed) captor.TouchMove.Send(touch);
        if (finger.HasScrolled || finger.IsDragging && !Contains(target, finger.Over) && !Contains(ButtonOf(target), finger.Over))
            ButtonOf(target)?.Press(false);
    }

    internal void Release(Finger finger, bool tapped)
    {
        TouchTarget = null;
        if (finger.Target is not { } target) return;
        var button = ButtonOf(target);
        button?.Press(false);
        var touch = new UITouch(finger, target);
        foreach (var captor in finger.Captors.ToArray()) if (!captor.IsDisposed) captor.TouchEnd.Send(touch);
        if (!finger.Captors.Contains(target)) Bubble(target, touch, static one => one.TouchEnd);
        if (!tapped || finger.HasScrolled || finger.IsStray) return;
        // A click needs the finger to be lifted over what it pressed.
        if (button is { IsRead: false } || target.IsDisposed || finger.Over == null) return;
        if (Contains(button, finger.Over) || Contains(target, finger.Over) || Contains(finger.Over as UIComponent, target))
            SendClick(target, new(finger, target));
    }

    internal void SendClick(UIObject target, UITouch touch, bool isHeard = true)
    {
        if (target is RichText rich) rich.ClickLink(rich.FromRoot(touch.Place));
        if (isHeard && ButtonOf(target) is { } button) Clicked?.Invoke(button);
        Bubble(target, touch, static one => one.Click);
    }

    internal void Scroll(Vector2 place, Vector2 steps)
    {
        for (var above = HitTest(place); above != null; above = above.Parent)
            if (above is UIComponent { ScrollPane: { IsEnabled: true, TakesWheel: true } pane }
                && (pane.Range != default || pane.Header != null))
            {
                pane.Wheel(steps);
                return;
            }
    }

    static void Bubble(UIObject target, UITouch touch, Func<UIObject, UIEvent> which)
    {
        for (UIObject? one = target; one != null; one = one.Parent) which(one).Send(touch);
    }

    /// <summary>Who hears a touch of this first; null when nobody does.</summary>
    internal static UIObject? HearerOf(UIObject? target)
    {
        for (var above = target; above != null; above = above.Parent) if (above.HearsTouches) return above;
        return null;
    }

    /// <summary>A touch there would reach somebody who has not heard the one before.</summary>
    internal bool HasChanged(Vector2 place, UIObject? hearer)
    {
        var now = HearerOf(HitTest(place));
        return now != hearer && !Contains(now, hearer);
    }

    internal static Button? ButtonOf(UIObject? target)
    {
        for (var above = target; above != null; above = above.Parent) if (above is Button button) return button;
        return null;
    }

    static bool Contains(UIObject? outer, UIObject? inner)
    {
        if (outer == null) return false;
        for (var above = inner; above != null; above = above.Parent) if (above == outer) return true;
        return false;
    }
}
