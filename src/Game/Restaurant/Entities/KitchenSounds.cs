using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The kitchen's sounds. Without a sound service it is a silent kitchen.</summary>
static class KitchenSounds
{
    /// <param name="autoPause">It stands still while the level is paused.</param>
    public static AudioPlayer? Play(SoundEffect effect, bool autoPause = true, bool isLoop = false, Action? ended = null) =>
        effect == SoundEffect.None ? null : SEManager.Instance.Play(effect, autoPause, isLoop: isLoop, callback: ended);

    public static void Stop(SoundEffect effect, AudioPlayer? player, bool isNeedFade = false)
    {
        if (player != null) SEManager.Instance.Stop(effect, player, isNeedFade);
    }
}
