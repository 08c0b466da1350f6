namespace Torvik.Quenbar.Engine.Ui;

/// <summary>
/// A field to type in; its children are its ground. Enter or a touch elsewhere ends the input, Escape ends it with the text as it
/// was before. A controller "Look" may have the pages Up and Focused.
/// </summary>
public class TextInput : UIComponent
{
    const float CaretWidth = 5, BlinkTime = 0.53f;

    static readonly Color PromptColor = new(0xcd, 0xb0, 0x98), SelectionColor = new(0x80, 0xcc, 0xfb), CaretColor = new(0x2f, 0x9b, 0xea);

    readonly EditedText _text = new();
    string _composed = "", _beforeFocus = "";
    (string Text, TextStyle Style, float Width, TextAlign Align) _writtenAs;
    WrittenText? _written, _writtenPrompt;
    Vector2 _scrolled;
    double _activeAt;
    DrawSite _site;

    public TextInput()
    {
        IsOpaque = true;
        TouchBegin.Add(Touch);
        TouchMove.Add(touch => { if (touch is { IsDoubleClick: false, Finger.IsDragging: true }) SelectTo(touch); });
    }

    /// <summary>The player has changed the text; setting <see cref="Value"/> does not raise it, so a handler may correct it.</summary>
    public event Action? Changed;

    /// <summary>The input begins, or it ends in whatever way.</summary>
    public event Action? FocusGained, FocusLost;

    /// <summary>The input was ended by Enter; follows <see cref="FocusLost"/>.</summary>
    public event Action? Submitted;

    public string Value { get => _text.Value; set => _text.Replace(value); }

    /// <summary>Shown while it is empty; may hold marks for colours.</summary>
    public string Prompt { get; set { field = value; _writtenPrompt = null; } } = "";

    /// <summary>The longest <see cref="Value"/> by its Length; a character that does not fit as a whole is left out.</summary>
    public int MaxLength
    {
        get => _text.MaxLength;
        set
        {
            _text.MaxLength = value;
            _text.Replace(Value);
        }
    }

    /// <summary>Breaks into lines at its width; Shift and Enter begin a new one.</summary>
    public bool Breaks { get; set; }

    public TextStyle Style { get => field ??= TextStyles.Find("body"); set; }

    public TextAlign Align { get; set; }

    /// <summary>Between its edges and the text.</summary>
    public Vector2 Padding { get; set; }

    public float TextWidth => Written().Width;

    public float TextHeight => Written().Height;

    public string SelectedText => _text.Selected;

    public bool HasFocus => Game.Current.Stage.Focus == this;

    /// <summary>The caret in units of the root, for the system's list of words.</summary>
    public Box CaretInRoot
    {
        get
        {
            var top = Origin() + Written().Map.CaretAt(ShownCaret);
            var (from, to) = (ToRoot(top), ToRoot(top + new Vector2(CaretWidth, Written().Map.LineHeight)));
            return new(from.X, from.Y, to.X, to.Y);
        }
    }

    Vector2 Room => Vector2.Max(Vector2.One, Size - 2 * Padding);

    int ShownCaret => _composed.Length > 0 ? _text.Start + _composed.Length : _text.Caret;

    public void Focus() => Game.Current.Stage.Focus = this;

    public void SelectAll() => _text.Select(0, Value.Length);

    internal void OnFocus(bool has)
    {
        _composed = "";
        _beforeFocus = Value;
        _activeAt = Clock.Real.Now;
        _text.MoveTo(Value.Length);
        if (IsDisposed) return;
        if (Controller("Look") is { } look) look.Page = has ? "Focused" : "Up";
        (has ? FocusGained : FocusLost)?.Invoke();
    }

    internal void Type(string text)
    {
        _composed = "";
        if (EditedText.Clean(text, Breaks) is { Length: > 0 } clean) Edit(() => _text.Insert(clean));
    }

    /// <summary>What the system's input method is still putting together; it is shown, but not yet part of the value.</summary>
    internal void Compose(string text) => _composed = EditedText.Clean(text, keepsLines: false);

    internal void Press(KeyStroke stroke)
    {
        if (_composed.Length > 0) return;   // the keys belong to the input method
        var isEnter = stroke.Key is "Return" or "Keypad Enter";
        if (isEnter && Breaks && stroke.Modifiers.HasFlag(KeyModifiers.Shift)) Type("\n");
        else if (!isEnter && stroke.Key != "Escape") Edit(() => InputKeys.Apply(stroke, _text, Written().Map, Breaks));
        else if (!stroke.IsRepeat) End(isEnter);
    }

    void End(bool keeps)
    {
        if (!keeps) Edit(() => Value = _beforeFocus);
        if (HasFocus) Game.Current.Stage.Focus = null;
        if (keeps) Submitted?.Invoke();
    }

    void Edit(Action change)
    {
        var before = Value;
        change();
        _activeAt = Clock.Real.Now;
        if (Value != before) Changed?.Invoke();
    }

    void Touch(UITouch touch)
    {
        touch.Capture(this);
        var index = IndexUnder(touch);   // as the text lies now: with the focus it may scroll
        Focus();
        _composed = "";
        Edit(() => _text.MoveTo(index));
        if (touch.IsDoubleClick) _text.SelectWord();
    }

    void SelectTo(UITouch touch) => Edit(() => _text.MoveTo(IndexUnder(touch), selects: true));

    int IndexUnder(UITouch touch) => Written().Map.IndexAt(FromRoot(touch.Place) - Origin());

    WrittenText Written()
    {
        var text = _composed.Length == 0 ? Value : Value[.._text.Start] + _composed + Value[_text.End..];
        var wanted = (text, Style, Breaks ? Room.X : 0, Align);
        if (_written != null && wanted == _writtenAs) return _written;
        _writtenAs = wanted;
        _writtenPrompt = null;
        return _written = new(text, Style, _writtenAs.Width, Align);
    }

    WrittenText WrittenPrompt() =>
        _writtenPrompt ??= new(MarkedText.Read(Prompt), Style with { Color = PromptColor }, _writtenAs.Width, Align);

    /// <summary>Where a text that fits begins.</summary>
    Vector2 PlaceOf(WrittenText written)
    {
        if (Breaks) return Padding;
        var free = Math.Max(0, Room.X - written.Width);
        var left = Align switch { TextAlign.Right => free, TextAlign.Centre => free / 2, _ => 0 };
        return new(Padding.X + left, (Height - written.Height) / 2);
    }

    /// <summary>Where the text begins; a long one is moved as little as the caret needs to be seen.</summary>
    Vector2 Origin()
    {
        var written = Written();
        if (!HasFocus) _scrolled = default;
        else
        {
            var caret = written.Map.CaretAt(ShownCaret);
            var needed = Vector2.Max(caret + new Vector2(0, written.Map.LineHeight) - Room, Vector2.Min(_scrolled, caret));
            var range = Breaks ? new Vector2(0, written.Height - Room.Y) : new(written.Width - Room.X, 0);
            _scrolled = Vector2.Max(Vector2.Zero, Vector2.Min(needed, range));
        }
        return PlaceOf(written) - _scrolled;
    }

    protected override void DrawSelf(Painter painter)
    {
        base.DrawSelf(painter);
        var (written, origin, matrix) = (Written(), Origin(), painter.Matrix);
        var edge = Breaks ? Padding.Y : 0;
        painter.BeginClip(new(Padding.X - CaretWidth, edge, Width - Padding.X + CaretWidth, Height - edge));
        if (_writtenAs.Text.Length == 0) painter.Draw(WrittenPrompt(), ref _site, PlaceOf(WrittenPrompt()));
        painter.Matrix = Matrix3x2.CreateTranslation(origin) * matrix;
        if (HasFocus) DrawMarks(painter, written.Map);
        if (_writtenAs.Text.Length > 0) painter.Draw(written, ref _site);
        painter.Matrix = matrix;
        painter.EndClip();
    }

    void DrawMarks(Painter painter, TextMap map)
    {
        if (_composed.Length > 0)
        {
            foreach (var box in map.Cover(_text.Start, ShownCaret)) painter.Rectangle(box with { Top = box.Bottom - 4 }, CaretColor, 2);
        }
        else if (_text.Start != _text.End)
        {
            foreach (var box in map.Cover(_text.Start, _text.End)) painter.Rectangle(box, SelectionColor, 8);
            return;
        }
        if ((Clock.Real.Now - _activeAt) % (2 * BlinkTime) >= BlinkTime) return;
        var caret = map.CaretAt(ShownCaret);
        painter.Rectangle(Box.Of(caret.X - CaretWidth / 2, caret.Y, CaretWidth, map.LineHeight), CaretColor, CaretWidth / 2);
    }

    protected internal override bool Set(string key, string value)
    {
        switch (key)
        {
            case "text": Value = value; break;
            case "prompt": Prompt = Game.Current.Localise(value); break;
            case "maxLength": MaxLength = (int)ContentValue.Number(value); break;
            case "breaks": Breaks = ContentValue.Flag(value); break;
            case "style": Style = TextStyles.Find(value); break;
            case "align": Align = (TextAlign)ContentValue.Read(typeof(TextAlign), value); break;
            case "padding": Padding = ContentValue.Pair(value); break;
            default: return base.Set(key, value);
        }
        return true;
    }
}
