using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>
/// The street: a row of restaurants whose middle one is chosen, and below it the way into its next level.
/// </summary>
public sealed partial class RestaurantSelectView : SwitchView
{
    const int GiftBoxScale = 20;
    const float RestaurantItemMinScale = 0.6f;

    [Child("CompRestaurantPanel/Status")] readonly Controller _restaurantStatusCtrl = null!;
    [Child("CompRestaurantPanel/CompRestaurantList/ListRestaurant")] readonly List _listRestaurant = null!;
    [Child("CompRestaurantPanel/TextRestaurantName")] readonly Text _textRestaurantName = null!;
    [Child("CompRestaurantPanel/CompName")] readonly UIObject _nameRibbon = null!;
    [Child("CompRestaurantPanel/TextRestaurantTips")] readonly RichText _textRestaurantTips = null!;
    [Child("CompRestaurantPanel/CompScoreProgress")] readonly LevelScoreProgress _scoreProgress = null!;
    [Child("CompRestaurantPanel/BtnPlay")] readonly LevelPlayButton _btnPlay = null!;

    readonly List<RestaurantSelectItem> _listRestaurantItem = [];
    RestaurantConfig _restaurantConfig = null!;
    RestaurantProfile _restaurantProfile = null!;
    int _currentSelectIndex;
    int _currentSelectedRestaurantId;
    float _restaurantItemWidth = 600;

    ScrollPane Pane => _listRestaurant.ScrollPane!;

    protected override void OnConstruct()
    {
        ChildBinding.Bind(this, this);
        _btnPlay.Click.Add(Play);
    }

    public async Task InitializeUI()
    {
        _restaurantConfig = GameConfig.Current.Get<RestaurantConfig>();
        _restaurantProfile = GameSave.Current.Get<RestaurantProfile>();
        RegisterMessages();
        await _scoreProgress.Initialize(GiftBoxScale);
        await InitializeRestaurants();
        TouchBegin.Add(_scoreProgress.OnTouchBegin);
    }

    void RegisterMessages()
    {
        Listen<GeneralEventDefine.ClaimedRestaurantStageReward>(message =>
        {
            if (message.RestaurantId == _currentSelectedRestaurantId) _scoreProgress.SetRewardBoxClaimed(message.Stage);
        });
        Listen<GeneralEventDefine.UnlockWindowClickGoButton>(_ => Play());
        Listen<UISystemEventDefine.CloseUnlockWindow>(message =>
        {
            if (GameConfig.Current.QueryById(message.UnlockId) is RestaurantDataEntry) PlayUnlockAnimation(message.UnlockId);
        });
        Listen<GameDebugEventDefine.DebugJumpLevel>(message => ShowProgressOf(message.TargetLevelId));
    }

    public override void ShowEnd() => UISystemEventDefine.RestaurantSelectViewShowEnd.SendEventMessage();

    /// <summary>The first restaurant is open to everybody.</summary>
    public static RestaurantStatus GetRestaurantStatus(int restaurantId)
    {
        switch (restaurantId)
        {
            case RestaurantSelectItem.Empty: return RestaurantStatus.None;
            case RestaurantSelectItem.ComingSoon: return RestaurantStatus.ComeSoon;
            case FirstItems.Restaurant when !EntryUnlockHelper.IsEntryUnlock(restaurantId):
                EntryUnlockHelper.AddUnlockEntryId(restaurantId);
                break;
        }
        return EntryUnlockHelper.IsEntryUnlock(restaurantId) ? RestaurantStatus.Unlock : RestaurantStatus.Lock;
    }

    /// <summary>Starts the next level of the chosen restaurant; when all are passed the player picks one of them again.</summary>
    void Play()
    {
        if (_restaurantConfig.QueryById(_currentSelectedRestaurantId) is not { } restaurant) return;
        if (SpecialLevelOf(restaurant.Id) is { } special)
        {
            LevelInfo.Current.SetSpecialRulesLevel(special);
            PreparationWindow.Open();
        }
        else if (_restaurantProfile.IsPassedAllLevelOnRegion(restaurant.Region)) LevelScoreWindow.Open(restaurant.Id);
        else
        {
            Log.Notice($"打开餐厅Id = {restaurant.Id} 的关卡详情界面");
            if (NextLevel(restaurant.Region) is not { } level) return;
            LevelInfo.Current.LevelId = level.Id;
            PreparationWindow.Open();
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
}
