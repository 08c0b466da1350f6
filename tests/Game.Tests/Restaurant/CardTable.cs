/*
 * Sets up the boss level on which the card tests play. The constructor changes the level's plan
 * before it starts, gives both sides the card and runs until the seats are taken; Play then fills
 * one side's card and waits for its effect. The static members read the one current level, so they
 * are valid only while a table exists, and two tables cannot be used side by side. Disposing the
 * table ends its rig.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

/// <summary>A boss level with every seat taken, in which nobody serves unless a card does, and both sides hold the same card.</summary>
sealed class CardTable : IDisposable
{
    const int BossLevel = 21001016;
    const float Never = 1000;

    public CardTable(CardEffectType type, ServeCustomerState guests = ServeCustomerState.SameScreenAndSharedCustomer, int seconds = 75)
    {
        Rig = GameRig.InLevel(BossLevel, change: level =>
        {
            level.ServeCustomerState = guests;
            level.Limits.Timer = seconds;
            level.Orders.MinWait = level.Orders.MaxWait = 60;
            var boss = level.RobotLevelConfig!;
            boss.CardId = CardOf(type).Id;
            // The boss looks at his menu so rarely that he never serves by himself, but tries his
            // card all the time. It is therefore played as soon as Play has filled it.
            boss.MinCheckMenuInterval = boss.MaxCheckMenuInterval = Never;
            boss.MinUseCardInterval = boss.MaxUseCardInterval = 0.01f;
        });
        Card = CardOf(type);
        Layer = (CardEffectContent)GameRig.FindUi(Rig.Game.Stage, "CompCardEffectContent")!;
        OwnCard = ((CompOperatingSpace)GameRig.FindUi(Rig.Game.Stage, nameof(CompOperatingSpace))!).CardTool.CardItem;
        // The player's card is set by hand, since the level's plan only names the boss's.
        OwnCard.Initialize(Card, PlayerType.Player);
        Rig.Run(12);
    }

    public GameRig Rig { get; }

    public CardEntry Card { get; }

    public CardEffectContent Layer { get; }

    public OperatingSpaceCardItem OwnCard { get; }

    public static LevelManagerWithRobot Level => LevelManagerWithRobot.Instance!;

    public static Robot Boss => Level.Robot!;

    public static List<CustomerEntity> Guests => Level.CustomerManager.GetWaitingCustomers(PlayerType.Player);

    public static List<BaseOrderEntity> OpenOrders => Level.CustomerManager.GetAllCustomerAllOrderEntities();

    public static CardEntry CardOf(CardEffectType type) => GameConfig.Current.Get<CardConfig>().QueryByCardEffectType(type)!;

    /// <summary>
    /// Knows just two sides: whatever is not the player counts as the opponent, and so its other
    /// side is the player.
    /// </summary>
    public static PlayerType Other(PlayerType side) => side == PlayerType.Player ? PlayerType.Opponent : PlayerType.Player;

    public static int Score(PlayerType side) => side == PlayerType.Player ? Level.LevelGoalReached : Level.GetRobotLevelGoal();

    public static BuffStatusController Buffs(PlayerType side) =>
        side == PlayerType.Player ? Level.BuffStatusController : Boss.BuffStatusController;

    /// <summary>The first waffle that somebody has ordered lies on its plate.</summary>
    public static void CookOneWaffle()
    {
        var dishes = GameConfig.Current.Get<DishConfig>();
        // Takes the id from an open order, so that the dish is one a guest wants. It throws when
        // nobody has ordered a waffle.
        var waffle = OpenOrders.First(order => dishes.GetDishGroupIndex(order.Id) == 1);
        // The plate must be empty and lead to the guests and nowhere else. The leftmost is taken,
        // and without a free one the call fails on null.
        Level.ProductContainers.Where(place => place is { IsEmpty: true, Targets: [CustomerManager] })
            .MinBy(place => place.Object.WorldPosition.X)!
            .ForceReceivedDish(waffle.Id);
    }

    public RestaurantCardItemStatus Status(PlayerType side) =>
        side == PlayerType.Player ? OwnCard.CurrentStatus : Boss.CardAreaSimulator.CurrentStatus;

    /// <summary>Fills a side's card, which the player then taps and the robot plays by itself. Ends as the effect begins.</summary>
    public GameRig Play(PlayerType side)
    {
        if (side == PlayerType.Player)
        {
            OwnCard.ChangeEnergy(OwnCard.RequiredEnergy, playAnim: false);
            Rig.TapAt(OwnCard.CentreInRoot);
        }
        else Boss.CardAreaSimulator.AddCurrentEnergy(Card.RequiredEnergy, playAnim: false);
        // Any effect of this side ends the wait, also one that is still shown from before; play a
        // side again only when its last effect is gone.
        Rig.Until(() => Layer.CardEffects.Any(effect => effect.ReleaserType == side), 1);
        return Rig;
    }

    public void Dispose() => Rig.Dispose();
}
