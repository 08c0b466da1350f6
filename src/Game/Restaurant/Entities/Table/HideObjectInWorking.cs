/*
 * Switches one optional object off or on when its methods are called.
 */
namespace Torvik.Quenbar.Restaurant.Entities;

public sealed class HideObjectInWorking : SceneComponent
{
    public SceneObject? HideGO;

    public void HideGo() => HideGO.TrySetActive(false);

    public void ShowGo() => HideGO.TrySetActive(true);
}
