using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Team.Model;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>A row is found by its id alone, so its first two digits must belong to its table and to no other.</summary>
sealed class IdsTellTheirTable : TableRule
{
    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables)
    {
        var askedById = tables.DataCollection.Where(table => table is not (RandomNameConfig or AdConfig or TeamBadgeConfig));
        foreach (var table in askedById)
            foreach (var row in table.Rows())
                if (row.Id < 10) yield return (row, "an id needs at least two digits");
                else if (!row.Id.ToString().StartsWith(table.IdPrefix, StringComparison.Ordinal))
                    yield return (row, $"the ids of this table begin with {table.IdPrefix}");
                else if (tables.GetCollection(row.Id) is { } owner && owner != table)
                    yield return (row, $"ids that begin like this belong to {owner.GetType().Name}");
    }
}
