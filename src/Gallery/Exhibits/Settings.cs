using Torvik.Quenbar.GameSetting.UI;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>What the player can choose about the game itself.</summary>
public static class Settings
{
    [Exhibit("Settings/Language")]
    public static void Language(Showcase show)
    {
        show.OpenStreet();
        show.Await(UISystem.Current.Open<GameLanguageWindow>());
        show.Run(1).Shot();
    }
}
