/*
 * Lists the upgradable devices and ingredients of one restaurant on two pages and leads finished
 * upgrades through delivery to their animation. Initialize builds the item data of both pages,
 * then selects a tab, which makes OpenPage refresh, sort and fill the rows.
 * CheckPlayUpgradeFinishAnimation plays the due animations of the visible page and then, if
 * anything can be received, opens the courier's window. When that window closes, its callback
 * starts the same check again, so delivered items are animated and later ones fetched. Nothing of
 * this runs before OnShown has set _isShowed.
 */
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <param name="SlotType">What the opener found upgradable; the window chooses its first page by itself.</param>
public sealed record WorkTableUpgradeWindowData(int RegionId, SlotType SlotType = SlotType.None);

/// <summary>The devices and the ingredients of one restaurant, a page of each, where gold makes them better.</summary>
public sealed class WorkTableUpgradeWindow : UIWindowView, IClosableWindow
{
    const float BeforeDelivery = 0.5f;

    [Child("CompTopContent/CompHudListContent")] readonly CommonHudListContent _hudListContent = null!;
    [Child("CompTopContent/BtnBack")] readonly Button _btnBack = null!;
    [Child] readonly List _listEntity = null!;
    [Child] readonly List _listTypeButton = null!;

    readonly List<WorkTableUpgradePageTypeButton> _pageTypeButtons = [];
    readonly List<WorkTableUpgradeEntityItem> _currentEntityItem = [];
    List<WorkTableUpgradeItemData> _deviceItemDatas = [];
    List<WorkTableUpgradeItemData> _ingredientItemDatas = [];
    RestaurantProfile.RestaurantEntry _restaurantEntry = null!;
    int _regionId;
    SlotType _currentSlotType;
    /// <summary>
    /// Held from the request to open the courier's window until its close callback, so that the
    /// timer handler and the animation check cannot open it twice.
    /// </summary>
    bool _isOpeningReceiveWindow;
    /// <summary>
    /// Initialize already opens a page, whose animation check ends at once while this is false.
    /// OnShown sets it and starts the check again.
    /// </summary>
    bool _isShowed;
    /// <summary>
    /// Set once a page is opened during the upgrade lesson and kept through page changes;
    /// CloseWindow then leads on to the preparation window.
    /// </summary>
    bool _needOpenPreparationWindow;

    static RestaurantProfile Profile => GameSave.Current.Get<RestaurantProfile>();

    List<WorkTableUpgradeItemData> CurrentItems => ItemsOf(_currentSlotType);

    /// <summary>What the courier can bring, for either page. He does not walk into a lesson.</summary>
    List<RestaurantProfile.UpgradableEntityEntry> Parcels =>
        GuideManager.Instance.IsInGuide ? [] : Profile.GetCanReceiveEntriesByRegion(_regionId);

    public static void Open(int regionId) => UIWindowHelper.Open(nameof(WorkTableUpgradeWindow), new WorkTableUpgradeWindowData(regionId));

    /// <summary>The first kind whose recommended item the player can upgrade now, devices before ingredients.</summary>
    public static SlotType UpgradableKind(RestaurantProfile.RestaurantEntry restaurant)
    {
        // A recommended id of 0 or less means there is no such item, so the kind is not due.
        bool IsDue(SlotType type) =>
            restaurant.GetRecItem(type) is > 0 and var id && restaurant.GetOrCreateEntity(type == SlotType.Ingredient, id).CanUpgrade();
        return IsDue(SlotType.Device) ? SlotType.Device : IsDue(SlotType.Ingredient) ? SlotType.Ingredient : SlotType.None;
    }

    public override async Task Initialize<T>(T data)
    {
        MainSceneController.OpenedWorktableUpgradeWindow = true;   // beside a finished level the street does not hear of it
        _regionId = DataAs<WorkTableUpgradeWindowData>(data)!.RegionId;
        _restaurantEntry = Profile.GetRestaurantEntryByRegionId(_regionId);
        _deviceItemDatas = CreateItems(SlotType.Device);
        _ingredientItemDatas = CreateItems(SlotType.Ingredient);
        await WorkTableArt.Load(_regionId);
        _hudListContent.SetData([HudItemType.Gold, HudItemType.Diamond]);
        _btnBack.Click.Add(CloseWindow);
        foreach (var type in (SlotType[])[SlotType.Device, SlotType.Ingredient])
        {
            var button = (WorkTableUpgradePageTypeButton)_listTypeButton.AddItem()!;
            button.SetData(type, PageButtonOnClick);
            _pageTypeButtons.Add(button);
        }
        // A waiting parcel decides the page, so that the animation after its delivery can play on
        // a visible row. Without one, the kind that can be upgraded now decides, and None falls to
        // the devices at index 0.
        var first = Parcels is [var parcel, ..] ? parcel.GetSlotType() : UpgradableKind(_restaurantEntry);
        PageButtonOnClick(_pageTypeButtons[first == SlotType.Ingredient ? 1 : 0]);
    }

    public override void OnShown()
    {
        base.OnShown();
        _isShowed = true;
        Start(CheckPlayUpgradeFinishAnimation);
    }

    public void CloseWindow()
    {
        if (IsClose) return;
        Close();
        UISystemEventDefine.CloseWorkTableUpgradeWindow.SendEventMessage();
        if (!_needOpenPreparationWindow) return;
        _needOpenPreparationWindow = false;
        if (UISystem.FindUIView(nameof(PreparationWindow)) != null) return;   // it comes back by itself
        // The level is chosen before the preparation window opens: the restaurant's level that is
        // not passed yet.
        LevelInfo.Current.LevelId = Profile.GetNotPassedLevelEntryByRegionId(_regionId).Id;
        PreparationWindow.Open();
    }

    List<WorkTableUpgradeItemData> ItemsOf(SlotType type) => type == SlotType.Ingredient ? _ingredientItemDatas : _deviceItemDatas;

    /// <summary>
    /// Items whose entry has NotUpgrade set to 1 never reach the list.
    /// </summary>
    List<WorkTableUpgradeItemData> CreateItems(SlotType type) =>
    [
        .. RestaurantProfile.GetWorkTablesIdByRegion(type, _regionId)
            .Where(id => GameConfig.Current.QueryById<UpgradableEntry>(id)!.NotUpgrade != 1)
            .Select(id => new WorkTableUpgradeItemData(id)),
    ];

    void PageButtonOnClick(WorkTableUpgradePageTypeButton button)
    {
        if (button.IsSelected) return;
        foreach (var other in _pageTypeButtons) other.SetSelectStatus(other == button);
        OpenPage(button.PageType);
    }

    void OpenPage(SlotType type)
    {
        // The old rows are forgotten first, so RefreshRecommend below marks only the item data.
        // The new rows are then filled from data that is already up to date.
        _currentEntityItem.Clear();
        _currentSlotType = type;
        // The sorting below reads these statuses, so they must be fresh before it starts.
        foreach (var item in CurrentItems) item.RefreshStatus();
        RefreshRecommend();
        var isTaught = GuideManager.Instance.CurGuideId is GuideIds.Upgrade or GuideIds.UpgradeTap;
        _needOpenPreparationWindow |= isTaught;
        _listEntity.ReturnAll();
        // True sorts after false, hence the descending order for the yes-or-no keys. During the
        // lesson the waffle iron leads. Then come items still open to upgrades (0), those at the
        // highest level (1) and locked ones (2); a locked item at its highest level counts as 2.
        // Within a group the recommended item leads, then those that can be upgraded now, then the
        // lower MinLevel.
        foreach (var item in CurrentItems.OrderByDescending(item => isTaught && item.Id == FirstItems.WaffleIron)
            .ThenBy(item => item.CurrentLockStatus == LockStatus.Lock ? 2 : item.CurrentUpgradeStatus == UpgradeStatus.MaxLevel ? 1 : 0)
            .ThenByDescending(item => item.IsRecommend)
            .ThenByDescending(item => item.IsCanUpgrade)
            .ThenBy(item => item.UpgradableEntry.MinLevel))
        {
            var row = (WorkTableUpgradeEntityItem)_listEntity.AddItem()!;
            row.SetHandler(RefreshRecommend, OnUpgradeFinishHandler);
            row.SetData(item, _regionId);
            _currentEntityItem.Add(row);
        }
        _listEntity.LayOut();
        _listEntity.ScrollPane!.Position = Vector2.Zero;
        Start(CheckPlayUpgradeFinishAnimation);
    }

    /// <summary>The mark moves on; the rows stay where they are.</summary>
    void RefreshRecommend()
    {
        var recommended = _restaurantEntry.GetRecItem(_currentSlotType);
        foreach (var item in CurrentItems) item.IsRecommend = item.Id == recommended;
        foreach (var row in _currentEntityItem) row.RefreshRecommend();
    }

    /// <summary>Who watches a timer run out, or pays for its end, gets the delivery as soon as nothing else goes on.</summary>
    void OnUpgradeFinishHandler() => Start(async () =>
    {
        await Clock.Game.Delay(BeforeDelivery, this);
        // Waits until this window is on top, no other is opening and touch is enabled, so the
        // courier does not cut into an animation or another window.
        await Clock.Game.Until(() => UISystem.GetTopWindow() == this && !UISystem.IsOpening && UITouchController.IsEnabled, this);
        CheckOpenReceiveWindow();
    });

    async Task CheckPlayUpgradeFinishAnimation()
    {
        if (!_isShowed || IsClose) return;
        using var block = UITouchController.Block(this);
        // Only rows of the open page are asked, and they play together. Items of the other page
        // keep their mark until OpenPage starts this check for them.
        await Task.WhenAll(_currentEntityItem.FindAll(row => row.IsNeedPlayUpgradeFinishedAnim())
            .Select(row => row.PlayUpgradeFinishAnimation()));
        if (Parcels.Count < 1) return;
        await Clock.Game.Delay(BeforeDelivery, this);
        CheckOpenReceiveWindow();
    }

    void CheckOpenReceiveWindow()
    {
        // Checked again because both callers have waited: meanwhile the window may have closed,
        // the courier may have been called, or a lesson may have emptied Parcels.
        if (!_isShowed || IsClose || _isOpeningReceiveWindow || Parcels.Count < 1) return;
        _isOpeningReceiveWindow = true;
        UIWindowHelper.Open(nameof(WorkTableUpgradeReceiveWindow), new WorkTableUpgradeReceiveWindowData(_regionId, () =>
        {
            // Cleared before the check starts, or an upgrade that ended while the courier was
            // there could not call him again.
            _isOpeningReceiveWindow = false;
            Start(CheckPlayUpgradeFinishAnimation);
        }));
    }
}

/// <summary>The tab of the devices or of the ingredients.</summary>
public sealed class WorkTableUpgradePageTypeButton : Button
{
    [Child] readonly Controller _type = null!;
    [Child] readonly Controller _selectStatus = null!;
    [Child] readonly Text _textType = null!;

    Action<WorkTableUpgradePageTypeButton>? _action;

    public SlotType PageType { get; private set; }

    public bool IsSelected { get; private set; }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        // Registered once and reads _action at the click, so a later SetData replaces the handler
        // instead of adding a second one.
        Click.Add(() => _action?.Invoke(this));
    }

    public void SetData(SlotType type, Action<WorkTableUpgradePageTypeButton> action)
    {
        PageType = type;
        _action = action;
        _type.Page = $"{type}";
        _textType.Value = StringUtils.GetLocalizedString(type == SlotType.Device ? "UPGRADE_EQUIPMENT" : "UPGRADE_INGREDIENTS") ?? "";
        SetSelectStatus(false);
    }

    public void SetSelectStatus(bool selected)
    {
        IsSelected = selected;
        _selectStatus.Page = selected ? "Selected" : "Unselected";
        // The selected tab takes no touches; PageButtonOnClick also ignores it, so a page is not
        // rebuilt by its own tab.
        Touchable = !selected;
    }
}
