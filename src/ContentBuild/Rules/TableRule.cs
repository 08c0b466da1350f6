using Torvik.Quenbar.Common.DataConfiguration;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>A rule that the tables must obey. It names the row at fault.</summary>
abstract class TableRule : IContentRule
{
    public void Check(Sources sources, Report report)
    {
        var tables = AuthoredTables.Of(sources);
        foreach (var (row, fault) in Find(tables.Config))
        {
            var (file, line) = tables.PlaceOf(row);
            report.Error(file, line, $"{row.Id}: {fault}");
        }
    }

    protected abstract IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables);
}
