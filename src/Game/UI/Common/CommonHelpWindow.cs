namespace Torvik.Quenbar.UI;

/// <summary>A panel that explains something step by step; a touch anywhere closes it once it has come to rest.</summary>
public class CommonHelpWindow : UIWindowView, IClosableWindow
{
    const string Effect = "Assets/Game/Effect/Prefab/Effect_UI_CommonBackgroundEffect.prefab";

    [Child("CompPanel/Show")] readonly Transition _show = null!;
    [Child("CompPanel/CompStep_3/GraphEffectDown")] readonly Graph _graphEffectDown = null!;
    [Child] readonly UIObject _touchPad = null!;

    protected virtual float Step3EffectSize => 200;

    public override async Task Initialize<T>(T data)
    {
        _touchPad.Click.Add(OnClose);
        await UiToolkitUtils.CreateObjectToGraph(Effect, _graphEffectDown, Step3EffectSize);
    }

    protected override void NormalShowAnimation()
    {
        _show.Play();
        OnShown();
    }

    public void OnClose()
    {
        if (!_show.IsPlaying) CloseWindow();
    }

    public void CloseWindow()
    {
        _show.Stop();
        Close();
    }
}
