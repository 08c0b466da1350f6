namespace Torvik.Quenbar.UI;

/// <summary>What a window hides while it is shown.</summary>
public enum UIMode
{
    None = 0,

    /// <summary>The modal windows below it.</summary>
    Modal = 1,

    /// <summary>Every window below it that allows it.</summary>
    All = 2,
}

/// <summary>How a window makes room for another one.</summary>
public enum UIHideAction { Hide = 0, Customize = 1 }

public enum FitSafeAreaMode { None = 0, Both = 1, Top = 2 }

/// <summary>How the window service treats one window class; written in the window element of its interface file.</summary>
public sealed class UIViewEntry
{
    /// <summary>Simple name of the window's class.</summary>
    public string ViewClass { get; set; } = "";

    public UIMode Mode { get; set; }

    /// <summary>Other windows may hide it.</summary>
    public bool CanHide { get; set; } = true;

    public UIHideAction HideAction { get; set; }

    /// <summary>A live window is shown again instead of a second one; it ignores new data.</summary>
    public bool Singleton { get; set; } = true;

    public bool Center { get; set; } = true;

    /// <summary>What lies below is dimmed and takes no touches.</summary>
    public bool Modal { get; set; } = true;

    public bool FullScreen { get; set; } = true;

    /// <summary>Pops open and shrinks away, or plays its own transitions "Show" and "Hide".</summary>
    public bool Animation { get; set; } = true;

    public FitSafeAreaMode FitSafeAreaMode { get; set; }

    public string ComponentName { get; set; } = "";

    public UIPackageEntry? Package { get; set; }

    public List<UIPackageEntry> DependPackages { get; } = [];

    public static UIViewEntry Read(ContentNode node)
    {
        var (entry, fields) = (new UIViewEntry(), Game.Current.Get<ContentFields>());
        foreach (var (key, value) in node.Settings)
        {
            if (key == "package") entry.Package = UIPackageEntry.Of(value);
            else if (key == "dependPackages")
                entry.DependPackages.AddRange(value.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(UIPackageEntry.Of));
            else if (fields.Find(typeof(UIViewEntry), key) is { } field) field.Set(entry, ContentValue.Read(field.Type, value));
        }
        return entry;
    }
}
