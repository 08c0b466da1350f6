/*
 * Plays sounds through a fixed pool of AudioPlayers that a subclass sizes with PlayerCount. Init
 * must run first, because the pool is empty until then. A sound given by address is loaded by
 * GetAudioClip, kept by name, and handed by RunPlayer to the next free player; OnUpdate then moves
 * the players in use on by one frame. Calls with a name reach every player whose clip bears it,
 * calls without one go to the whole pool.
 */
namespace Torvik.Quenbar.Services.Audio;

/// <summary>How many sounds there can be at once, and how loud they begin.</summary>
public static class AudioManagerConfig
{
    /// <summary>
    /// More than one, because a piece started with allowsDuplicate sounds together with the one
    /// before, as when it fades in.
    /// </summary>
    public const int BgmAudioPlayerNum = 4;
    public const int SeAudioPlayerNum = 25;
    public const bool ShouldAdjustSeVolumeRate = true;
    public const float BgmBaseVolume = 1;
    public const float SeBaseVolume = 1;
}

/// <summary>A fixed set of players, used in turn.</summary>
public abstract class AudioManager<T> : ComponentSingleton<T> where T : AudioManager<T>, new()
{
    /// <summary>How many players are looked at before one that is busy has to give way.</summary>
    const int MaxCandidates = 25;

    /// <summary>
    /// Keyed by file name without folder, so two addresses that end in the same name share one
    /// clip. A null value marks a sound that could not be loaded.
    /// </summary>
    readonly Dictionary<string, SoundClip?> _audioClipDict = new(StringComparer.Ordinal);
    /// <summary>
    /// Handed to each sound as it starts; ChangeBaseVolume also passes it to those in use.
    /// </summary>
    float _baseVolume = 1;
    int _nextAudioPlayerNo;

    /// <summary>Whether the player wants to hear it.</summary>
    public bool AudioState { get; protected set; } = true;

    /// <summary>Where the sounds lie.</summary>
    public AudioData Data { get; private set; } = new();

    /// <summary>While the level is paused, nothing goes on by itself.</summary>
    public bool GamePause { get; protected set; }

    public IReadOnlyList<AudioPlayer> AudioPlayerList { get; private set; } = [];

    public int AudioPlayerNum => AudioPlayerList.Count;

    protected abstract int PlayerCount { get; }

    protected override void Init()
    {
        Data = AudioData.Load();
        Game.Current.World.Unloaded += Forget;
        AudioPlayerList = [.. Enumerable.Range(0, PlayerCount).Select(_ => new AudioPlayer(new Voice(Game.Current.Mixer)))];
    }

    /// <summary>Follows the player's settings again.</summary>
    public virtual void Reset() { }

    protected override void OnDestroy()
    {
        // Pairs with the subscription in Init; without it the world would go on calling a
        // destroyed manager.
        Game.Current.World.Unloaded -= Forget;
        foreach (var player in AudioPlayerList) player.Stop();
    }

    protected override void OnUpdate()
    {
        var frameTime = Clock.Game.Delta;
        // A callback run by Update may start another sound. If that lands on a later player, it is
        // updated in this same frame, otherwise in the next.
        for (var i = 0; i < AudioPlayerList.Count; i++)
            if (AudioPlayerList[i].CurrentState != AudioPlayer.State.Wait) AudioPlayerList[i].Update(frameTime);
    }

    /// <summary>
    /// Does not look at AudioState: whoever starts a sound while it is switched off has to pause it
    /// afterwards, as BGMManager does.
    /// </summary>
    public AudioPlayer RunPlayer(
        SoundClip? audioClip, float volumeRate, float delay, float pitch, bool isLoop, bool autoPause, Action? callback)
    {
        var player = GetNextEffectiveAudioPlayer();
        player.Play(audioClip, _baseVolume, volumeRate, delay, pitch, isLoop, autoPause, callback);
        return player;
    }

    /// <summary>Loads a sound by its address and plays it.</summary>
    public void RunPlayer(string audioPath, float volumeRate, float delay, float pitch, bool isLoop, Action? callback) =>
        Start(async () => RunPlayer(await GetAudioClip(audioPath), volumeRate, delay, pitch, isLoop, true, callback));

    /// <summary>
    /// Two requests for a name before its first load ends both load it, and the later result stays
    /// in the dictionary.
    /// </summary>
    public async Task<SoundClip?> GetAudioClip(string audioPath)
    {
        var name = PathToName(audioPath);
        if (_audioClipDict.TryGetValue(name, out var known)) return known;
        var clip = await AudioClips.LoadAsync(audioPath);
        if (clip == null) Log.Error(audioPath + " not found");
        // Null is kept too, so a missing sound is read and logged once, not at each request, until
        // a scene unloads.
        return _audioClipDict[name] = clip;
    }

    /// <summary>"Gold" of "Assets/Game/Audio/Sounds/Gold.mp3"; a name stays as it is.</summary>
    public static string PathToName(string audioPath) => Path.GetFileNameWithoutExtension(audioPath);

    /// <summary>
    /// The callbacks given to the sounds do not run; the players drop them.
    /// </summary>
    public virtual void Stop()
    {
        foreach (var player in AudioPlayerList) player.Stop();
    }

    public void Stop(string audioPathOrName)
    {
        // The name goes through PathToName as well, so one with a dot loses its last part: "a.b"
        // looks for "a".
        foreach (var player in AudioPlayerList) player.Stop(PathToName(audioPathOrName));
    }

    public void Pause()
    {
        // Sounds started with autoPause false play on; pausing by name does not make this
        // exception.
        foreach (var player in AudioPlayerList) if (player.AutoPause) player.Pause();
    }

    public void Pause(string audioPathOrName)
    {
        foreach (var player in AudioPlayerList) player.Pause(PathToName(audioPathOrName));
    }

    public void UnPause()
    {
        // Switching the sound on during a level pause must not start it again. Past this check
        // every paused player resumes, also one that was paused by name.
        if (GamePause) return;
        foreach (var player in AudioPlayerList) player.UnPause();
    }

    public void UnPause(string audioPathOrName)
    {
        // Resumes even while GamePause is set.
        foreach (var player in AudioPlayerList) player.UnPause(PathToName(audioPathOrName));
    }

    /// <param name="duration">seconds</param>
    /// <param name="callback">runs once for every sound that fades</param>
    public void Fade(float duration, float from, float to, Action? callback = null)
    {
        // The ends are shares of each player's own volume: halfway from 0 to 1, a sound with base
        // volume 1 and rate 0.5 has a gain of 0.25. A fade to 0 ends the sound and frees its
        // player.
        foreach (var player in AudioPlayerList) player.Fade(duration, from, to, callback);
    }

    public void FadeOut(float duration, Action? callback = null) => Fade(duration, 1, 0, callback);

    public void FadeIn(float duration, Action? callback = null) => Fade(duration, 0, 1, callback);

    public void Fade(string audioPathOrName, float duration, float from, float to, Action? callback = null)
    {
        foreach (var player in AudioPlayerList) player.Fade(PathToName(audioPathOrName), duration, from, to, callback);
    }

    public void FadeOut(string audioPathOrName, float duration, Action? callback = null) => Fade(audioPathOrName, duration, 1, 0, callback);

    public void FadeIn(string audioPathOrName, float duration, Action? callback = null) => Fade(audioPathOrName, duration, 0, 1, callback);

    public void ChangeBaseVolume(float baseVolume)
    {
        _baseVolume = baseVolume;
        // Free players are left out, as they receive the base volume with their next sound.
        foreach (var player in AudioPlayerList) if (player.CurrentState != AudioPlayer.State.Wait) player.ChangeVolume(baseVolume);
    }

    public void FadeChangeBaseVolume(float baseVolume, float duration)
    {
        // The old base volume is where the fade starts, so it may be replaced only after this
        // call.
        Fade(duration, _baseVolume, baseVolume);
        _baseVolume = baseVolume;
    }

    public void SetPitch(float pitch)
    {
        // Lasts only for the sounds of now, since each new sound sets its own pitch.
        foreach (var player in AudioPlayerList) player.SetPitch(pitch);
    }

    public void ResetPitch() => SetPitch(1);

    /// <summary>Switches everything on or off, as the player wishes.</summary>
    public void ChangeState(bool value)
    {
        AudioState = value;
        // Pause spares sounds with autoPause false, so the volume of 0 is what silences those.
        ChangeBaseVolume(value ? 1 : 0);
        if (value) UnPause();
        else Pause();
    }

    /// <summary>One name for each player in use.</summary>
    public List<string> GetCurrentAudioNames() =>
        [.. AudioPlayerList.Where(player => player.CurrentState != AudioPlayer.State.Wait).Select(player => player.CurrentAudioName)];

    /// <summary>
    /// Sounds that are paused or still in their delay count as well.
    /// </summary>
    public bool IsPlaying() => AudioPlayerList.Any(player => player.CurrentState != AudioPlayer.State.Wait);

    AudioPlayer GetNextAudioPlayer()
    {
        var player = AudioPlayerList[_nextAudioPlayerNo];
        // Wraps round to the first: with 4 players the order is 0, 1, 2, 3, 0.
        _nextAudioPlayerNo = (_nextAudioPlayerNo + 1) % AudioPlayerList.Count;
        return player;
    }

    AudioPlayer GetNextEffectiveAudioPlayer()
    {
        // For 25 players this is one full round; for 4 it is six rounds and one more look, which
        // does no harm.
        for (var i = 0; i < MaxCandidates; i++)
            if (GetNextAudioPlayer() is { CurrentState: AudioPlayer.State.Wait } free) return free;
        Log.Error("---------- There is No CanUse AudioPlayer!!!!");
        // All looks found a busy player, so the next in turn is taken. Its Play cuts off the old
        // sound without running that sound's callback.
        return GetNextAudioPlayer();
    }

    /// <summary>
    /// A player holds its own clip, so what is sounding is not cut off; the next request by address
    /// loads anew.
    /// </summary>
    void Forget(Scene scene) => _audioClipDict.Clear();
}
