namespace Torvik.Quenbar.Services.Audio;

/// <summary>
/// One voice of the mixer with what the game needs on top: a delay before the sound, fades, a pause, and somebody to
/// tell when it is over. Free players are used again for the next sound.
/// </summary>
public sealed class AudioPlayer
{
    public enum State
    {
        /// <summary>Free for a new sound.</summary>
        Wait = 0,
        Delay = 1,
        Playing = 2,
        Pause = 3,
        Fading = 4,
    }

    /// <summary>Where in its clip a voice counts as not having begun.</summary>
    const double Beginning = 1e-9;

    readonly Voice _audioSource;
    float _baseVolume = 1;
    float _volumeRate = 1;
    float _fadeProgress, _fadeDuration, _fadeFrom, _fadeTo;
    float _fadeShare = 1;   // what the last fade has left of the volume so far
    float _initialDelay, _currentDelay;
    Action? _callback, _fadeCallback;
    SoundClip? _cache;

    public AudioPlayer(Voice audioSource) => _audioSource = audioSource;

    public State CurrentState { get; private set; }

    /// <summary>Whether it stands still together with the level.</summary>
    public bool AutoPause { get; set; } = true;

    public float CurrentVolume => _baseVolume * _volumeRate;

    /// <summary>Seconds that it has waited before its sound.</summary>
    public float ElapsedDelay => _initialDelay - _currentDelay;

    /// <summary>Seconds since the start of the clip.</summary>
    public float PlayedTime => (float)_audioSource.Seconds;

    /// <summary>Name of the clip that it holds, or an empty text.</summary>
    public string CurrentAudioName => _audioSource.Clip?.Name ?? "";

    public bool IsCached => _cache != null;

    public float GetVolume() => CurrentVolume;

    /// <summary>Starts a sound. One that was still playing here ends without telling anybody.</summary>
    /// <param name="delay">seconds</param>
    public void Play(
        SoundClip? audioClip, float baseVolume, float volumeRate, float delay, float pitch, bool isLoop, bool autoPause, Action? callback)
    {
        if (CurrentState != State.Wait) Stop();
        _audioSource.Stop();
        _volumeRate = volumeRate;
        _fadeShare = 1;
        ChangeVolume(baseVolume);
        _initialDelay = _currentDelay = delay;
        _audioSource.Pitch = pitch;
        _audioSource.Loops = isLoop;
        _audioSource.Clip = audioClip;
        (_callback, AutoPause) = (callback, autoPause);
        CurrentState = delay > 0 ? State.Delay : State.Playing;
        if (delay <= 0) _audioSource.Play();
    }

    /// <summary>Ends the sound and tells nobody.</summary>
    public void Stop()
    {
        _callback = null;
        Finish();
    }

    public void Stop(string audioName)
    {
        if (CurrentAudioName == audioName) Stop();
    }

    /// <summary>Ends the sound as if it had come to its end.</summary>
    public void Finish()
    {
        CurrentState = State.Wait;
        _audioSource.Stop();
        _audioSource.Clip = null;
        _initialDelay = _currentDelay = _fadeDuration = 0;
        var callback = _callback;
        _callback = null;   // a free player keeps nobody in memory
        callback?.Invoke();
    }

    /// <summary>A free player stays free: nothing of it could be paused.</summary>
    public void Pause()
    {
        if (CurrentState == State.Wait) return;
        if (CurrentState is State.Playing or State.Fading) _audioSource.Pause();
        CurrentState = State.Pause;
    }

    public void Pause(string audioName)
    {
        if (CurrentAudioName == audioName) Pause();
    }

    public void UnPause()
    {
        if (CurrentState != State.Pause) return;
        if (_audioSource.Clip == null) CurrentState = State.Wait;
        else if (_currentDelay > 0) CurrentState = State.Delay;
        else
        {
            _audioSource.Resume();
            CurrentState = _fadeDuration > 0 ? State.Fading : State.Playing;
        }
    }

    public void UnPause(string audioName)
    {
        if (CurrentAudioName == audioName) UnPause();
    }

    /// <summary>
    /// Moves the volume from one share of itself to another. A fade to 0 ends the sound, a paused one at once; a sound
    /// that has not begun yet begins with its fade.
    /// </summary>
    /// <param name="duration">seconds</param>
    public void Fade(float duration, float from, float to, Action? callback)
    {
        if (to == 0 && CurrentState == State.Pause) Stop();
        if (CurrentState == State.Wait) return;
        _fadeCallback = callback;
        _fadeProgress = 0;
        _fadeDuration = duration;
        _fadeFrom = from;
        _fadeTo = to;
        if (CurrentState == State.Playing) CurrentState = State.Fading;
        if (CurrentState == State.Fading) StepFade(Clock.Game.Delta);
    }

    public void Fade(string audioName, float duration, float from, float to, Action? callback)
    {
        if (CurrentAudioName == audioName) Fade(duration, from, to, callback);
    }

    /// <summary>Falls silent from wherever an earlier fade has left it, and ends.</summary>
    /// <param name="duration">seconds</param>
    public void DieAway(float duration) => Fade(duration, _fadeShare, 0, null);

    public void ChangeVolume(float baseVolume)
    {
        _baseVolume = baseVolume;
        _audioSource.Gain = CurrentVolume;
    }

    public void ChangeVolumeRate(float volumeRate)
    {
        _volumeRate = volumeRate;
        _audioSource.Gain = CurrentVolume;
    }

    public void SetPitch(float pitch) => _audioSource.Pitch = pitch;

    public void Cache() => _cache = _audioSource.Clip;

    public void RestoreCache()
    {
        _audioSource.Clip = _cache;
        _audioSource.Play();
        _cache = null;
    }

    /// <summary>Once a frame, while it is in use.</summary>
    public void Update(float frameTime)
    {
        switch (CurrentState)
        {
            case State.Delay:
                _currentDelay -= frameTime;
                if (_currentDelay > 0) return;
                _audioSource.Play();
                CurrentState = _fadeDuration > 0 ? State.Fading : State.Playing;
                if (CurrentState == State.Fading) StepFade(frameTime);
                return;
            case State.Fading:
                StepFade(frameTime);
                return;
            case State.Playing:
                if (!_audioSource.IsPlaying && _audioSource.Seconds < Beginning) Finish();
                return;
        }
    }

    void StepFade(float frameTime)
    {
        _fadeProgress += frameTime;
        var way = _fadeDuration > 0 ? Math.Min(_fadeProgress / _fadeDuration, 1) : 1;
        _fadeShare = way * _fadeTo + (1 - way) * _fadeFrom;
        _audioSource.Gain = _fadeShare * CurrentVolume;
        if (way < 1) return;
        var callback = _fadeCallback;
        if (_fadeTo > 0) CurrentState = State.Playing;
        else Finish();
        callback?.Invoke();
    }
}
