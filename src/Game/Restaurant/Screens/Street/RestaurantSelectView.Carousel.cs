/*
 * Builds the row of places and keeps the panel in step with the scroll position.
 * InitializeRestaurants fills the list once; from then on OnScroll scales the items and calls
 * RefreshUI, which turns the position into an index and shows that item. Clicks and selection by
 * id move the pane and so reach the panel by the same way. _currentSelectIndex holds the item
 * shown last and spares repeated refreshes.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The row of houses, and the panel below it that follows the one in the middle.</summary>
public sealed partial class RestaurantSelectView
{
    const float Deceleration = 0.7f;
    const float GlideTime = 0.2f;
    const string TrophyMark = " <img src='ui://CommonUIPackage/UnlockTipsExp' width='130' height='125'/> ";

    /// <summary>The empty places let the first house and the sign come into the middle.</summary>
    async Task InitializeRestaurants()
    {
        // The list and its copy are emptied together, since an index into the copy stands for a
        // place in the row.
        _listRestaurant.ReturnAll();
        _listRestaurantItem.Clear();
        // Entries with flag -1 or of another type get no place. Houses start at index 1, behind
        // the first empty place.
        var houses = _restaurantConfig.Entries.Where(restaurant =>
            restaurant.Flag != -1 && restaurant.RestaurantType == RestaurantType.Normal)
            .Select(restaurant => restaurant.Id);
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
        _listRestaurant.LayOut();
        // Needs the layout above, because the scroll target is reckoned from the item's X.
        SelectRestaurantById(_restaurantConfig.GetIdByRegionId(_restaurantProfile.GetLastRegionId()), animate: false);
        OnScroll();
    }

    /// <summary>The middle house stands in its full size, the others further away.</summary>
    void OnScroll()
    {
        var middle = Pane.Position.X + _listRestaurant.Width * 0.5f;
        // The distance is measured in item widths: an item 400 wide whose middle is 200 away has
        // 0.5 and a scale halfway between the smallest and 1. From one full width on it keeps the
        // smallest.
        foreach (var item in _listRestaurantItem)
        {
            var distance = Math.Abs(middle - item.X - item.Width * 0.5f) / item.Width;
            item.SetItemEffect(RestaurantItemMinScale + (1 - RestaurantItemMinScale) * Math.Max(0, 1 - distance));
        }
        RefreshUI(isForce: false);
    }

    /// <summary>
    /// An id that isn't in the row falls back to index 1, the place after the first empty one.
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
    /// The scroll position at which the item's middle meets the list's. An item at 800, 400 wide,
    /// in a list 1000 wide gives 800 - 300 = 500.
    /// </summary>
    Vector2 PlaceOf(RestaurantSelectItem item) => new(item.X + (item.Width - _listRestaurant.Width) * 0.5f, 0);

    void OnItemClick(RestaurantSelectItem item) => Work.Start(async () =>
    {
        var index = _listRestaurantItem.IndexOf(item);
        // A click beside the middle first brings that place there. The wait lasts as long as the
        // glide, and touch is free again before a window opens.
        if (index != _currentSelectIndex)
        {
            if (item.RestaurantId == RestaurantSelectItem.Empty) return;
            using var _ = UITouchController.Block(this);
            SelectRestaurantByIndex(index, animate: true);
            await Clock.Game.Delay(GlideTime, this);
        }
        Log.Notice($"点击 餐厅Id = {item.RestaurantId}");
        // A locked house and the sign go no further than the middle.
        if (item.RestaurantStatus == RestaurantStatus.Unlock) LevelScoreWindow.Open(item.RestaurantId);
    }, nameof(RestaurantSelectView));

    /// <summary>Shows the house in the middle in the panel.</summary>
    void RefreshUI(bool isForce)
    {
        // At position 0 the place with index 1 is in the middle, hence the 1 added; this fits a
        // list about three items wide. With items 400 wide, position 850 gives 2.125, rounded 2,
        // and so index 3.
        var index = (int)MathF.Round(Pane.Position.X / _restaurantItemWidth) + 1;
        if ((index == _currentSelectIndex && !isForce) || _listRestaurantItem.Count == 0) return;
        // Positions beyond the ends give an index outside the row: -700 gives -1, which becomes 0.
        _currentSelectIndex = Math.Clamp(index, 0, _listRestaurantItem.Count - 1);
        var item = _listRestaurantItem[_currentSelectIndex];
        _restaurantStatusCtrl.Page = $"{item.RestaurantStatus}";
        // For an empty place the page alone changes; texts and button keep their last content.
        if (item.RestaurantStatus == RestaurantStatus.None) return;
        var restaurant = _restaurantConfig.QueryById(item.RestaurantId);
        _textRestaurantName.Value = restaurant?.NameText ?? "";
        _nameRibbon.Visible = restaurant != null;
        // The sign has no entry in the config and so gets the coming-soon text.
        if (restaurant == null) _textRestaurantTips.Value = StringUtils.GetLocalizedString("RESTAURANT_COMING_SOON") ?? "";
        else RefreshRestaurant(restaurant, item.RestaurantStatus);
    }

    void RefreshRestaurant(RestaurantDataEntry restaurant, RestaurantStatus status)
    {
        // Set for real restaurants alone, so it keeps the last house while the sign or an empty
        // place is in the middle.
        _currentSelectedRestaurantId = restaurant.Id;
        _scoreProgress.SetData(restaurant.Id);
        // The order decides: a lock hides all else, and a special level goes before the rest, even
        // when all levels are passed.
        if (status == RestaurantStatus.Lock)
            _textRestaurantTips.Value = StringUtils.GetLocalizedString("DAILY_TASKS_UNLOCK_AT") + TrophyMark + restaurant.UnlockExp();
        else if (SpecialLevelOf(restaurant.Id) != null) _btnPlay.ShowBonusLevel();
        else if (_restaurantProfile.IsPassedAllLevelOnRegion(restaurant.Region)) _btnPlay.ShowAllPassed();
        else if (NextLevel(restaurant.Region) is { } level) _btnPlay.ShowLevel(level);
    }

    /// <summary>The debug page has changed what was passed.</summary>
    void ShowProgressOf(int levelId)
    {
        // The statuses come first because the panel reads them from the items.
        foreach (var item in _listRestaurantItem) item.SetRestaurantStatus(GetRestaurantStatus(item.RestaurantId), isRefreshUI: true);
        SelectRestaurantById(
            _restaurantConfig.GetIdByRegionId(GameConfig.Current.Get<LevelConfig>().GetRegionById(levelId)), animate: false);
        OnScroll();
        // Forced, since the same house may still be in the middle and the refresh would otherwise
        // return early.
        RefreshUI(isForce: true);
    }
}
