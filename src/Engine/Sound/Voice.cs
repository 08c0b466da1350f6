namespace Torvik.Quenbar.Engine.Sound;

/// <summary>
/// A place from which one sound at a time can come; it is kept and used for the next sound. Changes of loudness and
/// sudden stops are rounded off within a few milliseconds, so that nothing clicks.
/// </summary>
public sealed class Voice(Mixer mixer)
{
    Track? _track;
    float _gain = 1;
    float _pitch = 1;
    float _pan;
    bool _loops;

    /// <summary>What the next <see cref="Play"/> starts.</summary>
    public SoundClip? Clip { get; set; }

    /// <summary>1 leaves the clip as loud as it was made.</summary>
    public float Gain { get => _gain; set { _gain = value; Tune(); } }

    /// <summary>Speed and height of the sound: 2 is twice as fast and an octave up.</summary>
    public float Pitch { get => _pitch; set { _pitch = value; Tune(); } }

    /// <summary>-1 left, 1 right.</summary>
    public float Pan { get => _pan; set { _pan = value; Tune(); } }

    public bool Loops { get => _loops; set { _loops = value; Tune(); } }

    /// <summary>Called by <see cref="Mixer.Pump"/> when the clip has come to its end by itself, not after a stop.</summary>
    public Action? Ended { get; set; }

    public bool IsPlaying
    {
        get { lock (mixer.Gate) return _track is { IsOver: false, IsPaused: false }; }
    }

    /// <summary>The place in the clip; 0 when nothing has started or all is over.</summary>
    public double Seconds
    {
        get { lock (mixer.Gate) return _track is { IsOver: false } track ? track.Frame / SoundClip.Rate : 0; }
    }

    /// <summary>Starts the clip from its beginning.</summary>
    public void Play()
    {
        lock (mixer.Gate)
        {
            Leave();
            if (Clip is not { Samples.Length: > 1 }) return;
            _track = new(this, Clip.Samples);
            Tune();
            mixer.Add(_track);
        }
    }

    public void Pause() => SetPaused(true);

    public void Resume() => SetPaused(false);

    public void Stop()
    {
        lock (mixer.Gate) Leave();
    }

    /// <summary>Whether a track is still the voice's own: one that was stopped has no end to report.</summary>
    internal bool Owns(Track track) => _track == track;

    void Leave()
    {
        _track?.Release();
        _track = null;
    }

    void SetPaused(bool paused)
    {
        lock (mixer.Gate)
            if (_track != null) _track.IsPaused = paused;
    }

    void Tune()
    {
        lock (mixer.Gate) _track?.Tune(_gain, _pan, _pitch, _loops);
    }
}
