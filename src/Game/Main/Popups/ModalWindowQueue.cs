namespace Torvik.Quenbar.Main.UI;

/// <param name="Name">The window's class name.</param>
/// <param name="Param">Its opening data.</param>
public sealed record ModalWindow(string Name, object? Param);

/// <summary>Windows that wait for their turn. The queue itself opens nothing.</summary>
public sealed class ModalWindowQueue
{
    readonly List<ModalWindow> _popupWindows = [];

    public int PopupWindowsCount => _popupWindows.Count;

    public void EnqueueWindow<T, TParam>(TParam param, int index = -1, bool canRepeat = false) where T : UIWindowView =>
        EnqueueWindow(typeof(T).Name, param, index, canRepeat);

    /// <param name="index">-1 is the end.</param>
    /// <param name="canRepeat">Else a window that is open or queued already is left out.</param>
    public void EnqueueWindow(string windowName, object? param, int index = -1, bool canRepeat = false)
    {
        if (!canRepeat && HasWindow(windowName)) return;
        if (index == -1) index = _popupWindows.Count;
        Log.Info($"添加一个自动弹出界面 windowName = {windowName}, index = {index}");
        _popupWindows.Insert(index, new(windowName, param));
    }

    public bool HasWindow(string windowName) =>
        UISystem.Current.FindUIView(windowName) != null || _popupWindows.Exists(window => window.Name == windowName);

    public ModalWindow? DequeueWindow()
    {
        if (_popupWindows is not [var first, ..]) return null;
        _popupWindows.RemoveAt(0);
        return first;
    }

    public void RemoveWindow<T>() where T : UIWindowView => _popupWindows.RemoveAll(window => window.Name == typeof(T).Name);

    public void ClearWindow() => _popupWindows.Clear();
}
