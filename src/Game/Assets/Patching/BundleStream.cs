namespace Torvik.Quenbar.Assets;

/// <summary>Reads a file whose bytes were scrambled with the key. The content build scrambles none so far.</summary>
public sealed class BundleStream : FileStream
{
    public const byte KEY = 0x5C;

    public BundleStream(string path, FileMode mode, FileAccess access, FileShare share) : base(path, mode, access, share) { }

    public BundleStream(string path, FileMode mode) : base(path, mode) { }

    /// <summary>Spans and all that is awaited are read through it too; the two below are not.</summary>
    public override int Read(byte[] buffer, int offset, int count)
    {
        var read = base.Read(buffer, offset, count);
        foreach (ref var one in buffer.AsSpan(offset, read)) one ^= KEY;
        return read;
    }

    public override int ReadByte()
    {
        var one = base.ReadByte();
        return one < 0 ? one : one ^ KEY;
    }

    public override void CopyTo(Stream destination, int bufferSize)
    {
        ValidateCopyToArguments(destination, bufferSize);
        var buffer = new byte[bufferSize];
        while (Read(buffer, 0, bufferSize) is var read and > 0) destination.Write(buffer, 0, read);
    }
}
