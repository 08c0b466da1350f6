using System.Runtime.CompilerServices;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// Sums up in one number for each horizontal strip what a frame draws there, in its order. A strip with the same number
/// as in the frame before looks the same and need not be painted again.
/// </summary>
sealed class StripMarks
{
    public const int Strips = 48;   // far more than cores: most of the work lies in the few where the guests stand

    const ulong Odd = 0x9E3779B97F4A7C15;

    readonly ulong[] _marks = new ulong[Strips];
    readonly Stack<ulong> _outer = new();
    ulong _state;   // of the clips and layers that are open
    int _height;
    uint _layers;

    public ReadOnlySpan<ulong> All => _marks;

    /// <summary>The first row of a strip.</summary>
    public static int Top(int strip, int height) => height * strip / Strips;

    public void Begin(int height)
    {
        _height = height;
        _state = Odd;
        _layers = 0;
        _outer.Clear();
        Array.Clear(_marks);
    }

    /// <summary>Something is drawn between two heights in pixels.</summary>
    public void Add(float top, float bottom, ulong what)
    {
        if (!(bottom >= 0 && top <= _height)) return;
        what = Mix(_state, what);
        var last = StripAt(bottom + 1);   // smooth edges reach into the next row
        for (var i = StripAt(top - 1); i <= last; i++) _marks[i] = Mix(_marks[i], what);
    }

    /// <summary>The last one that begins at or above the row: in a very low window many strips are empty.</summary>
    int StripAt(float row) => (((int)Math.Clamp(row, 0, _height - 1) + 1) * Strips - 1) / _height;

    /// <summary>What follows is cut or collected.</summary>
    public void Open(ulong how)
    {
        _outer.Push(_state);
        _state = Mix(_state, how);
    }

    public void OpenLayer(ulong how) => Open(Mix(how, ++_layers));

    public void Close() => _state = _outer.Pop();

    static ulong Step(ulong sum, ulong value)
    {
        sum = (sum ^ value) * Odd;
        return sum ^ (sum >> 29);
    }

    /// <summary>Sums up any plain value by its bytes.</summary>
    public static ulong Mix<T>(ulong sum, in T value) where T : unmanaged
    {
        ref var bytes = ref Unsafe.As<T, byte>(ref Unsafe.AsRef(in value));
        var size = Unsafe.SizeOf<T>();
        var at = 0;
        for (; at + 8 <= size; at += 8) sum = Step(sum, Unsafe.ReadUnaligned<ulong>(ref Unsafe.Add(ref bytes, at)));
        for (; at + 4 <= size; at += 4) sum = Step(sum, Unsafe.ReadUnaligned<uint>(ref Unsafe.Add(ref bytes, at)));
        return sum;
    }
}
