/*
 * Makes sure that mistakes in exhibits and tests do not pass unnoticed. Make plants one misspelt
 * name, first in an Exhibit, which returns its faults, and then in a GameRig, which throws when it
 * is disposed. The other tests check that impossible taps, waits in vain and data of a wrong type
 * fail with a message that tells the reason.
 */
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Screens;
using Xunit.Sdk;

namespace Torvik.Quenbar.Tests.UI;

public class LoudMistakeTests
{
    /// <summary>
    /// Any word other than "page" and "component" leads to the picture. The shot follows the
    /// mistake, so that a fault which shows only on drawing is met too.
    /// </summary>
    static void Make(string mistake, Showcase show)
    {
        if (mistake == "page") new Controller(show.Game.Stage, "Status", ["Open", "Shut"]).Page = "Misspelt";
        else if (mistake == "component") show.Game.Packages.Create("ui://Kit/Misspelt");
        else show.Game.Stage.Add(new Loader { Url = "ui://Kit/Misspelt", Size = new(100) });
        show.Shot();
    }

    [Theory]
    [InlineData("page")]
    [InlineData("component")]
    [InlineData("picture")]
    public void A_misspelt_name_fails_exhibits_and_tests(string mistake)
    {
        var faults = new Exhibit("Mistake", show => Make(mistake, show)).Show(null, 108, 234);
        Assert.Contains("Misspelt", Assert.Single(faults), StringComparison.Ordinal);
        // No using here, because Dispose is the call that must throw, and it is made inside the
        // assertion.
        var rig = GameRig.Start();
        Make(mistake, rig);
        Assert.Contains("Misspelt", Assert.Throws<FailException>(rig.Dispose).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void A_tap_on_a_covered_button_and_a_wait_in_vain_fail_with_the_reason()
    {
        using var rig = GameRig.InMainScene();
        BackButtonResponder.ShowApplicationQuitConfirmationWindow();
        rig.Until<CommonTipsWindow>();
        // The question lies over the street, so the button exists but cannot be reached.
        Assert.Throws<InvalidOperationException>(() => rig.Tap("CompRestaurantPanel/BtnPlay"));
        var waited = Assert.Throws<TimeoutException>(() => rig.Until<MainWindow>(seconds: 1));
        Assert.Contains("on top is CommonTipsWindow", waited.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void A_window_refuses_data_of_another_type()
    {
        using var rig = GameRig.InMainScene();
        var refused = Assert.Throws<ArgumentException>(() => rig.Await(UISystem.Current.Open<LevelIncompleteHintWindow, int>(7)));
        // The message must name both the type that the window expects and the one it was given.
        Assert.Contains("GameResultWindowData, not with Int32", refused.Message, StringComparison.Ordinal);
    }
}
