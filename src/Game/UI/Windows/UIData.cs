namespace Torvik.Quenbar.UI;

/// <summary>What the authored interface says about itself: one entry for each window class, and the packages that all screens share.</summary>
public sealed class UIData
{
    /// <summary>The content build gathers it from the window elements of all interface files.</summary>
    public const string Address = "UIData";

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
        foreach (var package in Game.Current.Content.Entries.Where(entry => entry.Address.EndsWith("_fui.bytes", StringComparison.Ordinal)).Order(ByAddress))
        {
            var entry = UIPackageEntry.Of(package.Address[..^"_fui.bytes".Length]);
            if (entry.Path.StartsWith("FGUI/Common/", StringComparison.Ordinal)) data.CommonPackages.Add(entry);
            if (entry.Path.StartsWith("FGUI/Extend/Common/", StringComparison.Ordinal)) data.CommonExtendPackages.Add(entry);
        }
        return data;
    }

    static readonly Comparer<ContentEntry> ByAddress = Comparer<ContentEntry>.Create((a, b) => string.CompareOrdinal(a.Address, b.Address));
}

/// <summary>A package of the interface: its name, and the folder that holds it, with its last slash.</summary>
public sealed record UIPackageEntry(string Name, string Path = "FGUI/")
{
    public static UIPackageEntry Of(string address) => new(ContentPath.NameOf(address), address[..(address.LastIndexOf('/') + 1)]);
}
