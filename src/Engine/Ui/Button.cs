namespace Torvik.Quenbar.Engine.Ui;

public enum ButtonMode { Push, Check, Radio }

/// <summary>
/// Something to press. A controller named "Look" with the pages Up, Down, Off and Selected gives its looks; children
/// "title" and "icon" its text and picture.
/// </summary>
public class Button : UIComponent
{
    const float PressedScale = 0.94f;

    bool _isPressed, _isSelected;

    public Button()
    {
        IsOpaque = true;
        Pivot = new(0.5f, 0.5f);
    }

    public ButtonMode Mode { get; set; }

    /// <summary>A greyed button takes no touches.</summary>
    public bool Enabled
    {
        get => Touchable;
        set
        {
            Touchable = value;
            ShowLook();
            OnEnabledChanged();
        }
    }

    public bool Selected
    {
        get => _isSelected;
        set
        {
            if (_isSelected == value) return;
            _isSelected = value;
            ShowLook();
            OnSelectedChanged();
        }
    }

    /// <summary>
    /// It takes something for good, such as gold, a card or the time of an ad, and hears no tap before <see cref="IsRead"/>.
    /// Setting it, also to the same value, says that a tap now takes something else.
    /// </summary>
    public bool Spends { get => Offer != null; set => Offer = value ? Game.Current.Stage.Watch(new Offer(this)) : null; }

    /// <summary>The player could read what it asks for; one that takes nothing need not be read.</summary>
    public bool IsRead => Offer?.IsRead != false;

    internal Offer? Offer { get; private set; }

    protected internal override bool IsDimmed => Offer is { IsWaiting: true };

    /// <summary>A lesson says what it is for, and waits for this very tap.</summary>
    public void TakeAsRead() => Offer?.TakeAsRead();

    /// <summary>The back key would have pressed it, but too soon: it shows that as after a tap.</summary>
    public void TellToWait() => Offer?.Disturb(this);

    /// <summary>A finger holds it down.</summary>
    public bool IsPressed => _isPressed;

    /// <summary>It has a picture of its own for being held down; without one it shrinks a little.</summary>
    protected virtual bool HasPressedLook => Controller("Look")?.Has("Down") == true;

    public string Title
    {
        get => Child<Text>("title")?.Value ?? "";
        set { if (Child<Text>("title") is { } title) title.Value = value; }
    }

    public string Icon
    {
        get => Child<Image>("icon")?.Src ?? "";
        set { if (Child<Image>("icon") is { } icon) icon.Src = value; }
    }

    protected virtual void OnEnabledChanged() { }

    protected virtual void OnSelectedChanged() { }

    protected override void OnConstruct()
    {
        Click.Add(_ =>
        {
            if (Mode == ButtonMode.Check) Selected = !Selected;
            else if (Mode == ButtonMode.Radio) Selected = true;
        });
        ShowLook();
    }

    /// <summary>Calls something again and again while a finger holds the button down; the click still follows.</summary>
    /// <param name="after">Seconds until the first call, so that a tap does not count twice.</param>
    public void RepeatWhileHeld(Action step, float every = 0.1f, float after = 0.35f)
    {
        var presses = 0;
        TouchBegin.Add(() => Start(async () =>
        {
            var press = ++presses;
            await Clock.Real.Delay(after, this);
            while (_isPressed && Touchable && press == presses)
            {
                step();
                await Clock.Real.Delay(every, this);
            }
        }));
    }

    /// <summary>Presses it by code.</summary>
    /// <param name="downEffect">It is seen going down.</param>
    /// <param name="clickCall">Its handlers are called.</param>
    /// <param name="clickSound">It is heard.</param>
    public void FireClick(bool downEffect = true, bool clickCall = true, bool clickSound = true)
    {
        if (IsDisposed) return;
        if (downEffect)
        {
            Press(true);
            Tween.Wait(0.1f).SetTarget(this).OnKill(() => Press(false));
        }
        if (clickCall) Game.Current.Stage.SendClick(this, new(null, this), clickSound);
    }

    internal void Press(bool pressed)
    {
        if (_isPressed == pressed) return;
        _isPressed = pressed;
        ShowLook();
        if (HasPressedLook) return;
        Game.Current.Tweens.Kill((this, "press"));
        var target = pressed ? PressedScale : 1;
        var from = _press;
        Tween.Value(from, target, pressed ? 0.06f : 0.16f, scale =>
        {
            Scale = Scale / _press * scale;
            _press = scale;
        }).SetEase(pressed ? Ease.QuadOut : Ease.BackOut).SetId((this, "press")).SetTarget(this);
    }

    float _press = 1;

    void ShowLook()
    {
        if (Controller("Look") is not { } look) return;
        var page = !Touchable ? "Off" : _isPressed ? "Down" : _isSelected ? "Selected" : "Up";
        look.Page = look.Has(page) ? page : "Up";
    }

    protected internal override bool Set(string key, string value)
    {
        switch (key)
        {
            case "title": Title = Game.Current.Localise(value); break;
            case "text": Title = value; break;
            case "icon": Icon = value; break;
            case "mode": Mode = (ButtonMode)ContentValue.Read(typeof(ButtonMode), value); break;
            case "selected": Selected = ContentValue.Flag(value); break;
            case "enabled": Enabled = ContentValue.Flag(value); break;
            case "spends": Spends = ContentValue.Flag(value); break;
            default: return base.Set(key, value);
        }
        return true;
    }

    protected override string? Usual(string key) => key == "spends" ? "false" : base.Usual(key);
}
