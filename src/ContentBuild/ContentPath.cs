namespace Torvik.Quenbar.ContentBuild;

/// <summary>Paths and addresses below content/, always with forward slashes.</summary>
static class ContentPath
{
    public static string FolderOf(string path) => path.LastIndexOf('/') is var slash and >= 0 ? path[..slash] : "";

    public static string Join(string folder, string name) => folder.Length == 0 ? name : $"{folder}/{name}";

    /// <summary>What "./bell" or "../Common/bell" means in a file; any other path starts at content/ already.</summary>
    public static string From(string file, string path)
    {
        if (!path.StartsWith('.')) return path;
        var parts = new List<string>(FolderOf(file).Split('/', StringSplitOptions.RemoveEmptyEntries));
        foreach (var part in path.Split('/'))
        {
            if (part == "..") parts.RemoveRange(Math.Max(0, parts.Count - 1), Math.Min(1, parts.Count));
            else if (part != ".") parts.Add(part);
        }
        return string.Join('/', parts);
    }
}
