/*
 * Breaks duels between two games, Ann's and Bob's, at chosen phases and checks what it costs or
 * brings each of them. A test leads both to a phase with GoTo, lets something go wrong, closes the
 * dialog or result, and compares Ann's account with the one before. Calls to static parts of the
 * game act on whichever game was entered last, so Enter must come before them.
 */
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Hosting;
using static Torvik.Quenbar.Tests.TwoPlayers;

namespace Torvik.Quenbar.Tests;

/// <summary>Whatever breaks, the player gets a dialog or a result, and then the main window.</summary>
public class BrokenDuelTests
{
    const string NoMatch = "RESTAURANT_PVP_MATCH_FAILED", NoLine = "RESTAURANT_PVP_NETWORK_ERROR";

    public enum Mishap { OpponentVanishes, LineIsCut, ServerStops }

    /// <summary>
    /// Up to the found opponent a break costs no card; from loading on, the card is spent although
    /// neither stars nor rating change.
    /// </summary>
    [Theory]
    [InlineData(Mishap.OpponentVanishes, DuelPhase.Searching, NoMatch, 0)]
    [InlineData(Mishap.OpponentVanishes, DuelPhase.LevelKnown, NoMatch, 0)]
    [InlineData(Mishap.OpponentVanishes, DuelPhase.Loading, NoLine, -1)]
    [InlineData(Mishap.LineIsCut, DuelPhase.Found, NoMatch, 0)]
    [InlineData(Mishap.LineIsCut, DuelPhase.Cooking, NoLine, -1)]
    [InlineData(Mishap.ServerStops, DuelPhase.Searching, NoMatch, 0)]
    [InlineData(Mishap.ServerStops, DuelPhase.Cooking, NoLine, -1)]
    public void A_duel_that_breaks_off_is_not_settled(Mishap mishap, DuelPhase phase, string dialog, int cards)
    {
        using var two = new TwoPlayers();
        two.GoTo(phase);
        Happen(two, mishap);
        two.ConfirmDialog(two.Ann, dialog);
        two.AssertAnnIsBack(cards, stars: 0, rating: 0);
    }

    [Theory]
    [InlineData(Mishap.OpponentVanishes, DuelPhase.Cooking)]
    [InlineData(Mishap.OpponentVanishes, DuelPhase.Result)]
    [InlineData(Mishap.ServerStops, DuelPhase.Result)]
    public void A_duel_that_can_be_finished_counts(Mishap mishap, DuelPhase phase)
    {
        using var two = new TwoPlayers();
        two.GoTo(phase);
        Happen(two, mishap);
        // A duel still cooking has to be played to its end first; in the result phase it is
        // already over.
        if (phase == DuelPhase.Cooking) two.RunOut();
        Assert.Equal(80, TwoPlayers.Duel(two.Ann).OpponentRestaurantScore);
        two.LeaveResult(two.Ann);
        two.AssertAnnIsBack(cards: -1, stars: 1, rating: 30);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_leaves_in_the_lead_has_lost_and_the_other_has_won(bool closesTheGame)
    {
        using var two = new TwoPlayers();
        two.GoTo(DuelPhase.Cooking);
        // Bob leads with 100 points, so the loss that follows can come only from his leaving.
        Earn(two.Bob, 100);
        two.Server.Run(0.5);
        two.Bob.Game.Enter();
        if (closesTheGame) ApplicationEventsDispatcher.OnApplicationQuit();
        else
        {
            two.Bob.Tap("BtnBack");
            two.Until(() => Shows<CommonTipsWindow>(two.Bob));
            two.Bob.Tap("BtnQuit");
        }
        two.Server.Run(1);
        var (_, stars, rating) = Account(two.Bob);
        // The loss is booked on Bob's side as soon as he leaves, without waiting for Ann to
        // finish.
        Assert.Equal((two.Before.Stars - 1, true), (stars, rating < two.Before.Rating));
        // His game disappears after the loss has been booked; Ann plays on alone.
        if (closesTheGame) two.BobVanishes();
        two.RunOut();
        // Whoever leaves is counted with zero, whatever he had earned.
        Assert.Equal(0, TwoPlayers.Duel(two.Ann).OpponentRestaurantScore);
        two.LeaveResult(two.Ann);
        two.AssertAnnIsBack(cards: -1, stars: 1, rating: 30);
    }

    /// <summary>A rival who has given up must not take the other down with him.</summary>
    [Fact]
    public void Who_closes_the_game_after_the_rival_has_left_loses_nothing()
    {
        using var two = new TwoPlayers();
        two.GoTo(DuelPhase.Cooking);
        // Bob goes first and is asked, as he has something to lose. Ann is not asked, for her
        // rival is gone by then. The cast gives the list its type, which a foreach cannot infer.
        foreach (var (player, isAsked) in ((GameRig, bool)[])[(two.Bob, true), (two.Ann, false)])
        {
            player.Game.Enter();
            Assert.Equal(isAsked, RestaurantPvpLevelManager.PvpInstance!.AsksBeforeClosing());
            ApplicationEventsDispatcher.OnApplicationQuit();
            two.Server.Run(1);
        }
        Assert.Equal((two.Before.Stars - 1, two.Before.Stars), (Account(two.Bob).Stars, Account(two.Ann).Stars));
        Assert.Equal(two.Before.Rating, Account(two.Ann).Rating);
    }

    [Fact]
    public void Without_the_final_scores_the_last_ones_decide()
    {
        using var two = new TwoPlayers();
        two.GoTo(DuelPhase.Cooking);
        // The long delay keeps Bob's final score from reaching Ann in time, so her result must
        // appear without it.
        Gallery.Exhibits.Duels.SkipDuelTo(two.Ann, 3).Link().Delay = 1000;
        two.Until(() => Shows<RestaurantPvpResultWindow>(two.Ann), seconds: 16);
        two.LeaveResult(two.Ann);
        two.AssertAnnIsBack(cards: -1, stars: 1, rating: 30);
    }

    [Fact]
    public void A_level_that_makes_no_sense_ends_the_search_and_costs_nothing()
    {
        using var content = new PlayerFolder();
        var tables = Directory.CreateDirectory(Path.Combine(content.Path, "Tables")).FullName;
        // The tables are copied so that one level can be spoiled without touching the built
        // content.
        foreach (var file in Directory.GetFiles(Path.Combine(new BuiltContent(null).Folder!, "Tables")))
            File.Copy(file, Path.Combine(tables, Path.GetFileName(file)));
        var levels = Path.Combine(tables, "DuelLevel.text");
        File.WriteAllText(
            levels, File.ReadAllText(levels).Replace("SceneStandaloneAndCustomerStandalone", "None", StringComparison.Ordinal));
        using var two = new TwoPlayers(new() { ContentFolder = content.Path });
        two.GoTo(DuelPhase.Found);
        two.ConfirmDialog(two.Ann, NoMatch);
        // Both games read the same spoiled level, so the complaint is collected from both.
        foreach (var player in (GameRig[])[two.Ann, two.Bob]) player.Game.TakeMistakes("makes no sense");
        two.AssertAnnIsBack(cards: 0, stars: 0, rating: 0);
    }

    /// <summary>
    /// A vanished opponent touches Bob alone and a cut line Ann alone. A stopped server cuts both
    /// and marks both links as down.
    /// </summary>
    static void Happen(TwoPlayers two, Mishap mishap)
    {
        if (mishap == Mishap.OpponentVanishes) two.BobVanishes();
        else two.Ann.Link().CutConnections();
        if (mishap != Mishap.ServerStops) return;
        two.Bob.Link().CutConnections();
        two.Bob.Link().IsDown = true;
        two.Ann.Link().IsDown = true;
    }
}
