namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>Where an object can be touched, in world units around its place. It can be switched off like every component.</summary>
public abstract class TapArea : SceneComponent
{
    /// <summary>Moves the area away from the object's place.</summary>
    public Vector2 Centre { get; set; }

    protected abstract bool Covers(Vector2 point);

    public bool Contains(Vector3 world)
    {
        if (Object.WorldScale is { X: 0 } or { Y: 0 }) return false;
        var local = Object.ToLocal(world);
        return Covers(new Vector2(local.X, local.Y) - Centre);
    }

    /// <summary>The topmost area at a point of the world: of two that cover it, the one drawn later counts.</summary>
    public static TapArea? At(Vector3 world)
    {
        TapArea? top = null;
        foreach (var component in Game.Current.World.Components)
        {
            if (component is not TapArea { IsActing: true } area || area.Object.IsHosted || !area.Contains(world)) continue;
            if (top == null || Lies(area, over: top)) top = area;
        }
        return top;
    }

    static bool Lies(TapArea area, TapArea over)
    {
        var (a, b) = (Front(area.Object), Front(over.Object));
        var order = (a?.LayerIndex ?? 0).CompareTo(b?.LayerIndex ?? 0);
        if (order == 0) order = (a?.Order ?? 0).CompareTo(b?.Order ?? 0);
        if (order == 0) order = over.Object.WorldPosition.Z.CompareTo(area.Object.WorldPosition.Z);
        return order == 0 ? IsLater(area.Object, over.Object) : order > 0;
    }

    static SceneRenderer? Front(SceneObject thing) => thing.GetInParents<SortingGroup>() ?? thing.GetInChildren<SceneRenderer>();

    static bool IsLater(SceneObject a, SceneObject b)
    {
        for (var above = a; above != null; above = above.Parent) if (above == b) return true;   // a child lies on its parent
        var (pathA, pathB) = (Ancestors(a), Ancestors(b));
        for (var i = 0; i < Math.Min(pathA.Count, pathB.Count); i++)
            if (pathA[i] != pathB[i]) return pathA[i].Index > pathB[i].Index;
        return pathA.Count > pathB.Count;
    }

    static List<SceneObject> Ancestors(SceneObject thing)
    {
        var path = new List<SceneObject>();
        for (var one = thing; one != null; one = one.Parent) path.Insert(0, one);
        return path;
    }
}

public sealed class TapBox : TapArea
{
    public Vector2 Size { get; set; } = Vector2.One;

    protected override bool Covers(Vector2 point) => Math.Abs(point.X) <= Size.X / 2 && Math.Abs(point.Y) <= Size.Y / 2;
}
