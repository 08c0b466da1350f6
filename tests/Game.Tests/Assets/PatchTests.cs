/*
 * Checks how newer content reaches the game from a patch server, and when it is used, refused,
 * repeated or cleaned up. Most tests describe a server, pass it to Start, and read Title to see
 * whether the installed or the patched text counts. Start puts every game of one test into the
 * same player folder, so a second start meets what the first one stored. Assigning the server's
 * Tamper between starts changes its answers. The download tests at a lower level skip Start and
 * read from a stream that yields a byte at a time.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Tests.Assets;

public sealed class PatchTests : IDisposable
{
    const string Texts = "Texts/en", Installed = "A delivery", Patched = "A parcel";

    /// <summary>
    /// Outlives the single games of a test, which is what lets a later start find earlier
    /// downloads. xUnit builds a new instance of the class per test case, so cases do not share the
    /// folder.
    /// </summary>
    readonly PlayerFolder _player = new();

    /// <summary>
    /// Looked up anew on each read, so it shows the texts of the game that is running at that
    /// moment.
    /// </summary>
    static string? Title => StringUtils.GetLocalizedString("DOWNLOAD_TITLE");

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Newer_content_is_fetched_once_and_counts_only_while_its_server_is_trusted()
    {
        var server = new PatchServer().Reword(Texts, Installed, Patched).Renew(Downloads.Kitchen);
        using (Start(server)) Assert.Equal(Patched, Title);
        // The kitchen is renewed on the server as well, yet apart from the manifest only the texts
        // are fetched at the start. The kitchen waits until somebody wants to play.
        Assert.Equal([Texts + ".text"], server.Fetched.Where(name => name != ContentManifest.FileName));

        // From here on every answer is empty, the manifest included, so a patched title can only
        // come from the player folder.
        server.Tamper = (_, _) => [];
        using (Start(server)) Assert.Equal(Patched, Title);
        // The same folder without the server: the stored patch is still there but no longer
        // counts, and the installed text returns.
        using (GameRig.InMainScene(_player.Path)) Assert.Equal(Installed, Title);
    }

    [Fact]
    public void Newer_texts_count_at_once_also_when_the_login_takes_longer_than_they_do()
    {
        // The login is held back by 3, so this fails if the main window can appear with the old
        // texts merely because the login ended later than the download.
        using var rig = Start(new PatchServer().Reword(Texts, Installed, Patched), loginDelay: 3);
        Assert.Equal(Patched, Title);
    }

    [Theory]
    [InlineData("a flipped byte")]
    [InlineData("too long")]
    [InlineData("silence")]
    [InlineData("a hash that is a path")]
    public void What_does_not_come_as_the_manifest_says_is_never_used(string fault)
    {
        var server = new PatchServer().Reword(Texts, Installed, Patched).Renew("Tables/Level");
        // The flipped byte is the ninth from the end: everything before it, the byte with its
        // lowest bit turned, then the last eight. The length stays right, so a check of the size
        // alone would not notice. The null of the silent case stands for no answer at all. The
        // last fault leaves the texts intact and adds a manifest row with a path in its fourth
        // column; the title must stay installed even so, which means that one such row spoils the
        // whole manifest.
        server.Tamper = (name, bytes) => (fault, name) switch
        {
            ("a flipped byte", Texts + ".text") => [.. bytes[..^9], (byte)(bytes[^9] ^ 1), .. bytes[^8..]],
            ("too long", Texts + ".text") => [.. bytes, .. bytes],
            ("silence", Texts + ".text") => null,
            ("a hash that is a path", ContentManifest.FileName) => [.. bytes, .. "Evil\tText\t1\t../Save\tLocal\n"u8],
            _ => bytes,
        };
        using (Start(server)) Assert.Equal(Installed, Title);
        // An honest answer on the next start must be taken, so a refused download may not leave
        // anything behind that blocks it.
        server.Tamper = (_, bytes) => bytes;
        using (Start(server)) Assert.Equal(Patched, Title);
    }

    [Theory]
    [InlineData("Tables/Level")]
    [InlineData(Texts)]
    public void Content_that_came_whole_but_cannot_be_read_leaves_the_last_sound_one_in_place(string address)
    {
        // A sound patch comes first, so that falling back to the installed text can be told from
        // keeping the last sound one.
        using (Start(new PatchServer().Reword(Texts, Installed, Patched))) Assert.Equal(Patched, Title);
        var broken = new PatchServer().Reword(address, ":", ";").Renew("Tables/Shop");
        using (Start(broken)) Assert.Equal(Patched, Title);
        // Without this the test would also pass if the broken content had never been fetched.
        Assert.Contains(address + ".text", broken.Fetched);
        // The second start with the same server shows that the broken content is not taken up
        // later from the folder either.
        using (Start(broken)) Assert.Equal(Patched, Title);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_server_that_only_drips_is_given_up(bool isAllWanted)
    {
        using var rig = GameRig.Start();
        using var server = new DrippingServer();
        // Both forms of the call must give up: the one with an explicit fourth argument of
        // long.MaxValue and the one that leaves it at its default.
        var fetching = isAllWanted ? server.Fetch("", 1000, 20, long.MaxValue) : server.Fetch("", 1000, 20);
        // The stream notices a cancellation only at the end of a five-second wait. 26 seconds
        // include the wait that ends at 25, so a cancellation after 20 has been seen by then.
        rig.Run(26);
        // A task wraps its failure in an AggregateException, hence the inner one. If the task has
        // not failed, Exception is null and the check fails too.
        Assert.IsType<DownloadException>(fetching.Exception?.InnerException);
    }

    [Fact]
    public void Bytes_are_counted_as_they_come()
    {
        using var rig = GameRig.Start();
        using var server = new DrippingServer();
        var counted = new List<long>();
        _ = server.Fetch("", 1000, 20, follow: counted.Add);
        // Bytes come at 5, 10 and 15 seconds, so 16 seconds give the counts 1, 2 and 3 after the
        // opening 0. Distinct allows the same count to be reported more than once.
        rig.Run(16);
        Assert.Equal([0, 1, 2, 3], counted.Distinct());
    }

    /// <summary>Sends a byte every five seconds.</summary>
    sealed class DrippingServer() : RemoteServices("", "")
    {
        protected override Task<Stream> Open(string url, CancellationToken cancel) => Task.FromResult<Stream>(new Drip());

        sealed class Drip : MemoryStream
        {
            /// <summary>
            /// Claims one byte without writing to the buffer, and never returns 0, so the stream
            /// has no end. The token is not handed to the delay and is looked at only after it.
            /// </summary>
            public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
            {
                await Clock.Real.Delay(5);
                cancellationToken.ThrowIfCancellationRequested();
                return 1;
            }
        }
    }

    [Fact]
    public void The_files_of_an_earlier_patch_are_removed()
    {
        var folder = Path.Combine(_player.Path, "Patches");
        Start(new PatchServer().Reword(Texts, Installed, Patched)).Dispose();
        // Exactly one file besides the manifests is expected after the first patch. Its name is
        // remembered, because the next patch brings different content.
        var earlier = Assert.Single(Directory.GetFiles(folder), file => !file.Contains("manifest-"));
        var server = new PatchServer().Reword(Texts, Installed, "A crate").Renew("Tables/Shop");
        Start(server).Dispose();
        // The old file is looked for only after the newer patch has been through two starts, the
        // second of which must already show the new text.
        using (Start(server)) Assert.Equal("A crate", Title);
        Assert.False(File.Exists(earlier));
    }

    [Fact]
    public void A_kitchen_that_lacks_is_fetched_before_a_card_is_staked()
    {
        var server = new PatchServer().Renew(Downloads.Kitchen);
        using var rig = Start(server);
        rig.Tap("BtnPlay").Until<PreparationWindow>();
        // On a mobile connection the player is asked first. Refusing leads back to the preparation
        // window, and up to then nothing but manifests may have been fetched.
        NetworkHelper.Simulated = NetworkReachability.CarrierData;
        rig.Tap("BtnPlay").Until<NoWifiDownloadWindow>();
        rig.Tap("BtnNo").Run(2).Until<PreparationWindow>();
        Assert.All(server.Fetched, name => Assert.Equal(ContentManifest.FileName, name));

        NetworkHelper.Simulated = null;
        // Reversing keeps the length and changes the content, so the files with this name arrive
        // but do not match.
        server.Tamper = (name, bytes) => name.Contains("Batter") ? [.. bytes.Reverse()] : bytes;
        var window = rig.Tap("BtnPlay").Until<DownloadWindow>();
        rig.Run(5).Shot("failed");
        // After the failure the window stays open and waits for another press instead of closing
        // or trying endlessly.
        Assert.Equal(DownloadWindow.DownloadState.WaitDownload, window.GetDownloadStatus());

        server.Tamper = (_, bytes) => bytes;
        // The finished download returns to the preparation window; the level starts only with a
        // further tap on play.
        rig.Tap("BtnDownload").Until<PreparationWindow>();
        rig.Tap("BtnPlay").Until(() => LevelManager.Instance is { IsRunning: true });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_kitchen_that_is_entered_without_asking_is_fetched_behind_the_loading_screen_or_not_built(bool isDelivered)
    {
        var server = new PatchServer().Renew(Downloads.Kitchen);
        using var rig = Start(server);
        rig.Tap("BtnPlay").Until<PreparationWindow>();
        // Set after the start, so the way to the main window is undisturbed and only the kitchen's
        // own download can fail.
        server.Tamper = (name, bytes) => isDelivered || !name.Contains("Batter") ? bytes : [];
        // Sent directly, past the button that would have offered the download, so the jump itself
        // has to fetch what is lacking.
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
        if (isDelivered) rig.Until(() => LevelManager.Instance is { IsRunning: true });
        else rig.Until<CommonTipsWindow>();
        // Holds for both cases: the label exists after a full delivery and does not when part of
        // it failed.
        Assert.Equal(isDelivered, AssetUpdateHelper.Instance.IsExistsAsset("Label_Restaurant_26000001"));
        if (!isDelivered) rig.Game.TakeMistakes(SharedConsts.SceneNameGameScene);
    }

    /// <summary>
    /// The unit changes exactly at 1024: 1023 is still told in bytes, 1024 is 1.0KB. Bytes and
    /// kilobytes have one decimal, megabytes and gigabytes two.
    /// </summary>
    [Theory]
    [InlineData(0, "0.0B")]
    [InlineData(1023, "1023.0B")]
    [InlineData(1024, "1.0KB")]
    [InlineData(1 << 20, "1.00MB")]
    [InlineData(1 << 30, "1.00GB")]
    public void Sizes_are_told_in_the_largest_unit_that_fits(float bytes, string text) =>
        Assert.Equal(text, PatchManager.TransferSizeToE(bytes));

    /// <summary>
    /// Three kinds of refused address: an unencrypted scheme, a local file and a name without any
    /// scheme. The refusal comes when the server is chosen, and Assert.Throws accepts only this
    /// exact exception type.
    /// </summary>
    [Theory]
    [InlineData("http://patches.example")]
    [InlineData("file:///etc")]
    [InlineData("patches")]
    public void Content_is_not_taken_over_an_open_line(string address)
    {
        using var rig = GameRig.Start();
        rig.Game.Settings.PatchAddress = address;
        Assert.Throws<InvalidOperationException>(RemoteServices.Chosen);
    }

    /// <summary>
    /// The server must be in place before the start scene is loaded, since the start already asks
    /// it for content. Returns once a main window is there, waiting up to 60 seconds. The caller
    /// owns the rig and disposes of it before starting the next game on the same folder.
    /// </summary>
    GameRig Start(PatchServer server, double loginDelay = 0)
    {
        var rig = GameRig.Start(_player.Path);
        rig.Link().Delay = loginDelay;
        server.Serve(rig.Game);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        rig.Until<IMainWindow>(seconds: 60);
        return rig;
    }
}
