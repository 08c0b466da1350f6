/*
 * Makes the start scene fail by removing the main window's entry, then puts it back and confirms
 * the tips window, which must lead to the main scene as if nothing had happened.
 */
namespace Torvik.Quenbar.Tests.Server;

public sealed class StartTests : IDisposable
{
    readonly GameRig _rig = GameRig.Start();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void A_start_that_fails_on_its_last_steps_can_be_tried_again()
    {
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        _rig.Until(() => UISystem.Find()?.GetTopWindow() is ILoadingView);
        var windows = UISystem.Current.UIData.ViewEntries;
        var street = windows.Find(entry => entry.ViewClass == "MainWindow")!;
        // The main window cannot be opened without its entry, so loading begins as usual and
        // breaks only near its end.
        windows.Remove(street);
        _rig.Run(2);
        Assert.IsType<CommonTipsWindow>(UISystem.Current.GetTopWindow());
        windows.Add(street);
        _rig.Tap("BtnConfirm").Run(3);
        Assert.IsAssignableFrom<IMainWindow>(UISystem.Current.GetTopWindow());
        Assert.Equal([SharedConsts.SceneNameMain], _rig.Game.World.Scenes.Select(scene => scene.Name));
        Assert.True(UITouchController.IsEnabled);
        _rig.Game.TakeMistakes("MainWindow");
    }
}
