/*
 * Builds the street from pictures and one live building, and takes a shot for each of the three
 * restaurants being selected. Each round draws the background, then the neighbours, then the
 * selected restaurant, since what is added later lies on top, and clears the stage at the end.
 * Place decides by number how a restaurant looks, and all its measures start from the point where
 * the building meets the ground.
 */
namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The street of the main screen, built from its pictures: the open restaurant in the middle, closed ones beside it.</summary>
public static class Street
{
    const float Neighbour = 0.6f;

    [Exhibit("World/Street")]
    public static void Restaurants(Showcase show)
    {
        for (var selected = 0; selected < 3; selected++)
        {
            // Shifts everything by the difference to a height of 2340: a view 2540 high moves the
            // street, clouds and houses down by 200.
            var high = show.Game.View.Height - 2340;
            Picture(show, "RestaurantSelectWindowPackage/street", new(0, high - 160), 1);
            foreach (var (place, size) in (ReadOnlySpan<(Vector2, float)>)
            [
                (new(40, 250), 1.2f), (new(790, 400), 1.35f), (new(430, 200), 0.8f)
            ])
                Picture(show, "RestaurantSelectWindowPackage/cloud", place + new Vector2(0, high), size).Alpha = 0.9f;
            // Neighbours stand 600 apart from the middle at 540. With 1 selected, restaurant 0 is
            // at -60 and restaurant 2 at 1140, both partly off the screen.
            for (var i = 0; i < 3; i++)
                if (i != selected) Place(show, i, 540 + (i - selected) * 600, high + 1360, Neighbour);
            Place(show, selected, 540, high + 1360, 1);
            show.Run(2).Shot(selected == 0 ? "" : $"{selected + 1}");
            show.Game.Stage.RemoveAll(dispose: true);
        }
    }

    /// <summary>A restaurant standing on the street: the first is open and alive, the next locked, the last still being built.</summary>
    static void Place(Showcase show, int number, float x, float ground, float scale)
    {
        if (number == 0)
        {
            var building = new Graph { Name = "Building", Position = new(x, ground) };
            building.Show(
                Game.Current.Templates.Create("Assets/Game/Restaurants/Restaurant_26000001/Prefabs/Building/Restaurant_26000001.prefab")!,
                114 * scale);
            show.Game.Stage.Add(building);
            return;
        }
        var name = number == 1 ? "icon_26000002" : "icon_ComeSoon";
        // The picture is 752 by 946 at scale 1 and centred on x, as 376 is half its width. Its top
        // is 919 above the ground, so the lowest 27 reach below it.
        var (corner, size) = (new Vector2(x - 376 * scale, ground - 919 * scale), new Vector2(752, 946) * scale);
        show.Game.Stage.Add(new Image { Src = $"ui://RestaurantIconPackage/{name}", Position = corner, Size = size });
        if (number != 1) return;
        // The locked one gets the same picture a second time, tinted and at 0.6 alpha, so the
        // shade follows the outline of the building. The lock is added last to stay bright above
        // it.
        show.Game.Stage.Add(new Image
        {
            Src = $"ui://RestaurantIconPackage/{name}",
            Position = corner,
            Size = size,
            Color = Color.Parse("#3b2140"),
            Alpha = 0.6f
        });
        show.Game.Stage.Add(new Image
        {
            Src = "ui://Kit/icon-lock",
            Position = new(x - 100 * scale, ground - 500 * scale),
            Size = new(200 * scale)
        });
    }

    static Image Picture(Showcase show, string name, Vector2 place, float scale)
    {
        var picture = new Image { Src = $"ui://{name}", Position = place };
        // Multiplies the size the image already has, so Src must be set before this.
        picture.Size *= scale;
        show.Game.Stage.Add(picture);
        return picture;
    }
}
