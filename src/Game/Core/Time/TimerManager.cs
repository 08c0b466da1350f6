namespace Torvik.Quenbar.Common.TimeCore;

public interface IGetTime
{
    /// <summary>Seconds that no pause stops.</summary>
    float GetUnscaledTime();

    /// <summary>Seconds of game time.</summary>
    float GetTime();
}

/// <summary>Runs all timers once a frame, in the order of their registration.</summary>
public sealed class TimerManager : Singleton<TimerManager>, IGetTime
{
    List<Timer> _timers = [];
    List<Timer> _timersToAdd = [];

    public TimerManager() => Work.Start(Run, nameof(TimerManager));

    public float GetUnscaledTime() => (float)Clock.Real.Now;

    public float GetTime() => (float)Clock.Game.Now;

    public void RegisterTimer(Timer timer) => _timersToAdd.Add(timer);

    public void CancelAllTimers()
    {
        foreach (var timer in _timers) timer.Cancel();
        (_timers, _timersToAdd) = ([], []);
    }

    public void PauseAllTimers() => _timers.ForEach(timer => timer.Pause());

    public void ResumeAllTimers() => _timers.ForEach(timer => timer.Resume());

    async Task Run()
    {
        while (true)
        {
            await Clock.Real.NextFrame();
            await Task.Yield();   // all clocks of this frame have moved then
            Update();
        }
    }

    void Update()
    {
        _timers.AddRange(_timersToAdd);
        _timersToAdd.Clear();
        var running = _timers;   // a callback may cancel all timers and begin a new list
        foreach (var timer in running) timer.Update();
        running.RemoveAll(timer => timer.IsDone);
    }
}
