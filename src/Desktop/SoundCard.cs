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
    readonly Mixer _mixer;
    GCHandle _self;
    SDL_AudioStream* _stream;

    SoundCard(Mixer mixer) => _mixer = mixer;

    public static SoundCard? Open(Game game)
    {
        var quiet = Environment.GetEnvironmentVariable("SDL_AUDIO_DRIVER") == null
            && !File.Exists("/dev/snd/controlC0") && OperatingSystem.IsLinux() && !HasSoundServer();
        if (quiet || !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return null;
        var card = new SoundCard(game.Mixer);
        card._self = GCHandle.Alloc(card);
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = SoundClip.Rate };
        card._stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Feed, GCHandle.ToIntPtr(card._self));
        if (card._stream == null)
        {
            Log.Info("[Sound] There is no sound card: " + SDL_GetError());
            card.Dispose();
            return null;
        }
        game.HasSoundCard = true;
        SDL_ResumeAudioStreamDevice(card._stream);
        return card;
    }

    /// <summary>Looking for a card where there is none makes the system's library complain on the terminal.</summary>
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
            card._mixer.Mix(card._buffer.AsSpan(0, count));
            fixed (float* data = card._buffer) SDL_PutAudioStreamData(stream, (nint)data, count * sizeof(float));
            needed -= count * sizeof(float);
        }
    }

    public void Dispose()
    {
        if (_stream != null) SDL_DestroyAudioStream(_stream);
        _stream = null;
        if (_self.IsAllocated) _self.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }
}
