using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The one lasting sound of a place: first its work, then its cooked product.</summary>
sealed class DeviceSound
{
    AudioPlayer? _player;
    SoundEffect _playing = SoundEffect.None;
    bool _isHeld;

    public void PlayWorking(SoundEffect sound, bool isLoop) => Play(sound, autoPause: false, isLoop);

    public void PlayLooping(SoundEffect sound) => Play(sound, autoPause: true, isLoop: true);

    /// <summary>Another sound than this one plays on.</summary>
    public void Stop(SoundEffect sound, bool isNeedFade)
    {
        if (sound != _playing) return;
        SEManager.Instance.Stop(sound, _player, isNeedFade);
        _player = null;
    }

    /// <summary>Each frame: it stands still with the kitchen's clock, and while a card freezes the tables.</summary>
    public void Follow(SceneObject place)
    {
        if (_player == null || LevelManager.Instance is not { } level) return;
        if (!place.Clock.IsRunning || level.BuffStatusController.IsWorktableFreeze)
        {
            _isHeld = true;
            _player.Pause();
        }
        else if (_isHeld && level.IsRunning)
        {
            _isHeld = false;
            _player.UnPause();
        }
    }

    /// <summary>A player whose sound has ended is forgotten: it goes on to play for others.</summary>
    void Play(SoundEffect sound, bool autoPause, bool isLoop)
    {
        _playing = sound;
        AudioPlayer? player = null;
        player = _player = SEManager.Instance.Play(sound, autoPause, isLoop: isLoop, callback: () =>
        {
            if (_player == player) _player = null;   // the next sound may have begun while this one faded
        });
    }
}
