namespace Torvik.Quenbar.UI;

/// <summary>Whatever the window service or a window brings up step by step.</summary>
public interface IUIComponent
{
    UISystem UISystem { get; set; }

    Task Initialize<T>(T data);

    /// <summary>Loads what the content needs before it is made.</summary>
    Task PreLoad();

    /// <summary>Names the classes of the content's components before it is made.</summary>
    void BindExtensions();

    void Dispose();
}

/// <summary>A window as the window service sees it.</summary>
public interface IUIView : IUIComponent
{
    UIComponent View { get; }

    UIComponent? Content { get; set; }

    UIViewEntry ViewEntry { get; set; }

    UIComponent Container { get; set; }

    bool AlwaysOnTop { get; set; }

    bool IsShowing { get; }

    bool IsModal { get; }

    /// <summary>When it closes, the next of the windows that wait for their turn may open.</summary>
    bool AutoCheckWindowQueue { get; set; }

    /// <summary>The windows that wait for this one to close.</summary>
    List<IUIView> HidedViews { get; }

    void Show();

    void Close();

    void CloseImmediately();

    bool ShowOnOtherViewHide(IUIView otherView);

    bool HideOnOtherViewShow(IUIView otherView);
}

/// <summary>A window that its own button and the back key may close.</summary>
public interface IClosableWindow
{
    void CloseWindow();
}

/// <summary>Marks the windows that cover a scene switch and therefore outlive it.</summary>
public interface ILoadingView;
