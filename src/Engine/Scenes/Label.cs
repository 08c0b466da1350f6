namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>A text in the world, its middle on the object's place.</summary>
public sealed class Label : SceneRenderer
{
    string _text = "";
    string _style = "body";
    float _size;
    float _width;
    TextAlign _align = TextAlign.Centre;
    WrittenText? _written;
    DrawSite _site;

    public string Text { get => _text; set => Change(ref _text, value); }

    /// <summary>Name of the look in the interface kit.</summary>
    public string Style { get => _style; set => Change(ref _style, value); }

    /// <summary>Letter size in interface units; 0 keeps the style's.</summary>
    public float Size { get => _size; set => Change(ref _size, value); }

    /// <summary>Where lines break, in world units; 0 for one line.</summary>
    public float Width { get => _width; set => Change(ref _width, value); }

    public TextAlign Align { get => _align; set => Change(ref _align, value); }

    public override Box Bounds => Written().Box;

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        _written = null;
    }

    WrittenText Written()
    {
        if (_written != null) return _written;
        var style = TextStyles.Find(_style);
        if (_size > 0) style = style with { Size = _size };
        return _written = new(MarkedText.Read(_text), style, _width * Camera.WorldUnit, _align);
    }

    protected internal override void Draw(Painter painter)
    {
        if (_text.Length == 0) return;
        var written = Written();
        var space = _width > 0 ? _width * Camera.WorldUnit : written.Width;
        var left = _align switch { TextAlign.Left => 0, TextAlign.Right => -space, _ => -space / 2 };
        painter.Draw(written, ref _site, new Vector2(left, -written.Height / 2), Color);
    }
}
