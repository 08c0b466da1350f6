/*
 * Lists the levels of one restaurant and leads from a click to the preparation of that level. Open
 * passes the restaurant's id to Initialize, which sets up the score bar and has InitializeLevels
 * fill one LevelScoreItem per level from the config and the save. A click on an item comes back to
 * OnLevelClick, which stores the level in LevelInfo.Current and opens the next window.
 */
using System.Globalization;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

public sealed record LevelScoreWindowData(int RestaurantId);

/// <summary>All levels of a restaurant with their stars. Those passed and the next one can be played.</summary>
public sealed class LevelScoreWindow : UIWindowView, IClosableWindow
{
    const int GiftBoxScale = 17;

    [Child] readonly Button _btnBack = null!;
    [Child("CompRestaurantInfo/CompScoreProgress")] readonly LevelScoreProgress _scoreProgress = null!;
    [Child("CompRestaurantInfo/LoaderRestaurant")] readonly Loader _loaderRestaurant = null!;
    [Child("CompRestaurantInfo/TextRestaurantName")] readonly Text _textRestaurantName = null!;
    [Child] readonly List _listLevel = null!;

    public static void Open(int restaurantId) => UIWindowHelper.Open(nameof(LevelScoreWindow), new LevelScoreWindowData(restaurantId));

    public override async Task Initialize<T>(T data)
    {
        var restaurants = GameConfig.Current.Get<RestaurantConfig>();
        // Missing data counts as id 0, and an id that isn't found falls back to the first
        // restaurant, so the config needs at least one entry.
        var restaurant = restaurants.QueryById(DataAs<LevelScoreWindowData>(data)?.RestaurantId ?? 0) ?? restaurants.Entries[0];
        _btnBack.Click.Add(CloseWindow);
        (_textRestaurantName.Value, _loaderRestaurant.Url) = (restaurant.NameText ?? "", restaurant.IconUrl);
        // Has to be finished before SetData: it hides both boxes and would undo their placing.
        await _scoreProgress.Initialize(GiftBoxScale);
        _scoreProgress.SetData(restaurant.Id);
        InitializeLevels(restaurant.Region);
        TouchBegin.Add(_scoreProgress.OnTouchBegin);
    }

    void InitializeLevels(int region)
    {
        var progress = GameSave.Current.Get<RestaurantProfile>().GetRestaurantEntryByRegionId(region);
        _listLevel.ReturnAll();
        // A level opens when the one before it is passed: level 5 asks for level 4. Level 1 asks
        // for level 0, so the first level depends on the profile's answer for 0.
        foreach (var level in GameConfig.Current.Get<LevelConfig>().GetLevelsByRegion(region))
            ((LevelScoreItem)_listLevel.AddItem()!).Init(
                level, progress.GetLevelScore(level.RegionLvl), isUnlock: progress.IsPassed(level.RegionLvl - 1), OnLevelClick);
        _listLevel.LayOut();
    }

    static void OnLevelClick(LevelEntry level)
    {
        Log.Notice($"LevelScoreWindow 点击的关卡按钮 RegionId = {level.Region}, RegionLvl = {level.RegionLvl}");
        // Open takes no arguments, so the choice travels through this shared state and must be set
        // first.
        LevelInfo.Current.LevelId = level.Id;
        PreparationWindow.Open();
    }

    public void CloseWindow() => Close();
}

/// <summary>One level: its number, its best stars, and a lock while the level before it was never won.</summary>
public sealed class LevelScoreItem : Button
{
    const int MostStars = 3;

    [Child("Status")] readonly Controller _statusController = null!;
    [Child("Difficulty")] readonly Controller _difficultyController = null!;
    [Child("Type")] readonly Controller _typeController = null!;
    [Child] readonly Text _textLevel = null!;
    [Child] readonly Loader _loaderBoss = null!;

    Action<LevelEntry>? _clickAction;

    public LevelEntry LevelEntry { get; private set; } = new();

    protected override void OnConstruct()
    {
        base.OnConstruct();
        // Added once, at construction, and reads the action at the time of the click. Init can
        // thus be called again on a reused item without stacking handlers.
        Click.Add(() => _clickAction?.Invoke(LevelEntry));
    }

    public void Init(LevelEntry levelEntry, int score, bool isUnlock, Action<LevelEntry> clickAction)
    {
        LevelEntry = levelEntry;
        _clickAction = clickAction;
        // A locked item takes no touch, which is why OnLevelClick doesn't check the lock again.
        Touchable = isUnlock;
        // The lock goes before the score. An open level without a star is shown as the next one.
        _statusController.Page = !isUnlock ? "Lock" : score > 0 ? "Unlock" : "Next";
        _difficultyController.Index = levelEntry.Diff;
        _typeController.Page = levelEntry.BattleType == BattleType.PveWithRobot ? "Boss" : "Normal";
        _textLevel.Value = levelEntry.RegionLvl.ToString(CultureInfo.InvariantCulture);
        _loaderBoss.Url = levelEntry.RobotLevelConfig?.IconUrl() ?? "";
        // Counts from 1 because the children are named CompStar_1 to CompStar_3, and all three
        // must exist. A score of 2 gives two complete stars and one incomplete; a higher one than
        // 3 fills them all.
        for (var i = 1; i <= MostStars; i++)
            Child<UIComponent>($"Stars/CompStar_{i}")!.Controller("Status")!.Page = i <= score ? "Complete" : "Incomplete";
    }
}
