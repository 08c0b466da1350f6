using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// Pauses the level of a player who is away: once for each absence, as soon as the level runs and no guide does. Only once,
/// because a desktop may never tell that the focus is back. A guide closes the pause window, so its end pauses again.
/// </summary>
sealed class AbsencePause(LevelManager level)
{
    bool _hasPaused;

    public void Tick()
    {
        if (!ApplicationEventsDispatcher.IsPlayerAway || GuideManager.Instance.IsInGuide) _hasPaused = false;
        else if (!_hasPaused && level.LevelInfo.IsPveLevel && !level.GiveUp) _hasPaused = level.OpenPauseWindow();
    }
}
