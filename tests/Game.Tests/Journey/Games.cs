/*
 * Plays the tutorial, a level or a duel from the first tap to the result, and books the outcome in
 * the ledger. PlayLevel and PlayDuel both let ChooseCard pick a card and start, then hand over to
 * Cook, which runs the kitchen until the result window is on top. They read that window before the
 * next wait of Sitting, whose answers would close it. The text they return describes the game in
 * one line.
 */
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tutorial;
using static Torvik.Quenbar.Tests.Journey.Sight;

namespace Torvik.Quenbar.Tests.Journey;

/// <summary>A level or a duel from its button to its result. Without a cook the walker only looks on, and loses.</summary>
static class Games
{
    /// <summary>He lets the first novice level go by once.</summary>
    public static void PlayTutorial(this Sitting sitting, ScriptedPlayer cook)
    {
        // No cook works here, so the first attempt fails. In the loop below he cooks each frame,
        // while Sitting answers the windows between the levels.
        sitting.Until(() => Top is GameFailWindowBase);
        foreach (var level in Enumerable.Range(1, GuideProfile.MaxNoviceLevel))
            sitting.Until(() => GameSave.Current.Get<GuideProfile>().NoviceLevel == level, cook.Tick);
        sitting.Ledger.BookTrophies("tutorial", FirstItems.Trophies);
    }

    /// <returns>The line for the diary.</returns>
    public static string PlayLevel(this Sitting sitting, ScriptedPlayer? cook)
    {
        sitting.Show.Tap("CompRestaurantPanel/BtnPlay");
        var card = ChooseCard(sitting);
        // What a defeat costs: a shield if he has one, else the card. It is booked only when he
        // loses.
        var stake = sitting.Ledger[Ledger.Shields] > 0 ? Ledger.Shields : card;
        var level = Cook(sitting, cook, () => Top is GameWinWindowBase or GameFailWindowBase);
        var name = level.LevelInfo.IsSpecialRuleLevel ? "bonus" : $"{level.LevelInfo.Region}-{level.LevelInfo.RegionLvl}";
        if (Top is not GameWinWindowBase result)
        {
            sitting.Ledger.Book("lost levels", stake, -1);
            return $"{name} lost";
        }
        // This waits on Show, not on Sitting, so that nobody taps the window away before BookWin
        // has read its amounts.
        sitting.Show.Until(() => Showcase.FindUi(result, "BtnNext") != null).Run(0.5);
        sitting.Ledger.BookWin(level, result);
        return $"{name} stars {level.LevelScore}, goal {level.LevelGoalReached}, takings {level.LevelRuntimeData.CurGolds:0}";
    }

    /// <inheritdoc cref="PlayLevel"/>
    public static string PlayDuel(this Sitting sitting, ScriptedPlayer cook)
    {
        sitting.GoTo(NavigationButtonType.Activity);
        sitting.Show.Tap("BtnMatchmaking");
        var card = ChooseCard(sitting);
        var score = Cook(sitting, cook, () => Top is RestaurantPvpResultWindow).LevelGoalReached;
        var opponentScore = RestaurantPvpManager.Instance.RuntimeData!.OpponentRestaurantScore;
        var result = (RestaurantPvpResultWindow)Top!;
        sitting.Show.Until(() => result.CurrentPhase == RestaurantPvpResultWindow.Phase.SummaryWaits);
        // A duel uses up the card whatever the result, and no shield is considered.
        sitting.Ledger.Book("duels", card, -1);
        sitting.Ledger.BookDuel(score, opponentScore, result);
        return $"duel {score} : {opponentScore}";
    }

    /// <summary>Takes the card that he has most of, and sets out.</summary>
    static int ChooseCard(Sitting sitting)
    {
        // The ledger decides, not the number on the card. Of equal cards the first is taken, and
        // at least one must have the status Normal.
        var card = sitting.Reach<PreparationWindow>().All<CompCardItem>()
            .Where(item => item.CardItemStatus == CardItemStatus.Normal)
            .MaxBy(item => sitting.Ledger[item.Entry.Id])!;
        if (!card.IsSelected) sitting.Show.ScrollToAndTap(card);
        do
        {
            sitting.Reach<PreparationWindow>();
            // The half second gives a recommendation time to open before the loop looks at the top
            // window. If one has opened, the next Reach waits while Sitting closes it, and Play is
            // tapped again.
            sitting.Show.Tap("PreparationWindow/BtnPlay").Run(0.5);
        }
        while (Top is WorkTableUpgradeWindow);   // Play first recommends what he could still buy for that kitchen
        return card.Entry.Id;
    }

    static LevelManager Cook(Sitting sitting, ScriptedPlayer? cook, Func<bool> isOver)
    {
        sitting.Until(() => LevelManager.Instance is { IsRunning: true });
        // Kept for the callers, who read score and takings from it after the game is over.
        var level = LevelManager.Instance!;
        var card = sitting.Show.Game.Stage.All<OperatingSpaceCardItem>().Single();
        sitting.Until(isOver, () =>
        {
            cook?.Tick();
            // The walker plays his own card whenever it is ready, even without a cook, but only
            // while the level runs.
            if (level.IsRunning && card.CurrentStatus == RestaurantCardItemStatus.Activate) sitting.Show.TapAt(card.CentreInRoot);
        });
        return level;
    }
}
