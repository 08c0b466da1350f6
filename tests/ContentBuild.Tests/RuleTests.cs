/*
 * Runs the content rules over the game's own files, once as they are and then with a single slip
 * put into one of them. The constructor and the field together gather these files into a
 * `ContentFolder`; `Replace` puts the slip in and `Faults` returns what the rules complain of, as
 * lines of text. xUnit makes a new instance for each case, so every slip starts from an unspoiled
 * folder and `Dispose` clears it away afterwards. A new rule is covered by another `InlineData`
 * row, as long as the files it reads are gathered here.
 */
namespace Torvik.Quenbar.ContentBuild.Tests;

public sealed class RuleTests : IDisposable
{
    /// <summary>
    /// Spelled from the content root like the names in the rows, since `Replace` gets it as it
    /// stands. The path must be covered by one of those given to `_content`.
    /// </summary>
    const string Kitchen = "Assets/Game/Restaurants/Restaurant_26000001/Restaurant_26000001.prefab.xml";

    const string Settings = "Interface/GameSettingWindowPackage/GameSettingWindow.xml";

    /// <summary>
    /// Paths may stop in the middle of a name: the one that ends in `Restaurant_` is what brings in
    /// the file that `Kitchen` names.
    /// </summary>
    readonly ContentFolder _content = new ContentFolder().WithTheGames("Tables")
        .WithTheGames("Texts")
        .WithTheGames(Settings)
        .WithTheGames("Assets/Game/Restaurants/Common/Prefabs/Kitchen")
        .WithTheGames("Assets/Game/Restaurants/Restaurant_26000001/Restaurant_")
        .WithTheGames("Assets/Game/Restaurants/Restaurant_26000001/Prefabs/Kitchen");

    /// <summary>
    /// Adds to the field's folder the work table files of restaurants 26000001 to 26000004, though
    /// the full kitchen comes from the first alone.
    /// </summary>
    public RuleTests()
    {
        const int Restaurants = 4;
        for (var region = 1; region <= Restaurants; region++)
            _content.WithTheGames($"Assets/Game/Restaurants/Restaurant_{26000000 + region}/WorkTableSimulator");
    }

    public void Dispose() => _content.Dispose();

    /// <summary>
    /// The ground for the slips below: if the untouched files had faults, a row could pass on a
    /// fault that its slip did not cause.
    /// </summary>
    [Fact]
    public void The_games_own_tables_are_sound() => Assert.Empty(_content.Faults());

    /// <summary>One slip in one file, and the words that lead to it.</summary>
    [Theory]
    [InlineData("Tables/Dish/WaffleStand.json", "\"Cmplx\": 3,", "\"Complexity\": 3,", "WaffleStand.json(2): ", "Complexity")]
    [InlineData("Tables/Dish/WaffleStand.json", "\"Id\": 24001002", "\"Id\": 99001002", "WaffleStand.json(3): ", "begin with 24")]
    [InlineData("Tables/Dish/WaffleStand.json", "[23000101, 23000102]", "[23000102]", "WaffleStand.json(3): ", "the step before")]
    [InlineData("Tables/Level/WaffleStand.json", "\"Score\": [60, 85, 105]", "\"Score\": [60, 105, 85]",
        "WaffleStand.json", "rising values")]
    [InlineData("Tables/Level/WaffleStand.json", "\"Score\": [60, 85, 105]", "\"Score\": [60, 85, 400]", "WaffleStand.json", "bring only")]
    [InlineData("Tables/Level/WaffleStand.json", "\"Score\": [4, 8, 12]", "\"Score\": [4, 8, 17]", "WaffleStand.json", "there are only 16")]
    [InlineData("Tables/PlayerGrowth/TrophyRoad.json", "\"RequiresExp\": 50,", "\"RequiresExp\": 25,", "TrophyRoad.json(4): ", "must rise")]
    [InlineData("Tables/PlayerGrowth/TrophyRoad.json", "\"UnlockItem\": 52000002", "\"UnlockItem\": 52000005",
        "TrophyRoad.json(53): ", "stages must rise")]
    [InlineData("Tables/PlayerGrowth/TrophyRoad.json", "\"Id\": 41001003", "\"Id\": 41001009",
        "TrophyRoad.json(5): ", "no ItemEntry 41001009")]
    [InlineData("Texts/en/Cards.json", "\"NAME_41001003\"", "\"NAME_HARP\"", "FirstCards.json(4): ", "NAME_41001003")]
    [InlineData("Texts/en/Core.json", "\"TIME_TIPS_S\"", "\"SECONDS\"", "Texts/en(1): ", "TIME_TIPS_S")]
    [InlineData(Settings, "\"SETTING_MUSIC\"", "\"SETTING_COMBO\"", "GameSettingWindow.xml", "no English text SETTING_COMBO")]
    [InlineData(Settings, "\"SETTING_MUSIC\"", "\"Music\"", "GameSettingWindow.xml", "no English text Music")]
    [InlineData("Tables/DailyTasks/Daily.json", "\"CompleteType\": 10", "\"CompleteType\": 22", "Daily.json", "the deed 22")]
    [InlineData("Tables/DailyTasks/Daily.json", "\"CompleteType\": 10", "\"CompleteType\": 1002", "Daily.json", "the deed 1002")]
    [InlineData(Kitchen, "linkedId=\"22000103\"", "linkedId=\"22000109\"",
        "Restaurant_26000001.prefab.xml", "no device or ingredient 22000109")]
    [InlineData(Kitchen, "<CustomerSeatEntry index=\"4\"/>", "<CustomerSeatEntry index=\"3\"/>",
        "Restaurant_26000001.prefab.xml", "seats are numbered")]
    [InlineData(Kitchen, "ingredients=\"23000105\" target=\"#Glasses\"", "ingredients=\"23000105\" target=\"#Device_1\"",
        "Restaurant_26000001.prefab.xml", "dish 24001006 has no way")]
    [InlineData(Kitchen, "size=\"1.9,1.68\"", "size=\"0.9,1.68\"", "Restaurant_26000001.prefab.xml", "must be at least")]
    [InlineData(Kitchen, "size=\"1.9,1.68\"", "size=\"2.9,1.68\"", "Restaurant_26000001.prefab.xml", "Trash overlap")]
    [InlineData(Kitchen, "<Trash ", "<Figure/><UpgradableEntityAnimation linkedId=\"22000104\"/><Trash ",
        "Restaurant_26000001.prefab.xml", "needs the clip 'work3'")]
    public void A_slip_is_found_with_its_file_and_line(string file, string text, string slip, string place, string fault)
    {
        _content.Replace(file, text, slip);
        Assert.Contains(_content.Faults(), found =>
            found.Contains(place, StringComparison.Ordinal) && found.Contains(fault, StringComparison.Ordinal));
    }
}
