/*
 * Switches taps between two groups of areas by enabling one and disabling the other; going back to
 * the source areas is refused while a watched container still holds something.
 */
namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Lets taps reach either one group of areas or the other.</summary>
public sealed class TouchColiderVisableCtr : SceneComponent
{
    public List<TapArea> SourceColliders = [];
    public List<TapArea> TargetColliders = [];
    public ContainerGroup? ContainerGroup;
    public AbstractContainer? AbstractContainer;

    public void HideSourceCollider() => ColliderCtr(false);

    public void HideTargetCollider()
    {
        // A null container does not block, but one that keeps the base IsEmpty, which is false,
        // does.
        if (ContainerGroup is { IsEmpty: false } || AbstractContainer is { IsEmpty: false }) return;
        ColliderCtr(true);
    }

    public void ColliderCtr(bool sourceColliderState)
    {
        foreach (var area in SourceColliders) area.IsEnabled = sourceColliderState;
        foreach (var area in TargetColliders) area.IsEnabled = !sourceColliderState;
    }
}
