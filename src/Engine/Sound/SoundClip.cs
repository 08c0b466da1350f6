using System.Runtime.InteropServices;

namespace Torvik.Quenbar.Engine.Sound;

/// <summary>Rendered sound: 44,100 samples a second, left and right in turn.</summary>
public sealed class SoundClip(string name, short[] samples, bool loops)
{
    public const int Rate = 44100;
    const int Format = 1;

    /// <summary>The file's name, by which a playing sound is found.</summary>
    public string Name { get; } = name;

    public short[] Samples { get; } = samples;

    /// <summary>Made to be repeated as a whole, without a seam.</summary>
    public bool Loops { get; } = loops;

    public void Write(BinaryWriter writer)
    {
        writer.Write((byte)Format);
        writer.Write(Name);
        writer.Write(Loops);
        writer.Write(Samples.Length);
        writer.Write(MemoryMarshal.AsBytes(Samples.AsSpan()));
    }

    public static SoundClip Read(BinaryReader reader)
    {
        if (reader.ReadByte() != Format) throw new InvalidDataException("another format");
        var (name, loops) = (reader.ReadString(), reader.ReadBoolean());
        var length = reader.ReadInt32();
        if (length < 0 || length > (reader.BaseStream.Length - reader.BaseStream.Position) / sizeof(short))
            throw new InvalidDataException("the end is missing");
        var samples = GC.AllocateUninitializedArray<short>(length);
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan()));
        return new(name, samples, loops);
    }
}
