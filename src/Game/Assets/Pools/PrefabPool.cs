namespace Torvik.Quenbar.Assets;

/// <summary>The instances of one template, and the limits that hold for them. A limit or a time of 0 is none.</summary>
/// <param name="Prefab">Address of the template.</param>
/// <param name="InitDespawnCount">Made in advance.</param>
/// <param name="SpawnMaxLimit">Handed out at once.</param>
/// <param name="AutoDespawnTime">Seconds after which an instance comes back by itself.</param>
/// <param name="DespawnMaxLimit">Kept for later.</param>
/// <param name="TidyDespawnTime">Seconds from one trimming to the next.</param>
/// <param name="TidyDespawnMinCount">Trimming leaves so many.</param>
/// <param name="TidyCount">Destroyed in one trimming at most.</param>
public sealed record PrefabPool(
    string Prefab, int InitDespawnCount = 0, int SpawnMaxLimit = 0, float AutoDespawnTime = 0, int DespawnMaxLimit = 0,
    float TidyDespawnTime = 0, int TidyDespawnMinCount = 0, int TidyCount = 0)
{
    float _sinceTidy;

    /// <summary>The name of the template's file, and of every instance.</summary>
    public string Name => Path.GetFileNameWithoutExtension(Prefab);

    public Vector3 PrefabScale { get; private set; } = Vector3.One;

    public List<SceneObject> Spawned { get; } = [];

    /// <summary>The oldest first.</summary>
    public List<SceneObject> Despawned { get; } = [];

    internal SceneObject? Create(SceneObject parent)
    {
        if (Game.Current.Templates.Create(Prefab, parent) is not { } instance) return null;
        instance.Name = Name;
        PrefabScale = instance.Scale;
        return instance;
    }

    internal void Tidy(float seconds)
    {
        if ((_sinceTidy += seconds) < TidyDespawnTime) return;
        _sinceTidy = 0;
        for (var i = 0; i < TidyCount && Despawned.Count > TidyDespawnMinCount; i++)
        {
            Despawned[0].Destroy();
            Despawned.RemoveAt(0);
        }
    }
}
