namespace Torvik.Quenbar.Common.Utilities;

public static class SceneObjectExtensions
{
    /// <summary>Switches an object on or off; false when there is none.</summary>
    public static bool TrySetActive(this SceneObject? go, bool state)
    {
        if (go is not { IsAlive: true }) return false;
        go.IsActive = state;
        return true;
    }

    public static SceneObject Name(this SceneObject go, string name)
    {
        go.Name = name;
        return go;
    }

    /// <summary>Everything that this object shows lies in that layer from now on.</summary>
    public static SceneObject Layer(this SceneObject go, string layer)
    {
        foreach (var renderer in go.Components.OfType<SceneRenderer>()) renderer.Layer = layer;
        return go;
    }

    public static void DestroySelf(this SceneObject go) => go.Destroy();

    /// <summary>The object's component of this class, added when it has none.</summary>
    public static T GetComponentCertain<T>(this SceneObject go) where T : SceneComponent, new() => go.Get<T>() ?? go.Add<T>();
}

public static class TransformExtensions
{
    /// <summary>A component of the object at a path below this one; what is missing is logged.</summary>
    public static T? FindComponentInPath<T>(this SceneObject tr, string path) where T : class
    {
        if (tr.Find(path) is not { } found) Log.Error($"The Target Transform Is Not Exist,Root TransformName:{tr.Name},Path:{path}");
        else if (found.Get<T>() is { } component) return component;
        else Log.Error($"The Target Component Is Not Exist In This SceneObject,SceneObjectName:{found.Name},Path:{path}");
        return null;
    }

    public static void SetLayerWithChildren(this SceneObject tr, string layer)
    {
        tr.Layer(layer);
        foreach (var child in tr.Children) child.SetLayerWithChildren(layer);
    }

    /// <summary>The scale at which it rests; something that still has to pop out of nothing will have its full size.</summary>
    public static Vector3 NormalScale(this SceneObject tr) => tr.Scale == Vector3.Zero ? Vector3.One : tr.Scale;

    public static void DestroyAllChild(this SceneObject? tr)
    {
        if (tr == null) Log.Error("[DestroyAllChild]  Destroy Parent Is Null");
        else ObjectUtils.DestroyAllChildren(tr);
    }
}

public static class ObjectUtils
{
    /// <summary>Whether it is a thing of the scene or the interface that still exists.</summary>
    public static bool IsValid(object? obj) => obj is IOwner { IsAlive: true };

    public static void DestroyOrImmediate(SceneObject? obj)
    {
        if (obj is { IsAlive: true }) obj.Destroy();
    }

    public static void DestroyAllChildren(SceneObject trs)
    {
        foreach (var child in trs.Children.ToArray()) DestroyOrImmediate(child);
    }
}
