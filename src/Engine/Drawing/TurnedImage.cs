using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>Rows of pixels in memory: four bytes each, premultiplied, the opacity last.</summary>
readonly record struct Pixels(nint Address, int Width, int Height, int RowBytes);

/// <summary>
/// Draws an image turned or scaled, each pixel mixed from the four nearest. Swaying figures are most of a frame's work,
/// and the library's general way takes several times as long: it cannot know that the rim is clear, nor skip what is.
/// </summary>
static unsafe class TurnedImage
{
    const int Fraction = 32;   // bits behind the point of a place in the image
    const double One = 1L << Fraction;
    const int Block = 96;   // columns drawn from top to bottom at a time: what a row has read is still in the cache for the next
    const double Margin = 0.01;   // of a pixel: rounding must never lead outside the image

    /// <param name="image">Its outermost pixels must be clear.</param>
    /// <param name="matrix">From the image's pixels to the target's.</param>
    /// <param name="clip">Lies within the target.</param>
    public static void Draw(Pixels image, in Matrix3x2 matrix, byte alpha, Pixels target, SKRectI clip)
    {
        if (!Matrix3x2.Invert(matrix, out var back)) return;
        if (!(Math.Abs(back.M11) + Math.Abs(back.M12) < 100_000)) return;   // thinner than any pixel
        var width = Math.Abs(back.M12) * Math.Min(clip.Width, image.Width) > Block ? Block : clip.Width;   // by the rows that it crosses
        for (var left = clip.Left; left < clip.Right; left += width)
            DrawBlock(image, back, alpha, target, new(left, clip.Top, Math.Min(left + width, clip.Right), clip.Bottom));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void DrawBlock(Pixels image, in Matrix3x2 back, byte alpha, Pixels target, SKRectI clip)
    {
        var (stepU, stepV) = ((double)back.M11, (double)back.M12);
        for (var y = clip.Top; y < clip.Bottom; y++)
        {
            // where the middle of the row's first pixel lies, counted from the middle of the image's first
            var u = 0.5 * stepU + (y + 0.5) * back.M21 + back.M31 - 0.5;
            var v = 0.5 * stepV + (y + 0.5) * back.M22 + back.M32 - 0.5;
            double first = clip.Left, last = clip.Right - 1;
            Narrow(ref first, ref last, u, stepU, image.Width);
            Narrow(ref first, ref last, v, stepV, image.Height);
            if (!(first <= last)) continue;
            DrawRow(
                image, (uint*)(target.Address + y * target.RowBytes) + (int)first, (int)(last - first) + 1,
                (long)((u + first * stepU) * One), (long)((v + first * stepV) * One), (long)(stepU * One), (long)(stepV * One), alpha);
        }
    }

    /// <summary>Keeps the columns for which <c>start + column * step</c> has a pixel of the image on either side.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void Narrow(ref double first, ref double last, double start, double step, int size)
    {
        var (low, high) = (Margin - start, size - 1 - Margin - start);
        if (step == 0)
        {
            if (!(low <= 0 && high >= 0)) last = -1;
            return;
        }
        first = Math.Max(first, Math.Ceiling((step > 0 ? low : high) / step));
        last = Math.Min(last, Math.Floor((step > 0 ? high : low) / step));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void DrawRow(Pixels image, uint* to, int count, long u, long v, long stepU, long stepV, byte alpha)
    {
        var pixels = (byte*)image.Address;
        nint rowBytes = image.RowBytes;
        var opacity = Vector128.Create((ushort)(alpha + (alpha >> 7)));
        var end = to + count;
        for (; to < end - 1; to += 2, u += 2 * stepU, v += 2 * stepV)
        {
            var (nextU, nextV) = (u + stepU, v + stepV);
            var from = pixels + (v >> Fraction) * rowBytes + (u >> Fraction) * 4;
            var next = pixels + (nextV >> Fraction) * rowBytes + (nextU >> Fraction) * 4;
            var upper = Vector128.Create(*(ulong*)from, *(ulong*)next).AsByte();   // two pixels for each of the two
            var lower = Vector128.Create(*(ulong*)(from + rowBytes), *(ulong*)(next + rowBytes)).AsByte();
            if ((upper | lower) == Vector128<byte>.Zero) continue;
            var (one, other) = Mix(upper, lower, Weight(v), Weight(nextV));
            var colours = Mix(Join(one, Swap(other)), Join(Swap(one), other), Join(Weight(u), Weight(nextU)));
            if (alpha != byte.MaxValue) colours = Scale(colours, opacity);
            var covers = Vector128.Shuffle(colours, Vector128.Create((ushort)3, 3, 3, 3, 7, 7, 7, 7));
            if (covers != Vector128.Create((ushort)byte.MaxValue))
                colours += Scale(Widen(*(ulong*)to), Vector128.Create((ushort)256) - covers - (covers >> 7));
            *(ulong*)to = Vector128.NarrowWithSaturation(colours, colours).AsUInt64().ToScalar();
        }
        if (to < end) DrawPixel(pixels + (v >> Fraction) * rowBytes + (u >> Fraction) * 4, rowBytes, to, Weight(u), Weight(v), opacity);
    }

    /// <summary>The last of an odd row.</summary>
    static void DrawPixel(
        byte* from, nint rowBytes, uint* to, Vector128<ushort> weightU, Vector128<ushort> weightV, Vector128<ushort> opacity)
    {
        var both = Mix(Widen(*(ulong*)from), Widen(*(ulong*)(from + rowBytes)), weightV);
        var colour = Scale(Mix(both, Swap(both), weightU), opacity);
        var cover = colour.GetElement(3);
        colour += Scale(Widen(*to), Vector128.Create((ushort)(256 - cover - (cover >> 7))));
        *to = Vector128.NarrowWithSaturation(colour, colour).AsUInt32().ToScalar();
    }

    /// <summary>Mixes two pairs of pixels, each by its own weight; wide registers do both at once.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static (Vector128<ushort> One, Vector128<ushort> Other) Mix(
        Vector128<byte> upper, Vector128<byte> lower, Vector128<ushort> weight, Vector128<ushort> otherWeight)
    {
        if (!Vector256.IsHardwareAccelerated)
            return (
                Mix(Vector128.WidenLower(upper), Vector128.WidenLower(lower), weight),
                Mix(Vector128.WidenUpper(upper), Vector128.WidenUpper(lower), otherWeight));
        var (from, to) = (Vector256.WidenLower(upper.ToVector256Unsafe()), Vector256.WidenLower(lower.ToVector256Unsafe()));
        var both = ((from << 8) + (to - from) * Vector256.Create(weight, otherWeight) + Vector256.Create((ushort)128)) >> 8;
        return (both.GetLower(), both.GetUpper());
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<ushort> Join(Vector128<ushort> lower, Vector128<ushort> upper) =>
        Vector128.ConditionalSelect(Vector128.Create(ulong.MaxValue, 0).AsUInt16(), lower, upper);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<ushort> Swap(Vector128<ushort> halves) =>
        Vector128.Shuffle(halves.AsUInt64(), Vector128.Create(1UL, 0UL)).AsUInt16();

    /// <summary>How far a place lies towards the next pixel, in 256ths.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<ushort> Weight(long place) => Vector128.Create((ushort)(byte)(place >> (Fraction - 8)));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<ushort> Widen(ulong pixels) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(pixels).AsByte());

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<ushort> Mix(Vector128<ushort> one, Vector128<ushort> other, Vector128<ushort> weight) =>
        ((one << 8) + (other - one) * weight + Vector128.Create((ushort)128)) >> 8;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<ushort> Scale(Vector128<ushort> colour, Vector128<ushort> weight) =>
        (colour * weight + Vector128.Create((ushort)128)) >> 8;
}
