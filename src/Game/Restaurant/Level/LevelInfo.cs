using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Main;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// The level that is about to be played or being played. It works on a copy of the level's row, so what an attempt
/// changes never reaches the table.
/// </summary>
public sealed class LevelInfo
{
    const int MostEnergy = 3;

    /// <summary>Special limits in the order in which they are shown.</summary>
    public readonly List<LimitType> Limits = [];

    LevelEntry _levelEntry = new();

    Stack<int> _customerEnergy = [];

    SpecialRulesLevelEntry? _specialRulesLevel;

    public static LevelInfo Current => PersistentObjectLocator.Get<LevelInfo>();

    /// <summary>Chooses a level by its row; setting it prepares a new attempt.</summary>
    public LevelEntry LevelEntry
    {
        get => _levelEntry;
        set
        {
            _levelEntry = value;
            var difficulty = DynamicDifficulty.Instance;
            var isSimple = difficulty.CheckIfNeedSimpleMode(value, value.BattleType);
            LevelController = NewLevelControllerFactory.Create(value, difficulty.ControlPoint, isSimple, value.BattleType);
            Initialize();
        }
    }

    /// <summary>Chooses a level of the table; a duel takes the row that its server sent.</summary>
    public int LevelId
    {
        get => _levelEntry.Id;
        set
        {
            var row = GameConfig.Current.Get<LevelConfig>().QueryById(value) ?? throw new ArgumentException($"There is no level {value}");
            LevelEntry = row.BattleType == BattleType.Pvp
                ? RestaurantPvpManager.Instance.RuntimeData?.GetLevelEntryDeepCopy()
                    ?? throw new InvalidOperationException("The duel has no level yet")
                : CopyUtils.DeepCopyByBin(row);
        }
    }

    /// <summary>The numbers and orders of this attempt; there once a level was chosen.</summary>
    public NewLevelController LevelController { get; private set; } = null!;

    public LevelType LevelType { get; private set; } = LevelType.Normal;

    public RobotLevelConfig? RobotLevelConfig { get; private set; }

    public SpecialRulesData SpecialRulesData { get; private set; }

    public int CustomerNum { get; private set; }

    public OperatingSpace DisableOperatingSpace { get; set; }

    public GameResult GameResult { get; set; }

    public int Region => _levelEntry.Region;

    public BattleType BattleType => _levelEntry.BattleType;

    /// <summary>What the goal must reach for each star.</summary>
    public List<int> LevelScore => _levelEntry.Score;

    public int FirstLimitType => _levelEntry.GetFirstLimitType();

    public bool ThiefEnabled => _levelEntry.ThiefEnabled;

    public bool NearestSeat => _levelEntry.NearestSeat;

    public float WalkSpeed => _levelEntry.WalkSpeed;

    /// <summary>Guests leave money on their tables.</summary>
    public bool ExpenseSwitch => _levelEntry.ExpenseSwitch == 0;

    public LevelGoal LevelGoal => LevelController.LevelGoal;

    public float StartWaitTIme => LevelController.StartWaitTime;

    public float WaitTime => LevelController.WaitTime;

    public float Spawn => LevelController.Spawn;

    public float TipsRate => LevelController.TipsRate;

    public int Diff => LevelController.Diff;

    public int RegionLvl => LevelController.RegionLvl;

    public bool TipsEnabled => LevelController.TipsEnabled;

    public float ThiefAppears => LevelController.ThiefAppears;

    public float ThiefSteals => LevelController.ThiefSteals;

    public float ThiefProbability => LevelController.ThiefProbability;

    public bool NoAwayVisitors => LevelController.NoAwayVisitors;

    public bool NoTrash => LevelController.NoTrash;

    public bool NoBurn => LevelController.NoBurn;

    /// <summary>Seconds; below 1 the level ends with its last guest.</summary>
    public int LimitTimer => LevelController.Timer;

    public bool IsPveLevel => BattleType is BattleType.Pve or BattleType.PveWithRobot;

    /// <summary>A win counts towards the progress.</summary>
    public bool SaveLevel => LevelType == LevelType.Normal && IsPveLevel;

    public bool HaveLimitTimer => LimitTimer > 0;

    public SideGoal SideGoalType => HaveLimitTimer ? SideGoal.Time : SideGoal.Customer;

    public bool HaveLimit => NoAwayVisitors || NoTrash || NoBurn;

    public bool HaveLimitOrTimer => HaveLimit || HaveLimitTimer;

    public SpecialRulesType SpecialRulesType => SpecialRulesData.SpecialRulesType;

    public bool IsSpecialRuleLevel => SpecialRulesType != SpecialRulesType.None;

    /// <summary>Seconds until a seat is taken again, drawn anew each time.</summary>
    public float SeatTurnaroundInterval
    {
        get
        {
            var (min, max) = (_levelEntry.Orders.MinSpawn, _levelEntry.Orders.MaxSpawn);
            return (float)(min + (max - min) * Game.Current.Random.NextDouble());
        }
    }

    public int GetLimitCount() => Limits.Count;

    public void SetSpecialRulesLevel(SpecialRulesLevelEntry entry)
    {
        LevelEntry = CopyUtils.DeepCopyByBin(entry.LevelEntry);
        SetSpecialRulesData(entry);
    }

    /// <summary>The same level with new orders and energy, as if it had never been opened.</summary>
    public void PlanAgain()
    {
        if (LevelType == LevelType.SpecialRule) SetSpecialRulesLevel(_specialRulesLevel!);
        else LevelId = LevelId;
    }

    public void SetSpecialRulesData(SpecialRulesLevelEntry entry)
    {
        _specialRulesLevel = entry;
        LevelType = LevelType.SpecialRule;
        SpecialRulesData = new(entry.SpecialRulesType, entry.SpecialRulesOrderRate);
    }

    /// <summary>Derives everything that holds for one attempt from the row and its controller.</summary>
    public void Initialize()
    {
        Limits.Clear();
        if (NoAwayVisitors) Limits.Add(LimitType.NoAwayVisitors);
        if (NoTrash) Limits.Add(LimitType.NoTrash);
        if (NoBurn) Limits.Add(LimitType.NoBurn);
        CustomerNum = DebugProfile.IsEasilyPlay ? 1 : LevelController.CustomerNum;
        if (DebugProfile.IsEasilyPlay) _levelEntry.Score = [1, 2, 3];
        _customerEnergy = DistributeEnergy(
            _levelEntry.DesiredTotalEnergyFactor == 0 ? 0 : CustomerNum, _levelEntry.DesiredTotalEnergyFactor);
        RobotLevelConfig = _levelEntry.RobotLevelConfig;
        (DisableOperatingSpace, SpecialRulesData, LevelType, GameResult) =
            (OperatingSpace.Normal, default, LevelType.Normal, GameResult.Normal);
    }

    public void ImportLevelInfo()
    {
    }

    public void SetSpecialRulesOrder()
    {
    }

    /// <summary>Debug tools: the last level of the level's restaurant.</summary>
    public static int GetDebugMaxRegionLevelId(int levelId)
    {
        var levels = GameConfig.Current.Get<LevelConfig>();
        return levels.GetMaxLevelIdByRegion(levels.GetRegionById(levelId));
    }

    /// <summary>The next order of a side. Sides that share their guests draw from one row of orders.</summary>
    public List<int>? GenerateOrder(PlayerType playerType)
    {
        var own = _levelEntry.ServeCustomerState is ServeCustomerState.None or ServeCustomerState.SameScreenAndCustomerStandalone;
        return LevelController.Generate(own ? playerType : PlayerType.Player);
    }

    public int GenerateRandomDish(int orderId) => LevelController.GenerateRandomDish(orderId);

    public List<int>? GenerateOrderByType(int type, int count) => LevelController.GenerateOrderByType(type, count);

    public List<int> GenerateOrderByTypes(IEnumerable<int> types) => LevelController.GenerateOrderByTypes(types);

    public SpecialRulesType GenerateSpecialRulesOrder() =>
        IsSpecialRuleLevel && Game.Current.Random.NextDouble() < SpecialRulesData.SpecialRulesOrderRate
            ? SpecialRulesType
            : SpecialRulesType.None;

    /// <summary>The card energy of one arriving guest, 0 to 3.</summary>
    public int GenerateEnergy()
    {
        if (_levelEntry.DesiredTotalEnergyFactor == 0) return 0;
        return _customerEnergy.TryPop(out var energy) ? energy : Vary(_levelEntry.DesiredTotalEnergyFactor, Game.Current.Random);
    }

    /// <summary>
    /// Energy for every planned guest: it differs from one to the next, while the whole stays near guests times factor.
    /// </summary>
    public static Stack<int> DistributeEnergy(int totalCustomers, float desiredTotalEnergyFactor)
    {
        var energies = new Stack<int>();
        var sum = 0;
        var random = new Random(Game.Current.Random.Next());
        for (var left = totalCustomers; left > 0; left--)
        {
            energies.Push(Vary((totalCustomers * desiredTotalEnergyFactor - sum) / left, random));
            sum += energies.Peek();
        }
        return energies;
    }

    static int Vary(float energy, Random random) => Math.Clamp((int)MathF.Round(energy) + random.Next(-1, 2), 0, MostEnergy);
}
