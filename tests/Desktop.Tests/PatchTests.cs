/*
 * Downloads a kitchen from a real `WebServer` into a game that was installed without it. `Copy`
 * makes two folders from the built content: the served one has the manifest and the kitchen's
 * files, the installed one the manifest alone. `Fetch` then runs a whole game against the server,
 * once while a file is spoiled and once after it is mended.
 */
using System.Net;
using Torvik.Quenbar.Assets;
using Torvik.Quenbar.Common;
using Torvik.Quenbar.Hosting;

namespace Torvik.Quenbar.Desktop.Tests;

/// <summary>Content through real sockets, from the real server.</summary>
public sealed class PatchTests : IDisposable
{
    const string Label = "Label_Restaurant_26000001";

    readonly string _root = Directory.CreateTempSubdirectory("quenbar").FullName;

    public void Dispose() => Directory.Delete(_root, recursive: true);

    [Fact]
    public async Task A_copy_without_a_kitchen_fetches_it_but_never_a_file_with_a_flipped_byte()
    {
        var built = ContentStore.FindFolder();
        var kitchen = ContentManifest.Read(built).Entries.Where(entry => entry.HasLabel(Label)).ToList();
        var (served, installed) = (Copy(built, "served", kitchen), Copy(built, "installed", []));
        var victim = kitchen.Where(entry => entry.Kind == ContentKind.Node).MaxBy(entry => entry.Size)!;
        // Port 0 lets the system pick a free one, which `Address` then tells.
        await using var server = await WebServer.Start(new() { ContentFolder = served }, new(IPAddress.Loopback, 0));

        FlipByte(Path.Combine(served, victim.FileName));
        Assert.Equal((true, false), Fetch(installed, server.Address, victim));
        // Flipping the same bit again restores the file. The second game shares the first one's
        // data folder, so it also has to recover from the failed try.
        FlipByte(Path.Combine(served, victim.FileName));
        Assert.Equal((false, true), Fetch(installed, server.Address, victim));
        // The manifest is still alone here, so downloads do not land among the installed files.
        Assert.Single(Directory.EnumerateFileSystemEntries(installed));
    }

    (bool StillLacks, bool IsReadable) Fetch(string installed, Uri server, ContentEntry file)
    {
        using var game = new Game(new() { ContentFolder = installed, DataFolder = Path.Combine(_root, "data"), Deterministic = false })
            .WithSeasonedPlayer();
        game.Settings.PatchAddress = server.ToString();
        _ = AssetsManager.Instance.Init(PlayMode.Host);
        Assert.True(AssetsManager.Instance.CheckAssetNeedDownload(Label));
        var download = new ResourceDownloader([Label]).Download();
        // The download is driven by the game's steps, so waiting without them would not end.
        while (!download.IsCompleted)
        {
            game.Step(real: 0.002);
            Thread.Sleep(2);
        }
        return (AssetsManager.Instance.CheckAssetNeedDownload(Label), game.Content.Node(file.Address) != null);
    }

    string Copy(string from, string name, List<ContentEntry> entries)
    {
        var folder = Path.Combine(_root, name);
        foreach (var file in entries.Select(entry => entry.FileName).Append(ContentManifest.FileName))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, file))!);
            File.Copy(Path.Combine(from, file), Path.Combine(folder, file));
        }
        return folder;
    }

    /// <summary>
    /// Changes one bit in the middle and leaves the size as it was, so a comparison of sizes would
    /// miss it.
    /// </summary>
    static void FlipByte(string file)
    {
        var bytes = File.ReadAllBytes(file);
        bytes[bytes.Length / 2] ^= 1;
        File.WriteAllBytes(file, bytes);
    }
}
