namespace Torvik.Quenbar.ContentBuild.Sound;

/// <summary>The sound effects of one feature. Notes are only F G A C D, so they fit all music.</summary>
interface IRecipes
{
    /// <summary>By the name that the game knows.</summary>
    Dictionary<string, Effect> ByName { get; }
}

static class Effects
{
    /// <summary>The recipes of all features. Two of one name are refused.</summary>
    public static IReadOnlyDictionary<string, Effect> All { get; } =
        Implementations.Of<IRecipes>().SelectMany(feature => feature.ByName).ToDictionary();
}
