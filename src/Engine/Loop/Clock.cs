using System.Runtime.CompilerServices;

namespace Torvik.Quenbar.Engine.Loop;

/// <summary>
/// A time that can stand still. Figures, particles and transitions run on the clock that their object inherits from its parent
/// (<see cref="IClocked"/>); a wait names its own.
/// </summary>
public sealed class Clock
{
    List<Waiter> _waiting = [];
    List<Waiter> _checking = [];

    record struct Waiter(Action Resume, double Due, IOwner? Owner);

    /// <summary>Follows the time scale.</summary>
    public static Clock Game => Loop.Game.Current.GameClock;

    /// <summary>Runs only while a level is running.</summary>
    public static Clock Level => Loop.Game.Current.LevelClock;

    /// <summary>Stands only while a level is paused: unlike <see cref="Level"/> it runs before the start and after the end.</summary>
    public static Clock Pausable => Loop.Game.Current.PausableClock;

    /// <summary>Stands with <see cref="Pausable"/>, and also while the level's devices are frozen.</summary>
    public static Clock Freezable => Loop.Game.Current.FreezableClock;

    /// <summary>Never stands still; a stepped game steps it too.</summary>
    public static Clock Real => Loop.Game.Current.RealClock;

    /// <summary>The date and time of the computer, in a stepped game a fixed day plus its steps.</summary>
    public static DateTimeOffset UtcNow => Loop.Game.Current.UtcNow;

    /// <summary>Seconds since the clock began.</summary>
    public double Now { get; private set; }

    /// <summary>Seconds that the last step added.</summary>
    public float Delta { get; private set; }

    /// <summary>1 is normal speed, 0 stands still.</summary>
    public float Scale { get; set; } = 1;

    public bool IsRunning { get => field && Above?.IsRunning != false; set; } = true;

    /// <summary>It stands whenever this one does.</summary>
    internal Clock? Above { get; init; }

    public Wait NextFrame(IOwner? owner = null) => new(this, Now, owner);

    public Wait Delay(double seconds, IOwner? owner = null) => new(this, Now + seconds, owner);

    public async Task Frames(int count, IOwner? owner = null)
    {
        for (var i = 0; i < count; i++) await NextFrame(owner);
    }

    /// <summary>Asks once a frame, the first time at once. An error in the condition reaches the caller.</summary>
    public async Task Until(Func<bool> ready, IOwner? owner = null)
    {
        while (!ready()) await NextFrame(owner);
    }

    internal void Advance(double seconds)
    {
        var runs = IsRunning && Scale > 0;
        Delta = runs ? (float)(seconds * Scale) : 0;
        Now += Delta;
        (_checking, _waiting) = (_waiting, _checking);   // who waits again while resuming waits for the next frame
        foreach (var waiter in _checking)
        {
            if (waiter.Owner is { IsAlive: false } || (runs && waiter.Due <= Now + 1e-6)) Resume(waiter.Resume);
            else _waiting.Add(waiter);
        }
        _checking.Clear();
    }

    static void Resume(Action action)
    {
        try { action(); }
        catch (Exception error) { Mistakes.Report($"[Loop] {error}"); }
    }

    /// <summary>Resumes in a later frame; ends as cancelled when its owner is gone.</summary>
    public readonly struct Wait(Clock clock, double due, IOwner? owner) : ICriticalNotifyCompletion
    {
        public Wait GetAwaiter() => this;

        public bool IsCompleted => false;

        public void OnCompleted(Action continuation) => clock._waiting.Add(new(continuation, due, owner));

        public void UnsafeOnCompleted(Action continuation) => OnCompleted(continuation);

        public void GetResult()
        {
            if (owner is { IsAlive: false }) throw new OperationCanceledException();
        }

        public async Task AsTask() => await this;
    }
}
