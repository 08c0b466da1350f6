/*
 * Plays duels against a robot from the main scene and checks what they leave in the player's
 * profiles and how cards move the scores. The first test follows one upgrade through a duel that
 * is quit and then into an ordinary level. The second sends score and card events straight into a
 * running duel and reads the result from its runtime data.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;
using static Torvik.Quenbar.Gallery.Exhibits.Upgrades;

namespace Torvik.Quenbar.Tests;

/// <summary>A duel runs as the last level of its restaurant, but is not that level.</summary>
public class BorrowedLevelTests
{
    /// <summary>
    /// Played is the level the player stands at, Borrowed the one the duel runs on; they differ, so
    /// a mix-up shows.
    /// </summary>
    const int Played = 21002003, Borrowed = 21001020;

    [Fact]
    public void A_duel_books_nothing_on_its_level_and_leaves_an_upgrades_show_to_the_next_one()
    {
        using var game = GameRig.InMainScene();
        var progress = GameSave.Current.Get<RestaurantProfile>();
        progress.DebugChangePassedLevel(Played, passPreviousRes: true);
        progress.SetLastLevelId(Played);
        progress.UpdateRestaurantEntity(Iron);
        game.InSeason().PrepareDuel().Tap("BtnPlay").Until(() => LevelManager.Instance is { IsRunning: true }, 30);
        Assert.Equal(Borrowed, LevelInfo.Current.LevelId);
        // In the duel the upgraded iron stands there from the start, without its show.
        Assert.EndsWith("iron-2", IronLook(), StringComparison.Ordinal);
        UserEventDefine.CostShortcutProp.SendEventMessage(FirstItems.ChocolateBooster, 1, BoosterUsedLocation.ShortcutTools, default);
        // The booster was used on the borrowed level, yet that level's count must stay at zero.
        Assert.Equal(0, GameSave.Current.Get<PlayerBehaviorProfile>().GetPropUsedCount(Borrowed));
        game.Tap("BtnBack").Until<CommonTipsWindow>();
        game.Tap("BtnQuit").Until<IMainWindow>();
        Assert.Equal(Played, progress.LastLevelId);

        game.Await(LevelTrial.Open(21001002));
        // The ordinary level opens with the old look and changes to the new one by the time it
        // runs, which proves that the duel did not use up the show.
        Assert.EndsWith("iron-1", IronLook(), StringComparison.Ordinal);
        game.Until(() => GameRig.Level.IsRunning);
        Assert.EndsWith("iron-2", IronLook(), StringComparison.Ordinal);

        static string IronLook() =>
            GameRig.Level.WorkTable.GetAll<UpgradableEntitySprite>().Single(piece => piece.LinkedId == Iron).Render.Src;
    }

    [Theory]
    [InlineData(CardEffectType.GoldCoinBox, 80, 63)]
    [InlineData(CardEffectType.BlackHole, 75, 53)]
    public void A_cards_gold_is_the_players_alone_and_a_robot_loses_what_is_taken(CardEffectType type, int own, int other)
    {
        using var game = GameRig.InMainScene();
        game.InSeason().PrepareDuel().Tap("BtnPlay").Until(() => LevelManager.Instance is { IsRunning: true }, 30).Run(0.3);
        // Uneven scores come first, so that a gain and a loss can be told apart. The gold box
        // lifts 65 by 15 to 80 and leaves the 63; the black hole moves 10 across, giving 75 and
        // 53.
        LevelEventDefine.AddGoalScoreByCard.SendEventMessage(PlayerType.Player, 65, LevelGoal.Gold);
        LevelEventDefine.AddGoalScoreByCard.SendEventMessage(PlayerType.Opponent, 63, LevelGoal.Gold);
        game.Run(0.6);
        var card = GameConfig.Current.Get<CardConfig>().QueryByCardEffectType(type)!;
        LevelEventDefine.UseCardInGame.SendEventMessage(card.Id, PlayerType.Player, null);
        game.Run(3.6);
        var duel = RestaurantPvpManager.Instance.RuntimeData!;
        Assert.Equal((own, other), (duel.SelfRestaurantScore, duel.OpponentRestaurantScore));
    }
}
