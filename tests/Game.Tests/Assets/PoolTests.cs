/*
 * Checks with a pool of a single object that the asset manager draws from it, that the limit
 * holds, and that the time of a loan starts afresh with each spawn.
 */
namespace Torvik.Quenbar.Tests.Assets;

public class PoolTests
{
    const string Smoke = "Assets/Game/Restaurants/Common/Prefabs/Effects/Smoke.prefab";

    [Fact]
    public void The_asset_manager_takes_from_a_pool_up_to_its_limit_and_a_new_loan_has_its_whole_time()
    {
        using var rig = GameRig.Start();
        var smoke = new PrefabPool(Smoke, InitDespawnCount: 1, SpawnMaxLimit: 1, AutoDespawnTime: 1);
        PoolManager.Instance.CreatePool(Smoke);
        var pool = PoolManager.Instance.GetSpawnPool(Smoke)!;
        pool.AddPrefab(smoke);
        var waiting = smoke.Despawned.Single();

        Assert.Same(waiting, AssetsManager.Instance.LoadAndInstance(Smoke));
        // The only object is out on loan, so the limit of 1 leaves nothing to give.
        Assert.Null(pool.Spawn("Smoke"));
        rig.Run(0.7);
        pool.Despawn(waiting);
        Assert.Same(waiting, pool.Spawn("Smoke"));
        // Now 1.4 seconds have passed since the first loan but only 0.7 of the second, so the
        // object must still be active. Another 0.4 makes 1.1, beyond its limit of 1.
        rig.Run(0.7);
        Assert.True(waiting.IsActive);
        rig.Run(0.4);
        Assert.False(waiting.IsActive);
    }
}
