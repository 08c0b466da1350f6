/*
 * Shows the trophy road, the league behind it, and the strip that sums both up on the main screen.
 * The usual path is to set the trophies, open the street so that this state counts as seen, and
 * then add more through Profile. The gain is played when the road is opened or OnDisplay is called
 * again, and that is what the strips record. UntilIdle then clears away the unlock windows until
 * the road can be used.
 */
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The trophy road, its league, and its strip on the main screen.</summary>
public static class Road
{
    static readonly Box TopOfTheStreet = new(0, 0, 1080, 1700);

    /// <summary>
    /// Read anew from the current save on each use, so it is not tied to a save that has been
    /// replaced.
    /// </summary>
    static PlayerGrowthProfile Profile => GameSave.Current.Get<PlayerGrowthProfile>();

    /// <summary>
    /// Works only while the road is on the stage, since the list is looked up there by name.
    /// </summary>
    static VirtualList List(Showcase show) => (VirtualList)Showcase.FindUi(show.Game.Stage, "ListItem")!;

    /// <summary>
    /// The back button counts as the sign that the road has finished its show. Unlock windows would
    /// hold that up, so they are dismissed on each frame while waiting.
    /// </summary>
    static void UntilIdle(Showcase show) =>
        show.Until(() => Showcase.FindUi(show.Game.Stage, "CompTop/BtnBack") != null, 60, show.DismissUnlock).Run(0.5);

    [Exhibit("Road/Whole")]
    public static void Whole(Showcase show)
    {
        show.WithTrophies(90).OpenStreet();
        show.Tap("BtnPlayerLevelInfo").Run(1.2);
        show.TapAt(new(580, 1160)).Run(0.4).Shot("tip");
        var pane = List(show).Pane;
        pane.ScrollToBottom();
        show.Run(3.5).Shot("0");
        // Shot 0 is the bottom, and each step goes 2000 up until the top is reached. From a
        // position of 4500 that takes three steps: 2500, 500, and a last one that reaches the top.
        for (var screen = 1; pane.Position.Y > 0; screen++)
        {
            pane.Position -= new Vector2(0, 2000);
            show.Run(0.1).Shot($"{screen}");
        }
    }

    [Exhibit("Road/Replay")]
    public static void Replay(Showcase show)
    {
        show.WithTrophies(75).OpenStreet();
        // Added after the street has been displayed, so the gain is still unseen when the road is
        // opened and is replayed there.
        Profile.AddExp(60);
        show.Tap("BtnPlayerLevelInfo").Strip("reward", 2.8).Run(0.6).Strip("unlock", 3.2);
        UntilIdle(show);
        show.Shot().Tap("BtnBack").Strip("back", 0.4);
    }

    [Exhibit("Road/League opens")]
    public static void LeagueOpens(Showcase show)
    {
        var main = show.WithTrophies(3510).OpenStreet();
        show.Shot("strip");
        Profile.AddExp(90);
        // The second display finds the trophies added since the first and plays the way to the
        // league. The strips begin once it has completed.
        show.Await(main.OnDisplay()).Strip("lock", 3).Run(0.4).Strip("burst", 1.4);
        UntilIdle(show);
        show.Shot().Tap("CompBox/BtnHelp").Run(0.3).Shot("box");
    }

    [Exhibit("Road/New stage")]
    public static void NewStage(Showcase show)
    {
        var main = show.WithTrophies(5290).OpenStreet();
        Profile.AddExp(210);
        show.Await(main.OnDisplay());
        // The stage in the save changes in the middle of the show, so the strips are timed from
        // that moment and not from the opening.
        show.Until(() => GameSave.Current.Get<PlayerStageProfile>().Stage == 2).Run(0.4).Strip("flight", 1.6).Strip("emblem", 1.8);
        UntilIdle(show);
        show.Shot();
        // The road has moved to the player's place by now; zero brings it back to its top.
        List(show).Pane.Position = default;
        show.Run(0.2).Shot("top").Tap("BtnStageItemGift").Run(0.3).Shot("rewards");
    }

    [Exhibit("Road/Season countdown")]
    public static void SeasonCountdown(Showcase show)
    {
        Kit.Background(show);
        var league = GameSave.Current.Get<PlayerStageProfile>();
        league.SetStageSeasonUnlock();
        // Unlock and end time are set before Initialize, so that the countdown has a season to
        // count. 53 hours leave 2 days and 5 hours.
        league.SetStageSeasonEndTime(TimeKit.GetServerTimeUtc().AddHours(53));
        var countdown = show.Put(PlayerGrowthHelper.RoadPackage + nameof(CompStageSeasonCountdown), new(340, 1100));
        ((CompStageSeasonCountdown)countdown).Initialize();
        show.Shot();
    }

    [Exhibit("Road/Strip")]
    public static void Strip(Showcase show)
    {
        var main = show.WithTrophies(85).OpenStreet();
        show.Shot();
        Profile.AddExp(50);
        // Not awaited, as the three strips, 7.2 seconds together, have to be taken while it runs.
        // The wait afterwards also dismisses unlock windows, which could otherwise keep the task
        // from ever completing.
        var display = main.OnDisplay();
        show.Strip("trophies", 2.4, TopOfTheStreet).Strip("reward", 2.4, TopOfTheStreet).Strip("unlock", 2.4, TopOfTheStreet);
        show.Until(() => display.IsCompleted, eachFrame: show.DismissUnlock).Run(0.5).Shot("free box");
    }

    /// <summary>The main screen of a player for whom something waits everywhere.</summary>
    [Exhibit("Screens/Badges")]
    public static void Badges(Showcase show)
    {
        // The counts are functions by type, put in place before the street opens so that its
        // badges have them from the start.
        var counts = show.Game.Get<RedPointCounts>().ByType;
        counts[RedPointEventType.Team] = () => 12;
        counts[RedPointEventType.DailyTasksView] = () => 3;
        counts[RedPointEventType.ButtonCollection_LuckySpin] = () => 2;
        show.WithTrophies(350).OpenStreet();
        show.Shot().Tap("BtnCollection").Run(0.5).Shot("menu");
        // The tap at the left edge closes the menu first, so that the navigation buttons can be
        // reached. They are taken by position in their list.
        show.TapAt(new(4, 1500)).Run(0.5).Tap(show.Shown<List>("ListNavigationButton")[1]).Run(0.8).Shot("team");
        show.Tap(show.Shown<List>("ListNavigationButton")[3]).Run(0.8).Shot("tasks");
    }

    [Exhibit("Road/Strip icons")]
    public static void StripIcons(Showcase show)
    {
        var main = show.OpenStreet();
        // One window is used for all values: the trophies are changed under it and only the level
        // info is refreshed, which is quicker than opening the street again and plays no gain.
        foreach (var trophies in (ReadOnlySpan<int>)[60, 580, 800, 8000])
            show.WithTrophies(trophies).Await(main.RefreshPlayerLevelInfo()).Run(0.6).Shot($"{trophies}");
    }
}
