namespace Torvik.Quenbar.Engine.Content;

/// <summary>Paths and addresses below content/, always with forward slashes.</summary>
public static class ContentPath
{
    public static string FolderOf(string path) => path.LastIndexOf('/') is var slash and >= 0 ? path[..slash] : "";

    public static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];

    public static string Join(string folder, string name) => folder.Length == 0 ? name : $"{folder}/{name}";

    /// <summary>What "./bell" or "../Common/bell" means in a file; any other path starts at content/ already.</summary>
    public static string From(string file, string path)
    {
        if (path.StartsWith("./", StringComparison.Ordinal)) return Join(FolderOf(file), path[2..]);
        if (!path.StartsWith("../", StringComparison.Ordinal)) return path;
        var folder = FolderOf(file);
        for (; path.StartsWith("../", StringComparison.Ordinal); path = path[3..]) folder = FolderOf(folder);
        return Join(folder, path);
    }
}
