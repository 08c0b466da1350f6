using Torvik.Quenbar.ContentBuild.Sound;
using Torvik.Quenbar.ContentBuild.Sound.Synthesis;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.ContentBuild.Tests;

/// <summary>Measures the music as the build has left it for the game: rendering it anew would take long.</summary>
public class MusicTests
{
    const double Loudness = -23;

    /// <summary>What rounding to 16 bits may add to a peak, in dB.</summary>
    const double Rounding = 0.01;

    public static TheoryData<Bgm> Musics => [.. Enum.GetValues<Bgm>()];

    [Theory]
    [MemberData(nameof(Musics))]
    public void Every_music_is_as_loud_as_the_others_and_goes_round_without_a_seam(Bgm music)
    {
        using var stream = new ContentStore(ContentStore.FindFolder()).Open($"Assets/Game/Audio/Musics/{music}", ContentKind.Sound)!;
        var built = SoundClip.Read(new BinaryReader(stream));
        var clip = ToClip(built.Samples);
        Assert.True(built.Loops);
        Assert.Equal(Loudness, Master.Loudness(clip), 0.5);
        Assert.InRange(clip.Peak, Loudness, Master.Ceiling + Rounding);

        // a step that a drum makes somewhere in the song would still be a click here
        var around = Math.Max(
            EffectCheck.SteepestStep(clip.Cut(0, 0.05)), EffectCheck.SteepestStep(clip.Cut(clip.Seconds - 0.05, clip.Seconds)));
        Assert.InRange(EffectCheck.SeamStep(clip), 0, around);
    }

    static Clip ToClip(short[] samples)
    {
        var clip = new Clip(samples.Length / 2);
        for (var i = 0; i < clip.Frames; i++) (clip.Left[i], clip.Right[i]) = (samples[2 * i] / 32768f, samples[2 * i + 1] / 32768f);
        return clip;
    }
}
