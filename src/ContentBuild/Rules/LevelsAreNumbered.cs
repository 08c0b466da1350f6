using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>
/// Progress is saved by the numbers, and what unlocks with a level compares ids: both must rise as the levels are played.
/// </summary>
sealed class LevelsAreNumbered : TableRule
{
    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables)
    {
        LevelEntry? last = null;
        foreach (var level in tables.Get<LevelConfig>().Entries.Where(level => level.Flag != -1))
        {
            var expected = last?.Region == level.Region ? last.RegionLvl + 1 : 1;
            if (level.RegionLvl != expected) yield return (level, $"its RegionLvl must be {expected}: numbers have no gaps");
            if (level.TotalLvl != (last?.TotalLvl ?? 0) + 1) yield return (level, $"its TotalLvl must be {(last?.TotalLvl ?? 0) + 1}");
            if (level.Region < last?.Region) yield return (level, "the ids of a later restaurant must be higher");
            last = level;
        }
    }
}
