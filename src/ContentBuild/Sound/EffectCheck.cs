/*
 * Measures a rendered clip and yields a message for each rule it breaks. Faults compares loudness
 * and peak for all effects, then splits: loops are judged by the seam between end and start, other
 * effects by how they begin and end. Level, SeamStep and SteepestStep do the measuring on the
 * samples of both channels, and the louder or steeper channel counts.
 */
using Torvik.Quenbar.ContentBuild.Sound.Synthesis;

namespace Torvik.Quenbar.ContentBuild.Sound;

/// <summary>Measures a rendered effect against the rules that keep all sounds one sound.</summary>
static class EffectCheck
{
    /// <summary>Seconds until something must be heard, if only the wind before a blow: a finger has tapped by then.</summary>
    const double LatestStart = 0.030;

    /// <summary>
    /// The clip must be the one rendered from this effect, and it needs at least one frame, since
    /// SeamStep reads its first and last sample.
    /// </summary>
    public static IEnumerable<string> Faults(Effect effect, Clip clip)
    {
        var loudness = Master.Loudest(clip);
        // An effect set to -25 passes from -25.7 to -24.3.
        if (Math.Abs(loudness - effect.Loudness) > 0.7) yield return $"is {loudness:0.0} LUFS loud instead of {effect.Loudness:0.0}";
        if (clip.Peak > Master.Ceiling) yield return $"peaks at {clip.Peak:0.0} dB";
        if (effect.Loops)
        {
            // The jump from the last sample to the first is heard as a click only if it stands
            // out, so it is measured against the steepest step inside the clip, with a fifth to
            // spare.
            if (SeamStep(clip) > 1.2 * SteepestStep(clip)) yield return "clicks where its end meets its start";
            // A loop neither starts nor ends for the ear, so the rules below do not apply to it.
            yield break;
        }
        // Turns decibels into a sample value: a peak of -6 dB gives about 0.5.
        var top = Math.Pow(10, clip.Peak / 20);
        // One hundredth of the peak is 40 dB below it, so a quiet lead-in is enough.
        if (Level(clip, 0, LatestStart) < 0.01 * top) yield return "starts late";
        // The last 2 ms must lie below about -66 dB, or the cut would click.
        if (Level(clip, clip.Seconds - 0.002, clip.Seconds) > 0.0005) yield return "ends before it is silent";
        // The last 0.2 s must still reach about -80 dB somewhere; together with the rule above,
        // the clip ends soon after its sound does.
        if (Level(clip, clip.Seconds - 0.2, clip.Seconds) < 0.0001) yield return "has an end that nobody hears";
    }

    static double Level(Clip clip, double from, double to)
    {
        // Times become frames and are held within the clip, so a clip shorter than 0.2 s is simply
        // measured from its start. An empty range gives 0.
        var (start, end) = (Math.Max(0, (int)(from * Signal.Rate)), Math.Min(clip.Frames, (int)(to * Signal.Rate)));
        var top = 0f;
        for (var i = start; i < end; i++) top = Math.Max(top, Math.Max(Math.Abs(clip.Left[i]), Math.Abs(clip.Right[i])));
        return top;
    }

    public static float SeamStep(Clip clip) => Math.Max(Math.Abs(clip.Left[0] - clip.Left[^1]), Math.Abs(clip.Right[0] - clip.Right[^1]));

    public static float SteepestStep(Clip clip)
    {
        var steepest = 0f;
        // Begins at the second frame because each is compared with the one before; a single frame
        // gives 0.
        for (var i = 1; i < clip.Frames; i++)
            steepest = Math.Max(steepest, Math.Max(Math.Abs(clip.Left[i] - clip.Left[i - 1]), Math.Abs(clip.Right[i] - clip.Right[i - 1])));
        return steepest;
    }
}
