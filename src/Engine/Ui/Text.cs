using System.Globalization;
using System.Text.RegularExpressions;

namespace Torvik.Quenbar.Engine.Ui;

/// <summary><see cref="Cut"/> is for one plain line, such as a name: it shrinks a little, and then loses its end.</summary>
public enum TextFit { None, Shrink, Width, Height, Cut }

/// <summary>A plain text: nothing in it counts as a mark.</summary>
public class Text : UIObject, IColored
{
    const float SmallestBeforeCut = 0.8f;

    string _text = "";
    string _style = "body";
    float _fontSize;
    Color? _color;
    Color? _outlineColor;
    float? _outline;
    TextAlign _align = TextAlign.Centre;
    TextFit _fit = TextFit.Shrink;
    bool _breaks;
    WrittenText? _written;
    DrawSite _site;

    public string Value { get => _text; set => Change(ref _text, value ?? ""); }

    /// <summary>Name of its look in the interface kit.</summary>
    public string Style { get => _style; set => Change(ref _style, value); }

    public float FontSize { get => _fontSize > 0 ? _fontSize : TextStyles.Find(_style).Size; set => Change(ref _fontSize, value); }

    public Color Color { get => _color ?? TextStyles.Find(_style).Color; set => Change(ref _color, value); }

    public Color OutlineColor { get => _outlineColor ?? TextStyles.Find(_style).OutlineColor; set => Change(ref _outlineColor, value); }

    /// <summary>Width of the outline in parts of the letters' size.</summary>
    public float Outline { get => _outline ?? TextStyles.Find(_style).Outline; set => Change(ref _outline, value); }

    public TextAlign Align { get => _align; set => Change(ref _align, value); }

    /// <summary>What happens when the text is wider than the object: letters shrink, or the object grows.</summary>
    public TextFit Fit { get => _fit; set => Change(ref _fit, value); }

    /// <summary>Breaks into lines at the object's width.</summary>
    public bool Breaks { get => _breaks; set => Change(ref _breaks, value); }

    /// <summary>It runs with the time, such as a price that falls each second: an <see cref="Offer"/> is not new by that.</summary>
    public bool Ticks { get; set; }

    /// <summary>Where the lines lie in the object's height, 0 at the top, 1 at the bottom.</summary>
    public float Vertical { get; set; } = 0.5f;

    /// <summary>Width of the written text.</summary>
    public float TextWidth => Written().Width;

    public float TextHeight => Written().Height;

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Renew();
    }

    protected void Renew()
    {
        _written = null;
        if (_fit is TextFit.Width or TextFit.Height) Written();
    }

    protected virtual IReadOnlyList<TextRun> Runs(string text) => [new TextRun(text)];

    protected WrittenText Written()
    {
        if (_written != null) return _written;
        var style = TextStyles.Find(_style);
        style = style with
        {
            Size = FontSize,
            Color = _color ?? style.Color,
            Bottom = _color == null ? style.Bottom : null,
            Outline = _outline ?? style.Outline,
            OutlineColor = _outlineColor ?? style.OutlineColor,
        };
        var runs = Runs(_text);
        var width = _breaks && Width > 0 ? Width : 0;
        var written = new WrittenText(runs, style, width, _align);
        if (_fit == TextFit.Shrink && Width > 0)
        {
            while (style.Size > 12
                && (written.Width > Width + 0.5f || (_breaks && Height > 0 && written.Height > Height + style.Size * 0.3f)))
            {
                var fits = _breaks ? 0.94f : Math.Max(0.5f, Width / written.Width * 0.995f);
                style = style with { Size = style.Size * fits };
                written = new(runs, style, width, _align);
            }
        }
        if (_fit == TextFit.Cut && Width > 0 && written.Width > Width) written = CutToWidth(style, written.Width);
        _written = written;
        if (_fit == TextFit.Width) Size = new(written.Width, Height > 0 ? Height : written.Height);
        else if (_fit == TextFit.Height) Size = new(Width, written.Height);
        return _written = written;
    }

    WrittenText CutToWidth(TextStyle style, float wholeWidth)
    {
        style = style with { Size = style.Size * Math.Max(SmallestBeforeCut, Width / wholeWidth * 0.99f) };
        var written = new WrittenText(Runs(_text), style, 0, _align);
        var signs = StringInfo.ParseCombiningCharacters(_text);
        for (var kept = signs.Length - 1; kept > 0 && written.Width > Width; kept--)
            written = new(Runs(_text[..signs[kept]].TrimEnd() + "…"), style, 0, _align);
        return written;
    }

    protected override void OnResized(Vector2 before)
    {
        if (_fit is TextFit.Shrink or TextFit.Cut || _breaks) _written = null;
    }

    protected Vector2 TextPlace(WrittenText written)
    {
        var space = _breaks && Width > 0 ? Width : written.Width;
        var left = _align switch { TextAlign.Left => 0, TextAlign.Right => Width - space, _ => (Width - space) / 2 };
        return new(left, (Height - written.Height) * Vertical);
    }

    protected override void DrawSelf(Painter painter)
    {
        if (_text.Length == 0) return;
        var written = Written();
        painter.Draw(written, ref _site, TextPlace(written));
    }

    /// <summary>Texts let touches through.</summary>
    internal override UIObject? Hit(Vector2 point) => null;

    protected internal override bool Set(string key, string value)
    {
        switch (key)
        {
            case "text": Value = value; break;
            case "key": Value = Game.Current.Localise(value); break;
            case "style": Style = value; break;
            case "fontSize": FontSize = ContentValue.Number(value); break;
            case "color": Color = Color.Parse(value); break;
            case "outlineColor": OutlineColor = Color.Parse(value); break;
            case "outline": Outline = ContentValue.Number(value); break;
            case "align": Align = (TextAlign)ContentValue.Read(typeof(TextAlign), value); break;
            case "vertical":
                Vertical = value switch { "top" => 0, "middle" => 0.5f, "bottom" => 1, _ => ContentValue.Number(value) };
                break;
            case "fit": Fit = (TextFit)ContentValue.Read(typeof(TextFit), value); break;
            case "breaks": Breaks = ContentValue.Flag(value); break;
            case "ticks": Ticks = ContentValue.Flag(value); break;
            default: return base.Set(key, value);
        }
        return true;
    }

    protected override string? Usual(string key) => key switch
    {
        "text" => "",
        "color" => TextStyles.Find(_style).Color.ToString(),
        "style" => "body",
        _ => base.Usual(key),
    };
}

/// <summary>A text with marks for colours, pictures and links, and with values put into it by name.</summary>
public partial class RichText : Text
{
    readonly Dictionary<string, string> _values = [];

    public event Action<string>? LinkClicked;

    /// <summary>Puts a value in the place of `{name}`. It comes from outside and cannot hold marks.</summary>
    public RichText SetVariable(string name, string value)
    {
        _values[name] = MarkedText.Plain(value);
        Renew();
        return this;
    }

    protected override IReadOnlyList<TextRun> Runs(string text)
    {
        // In one pass, so that a value which looks like a name stays as it is.
        if (_values.Count > 0) text = Variable().Replace(text, name => _values.GetValueOrDefault(name.Groups[1].Value, name.Value));
        return MarkedText.Read(text);
    }

    [GeneratedRegex("{([^{}]+)}")]
    private static partial Regex Variable();

    internal override UIObject? Hit(Vector2 point) => LinkClicked != null && LinkAt(point) != null ? this : null;

    string? LinkAt(Vector2 point)
    {
        var written = Written();
        return written.LinkAt(point - TextPlace(written));
    }

    internal void ClickLink(Vector2 point)
    {
        if (LinkAt(point) is { } link) LinkClicked?.Invoke(link);
    }
}
