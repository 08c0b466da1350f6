namespace Torvik.Quenbar.Services.Audio;

/// <summary>Reads sounds. Effects stay in memory until a kitchen is left; a piece of music goes when it is over.</summary>
static class AudioClips
{
    sealed class Known
    {
        public readonly Dictionary<string, SoundClip?> Effects = new(StringComparer.Ordinal);
    }

    public static SoundClip? Load(string? address)
    {
        if (string.IsNullOrEmpty(address)) return null;
        var known = Game.Current.Get<Known>().Effects;
        if (!known.TryGetValue(address, out var clip)) known[address] = clip = Read(Game.Current.Content, address);
        return clip;
    }

    /// <summary>What still sounds plays to its end.</summary>
    public static void ForgetEffects() => Game.Current.Get<Known>().Effects.Clear();

    /// <summary>Reads on another core: a song is 20 MB, which would be seen as a jerk.</summary>
    public static async Task<SoundClip?> LoadAsync(string? address)
    {
        if (string.IsNullOrEmpty(address)) return null;
        var content = Game.Current.Content;
        return await Work.Run(() => Read(content, address));
    }

    static SoundClip? Read(ContentStore content, string address)
    {
        using var stream = content.Open(address, ContentKind.Sound);
        if (stream == null) return null;
        try { return SoundClip.Read(new BinaryReader(stream)); }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            Log.Error($"[Audio] '{address}' is damaged: {error.Message}");
            return null;
        }
    }
}
