/*
 * Checks the life of a save: when it is written, how a damaged one gives way to the backup, how
 * profiles are repaired, and how a server's copy is taken over. A Kitchen owns a CoreRig and
 * registers a GameSave with just two profiles, and its Restart does so again over the same player
 * files. Tests change the pantry, cause a write, damage or remove stored data, restart and
 * compare. In them a Flour of 3 marks a fresh profile, and 40 one whose data was kept.
 */
using System.Text;
using System.Text.Json.Serialization;
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Tests.Core;

public sealed class GameSaveTests
{
    /// <summary>
    /// Shows which members are stored: public fields are, a private field needs [Saved], and
    /// [JsonIgnore] keeps a member out. The initial values are what a new player gets.
    /// </summary>
    public sealed class PantryProfile : SavedProfile
    {
        public int Flour = 3;
        public List<string> Spices = ["salt"];
        public Dictionary<int, float> Weights = [];

        /// <summary>
        /// Kept out of the save, so it shows what the latest repair was told and not a stored
        /// value.
        /// </summary>
        [JsonIgnore]
        public Version? RepairedFrom;

        [Saved]
        private int _secret;
        /// <summary>
        /// Without [Saved] this is 0 again after a restart, so a Hidden of (5, 6) comes back as (5,
        /// 0).
        /// </summary>
        private int _fleeting;

        [JsonIgnore]
        public (int Saved, int Forgotten) Hidden { get => (_secret, _fleeting); set => (_secret, _fleeting) = value; }

        /// <summary>
        /// Throwing here makes the loaded data count as damaged; the tests use a negative Flour to
        /// bring that about.
        /// </summary>
        public override void FixErrorData(Version lastFixErrorDataVersion)
        {
            RepairedFrom = lastFixErrorDataVersion;
            if (Flour < 0) throw new InvalidDataException("no flour");
        }
    }

    sealed class Kitchen : IDisposable
    {
        public readonly CoreRig Rig = new();

        public Kitchen() => Start();

        /// <summary>
        /// Asks the current save each time, because a restart registers a new one.
        /// </summary>
        public PantryProfile Pantry => GameSave.Current.Get<PantryProfile>();

        public IEnumerable<string> Files => Rig.Game.Data.Names.Order(StringComparer.Ordinal);

        /// <summary>
        /// The rig brings up just a game, so the save must be registered and initialised in it
        /// again.
        /// </summary>
        public void Restart()
        {
            Rig.Restart();
            Start();
        }

        /// <summary>Cuts a stored file in half, as a full disk or a crash may do.</summary>
        public void Cut(string file)
        {
            var path = Path.Combine(Rig.DataFolder, file);
            var bytes = File.ReadAllBytes(path);
            File.WriteAllBytes(path, bytes[..(bytes.Length / 2)]);
        }

        public void Dispose() => Rig.Dispose();

        static void Start()
        {
            // Registering comes first, so that GameSave.Current on the next line is the new save.
            PersistentObjectLocator.Register(NewSave());
            GameSave.Current.Initialize();
        }

        /// <summary>With these profiles only: the game's own ones ask for tables that this rig lacks.</summary>
        public static GameSave NewSave()
        {
            var save = new GameSave();
            foreach (var profile in new[] { typeof(MetaProfile), typeof(PantryProfile) }) save.Add(profile);
            return save;
        }
    }

    [Fact]
    public void What_a_profile_holds_is_there_after_a_restart()
    {
        using var kitchen = new Kitchen();
        kitchen.Pantry.Flour = 40;
        // The sign after "mint" is not ASCII and checks the text encoding on the way to the file
        // and back.
        kitchen.Pantry.Spices = ["curry", "mint ☘"];
        kitchen.Pantry.Weights[7] = 0.1f;
        kitchen.Pantry.Hidden = (5, 6);
        ApplicationEventDefine.ApplicationQuit.SendEventMessage();
        kitchen.Restart();
        Assert.Equal((40, (5, 0)), (kitchen.Pantry.Flour, kitchen.Pantry.Hidden));
        Assert.Equal(["curry", "mint ☘"], kitchen.Pantry.Spices);
        Assert.Equal(0.1f, kitchen.Pantry.Weights[7]);
    }

    [Fact]
    public void A_damaged_save_gives_way_to_its_backup_and_both_to_a_new_one_but_nothing_is_lost()
    {
        using var kitchen = new Kitchen();
        Assert.DoesNotContain(kitchen.Rig.Log.Lines, line => line.Level == LogLevel.Warning);   // there never was a save
        // The first start writes a save but no backup; the backup appears with the next write.
        Assert.Equal(["Save"], kitchen.Files);
        kitchen.Pantry.Flour = 40;
        // Losing the focus saves as quitting does. The backup then holds the 40 too and not the
        // state before, as the restart with a damaged save shows.
        ApplicationEventDefine.ApplicationFocus.SendEventMessage(false);
        Assert.Equal(["Save", "Save.backup"], kitchen.Files);

        kitchen.Cut("Save");
        kitchen.Restart();
        Assert.Equal(40, kitchen.Pantry.Flour);
        Assert.Single(kitchen.Files, file => file.StartsWith("Save.damaged-20260601", StringComparison.Ordinal));

        // Loading from the backup has put a readable save in place again, so there is one to cut a
        // second time.
        kitchen.Cut("Save");
        kitchen.Cut("Save.backup");
        kitchen.Restart();
        // With both files cut, the player starts anew. The damaged files are renamed and not
        // deleted, which makes two old saves and one old backup by now.
        Assert.Equal(3, kitchen.Pantry.Flour);
        Assert.Equal(2, kitchen.Files.Count(file => file.StartsWith("Save.damaged-", StringComparison.Ordinal)));
        Assert.Single(kitchen.Files, file => file.StartsWith("Save.backup.damaged-", StringComparison.Ordinal));
    }

    [Fact]
    public void A_failing_repair_counts_as_damage()
    {
        using var kitchen = new Kitchen();
        kitchen.Pantry.Flour = 40;
        GameSave.Current.SaveFile();
        kitchen.Pantry.Flour = -1;
        // Unlike SaveFile above, this write leaves the backup alone, so the 40 is still there when
        // the repair refuses -1.
        kitchen.Pantry.SaveToFile();
        kitchen.Rig.Game.Step();
        kitchen.Restart();
        Assert.Equal(40, kitchen.Pantry.Flour);
    }

    [Fact]
    public void Repairs_hear_which_version_wrote_the_data()
    {
        using var kitchen = new Kitchen();
        // With no save to load, the repair still runs and is told 0.0.1.
        Assert.Equal(new Version(0, 0, 1), kitchen.Pantry.RepairedFrom);
        Assert.Equal(DeviceUtility.ApplicationVersion, GameSave.Current.Get<MetaProfile>().ClientVersion);
        // The version told to the repair is the one stored in MetaProfile, which initialising sets
        // to the running version. An older one must therefore be put in after the start and before
        // the write.
        GameSave.Current.Get<MetaProfile>().ClientVersion = "0.2.9";
        GameSave.Current.SaveFile();
        kitchen.Restart();
        Assert.Equal(new Version(0, 2, 9), kitchen.Pantry.RepairedFrom);
    }

    [Theory]
    [InlineData(true, 3, 1)]      // the other profiles stay as they are
    [InlineData(false, 40, 0)]    // the whole save counts as damaged
    public void A_profile_that_the_save_lacks_is_a_new_players_when_it_may_recover(bool canRecover, int flour, int playedLevels)
    {
        using var kitchen = new Kitchen();
        GameSave.Current.Get<MetaProfile>().ParentSignature = "before";
        kitchen.Pantry.Flour = 40;
        GameSave.Current.SaveFile();
        // The profile goes from the save but stays in the backup, which is where the 40 of the
        // second case comes from.
        DataSaver.DeleteKey(nameof(PantryProfile));
        kitchen.Pantry.CanRecover = canRecover;
        // The rig is restarted directly, because Kitchen.Restart would initialise the save before
        // CanRecover could be set on its new profile.
        kitchen.Rig.Restart();
        var save = Kitchen.NewSave();
        save.Get<PantryProfile>().CanRecover = canRecover;
        PersistentObjectLocator.Register(save);
        save.Initialize();
        Assert.Equal(flour, save.Get<PantryProfile>().Flour);
        // The number serves as a switch here: 0 expects the log line about trying the backup, 1
        // expects it to be absent.
        Assert.Equal(playedLevels == 0, kitchen.Rig.Logged("尝试读取备份存档"));
    }

    [Fact]
    public void A_scene_switch_writes_only_after_five_minutes_of_play()
    {
        using var kitchen = new Kitchen();
        kitchen.Pantry.Flour = 40;
        // At 299 seconds the jump writes nothing; two more make 301, past the limit of 300, and
        // the next jump writes. The new backup is the sign of that write.
        kitchen.Rig.Game.Run(299);
        SceneEventDefine.JumpScene.SendEventMessage("Main");
        Assert.Equal(["Save"], kitchen.Files);
        kitchen.Rig.Game.Run(2);
        SceneEventDefine.JumpScene.SendEventMessage("Main");
        Assert.Equal(["Save", "Save.backup"], kitchen.Files);
        // With the backup deleted, a further write would bring it back, so its absence shows that
        // a jump right after a write stores nothing.
        DataSaver.DeleteBackup();
        SceneEventDefine.JumpScene.SendEventMessage("GameScene");
        Assert.Equal(["Save"], kitchen.Files);
    }

    [Fact]
    public void The_servers_copy_is_read_beside_the_save_and_taken_over_whole()
    {
        using var kitchen = new Kitchen();
        (kitchen.Pantry.Flour, kitchen.Pantry.Spices) = (40, ["curry", "mint"]);
        GameSave.StoreCacheFile(true);
        // These bytes play the part of the server's copy with a Flour of 40; the local pantry is
        // changed afterwards so that the two can be told apart.
        var uploaded = GameSave.LoadRawBytesFromCache();
        var signature = GameSave.CalculateSignature(uploaded);
        (kitchen.Pantry.Flour, kitchen.Pantry.Spices) = (1, ["salt", "pepper", "dill"]);
        Assert.Null(GameSave.Current.GetServer<PantryProfile>());

        Assert.True(GameSave.Current.TryLoadServerData(Encoding.UTF8.GetString(uploaded)));
        Assert.Equal((40, 1), (GameSave.Current.GetServer<PantryProfile>()!.Flour, kitchen.Pantry.Flour));
        Assert.Equal(signature, GameSave.Current.GetServerSignature());
        // The signature is the MD5 of the bytes in lower-case hex, pinned here by a known pair.
        Assert.Equal("5d41402abc4b2a76b9719d911017c592", GameSave.CalculateSignature("hello"u8.ToArray()));

        Assert.True(GameSave.Current.TryOverwriteWithServerCache());
        Assert.Equal(40, kitchen.Pantry.Flour);
        // The list is replaced and not merged, so none of the three local spices remain.
        Assert.Equal(["curry", "mint"], kitchen.Pantry.Spices);
        Assert.Equal(signature, GameSave.Current.Get<MetaProfile>().ParentSignature);
    }

    /// <summary>
    /// The cases are a text that breaks off, a value that the repair refuses, null in place of a
    /// list, and an array where an object belongs. Each is refused without touching the local
    /// profiles, and leaves nothing to take over.
    /// </summary>
    [Theory]
    [InlineData("{ \"PantryProfile\": { \"Flour\": ")]
    [InlineData("{ \"PantryProfile\": { \"Flour\": -1 } }")]
    [InlineData("{ \"PantryProfile\": { \"Spices\": null } }")]
    [InlineData("[]")]
    public void A_bad_copy_from_the_server_changes_nothing(string text)
    {
        using var kitchen = new Kitchen();
        kitchen.Pantry.Flour = 40;
        Assert.False(GameSave.Current.TryLoadServerData(text));
        Assert.False(GameSave.Current.TryOverwriteWithServerCache());
        Assert.Equal(40, kitchen.Pantry.Flour);
    }

    [Fact]
    public void A_copy_that_cannot_be_taken_over_whole_is_not_taken_over_at_all()
    {
        using var kitchen = new Kitchen();
        kitchen.Pantry.Flour = 40;
        GameSave.Current.Get<MetaProfile>().ParentSignature = "mine";
        Assert.True(GameSave.Current.TryLoadServerData("""{ "MetaProfile": { "ParentSignature": "theirs" } }"""));
        // Puts a pantry that the repair refuses straight into the server cache, past the checks of
        // TryLoadServerData. The takeover must find this out before it changes anything, or
        // MetaProfile would already say "theirs".
        GameSave.SaveToServerCache(nameof(PantryProfile), new PantryProfile { Flour = -1 });
        Assert.False(GameSave.Current.TryOverwriteWithServerCache());
        Assert.Equal((40, "mine"), (kitchen.Pantry.Flour, GameSave.Current.Get<MetaProfile>().ParentSignature));
    }

    [Fact]
    public void The_same_save_is_always_the_same_text()
    {
        using var kitchen = new Kitchen();
        var first = GameSave.LoadRawBytesFromCache();
        // Sends the text through the profiles and back. It must come out identical, because the
        // signature is calculated from the bytes and would otherwise change without any change in
        // the data.
        DataSaver.SaveRawWithCache(Encoding.UTF8.GetString(first));
        GameSave.Current.LoadIntoFromCache();
        GameSave.Current.SaveToCache();
        Assert.Equal(Encoding.UTF8.GetString(first), Encoding.UTF8.GetString(GameSave.LoadRawBytesFromCache()));
    }
}
