/*
 * Holds the avatar button, the counters and the trophy strip, and slides them in and out together.
 * InitializeUI fills the parts once and then listens for events that make them stale: a new avatar
 * or frame, a closed debug window, a closed road window. Show and Hide set IsShow at once, before
 * the slide ends, and CheckPlayExpAnimation relies on it to decide whether the strip may play.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Profile;

namespace Torvik.Quenbar.Main.UI;

/// <summary>The bar at the upper edge: the player's face, the counters and the trophy strip. Some pages do without it.</summary>
public sealed class MainWindowTopContent : AbstractUIComponent
{
    const float AwayY = -450;
    const float ShowTime = 0.2f;
    const float HideTime = 0.133f;

    [Child("CompTopHud/CompHudListContent")] readonly CommonHudListContent _hudListContent = null!;
    [Child("CompTopHud/BtnAvatar")] readonly Button _btnAvatar = null!;
    [Child("CompTopHud/BtnAvatar/CompAvatar")] readonly CommonAvatarItem _compAvatar = null!;
    [Child] readonly MainWindowPlayerLevelInfo _btnPlayerLevelInfo = null!;

    public bool IsShow { get; private set; } = true;

    public async Task InitializeUI()
    {
        _hudListContent.SetData([HudItemType.Exp, HudItemType.Gold, HudItemType.Diamond]);
        // A tap on the diamonds only sends an event; the navigation bar listens to it and chooses
        // the shop.
        GetHudItem(HudItemType.Diamond)?.SetCustomClickAction(GeneralEventDefine.ClickMainWindowDiamondHud.SendEventMessage);
        _btnAvatar.Click.Add(() => Start(PersonalInformationWindow.OpenOwn));
        RefreshAvatar();
        await RefreshPlayerLevelInfo();
        Listen<UserEventDefine.PlayerAvatarChanged>(_ => RefreshAvatar());
        Listen<UserEventDefine.PlayerFrameChanged>(_ => RefreshAvatar());
        Listen<UISystemEventDefine.CloseDebugWindow>(_ => _hudListContent.ImmediatelyRefreshAllConsumablesHud());
        // The road's window may have moved the player along the road, so the strip is drawn anew
        // from the save when it closes.
        Listen<UISystemEventDefine.ClosePlayerGrowthWindow>(_ => Start(RefreshPlayerLevelInfo));
    }

    void RefreshAvatar() => _compAvatar.SetAvatarDirection(isFlipX: true).SetSelfAvatar().SetSelfAvatarFrame(hideDefaultFrame: true);

    public Task RefreshPlayerLevelInfo() => _btnPlayerLevelInfo.InitializeUI();

    /// <summary>New trophies wait until the strip can be seen.</summary>
    public Task CheckPlayExpAnimation() =>
        IsShow && !IsDisposed && _btnPlayerLevelInfo.Visible ? _btnPlayerLevelInfo.CheckPlayExpAnimation() : Task.CompletedTask;

    public void Show(bool isPlayAnim, bool showPlayerLevelInfo)
    {
        IsShow = true;
        // Set apart from IsShow, because a page may show the bar without its strip; trophies then
        // wait as well.
        _btnPlayerLevelInfo.Visible = showPlayerLevelInfo;
        Slide(0, ShowTime, isPlayAnim);
    }

    public void Hide(bool isPlayAnim)
    {
        IsShow = false;
        Slide(AwayY, HideTime, isPlayAnim);
    }

    void Slide(float y, float time, bool isPlayAnim)
    {
        // Already in place, for instance when two pages in a row show the bar.
        if (Y == y) return;
        // An earlier slide would go on writing Y against the new one. The new slide starts from
        // wherever the bar stands now.
        Game.Current.Tweens.Kill(this);
        if (isPlayAnim) Tween.Value(Y, y, time, value => Y = value).SetTarget(this);
        else Y = y;
    }

    public HudItemBase? GetHudItem(HudItemType type) => _hudListContent.GetHudItem(type);

    /// <summary>Where things fly that go into the player's bag.</summary>
    public UIComponent GetCompAvatar() => _compAvatar;
}
