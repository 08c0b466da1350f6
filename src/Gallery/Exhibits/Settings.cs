using Torvik.Quenbar.GameSetting.UI;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>What the player can choose about the game itself.</summary>
public static class Settings
{
    [Exhibit("Settings/Language")]
    public static void Language(Showcase show)
    {
        CoreServices.Start();
        var windows = new UISystem();
        PersistentObjectLocator.Register(windows);
        Work.Start(async () =>
        {
            await windows.Initialize();
            await windows.Open<GameLanguageWindow>();
        }, nameof(Settings));
        show.Run(1).Shot();
    }
}
