/*
 * Tells the player that the network is missing, with the caller's text if one is given, and
 * reports back when closed by button or back key.
 */
namespace Torvik.Quenbar.UI;

public sealed class NetOffLineWindowData
{
    /// <summary>Empty shows the usual text.</summary>
    public string? Tips { get; init; }

    public Action? CloseCallBack { get; init; }
}

/// <summary>There is no network.</summary>
public sealed class NetOffLineWindow : UIWindowView, IClosableWindow
{
    [Child("CompNetOffLine/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompNetOffLine/TextTips")] readonly Text _textTips = null!;

    NetOffLineWindowData? _data;

    public override Task Initialize<T>(T data)
    {
        _data = DataAs<NetOffLineWindowData>(data);
        if (_data?.Tips is { Length: > 0 } tips) _textTips.Value = tips;
        _btnClose.Click.Add(CloseWindow);
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnClose);
        return Task.CompletedTask;
    }

    public void CloseWindow()
    {
        // A second press during closing ends here, so the callback runs once, after Close has been
        // called.
        if (IsClose) return;
        Close();
        _data?.CloseCallBack?.Invoke();
    }
}
