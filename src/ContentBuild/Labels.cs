using System.Text.RegularExpressions;
using static Torvik.Quenbar.Assets.HotUpdaterConfigHelper;

namespace Torvik.Quenbar.ContentBuild;

/// <summary>Tells from its address when a file is needed: a kitchen only by its levels, but its house stands on the street.</summary>
static partial class Labels
{
    public static string Of(string address)
    {
        // A published game lacks the gallery's files, and what has no label is never fetched.
        if (address.StartsWith("Gallery/", StringComparison.Ordinal)) return "";
        var label = Kitchen().Match(address) is { Success: true } kitchen ? RestaurantLabel + kitchen.Groups[1].Value
            : address.StartsWith("Interface/Extend/", StringComparison.Ordinal) ? ExtendLabel
            : NecessaryAssetKey;
        return $"{AllAssetLabel},{label}";
    }

    [GeneratedRegex(@"^Assets/Game/Restaurants/Restaurant_(\d+)/(?!Prefabs/Building/)")]
    private static partial Regex Kitchen();
}
