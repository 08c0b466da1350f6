using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;

namespace Torvik.Quenbar.Main.UI;

/// <summary>The bar at the upper edge: the player's face, trophies, gold and diamonds. Some pages do without it.</summary>
public sealed class MainWindowTopContent : AbstractUIComponent
{
    const float AwayY = -450;
    const float ShowTime = 0.2f;
    const float HideTime = 0.133f;

    [Child("CompTopHud/CompHudListContent")] readonly CommonHudListContent _hudListContent = null!;
    [Child("CompTopHud/BtnAvatar/CompAvatar")] readonly UIComponent _compAvatar = null!;
    [Child("CompTopHud/BtnAvatar/CompAvatar/LoaderAvatar")] readonly Loader _loaderAvatar = null!;

    public bool IsShow { get; private set; } = true;

    public void InitializeUI()
    {
        _hudListContent.SetData([HudItemType.Exp, HudItemType.Gold, HudItemType.Diamond]);
        GetHudItem(HudItemType.Diamond)?.SetCustomClickAction(GeneralEventDefine.ClickMainWindowDiamondHud.SendEventMessage);
        RefreshAvatar();
        Listen<UserEventDefine.PlayerAvatarChanged>(_ => RefreshAvatar());
    }

    void RefreshAvatar() =>
        _loaderAvatar.Url = GameConfig.Current.Get<AvatarConfig>().QueryById(GameSave.Current.Get<PlayerProfile>().AvatarId)?.IconUrl ?? "";

    public void Show(bool isPlayAnim)
    {
        IsShow = true;
        Slide(0, ShowTime, isPlayAnim);
    }

    public void Hide(bool isPlayAnim)
    {
        IsShow = false;
        Slide(AwayY, HideTime, isPlayAnim);
    }

    void Slide(float y, float time, bool isPlayAnim)
    {
        if (Y == y) return;
        Game.Current.Tweens.Kill(this);
        if (isPlayAnim) Tween.Value(Y, y, time, value => Y = value).SetTarget(this);
        else Y = y;
    }

    public HudItemBase? GetHudItem(HudItemType type) => _hudListContent.GetHudItem(type);

    /// <summary>Where things fly that go into the player's bag.</summary>
    public UIComponent GetCompAvatar() => _compAvatar;
}
