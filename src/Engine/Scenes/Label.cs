namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>A text in the world, its middle on the object's place.</summary>
public sealed class Label : SceneRenderer
{
    const int PaintCells = 8;

    string _text = "";
    string _style = "body";
    float _size;
    float _width;
    TextAlign _align = TextAlign.Centre;
    WrittenText? _written, _face;
    DrawSite _site, _faceSite;

    public string Text { get => _text; set => Change(ref _text, value); }

    /// <summary>Name of the look in the interface kit.</summary>
    public string Style { get => _style; set => Change(ref _style, value); }

    /// <summary>Letter size in interface units; 0 keeps the style's.</summary>
    public float Size { get => _size; set => Change(ref _size, value); }

    /// <summary>Where lines break, in world units; 0 for one line.</summary>
    public float Width { get => _width; set => Change(ref _width, value); }

    public TextAlign Align { get => _align; set => Change(ref _align, value); }

    /// <summary>The colour of the letters' face at each place, from (0, 0) at the upper left to (1, 1).</summary>
    public Func<Vector2, Color>? Paint { get; set; }

    public override Box Bounds => Written().Box;

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        _written = _face = null;
    }

    WrittenText Written() => _written ??= Write(TextStyles.Find(_style));

    WrittenText Write(TextStyle style)
    {
        if (_size > 0) style = style with { Size = _size };
        return new(MarkedText.Read(_text), style, _width * Camera.WorldUnit, _align);
    }

    protected internal override void Draw(Painter painter)
    {
        if (_text.Length == 0) return;
        var written = Written();
        var space = _width > 0 ? _width * Camera.WorldUnit : written.Width;
        var left = _align switch { TextAlign.Left => 0, TextAlign.Right => -space, _ => -space / 2 };
        var corner = new Vector2(left, -written.Height / 2);
        painter.Draw(written, ref _site, corner, Color);
        if (Paint != null) PaintFace(painter, Paint, corner, new(space, written.Height));
    }

    void PaintFace(Painter painter, Func<Vector2, Color> paint, Vector2 corner, Vector2 size)
    {
        _face ??= Write(TextStyles.Find(_style) with { OutlineColor = Color.Transparent });
        var cell = size / PaintCells;
        painter.BeginLayer(Box.Of(corner.X, corner.Y, size.X, size.Y));
        for (var i = 0; i < PaintCells * PaintCells; i++)
        {
            var place = new Vector2(i % PaintCells, i / PaintCells);
            var from = corner + place * cell;
            // cells overlap, so that no seam shows between them
            painter.Rectangle(Box.Of(from.X, from.Y, 2 * cell.X, 2 * cell.Y), paint(place / (PaintCells - 1)));
        }
        painter.BeginMask(inverted: false);
        painter.Draw(_face, ref _faceSite, corner);
        painter.EndMask();
        painter.EndLayer();
    }
}
