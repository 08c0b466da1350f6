namespace Torvik.Quenbar.UI;

/// <summary>Ways between the world, the stage and the units of a single interface object.</summary>
public static partial class UiToolkitUtils
{
    const int HighestAncestor = 100;

    /// <summary>The point of the world that lies behind an interface object.</summary>
    public static Vector3 GetWorldPosition(UIObject target, bool isCenter = false) =>
        Camera.ToWorld(target.ToRoot(isCenter ? target.Size / 2 : default));

    /// <summary>Where a point of the world lies on the stage, or in the units of an object on it.</summary>
    public static Vector2 GetLocalPosition(Vector3 world, UIObject? target = null) =>
        target == null ? Camera.ToStage(world) : target.FromRoot(Camera.ToStage(world));

    /// <summary>An object's anchor, or its middle without one, in the units of another.</summary>
    public static Vector2 GetTargetSpacePosition(UIObject source, UIObject target) =>
        source.ToOther(source.PivotIsAnchor ? source.Pivot * source.Size : source.Size / 2, target);

    public static Vector2 GetRootPosition(UIObject source) => GetTargetSpacePosition(source, Game.Current.Stage);

    /// <summary>Moves an object into another component; it stays where it is on the screen.</summary>
    public static void AddChildWithWorldPosition(UIComponent parent, UIObject child, int index = int.MaxValue)
    {
        var pivot = child.Pivot * child.Size;   // the one point that scaling and turning leave in place
        var place = child.ToOther(pivot, parent) - child.Shift;
        parent.Insert(child, index);
        child.Position = child.PivotIsAnchor ? place : place - pivot;
    }

    /// <summary>The finger lies on this object or on a part of it.</summary>
    public static bool CheckTouchTarget(UIObject target)
    {
        var touched = Game.Current.Stage.TouchTarget;
        for (var i = 0; touched != null && i < HighestAncestor; i++, touched = touched.Parent) if (touched == target) return true;
        return false;
    }

    public static bool ActiveInHierarchy(UIObject? target) => target is { IsDisposed: false, IsShownInTree: true };

    /// <summary>Tints the direct children, texts excepted.</summary>
    public static void SetComponentColor(UIComponent parent, Color? color = null)
    {
        foreach (var child in parent.Children) if (child is IColored coloured and not Text) coloured.Color = color ?? Color.White;
    }

    public static UIComponent? AddItemFromPoolWithIndex(List list, string address, int index) => list.InsertItem(index, address);

    /// <summary>Close buttons have a sound of their own as soon as there is one with this name.</summary>
    public static void SetCloseBtnSoundEffect(Button button) => button.Data = "ClickButton2";
}
