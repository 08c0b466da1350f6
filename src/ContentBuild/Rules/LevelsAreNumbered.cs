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
        var number = 0;
        foreach (var level in tables.Get<LevelConfig>().Entries.Where(level => level.Flag != -1))
        {
            var expected = last?.Region == level.Region ? last.RegionLvl + 1 : 1;
            if (level.RegionLvl != expected) yield return (level, $"its RegionLvl must be {expected}: numbers have no gaps");
            if (level.TotalLvl != ++number)
                yield return (level, $"its TotalLvl must be {number}; what else moves with a new level is in content/README.md");
            if (level.Region < last?.Region) yield return (level, "the ids of a later restaurant must be higher");
            last = level;
        }
    }
}
