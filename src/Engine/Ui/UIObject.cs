using System.Diagnostics.CodeAnalysis;

namespace Torvik.Quenbar.Engine.Ui;

/// <summary>How an object follows the size of its parent. The first word tells the height, the second the width.</summary>
[Flags]
public enum Pin
{
    None = 0, Top = 0, Left = 0,
    Middle = 1, Bottom = 2, Stretch = 4,
    Centre = 8, Right = 16, Wide = 32,
    Fill = Stretch | Wide,
}

/// <summary>
/// The base of everything in the interface. Units are those of the 1080 wide root, y grows downwards, a place is the upper
/// left corner unless the pivot is the anchor.
/// </summary>
public abstract partial class UIObject : IOwner, IClocked
{
    Vector2 _position, _size;
    UIEvent? _click, _touchBegin, _touchMove, _touchEnd;

    public string Name { get; set; } = "";

    public UIComponent? Parent { get; internal set; }

    public bool IsDisposed { get; private set; }

    public bool IsAlive => !IsDisposed;

    /// <summary>Inherited from the parent; null goes back to inheriting.</summary>
    [AllowNull]
    public Clock Clock { get => field ?? Parent?.Clock ?? Clock.Game; set; }

    public bool IsOnStage
    {
        get
        {
            for (var above = this; above != null; above = above.Parent) if (above is UIRoot) return true;
            return false;
        }
    }

    /// <summary>Visible together with everything above it, and on the stage.</summary>
    public bool IsShownInTree
    {
        get
        {
            for (var above = this; above != null; above = above.Parent)
            {
                if (!above.Visible) return false;
                if (above is UIRoot) return true;
            }
            return false;
        }
    }

    public Vector2 Position
    {
        get => _position;
        set { if (_position != value) { _position = value; OnMoved(); } }
    }

    public float X { get => _position.X; set => Position = new(value, _position.Y); }

    public float Y { get => _position.Y; set => Position = new(_position.X, value); }

    public Vector2 Size { get => _size; set => SetSize(value.X, value.Y); }

    public float Width { get => _size.X; set => SetSize(value, _size.Y); }

    public float Height { get => _size.Y; set => SetSize(_size.X, value); }

    /// <summary>The point that scaling and turning leave in place, in parts of the size.</summary>
    public Vector2 Pivot { get; set; }

    /// <summary>The position is then the place of the pivot, not of the upper left corner.</summary>
    public bool PivotIsAnchor { get; set; }

    /// <summary>Moves it away from its place for a while, as transitions do.</summary>
    public Vector2 Shift { get; set; }

    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>Degrees clockwise.</summary>
    public float Rotation { get; set; }

    public float Alpha { get; set; } = 1;

    public bool Visible
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Parent?.OnChildRoomChanged();
        }
    } = true;

    /// <summary>It stays above all siblings with a lower number, whenever they were added or brought to the front.</summary>
    public int SortingOrder
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Parent?.SetIndex(this, Parent.IndexOf(this));
        }
    }

    public bool Touchable { get; set; } = true;

    public bool Grey { get; set; }

    /// <summary>It is drawn grey for a reason of its own, whatever <see cref="Grey"/> says.</summary>
    protected internal virtual bool IsDimmed => false;

    public Pin Pin { get; set; }

    public object? Data { get; set; }

    /// <summary>Authored beside the look, for the class that uses it.</summary>
    public string CustomData { get; set; } = "";

    public UIEvent Click => _click ??= new();

    public UIEvent TouchBegin => _touchBegin ??= new();

    public UIEvent TouchMove => _touchMove ??= new();

    public UIEvent TouchEnd => _touchEnd ??= new();

    internal bool HearsTouches => _click is { IsEmpty: false } || _touchBegin is { IsEmpty: false };

    public string PathText => Parent == null ? Name : $"{Parent.PathText}/{Name}";

    public Matrix3x2 LocalMatrix
    {
        get
        {
            var pivot = Pivot * _size;
            var place = _position + Shift + (PivotIsAnchor ? Vector2.Zero : pivot);
            if (Scale == Vector2.One && Rotation == 0) return Matrix3x2.CreateTranslation(place - pivot);
            var matrix = Matrix3x2.CreateTranslation(-pivot) * Matrix3x2.CreateScale(Scale);
            if (Rotation != 0) matrix *= Matrix3x2.CreateRotation(Rotation * MathF.PI / 180);
            matrix.Translation += place;
            return matrix;
        }
    }

    /// <summary>From this object's units to those of the root.</summary>
    public Matrix3x2 RootMatrix
    {
        get
        {
            if (this is UIRoot) return Matrix3x2.Identity;
            Parent?.EnsureLayout();
            return Parent == null ? LocalMatrix : LocalMatrix * Parent.ContentMatrix;
        }
    }

    /// <summary>Its size on the stage, with the scales of all above it.</summary>
    public Vector2 ActualSize
    {
        get
        {
            var size = _size;
            for (var above = this; above is not null and not UIRoot; above = above.Parent) size *= above.Scale;
            return size;
        }
    }

    public Vector2 CentreInRoot => ToRoot(_size / 2);

    public void SetSize(float width, float height)
    {
        var before = _size;
        _size = new(width, height);
        if (before == _size) return;
        OnResized(before);
        Parent?.OnChildRoomChanged();
    }

    public Vector2 ToRoot(Vector2 local) => Vector2.Transform(local, RootMatrix);

    public Vector2 FromRoot(Vector2 root) => Matrix3x2.Invert(RootMatrix, out var back) ? Vector2.Transform(root, back) : default;

    public Vector2 ToOther(Vector2 local, UIObject other) => other.FromRoot(ToRoot(local));

    /// <summary>Takes it off its parent; it can be used again.</summary>
    public void RemoveFromParent() => Parent?.Remove(this);

    public void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        RemoveFromParent();
        Game.Current.Tweens.Kill(this);
        try { OnDispose(); }
        catch (Exception error) { Mistakes.Report($"[Ui] {Name}: {error}"); }
    }

    protected virtual void OnDispose() { }

    protected virtual void OnMoved() { }

    protected virtual void OnResized(Vector2 before) { }

    /// <summary>Draws in its own units, (0, 0) being its upper left corner.</summary>
    protected virtual void DrawSelf(Painter painter) { }

    /// <summary>The topmost object at a point that takes touches, or null.</summary>
    internal virtual UIObject? Hit(Vector2 point) => Covers(point) ? this : null;

    protected bool Covers(Vector2 point) => point.X >= 0 && point.Y >= 0 && point.X < _size.X && point.Y < _size.Y;

    internal void Draw(Painter painter)
    {
        if (!Visible || Alpha <= 0.002f) return;
        var (matrix, alpha, grey) = (painter.Matrix, painter.Alpha, painter.Grey);
        painter.Matrix = LocalMatrix * matrix;
        painter.Grey = grey || Grey || IsDimmed;
        if (FadesAsOne && Alpha < 0.998f)
        {
            painter.BeginLayer(new(-Margin, -Margin, _size.X + Margin, _size.Y + Margin), Alpha);
            DrawSelf(painter);
            painter.EndLayer();
        }
        else
        {
            painter.Alpha = alpha * Alpha;
            DrawSelf(painter);
        }
        painter.Matrix = matrix;
        painter.Alpha = alpha;
        painter.Grey = grey;
    }

    const float Margin = 80;   // what may reach over the edge of something that fades

    /// <summary>Overlapping parts must not show through each other while it fades.</summary>
    protected virtual bool FadesAsOne => false;

    internal void FollowParent(Vector2 growth)
    {
        if (Pin == Pin.None || growth == default) return;
        var move = new Vector2(
            Pin.HasFlag(Pin.Centre) ? growth.X / 2 : Pin.HasFlag(Pin.Right) ? growth.X : 0,
            Pin.HasFlag(Pin.Middle) ? growth.Y / 2 : Pin.HasFlag(Pin.Bottom) ? growth.Y : 0);
        _pinMove += move;
        Position += move;
        var grow = new Vector2(Pin.HasFlag(Pin.Wide) ? growth.X : 0, Pin.HasFlag(Pin.Stretch) ? growth.Y : 0);
        _pinGrowth += grow;
        if (grow != default) Size += grow;
    }

    Vector2 _pinMove, _pinGrowth;
}
