/*
 * Renders one note of a clarinet, flute, whistle, horn or accordion as an array of samples. Each
 * instrument hands Blow a Wind preset and a level; the accordion does so three times and mixes the
 * results. Blow fetches a soft and a bright single-cycle table from Wave, reads both with one
 * running phase and adds filtered noise for the breath. Tables are built on first use and shared
 * by later notes. Random choices come from the caller's dice, so the order of the draws shapes the
 * sound.
 */
using System.Collections.Concurrent;
using static System.Math;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

// Blown and squeezed: two waves, soft and bright, mixed by how hard the player blows; breath, vibrato and slurs make them alive.
static partial class Instruments
{
    /// <param name="Partial">level of a harmonic by its number, its frequency and the brightness 0 or 1</param>
    /// <param name="Vibrato">cents</param>
    /// <param name="Tremble">how much the loudness goes with the vibrato</param>
    /// <param name="BreathHz">colour of the breath; 0 = around the note, like lips</param>
    public sealed record Wind(
        Func<int, double, double, double> Partial, double Attack, double Release, double Vibrato, double Tremble, double Breath,
        double BreathHz);

    static readonly Wind ClarinetTube = new((i, hz, bright) =>
    {
        // low notes are hollow: every second harmonic is missing
        double low = Clamp((700 - hz / i) / 450, 0.12, 1);
        // hz / i is the fundamental: up to 250 Hz low is 1, from 646 Hz on it is 0.12. The second
        // harmonic of a 200 Hz note gets 0.30 - 0.26 + 400 / 7000, about 0.10; that of an 800 Hz
        // note gets about 0.50.
        double even = i % 2 == 0 ? Min(0.9, 0.30 - 0.26 * low + hz / 7000) : 1;
        double reed = 1 + (0.5 + bright) * Exp(-Pow((hz - 2400) / 800, 2));
        return even * reed / Pow(i, 1.2 - 0.25 * bright) / (1 + Pow(hz / 4000, 5));
    }, 0.035, 0.06, 7, 0.03, 0.0035, 2000);

    static readonly Wind FluteTube = new((i, hz, bright) =>
        (i == 1 ? 1 : i == 2 ? 0.16 + 0.26 * bright : 0.9 * (0.3 + bright) / Pow(i, 1.9)) / (1 + Pow(hz / 2600, 3)),
        0.05, 0.08, 9, 0.12, 0.008, 2000);

    static readonly Wind Lips = new(
        (i, _, bright) => i == 1 ? 1 : i == 2 ? 0.02 + 0.03 * bright : 0.004 / i, 0.045, 0.07, 20, 0.10, 0.022, 0);

    static readonly Wind AccordionReed = new((i, hz, bright) =>
        (i % 2 == 0 ? 0.75 : 1) / Pow(i, 0.95 - 0.25 * bright) / (1 + Pow(hz / (2200 + 1300 * bright), 2)),
        0.07, 0.11, 0, 0.02, 0.002, 1200);

    static readonly Wind HornBell = new((i, hz, bright) =>
        1 / Pow(i, 0.9 - 0.3 * bright) / (1 + Pow(hz / (620 + 700 * bright), 2.8)), 0.05, 0.08, 5, 0.03, 0.002, 700);

    public static float[] Clarinet(Note n, Random dice) => Blow(n, dice, ClarinetTube, 0.19);

    public static float[] Flute(Note n, Random dice) => Blow(n, dice, FluteTube, 0.20);

    /// <summary>Somebody whistles at work.</summary>
    public static float[] Whistle(Note n, Random dice) => Blow(n, dice, Lips, 0.19);

    /// <summary>A small round horn, also good for jokes.</summary>
    public static float[] Horn(Note n, Random dice) => Blow(n, dice, HornBell, 0.20);

    /// <summary>Two reeds a hair apart and one an octave lower. Give it chords.</summary>
    public static float[] Accordion(Note n, Random dice)
    {
        // 3.5 to 4.5 cents up against 3.5 down makes the two reeds beat slowly. For a
        // whole-numbered pitch both round to the same key and share their tables.
        var s = Blow(n with { Pitch = n.Pitch + 0.035 + 0.01 * dice.NextDouble() }, dice, AccordionReed, 0.085);
        s.Add(Blow(n with { Pitch = n.Pitch - 0.035 }, dice, AccordionReed, 0.085));
        return s.Add(Blow(n with { Pitch = n.Pitch - 12 }, dice, AccordionReed, 0.045));
    }

    /// <summary>
    /// Wavelength must stay a power of two, because Blow wraps its index with a bit mask.
    /// </summary>
    const int Wavelength = 2048, Slow = 32;

    static float[] Blow(Note n, Random dice, Wind w, double level)
    {
        float[] soft = Wave(w, n.Pitch, 0), bright = Wave(w, n.Pitch, 1);
        double length = Max(n.Length, 0.05), release = n.Joined ? 0.02 : w.Release;
        double attack = n.From == null ? w.Attack * (1.3 - 0.6 * n.Force) : w.Attack * 0.6;
        // slurred notes come from their neighbour, others from just below
        double glide = n.From is { } from ? Clamp(from - n.Pitch, -4, 4) * 0.45 : -0.28;
        double phase = dice.NextDouble() * Wavelength, wave = dice.NextDouble(), rate = 4.9 + 0.5 * dice.NextDouble(), drift = 0;
        var s = Silence(length + release);
        // breath and lips are slow: one step for 32 samples
        for (int i = 0; i < s.Length; i += Slow)
        {
            double t = i / (double)Rate, vibrato = Clamp((t - 0.22) / 0.35, 0, 1) * Sin(2 * PI * (rate * t + wave));
            // Swells from 0.93 to 1.05 in mid-note; Min keeps the sine from going negative during
            // the release.
            double Breath(double u) =>
                Rise(u / attack) * (1 - Rise(
                    (u - length) / release)) * (0.93 + 0.12 * Sin(PI * Min(1, u / length))) * (1 + w.Tremble * vibrato);
            // A random walk pulled back by 8% a step; as each push aims within 6 cents, drift
            // stays within 6 cents too.
            drift += 0.08 * ((dice.NextDouble() - 0.5) * 12 - drift);
            // Glide is in semitones, drift and vibrato are in cents. A slur from 7 semitones below
            // starts at -4 * 0.45 = -1.8 and has about a third of that left after 18 ms.
            double step = Hz(n.Pitch + glide * Exp(-t / 0.018) + (drift + w.Vibrato * vibrato) / 100) * Wavelength / Rate;
            // next is the loudness at the block's end; the inner loop moves towards it in a
            // straight line, which avoids a stair every 32 samples.
            double loud = Breath(t), next = Breath(t + Slow / (double)Rate), shine = Clamp(loud * (0.15 + 0.9 * n.Force), 0, 1);
            for (int k = 0; k < Slow && i + k < s.Length; k++)
            {
                int p = (int)phase, q = (p + 1) & (Wavelength - 1);
                double f = phase - p, a = soft[p] + f * (soft[q] - soft[p]), b = bright[p] + f * (bright[q] - bright[p]);
                s[i + k] = (float)(level * (a + (b - a) * shine) * (loud + (next - loud) * k / Slow));
                phase += step;
                if (phase >= Wavelength) phase -= Wavelength;
            }
        }
        var air = Noise(length + release, dice, 6 * level * w.Breath)
            .Band(w.BreathHz > 0 ? w.BreathHz : Hz(n.Pitch), w.BreathHz > 0 ? 0.8 : 6)
            .Low(4500);
        s.Add(air.Shape(t => Rise(t / attack) * (1 - Rise((t - length) / release)) * (1 + (n.From == null ? 1.5 : 0) * Exp(-t / 0.03))));
        return s.Touch(n, 0.9);
    }

    static double Rise(double x) => x <= 0 ? 0 : x >= 1 ? 1 : 0.5 - 0.5 * Cos(PI * x);

    /// <summary>
    /// Blow only reads these arrays; writing to one would change the later notes that share it.
    /// </summary>
    static readonly ConcurrentDictionary<(Wind, int, int), float[]> Waves = new();

    static float[] Wave(Wind w, double pitch, int bright) => Waves.GetOrAdd((w, (int)Round(pitch), bright), _ =>
    {
        var wave = new float[Wavelength];
        double f = Hz(Round(pitch)), energy = 0;
        // A 440 Hz note gets 31 harmonics, as the 32nd would lie at 14080 Hz.
        for (int i = 1; i * f < 14000 && i < 60; i++)
        {
            double level = w.Partial(i, i * f, bright);
            if (level < 0.0005) continue;
            energy += level * level;
            // The phase depends on i alone, so the harmonics of soft and bright line up and do not
            // cancel when Blow mixes them.
            for (int k = 0; k < Wavelength; k++) wave[k] += (float)(level * Sin(2 * PI * i * k / Wavelength + i * i * 0.7));
        }
        // Gives soft and bright the same power, however many harmonics each has.
        for (int k = 0; k < Wavelength; k++) wave[k] /= (float)Sqrt(energy);
        return wave;
    });
}
