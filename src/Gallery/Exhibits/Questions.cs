/*
 * Shows the windows in which the game asks for a rating, a suggestion or permission to send
 * reminders, and the debug window. Each exhibit opens the street first, so the windows lie over
 * the main screen. Settings are changed before the window that depends on them is opened, and
 * windows are closed by their own buttons before the next one comes.
 */
using Torvik.Quenbar.Main;
using Torvik.Quenbar.RateUs;
using Torvik.Quenbar.Services;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>What the game asks of its player, and the developer's tools.</summary>
public static class Questions
{
    [Exhibit("Questions/Rating")]
    public static void Rating(Showcase show)
    {
        show.OpenStreet();
        show.Await(UISystem.Current.Open<RateUsWindow, RateUsParam>(new(RateType.BonusPass)));
        show.Run(0.6).Shot("without a store").Tap("BtnClose").Run(0.5);
        // The only difference between the two openings is this setting, so it has to be set after
        // the first window is closed and before the second opens.
        show.Game.Settings.StorePage = "https://store.example/quenbar";
        show.Await(UISystem.Current.Open<RateUsWindow, RateUsParam>(new(RateType.BonusPass)));
        show.Run(0.6).Tap("BtnNotPromptAgain").Run(0.3).Shot();
        // The suggestion window comes as a result of this button, so the exhibit waits for it and
        // does not open it itself.
        show.Tap("BtnLate").Until<SuggestionsWindow>();
        show.Shot("suggestion").Tap("InputTextName");
        show.Game.Pointers.Type("The squid made me laugh. Could the lagoon have a dessert too? Something with mango, please!");
        show.Run(0.2).Shot("typed");
    }

    [Exhibit("Questions/Reminders")]
    public static void Reminders(Showcase show)
    {
        show.OpenStreet();
        // Goes through the enum itself, so a new source gets its pictures without a change here.
        // BtnNo clears the screen for the next one.
        foreach (var source in Enum.GetValues<RequestPermissionSource>())
        {
            show.Await(UISystem.Current.Open<NotificationPermissionTipsWindow, NotificationPermissionTipsWindowData>(new(source, null)));
            show.Strip($"{source}-comes", 0.8).Shot($"{source}").Tap("BtnNo").Run(0.5);
        }
    }

    [Exhibit("Questions/Debug")]
    public static void Debug(Showcase show)
    {
        // Must be set before the street opens, because the button tapped below is part of that
        // screen.
        show.Game.Settings.Debug = true;
        show.OpenStreet();
        show.Shot("street").Tap("PveView/BtnDebug").Until<DebugWindow>();
        show.Tap("BtnReward").Shot().Tap("ListPageButton/Tab1").Run(0.3).Shot("any level");
    }
}
