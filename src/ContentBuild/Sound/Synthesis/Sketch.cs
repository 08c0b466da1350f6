using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <summary>A short sound being made: layers of notes and noises on top of each other.</summary>
sealed class Sketch(double seconds, bool loop)
{
    readonly Clip _clip = new((int)Math.Round(seconds * Rate));

    public Random Dice { get; } = new(5);

    /// <summary>Plays notes one after the other: "f5 a5 c6", together "f5+a5", "." waits, "x" for drums.</summary>
    /// <param name="every">seconds from note to note</param>
    /// <param name="ring">seconds until a note is stopped; 0 lets it ring</param>
    /// <param name="grow">added to the force from note to note</param>
    public Sketch Play(
        string instrument, string notes, double at = 0, double every = 0.08, double force = 0.5, double ring = 0, double level = 1,
        double grow = 0)
    {
        foreach (var place in notes.Split(' '))
        {
            foreach (var note in place.Split('+').Where(n => n != "."))
            {
                var sound = Instruments.All[instrument].Play(
                    new Note(ring > 0 ? ring : 0.4, note == "x" ? 0 : Pitch.Read(note, 0), force), Dice);
                Add(ring > 0 ? sound.Damp(ring, 0.1) : sound, at, level);
            }
            at += every;
            force += grow;
        }
        return this;
    }

    public Sketch Add(float[] sound, double at = 0, double level = 1)
    {
        for (int i = 0; i < sound.Length; i++) sound[i] *= (float)level;
        _clip.Add(sound, at, 0, loop);
        return this;
    }

    /// <summary>Room, loudness, and an end that is really silent: a tail that nobody hears would keep a voice of the mixer busy.</summary>
    public Clip Finish(double loudness, double room)
    {
        var wet = new Clip(_clip.Frames);
        wet.Add(_clip, room);
        Room.Small.Fill(wet, loop);
        _clip.Add(wet);
        Master.FinishEffect(_clip, loudness);
        return loop ? _clip : _clip.Trim(Gain(-62));
    }
}
