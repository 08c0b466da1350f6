using Torvik.Quenbar.Common.DataConfiguration;

namespace Torvik.Quenbar.ContentBuild.Rules;

static class TableRows
{
    /// <summary>The rows of a table whose class is not known here.</summary>
    public static IEnumerable<DataEntry> Rows(this AbstractDataCollection table) =>
        (IEnumerable<DataEntry>)table.GetType().GetField(nameof(DataCollection<>.Entries))!.GetValue(table)!;
}
