namespace Torvik.Quenbar.Assets;

public enum AssetType { Normal = 0, Skins = 1 }

/// <summary>Where the content comes from.</summary>
public enum PlayMode
{
    EditorSimulate = 0,

    /// <summary>Everything ships with the program.</summary>
    Offline = 1,

    /// <summary>Packages come from a server and are kept on the disk.</summary>
    Host = 2,
}
