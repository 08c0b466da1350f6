using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;

namespace Torvik.Quenbar.Restaurant.Level;

public interface IRobotBehaviorSimulator : IDisposable
{
    void OnUpdate();
}

public static class RobotBehaviorSimulatorFactory
{
    public static IRobotBehaviorSimulator Create(Robot robot) => new RobotBehaviorSimulatorBase(robot);
}

/// <summary>Money on a table, and the time of the robot's clock at which the robot reaches for it.</summary>
public readonly record struct CheckGetExpenseData(Expense Expense, float DueTime);

/// <summary>What the robot does when: it cooks, reads the orders and serves in a fixed rhythm, and takes money from the tables.</summary>
public sealed class RobotBehaviorSimulatorBase : IRobotBehaviorSimulator
{
    const int ServeOneGuide = 32000121;
    const int FramesBetweenLooks = 5;

    /// <summary>Up to so many ready dishes are all served in one go.</summary>
    const int FewDishes = 3;

    const int LeastServed = 2;

    readonly EventGroup _events = new();
    readonly DishConfig _dishConfig = GameConfig.Current.Get<DishConfig>();
    readonly Queue<CheckGetExpenseData> _checkGetExpenseQueue = new();
    readonly DefaultRobotBehaviorStateMachine _stateMachine;
    readonly Robot _robot;
    List<int> _customerMenuOrderIds = [];

    public RobotBehaviorSimulatorBase(Robot robot)
    {
        _robot = robot;
        _stateMachine = new(state => robot.Start(() => OnStateChange(state)));
        _events.Listen<LevelEventDefine.LevelStart>(_ => robot.Start(PrepareWorkTableStartWork));
        _events.Listen<LevelEventDefine.UseCardInGame>(message => robot.Start(() => ReceiveSkill(message)));
        _events.Listen<LevelEventDefine.NewExpenseCreated>(message =>
            _checkGetExpenseQueue.Enqueue(new(message.Expense, robot.GetIntervalTime() + Config.ChargeExpenseInterval)));
        _events.Listen<GuideEventDefine.TriggerBegin>(message => { if (message.Id == ServeOneGuide) ForceServeOne(); });
        _events.Listen<LevelEventDefine.GameResume>(_ => GiveSecondChance());
    }

    /// <summary>The player's cards that act on the robot just now.</summary>
    public List<CardEntry> ReceivedSkills { get; } = [];

    RobotBehaviorConfig Config => _robot.BehaviorConfig;

    WorkTableSimulator WorkTable => _robot.WorkTableSimulator;

    LevelManager Level => _robot.Level;

    public void OnUpdate() => TryGetExpense();

    public void Dispose() => _events.Dispose();

    async Task PrepareWorkTableStartWork()
    {
        await _robot.Delay(Config.ChangeToWorkTableInterval);
        _stateMachine.FireTrigger(new StartTrigger());
    }

    async Task OnStateChange(BehaviorState state)
    {
        await CheckPauseServer();
        if (Level.IsFinish) return;
        switch (state)
        {
            case BehaviorState.TryProduct:
                await WorkTable.TryProductDish();
                _stateMachine.FireTrigger(new ProductTapOverTrigger());
                break;
            case BehaviorState.CheckService:
                await CheckMenu();
                break;
            case BehaviorState.InService:
                await DoServe();
                _stateMachine.FireTrigger(new ServiceOverTrigger());
                break;
        }
    }

    /// <summary>A pause or frozen tables hold the robot where it is.</summary>
    async Task CheckPauseServer()
    {
        while (Level.Status is LevelStatus.Paused or LevelStatus.WaitFinish || _robot.BuffStatusController.IsWorktableFreeze)
            await Clock.Game.NextFrame(_robot);
    }

    async Task CheckMenu()
    {
        while ((_customerMenuOrderIds = GetCustomerRequiredDishIds()).Count == 0)
        {
            await Clock.Game.Frames(FramesBetweenLooks, _robot);
            await CheckPauseServer();
            if (Level.IsFinish) return;
        }
        WorkTable.PrintReadyFoyServiceDish();
        await _robot.Delay(Config.CheckMenuInterval);
        _stateMachine.FireTrigger(new CheckMenuOverTrigger());
    }

    /// <summary>The dishes of the most impatient guest come first.</summary>
    List<int> GetCustomerRequiredDishIds() => _robot.ServeCustomerState switch
    {
        ServeCustomerState.SameScreenAndSharedCustomer => OrdersOf(PlayerType.Player),
        ServeCustomerState.SameScreenAndCustomerStandalone => OrdersOf(PlayerType.Opponent),
        _ => [.. (_robot.CustomerAreaSimulator?.GetAllWaitingServicedCustomer() ?? []).SelectMany(guest => guest.CurrentOrder)],
    };

    List<int> OrdersOf(PlayerType side) => Level.CustomerManager.GetAllCanCompleteOrder(side).ConvertAll(order => order.Id);

    /// <summary>A dish that nobody wants any more costs time, but no portion.</summary>
    async Task DoServe()
    {
        foreach (var dish in ChooseDishes())
        {
            await CheckPauseServer();
            await _robot.Delay(Config.ProductTapInterval);
            var group = _dishConfig.GetDishGroupIndex(dish);
            if (Level.IsFinish || !WorkTable.CheckDish(group)) return;
            if (_robot.DoServe(dish)) WorkTable.CostDish(group);
        }
    }

    /// <summary>What is both wanted and ready; of many dishes the robot forgets some.</summary>
    List<int> ChooseDishes()
    {
        var ready = new Dictionary<int, int>(WorkTable.ReadyFoyServiceDish);
        var dishes = new List<int>();
        foreach (var dish in _customerMenuOrderIds)
        {
            var group = _dishConfig.GetDishGroupIndex(dish);
            if (ready.GetValueOrDefault(group) < 1) continue;
            ready[group]--;
            dishes.Add(dish);
        }
        if (dishes.Count <= FewDishes) return dishes;
        var count = Math.Clamp(RandomUtils.RandomRoundToInt(Config.DishComplianceProbability * dishes.Count), LeastServed, dishes.Count);
        Robot.Trace($"可服务数量 {dishes.Count} 实际服务数量 {count} ");
        return RandomUtils.RandomizeList(dishes)[..count];
    }

    /// <summary>One pile a frame, in the order in which they were left. The player may have been quicker.</summary>
    void TryGetExpense()
    {
        if (!_checkGetExpenseQueue.TryPeek(out var pile) || _robot.GetIntervalTime() < pile.DueTime) return;
        _checkGetExpenseQueue.Dequeue();
        pile.Expense.GetExpense(PlayerType.Opponent);
    }

    /// <summary>The tutorial shows that the robot serves the same guests.</summary>
    void ForceServeOne()
    {
        if (GetCustomerRequiredDishIds() is [var dish, ..]) _robot.DoServe(dish);
    }

    /// <summary>A player who goes on after a loss meets a slower robot with an empty kitchen.</summary>
    void GiveSecondChance()
    {
        Config.DynamicChangeDifficulty(weaken: true);
        WorkTable.CleanDish();
    }

    async Task ReceiveSkill(LevelEventDefine.UseCardInGame use)
    {
        if (use.PlayerType != PlayerType.Player) return;
        if (GameConfig.Current.Get<CardConfig>().QueryById(use.CardId) is not { EffectDuration: > 0 } card) return;
        ReceivedSkills.Add(card);
        await Clock.Game.Delay(card.EffectDuration, _robot);
        ReceivedSkills.Remove(card);
    }
}
