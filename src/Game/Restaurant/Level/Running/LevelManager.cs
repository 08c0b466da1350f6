using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// Drives one level in its kitchen: opens it, advances its clock, and books its result. There is none outside the kitchen.
/// </summary>
public partial class LevelManager : SceneComponent
{
    const int EveryTime = -1;

    /// <summary>A wrong dish is shown as such instead of being counted.</summary>
    public bool ServeWrongDish;

    bool _isInitialized;
    ILevelWindow? _window;
    GuideProfile _guideProfile = null!;

    public static LevelManager? Instance => Game.Current.Find<LevelManager>() is { IsAlive: true } level ? level : null;

    // Set by the scene that builds the kitchen, before the level is initialised.
    public CustomerManager CustomerManager { get; set; } = null!;

    public ExpenseManager ExpenseManager { get; set; } = null!;

    public ProductManager ProductManager { get; set; } = null!;

    public SceneObject RestaurantGO { get; set; } = null!;

    /// <summary>Every device, plate and box lies below it.</summary>
    public SceneObject WorkTable { get; set; } = null!;

    public List<ProductContainer> ProductContainers { get; private set; } = [];

    public List<IngredientContainer> IngredientContainers { get; private set; } = [];

    public LevelRuntimeData LevelRuntimeData { get; private set; } = null!;

    public BuffStatusController BuffStatusController { get; private set; } = null!;

    public LevelReferee? LevelReferee { get; protected set; }

    public LevelInfo LevelInfo { get; private set; } = null!;

    public RestaurantProfile Profile { get; private set; } = null!;

    /// <summary>The player quits: the referee ends the level when it next runs.</summary>
    public bool GiveUp { get; set; }

    public bool IsPassedNoviceLevel { get; private set; }

    public bool IsEquippedChocolate { get; private set; }

    /// <summary>Prepares everything and starts the opening; awaited by the scene that builds the kitchen.</summary>
    public async Task Initialize()
    {
        using (UITouchController.Block(this))
        {
            GameTweenManager.Instance.Reset();
            await InitData();
            PreInitLevelBuff();
            CreateLevelReferee();
            await OpenLevelMainWindow();
            IsEquippedChocolate = GameSave.Current.Get<PersistenceProfile>().CurSelectPropIds.Contains(FirstItems.ChocolateBooster);
            RegisterEvents();
            InitWorkTable();
            await Clock.Game.Until(() => CustomerManager.IsInitialized, this);
        }
        Log.Notice("GameStart");
        Start(Open);
        _isInitialized = true;
    }

    protected override void OnCreate() => Game.Current.Set(this);

    protected override void OnDestroy()
    {
        Log.Notice("LevelManager is destroyed");
        LevelRuntimeData?.UnRegisterEvents();
        BuffStatusController?.UnRegisterEvents();
        LevelReferee?.Dispose();
        if (_window is SilentLevelWindow silent) silent.Close();
        if (Game.Current.Find<LevelManager>() == this) Game.Current.Set<LevelManager>(null);
        GameTweenManager.DestroySingleton();
    }

    protected override void OnUpdate()
    {
        if (_isInitialized) OnLevelUpdate();
    }

    /// <summary>Each frame since the level was initialised.</summary>
    protected virtual void OnLevelUpdate()
    {
        if (LevelReferee == null) return;
        if (IsRunning)
        {
            LevelRuntimeData.AddIntervalTime(Clock.Game.Delta);
            ExpenseManager.Tick();
            _window?.OnUpdate();
        }
        LevelReferee.OnUpdate();
    }

    protected virtual async Task InitData()
    {
        Profile = GameSave.Current.Get<RestaurantProfile>();
        LevelInfo = LevelInfo.Current;
        LevelInfo.GameResult = GameResult.Normal;
        LevelRuntimeData = new(LevelInfo);
        _guideProfile = GameSave.Current.Get<GuideProfile>();
        HistoryLevelScore = Profile.GetLevelScore(LevelInfo.LevelId);
        HistoryLevelGoal = Profile.GetLevelGoal(LevelInfo.LevelId);
        IsPassedNoviceLevel = _guideProfile.IsPassedNoviceLevel;
        GiveUp = false;
        LevelRuntimeData.Initialize();
        await CustomerManager.Initialize();
        ProductManager.Initialize();
        ExpenseManager.Initialize();
        BuffStatusController = new(PlayerType.Player);
    }

    protected virtual void CreateLevelReferee() => LevelReferee = LevelRefereeFactory.Create(LevelInfo, LevelRuntimeData);

    protected virtual async Task OpenLevelMainWindow() => _window = await ILevelScreens.Current.OpenLevelWindow();

    /// <summary>Opens the pause window, which pauses the level; false when the level does not run.</summary>
    public virtual bool OpenPauseWindow()
    {
        if (!IsRunning) return false;
        ILevelScreens.Current.OpenPause();
        return true;
    }

    protected virtual void RegisterEvents()
    {
        Listen<ApplicationEventDefine.ApplicationPause>(message =>
        {
            if (message.PauseStatus && !GuideManager.Instance.IsInGuide) OpenPauseWindow();
        });
        Listen<UserEventDefine.OneMoreTimeByUseShortcutProp>(_ =>
            WorkTable.GetAll<CookerTimer>(evenInactive: true).ForEach(timer => timer.RelieveLimit()));
        Listen<LevelEventDefine.CustomerOverWin>(_ => StartShowGameWin());
        Listen<LevelEventDefine.TimeOverWin>(_ => StartShowGameWin());
        Listen<LevelEventDefine.GameFailTriggered>(message =>
        {
            if (GiveUp) ShowPlayerEndGame();
            else ShowGameFailReason(message.LevelResult);
        });
        Listen<LevelEventDefine.CleanWorkTableByUseShortcutProp>(message =>
            CleanWorkTableByUseShortcutProp(message.Id, message.Target, message.Count));
    }

    /// <summary>Where a special rule holds, both sides cook in no time.</summary>
    void PreInitLevelBuff()
    {
        const int Level = -1;
        const float AtOnce = 100;
        if (LevelInfo.LevelType != LevelType.SpecialRule) return;
        LevelEventDefine.AddBuff.SendEventMessage(PlayerType.Player, Level, BuffType.WorktableSpeedUp, AtOnce, BuffEntity.NoEnd);
        LevelEventDefine.AddBuff.SendEventMessage(PlayerType.Opponent, Level, BuffType.WorktableSpeedUp, AtOnce, BuffEntity.NoEnd);
    }

    /// <summary>A booster carries burnt food away; without any it is not spent.</summary>
    void CleanWorkTableByUseShortcutProp(int id, UIObject target, int count)
    {
        var burnt = RandomUtils.RandomizeList(ProductContainers.Where(container => container.IsBurnt));
        if (burnt.Count == 0) return;
        foreach (var container in burnt.Take(count == EveryTime ? burnt.Count : count))
            container.CleanWorkTableByUseShortcutProp(target.CentreInRoot);
        UserEventDefine.CostShortcutProp.SendEventMessage(id, 1, BoosterUsedLocation.ShortcutTools, default);
    }
}
