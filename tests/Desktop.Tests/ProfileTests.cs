/*
 * Plays through the profile screens with mouse and keyboard: along the growth road and back, then
 * to the window where the name is changed, and at last into the save file.
 */
namespace Torvik.Quenbar.Desktop.Tests;

public class ProfileTests
{
    [WindowFact]
    public void A_player_looks_along_the_road_and_types_a_name_that_is_saved()
    {
        using var screen = new VirtualScreen();
        screen.Play();
        screen.Await("MainWindow");
        screen.TapToOpen(500, 256, "PlayerGrowthWindow");
        screen.Await("PlayerGrowthWindow");
        screen.Save("profile-1-road");
        screen.Tap(98, 84, () => screen.Logged("PlayerGrowthWindow OnHide") > 0, "the road's back button");
        screen.TapToOpen(88, 100, "PersonalInformationWindow");
        screen.Await("PersonalInformationWindow");
        screen.TapToOpen(300, 826, "PersonalInformationChangeWindow");
        screen.Await("PersonalInformationChangeWindow");
        screen.Tap((630, 690));
        // Selects the old name, so that typing replaces it.
        screen.Press("ctrl+a");
        screen.Type("Marzipan!");
        screen.Save("profile-2-typed");
        screen.Tap(540, 1876, () => screen.Logged("PersonalInformationChangeWindow OnHide") > 0, "the Save button");
        screen.Save("profile-3-card");
        // The quotes matter: `Marzipan!` was typed, and the name must be saved without its
        // exclamation mark.
        screen.Until(() => File.ReadAllText(Path.Combine(screen.Data, "Save")).Contains("\"Marzipan\""), "the name in the save", 10);
    }
}
