using Torvik.Quenbar.Common.DataConfiguration;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>
/// Whatever a player can own, upgrade, visit, serve or aim for has its picture at the address where the screens look for it.
/// </summary>
sealed class PicturesExist : IAddressRule
{
    public void Check(Sources sources, Addresses addresses, Report report)
    {
        var tables = AuthoredTables.Of(sources);
        foreach (var row in tables.Config.DataCollection.SelectMany(table => table.Rows()))
            foreach (var picture in PicturesOf(row).Where(picture => !addresses.Has(picture)))
            {
                var (file, line) = tables.PlaceOf(row);
                report.Error(file, line, $"{row.Id}: there is no picture {picture}");
            }
    }

    static IEnumerable<string> PicturesOf(DataEntry row) => RowNeeds.All.SelectMany(needs => needs.Pictures(row));
}
