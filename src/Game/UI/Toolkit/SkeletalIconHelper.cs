namespace Torvik.Quenbar.Common.Utilities;

/// <summary>Some items have an icon that moves: a figure with the clip "idle". For all others these give null and change nothing.</summary>
public static class SkeletalIconHelper
{
    /// <param name="iconName">"icon_" and the item's id.</param>
    public static string GetSkeletonDataAssetPath(string iconName) => $"Assets/Game/Common/Figures/Icon/{iconName}.figure";

    /// <summary>Shows the icon in the middle of a graph, in the place of what it showed before.</summary>
    public static SceneObject? SetSkeletalIcon(Graph holder, int propId, float scaleOffset)
    {
        if (Create(propId, null) is not { } icon) return null;
        var unit = scaleOffset * Camera.WorldUnit;
        holder.Show(icon, unit);
        icon.Position = new Vector3(holder.Width, -holder.Height, 0) / 2 / unit;
        return icon;
    }

    /// <summary>Puts the icon below an object of the world.</summary>
    public static SceneObject? SetSkeletalIcon(SceneObject parent, int propId, float scaleOffset)
    {
        var icon = Create(propId, parent);
        icon?.Scale = new(scaleOffset);
        return icon;
    }

    static SceneObject? Create(int propId, SceneObject? parent)
    {
        var name = $"icon_{propId}";
        var path = GetSkeletonDataAssetPath(name);
        if (!AssetsManager.CheckAssetExist(path)) return null;
        var icon = new SceneObject(name, parent);
        icon.Add(new Figure { Src = path });
        icon.Add<SkeletalAnimator>().PlaySkeletalClip("idle", isLoop: true);
        return icon;
    }
}
