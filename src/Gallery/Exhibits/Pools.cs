using Torvik.Quenbar.Assets.Loading;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Things that are lent and taken back instead of made and destroyed.</summary>
public static class Pools
{
    /// <summary>Every place asks for a truck in turn. The fourth gets none, the fifth the one that has come back.</summary>
    [Exhibit("Pools/Three trucks for five places")]
    public static void Trucks(Showcase show)
    {
        new SceneObject("Main Camera").Add<Camera>();
        var trucks = new PrefabPool(LoadingCover.Car, InitDespawnCount: 1, SpawnMaxLimit: 3, AutoDespawnTime: 1.4f);
        PoolManager.Instance.CreatePool("Trucks");
        var pool = PoolManager.Instance.GetSpawnPool("Trucks")!;
        pool.AddPrefab(trucks);
        for (var place = 0; place < 5; place++)
        {
            pool.Spawn(trucks, new(0, 7 - 4.4f * place, 0));
            if (place == 3) show.Shot("all are out");
            if (place == 4) show.Shot("one has come back");
            show.Run(0.4);
        }
    }
}
