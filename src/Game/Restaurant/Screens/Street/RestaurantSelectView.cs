/*
 * Drives the street of restaurants. InitializeUI fills the list and brings the player's last
 * region into the middle; from then on the scroll position decides what is chosen. Each scroll
 * event runs OnScroll, which scales the houses and calls RefreshUI, and that renews the panel when
 * another place reaches the middle. The buttons act on _currentSelectedRestaurantId, which such a
 * refresh leaves behind. Messages about unlocks, claimed rewards and debug jumps lead back into
 * the same methods.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>
/// The street: a row of restaurants whose middle one is chosen, and below it the way into its next level.
/// </summary>
public sealed class RestaurantSelectView : SwitchView
{
    const int GiftBoxScale = 20;
    const float RestaurantItemMinScale = 0.6f;
    const float Deceleration = 0.7f;
    const float GlideTime = 0.2f;
    const float BeforeCelebration = 0.2f;
    const string TrophyMark = " <img src='ui://CommonUIPackage/UnlockTipsExp' width='130' height='125'/> ";

    [Child("CompRestaurantPanel/Status")] readonly Controller _restaurantStatusCtrl = null!;
    [Child("CompRestaurantPanel/CompRestaurantList/ListRestaurant")] readonly List _listRestaurant = null!;
    [Child("CompRestaurantPanel/TextRestaurantName")] readonly Text _textRestaurantName = null!;
    [Child("CompRestaurantPanel/CompName")] readonly UIObject _nameRibbon = null!;
    [Child("CompRestaurantPanel/TextRestaurantTips")] readonly RichText _textRestaurantTips = null!;
    [Child("CompRestaurantPanel/CompScoreProgress")] readonly LevelScoreProgress _scoreProgress = null!;
    [Child("CompRestaurantPanel/BtnPlay")] readonly LevelPlayButton _btnPlay = null!;
    [Child("CompRestaurantPanel/BtnUpgrade")] readonly Button _btnUpgrade = null!;
    [Child("CompRestaurantPanel/BtnDetails")] readonly Button _btnDetails = null!;
    [Child("CompRestaurantPanel/MakeRoom")] readonly Transition _makeRoom = null!;
    [Child] readonly TreasureChestSlotNode _compChestSlots = null!;
    [Child] readonly Button _btnDebug = null!;

    readonly List<RestaurantSelectItem> _listRestaurantItem = [];
    RestaurantConfig _restaurantConfig = null!;
    RestaurantProfile _restaurantProfile = null!;
    /// <summary>
    /// Index into _listRestaurantItem, empty places included, so the first house has index 1. It
    /// starts at 0, an empty place, so that the first refresh at a house is not skipped as
    /// unchanged.
    /// </summary>
    int _currentSelectIndex;
    /// <summary>
    /// Set in RefreshRestaurant alone, so it keeps the last real restaurant while the coming-soon
    /// sign stands in the middle.
    /// </summary>
    int _currentSelectedRestaurantId;
    /// <summary>
    /// Replaced by the width of the created items. Snapping and the index in RefreshUI both count
    /// in this unit, so the items must be equally wide.
    /// </summary>
    float _restaurantItemWidth = 600;

    ScrollPane Pane => _listRestaurant.ScrollPane!;

    protected override void OnConstruct()
    {
        _btnPlay.Click.Add(Play);
        _btnDetails.Click.Add(() => OfferNextLevel(() => UIWindowHelper.Open(nameof(LevelDetailsWindow))));
        _btnDebug.Visible = Game.Current.Settings.Debug;
        _btnDebug.Click.Add(() => Start(UISystem.Current.Open<Main.DebugWindow>));
        _btnUpgrade.Click.Add(() => WorkTableUpgradeWindow.Open(_restaurantConfig.GetRegionId(_currentSelectedRestaurantId)));
    }

    public override async Task InitializeUI()
    {
        _restaurantConfig = GameConfig.Current.Get<RestaurantConfig>();
        _restaurantProfile = GameSave.Current.Get<RestaurantProfile>();
        // The handlers use the config and the profile, for example through Play, so both are
        // fetched first.
        RegisterMessages();
        _compChestSlots.InitializeUI();
        _compChestSlots.Hide(isPlayAnim: false);
        // Chests unlocked earlier take their place without a show; an unlock that comes later is
        // animated from ShowEnd or when the unlock window closes.
        CheckShowChests(isPlayAnim: false);
        // Awaited before the restaurants, because their first refresh already hands data to the
        // score progress.
        await _scoreProgress.Initialize(GiftBoxScale);
        await InitializeRestaurants();
        TouchBegin.Add(_scoreProgress.OnTouchBegin);
    }

    void RegisterMessages()
    {
        Listen<GeneralEventDefine.ClaimedRestaurantStageReward>(message =>
        {
            // A claim for another restaurant must not mark a box of the one on show.
            if (message.RestaurantId == _currentSelectedRestaurantId) _scoreProgress.SetRewardBoxClaimed(message.Stage);
        });
        Listen<GeneralEventDefine.UnlockWindowClickGoButton>(_ => Play());
        Listen<UISystemEventDefine.CloseUnlockWindow>(message =>
        {
            // The same message closes unlock windows of different kinds, and the id tells them
            // apart: a restaurant gets its celebration, the chest system its slots, and other ids
            // do nothing here.
            if (GameConfig.Current.QueryById(message.UnlockId) is RestaurantDataEntry) PlayUnlockAnimation(message.UnlockId);
            if (message.UnlockId != SharedConsts.ChestSystemId) return;
            CheckShowChests(isPlayAnim: true);
            Start(_compChestSlots.CheckNewDrop);
        });
        Listen<GameDebugEventDefine.DebugJumpLevel>(message => ShowProgressOf(message.TargetLevelId));
    }

    public override void ShowEnd()
    {
        CheckShowChests(isPlayAnim: true);
        Start(_compChestSlots.CheckNewDrop);
        UISystemEventDefine.RestaurantSelectViewShowEnd.SendEventMessage();
    }

    /// <summary>Once the chests are unlocked, all that stands below the houses moves up for their slots.</summary>
    void CheckShowChests(bool isPlayAnim)
    {
        // InitializeUI, ShowEnd and the unlock message all come here; the IsShow test keeps the
        // panel from being moved up a second time.
        if (_compChestSlots.IsShow || !EntryUnlockHelper.IsEntryUnlock(SharedConsts.ChestSystemId)) return;
        _compChestSlots.Show(isPlayAnim);
        _makeRoom.Play();
        // Completing the transition at once puts the panel at the end of its move without showing
        // the way there.
        if (!isPlayAnim) _makeRoom.Stop(complete: true);
    }

    /// <summary>The first restaurant is open to everybody.</summary>
    public static RestaurantStatus GetRestaurantStatus(int restaurantId)
    {
        switch (restaurantId)
        {
            case RestaurantSelectItem.Empty: return RestaurantStatus.None;
            case RestaurantSelectItem.ComingSoon: return RestaurantStatus.ComeSoon;
            // Asking for the status of the first restaurant can write: if it is still locked it is
            // unlocked here, and the check after the switch then reads the new state.
            case FirstItems.Restaurant when !EntryUnlockHelper.IsEntryUnlock(restaurantId):
                EntryUnlockHelper.AddUnlockEntryId(restaurantId);
                break;
        }
        return EntryUnlockHelper.IsEntryUnlock(restaurantId) ? RestaurantStatus.Unlock : RestaurantStatus.Lock;
    }

    void Play() => OfferNextLevel(PreparationWindow.Open);

    /// <summary>Shows the next level of the chosen restaurant; when all are passed the player picks one of them again.</summary>
    void OfferNextLevel(Action openWindow)
    {
        // The cases have an order: a special level comes first, even if all normal levels are
        // passed, then the list of passed levels, then the next level. LevelInfo is set before
        // openWindow runs. When all levels are passed openWindow is not called, so Play and
        // Details both end in LevelScoreWindow.
        if (_restaurantConfig.QueryById(_currentSelectedRestaurantId) is not { } restaurant) return;
        if (GetRestaurantStatus(restaurant.Id) != RestaurantStatus.Unlock) return;   // an unlock window's Go comes here too
        if (SpecialLevelOf(restaurant.Id) is { } special)
        {
            LevelInfo.Current.SetSpecialRulesLevel(special);
            openWindow();
        }
        else if (_restaurantProfile.IsPassedAllLevelOnRegion(restaurant.Region)) LevelScoreWindow.Open(restaurant.Id);
        else
        {
            Log.Notice($"打开餐厅Id = {restaurant.Id} 的关卡详情界面");
            if (NextLevel(restaurant.Region) is not { } level) return;
            LevelInfo.Current.LevelId = level.Id;
            openWindow();
        }
    }

    static SpecialRulesLevelEntry? SpecialLevelOf(int restaurantId) =>
        GameSave.Current.Get<SpecialRulesLevelProfile>().IsHaveSpecialRulesLevelByRestaurantId(restaurantId, out var id)
        ? GameConfig.Current.Get<SpecialRulesLevelConfig>().QueryById(id)
        : null;

    /// <summary>Null for a restaurant without levels.</summary>
    LevelEntry? NextLevel(int region) =>
        GameConfig.Current.Get<LevelConfig>().GetMaxRegionLvlByRegion(region) > 0
            ? _restaurantProfile.GetNotPassedLevelEntryByRegionId(region)
            : null;

    /// <summary>The empty places let the first house and the sign come into the middle.</summary>
    async Task InitializeRestaurants()
    {
        _listRestaurant.ReturnAll();
        _listRestaurantItem.Clear();
        var houses = _restaurantConfig.Entries.Where(restaurant =>
            restaurant.Flag != -1 && restaurant.RestaurantType == RestaurantType.Normal)
            .Select(restaurant => restaurant.Id);
        // With houses A and B the places are Empty, A, B, ComingSoon, Empty, with indexes 0 to 4.
        // RefreshUI and the fallback in SelectRestaurantById count on exactly one empty place in
        // front.
        foreach (var id in (int[])[RestaurantSelectItem.Empty, .. houses, RestaurantSelectItem.ComingSoon, RestaurantSelectItem.Empty])
        {
            var item = (RestaurantSelectItem)_listRestaurant.AddItem()!;
            await item.Initialize(id, OnItemClick);
            item.SetRestaurantStatus(GetRestaurantStatus(id), isRefreshUI: true);
            _listRestaurantItem.Add(item);
            _restaurantItemWidth = item.Width;
        }
        Pane.Deceleration = Deceleration;
        Pane.Snap = new(_restaurantItemWidth, 0);
        Pane.Scrolled += OnScroll;
        Pane.ScrollEnded += () => RefreshUI(isForce: false);
        // PlaceOf reads the X of an item in the next step, so the layout has to be done now.
        _listRestaurant.LayOut();
        SelectRestaurantById(_restaurantConfig.GetIdByRegionId(_restaurantProfile.GetLastRegionId()), animate: false);
        // Called by hand so that scales and panel are right from the start, whether or not setting
        // the position has raised a scroll event.
        OnScroll();
    }

    /// <summary>The middle house stands in its full size, the others further away.</summary>
    void OnScroll()
    {
        var middle = Pane.Position.X + _listRestaurant.Width * 0.5f;
        foreach (var item in _listRestaurantItem)
        {
            // Distance from the middle, counted in item widths. Half a width away gives 0.6 + 0.4
            // * 0.5 = 0.8; from one width on the scale stays at 0.6.
            var distance = Math.Abs(middle - item.X - item.Width * 0.5f) / item.Width;
            item.SetItemEffect(RestaurantItemMinScale + (1 - RestaurantItemMinScale) * Math.Max(0, 1 - distance));
        }
        RefreshUI(isForce: false);
    }

    /// <summary>
    /// An id without a place in the street falls back to index 1, the one after the leading empty
    /// place.
    /// </summary>
    void SelectRestaurantById(int restaurantId, bool animate) =>
        SelectRestaurantByIndex(
            _listRestaurantItem.FindIndex(item => item.RestaurantId == restaurantId) is var index and >= 0 ? index : 1, animate);

    void SelectRestaurantByIndex(int index, bool animate)
    {
        var place = PlaceOf(_listRestaurantItem[index]);
        if (animate) Pane.ScrollTo(place, GlideTime);
        else Pane.Position = place;
    }

    /// <summary>
    /// Scroll position that puts the centre of the item on the centre of the list. For an item 600
    /// wide at X 1200 in a list 1800 wide it is 1200 + (600 - 1800) / 2 = 600.
    /// </summary>
    Vector2 PlaceOf(RestaurantSelectItem item) => new(item.X + (item.Width - _listRestaurant.Width) * 0.5f, 0);

    /// <summary>
    /// A tap on a house at the side first brings it into the middle and waits for the glide; a tap
    /// on the middle one goes straight on. Either way the level list opens for an unlocked
    /// restaurant only.
    /// </summary>
    void OnItemClick(RestaurantSelectItem item) => Work.Start(async () =>
    {
        var index = _listRestaurantItem.IndexOf(item);
        if (index != _currentSelectIndex)
        {
            if (item.RestaurantId == RestaurantSelectItem.Empty) return;
            // The block lasts to the end of this branch, so touches are free again before the
            // window opens.
            using var _ = UITouchController.Block(this);
            SelectRestaurantByIndex(index, animate: true);
            await Clock.Game.Delay(GlideTime, this);
        }
        Log.Notice($"点击 餐厅Id = {item.RestaurantId}");
        if (item.RestaurantStatus == RestaurantStatus.Unlock) LevelScoreWindow.Open(item.RestaurantId);
    }, nameof(RestaurantSelectView));

    /// <summary>Shows the house in the middle in the panel.</summary>
    void RefreshUI(bool isForce)
    {
        // Reverse of PlaceOf for a list three items wide without gaps: position 0 shows index 1 in
        // the middle, position 600 with items 600 wide shows index 2.
        var index = (int)MathF.Round(Pane.Position.X / _restaurantItemWidth) + 1;
        // Scrolling calls this all the time, so an unchanged place is skipped unless the caller
        // knows that the data behind it has changed.
        if ((index == _currentSelectIndex && !isForce) || _listRestaurantItem.Count == 0) return;
        _currentSelectIndex = Math.Clamp(index, 0, _listRestaurantItem.Count - 1);
        var item = _listRestaurantItem[_currentSelectIndex];
        _restaurantStatusCtrl.Page = $"{item.RestaurantStatus}";
        // At an empty place just the page changes; the texts and the selected id stay as they
        // were.
        if (item.RestaurantStatus == RestaurantStatus.None) return;
        var restaurant = _restaurantConfig.QueryById(item.RestaurantId);
        _textRestaurantName.Value = restaurant?.NameText ?? "";
        _nameRibbon.Visible = restaurant != null;
        if (restaurant == null) _textRestaurantTips.Value = StringUtils.GetLocalizedString("RESTAURANT_COMING_SOON") ?? "";
        else RefreshRestaurant(restaurant, item.RestaurantStatus);
    }

    void RefreshRestaurant(RestaurantDataEntry restaurant, RestaurantStatus status)
    {
        // From here on the buttons mean this restaurant, a locked one too; OfferNextLevel checks
        // the lock itself.
        _currentSelectedRestaurantId = restaurant.Id;
        _scoreProgress.SetData(restaurant.Id);
        // The same order of cases as in OfferNextLevel. Change both together, or the button
        // announces something other than what it opens.
        if (status == RestaurantStatus.Lock)
            _textRestaurantTips.Value = StringUtils.GetLocalizedString("DAILY_TASKS_UNLOCK_AT") + TrophyMark + restaurant.UnlockExp();
        else if (SpecialLevelOf(restaurant.Id) != null) _btnPlay.ShowBonusLevel();
        else if (_restaurantProfile.IsPassedAllLevelOnRegion(restaurant.Region)) _btnPlay.ShowAllPassed();
        else if (NextLevel(restaurant.Region) is { } level) _btnPlay.ShowLevel(level);
    }

    /// <summary>The debug page has changed what was passed.</summary>
    void ShowProgressOf(int levelId)
    {
        // The statuses go first, because RefreshUI takes its page and texts from the status stored
        // in the item.
        foreach (var item in _listRestaurantItem) item.SetRestaurantStatus(GetRestaurantStatus(item.RestaurantId), isRefreshUI: true);
        SelectRestaurantById(
            _restaurantConfig.GetIdByRegionId(GameConfig.Current.Get<LevelConfig>().GetRegionById(levelId)), animate: false);
        OnScroll();
        // Forced, because a jump within the same restaurant leaves the index unchanged.
        RefreshUI(isForce: true);
    }

    void PlayUnlockAnimation(int restaurantId)
    {
        if (_listRestaurantItem.Find(item => item.RestaurantId == restaurantId) is { } item) Start(() => Celebrate(item));
    }

    async Task Celebrate(RestaurantSelectItem item)
    {
        var show = new RestaurantUnlockShow(this, _scoreProgress, _btnPlay);
        using (UITouchController.Block(this))
        {
            await Clock.Game.Delay(BeforeCelebration, this);
            item.SetRestaurantStatus(GetRestaurantStatus(item.RestaurantId), isRefreshUI: true);
            item.PrepareUnlock();
            // Cleared before the street scrolls, so that stars and button do not show up ahead of
            // their moment in the show.
            show.HidePanel();
            await ShowHouse(item);
            await show.Open(item);
        }
        // Outside the block: the player can touch the screen while the effects die away.
        await show.FadeAway();
    }

    async Task ShowHouse(RestaurantSelectItem item)
    {
        const float Way = 0.4f, WayAndRest = 0.5f;
        if (item.RestaurantId == _currentSelectedRestaurantId)
        {
            // Nothing scrolls in this case, so no event would renew the panel, and the unchanged
            // index needs the force.
            RefreshUI(isForce: true);
            return;
        }
        // The scroll is not awaited. The delay covers its 0.4 seconds and 0.1 more of rest, while
        // OnScroll renews the panel on the way.
        _ = Pane.ScrollTo(PlaceOf(item), Way);
        await Clock.Game.Delay(WayAndRest, this);
    }
}
