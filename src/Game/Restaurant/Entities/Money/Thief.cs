/*
 * Waits in front of uncollected money and takes it when the time is up. Initialize places the
 * figure and starts the wait, OnUpdate counts while the level runs, and GetExpense plays the grab
 * and leaves. Leave can also end the wait early; both ways finish in Vanish, which reports to the
 * callback before the object is destroyed.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Waits beside money that nobody collects, and takes it at last.</summary>
public sealed class Thief : SceneComponent
{
    const float GrabTime = 0.4f;
    const float Front = -20;

    /// <summary>Clips: Enter, Idle, Get1 (nothing to get), Get2, Leave.</summary>
    public Figure Animation = null!;

    Action<Thief> _callback = static _ => { };
    Expense _expense = null!;
    float _curWaitTime;
    bool _isWaiting;

    public int SeatIndex { get; private set; }

    /// <summary>Seconds of the running level.</summary>
    static float WaitTime => LevelManager.Instance?.ThiefSteals ?? 0;

    public void Initialize(Expense expense, Action<Thief> callback)
    {
        _expense = expense;
        _callback = callback;
        SeatIndex = expense.SeatIndex;
        _curWaitTime = 0;
        _isWaiting = true;
        // Takes X and Y from the money and replaces only Z.
        Object.WorldPosition = expense.Object.WorldPosition with { Z = Front };
        Enter();
    }

    public void Leave(bool showLevel)
    {
        _isWaiting = false;
        if (showLevel) Animation.Play("Leave", loop: false, completed: Vanish);
        else Vanish();
    }

    protected override void OnUpdate()
    {
        if (!_isWaiting || LevelManager.Instance?.IsRunning != true) return;
        _curWaitTime += Clock.Game.Delta;
        if (_curWaitTime >= WaitTime) GetExpense();
    }

    void Enter()
    {
        Animation.Play("Enter", loop: false);
        Animation.Queue("Idle");
    }

    void GetExpense()
    {
        // Cleared first, so that the next update cannot start a second grab.
        _isWaiting = false;
        _expense.IsReserved = true;
        var expense = _expense;
        // Asked again after 0.4 s, because the money may have been collected or destroyed during
        // the grab.
        Tween.Wait(GrabTime, () => { if (expense is { IsAlive: true, IsGet: false }) expense.LoseExpense(); }).WithLevel(expense);
        Animation.Play(_expense.Tips > 0 ? "Get2" : "Get1", loop: false, completed: () => Leave(showLevel: false));
    }

    void Vanish()
    {
        _callback(this);
        Object.Destroy();
    }
}
