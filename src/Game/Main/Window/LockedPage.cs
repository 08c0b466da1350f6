using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Main.UI;

/// <summary>Stands for a page whose feature the game does not have yet, and leads back to the street.</summary>
public sealed class LockedPage : SwitchView
{
    [Child("Sign/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("Title/TextTitle")] readonly Text _textTitle = null!;
    [Child] readonly Button _btnBack = null!;
    [Child("Show")] readonly Transition _show = null!;
    [Child("Turn")] readonly Transition _turn = null!;

    protected override void OnConstruct()
    {
        ChildBinding.Bind(this, this);
        _btnBack.Click.Add(() => GeneralEventDefine.DisplayAppointMainView.SendEventMessage(NavigationButtonType.PVE));
    }

    public void InitializeUI(NavigationButtonType type) => (_loaderIcon.Url, _textTitle.Value) = (type.IconUrl(), type.Title());

    public override void Activate() => _turn.Play(times: -1);

    public override void Deactivate() => _turn.Stop();

    public override void Show() => _show.Play();
}
