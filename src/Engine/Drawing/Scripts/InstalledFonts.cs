using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>Finds a font of this computer for a character that the game's own lacks. Nothing is read before the first question.</summary>
/// <param name="folders">Where the fonts lie; null asks the system.</param>
sealed class InstalledFonts(IReadOnlyList<string>? folders)
{
    /// <summary>Words in a file's name, and how far they take it from the game's heavy, upright letters.</summary>
    static readonly (string Word, int Distance)[] Looks =
    [
        ("Bold", -4), ("Sans", -2), ("Serif", 6), ("Mono", 6), ("Condensed", 6), ("Math", 8),
        ("Light", 10), ("Thin", 10), ("Italic", 20), ("Oblique", 20), ("Unifont", 40),
    ];

    readonly Dictionary<(int, bool), FontFace?> _found = [];
    readonly Dictionary<string, FontFace?> _opened = [];
    string[]? _files;

    /// <summary>On Linux the drawing library knows no fonts, so they are looked for where the desktops keep them.</summary>
    public static InstalledFonts OfThisComputer()
    {
        if (!OperatingSystem.IsLinux()) return new(null);
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        var own = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData);
        var shared = (Environment.GetEnvironmentVariable("XDG_DATA_DIRS") ?? "").Split(':');
        string[] places = [own, .. shared, "/usr/local/share", "/usr/share"];
        return new([.. places.Select(place => Path.Combine(place, "fonts")).Append(Path.Combine(home, ".fonts")).Where(Path.IsPathRooted)]);
    }

    /// <param name="asPicture">It is an emoji: a font with colours is taken first.</param>
    public FontFace? For(int character, bool asPicture)
    {
        if (_found.TryGetValue((character, asPicture), out var known)) return known;
        return _found[(character, asPicture)] = folders == null ? AskSystem(character, asPicture) : Search(character, asPicture);
    }

    FontFace? AskSystem(int character, bool asPicture)
    {
        var typeface = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, asPicture ? ["und-Zsye"] : null, character);
        if (typeface == null) return null;
        if (!_opened.TryGetValue(typeface.FamilyName, out var face)) _opened[typeface.FamilyName] = face = FontFace.Of(typeface);
        return face?.Has(character) == true ? face : null;
    }

    FontFace? Search(int character, bool asPicture)
    {
        _files ??= ListFiles();
        var emoji = _files.Where(file => asPicture && file.Contains("Emoji", StringComparison.OrdinalIgnoreCase));
        foreach (var file in emoji.Concat(_files))
        {
            if (!_opened.TryGetValue(file, out var face)) _opened[file] = face = File.Exists(file) ? FontFace.Open(file) : null;
            if (face != null && face.Has(character) && face.Typeface != null) return face;
        }
        return null;
    }

    string[] ListFiles()
    {
        var everywhere = new EnumerationOptions { RecurseSubdirectories = true, MaxRecursionDepth = 6 };
        return
        [
            .. folders!.Distinct().Where(Directory.Exists)
                .SelectMany(folder => Directory.EnumerateFiles(folder, "*", everywhere))
                .Where(file => Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc")
                .OrderBy(file => Distance(Path.GetFileName(file)))
                .ThenBy(file => file, StringComparer.Ordinal)
        ];
    }

    static int Distance(string name) => Looks.Sum(look => name.Contains(look.Word, StringComparison.OrdinalIgnoreCase) ? look.Distance : 0);
}
