namespace Torvik.Quenbar.Main;

/// <summary>The developer's tools. They give items and wipe the save, so they exist only with --debug.</summary>
public sealed class DebugWindow : UIWindowView, IClosableWindow
{
    [Child] readonly Button _btnClose = null!;
    [Child] readonly KitTabs _listPageButton = null!;
    [Child("CompPage_1")] readonly DebugPage1 _debugPage1 = null!;
    [Child("CompPage_2")] readonly DebugPveView _debugPage2 = null!;

    public override async Task Initialize<T>(T data)
    {
        if (!Game.Current.Settings.Debug) throw new InvalidOperationException("The game was not started with --debug");
        _btnClose.Click.Add(CloseWindow);
        _listPageButton.Changed += ShowPage;
        _debugPage1.Initialize(CloseWindow);
        await _debugPage2.InitializeUI();
        ShowPage(0);
    }

    public void CloseWindow()
    {
        if (IsClose) return;
        CloseImmediately();   // the street then finds itself on top
        UISystemEventDefine.CloseDebugWindow.SendEventMessage();
    }

    void ShowPage(int index)
    {
        _debugPage1.Visible = index == 0;
        _debugPage2.Visible = index == 1;
        if (_debugPage2.Visible) _debugPage2.Show();
    }
}
