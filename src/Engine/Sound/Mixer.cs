namespace Torvik.Quenbar.Engine.Sound;

/// <summary>
/// Adds up all voices. A sound card asks for <see cref="Mix"/> on its own thread; a game without one moves the same
/// sounds on with <see cref="Advance"/>. Either way <see cref="Pump"/>, called once a frame, tells who has ended.
/// </summary>
public sealed class Mixer
{
    /// <summary>Levels change over this many frames (6 ms): too quick for a fade, too slow for a click.</summary>
    const int Piece = 256;

    /// <summary>Below this nothing is touched; what lies above is bent so that it never passes 1.</summary>
    const float Knee = 0.6f;

    readonly List<Track> _tracks = new(64);
    readonly List<Track> _over = new(64);

    internal Lock Gate { get; } = new();

    /// <summary>Fills the output: 44,100 frames a second, left and right in turn. Allocates nothing.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (Gate)
        {
            for (var start = 0; start < output.Length; start += Piece * 2)
            {
                var piece = output.Slice(start, Math.Min(Piece * 2, output.Length - start));
                foreach (var track in _tracks) track.Mix(piece);
            }
        }
        foreach (ref var sample in output) sample = Soften(sample);
    }

    /// <summary>Lets time pass for all sounds without making them heard.</summary>
    public void Advance(double seconds)
    {
        lock (Gate)
            foreach (var track in _tracks) track.Skip(seconds * SoundClip.Rate);
    }

    /// <summary>Reports the sounds that have ended since the last time, on the thread that calls.</summary>
    public void Pump()
    {
        lock (Gate)
        {
            for (var i = 0; i < _tracks.Count; i++)
                if (_tracks[i].IsOver) _over.Add(_tracks[i]);
            if (_over.Count == 0) return;
            _tracks.RemoveAll(track => track.IsOver);
        }
        for (var i = 0; i < _over.Count; i++)
        {
            var track = _over[i];
            if (!track.Voice.Owns(track)) continue;   // stopped or started again meanwhile
            track.Voice.Stop();
            try { track.Voice.Ended?.Invoke(); }
            catch (Exception error) { Mistakes.Report($"[Sound] {error}"); }
        }
        _over.Clear();
    }

    internal void Add(Track track) => _tracks.Add(track);

    static float Soften(float sample)
    {
        var over = Math.Abs(sample) - Knee;
        return over <= 0 ? sample : Math.Sign(sample) * (Knee + (1 - Knee) * MathF.Tanh(over / (1 - Knee)));
    }
}
