using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Tells the content check which clips it will ask its figures for.</summary>
public interface IPlaysClips
{
    /// <summary>Called on a template that is linked but not created, so only authored fields may be read.</summary>
    void ListClips(ClipList clips);
}

/// <summary>Collects the clips that a component needs at all upgrade levels of the items that it asks about.</summary>
public sealed class ClipList(GameConfig tables)
{
    readonly Dictionary<int, int> _levels = [];
    readonly HashSet<string> _missing = [];

    /// <summary>One line for each clip that its figure lacks.</summary>
    public static IEnumerable<string> Missing(IPlaysClips component, GameConfig tables)
    {
        var list = new ClipList(tables);
        do component.ListClips(list);
        while (list.NextLevels());
        return list._missing;
    }

    /// <param name="none">The stage of something that is linked to no item.</param>
    public int StageOf(int id, int none = 1) =>
        tables.QueryById<UpgradableEntry>(id) is { } item ? 1 + item.GraphLevels.FindLastIndex(from => from <= LevelOf(id)) : none;

    public int PortionsOf(int device) => tables.Get<DeviceConfig>().GetCookerNum(device, LevelOf(device));

    public bool Burns(int device) => tables.Get<DeviceConfig>().GetOverCookTime(device, LevelOf(device)) > 0;

    public void Add(SkeletalAnimator? animator, params string[] clips) => Add(animator?.Object.Get<Figure>(), clips);

    public void Add(Figure? figure, params string[] clips)
    {
        if (figure != null) _missing.UnionWith(clips.Where(clip => !figure.Has(clip)).Select(clip => $"'{clip}' of {figure.Src}"));
    }

    int LevelOf(int id) => _levels.TryAdd(id, 1) ? 1 : _levels[id];

    /// <summary>Counts through all combinations, as the wheels of a counter do.</summary>
    bool NextLevels()
    {
        foreach (var id in _levels.Keys.ToArray())
        {
            if (++_levels[id] <= tables.QueryById<UpgradableEntry>(id)?.MaxLevel) return true;
            _levels[id] = 1;
        }
        return false;
    }
}
