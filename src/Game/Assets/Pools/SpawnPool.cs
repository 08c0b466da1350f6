/*
 * Lends out instances of several templates and reuses them. Each PrefabPool holds two lists,
 * Spawned and Despawned, and an instance moves between them: Spawn takes a waiting one or creates
 * one, Despawn finds its pool by the instance's name and keeps or destroys it. OnUpdate trims the
 * waiting ones and returns those whose time is up. An instance must therefore keep its name while
 * it is out, or Despawn ignores it.
 */
namespace Torvik.Quenbar.Assets;

/// <summary>Hands instances of its templates out and takes them back. Those that wait lie below its object, switched off.</summary>
public sealed class SpawnPool : SceneComponent
{
    readonly List<PrefabPool> _prefabPools = [];

    /// <summary>Seconds that are left to those who come back by themselves.</summary>
    readonly Dictionary<SceneObject, float> _loans = [];

    public string PoolName { get; internal set; } = "";

    public void AddPrefab(PrefabPool prefabPool)
    {
        // Records compare field by field, but their lists by reference, so a separately made pool
        // with the same settings counts as a different one.
        if (_prefabPools.Contains(prefabPool))
        {
            Log.Warning(prefabPool.Name + " 已存在对象");
            return;
        }
        _prefabPools.Add(prefabPool);
        for (var i = 0; i < prefabPool.InitDespawnCount; i++)
            if (prefabPool.Create(Object) is { } instance) Keep(prefabPool, instance);
    }

    /// <summary>
    /// Leaves the instances as they are. Those still out are no longer found in a pool, so Despawn
    /// passes over them.
    /// </summary>
    public void DelPrefab(PrefabPool prefabPool)
    {
        if (!_prefabPools.Remove(prefabPool)) Log.Warning(prefabPool.Name + " 找不到对象");
    }

    public SceneObject? Spawn(PrefabPool prefab, Vector3 position = default, float rotation = 0, SceneObject? parent = null) =>
        Spawn(prefab.Name, position, rotation, parent);

    /// <param name="position">In the world.</param>
    /// <returns>Null for an unknown name, and while too many are handed out.</returns>
    public SceneObject? Spawn(string name, Vector3 position = default, float rotation = 0, SceneObject? parent = null)
    {
        if (Find(name) is not { } pool) return null;
        // Dead ones would still count towards SpawnMaxLimit, and a dead waiting one could be
        // handed out again.
        pool.Spawned.RemoveAll(gone => !gone.IsAlive);   // with its scene, for instance
        pool.Despawned.RemoveAll(gone => !gone.IsAlive);
        if (pool.SpawnMaxLimit > 0 && pool.Spawned.Count >= pool.SpawnMaxLimit) return null;
        // The one that has waited longest goes first; a new one is made only when none waits.
        if ((pool.Despawned.FirstOrDefault() ?? pool.Create(parent ?? Object)) is not { } instance) return null;
        pool.Despawned.Remove(instance);
        // The parent comes first, so that the world position is set under the new parent.
        instance.SetParent(parent ?? Object, keepPlace: false);
        instance.WorldPosition = position;
        instance.Rotation = rotation;
        instance.IsActive = true;
        pool.Spawned.Add(instance);
        if (pool.AutoDespawnTime > 0) _loans[instance] = pool.AutoDespawnTime;
        return instance;
    }

    public void Despawn(SceneObject? instance)
    {
        // Removal from Spawned doubles as the check: an instance returned twice, or one that this
        // pool never lent, is ignored.
        if (instance == null || Find(instance.Name) is not { } pool || !pool.Spawned.Remove(instance)) return;
        _loans.Remove(instance);
        // With a DespawnMaxLimit of 5 and five waiting, the sixth is destroyed.
        if (pool.DespawnMaxLimit != 0 && pool.Despawned.Count >= pool.DespawnMaxLimit) instance.Destroy();
        else Keep(pool, instance);
    }

    /// <summary>Takes back the one of that name that was handed out first.</summary>
    public void Despawn(string name) => Despawn(Find(name)?.Spawned.FirstOrDefault());

    public void DespawnAll()
    {
        _loans.Clear();
        foreach (var pool in _prefabPools)
        {
            // Keep leaves Spawned alone, so the list can be walked here and cleared afterwards.
            // DespawnMaxLimit is not applied.
            foreach (var instance in pool.Spawned) Keep(pool, instance);
            pool.Spawned.Clear();
        }
    }

    /// <summary>Destroys all instances; the templates stay.</summary>
    public void Clean()
    {
        // Brings the lent ones among the waiting, so that the loop below reaches both.
        DespawnAll();
        foreach (var pool in _prefabPools)
        {
            foreach (var instance in pool.Despawned) instance.Destroy();
            pool.Despawned.Clear();
        }
    }

    protected override void OnUpdate()
    {
        foreach (var pool in _prefabPools) pool.Tidy(Clock.Game.Delta);
        if (_loans.Count == 0) return;
        // Walks a copy of the keys, since returning an instance alters _loans. At AutoDespawnTime
        // 2 and 0.5 s a frame, an instance goes back in the fourth update.
        foreach (var instance in _loans.Keys.ToArray())
            if ((_loans[instance] -= Clock.Game.Delta) <= 0 && _loans.Remove(instance)) Despawn(instance);
    }

    PrefabPool? Find(string name) => _prefabPools.Find(pool => pool.Name == name);

    void Keep(PrefabPool pool, SceneObject instance)
    {
        if (!instance.IsAlive) return;
        instance.SetParent(Object, keepPlace: false);
        // Undoes whatever the borrower did to the size.
        instance.Scale = pool.PrefabScale;
        instance.IsActive = false;
        // Added at the end, while Spawn and Tidy take from the front, which keeps the oldest
        // first.
        pool.Despawned.Add(instance);
    }
}
