using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The street at its fullest: chests below, the star gifts above, and a boss with his tag on the button between them.</summary>
public static class StreetOfBoss
{
    [Exhibit("Extremes/Street before the last boss")]
    public static void LastBoss(Showcase show)
    {
        GameSave.Current.Get<RestaurantProfile>().DebugChangePassedLevel(21001019, passPreviousRes: true);
        show.WithTrophies(560).OpenStreet();
        show.Run(1).Shot();
    }
}
