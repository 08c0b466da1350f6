namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>Screens, scenes and figures are put together from parts that lie at the addresses that they name.</summary>
sealed class PartsExist : IAddressRule
{
    public void Check(Sources sources, Addresses addresses, Report report)
    {
        foreach (var file in sources.Ending(".xml"))
            if (sources.Node(file, report) is { } root)
                foreach (var (line, part) in Named(root).Where(named => !addresses.Has(ContentPath.From(file, named.Part))))
                    report.Error(file, line, $"there is nothing at '{part}'");
    }

    static IEnumerable<(int Line, string Part)> Named(ContentNode node) =>
        node.Settings.Where(setting => setting.Key != "dependPackages")
            .SelectMany(setting => setting.Value.Split(',', StringSplitOptions.TrimEntries))
            .Where(IsAddress)
            .Select(part => (node.Line, part))
            .Concat(node.Children.SelectMany(Named));

    /// <summary>What has braces in it is completed while the game runs.</summary>
    static bool IsAddress(string text) =>
        !text.Contains('{', StringComparison.Ordinal)
            && new[] { "ui://", "./", "../", "Assets/", "Interface/" }.Any(start => text.StartsWith(start, StringComparison.Ordinal));
}
