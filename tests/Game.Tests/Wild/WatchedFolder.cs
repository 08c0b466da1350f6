namespace Torvik.Quenbar.Tests.Wild;

/// <summary>A player's files, which tell when the save is written: only then does it change what a cut would leave behind.</summary>
sealed class WatchedFolder : MemoryFolder
{
    public event Action? Saved;

    public override void Write(string name, ReadOnlySpan<byte> bytes)
    {
        base.Write(name, bytes);
        if (name == DataSaver.DefaultSaveFile) Saved?.Invoke();
    }

    /// <summary>Records that may be lost only cost time here.</summary>
    public override void Append(string name, ReadOnlySpan<byte> bytes, long mostBytes)
    {
    }

    public WatchedFolder Copy()
    {
        var copy = new WatchedFolder();
        foreach (var name in Names) copy.Write(name, Read(name));
        return copy;
    }
}
