namespace Torvik.Quenbar.UI;

/// <summary>
/// What the authored interface says about itself: one entry for each window class, and the packages that all screens share.
/// </summary>
public sealed class UIData
{
    /// <summary>The content build gathers it from the window elements of all interface files.</summary>
    public const string Address = "UIData";

    /// <summary>What lies in these folders is shared by all screens and stays loaded.</summary>
    public const string CommonFolder = "Interface/Common/", CommonExtendFolder = "Interface/Extend/Common/";

    public int DesignResolutionWidth => (int)View.Width;

    public int DesignResolutionHeight => (int)View.DesignHeight;

    public List<UIPackageEntry> CommonPackages { get; } = [];

    public List<UIPackageEntry> CommonExtendPackages { get; } = [];

    public List<UIViewEntry> ViewEntries { get; } = [];

    public UIViewEntry? QueryByName(string name) => ViewEntries.Find(entry => entry.ViewClass == name);

    public static UIData Load()
    {
        var data = new UIData();
        if (Game.Current.Content.Exists(Address))
            foreach (var window in Game.Current.Content.Node(Address)?.Children ?? []) data.ViewEntries.Add(UIViewEntry.Read(window));
        foreach (var address in Game.Current.Content.Entries.Select(entry => entry.Address).Order(StringComparer.Ordinal))
        {
            if (UIPackageEntry.Described(address) is not { } package) continue;
            if (address.StartsWith(CommonFolder, StringComparison.Ordinal)) data.CommonPackages.Add(package);
            if (address.StartsWith(CommonExtendFolder, StringComparison.Ordinal)) data.CommonExtendPackages.Add(package);
        }
        return data;
    }
}

/// <summary>A package of the interface: its name, and the folder that holds it, with its last slash.</summary>
public sealed record UIPackageEntry(string Name, string Path = "Interface/")
{
    /// <summary>What the address of a package's description ends with.</summary>
    public const string DescriptionEnding = "_package.bytes";

    /// <summary>Lists what the package holds.</summary>
    public string Description => Path + Name + DescriptionEnding;

    /// <summary>The package that has its description at an address, or null for any other address.</summary>
    public static UIPackageEntry? Described(string address) =>
        address.EndsWith(DescriptionEnding, StringComparison.Ordinal) ? Of(address[..^DescriptionEnding.Length]) : null;

    public static UIPackageEntry Of(string address) => new(ContentPath.NameOf(address), address[..(address.LastIndexOf('/') + 1)]);
}
