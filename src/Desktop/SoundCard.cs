using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>
/// Plays the game's mixer. Without a sound card the game is silent and nothing else changes. A computer's sound server may hang
/// for minutes, so all that it answers to is done on threads of their own, one after the other.
/// </summary>
sealed unsafe class SoundCard : IDisposable
{
    const int Piece = 2048;   // frames of one portion
    const int Patience = 300, Farewell = 2000;   // milliseconds

    readonly float[] _buffer = new float[Piece * 2];
    readonly Game _game;
    GCHandle _self;
    SDL_AudioStream* _stream;
    Thread? _work;
    volatile bool _isMute;
    volatile bool _isStale = true;   // SDL knows no sound server yet, or one that may be gone

    public SoundCard(Game game)
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048"u8);   // 46 ms: so late may a busy computer be before the sound crackles
        _game = game;
        _self = GCHandle.Alloc(this);
        Seek();
    }

    /// <summary>Looks for a card unless one plays already: a headset may be switched on while the game is open.</summary>
    public void Seek()
    {
        var isStale = _isStale;
        Do(Follow);
        if (isStale) _work!.Join(Patience);   // SDL had better not be asked for events while its sound starts
    }

    /// <summary>Silences the game without holding its sounds up. The card is let go, because one in use keeps a laptop awake.</summary>
    public void Mute(bool isMute)
    {
        _isMute = isMute;
        Seek();
    }

    /// <summary>A card has gone, perhaps with the whole sound server. The next look begins from scratch.</summary>
    public void Doubt() => _isStale = true;

    void Do(Action work)
    {
        var before = _work;
        void WorkInTurn()
        {
            before?.Join();
            work();
        }
        _work = new(WorkInTurn) { IsBackground = true, Name = "Sound" };
        _work.Start();
    }

    /// <summary>Opens or closes the card as the game wants it by now.</summary>
    void Follow()
    {
        if (_isMute || _isStale) Close();
        if (_isMute || _stream != null || IsKnownToBeMissing()) return;
        if (!_isStale && Open()) return;
        _isStale = false;   // not at the end: meanwhile another card may go
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);   // only so does it find a server that has started anew, or a new card
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) && Open()) return;
        _isStale = true;
        Log.Once(LogLevel.Info, "[Sound] There is no sound card: " + SDL_GetError());
    }

    bool Open()
    {
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = SoundClip.Rate };
        _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Feed, GCHandle.ToIntPtr(_self));
        if (_stream == null) return false;
        _game.HasSoundCard = true;
        SDL_ResumeAudioStreamDevice(_stream);
        return true;
    }

    /// <summary>Returns when the card has played out what it holds.</summary>
    void Close()
    {
        if (_stream == null) return;
        SDL_SetAudioStreamGetCallback(_stream, null, 0);   // waits until nobody mixes any more
        _game.HasSoundCard = false;
        SDL_DestroyAudioStream(_stream);
        _stream = null;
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
        while (needed > 0)
        {
            var count = Math.Min((needed + 7) / 8 * 2, card._buffer.Length);
            card._game.Mixer.Mix(card._buffer.AsSpan(0, count));
            fixed (float* data = card._buffer) SDL_PutAudioStreamData(stream, (nint)data, count * sizeof(float));
            needed -= count * sizeof(float);
        }
    }

    public void Dispose()
    {
        _isMute = true;
        Do(() =>
        {
            Close();
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            _self.Free();
        });
        _work!.Join(Farewell);
    }
}
