using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>All sparks and puppets below it stand still while the level is paused.</summary>
public sealed class StandsWithLevel : SceneComponent
{
    bool _isHeld;

    protected override void OnUpdate()
    {
        var isPaused = LevelManager.Instance?.IsPaused == true;
        if (isPaused == _isHeld) return;
        _isHeld = isPaused;
        foreach (var sparks in Object.GetAll<Particles>(evenInactive: true))
            if (isPaused) sparks.Pause();
            else sparks.Resume();
        foreach (var puppet in Object.GetAll<Figure>(evenInactive: true)) puppet.TimeScale = isPaused ? 0 : 1;
    }
}
