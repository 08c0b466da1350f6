/*
 * Shows rewards flying over the street, the gift box, the reward window and the small widgets that
 * go with them. Most exhibits prepare the save, open the street with OpenStreet and then set off
 * one reward at a time, waiting for it to end before the next. OpenStreet also serves the exhibits
 * of other classes. Widgets needs no street and lays its parts out on a plain background, by
 * formulas on their enum values.
 */
using Torvik.Quenbar.Common.Reward.UI;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Rewards that fly, the window that presents them, and the small widgets round them.</summary>
public static class Rewards
{
    const int Trophy = 11060101;
    const int ExtraTime = 11020031;

    /// <summary>The street, without its start-up workflow.</summary>
    public static MainWindow OpenStreet(this Showcase show)
    {
        var main = show.Await(UISystem.Current.Open<MainWindow>());
        // Waits for the display to finish, so whatever it plays is over before the caller takes a
        // picture. A caller who wants to see it changes the save afterwards and calls OnDisplay
        // once more on the window returned.
        show.Await(main.OnDisplay()).Run(0.5);
        return main;
    }

    [Exhibit("Rewards/Flights")]
    public static void Flights(Showcase show)
    {
        show.OpenStreet();
        (string Name, RewardItem Reward, double Seconds)[] flights =
        [
            ("gold", new(SharedConsts.CoinId, 250), 1.6), ("diamonds", new(SharedConsts.GemId, 30), 2), ("trophies", new(Trophy, 10), 2.2),
            ("cards", new(FirstItems.FoodTrucksCard, 5), 1.3), ("time", new(ExtraTime, 3), 1.8),
        ];
        // The length of each strip is chosen per reward, as the flights do not all take equally
        // long.
        foreach (var (name, reward, seconds) in flights)
        {
            // The task is kept and not awaited yet: waiting here would let the flight pass before
            // the strip could record it. It is awaited after the strip, so that no two flights
            // mix.
            var shown = RewardHelperNew.OnRewarded(reward, null, nameof(Gallery));
            show.Run(0.12).Strip(name, seconds, new(0, 0, 1080, 1600)).Await(shown).Run(1.5);
        }
    }

    [Exhibit("Rewards/Gift box")]
    public static void GiftBox(Showcase show)
    {
        // Twelve levels are marked as passed before the street opens, so that the reward box can
        // be opened when it is tapped.
        foreach (var level in GameConfig.Current.Get<LevelConfig>().GetLevelsByRegion(1).Take(12))
            GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(level.Id, 3, 50, 4);
        show.OpenStreet();
        show.Tap("BtnRewardBox1").Strip("opens", 1.4).Strip("rewards", 1.2).Run(0.6).Shot();
        show.Tap("BtnCollect").Run(0.1).Strip("collected", 1.8).Until<MainWindow>();
    }

    [Exhibit("Rewards/Window")]
    public static void Window(Showcase show)
    {
        show.OpenStreet();
        int[] ids = [SharedConsts.CoinId, SharedConsts.GemId, FirstItems.FoodTrucksCard, FirstItems.ChocolateBooster, ExtraTime];
        // Two cases with a gift box and three without, with counts that grow up to 17 to show how
        // the window arranges few and many rewards.
        foreach (var (count, gift) in (ReadOnlySpan<(int, GiftType)>)
            [(1, GiftType.Green), (3, GiftType.Red), (5, GiftType.None), (10, GiftType.None), (17, GiftType.None)])
        {
            // The five ids repeat when count is larger. With 17 the last index is 16, and 16 % 5 =
            // 1 gives diamonds, 16 of them. The first reward is 1500 coins, to show a large
            // number.
            UIWindowHelper.Open(nameof(RewardWindow), new RewardWindowData
            {
                Rewards = [.. Enumerable.Range(0, count).Select(i => new RewardItem(ids[i % ids.Length], i == 0 ? 1500 : i))],
                Reason = nameof(Gallery),
                GiftType = gift,
            });
            // The box is there only for a short while before the rewards, so it has to be caught
            // at this point; without a gift type there is none.
            if (gift != GiftType.None) show.Run(0.9).Shot($"{gift} box");
            // The collect button appears when the rewards have been presented, so its presence is
            // the sign to go on, however long that took for this count.
            show.Until(() => Showcase.FindUi(show.Game.Stage, "BtnCollect") != null).Run(0.5).Shot($"{count}");
            show.Tap("BtnCollect").Until<MainWindow>();
            show.Run(2);
        }
    }

    [Exhibit("Rewards/A card for the needy")]
    public static void CardForTheNeedy(Showcase show)
    {
        // The card is meant for a player who has nothing, so the counts of the cards and all
        // diamonds are taken away before the street opens.
        foreach (var card in GameSave.Current.Get<PersistenceProfile>().CardEntries) card.Count = 0;
        var purse = GameSave.Current.Get<ConsumablesProfile>();
        purse.UseConsumable(SharedConsts.GemId, nameof(Gallery), purse.GetCount(SharedConsts.GemId));
        show.OpenStreet();
        show.Tap("CompRestaurantPanel/BtnPlay").Run(0.3).Strip("flies", 1.6);
    }

    [Exhibit("Rewards/Widgets")]
    public static void Widgets(Showcase show)
    {
        Kit.Background(show);
        var counts = show.Game.Get<RedPointCounts>().ByType;
        // The count is a function the badges ask, and it is set before Init ties the buttons to
        // this type.
        counts[RedPointEventType.DailyTasksView] = () => 12;
        foreach (var type in Enum.GetValues<RedPointType>())
        {
            // The enum value is the column: 0 stands at x 40, 1 at 385, 2 at 730.
            var button = Kit.Button(show, "ButtonBlue", new(40 + 345 * (int)type, 160), $"{type}");
            // All badge types get the same end time as their parameter. 53 hours are 2 days and 5
            // hours, so a countdown has both parts to show.
            RedPointEventSystem.Instance.Init(
                RedPointEventType.DailyTasksView, button, type, parameter: TimeKit.GetServerTimeUtc().AddHours(53));
        }
        CommonAvatarItem Avatar(int column) =>
            ((CommonAvatarItem)show.Put("ui://AvatarPackage/CompCommonAvatar", new(80 + 340 * column, 420))).SetScale(0.75f);
        Avatar(0).SetSelfAvatar().SetSelfAvatarFrame();
        Avatar(1).SetAvatar("other", "4400001").SetAvatarFrame(0, hideDefaultFrame: true).SetAvatarDirection(true);
        Avatar(2).SetAvatar("stranger", "").SetAvatarFrame(77);
        foreach (var quality in Enum.GetValues<ChestQuality>())
            foreach (var state in Enum.GetValues<BoxButtonState>())
            {
                // Quality sets the column and state the row. The columns are laid out for
                // qualities from 1: 1 stands at x 65 and 2 at 315, while a value of 0 would fall
                // at -185, off the left edge. State 0 is at y 800 and state 1 at 1070.
                var place = new Vector2(250 * (int)quality - 185, 800 + 270 * (int)state);
                ((CommonRewardBoxButton)show.Put("ui://CommonUIPackage/CommonRewardBoxButton", place))
                    .SetData(new() { ChestQuality = quality, BoxButtonState = state, TextValue = $"{quality}" });
            }
        foreach (var (id, x) in (ReadOnlySpan<(int, float)>)[(SharedConsts.CoinId, 340), (SharedConsts.GemId, 600)])
            ((CommonRewardIconItem)show.Put(
                "ui://CommonUIPackage/CommonRewardIconItem", new(x, 1700))).SetData(id, 1, useSkeletalIcon: true);
        show.Run(0.42).Shot();
    }
}
