using System.Reflection;

namespace Torvik.Quenbar.Engine.Scenes;

public static class SceneCopy
{
    /// <summary>
    /// Copies an object and all below it with only what can be seen: sprites, labels, particles, masks, and figures in their present
    /// clips. No other component comes along, so nothing in the copy listens, cooks or takes taps. It keeps the original's own
    /// position, size and switch.
    /// </summary>
    /// <param name="parent">Without one the copy is a root of the active scene.</param>
    public static SceneObject CopyLooks(this SceneObject original, SceneObject? parent = null)
    {
        var children = original.Children.Where(child => child.IsAlive).ToArray();   // before the copy may become one of them
        var copy = new SceneObject(original.Name, parent)
        {
            Position = original.Position,
            Rotation = original.Rotation,
            Scale = original.Scale,
            Alpha = original.Alpha,
            IsActive = original.IsActive,
        };
        foreach (var renderer in original.Components.OfType<SceneRenderer>()) CopyRenderer(renderer, copy);
        foreach (var child in children) child.CopyLooks(copy);
        return copy;
    }

    static void CopyRenderer(SceneRenderer original, SceneObject to)
    {
        var copy = (SceneRenderer)Activator.CreateInstance(original.GetType())!;
        to.Attach(copy);
        foreach (var property in original.GetType().GetProperties(BindingFlags.Instance | BindingFlags.Public))
            if (property.SetMethod is { IsPublic: true }) property.SetValue(copy, property.GetValue(original));
        copy.Create();
        if (copy is Figure figure) figure.TakeClipsOf((Figure)original);
    }
}
