using Torvik.Quenbar.GameSetting.Model;

namespace Torvik.Quenbar.Services.Audio;

/// <summary>The music. While the player has it switched off, it stands still and goes on from there later.</summary>
public sealed class BGMManager : AudioManager<BGMManager>
{
    Bgm? _lastAudio;

    /// <summary>Grows whenever the music is stopped: what was still being loaded then is no longer wanted.</summary>
    int _stops;

    public AudioPlayer AudioPlayer => AudioPlayerList[0];

    protected override int PlayerCount => AudioManagerConfig.BgmAudioPlayerNum;

    protected override void Init()
    {
        base.Init();
        AudioState = GameSettingProfile.Current.MusicEnabled;
        ChangeBaseVolume(AudioManagerConfig.BgmBaseVolume);
    }

    public override void Reset() => ChangeState(GameSettingProfile.Current.MusicEnabled);

    public override void Stop()
    {
        _stops++;
        base.Stop();
    }

    /// <summary>Stops the music softly.</summary>
    /// <param name="duration">seconds</param>
    public void DieAway(float duration)
    {
        _stops++;
        foreach (var player in AudioPlayerList) player.DieAway(duration);
    }

    /// <param name="allowsDuplicate">the music before goes on</param>
    public void Play(
        SoundClip? audioClip, float volumeRate = 1, float delay = 0, float pitch = 1, bool isLoop = true, bool allowsDuplicate = false)
    {
        if (!allowsDuplicate) Stop();
        RunPlayer(audioClip, volumeRate, delay, pitch, isLoop, true, null);
        if (!AudioState) Pause();
    }

    /// <summary>Ends when the music has been started or given up.</summary>
    /// <returns>Whether it was started.</returns>
    public async Task<bool> Play(
        Bgm bgm, float volumeRate = 1, float delay = 0, float pitch = 1, bool isLoop = true, bool allowsDuplicate = false)
    {
        if (!allowsDuplicate) Stop();
        var path = Data.GetBgmAssetPathByEnum(bgm);
        Log.Info($"播放背景音乐 Bgm = {bgm}，Path = {path}");
        var stops = _stops;
        var clip = await AudioClips.LoadAsync(path);
        if (clip == null) Log.Error("音效资源加载失败，Path = " + path);
        if (clip == null || stops != _stops) return false;
        _lastAudio = bgm;
        RunPlayer(clip, volumeRate, delay, pitch, isLoop, true, null);
        if (!AudioState) Pause();
        return true;
    }

    /// <summary>Starts the last music again from its beginning.</summary>
    public void RePlayBgm()
    {
        if (_lastAudio is { } bgm) Start(() => Play(bgm));
    }
}
