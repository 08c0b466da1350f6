/*
 * Drives a Mixer by hand, without a sound card, and looks at the samples, the voices' state and
 * the callbacks. Pass lets time go by, either by mixing into a buffer or by Advance, and then
 * pumps unless told not to. Ended is called only from Pump, so tests that hold the pump back can
 * look between the end of a sound and its report. Tone makes the clip for the tests, and its known
 * pitch and level give the expected numbers. Output is interleaved, two samples to a frame.
 */
namespace Torvik.Quenbar.Engine.Tests.Sound;

public class MixerTests
{
    const int Rate = SoundClip.Rate;

    readonly Mixer _mixer = new();

    [Theory]
    [InlineData(1f, false)]
    [InlineData(1f, true)]
    [InlineData(1.5f, false)]
    [InlineData(1.5f, true)]
    public void A_sound_ends_when_its_length_and_pitch_say_so_heard_or_not(float pitch, bool isHeard)
    {
        var ended = 0;
        var voice = new Voice(_mixer) { Clip = Tone(0.3), Pitch = pitch, Ended = () => ended++ };
        voice.Play();

        // Seconds counts in the clip, not on the clock: at pitch 1.5 the clip of 0.3 s lasts 0.2
        // s, so after 0.18 s it stands at 0.27. The next 0.03 s then go past the end.
        Pass(0.3 / pitch - 0.02, isHeard);
        Assert.Equal(0.3 - 0.02 * pitch, voice.Seconds, 0.002);
        Assert.Equal((true, 0), (voice.IsPlaying, ended));

        Pass(0.03, isHeard, pump: false);
        Assert.Equal((false, 0.0, 0), (voice.IsPlaying, voice.Seconds, ended));   // nobody is told before the game asks

        // The second call shows that an end is reported once and then forgotten.
        _mixer.Pump();
        _mixer.Pump();
        Assert.Equal(1, ended);
    }

    [Fact]
    public void Only_a_sound_that_ran_out_by_itself_reports_its_end()
    {
        var ended = new List<string>();
        Voice Start(string name)
        {
            var voice = new Voice(_mixer) { Clip = Tone(0.1), Ended = () => ended.Add(name) };
            voice.Play();
            return voice;
        }
        var (stopped, again, paused) = (Start("stopped"), Start("again"), Start("paused"));
        // The follower starts inside the first Pump, from within a callback, so starting a voice
        // there must work. It ends in the second Pass.
        Start("done").Ended += () => Start("follower");
        stopped.Stop();
        paused.Pause();

        Pass(0.2, isHeard: true, pump: false);
        // Playing anew drops the end that was waiting to be told, so "again" is missing from the
        // first list and comes only after its second sound.
        again.Play();   // its first sound has ended, but the game has not heard of it yet
        _mixer.Pump();
        Assert.Equal(["done"], ended);

        paused.Resume();
        Pass(0.2, isHeard: true);
        // Sorted before comparing, since the order in which one Pump tells several ends is left
        // open.
        Assert.Equal(["again", "done", "follower", "paused"], ended.Order());
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(1.5f)]
    [InlineData(0.7f)]
    public void Loops_pauses_stops_and_loudness_never_click(float pitch)
    {
        var voice = new Voice(_mixer) { Clip = Tone(0.25), Loops = true, Pitch = pitch };
        voice.Play();
        var heard = new List<float>(Hear(0.6));
        voice.Gain = 0.2f;
        heard.AddRange(Hear(0.1));
        voice.Pause();
        heard.AddRange(Hear(0.1));
        // Read while paused: the last 2000 values lie well after the pause, so a short fade may
        // come before them. The place in the clip must be kept, which is why it has to be above 0.
        var (at, silence) = (voice.Seconds, heard[^2000..].Max());
        voice.Resume();
        voice.Gain = 1;
        heard.AddRange(Hear(0.1));
        voice.Stop();
        heard.AddRange(Hear(0.1));

        Assert.Equal((0f, 0f), (silence, heard[^2000..].Max()));
        Assert.True(at > 0);
        // The steepest rise of a sine is 2π times frequency times amplitude, here divided by Rate
        // for one frame. The amplitude is 0.5 and the pitch multiplies the frequency.
        var steepest = 2 * MathF.PI * 440 * pitch / Rate * 0.5f;
        // Two back is the same channel one frame earlier. A jump at the loop, a pause or a change
        // of gain would exceed the slope of the wave itself, for which a tenth is allowed.
        for (var i = 2; i < heard.Count; i++) Assert.InRange(Math.Abs(heard[i] - heard[i - 2]), 0, steepest * 1.1f);
    }

    [Fact]
    public void What_is_paused_or_stopped_before_it_was_heard_stays_silent()
    {
        // All three come before the first Mix, so not even a fade-out may be heard.
        foreach (var hush in new Action<Voice>[] { voice => voice.Pause(), voice => voice.Stop(), voice => voice.Gain = 0 })
        {
            var voice = new Voice(_mixer) { Clip = Tone(0.1) };
            voice.Play();
            hush(voice);
        }
        Assert.All(Hear(0.05), sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void Pan_moves_a_sound_to_one_side()
    {
        new Voice(_mixer) { Clip = Tone(0.2), Pan = -0.75f }.Play();
        var heard = Hear(0.1);
        // The side that the sound moves to keeps its full 0.5; the other gets a quarter of it, 0.5
        // * (1 - 0.75) = 0.125.
        Assert.Equal(0.5f, heard.Where((_, i) => i % 2 == 0).Max(), 0.01f);
        Assert.Equal(0.125f, heard.Where((_, i) => i % 2 == 1).Max(), 0.01f);
    }

    [Fact]
    public void A_crowd_of_loud_voices_stays_within_the_limit_and_allocates_nothing()
    {
        // Every second voice loops, so enough of them still sound after the short ones have ended.
        // Forty at half level could add up to 20, far above the limit of 1.
        for (var i = 0; i < 40; i++)
            new Voice(_mixer) { Clip = Tone(0.1 + i * 0.01), Loops = i % 2 == 0, Pitch = i % 3 == 0 ? 1.1f : 1 }.Play();
        var output = new float[2048];
        // Mixed once before counting, so that what is allocated only the first time does not
        // count.
        _mixer.Mix(output);
        long Allocated(int round)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 50; i++)
            {
                _mixer.Mix(output);
                _mixer.Pump();
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Assert.Equal(0, Enumerable.Range(0, 3).Min(Allocated));   // now and then the runtime allocates for itself
        Assert.InRange(output.Max(MathF.Abs), 0.6f, 1f);
    }

    [Fact]
    public void The_sound_card_may_ask_while_the_game_plays_and_stops()
    {
        var voices = Enumerable.Range(0, 8).Select(_ => new Voice(_mixer) { Clip = Tone(0.02) }).ToArray();
        var isOver = false;
        var card = new Thread(() =>
        {
            var output = new float[512];
            while (!Volatile.Read(ref isOver)) _mixer.Mix(output);
        })
        { IsBackground = true };
        card.Start();
        for (var i = 0; i < 20_000; i++)
        {
            var voice = voices[i % 8];
            // 3 and 8 have no common factor, so each voice gets both calls in changing order.
            if (i % 3 == 0) voice.Stop();
            else voice.Play();
            if (i % 50 == 0) _mixer.Pump();
        }
        Volatile.Write(ref isOver, true);
        // Joined first, so that Pass does not mix at the same time as the thread. Its 0.1 s
        // outlast a clip of about 0.02 s.
        card.Join();
        Pass(0.1, isHeard: true);
        Assert.All(voices, voice => Assert.False(voice.IsPlaying));
    }

    /// <summary>440 Hz at half of the full level, a whole number of waves long.</summary>
    static SoundClip Tone(double seconds)
    {
        // Rounded to whole waves so that the end runs into the beginning without a jump: 0.02 s
        // would be 8.8 waves and becomes 9. Times two for the two channels.
        var samples = new short[(int)(Math.Round(seconds * 440) / 440 * Rate) * 2];
        var waves = Math.Round(seconds * 440);
        // Halving i as an integer gives both samples of a frame the same value.
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (short)(16384 * Math.Sin(2 * Math.PI * waves * (i / 2) / (samples.Length / 2)));
        return new("Tone", samples, loops: true);
    }

    float[] Hear(double seconds)
    {
        var output = new float[(int)(seconds * Rate) * 2];
        // Blocks of at most 2048 values, as a sound card would ask for them; the last one may be
        // shorter.
        for (var i = 0; i < output.Length; i += 2048) _mixer.Mix(output.AsSpan(i, Math.Min(2048, output.Length - i)));
        return output;
    }

    void Pass(double seconds, bool isHeard, bool pump = true)
    {
        if (isHeard) Hear(seconds);
        else _mixer.Advance(seconds);
        if (pump) _mixer.Pump();
    }
}
