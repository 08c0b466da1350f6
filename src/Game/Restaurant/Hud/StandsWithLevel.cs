using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>All sparks and figures below it stand still while the level is paused.</summary>
public sealed class StandsWithLevel : SceneComponent
{
    readonly Standstill _still = new();
    bool _isHeld;

    protected override void OnUpdate()
    {
        var isPaused = LevelManager.Instance?.IsPaused == true;
        if (isPaused == _isHeld) return;
        _isHeld = isPaused;
        if (isPaused) _still.Hold(Object);
        else _still.Release();
    }
}
