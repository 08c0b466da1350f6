/*
 * Plays one level to a three-star win and checks what the save then holds, first in the running
 * game and then in a second rig started on the same data folder. The static tuple reads its values
 * anew through GameSave.Current, so the same expression serves before the level, after it and
 * after the restart.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tests.Restaurant;

public sealed class ProgressTests
{
    static (int Stars, int Next, int Gold, int Diamonds, int Trophies, int Wins) Now => (
        GameSave.Current.Get<RestaurantProfile>().GetLevelScore(21001001),
        GameSave.Current.Get<RestaurantProfile>().GetNotPassedLevelEntryByRegionId(1).Id,
        GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId),
        GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.GemId),
        GameSave.Current.Get<PlayerGrowthProfile>().Exp,
        GameSave.Current.Get<PlayerBehaviorProfile>().CareerData.TotalWin);

    [Fact]
    public void A_won_level_pays_and_opens_the_next_and_all_of_it_is_there_after_a_restart()
    {
        using var rig = GameRig.InLevel(21001001);
        var before = Now;
        Assert.Equal((0, 21001001), (before.Stars, before.Next));
        LevelTrial.Play(rig.Game, new(0.7f));
        rig.Run(1).Shot("won");
        Assert.Equal((LevelStatus.Finish, 3), (GameRig.Level.Status, GameRig.Level.LevelScore));
        var after = Now;
        Assert.Equal(
            (3, 21001002, before.Diamonds + 3, before.Trophies + 25, before.Wins + 1),
            (after.Stars, after.Next, after.Diamonds, after.Trophies, after.Wins));
        var (takings, level) = (GameRig.Level.LevelRuntimeData.CurGolds, GameRig.Level.LevelInfo.LevelEntry);
        // The cast cuts the percentage part to a whole number before the bonus for three stars is
        // added: takings of 250 at a rate of 10 give 25, plus three times StarConversionRate.
        Assert.Equal(before.Gold + (int)(takings * level.TurnoverConversionRate / 100) + 3 * level.StarConversionRate, after.Gold);

        using var restarted = GameRig.Start(rig.Game.Data.Root);   // without any farewell, as after a crash
        CoreServices.Start();
        Assert.Equal(after, Now);
    }
}
