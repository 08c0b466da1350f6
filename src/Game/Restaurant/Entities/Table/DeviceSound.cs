using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The one lasting sound of a place: first its work, then its cooked product.</summary>
sealed class DeviceSound
{
    const float ComeBack = 0.3f;

    AudioPlayer? _player;
    SoundEffect _playing = SoundEffect.None;
    bool _isHeld;
    bool _autoPause;

    /// <summary>A loop has begun and the place has not stopped it.</summary>
    bool _isLoopWanted;

    public void PlayWorking(SoundEffect sound, bool isLoop) => Play(sound, autoPause: false, isLoop);

    public void PlayLooping(SoundEffect sound) => Play(sound, autoPause: true, isLoop: true);

    /// <summary>Another sound than this one plays on.</summary>
    public void Stop(SoundEffect sound, bool isNeedFade)
    {
        if (sound != _playing) return;
        _isLoopWanted = false;
        SEManager.Instance.Stop(sound, _player, isNeedFade);
        _player = null;
    }

    /// <summary>Each frame: it stands still with the kitchen's clock, and while a card freezes the tables.</summary>
    public void Follow(SceneObject place)
    {
        if (_player is { CurrentState: AudioPlayer.State.Wait }) _player = null;   // stopped by others, which tells nobody
        if ((_player == null && !_isLoopWanted) || LevelManager.Instance is not { } level) return;
        if (_player == null)
        {
            if (place.Clock.IsRunning && level.WorktableIsRunning) PlayAgain();
        }
        else if (!place.Clock.IsRunning || level.BuffStatusController.IsWorktableFreeze)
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

    void Play(SoundEffect sound, bool autoPause, bool isLoop)
    {
        (_playing, _autoPause) = (sound, autoPause);
        Begin(isLoop);
        _isLoopWanted = isLoop && _player != null;
    }

    /// <summary>A lost level fades all sounds out; when the player goes on, what still works is heard again.</summary>
    void PlayAgain()
    {
        Begin(isLoop: true);
        _player?.Fade(ComeBack, 0, 1, null);
    }

    /// <summary>A player whose sound has ended is forgotten: it goes on to play for others.</summary>
    void Begin(bool isLoop)
    {
        AudioPlayer? player = null;
        player = _player = SEManager.Instance.Play(_playing, _autoPause, isLoop: isLoop, callback: () =>
        {
            if (_player == player) _player = null;   // the next sound may have begun while this one faded
        });
    }
}
