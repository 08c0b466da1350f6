using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>Plays the game's mixer. Without a sound card the game is silent and nothing else changes.</summary>
sealed unsafe class SoundCard : IDisposable
{
    const int Piece = 2048;   // frames of one portion

    readonly float[] _buffer = new float[Piece * 2];
    readonly Game _game;
    GCHandle _self;
    SDL_AudioStream* _stream;
    Thread? _closing;
    bool _isMute;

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
        if (_stream != null || _isMute || IsKnownToBeMissing()) return;
        _closing?.Join();
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) == 0 && !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return;
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = SoundClip.Rate };
        _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Feed, GCHandle.ToIntPtr(_self));
        if (_stream == null)
        {
            Log.Once(LogLevel.Info, "[Sound] There is no sound card: " + SDL_GetError());
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);   // a later look finds new cards only when the whole sound system starts anew
            return;
        }
        _game.HasSoundCard = true;
        SDL_ResumeAudioStreamDevice(_stream);
    }

    /// <summary>Silences the game without holding its sounds up. The card is let go, because one in use keeps a laptop awake.</summary>
    public void Mute(bool isMute)
    {
        _isMute = isMute;
        if (isMute) Close();
        else Seek();
    }

    /// <summary>The card plays out what it holds, and the game need not wait for that.</summary>
    void Close()
    {
        if (_stream == null) return;
        var stream = _stream;
        _stream = null;
        SDL_SetAudioStreamGetCallback(stream, null, 0);   // waits until nobody mixes any more
        _game.HasSoundCard = false;
        _closing = new(() => SDL_DestroyAudioStream(stream));
        _closing.Start();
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
        Close();
        _closing?.Join();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        _self.Free();
    }
}
