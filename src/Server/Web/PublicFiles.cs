namespace Torvik.Quenbar.Hosting;

/// <summary>What needs no session: the remote configuration, and the built content for games that lack some of it.</summary>
sealed class PublicFiles : Feature
{
    const string ConfigFile = "RemoteConfig";

    static readonly string Version = typeof(GameServer).Assembly.GetName().Version!.ToString(3);

    public override void Map(Routes routes)
    {
        var files = new Lazy<Dictionary<string, string>>(ListContent);
        routes.MapPublic(ApiCalls.Config, _ => new(200, ReadConfig()));
        routes.MapPublic(ApiCalls.Content, name => files.Value.TryGetValue(name, out var file) && File.Exists(file)
            ? new(200, File.ReadAllBytes(file), WireAnswer.Bytes)
            : WireAnswer.Empty(404));
    }

    byte[] ReadConfig() =>
        Server.Options.DataFolder is { } folder && Path.Combine(folder, ConfigFile) is var file && File.Exists(file)
            ? File.ReadAllBytes(file)
            : [.. "{}"u8];

    /// <summary>The manifest and what it lists. A request only picks from this list; it never becomes a path.</summary>
    Dictionary<string, string> ListContent()
    {
        if (Server.Content.Folder is not { } folder) return [];
        return File.ReadLines(Path.Combine(folder, BuiltContent.Manifest))
            .Select(line => line.Split('\t'))
            .Where(entry => entry.Length > 1)
            .Select(entry => $"{entry[0]}.{entry[1].ToLowerInvariant()}")
            .Append(BuiltContent.Manifest)
            .ToDictionary(name => $"{Version}/{name}", name => Path.Combine(folder, name));
    }
}
