/*
 * Shows the courier with a box and turns finished upgrades of one restaurant into delivered ones.
 * Initialize takes the list of receivable records once, and delivery, the item list and closing
 * all work from it. Opening the box runs OpenBox, which delivers, fills the list and switches the
 * page; closing an unopened box delivers without the show. The page name "Receive" is the only
 * record that delivery has happened. After closing, the caller's callback runs, and the upgrade
 * window is opened if there were records and it is not already there.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Screens;

public sealed record WorkTableUpgradeReceiveWindowData(int RegionId, Action? CloseCallBack);

/// <summary>The courier brings every upgrade of a restaurant whose time is up. They count from here on, box opened or not.</summary>
public sealed class WorkTableUpgradeReceiveWindow : UIWindowView, IClosableWindow
{
    const string Prefabs = "Assets/Game/Restaurants/UI/Prefabs/";
    const float CourierScale = 70, BoxScale = 65;
    const float WidestList = 550;
    const float BoxOpeningTime = 0.5f;

    [Child("CompPanel/PanelType")] readonly Controller _panelTypeController = null!;
    [Child("CompPanel/Open")] readonly Transition _openAnim = null!;
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/BtnOpen")] readonly Button _btnOpen = null!;
    [Child("CompPanel/BtnClaim")] readonly Button _btnClaim = null!;
    [Child("CompPanel/CompReveiveContent/ListReceiveItem")] readonly List _listReceiveItem = null!;
    [Child("CompPanel/GraphNpc")] readonly Graph _graphNpc = null!;
    [Child("CompPanel/GraphBox")] readonly Graph _graphBox = null!;

    WorkTableUpgradeReceiveWindowData _windowData = null!;
    List<RestaurantProfile.UpgradableEntityEntry> _receivedUpgradableEntityEntries = [];
    SkeletalAnimator? _boxPuppetAnim;

    bool IsDelivered => _panelTypeController.Page == "Receive";

    public override async Task Initialize<T>(T data)
    {
        _windowData = DataAs<WorkTableUpgradeReceiveWindowData>(data)!;
        _receivedUpgradableEntityEntries = GameSave.Current.Get<RestaurantProfile>().GetCanReceiveEntriesByRegion(_windowData.RegionId);
        await WorkTableArt.Load(_windowData.RegionId);
        _btnClose.Click.Add(CloseWindow);
        _btnClaim.Click.Add(CloseWindow);
        _btnOpen.Click.Add(() => Start(OpenBox));
        await Place("DeliveryMan.prefab", _graphNpc, CourierScale);
        _boxPuppetAnim = await Place("DeliverBox.prefab", _graphBox, BoxScale);
    }

    public void CloseWindow()
    {
        if (IsClose) return;
        // Closing without opening the box must still deliver, or the records would stay
        // receivable. After OpenBox the page is "Receive", so they are not received a second time.
        if (!IsDelivered) Deliver();
        Close();
        _windowData.CloseCallBack?.Invoke();
        // An upgrade window that is already open needs no second one. When there is none, it is
        // opened so that its rows can play the animations that Deliver has marked as due.
        if (_receivedUpgradableEntityEntries.Count > 0 && UISystem.FindUIView(nameof(WorkTableUpgradeWindow)) == null)
            WorkTableUpgradeWindow.Open(_windowData.RegionId);
    }

    static async Task<SkeletalAnimator?> Place(string prefab, Graph holder, float scale)
    {
        var figure = (await UiToolkitUtils.CreateObjectToGraph(Prefabs + prefab, holder, scale))?.Find("Puppet")?.Get<SkeletalAnimator>();
        figure?.PlaySkeletalClip("idle", isLoop: true);
        return figure;
    }

    /// <summary>
    /// Receives each record and marks its animation as due, then saves once after the loop so that
    /// both changes are stored together.
    /// </summary>
    void Deliver()
    {
        foreach (var record in _receivedUpgradableEntityEntries)
        {
            record.Receiving();
            record.SetIsNeedPlayUpgradeAnimInUI(true);
        }
        GameSave.StoreCacheFile(saveToCache: true);
    }

    async Task OpenBox()
    {
        // Input stays blocked until the method ends, so the player cannot close the window between
        // delivery and the end of the opening animation.
        using var block = UITouchController.Block(this);
        Deliver();
        FillList();
        _panelTypeController.Page = "Receive";
        _boxPuppetAnim?.PlaySkeletalClip("open", isLoop: false, () => _boxPuppetAnim.PlaySkeletalClip("done", isLoop: true));
        SEManager.Instance.Play(SoundEffect.RestaurantContentUnlock);
        await Clock.Game.Delay(BoxOpeningTime, this);
        await _openAnim.PlayAsync();
    }

    /// <summary>A longer list scrolls.</summary>
    void FillList()
    {
        // Starts one gap below zero because each item adds its width and a gap. Three items of 100
        // with a gap of 10 give -10 + 330 = 320; an empty list gives -10, which the clamp raises
        // to 0.
        var width = -_listReceiveItem.Gap.X;
        foreach (var record in _receivedUpgradableEntityEntries)
        {
            var item = (ReceiveItem)_listReceiveItem.AddItem()!;
            item.SetData(record);
            width += item.Width + _listReceiveItem.Gap.X;
        }
        _listReceiveItem.Width = Math.Clamp(width, 0, WidestList);
        _listReceiveItem.X = (_listReceiveItem.Parent!.Width - _listReceiveItem.Width) / 2;
    }
}

/// <summary>A delivered item with a star for each of its levels.</summary>
public sealed class ReceiveItem : AbstractUIComponent
{
    [Child] readonly Loader _loaderIcon = null!;
    [Child] readonly List _listStar = null!;

    public void SetData(RestaurantProfile.UpgradableEntityEntry record)
    {
        _loaderIcon.Url = GameConfig.Current.QueryById(record.Id) is DeviceEntry { GraphBindingId: > 0 } device
            ? WorkTableArt.Combined(device)
            : WorkTableArt.Of(record.GetRestaurantId(), record.Id);
        _listStar.ReturnAll();
        // A record at level 2 of 3 gets two "Complete" stars and one "Uncomplete".
        for (var level = 1; level <= record.MaxLevel(); level++)
            _listStar.AddItem()!.Controller("Status")!.Page = level <= record.Level ? "Complete" : "Uncomplete";
    }
}
