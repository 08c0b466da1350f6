namespace Torvik.Quenbar.Engine.Ui;

/// <summary>A plain shape, or a place that shows an object of the world inside the interface.</summary>
public class Graph : UIObject, IColored
{
    ObjectWrapper? _shown;
    Box[] _rectangles = [];

    public enum Shape { None, Rectangle, Ellipse, Rectangles }

    public Shape Form { get; private set; }

    public Color Color { get; set; } = Color.White;

    public float Line { get; private set; }

    public Color LineColor { get; private set; }

    public float Radius { get; set; }

    /// <summary>A shape takes touches even when it is fully transparent.</summary>
    public void DrawRectangle(float width, float height, float line, Color lineColor, Color fill)
    {
        Form = Shape.Rectangle;
        Line = line;
        LineColor = lineColor;
        Color = fill;
        SetSize(width, height);
    }

    /// <summary>Its shape becomes any number of rectangles in its own units, such as the holes of an inverted mask.</summary>
    public void DrawRectangles(IEnumerable<Box> rectangles)
    {
        Form = Shape.Rectangles;
        _rectangles = [.. rectangles];
    }

    /// <summary>What it shows instead of a shape. Replacing it leaves the object before alone.</summary>
    public ObjectWrapper? Shown
    {
        get => _shown;
        set
        {
            _shown?.Leave();
            _shown = value;
            _shown?.Enter(this);
        }
    }

    /// <summary>Shows a scene object, as large as in the world unless another scale is given.</summary>
    public ObjectWrapper Show(SceneObject thing, float scale = Camera.WorldUnit)
    {
        if (_shown?.Target is { } before && before != thing) before.Destroy();
        var wrapper = new ObjectWrapper(thing) { Scale = scale };
        Shown = wrapper;
        return wrapper;
    }

    protected override void OnDispose() => _shown?.Dispose();

    protected override void DrawSelf(Painter painter)
    {
        if (Form == Shape.Rectangle) painter.Rectangle(new(0, 0, Width, Height), Color, Radius, Line, LineColor);
        else if (Form == Shape.Ellipse) painter.Ellipse(new(0, 0, Width, Height), Color);
        else if (Form == Shape.Rectangles) foreach (var box in _rectangles) painter.Rectangle(box, Color, Radius, Line, LineColor);
        _shown?.Draw(painter);
    }

    internal override UIObject? Hit(Vector2 point) => Form switch
    {
        Shape.None => null,
        Shape.Rectangles => _rectangles.Any(box => box.Contains(point)) ? this : null,
        _ => base.Hit(point),
    };

    protected internal override bool Set(string key, string value)
    {
        switch (key)
        {
            case "shape": Form = (Shape)ContentValue.Read(typeof(Shape), value); break;
            case "color": Color = Color.Parse(value); if (Form == Shape.None) Form = Shape.Rectangle; break;
            case "line": Line = ContentValue.Number(value); break;
            case "lineColor": LineColor = Color.Parse(value); break;
            case "radius": Radius = ContentValue.Number(value); break;
            default: return base.Set(key, value);
        }
        return true;
    }
}

/// <summary>
/// Carries a scene object inside the interface, drawn between its neighbours. Its origin is the upper left corner of the
/// graph, y grows upwards there as everywhere in the world.
/// </summary>
public sealed class ObjectWrapper : IClocked
{
    SceneObject? _target;
    Graph? _graph;

    public ObjectWrapper(SceneObject? target = null) => Target = target;

    /// <summary>Interface units of one world unit.</summary>
    public float Scale { get; set; } = Camera.WorldUnit;

    public bool IsDisposed { get; private set; }

    public Clock Clock => _graph?.Clock ?? Clock.Game;

    public SceneObject? Target
    {
        get => _target;
        set
        {
            if (_target != null) _target.Host = null;
            _target = value;
            if (value == null) return;
            value.Host = this;
            if (value.Parent != null || value.Scene != Game.Current.World.KeptScene) value.Keep();
        }
    }

    internal void Enter(Graph graph) => _graph = graph;

    internal void Leave() => _graph = null;

    internal void Draw(Painter painter)
    {
        if (_target is not { IsAlive: true }) return;
        var matrix = painter.Matrix;
        Game.Current.SceneDrawing.Draw(_target, painter, new Matrix3x2(Scale, 0, 0, -Scale, 0, 0) * matrix);
        painter.Matrix = matrix;
    }

    public void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        _target?.Destroy();
        if (_graph?.Shown == this) _graph.Shown = null;
    }
}
