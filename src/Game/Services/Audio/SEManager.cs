using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.GameSetting.Model;

namespace Torvik.Quenbar.Services.Audio;

/// <summary>The sound effects. Those of the kitchen stand still while the level is paused.</summary>
public sealed class SEManager : AudioManager<SEManager>
{
    const float StopFade = 0.5f;

    /// <summary>
    /// Two equal sounds at once are only louder, so one that follows this soon is dropped (a volume of 0) or softened.
    /// </summary>
    static readonly (float Seconds, float Volume)[] Repeats = [(0.025f, 0), (0.05f, 0.8f), (0.1f, 0.9f)];

    bool _shouldAdjustVolumeRate = AudioManagerConfig.ShouldAdjustSeVolumeRate;

    protected override int PlayerCount => AudioManagerConfig.SeAudioPlayerNum;

    protected override void Init()
    {
        base.Init();
        Reset();
        Listen<LevelEventDefine.GamePause>(_ =>
        {
            Pause();
            GamePause = true;
        });
        Listen<LevelEventDefine.GameRunning>(_ =>
        {
            GamePause = false;
            UnPause();
        });
        Listen<SceneEventDefine.SceneUnloadCompleted>(message =>
        {
            if (message.Name != SharedConsts.SceneNameGameScene) return;
            GamePause = false;   // a lost level ends without running again
            AudioClips.ForgetEffects();
        });
    }

    public override void Reset() => ChangeState(GameSettingProfile.Current.SoundEnabled);

    /// <summary>Plays an effect, or nothing: then there is no player, and nobody is called at the end.</summary>
    /// <param name="autoPause">it stands still while the level is paused</param>
    /// <param name="delay">seconds</param>
    public AudioPlayer? Play(
        SoundEffect effectType, bool autoPause = true, float volumeRate = 1, float delay = 0, float pitch = 1, bool isLoop = false,
        Action? callback = null)
    {
        if (effectType == SoundEffect.None) return null;
        var path = Data.GetSoundEffectAssetPathByEnum(effectType);
        Log.Verbose($"播放音效 SoundEffect = {effectType}，Path = {path}");
        if (Load(path) is not { } clip) return null;
        var rate = AdjustVolumeRate(volumeRate, clip.Name);
        return rate > 0 ? RunPlayer(clip, rate, delay, pitch, isLoop, autoPause, callback) : null;
    }

    public void Play(
        SoundClip audioClip, bool autoPause = true, float volumeRate = 1, float delay = 0, float pitch = 1, bool isLoop = false,
        Action? callback = null)
    {
        var rate = AdjustVolumeRate(volumeRate, audioClip.Name);
        if (rate > 0) RunPlayer(audioClip, rate, delay, pitch, isLoop, autoPause, callback);
    }

    /// <summary>Ends an effect on the player that it was given, unless that one plays something else by now.</summary>
    public void Stop(SoundEffect effectType, AudioPlayer? audioPlayer, bool isNeedFade)
    {
        if (audioPlayer == null || Load(Data.GetSoundEffectAssetPathByEnum(effectType)) is not { } clip) return;
        if (isNeedFade) audioPlayer.Fade(clip.Name, StopFade, 1, 0, null);
        else audioPlayer.Stop(clip.Name);
    }

    public float AdjustVolumeRate(float volumeRate, string audioPathOrName)
    {
        if (!_shouldAdjustVolumeRate) return volumeRate;
        var name = PathToName(audioPathOrName);
        foreach (var player in AudioPlayerList)
        {
            if (player.CurrentAudioName != name || player.CurrentVolume <= 0) continue;
            var time = player.PlayedTime + (player.CurrentState == AudioPlayer.State.Delay ? player.ElapsedDelay : 0);
            foreach (var (seconds, volume) in Repeats)
            {
                if (time > seconds) continue;
                volumeRate *= volume;
                break;
            }
            if (volumeRate <= 0) return 0;
        }
        return volumeRate;
    }

    static SoundClip? Load(string? path)
    {
        var clip = AudioClips.Load(path);
        if (clip == null) Log.Error("音效资源加载失败，Path = " + path);
        return clip;
    }
}
