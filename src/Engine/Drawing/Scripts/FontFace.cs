using SkiaSharp;
using HarfBuzz = HarfBuzzSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>One font, as the shaper reads it and as it is painted. It lives as long as the program.</summary>
sealed class FontFace
{
    readonly Lazy<SKTypeface?> _typeface;

    FontFace(HarfBuzz.Blob file, int index, Func<SKTypeface?> typeface)
    {
        using (file)
        {
            using var face = new HarfBuzz.Face(file, index);
            Shaping = new(face);
            UnitsPerEm = face.UnitsPerEm;
            IsColored = face.Tables.Any(table => table.ToString() is "CBDT" or "COLR" or "sbix");
        }
        _typeface = new(typeface);
    }

    public HarfBuzz.Font Shaping { get; }

    public float UnitsPerEm { get; }

    /// <summary>Its characters are pictures with colours of their own.</summary>
    public bool IsColored { get; }

    /// <summary>Null when the file cannot be painted from.</summary>
    public SKTypeface? Typeface => _typeface.Value;

    /// <summary>The file is only mapped, so asking many fonts for a character costs little. A damaged one has no characters.</summary>
    public static FontFace Open(string path) => new(HarfBuzz.Blob.FromFile(path), 0, () => SKTypeface.FromFile(path));

    public static FontFace? Of(SKTypeface typeface)
    {
        using var stream = typeface.OpenStream(out var index);
        if (stream == null) return null;
        using var data = SKData.Create(stream);
        return new(new(data.Data, (int)data.Size, HarfBuzz.MemoryMode.Duplicate), index, () => typeface);
    }

    public bool Has(int character) => Shaping.TryGetNominalGlyph(character, out _);
}
