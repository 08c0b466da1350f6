using System.Text;

namespace Torvik.Quenbar.Tests.Core;

/// <summary>A game with content and player files of its own; both folders go when it ends.</summary>
sealed class CoreRig : IDisposable
{
    readonly string _root = Directory.CreateTempSubdirectory("quenbar").FullName;

    /// <param name="texts">Address and text of each content file that the game finds.</param>
    public CoreRig(params (string Address, string Text)[] texts)
    {
        var entries = new List<ContentEntry>();
        foreach (var (address, text) in texts)
        {
            var entry = new ContentEntry(
                address, ContentKind.Text, Encoding.UTF8.GetByteCount(text), ContentManifest.HashOf(Encoding.UTF8.GetBytes(text)),
                "default");
            var file = Path.Combine(ContentFolder, entry.FileName);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
            entries.Add(entry);
        }
        Directory.CreateDirectory(ContentFolder);
        ContentManifest.Write(ContentFolder, "1", entries);
        Game = Start();
    }

    public Game Game { get; private set; }

    public MemoryLog Log { get; private set; } = null!;

    public string DataFolder => Path.Combine(_root, "data");

    string ContentFolder => Path.Combine(_root, "content");

    /// <summary>Ends the game as a crash would and starts another one over the same player files.</summary>
    public void Restart()
    {
        End();
        Game = Start();
    }

    public bool Logged(string part) => Log.Lines.Any(line => line.Text.Contains(part, StringComparison.Ordinal));

    public void Dispose()
    {
        End();
        Directory.Delete(_root, recursive: true);
    }

    void End()
    {
        var mistakes = Game.Get<Mistakes>().Take();
        Game.Dispose();
        Assert.Empty(mistakes);
    }

    Game Start() => new Game(new() { DataFolder = DataFolder, ContentFolder = ContentFolder, Log = Log = new() }).WithSeasonedPlayer();
}
