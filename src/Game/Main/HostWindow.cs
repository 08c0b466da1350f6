namespace Torvik.Quenbar.Main;

/// <summary>Stands in a scene whose own window does not exist yet: the player's counters, and a way to the other scene.</summary>
public sealed class HostWindow : UIWindowView, IMainWindow
{
    [Child] readonly CommonHudListContent _compHudList = null!;
    [Child] readonly Button _btnGo = null!;

    public override Task Initialize<T>(T data)
    {
        var inMain = SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain;
        _compHudList.SetData([HudItemType.Gold, HudItemType.Diamond, HudItemType.Exp]);
        _btnGo.Title = StringUtils.GetLocalizedString(inMain ? "HOST_PLAY" : "HOST_BACK") ?? "";
        _btnGo.Click.Add(() => SceneEventDefine.JumpScene.SendEventMessage(inMain ? SharedConsts.SceneNameGameScene : SharedConsts.SceneNameMain));
        return Task.CompletedTask;
    }
}
