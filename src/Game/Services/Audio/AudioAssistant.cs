namespace Torvik.Quenbar.Services.Audio;

/// <summary>Lets a scene object bring its own sound.</summary>
public abstract class AudioAssistant : SceneComponent
{
    SoundClip? _audioClip;

    /// <summary>Address of the sound in authored scenes.</summary>
    public string Clip { get; set; } = "";

    public SoundClip? AudioClip { get => _audioClip ??= AudioClips.Load(Clip); set => _audioClip = value; }

    public bool IsAutoPlay { get; set; }

    public float VolumeRate { get; set; } = 1;

    /// <summary>Seconds.</summary>
    public float Delay { get; set; }

    public float Pitch { get; set; } = 1;

    /// <summary>Seconds; 0 begins at full volume.</summary>
    public float FadeInDuration { get; set; }

    public abstract void Play();

    protected override void OnStart()
    {
        if (IsAutoPlay) Play();
    }
}

/// <summary>Music that comes and goes with a scene.</summary>
public sealed class BGMAssistant : AudioAssistant
{
    /// <summary>Seconds; 0 ends the music at once.</summary>
    public float FadeOutDuration { get; set; }

    /// <summary>The next scene that ends takes all music with it.</summary>
    public bool IsAutoStop { get; set; } = true;

    public bool IsLoop { get; set; } = true;

    public override void Play()
    {
        if (AudioClip is not { } clip)
        {
            Log.Warning(Name + "的BGMAssistant中没有AudioClip。");
            return;
        }
        BGMManager.Instance.Play(clip, VolumeRate, Delay, Pitch, IsLoop, allowsDuplicate: FadeInDuration > 0);
        if (FadeInDuration > 0) BGMManager.Instance.FadeIn(clip.Name, FadeInDuration);
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (IsAutoStop) Game.Current.World.Unloaded += StopMusic;
    }

    void StopMusic(Scene scene)
    {
        Game.Current.World.Unloaded -= StopMusic;
        if (FadeOutDuration > 0) BGMManager.Instance.FadeOut(FadeOutDuration);
        else BGMManager.Instance.Stop();
    }
}

/// <summary>An effect that belongs to a scene object.</summary>
public sealed class SEAssistant : AudioAssistant
{
    public bool IsLoop { get; set; }

    public override void Play() => Play(null);

    public void Play(Action? callback)
    {
        if (AudioClip is not { } clip)
        {
            Log.Warning(Name + "的SEAssistant中没有设置AudioClip。");
            callback?.Invoke();
            return;
        }
        SEManager.Instance.Play(clip, true, VolumeRate, Delay, Pitch, IsLoop, callback);
        if (FadeInDuration > 0) SEManager.Instance.FadeIn(clip.Name, FadeInDuration);
    }
}
