using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>
/// Plays the game's mixer. Without a sound card the game is silent and nothing else changes. A card opens and closes on a thread of
/// its own, because a computer's sound server may take its time, or hang.
/// </summary>
sealed unsafe class SoundCard : IDisposable
{
    const int Piece = 2048;   // frames of one portion
    const int Patience = 2000;   // milliseconds
    const int Silence = 1000;   // milliseconds: a server that takes longer hangs, a card that plays asks for sound twenty times
    const int MostTries = 30;   // in a row: each waits in the queue of a server that hangs, and a full one turns all programs away

    readonly float[] _buffer = new float[Piece * 2];
    readonly Game _game;
    readonly SynchronizationContext _loop = SynchronizationContext.Current!;
    GCHandle _self;
    SDL_AudioStream* _stream;
    Thread? _work;   // opens or closes the card
    long _asked;   // when the card last wanted sound, in the system's milliseconds
    int _tries;   // at a server that hangs
    bool _isMute;
    bool _isStale = true;   // SDL knows no cards yet, or some that may have gone

    public SoundCard(Game game)
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048"u8);   // 46 ms: so late may a busy computer be before the sound crackles
        _game = game;
        _self = GCHandle.Alloc(this);
        Seek();
    }

    /// <summary>
    /// Looks for a card unless one plays already: a headset may be switched on while the game is open. SDL does not tell of every
    /// sound server that has gone, but then its card is silent.
    /// </summary>
    public void Seek()
    {
        if (_work != null) return;   // looks again when it is done
        if (_stream != null && (_isMute || _isStale || Environment.TickCount64 - _asked > Silence)) Close();
        else if (_stream == null && !_isMute && !IsKnownToBeMissing()) Open();
    }

    /// <summary>Silences the game without holding its sounds up. The card is let go, because one in use keeps a laptop awake.</summary>
    public void Mute(bool isMute)
    {
        _isMute = isMute;
        Seek();
    }

    /// <summary>A card has gone, perhaps with the whole sound server. The next look begins from scratch.</summary>
    public void Doubt() => _isStale = true;

    /// <summary>SDL's sound starts and ends on the thread that asks for SDL's events: on another one it would crash the game.</summary>
    void Open()
    {
        var isFresh = _isStale;
        if (_isStale)
        {
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);   // only so does it find a server that has started anew, or a new card
            _isStale = !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            if (_isStale) return;
        }
        var isSlow = false;
        Do(() =>
        {
            var start = Environment.TickCount64;
            var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = SoundClip.Rate };
            _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Feed, GCHandle.ToIntPtr(_self));
            if (_stream == null) Log.Once(LogLevel.Info, "[Sound] There is no sound card: " + SDL_GetError());
            isSlow = Environment.TickCount64 - start > Silence;
        }, () => Begin(isFresh, isSlow));
    }

    /// <param name="isFresh">SDL has just looked for cards. Else it may know a sound server that has started anew since.</param>
    /// <param name="isSlow">If it failed, the sound server hangs, and would hold up the game, too, when SDL's sound started anew.</param>
    void Begin(bool isFresh, bool isSlow)
    {
        if (_stream == null)
        {
            if (!isSlow) Doubt();
            if (isSlow ? ++_tries < MostTries : !isFresh) Seek();
            return;
        }
        _tries = 0;
        _game.HasSoundCard = true;
        _asked = Environment.TickCount64;
        SDL_ResumeAudioStreamDevice(_stream);
        if (_isMute) Close();   // the game is out of sight by now
    }

    /// <summary>The card plays out what it holds, and the game need not wait for that.</summary>
    void Close()
    {
        SDL_SetAudioStreamGetCallback(_stream, null, 0);   // waits until nobody mixes any more
        _game.HasSoundCard = false;
        Do(() =>
        {
            SDL_DestroyAudioStream(_stream);
            _stream = null;
        }, Seek);
    }

    /// <param name="next">What the game's own thread does then.</param>
    void Do(Action work, Action next)
    {
        void End(object? _)
        {
            _work = null;
            next();
        }
        void Run()
        {
            work();
            _loop.Post(End, null);
        }
        _work = new(Run) { IsBackground = true, Name = "Sound" };
        _work.Start();
    }

    /// <summary>Looking for a card where there is none makes the system's library complain on the terminal.</summary>
    static bool IsKnownToBeMissing() =>
        Environment.GetEnvironmentVariable("SDL_AUDIO_DRIVER") == null
        && !File.Exists("/dev/snd/controlC0") && OperatingSystem.IsLinux() && !HasSoundServer();

    static bool HasSoundServer()
    {
        var run = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR");
        return run != null && (Directory.Exists(Path.Combine(run, "pulse")) || File.Exists(Path.Combine(run, "pipewire-0")));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Feed(nint self, SDL_AudioStream* stream, int needed, int total)
    {
        if (GCHandle.FromIntPtr(self).Target is not SoundCard card) return;
        card._asked = Environment.TickCount64;
        while (needed > 0)
        {
            var count = Math.Min((needed + 7) / 8 * 2, card._buffer.Length);
            card._game.Mixer.Mix(card._buffer.AsSpan(0, count));
            fixed (float* data = card._buffer) SDL_PutAudioStreamData(stream, (nint)data, count * sizeof(float));
            needed -= count * sizeof(float);
        }
    }

    /// <summary>What a sound server that hangs does not let go in time, the system takes back with the program.</summary>
    public void Dispose()
    {
        if (_work?.Join(Patience) == false) return;
        if (_stream != null) Close();
        if (_work?.Join(Patience) == false) return;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        _self.Free();
    }
}
