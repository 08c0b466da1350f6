/*
 * Keeps the list of money piles lying on tables and the list of thieves sent after them. A guest's
 * leave event creates a pile, which gets two callbacks: one asks for a thief once its wait is
 * over, the other takes it off the list when it is collected or lost. Collecting also raises an
 * event that sends away a thief bound for that seat. Initialize must run first, since it reads the
 * level's switches and subscribes to the events that drive the rest.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Lays the money of guests on their tables and lets thieves in.</summary>
public sealed class ExpenseManager : SceneComponent
{
    const int Always = 100;

    static readonly Vector3 PileOffset = new(-0.42f, 0, 0);
    static readonly Vector3 PileScale = new(0.85f, 0.85f, 1);

    /// <summary>Address of the pile's template.</summary>
    public string Expense = "";

    /// <summary>Where piles lie, one for each seat.</summary>
    public SceneObject[] ExpensePos = [];

    /// <summary>Address of the thief's template.</summary>
    public string Thief = "";

    readonly List<Expense> _activeExpenses = [];
    readonly List<Thief> _activeThief = [];
    /// <summary>
    /// Null until a coin magnet is used; its remaining time is read anew each frame, so collecting
    /// stops when that runs out.
    /// </summary>
    ShortcutPropUsingInfo? _usingInfo;
    bool _expenseSwitch;
    bool _thiefSwitch;

    /// <summary>Percent.</summary>
    static float ThiefProbability => LevelInfo.Current.ThiefProbability;

    public void Initialize()
    {
        var level = LevelInfo.Current;
        _expenseSwitch = level.ExpenseSwitch;
        _thiefSwitch = level.ThiefEnabled;
        Listen<CustomerEventDefine.LeaveExpense>(message => ShowLeaveExpense(message.ExpenseData));
        Listen<LevelEventDefine.ExpenseCharged>(message => ExpenseCharged(message.Expense));
        Listen<LevelEventDefine.CoinMagnetByUseShortcutProp>(message => _usingInfo = message.Info);
        // Outside Pve, the end of a level collects nothing here.
        if (level.BattleType != BattleType.Pve) return;
        Listen<LevelEventDefine.StartSettlement>(_ => ClearingExpense());
        Listen<LevelEventDefine.Settling>(_ => ClearingExpense());
    }

    /// <summary>Each frame in which the level runs.</summary>
    public void Tick()
    {
        var coinMagnet = _usingInfo is { ReamingTime: > 0 };
        // a collected one leaves the list
        for (var i = _activeExpenses.Count - 1; i >= 0; i--) if (i < _activeExpenses.Count) _activeExpenses[i].Tick(coinMagnet);
    }

    public void ShowLeaveExpense(ExpenseData expenseData)
    {
        // Seats count from 1, so seat 1 uses ExpensePos[0].
        if (!_expenseSwitch
            || Game.Current.Templates.Create(Expense, ExpensePos[expenseData.Seat.Index - 1])?.Get<Expense>() is not { } pile)
        {
            expenseData.Seat.Release();   // without money the seat is free at once
            return;
        }
        pile.Object.Position = PileOffset;
        pile.Object.Scale = PileScale;
        pile.Init(expenseData, CheckCreateThief, RemoveExpense);
        _activeExpenses.Add(pile);
        LevelEventDefine.NewExpenseCreated.SendEventMessage(pile);
        GuideManager.Instance.CheckGuideTrigger(
            TriggerGuideType.CustomCondition, new List<string> { "GetExpense", $"{LevelInfo.Current.LevelId}" }, null, pile.Object);
    }

    /// <summary>The level is over: what still lies there is the player's.</summary>
    public void ClearingExpense()
    {
        // Both settlement events lead here; the later one usually finds the list empty.
        if (_activeExpenses.Count == 0) return;
        using var shown = new ShownEffect(nameof(ExpenseManager));
        // Runs over a copy, because each GetExpense removes its pile from the list.
        foreach (var pile in NewestFirst()) pile.GetExpense(PlayerType.Player);
    }

    public void CheckCreateThief(Expense target)
    {
        // The pile may have been collected during the wait.
        if (!_thiefSwitch || !target.IsAlive || target.IsGet) return;
        // From 100 percent up, no roll is made.
        if (ThiefProbability < Always && ThiefProbability < Game.Current.Random.Next(Always)) return;
        if (Game.Current.Templates.Create(Thief, Object)?.Get<Thief>() is not { } thief) return;
        thief.Initialize(target, CheckRemoveThief);
        target.TargetedByThief();
        _activeThief.Add(thief);
    }

    public void CheckRemoveThief(Thief thief) => _activeThief.Remove(thief);

    public void RemoveExpense(Expense target) => _activeExpenses.Remove(target);

    /// <summary>Nothing is left for the thief who waits there.</summary>
    void ExpenseCharged(Expense target)
    {
        // Matched by seat; a stolen pile raises no such event, so its thief is not sent off here.
        if (_activeThief.Find(thief => thief.IsAlive && thief.SeatIndex == target.SeatIndex) is not { } late) return;
        _activeThief.Remove(late);
        late.Leave(showLevel: true);
    }

    Expense[] NewestFirst() => [.. Enumerable.Reverse(_activeExpenses)];
}
