/*
 * Puts a yes-or-no question with the download's size and keeps the answer in SelectState. Nothing
 * is sent back: PatchManager opens the window and polls that property until it leaves Default or
 * the window is disposed.
 */
namespace Torvik.Quenbar.Assets;

public enum NoWifiSelectState
{
    /// <summary>
    /// Not answered yet; the poll goes on while this stands.
    /// </summary>
    Default = 0,
    DownLoad = 1,
    Cancel = 2,
}

public sealed record NoWifiDownloadParam(string FileSize);

/// <summary>Asks before a download spends mobile data.</summary>
public sealed class NoWifiDownloadWindow : UIWindowView, IClosableWindow
{
    [Child("BaseNode/BtnYes")] readonly Button _btnYes = null!;
    [Child("BaseNode/BtnNo")] readonly Button _btnNo = null!;
    [Child("BaseNode/TextDesc")] readonly Text _textDesc = null!;

    /// <summary>Stays what it is after the window has closed.</summary>
    public NoWifiSelectState SelectState { get; private set; }

    public override Task Initialize<T>(T data)
    {
        _textDesc.Value = StringUtils.GetLocalizedString("TIPS_MOBILE_DATA_NETWORK", DataAs<NoWifiDownloadParam>(data)!.FileSize)!;
        _btnYes.Click.Add(() => Answer(NoWifiSelectState.DownLoad));
        _btnNo.Click.Add(CloseWindow);
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnNo);
        return Task.CompletedTask;
    }

    public void CloseWindow() => Answer(NoWifiSelectState.Cancel);

    void Answer(NoWifiSelectState answer)
    {
        // The first answer counts, so a later close cannot turn a yes into Cancel.
        if (IsClose) return;
        // Set before closing, so whoever sees the window gone finds the answer.
        SelectState = answer;
        Close();
    }
}
