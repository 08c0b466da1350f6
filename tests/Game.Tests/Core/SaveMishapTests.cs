/*
 * Damages, locks or removes save files on an in-memory disk and checks which file the next start
 * loads, what it tells and what it leaves behind. Play writes a save and its backup, Suffer does
 * the harm, and Start closes the running game and opens a new one on the same disk. The disk
 * outlives the games, which makes a second Start a restart. Pantry reads from the save that was
 * registered last, so it must be fetched anew after a start.
 */
using System.Text;
using Torvik.Quenbar.Main;
using PantryProfile = Torvik.Quenbar.Tests.Core.GameSaveTests.PantryProfile;

namespace Torvik.Quenbar.Tests.Core;

/// <summary>What disks, crashes and keys do to a save. It holds 50 flour, its backup 40, and a new player has 3.</summary>
public sealed class SaveMishapTests : IDisposable
{
    const string Save = "Save", Backup = "Save.backup";

    /// <summary>
    /// Fails on demand: a full disk refuses writes but can still be read and deleted from, and a
    /// locked name refuses to be read. While Locked is null, no name matches it.
    /// </summary>
    sealed class Disk : MemoryFolder
    {
        public bool IsFull;
        public string? Locked;

        public override byte[]? Read(string name) => name == Locked ? throw new UnauthorizedAccessException("Locked") : base.Read(name);

        public override void Write(string name, ReadOnlySpan<byte> bytes)
        {
            if (IsFull) throw new IOException("No space left");
            base.Write(name, bytes);
        }
    }

    readonly Disk _disk = new();
    Game? _game;

    static PantryProfile Pantry => GameSave.Current.Get<PantryProfile>();

    /// <summary>
    /// Counts the files that a start has renamed as damaged; they remain on the disk, so the number
    /// grows over several starts.
    /// </summary>
    int SetAside => _disk.Names.Count(name => name.Contains(".damaged-"));

    public void Dispose() => _game?.Dispose();

    [Theory]
    [InlineData("cut save", 40, SaveRecovery.EarlierSaveRestored, 1)]
    [InlineData("cut save, full disk", 40, SaveRecovery.EarlierSaveRestored, 1)]
    [InlineData("no save", 40, SaveRecovery.EarlierSaveRestored, 0)]
    [InlineData("renamed profile", 40, SaveRecovery.EarlierSaveRestored, 1)]
    [InlineData("no digest, null in a list", 40, SaveRecovery.EarlierSaveRestored, 1)]
    [InlineData("cut save, cut backup", 3, SaveRecovery.BegunAnew, 2)]
    [InlineData("cut save, no backup", 3, SaveRecovery.BegunAnew, 1)]
    [InlineData("no digest", 50, SaveRecovery.None, 0)]
    [InlineData("cut backup", 50, SaveRecovery.None, 0)]
    [InlineData("locked backup", 50, SaveRecovery.None, 0)]
    [InlineData("full disk", 50, SaveRecovery.None, 0)]
    public void The_newest_sound_file_is_loaded_and_only_damaged_ones_are_set_aside(
        string mishaps, int flour, SaveRecovery told, int setAside)
    {
        Play();
        Suffer(mishaps);
        Start();
        Assert.Equal((flour, told, setAside), (Pantry.Flour, GameSave.Current.TakeRecovery(), SetAside));
        // Taking the recovery clears it, so a second question gets None.
        Assert.Equal(SaveRecovery.None, GameSave.Current.TakeRecovery());

        // With room on the disk again, another start must find the same flour and set nothing
        // further aside.
        _disk.IsFull = false;
        Start();
        Assert.Equal((flour, setAside), (Pantry.Flour, SetAside));
    }

    [Theory]
    [InlineData("locked save", "", "", Save)]
    [InlineData("cut save, locked backup", "", "", Backup)]
    [InlineData("", "sesame", "", Save)]
    [InlineData("", "sesame", "poppy", Save)]
    public void What_cannot_be_got_at_stops_the_start_and_nothing_is_moved(string mishaps, string key, string nextKey, string named)
    {
        Play(key);
        Suffer(mishaps);
        // The refusal comes out of Start itself, because the files are read during Initialize. A
        // wrong or missing key counts as unreadable and not as damaged, or else a mistyped key
        // would cost the player the save.
        var refusal = Assert.Throws<SaveUnreadableException>(() => Start(nextKey));
        Assert.Contains(named + "' cannot be read", refusal.Message);
        // Exactly two names are left, so even a cut save stays in place while its backup is
        // locked.
        Assert.Equal([Save, Backup], _disk.Names.Order(StringComparer.Ordinal));
    }

    [Theory]
    [InlineData("", 1)]
    [InlineData("sesame", 29)]   // deriving the key takes its time
    public void No_flipped_bit_is_ever_loaded(string key, int stride)
    {
        Play(key);
        var (save, backup) = (_disk.Read(Save)!, _disk.Read(Backup)!);
        // A stride of 29 has no common factor with 8, so the flipped bit still wanders through all
        // eight places: 0, 5, 2, 7 and so on.
        for (var at = 0; at < save.Length; at += stride)
        {
            var flipped = save.ToArray();
            flipped[at] ^= (byte)(1 << (at % 8));
            // Both files are written anew in each round, since the start before may have moved or
            // replaced them.
            _disk.Write(Save, flipped);
            _disk.Write(Backup, backup);
            Start(key);
            var restored = GameSave.Current.TakeRecovery() == SaveRecovery.EarlierSaveRestored;
            // A flip may go unnoticed if it changes nothing that counts; then the flour is 50.
            // Otherwise the backup's 40 must appear, and the spice is the same in both files.
            Assert.Equal((restored ? 40 : 50, "curry"), (Pantry.Flour, Pantry.Spices.Single()));
        }
    }

    [Fact]
    public void A_key_that_is_set_later_encrypts_the_files_from_then_on()
    {
        Play();
        // The files are still plain here, and a start with a key must accept them.
        Start("sesame");
        GameSave.Current.SaveFile();
        // One save is enough to cover both files, so no readable backup lingers after the key is
        // set.
        Assert.All([Save, Backup], name => Assert.DoesNotContain("curry", Text(name)));
        Assert.Contains("curry", Encoding.UTF8.GetString(GameSave.LoadRawBytesFromCache()));
        Start("sesame");
        Assert.Equal(50, Pantry.Flour);
    }

    [Fact]
    public void Whoever_gives_up_a_key_and_its_save_is_not_held_up_by_the_other_files()
    {
        Play("sesame");
        // This second file is written under the key and survives the loss of the save and backup.
        DataSaver.Save("Oven", 1, "Notes");
        Suffer("no save, no backup");
        Start();
        DataSaver.Save("Iron", 2, "Notes");
        // The old note yields its default 0, the new one is kept, and the unreadable notes file is
        // the one set aside.
        Assert.Equal((0, 2, 1), (DataSaver.Load("Oven", 0, "Notes"), DataSaver.Load("Iron", 0, "Notes"), SetAside));
    }

    [Fact]
    public void An_account_is_deleted_whole_or_not_at_all()
    {
        Play();
        Pantry.Flour = 60;
        _disk.IsFull = true;
        // A new account that cannot be written must leave the old one untouched, in memory as well
        // as on the disk.
        Assert.False(GameSave.Current.TryCreateFile());
        Assert.Equal(60, Pantry.Flour);
        Assert.Equal([Save, Backup], _disk.Names.Order(StringComparer.Ordinal));

        _disk.IsFull = false;
        Assert.True(GameSave.Current.TryCreateFile());
        // The backup has to go too; otherwise a later recovery could bring the deleted account
        // back.
        Assert.Equal([Save], _disk.Names);
        Start();
        Assert.Equal((3, SaveRecovery.None), (Pantry.Flour, GameSave.Current.TakeRecovery()));
    }

    [Theory]
    [InlineData("""{ "SaveKey": "sesame", "ServerAddress": "https://kitchen.example", }""", null)]
    [InlineData("{\n\"SaveKey\": sesame }", "line 2")]
    [InlineData("""{ "SafeKey": "sesame" }""", "line 1")]
    [InlineData("""{ "SaveKey": null }""", "line 1")]
    public void Settings_are_read_or_refused_without_showing_the_key(string text, string? refusal)
    {
        _disk.Write(Settings.FileName, Encoding.UTF8.GetBytes(text));
        if (refusal == null)
        {
            Assert.Equal("sesame", Settings.Read(_disk).SaveKey);
            return;
        }
        // The message points to the line of the mistake but must not quote the text, which may
        // contain the key.
        var message = Assert.Throws<InvalidDataException>(() => Settings.Read(_disk)).Message;
        Assert.Contains(refusal, message);
        Assert.DoesNotContain("sesame", message);
    }

    [Fact]
    public void The_street_tells_once_of_a_save_that_was_damaged()
    {
        using var player = new PlayerFolder();
        // A save that breaks off in its first name, with no backup beside it, forces a new game.
        File.WriteAllText(Path.Combine(player.Path, Save), "{ \"MetaProf");
        using var rig = GameRig.Start(player.Path);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        rig.Until<CommonTipsWindow>();
        rig.Run(1).Shot("begun anew");
        Assert.Contains("a new game has begun", ((Text)GameRig.FindUi(rig.Game.Stage, "TextTips")!).Value);
        rig.Tap("BtnConfirm").Run(1);
        // The notice was used up by the first dialog, so asking again is done at once and opens
        // nothing.
        Assert.True(SaveNotices.TellOfRecovery().IsCompleted);
    }

    void Start(string key = "")
    {
        _game?.Dispose();
        _game = new(new() { Data = _disk, Content = new([]) });
        // The key must be set before Initialize, which already reads the files with it.
        _game.Settings.SaveKey = key;
        var save = new GameSave();
        save.Add(typeof(MetaProfile));
        save.Add(typeof(PantryProfile));
        PersistentObjectLocator.Register(save);
        save.Initialize();
    }

    void Play(string key = "")
    {
        Start(key);
        Pantry.Spices = ["curry"];
        Pantry.Flour = 40;
        GameSave.Current.SaveFile();
        Pantry.Flour = 50;
        // The second write turns the save with 40 flour into the backup, and the new save holds
        // 50.
        GameSave.StoreCacheFile(true);
    }

    void Suffer(string mishaps)
    {
        // Mishaps happen in the order they are written. "cut save, full disk" works because the
        // cut is itself a write and comes before the disk is full.
        foreach (var mishap in mishaps.Split(", ", StringSplitOptions.RemoveEmptyEntries))
        {
            var file = mishap.EndsWith("backup") ? Backup : Save;
            if (mishap == "full disk") _disk.IsFull = true;
            else if (mishap == "renamed profile") Change(text => text.Replace("PantryProfile", "PantryProfilE"));
            else if (mishap == "null in a list") Change(text => text.Replace("\"curry\"", "null"));
            else if (mishap == "no digest") Change(text => string.Join('\n', text.Split('\n').Where(line => !line.Contains("Digest"))));
            else if (mishap.StartsWith("cut ")) _disk.Write(file, _disk.Read(file).AsSpan(0, 120));
            else if (mishap.StartsWith("no ")) _disk.Delete(file);
            else if (mishap.StartsWith("locked ")) _disk.Locked = file;
            else throw new ArgumentException(mishap);
        }
    }

    void Change(Func<string, string> change) => _disk.Write(Save, Encoding.UTF8.GetBytes(change(Text(Save))));

    string Text(string name) => Encoding.UTF8.GetString(_disk.Read(name)!);
}
