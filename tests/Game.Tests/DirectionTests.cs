/*
 * Reads the game's source files as text and reports each place where a base file names a type that
 * belongs to a feature. Source strips a file down to its code and finds its namespace and
 * top-level types, and Faults compares the words of base files with the feature types. One test
 * runs this over the real source folder, the other over small made-up files that show which ways
 * of naming are caught.
 */
using System.Text.RegularExpressions;

namespace Torvik.Quenbar.Tests;

/// <summary>Features stand on the game's base, never the other way round. One assembly holds both, so no compiler keeps that.</summary>
public class DirectionTests
{
    static readonly string[] Base = ["Core/", "UI/", "Assets/", "Services/Audio/"];

    /// <summary>Messages and profiles carry the features' types, and the boot connects everything.</summary>
    static readonly string[] MayNameFeatures = ["Core/Events/", "Core/Profiles/", "Assets/Boot/"];

    sealed record Source(string Path, string Text)
    {
        /// <summary>Without comments and plain strings.</summary>
        public string Code { get; } = Regex.Replace(Text, """(?<!\$)"(\\.|[^"\\\n])*"|//.*""", "");

        public string Namespace => Regex.Match(Code, @"^namespace ([\w.]+);", RegexOptions.Multiline).Groups[1].Value;

        /// <summary>Those that are not nested.</summary>
        public IEnumerable<string> Types =>
            Regex.Matches(Code, @"^(?:\w+ )*(?:class|struct|interface|enum|record) ([A-Z]\w*)", RegexOptions.Multiline)
                .Select(match => match.Groups[1].Value);

        public bool IsIn(string[] folders) => folders.Any(folder => Path.StartsWith(folder, StringComparison.Ordinal));
    }

    [Fact]
    public void The_base_of_the_game_names_no_feature()
    {
        var folder = Path.GetFullPath(Path.Combine(ContentStore.FindFolder(), "../../src/Game"));
        // Forward slashes on every system, since the folder lists are compared as prefixes.
        var sources = Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories)
            .Select(file => new Source(Path.GetRelativePath(folder, file).Replace('\\', '/'), File.ReadAllText(file)));
        var faults = Faults([.. sources]);
        Assert.True(faults.Count == 0, string.Join('\n', faults.Prepend("Offer an event that BootStrap connects, or move the file:")));
    }

    [Theory]
    [InlineData("using Game.Shop;\nnamespace Game.UI;\nclass Bar { Basket _basket; }", "Basket")]
    [InlineData("namespace Game.UI;\nclass Bar { Shop.Basket _basket; }", "Basket")]
    [InlineData("namespace Game.UI;\nclass Bar { PriceTag _tag; }", "PriceTag")]
    [InlineData("namespace Game.UI;\nclass Bar { int Basket; string _name = \"PriceTag\"; } // PriceTag", null)]
    public void A_feature_is_found_however_it_is_reached(string code, string? named)
    {
        Source[] shop =
        [
            new("Shop/Basket.cs", "namespace Game.Shop;\npublic sealed class Basket;"),
            new("Shop/PriceTag.cs", "namespace Game.UI;\npublic sealed record PriceTag;"),
        ];
        // A fault reads "UI/Bar.cs names Basket of Shop/Basket.cs", so its third word is the type.
        // SingleOrDefault also fails if one use is reported twice.
        Assert.Equal(named, Faults([new("UI/Bar.cs", code), .. shop]).SingleOrDefault()?.Split(' ')[2]);
    }

    static List<string> Faults(List<Source> sources)
    {
        // Files that may name features still count as base here and for the types; they are merely
        // not searched below.
        var shared = sources.Where(source => source.IsIn(Base)).Select(source => source.Namespace).ToHashSet();
        var baseTypes = sources.Where(source => source.IsIn(Base)).SelectMany(source => source.Types).ToHashSet();
        // A name that the base declares as well is left out, since a bare word could not tell the
        // two apart.
        var features = sources.Where(source => !source.IsIn(Base))
            .SelectMany(source => source.Types.Except(baseTypes), (source, type) => (Type: type, source.Namespace, source.Path))
            .ToLookup(feature => feature.Type);
        // A matching word alone is no fault: the type must be within reach, by a namespace that
        // base files share, by a using, or by the last part of its namespace, as in Shop.Basket.
        // So "int Basket" without a using passes.
        return
        [
            .. from source in sources
            where source.IsIn(Base) && !source.IsIn(MayNameFeatures)
            from word in Regex.Matches(source.Code, @"\w+").Select(match => match.Value).Distinct()
            from feature in features[word]
            where shared.Contains(feature.Namespace)
                || source.Code.Contains($"using {feature.Namespace};", StringComparison.Ordinal)
                || Regex.IsMatch(source.Code, $@"\b{feature.Namespace.Split('.')[^1]}\.{word}\b")
            select $"{source.Path} names {word} of {feature.Path}",
        ];
    }
}
