/*
 * Checks how table rows are found by id, how a table gets its prefix, and how the boot reports a
 * bad table. Load fills two small tables from JSON, and GameConfig uses the first two digits of an
 * id to pick the table to ask. Another test questions fresh tables from many threads at once. The
 * last one copies the built content to a folder of its own, spoils one table there and runs the
 * real boot.
 */
using Torvik.Quenbar.Player.Growth;

namespace Torvik.Quenbar.Tests.Core;

public sealed class GameConfigTests
{
    public sealed class FruitEntry : DataEntry
    {
        public string Name = "";
        public List<int> Prices = [];
        public Vector2 Offset;
        public DayOfWeek Day;
    }

    public sealed class FruitConfig : DataCollection<FruitEntry>
    {
        /// <summary>
        /// A setting of the table itself, not of a row; it is filled from a JSON object that has no
        /// Id.
        /// </summary>
        public int MaxFruits = 3;
    }

    sealed class NutConfig : DataCollection<DataEntry>;

    static GameConfig Load(string fruits, string nuts)
    {
        var config = new GameConfig { DataCollection = { new FruitConfig(), new NutConfig() } };
        TableReader.Fill(config.DataCollection[0], fruits);
        TableReader.Fill(config.DataCollection[1], nuts);
        return config;
    }

    [Fact]
    public void A_row_is_found_by_its_id_alone()
    {
        using var rig = new CoreRig();
        // The object without an Id does not count for the prefix, so the fruits get 71 from 7101
        // and the nuts 72 from 7200001. Of the two rows with 7102, the first is the one that is
        // found.
        var config = Load("""
            [{ "MaxFruits": 7 },
             { "Id": 7101, "Name": "apple", "Prices": [1, 2], "Offset": [0.5, -2], "Day": "Monday" },
             { "Id": 7102, "Name": "pear" }, { "Id": 7102, "Name": "second" }, { "Id": 7301, "Name": "lost" }]
            """, """[{ "Id": 7200001 }, { "Id": 7103 }]""");
        PersistentObjectLocator.Register(config);
        config = PersistentObjectLocator.Get<GameConfig>();

        var apple = config.QueryById<FruitEntry>(7101)!;
        Assert.Equal(("apple", 2, new Vector2(0.5f, -2), DayOfWeek.Monday), (apple.Name, apple.Prices[1], apple.Offset, apple.Day));
        Assert.Equal("pear", config.QueryById<FruitEntry>(7102)!.Name);
        Assert.Equal(7200001, config.QueryById(7200001)!.Id);
        Assert.Equal(7, config.Get<FruitConfig>()!.MaxFruits);
        // Asked directly, a table finds the row whatever its prefix; only the search through
        // GameConfig depends on the first two digits.
        Assert.Equal("lost", config.Get<FruitConfig>()!.QueryById(7301)!.Name);
        Assert.Null(config.QueryById(7301));            // its first two digits are not the table's
        Assert.Null(config.QueryById(7103));            // lives in the later table, the earlier one is asked
        Assert.Null(config.QueryById<FruitEntry>(7200001));
        // Tables are fetched by their own type, so the base class of NutConfig finds nothing.
        Assert.Null(config.Get<DataCollection<DataEntry>>());
    }

    /// <summary>
    /// A prefix needs two digits, so an id of 7 gives NA just as an empty table does. In the last
    /// case 11 comes second and has no say.
    /// </summary>
    [Theory]
    [InlineData("[]", "NA")]
    [InlineData("""[{ "Id": 7 }]""", "NA")]
    [InlineData("""[{ "Id": 73 }]""", "73")]
    [InlineData("""[{ "Id": 6700000 }, { "Id": 11 }]""", "67")]
    public void The_first_row_gives_the_prefix(string rows, string prefix)
    {
        var table = new NutConfig();
        TableReader.Fill(table, rows);
        Assert.Equal(prefix, table.IdPrefix);
    }

    /// <summary>The content build does, while it checks all its rules.</summary>
    [Fact]
    public void Several_cores_may_ask_a_new_table_at_once()
    {
        const int Rounds = 300;
        const int Nodes = 40;
        for (var round = 0; round < Rounds; round++)
        {
            // A new table in each round, so that the very first questions come from several
            // threads together.
            var road = new PlayerGrowthConfig();
            // Unlock item and experience are the same number, so the right answer for a node is
            // the node itself.
            for (var i = 1; i <= Nodes; i++) road.Add(new PlayerGrowthEntry { Id = 4100000 + i, UnlockItem = i, RequiresExp = i });
            Parallel.For(0, Nodes * 4, i =>
            {
                var node = i % Nodes + 1;
                Assert.Equal(("41", node), (road.IdPrefix, road.QueryEntryUnlockExp(node)));
            });
        }
    }

    [Theory]
    [InlineData(null)]
    [InlineData("[]")]
    public void A_table_that_is_missing_or_damaged_stops_the_start(string? text)
    {
        using var content = new PlayerFolder();
        var built = new ContentStore(ContentStore.FindFolder());
        Directory.CreateDirectory(Path.Combine(content.Path, "Tables"));
        File.Copy(ContentManifest.PathIn(built.Folder), ContentManifest.PathIn(content.Path));
        foreach (var table in built.Entries.Where(entry => entry.Address.StartsWith("Tables/", StringComparison.Ordinal)))
        {
            var file = Path.Combine(content.Path, table.FileName);
            // With null the table stays out of the folder, and with "[]" an empty one takes its
            // place, while the copied manifest still describes the built table. Both must end in
            // the same message.
            if (table.Address != "Tables/Level") File.Copy(Path.Combine(built.Folder, table.FileName), file);
            else if (text != null) File.WriteAllText(file, text);
        }
        using var game = new Game(new() { ContentFolder = content.Path });
        Work.Start(BootStrap.Boot);
        // Gives the boot, which was started as work, time to reach the bad table.
        game.Run(0.1);
        Assert.Equal("the table 'Tables/Level' is missing or damaged", BootStrap.Problem);
    }
}
