namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>One authored level. It is never changed in play: whoever must change it takes a copy.</summary>
public sealed class LevelEntry : DataEntry
{
    /// <summary>-1 withholds the level from play.</summary>
    public int Flag;

    /// <summary>The restaurant; numbers above 600 belong to activity restaurants.</summary>
    public int Region;

    /// <summary>The level's number over all restaurants.</summary>
    public int TotalLvl;

    /// <summary>The level's number within its restaurant, from 1; saved progress is keyed by it.</summary>
    public int RegionLvl;

    public Goal Goal = new();

    /// <summary>What the goal must reach for each star, ascending.</summary>
    public List<int> Score = [];

    public BattleType BattleType;

    public Limits Limits = new();

    /// <summary>Difficulty class from 0 to 3: decides how far an outcome moves the player's difficulty points.</summary>
    public int Diff;

    public int DiffControl;

    public int FailureRate;

    public bool TipsEnabled;

    public bool ThiefEnabled;

    /// <summary>Seconds until a thief comes for money left on a table.</summary>
    public float ThiefAppears;

    /// <summary>Seconds that a thief needs to take it.</summary>
    public float ThiefSteals;

    /// <summary>Percent.</summary>
    public float ThiefProbability;

    /// <summary>0 leaves money on the tables, which must be collected.</summary>
    public int ExpenseSwitch;

    public Orders Orders = new();

    public List<LevelReward> Rewards = [];

    /// <summary>Percent of the customers that are special ones.</summary>
    public int SpecialCusProbability;

    public List<CustomerWeight> SpecialCusWeight = [];

    public int UpgradeRecom;

    /// <summary>Customers come in from the side of their seat.</summary>
    public bool NearestSeat;

    public float WalkSpeed;

    public string? LevelMusic;

    public SpecificMissionType SpecificMissionType;

    /// <summary>Card energy that an average customer brings, 0 to 3.</summary>
    public float DesiredTotalEnergyFactor;

    public int GoldRewards;

    /// <summary>Trophies for passing the level the first time.</summary>
    public int ExpRewards;

    /// <summary>Percent of the takings that the player keeps.</summary>
    public float TurnoverConversionRate;

    /// <summary>Gold for each star above the best result so far.</summary>
    public int StarConversionRate;

    /// <summary>Diamonds for each star above the best result so far.</summary>
    public int StarConversionRateGems;

    public string RestaurantBgName = "";

    public ServeCustomerState ServeCustomerState = ServeCustomerState.SameScreenAndSharedCustomer;

    public RobotLevelConfig? RobotLevelConfig;

    public LevelGoal LevelGoal => Goal.Type;

    /// <summary>Each side serves customers of its own.</summary>
    public bool CustomerStandAlone => ServeCustomerState
        is ServeCustomerState.SceneStandaloneAndCustomerStandalone or ServeCustomerState.SameScreenAndCustomerStandalone;

    /// <summary>Each side cooks in a kitchen of its own.</summary>
    public bool SceneStandAlone => ServeCustomerState
        is ServeCustomerState.SceneStandaloneAndCustomerStandalone or ServeCustomerState.SceneStandaloneAndSharedCustomer;

    public bool SameScreenAndStandalone => ServeCustomerState == ServeCustomerState.SameScreenAndCustomerStandalone;

    public bool HasTime() => Limits.Timer > 0;

    public bool HasFixedOrders() => Orders.FixedOrders.Count > 0;

    /// <summary>The number by which the tutorial explains the first special limit, or -1.</summary>
    public int GetFirstLimitType() => Limits switch
    {
        { NoBurn: true } => 11,
        { NoTrash: true } => 12,
        { NoAwayVistors: true } => 13,
        _ => -1,
    };
}

public sealed class Goal
{
    public LevelGoal Type;

    public int Value;
}

public sealed class Limits
{
    /// <summary>No customer may leave unserved.</summary>
    public bool NoAwayVistors;

    public int NoBooster;

    public bool NoBurn;

    public bool NoTrash;

    /// <summary>Seconds; below 1 the level ends with its last customer.</summary>
    public int Timer;

    public int Visitors;

    /// <summary>Dishes to plan; 0 leaves it to the density.</summary>
    public int Dishes;

    /// <summary>Takings to plan for in a gold level without a clock.</summary>
    public int Costs;
}

public sealed class LevelReward
{
    public List<int> Ids = [];

    public List<int> Amounts = [];
}

public sealed class CustomerWeight
{
    public int CustomerId;

    public int Weight;
}

/// <summary>How the other kitchen behaves. Seconds; each pair bounds a value that is drawn anew.</summary>
public sealed class RobotLevelConfig
{
    public int CharacterId;

    public int CardId;

    public float MinChangeToWorkTableInterval;

    public float MaxChangeToWorkTableInterval;

    /// <summary>The share of ready dishes that are served in one go.</summary>
    public float MinDishComplianceProbability;

    public float MaxDishComplianceProbability;

    public float MinCheckMenuInterval;

    public float MaxCheckMenuInterval;

    public float MinProductTapInterval;

    public float MaxProductTapInterval;

    public float MinServiceTapInterval;

    public float MaxServiceTapInterval;

    public float MinChargeExpenseInterval;

    public float MaxChargeExpenseInterval;

    public float MinUseCardInterval;

    public float MaxUseCardInterval;
}

/// <summary>The special rule of a level and the chance, 0 to 1, that an order carries it.</summary>
public readonly record struct SpecialRulesData(SpecialRulesType SpecialRulesType, float SpecialRulesOrderRate);
