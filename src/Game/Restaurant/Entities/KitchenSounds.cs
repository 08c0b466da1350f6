using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The kitchen's sounds. Without a sound service it is a silent kitchen.</summary>
static class KitchenSounds
{
    /// <param name="autoPause">It stands still while the level is paused.</param>
    public static AudioPlayer? Play(SoundEffect effect, bool autoPause = true, bool isLoop = false, Action? ended = null) =>
        effect == SoundEffect.None ? null : SEManager.Instance.Play(effect, autoPause, isLoop: isLoop, callback: ended);

    /// <summary>Guests tell without words how they feel; who is content with waiting says nothing.</summary>
    public static void Say(EmotionType feeling) => Play(feeling switch
    {
        EmotionType.Veryhappy => SoundEffect.PvpWinVoice,
        EmotionType.Unhappy or EmotionType.Angry => SoundEffect.PvpFailVoice,
        _ => SoundEffect.None,
    });

    public static void Stop(SoundEffect effect, AudioPlayer? player, bool isNeedFade = false)
    {
        if (player != null) SEManager.Instance.Stop(effect, player, isNeedFade);
    }
}
