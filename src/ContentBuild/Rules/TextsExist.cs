using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.ContentBuild.Data;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>A key without a text would be shown to the player as it is.</summary>
sealed class TextsExist : IContentRule
{
    public void Check(Sources sources, Report report)
    {
        var known = sources.Ending(".json").Where(file => file.StartsWith("Texts/en/", StringComparison.Ordinal))
            .SelectMany(file => JsonParts.Read(sources, file, new())).Select(part => part.Name).ToHashSet();
        var tables = AuthoredTables.Of(sources);
        foreach (var row in tables.Config.DataCollection.SelectMany(table => table.Rows()))
            foreach (var key in Keys(row).Where(key => !string.IsNullOrEmpty(key) && !known.Contains(key)))
            {
                var (file, line) = tables.PlaceOf(row);
                report.Error(file, line, $"{row.Id}: there is no English text {key}");
            }
    }

    static IEnumerable<string?> Keys(DataEntry row) => row switch
    {
        ItemEntry item => [item.TextId, item.DescriptionId, item.TypeTextId],
        UpgradableEntry item => [item.TextId],
        RestaurantDataEntry restaurant => [restaurant.TextId],
        CustomerEntry guest => [guest.TalkTextId],
        PlayerStageEntry stage => [stage.TextId],
        _ => [],
    };
}
