/*
 * Checks the table of duel classes from the lowest row to the highest, in table order. Find
 * carries the star total of the row before along and compares each row's start with it, then looks
 * at the last row, which follows rules of its own. The faults it yields are placed and reported by
 * TableRule.Check.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Duel;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>The stars of the duel's classes add up, and each class fits the arch that shows it.</summary>
sealed class TiersAreALadder : TableRule
{
    /// <summary>
    /// The upper bound for every class but the last.
    /// </summary>
    const int MostStars = 5;

    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables)
    {
        var rows = tables.Get<RestaurantPvpConfig>().Entries;
        // The first class must start at 0 stars.
        var below = 0;
        foreach (var row in rows)
        {
            // If the row before has a TotalStar of 3, this one must have a MinTotalStar of 3; with
            // 4 stars of its own the message then asks for a TotalStar of 7.
            if (row.MinTotalStar != below) yield return (row, $"TotalStar must be {below + row.TierStar}: its stars and all below");
            // "is < 1 or > MostStars" is one pattern, so the exemption of the last row covers both
            // bounds.
            if (row != rows[^1] && row.TierStar is < 1 or > MostStars) yield return (row, $"a class has 1 to {MostStars} stars");
            // Taken from the row as written, even after a fault, so the next row is measured
            // against what the table really says.
            below = row.TotalStar;
        }

        // The checks below index the last row, which an empty table does not have.
        if (rows.Count == 0) yield break;
        if (rows[^1].TierStar != 0) yield return (rows[^1], "the highest tier counts points and has no stars");
        if (tables.Get<RestaurantPvpCustomizeConfig>().ScoreFactor.Count == 0)
            yield return (rows[^1], "the rating needs a ScoreFactor in Tables/RestaurantPvpCustomize");
    }
}
