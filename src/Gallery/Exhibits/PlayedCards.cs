/*
 * Records what each card does in a boss level, once from the player's side and once from the
 * boss's. The small exhibits only choose card, guest mode and timing; Play does the work. It opens
 * the level with Arrange changing its settings, waits until the level is under way, then uses the
 * card twice for each side, once for a strip and once for stills. Cards are started by event and
 * end when the effect layer is empty, which keeps one effect out of the pictures of the next.
 * Choice stands apart and shows the window before such a level.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Each card in a boss level, played by the player and then by the boss.</summary>
public static class PlayedCards
{
    const int BossLevel = 21001016;
    /// <summary>
    /// The mode for each card here except the imp, which is shown with TwoKitchens.
    /// </summary>
    const ServeCustomerState SharedGuests = ServeCustomerState.SameScreenAndSharedCustomer;
    const ServeCustomerState TwoKitchens = ServeCustomerState.SceneStandaloneAndCustomerStandalone;

    [Exhibit("Played/Truck")]
    public static void Truck(Showcase show) => Play(show, CardEffectType.FoodTrucks, SharedGuests, best: 0.95, seconds: 2.0);

    [Exhibit("Played/Chest")]
    public static void Chest(Showcase show) => Play(show, CardEffectType.GoldCoinBox, SharedGuests, best: 1.3, seconds: 2.4);

    [Exhibit("Played/Harp")]
    public static void Harp(Showcase show) => Play(show, CardEffectType.Harp, SharedGuests, best: 1.3, seconds: 2.2);

    [Exhibit("Played/Slots")]
    public static void Slots(Showcase show) => Play(show, CardEffectType.SlotMachine, SharedGuests, best: 2.55, seconds: 3.9);

    [Exhibit("Played/Robot")]
    public static void Robot(Showcase show) => Play(show, CardEffectType.EquipmentEnhancement, SharedGuests, best: 1.05, seconds: 2.9);

    [Exhibit("Played/Drone")]
    public static void Drone(Showcase show) => Play(show, CardEffectType.UAV, SharedGuests, best: 1.15, seconds: 2.2);

    [Exhibit("Played/Snowman")]
    public static void Snowman(Showcase show) => Play(show, CardEffectType.SnowMonster, SharedGuests, best: 1.2, seconds: 2.7);

    [Exhibit("Played/Duck")]
    public static void Duck(Showcase show) => Play(show, CardEffectType.YellowDuck, SharedGuests, best: 2.9, seconds: 4.4);

    [Exhibit("Played/Squid")]
    public static void Squid(Showcase show) => Play(show, CardEffectType.Cuttlefish, SharedGuests, best: 2.6, seconds: 4.2);

    [Exhibit("Played/Fox")]
    public static void Fox(Showcase show) => Play(show, CardEffectType.OrderPossess, SharedGuests, best: 1.9, seconds: 3.7);

    [Exhibit("Played/Imp")]
    public static void Imp(Showcase show) => Play(show, CardEffectType.Demon, TwoKitchens, best: 2.25, seconds: 4.6);

    [Exhibit("Played/Hole")]
    public static void Hole(Showcase show) => Play(show, CardEffectType.BlackHole, SharedGuests, best: 0.85, seconds: 2.0);

    /// <summary>All cards to choose from, before a boss level.</summary>
    [Exhibit("Played/Choice")]
    public static void Choice(Showcase show)
    {
        // Each card is unlocked and handed out before the window opens, so that all of them can be
        // chosen in it.
        foreach (var card in GameConfig.Current.Get<CardConfig>().Entries)
        {
            GameSave.Current.Get<RewardReserveProfile>().UnlockEntries.Add(card.Id);
            card.OnRewarded(3, "Gallery", null);
        }
        GameSave.Current.Get<PersistenceProfile>().ChangeSelectCardId(0, 41002004);
        // The window takes no level as an argument, so the level is set here before it is opened.
        LevelInfo.Current.LevelId = BossLevel;
        show.Await(UISystem.Current.Initialize());
        show.Await(UISystem.Current.Open<PreparationWindow>());
        show.Run(1).Shot();
    }

    /// <param name="best">Seconds after its start at which there is most to see.</param>
    static void Play(Showcase show, CardEffectType type, ServeCustomerState guests, double best, double seconds)
    {
        // Arrange works on the level's entry and on the save, so its changes are tied to this
        // opening and have to be right before play begins.
        show.Await(LevelTrial.Open(BossLevel, change: level => Arrange(level, guests, type)));
        // Can be looked up only now, since the layer belongs to the level's own screen. Its list
        // of running effects tells below when a card is over.
        var layer = (CardEffectContent)Showcase.FindUi(show.Game.Stage, "CompCardEffectContent")!;
        var card = GameConfig.Current.Get<CardConfig>().QueryByCardEffectType(type)!;
        // Lets the level get under way first, so the card meets a kitchen with guests and not an
        // empty start.
        show.Until(() => LevelManager.Instance!.IntervalTime > 12, 30);
        foreach (var (side, name) in new[] { (PlayerType.Player, "own"), (PlayerType.Opponent, "boss") })
        {
            // Both sides get the same 120 before each side's turn, so neither goes into it with an
            // empty score. Over the two turns that makes 240 for each.
            LevelEventDefine.AddGoalScoreByCard.SendEventMessage(PlayerType.Player, 120, LevelGoal.Gold);
            LevelEventDefine.AddGoalScoreByCard.SendEventMessage(PlayerType.Opponent, 120, LevelGoal.Gold);
            // The card is played twice for each side: this one is for the strip, the next for the
            // two stills. Waiting for an empty layer after each keeps them from overlapping.
            Start(side);
            // The strip starts a sixteenth of its length late, past the first empty moment: with
            // 2.0 seconds for the truck that is 0.125.
            show.Run(seconds / 16).Strip(name + "-play", seconds).Until(() => layer.CardEffects.Count == 0);
            Start(side);
            // The second still always falls at seconds + 0.6, whatever best is. For the truck the
            // first is taken at 0.95, then 2.0 - 0.95 + 0.6 = 1.65 more pass, which makes 2.6.
            show.Run(best).Shot(name).Run(seconds - best + 0.6).Shot(name + "-after").Until(() => layer.CardEffects.Count == 0);
        }

        void Start(PlayerType side)
        {
            // The drone needs finished dishes to carry, and nobody cooks for the player here, so
            // they are put out just before the card is used. This happens at both of the player's
            // starts, as the first may have used them up.
            if (type == CardEffectType.UAV && side == PlayerType.Player) CookWhatIsOrdered();
            LevelEventDefine.UseCardInGame.SendEventMessage(card.Id, side, BlackHoleHelper.GetBlackHoleIncreasedScore(isRobot: true));
        }
    }

    /// <summary>Patient guests, time enough, and a boss who cooks but is slow to serve.</summary>
    static void Arrange(LevelEntry level, ServeCustomerState guests, CardEffectType type)
    {
        var card = GameConfig.Current.Get<CardConfig>().QueryByCardEffectType(type)!.Id;
        // The same card goes into the player's first slot and, below, to the boss, so either side
        // can play it.
        GameSave.Current.Get<PersistenceProfile>().ChangeSelectCardId(0, card);
        level.ServeCustomerState = guests;
        level.Limits.Timer = 120;
        // Equal bounds leave nothing to chance: each guest waits 60, so none leaves while a card
        // is being shown.
        level.Orders.MinWait = level.Orders.MaxWait = 60;
        var boss = level.RobotLevelConfig!;
        boss.CardId = card;
        // As long as the level's whole timer of 120, which keeps the boss from serving orders away
        // during the pictures.
        boss.MinCheckMenuInterval = boss.MaxCheckMenuInterval = 120;
    }

    /// <summary>
    /// Puts the dish of each open order of the player on a free serving place, without any cooking.
    /// An order for which no place is free is passed over.
    /// </summary>
    static void CookWhatIsOrdered()
    {
        var level = LevelManager.Instance!;
        var dishes = GameConfig.Current.Get<DishConfig>();
        foreach (var order in level.CustomerManager.GetAllCanCompleteOrder(PlayerType.Player))
        {
            // Group 1 counts as food, and any other group as a drink.
            var isDrink = dishes.GetDishGroupIndex(order.Id) != 1;
            // A place fits if it is empty, hands on to the guests and to nothing else, and lies on
            // the proper side. The comparison with 1.5 is made first and its result is then
            // compared with isDrink: a place at 2.0 takes drinks only, one at 1.0 only food. A
            // filled place is no longer empty, so the next order finds another.
            level.ProductContainers
                .Find(place => place is { IsEmpty: true, Targets: [CustomerManager] } && place.Object.WorldPosition.X > 1.5f == isDrink)
                ?.ForceReceivedDish(order.Id);
        }
    }
}
