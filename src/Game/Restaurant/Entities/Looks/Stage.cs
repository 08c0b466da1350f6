using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The stage in which an item of the kitchen shows itself, from 1.</summary>
static class Stage
{
    const int StagesPerItem = 3;

    /// <param name="id">A device or an ingredient; 0 for something that is never upgraded.</param>
    public static int Of(int id) => id <= 0 ? 1 : GameSave.Current.Get<RestaurantProfile>().GetEntityGraphLevel(id);

    /// <summary>The number of a picture that depends on two items: each stage of the first has one for every stage of the second.</summary>
    public static int OfBoth(int first, int second) => (first - 1) * StagesPerItem + second;

    /// <summary>A stage beyond the pictures shows the nearest one.</summary>
    public static string Picture(string[] sprites, int stage) =>
        sprites.Length == 0 ? "" : sprites[Math.Clamp(stage, 1, sprites.Length) - 1];
}
