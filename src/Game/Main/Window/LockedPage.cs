namespace Torvik.Quenbar.Main.UI;

/// <summary>A page that the player has yet to unlock. Its content holds the component LockedPage as "Locked".</summary>
public abstract class LockedPage(NavigationButtonType type) : SwitchView
{
    [Child("Locked/Sign/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("Locked/Title/TextTitle")] readonly Text _textTitle = null!;
    [Child("Locked/Show")] readonly Transition _show = null!;
    [Child("Locked/Turn")] readonly Transition _turn = null!;

    public override Task InitializeUI()
    {
        _loaderIcon.Url = type.IconUrl();
        _textTitle.Value = type.Title();
        return Task.CompletedTask;
    }

    public override void Activate() => _turn.Play(times: -1);

    public override void Deactivate() => _turn.Stop();

    public override void Show() => _show.Play();
}
