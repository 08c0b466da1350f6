namespace Torvik.Quenbar.Restaurant.Cards;

// The numbers stand in tables and messages: they never change.

public enum CardEffectType
{
    None,
    FoodTrucks,
    GoldCoinBox,
    Harp,
    YellowDuck,
    SlotMachine,
    EquipmentEnhancement,
    SnowMonster,
    OrderPossess,
    UAV,
    BlackHole,
    Demon,
    Cuttlefish,
    Dragon,
    MindControl,
}

public enum CardQuality { Bronze = 1, Silver, Gold, Diamond }

public enum CardType
{
    Buff = 1,
    Customer,

    /// <summary>Played against the other side.</summary>
    DeBuff,
}

/// <summary>Where a card may be chosen; 0 is everywhere.</summary>
[Flags]
public enum UsageType
{
    Single = 1,
    Pk = 2,
    NotSameScreenAndSharedCustomer = 4,
    SameScreenAndSharedCustomer = 8,
}

public enum ShortcutPropEffectType
{
    None,
    Chocolate,
    MiniOrderBoom,
    AutoServer,
    EnergyAgent,
    Cake,
    OrderBoom,
    MiniCleanWorkTable,
    CoinMagnet,
    CleanWorkTable,
    QuickSeat,
}

/// <summary>What a card does to the kitchen of the side that carries the effect.</summary>
public enum BuffType { WorktableFreeze, WorktableSpeedUp, WorktableSpeedDown, AutoServer }
