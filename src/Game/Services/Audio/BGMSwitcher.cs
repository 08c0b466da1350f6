namespace Torvik.Quenbar.Services.Audio;

/// <summary>Ways from one piece of music to the next. Durations and delays are seconds.</summary>
public static class BGMSwitcher
{
    static BGMManager Music => BGMManager.Instance;

    /// <summary>Ends the old music at once; the new one rises.</summary>
    public static void FadeIn(
        Bgm bgm, float fadeInDuration, float volumeRate = 1, float delay = 0, float pitch = 1, bool isLoop = true,
        Action? callback = null) =>
        Work.Start(async () =>
        {
            Music.Stop();
            if (!await Music.Play(bgm, volumeRate, delay, pitch, isLoop)) return;
            if (Music.AudioState) Music.FadeIn(fadeInDuration, callback);
            else
            {
                Music.FadeIn(fadeInDuration);   // it rises when the music is switched on; nobody waits for that
                callback?.Invoke();
            }
        }, nameof(BGMSwitcher));

    /// <summary>The old music falls, then the new one begins.</summary>
    public static void FadeOut(
        Bgm bgm, float fadeOutDuration, float volumeRate = 1, float delay = 0, float pitch = 1, bool isLoop = true,
        Action? callback = null) =>
        AfterFadeOut(fadeOutDuration, () =>
        {
            Work.Start(Music.Play(bgm, volumeRate, delay, pitch, isLoop), nameof(BGMSwitcher));
            callback?.Invoke();
        });

    /// <summary>The old music falls, then the new one rises.</summary>
    public static void FadeOutAndFadeIn(
        Bgm bgm, float fadeOutDuration, float fadeInDuration, float volumeRate = 1, float delay = 0, float pitch = 1,
        bool isLoop = true, Action? callback = null) =>
        AfterFadeOut(fadeOutDuration, () => FadeIn(bgm, fadeInDuration, volumeRate, delay, pitch, isLoop, callback));

    /// <summary>The new music rises while the old one falls.</summary>
    public static void CrossFade(
        Bgm bgm, float duration, float volumeRate = 1, float delay = 0, float pitch = 1, bool isLoop = true, Action? callback = null) =>
        Work.Start(async () =>
        {
            var old = Music.GetCurrentAudioNames();
            if (old.Count >= Music.AudioPlayerNum) Log.Warning("Audio Player Num不足以切换。");
            foreach (var name in old) Music.FadeOut(name, duration);
            if (await Music.Play(bgm, volumeRate, delay, pitch, isLoop, allowsDuplicate: true))
                Music.FadeIn(Music.Data.GetBgmAssetPathByEnum(bgm)!, duration, callback);
        }, nameof(BGMSwitcher));

    static void AfterFadeOut(float duration, Action next)
    {
        var isAudible = Music.AudioPlayerList.Any(player => player.CurrentState is not (AudioPlayer.State.Wait or AudioPlayer.State.Pause));
        if (isAudible) Music.FadeOut(duration, next);
        else next();
    }
}
