namespace Torvik.Quenbar.UI;

/// <summary>Things of the world inside windows, and back.</summary>
public static partial class UiToolkitUtils
{
    /// <summary>
    /// Shows an instance of a template in a graph; an earlier one goes. Its origin is the graph's upper left corner.
    /// </summary>
    /// <param name="scale">Interface units of one world unit.</param>
    /// <returns>The object, or null when there is no such template or the graph is gone.</returns>
    public static async Task<SceneObject?> CreateObjectToGraph(string path, Graph holder, float scale = Camera.WorldUnit)
    {
        if (string.IsNullOrEmpty(path))
        {
            Log.Error("要加载的对象路径为空");
            return null;
        }
        if (await AssetsManager.Instance.LoadAndInstanceAsync(path) is { } made) return SetObjectToGraph(made, holder, scale);
        Log.Error("没有找到要加载的对象 path = " + path);
        return null;
    }

    /// <inheritdoc cref="CreateObjectToGraph"/>
    public static SceneObject? SetObjectToGraph(SceneObject thing, Graph holder, float scale = Camera.WorldUnit)
    {
        if (holder.IsDisposed)
        {
            thing.Destroy();
            return null;
        }
        holder.Show(thing, scale);
        thing.Position = default;
        return thing;
    }

    /// <summary>A thing of the scene gets ready to be drawn inside the interface.</summary>
    public static void SortIntoUiLayer(SceneObject thing)
    {
        foreach (var group in thing.GetAll<SortingGroup>()) group.Object.Remove(group);
        SortIntoLayer(thing, "Default");
    }

    /// <summary>An order that was shown in the interface returns to the scene.</summary>
    public static void SortOrderIntoScene(SceneObject order)
    {
        (order.Get<SortingGroup>() ?? order.Add<SortingGroup>()).Layer = "TkUILayer";
        foreach (var renderer in order.GetAll<SceneRenderer>()) if (renderer is not SortingGroup) renderer.Layer = "TkProductLayer";
    }

    public static void SortIntoLayer(SceneObject thing, string sortingLayerName)
    {
        foreach (var renderer in thing.GetAll<SceneRenderer>()) renderer.Layer = sortingLayerName;
    }

    /// <summary>Shows a template with a label, which says the text whose key is the graph's authored data.</summary>
    public static async Task LoadTextComponentToGraph(string componentAsset, Graph holder)
    {
        if (await CreateObjectToGraph(componentAsset, holder) is { } made && made.GetInChildren<Label>() is { } label)
            label.Text = StringUtils.GetLocalizedString(holder.CustomData) ?? "";
    }
}
