/*
 * Checks when a guide begins, when it ends and whether it is remembered as completed, using a
 * small table of linked and single guides. The constructor starts the services, registers a
 * LevelInfo and clears the seasoned flag before it initialises the manager, then sets a window
 * opener that just records what it is given. Tests offer a trigger type with parameters to
 * CheckGuideTrigger, and read the outcome from the manager and the saved GuideProfile.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Core;

public sealed class GuideManagerTests : IDisposable
{
    const int Main = 32000011;
    const int Anything = 32000031;
    const int SecondNovice = 32000041;
    const int Level = 32000051;

    /// <summary>
    /// The first three rows form a chain through NextId, and only its last step has NeedSave. The
    /// row with Flag -1 must not begin even when its parameter is offered.
    /// </summary>
    readonly CoreRig _rig = new(("Tables/Guide", """
        [{ "Id": 32000011, "NextId": 32000012, "TriggerParam": ["MainWindow", "GameWin", "21001003"] },
         { "Id": 32000012, "NextId": 32000013, "TriggerType": "FinishLastGuide" },
         { "Id": 32000013, "NeedSave": true, "TriggerType": "FinishLastGuide" },
         { "Id": 32000021, "Flag": -1, "TriggerParam": ["Off"] },
         { "Id": 32000031, "TriggerType": "CustomCondition" },
         { "Id": 32000041, "TriggerType": "EnterGameScene", "TriggerParam": ["NoviceLevel", "2"] },
         { "Id": 32000051, "TriggerType": "EnterGameScene", "TriggerParam": ["11"] }]
        """));

    readonly List<object?> _shown = [];

    public GuideManagerTests()
    {
        CoreServices.Start();
        PersistentObjectLocator.Register(new LevelInfo());
        // CoreRig sets up each game with a seasoned player, so this is undone before the guides
        // are initialised.
        _rig.Game.Settings.Seasoned = false;
        Guides.Initialize();
        Guides.OpenWindow = data =>
        {
            // Keeps the parameter and reports completion at once, so no real window is needed.
            _shown.Add(data.Param);
            return Task.CompletedTask;
        };
    }

    static GuideManager Guides => GuideManager.Instance;

    static GuideProfile Profile => GameSave.Current.Get<GuideProfile>();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void A_guide_begins_when_all_that_it_waits_for_is_named_in_any_order()
    {
        // None of these begins a guide: nothing offered, one name missing, one name too many
        // although it is a repeat, and the guide that is switched off by its flag.
        foreach (var offered in new List<string>[]
        {
            [],
            ["MainWindow", "GameWin"],
            ["MainWindow", "GameWin", "21001003", "21001003"],
            ["Off"]
        })
        {
            Guides.CheckGuideTrigger(TriggerGuideType.FirstInPanel, offered);
            Assert.False(Guides.IsInGuide);
        }
        // The number 21001003 matches the text "21001003" in the table, and param2 is handed on to
        // the window.
        Guides.CheckGuideTrigger(TriggerGuideType.FirstInPanel, new List<object> { "GameWin", 21001003, "MainWindow" }, param2: "button");
        Assert.Equal((Main, Main), (Guides.CurGuideId, Guides.CurGuideTriggerId));
        Guides.CheckGuideTrigger(TriggerGuideType.CustomCondition);   // one at a time
        Assert.Equal(["button"], _shown);
    }

    [Theory]
    [InlineData(false, true)]    // its end is never reached, so it comes again
    [InlineData(true, false)]    // a later step would have saved it
    public void Who_skips_a_guide_never_sees_it_again(bool isSkip, bool comesAgain)
    {
        var (ended, offered) = (0, new List<string> { "MainWindow", "GameWin", "21001003" });
        Guides.CheckGuideTrigger(TriggerGuideType.FirstInPanel, offered, () => ended++);
        // Skipping at the first step also covers the steps not reached, among them the one with
        // NeedSave, so the guide counts as completed. Without a skip the first step alone saves
        // nothing.
        Guides.OnComplete(isSkip);
        Guides.GuideEndCallBack();
        // By now no guide is running, so the second call must not run the callback again and the
        // count stays at 1.
        Guides.GuideEndCallBack();
        Assert.Equal((1, Main, !comesAgain), (ended, Guides.LastGuideId, Profile.IsCompleted(Main)));
        Guides.CheckGuideTrigger(TriggerGuideType.FirstInPanel, offered);
        Assert.Equal(comesAgain, Guides.IsInGuide);
    }

    /// <summary>
    /// The guide looked for has the number after NoviceLevel: 1 finds the row with "2", while 2
    /// would need a row with "3" and finds none. An expected -1 means that no guide runs.
    /// </summary>
    [Theory]
    [InlineData(1, 0, SecondNovice)]
    [InlineData(2, 0, -1)]
    [InlineData(4, 11, Level)]      // the first limit of the level is explained
    [InlineData(4, 12, -1)]
    public void A_level_begins_the_guide_of_its_number(int novice, int limit, int expected)
    {
        (Profile.NoviceLevel, Profile.ShowedNoviceLevel) = (novice, novice);
        // A limit of 0 in the test data means that none is passed.
        Guides.CheckGuideTrigger(TriggerGuideType.EnterGameScene, limit > 0 ? limit : null);
        Assert.Equal(expected, Guides.CurGuideId);
    }

    [Fact]
    public void Without_its_window_a_guide_is_over_and_the_game_goes_on()
    {
        var ended = 0;
        Guides.OpenWindow = null;
        // The callback must still run, once and within this call, or a caller that waits for the
        // end of the guide would never go on.
        Guides.CheckGuideTrigger(TriggerGuideType.CustomCondition, callback: () => ended++);
        Assert.Equal((false, 1, Anything), (Guides.IsInGuide, ended, Guides.LastGuideId));
        // Takes out the expected mistake, since the rig fails the test for those left at its end.
        _rig.Game.TakeMistakes("There is no window for guides");
    }
}
