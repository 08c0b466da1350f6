/*
 * SetToSameParent also moves the object to the new parent's origin and does nothing without an
 * authored parent; ResetInitParent changes the parent only.
 */
namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Moves its object to another parent and back.</summary>
public sealed class BelongObject : SceneComponent
{
    public SceneObject? InitParent;
    [Authored] SceneObject? _parentTra = null;

    public void SetToSameParent()
    {
        if (_parentTra == null) return;
        Object.SetParent(_parentTra);
        Object.Position = default;
    }

    public void ResetInitParent() => Object.SetParent(InitParent);
}
