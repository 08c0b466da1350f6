/*
 * Replaces the folder's file operations with a dictionary from name to bytes; the inherited
 * MoveAside and DatedName reach it through the overridden Exists and Move.
 */
namespace Torvik.Quenbar.Engine.Storage;

/// <summary>The files of a game that nobody sees: they never reach a disk, so a killed program leaves nothing behind.</summary>
public class MemoryFolder() : DataFolder("memory")
{
    readonly Dictionary<string, byte[]> _files = new(StringComparer.Ordinal);

    public override IEnumerable<string> Names => [.. _files.Keys];

    public override bool Exists(string name) => _files.ContainsKey(Plain(name));

    /// <summary>
    /// Hands out a copy, so a caller's changes do not reach the stored bytes.
    /// </summary>
    public override byte[]? Read(string name) => _files.GetValueOrDefault(Plain(name))?.ToArray();

    public override void Write(string name, ReadOnlySpan<byte> bytes) => _files[Plain(name)] = bytes.ToArray();

    public override void Append(string name, ReadOnlySpan<byte> bytes, long mostBytes)
    {
        // With 90 bytes held, 20 more and a limit of 100, 110 exceeds it and the file moves; a
        // missing file gives null, which compares false.
        if (Read(name)?.Length + bytes.Length > mostBytes) Move(name, name + ".old");
        Write(name, [.. Read(name) ?? [], .. bytes]);
    }

    public override void Delete(string name) => _files.Remove(Plain(name));

    protected override void Move(string name, string to)
    {
        _files[Plain(to)] = _files[name];
        _files.Remove(name);
    }
}
