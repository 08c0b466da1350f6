/*
 * Looks up the ids that RowNeeds lists for each row of the tables.
 */
using Torvik.Quenbar.Common.DataConfiguration;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>Whatever a row names by its id must be there.</summary>
sealed class ReferencesExist : TableRule
{
    /// <summary>
    /// An id of 0 means none. A lookup that finds nothing fails, as does a row of the wrong kind.
    /// </summary>
    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables) =>
        from table in tables.DataCollection
        from row in table.Rows()
        from named in RowNeeds.All.SelectMany(needs => needs.References(row))
        where named.Id != 0 && !named.Kind.IsInstanceOfType(tables.QueryById(named.Id))
        select (row, $"there is no {named.Kind.Name} {named.Id}");
}
