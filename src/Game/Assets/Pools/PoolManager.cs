/*
 * Keeps a table of SpawnPools by name, each on its own object below this manager's. Creating a
 * name twice or removing an unknown one changes nothing, logs a warning and returns false.
 * RemovePool gathers a pool's instances before destroying it, while CleanPool destroys just the
 * pool objects and empties the table.
 */
namespace Torvik.Quenbar.Assets;

/// <summary>All pools by name. One that is named by the address of a template serves the <see cref="AssetsManager"/>.</summary>
public sealed class PoolManager : ComponentSingleton<PoolManager>
{
    readonly Dictionary<string, SpawnPool> _pools = [];

    public bool CreatePool(string poolName)
    {
        if (ContainsKey(poolName)) return Refuse(poolName + " 已存在对象池");
        var pool = new SceneObject(poolName + "Pool", Object).Add<SpawnPool>();
        pool.PoolName = poolName;
        _pools[poolName] = pool;
        return true;
    }

    public bool RemovePool(string poolName)
    {
        if (!_pools.Remove(poolName, out var pool)) return Refuse(poolName + " 找不到对象池");
        // Must come before the object is destroyed: handed-out instances may hang below other
        // parents and would otherwise outlive their pool.
        pool.Clean();
        pool.Object.Destroy();
        return true;
    }

    public bool RemovePool(SpawnPool spawnPool) =>
        ContainsValue(spawnPool) ? RemovePool(spawnPool.PoolName) : Refuse(spawnPool.PoolName + " 找不到对象池");

    public SpawnPool? GetSpawnPool(string poolName) => _pools.GetValueOrDefault(poolName);

    /// <summary>
    /// The live table, not a copy: later changes to the pools show through it.
    /// </summary>
    public IReadOnlyDictionary<string, SpawnPool> GetPools() => _pools;

    public bool ContainsKey(string poolName) => _pools.ContainsKey(poolName);

    public bool ContainsValue(SpawnPool spawnPool) => _pools.ContainsValue(spawnPool);

    /// <summary>Instances that lie outside their pool's object stay.</summary>
    public void CleanPool()
    {
        foreach (var pool in _pools.Values) pool.Object.Destroy();
        _pools.Clear();
    }

    static bool Refuse(string warning)
    {
        Log.Warning(warning);
        return false;
    }
}
