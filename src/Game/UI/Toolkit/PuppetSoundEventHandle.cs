using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.UI;

/// <summary>A sound that the clips of a figure can start.</summary>
public sealed class SoundSetting
{
    public SoundEffect SoundEffect = SoundEffect.None;

    /// <summary>It goes on until it is stopped.</summary>
    public bool Loop;
}

/// <summary>
/// Lets the <see cref="Figure"/> on the same object be heard: a label Playsound_1 in a clip starts the first of the
/// sounds, Stopsound_1 ends it. Whatever still sounds ends with the clip and with the object.
/// </summary>
public sealed class PuppetSoundEventHandle : SceneComponent
{
    public const string PlaySoundEventName = "Playsound";
    public const string StopSoundEventName = "Stopsound";

    public List<SoundSetting> SoundSettings = [];

    readonly Dictionary<SoundEffect, AudioPlayer?> _audioPlayers = [];
    Figure? _figure;

    /// <summary>Of a figure that an animator leads, a sound may outlast one run of a repeated clip.</summary>
    bool _endsWithEachRun;

    protected override void OnStart()
    {
        _figure = Object.Get<Figure>();
        if (_figure == null) return;
        _endsWithEachRun = Object.Get<SkeletalAnimator>() == null;
        _figure.Started += OnStarted;
        _figure.Completed += OnCompleted;
        _figure.Passed += OnPassed;
    }

    protected override void OnDestroy()
    {
        if (_figure != null)
        {
            _figure.Started -= OnStarted;
            _figure.Completed -= OnCompleted;
            _figure.Passed -= OnPassed;
        }
        StopAll();
    }

    void OnStarted(string clip) => StopAll();

    void OnCompleted(string clip)
    {
        if (_endsWithEachRun) StopAll();
    }

    void OnPassed(string label)
    {
        if (label.Split('_') is not [var what, var index] || what is not (PlaySoundEventName or StopSoundEventName)) return;
        if (!int.TryParse(index, out var number) || number < 1 || number > SoundSettings.Count)
        {
            Mistakes.Report($"[Figures] '{Object.Path}' has no sound for '{label}'");
            return;
        }
        var sound = SoundSettings[number - 1];
        if (what == PlaySoundEventName) Play(sound);
        else if (_audioPlayers.Remove(sound.SoundEffect, out var player)) player?.Stop(sound.SoundEffect.ToString());
    }

    void Play(SoundSetting sound)
    {
        if (sound.Loop && IsHeard(sound.SoundEffect)) return;
        var player = SEManager.Instance.Play(sound.SoundEffect, isLoop: sound.Loop);
        _audioPlayers[sound.SoundEffect] = player;
        var levelStands = SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameGameScene && !Clock.Level.IsRunning;
        if (levelStands) player?.Pause();
    }

    bool IsHeard(SoundEffect effect) =>
        _audioPlayers.GetValueOrDefault(effect) is { } player && player.CurrentAudioName == effect.ToString();

    void StopAll()
    {
        foreach (var (effect, player) in _audioPlayers) player?.Stop(effect.ToString());
        _audioPlayers.Clear();
    }
}
