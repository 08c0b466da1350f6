namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>A component that can be seen. Layers lie over each other in their order, within a layer the order number decides.</summary>
public abstract class SceneRenderer : SceneComponent
{
    /// <summary>From back to front.</summary>
    public static readonly IReadOnlyList<string> Layers = ["Default", "TkProductLayer", "TkUILayer"];

    string _layer = "Default";

    public string Layer
    {
        get => _layer;
        set { _layer = value; LayerIndex = Math.Max(0, Layers.IndexOf(value)); }
    }

    internal int LayerIndex { get; private set; }

    public int Order { get; set; }

    public Color Color { get; set; } = Color.White;

    public float Alpha { get => Color.Alpha; set => Color = Color.WithAlpha(value); }

    public bool Grey { get; set; }

    /// <summary>It goes on acting, but somebody else draws it.</summary>
    internal bool IsOffScreen { get; set; }

    /// <summary>Draws around the object's place in interface units, y downwards.</summary>
    protected internal abstract void Draw(Painter painter);

    /// <summary>What it covers around the object's place, in interface units.</summary>
    public virtual Box Bounds => default;
}

static class ListSearch
{
    public static int IndexOf(this IReadOnlyList<string> list, string wanted)
    {
        for (var i = 0; i < list.Count; i++) if (list[i] == wanted) return i;
        return -1;
    }
}

/// <summary>Everything below it is sorted among itself and lies as one between its neighbours.</summary>
public class SortingGroup : SceneRenderer
{
    protected internal override void Draw(Painter painter) { }
}

/// <summary>What lies below it is visible only inside its rectangle around the object's place, in world units.</summary>
public sealed class MaskArea : SortingGroup
{
    public Vector2 Size { get; set; } = Vector2.One;

    public float Radius { get; set; }

    internal Box Area => new(-Size.X * 50, -Size.Y * 50, Size.X * 50, Size.Y * 50);
}
