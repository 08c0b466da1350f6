using Torvik.Quenbar.Common.ConnunityWindow;

/// <summary>Invites to the players' community. The game has none: nothing opens the window, and its button leads nowhere.</summary>
public sealed class CommunityWindow : UIWindowView, IClosableWindow
{
    [Child("CompPanel/DiamondBubble/TextNum")] readonly Text _diamondText = null!;
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;

    public override Task Initialize<T>(T data)
    {
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnClose);
        _btnClose.Click.Add(CloseWindow);
        _diamondText.Value = "5";
        GameSave.Current.Get<CommunityProfile>().UpdateLastOpenTime();
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();
}
