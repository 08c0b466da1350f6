/*
 * Builds the authored object and figure trees inside a Game and examines each restaurant's kitchen
 * as made scene objects, not as XML. Check gathers the trees, then Inspect has a kitchen made from
 * its template and hands the root to a callback, which looks for missing clips, dishes without a
 * route and bad tap boxes. The callback calls Inspect again for the products that the kitchen's
 * catalogues name, so these calls nest. They share the flag isSound, which holds back findings on
 * a template that has already raised a content fault.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.ContentBuild.Data;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>Each dish has a way to the guests, a finger can hit all that is to be tapped, and figures have their clips.</summary>
sealed class KitchensCanBePlayed : IContentRule
{
    const float SmallestSide = 1.3f;
    /// <summary>
    /// Slack for rounding in world coordinates: with a limit of 1.3, a side of 1.296 still passes,
    /// and boxes may intrude on each other by up to 0.005.
    /// </summary>
    const float Tolerance = 0.005f;

    /// <summary>Three glasses share the width of the waffle stand's juice machine.</summary>
    const float SmallestSideInFirstRegion = 1.08f;

    public void Check(Sources sources, Report report)
    {
        var tables = AuthoredTables.Of(sources).Config;
        var trees = new Dictionary<string, ContentNode>();
        foreach (var file in sources.Ending(".xml"))
            if (sources.Node(file, report) is { Name: "object" or "figure" } tree) trees[NodeBuilder.AddressOf(file)] = tree;
        using var game = new Game(new() { Content = new(trees) });
        var isSound = true;
        game.Content.FaultFound += (_, _, _) => isSound = false;   // another rule reports these, and links may be missing
        foreach (var restaurant in tables.Get<RestaurantConfig>().Entries)
            Inspect($"Assets/Game/Restaurants/Restaurant_{restaurant.Id}/Restaurant_{restaurant.Id}.prefab", kitchen =>
            {
                // The catalogues hold addresses, not objects, so each product is made by a nested
                // Inspect and its faults are reported against its own file.
                foreach (var catalogue in kitchen.GetAll<ProductManager>())
                    foreach (var address in catalogue.ProductEntities.Concat(catalogue.IngredientEntities))
                        Inspect(address, product => [.. MissingClips(product, tables)]);
                var routes = MissingRoutes(kitchen, restaurant, tables);
                return [.. MissingClips(kitchen, tables), .. routes, .. BadTapBoxes(kitchen, restaurant)];
            });

        void Inspect(string address, Func<SceneObject, List<string>> findFaults)
        {
            if (!trees.ContainsKey(address)) return;
            // Reset so that a fault in one template does not silence the next. A nested call
            // overwrites the flag as well, but the outer call has read it by then, before running
            // its callback.
            isSound = true;
            game.Templates.Check(address, root =>
            {
                if (isSound) findFaults(root).ForEach(fault => report.Error(NodeBuilder.FileOf(address), 1, fault));
            });
        }
    }

    static IEnumerable<string> MissingClips(SceneObject root, GameConfig tables) =>
        (from component in root.GetAll<IPlaysClips>(evenInactive: true)
         from clip in ClipList.Missing(component, tables)
         select $"{component.GetType().Name} needs the clip {clip}").Distinct();

    static IEnumerable<string> MissingRoutes(SceneObject kitchen, RestaurantDataEntry restaurant, GameConfig tables)
    {
        var devices = kitchen.GetAll<ContainerGroup>(evenInactive: true);
        // A container counts as a dispenser if it can be tapped itself or if a device draws from
        // it as its Source.
        var dispensers = kitchen.GetAll<IngredientContainer>(evenInactive: true)
            .FindAll(box => box.Object.Get<TapArea>() != null || devices.Exists(device => device.Source == box));
        var routes = new ServeRoutes(devices, dispensers, tables.Get<IngredientConfig>());
        return tables.Get<DishConfig>().Entries
            .Where(dish => dish.Region == restaurant.Region && dish.Ingredients.Count > 0 && !routes.HasRoute(dish.Ingredients))
            .Select(dish => $"dish {dish.Id} has no way from its dispensers to the guests");
    }

    /// <summary>A lock lies on what it stands for, and what rides on a belt is authored as inactive.</summary>
    static IEnumerable<string> BadTapBoxes(SceneObject kitchen, RestaurantDataEntry restaurant)
    {
        var smallest = restaurant.Region == 1 ? SmallestSideInFirstRegion : SmallestSide;
        var boxes = kitchen.GetAll<TapBox>().FindAll(box => box.Object.Get<UpgradableEntityLocked>() == null);
        for (var i = 0; i < boxes.Count; i++)
        {
            var size = SizeOf(boxes[i]);
            if (Math.Min(size.X, size.Y) < smallest - Tolerance)
                yield return $"the tap box of {NameOf(boxes[i])} must be at least {smallest} wide and high";
            // Looking only at later boxes compares each pair once and no box with itself.
            foreach (var other in boxes.Skip(i + 1).Where(other => Overlap(boxes[i], other)))
                yield return $"the tap boxes of {NameOf(boxes[i])} and {NameOf(other)} overlap";
        }
    }

    /// <summary>
    /// Boxes overlap only if they intrude on both axes. Two boxes 1.3 wide whose centres lie 1.3
    /// apart in X need 1.3, and 1.3 is not below 1.295, so they merely touch.
    /// </summary>
    static bool Overlap(TapBox one, TapBox other)
    {
        var apart = Vector3.Abs(one.Object.ToWorld(new(one.Centre, 0)) - other.Object.ToWorld(new(other.Centre, 0)));
        var needed = (SizeOf(one) + SizeOf(other)) / 2;
        return apart.X < needed.X - Tolerance && apart.Y < needed.Y - Tolerance;
    }

    /// <summary>
    /// A mirrored object has a negative scale; without Abs its size would be negative and fail the
    /// smallest side.
    /// </summary>
    static Vector2 SizeOf(TapBox box) => box.Size * Vector2.Abs(box.Object.WorldScale);

    static string NameOf(TapBox box) => $"{box.Object.Parent?.Name}/{box.Name}";
}
