/*
 * Runs a level from setup to reward. The scene sets the managers and awaits Initialize, which
 * builds data, buffs, referee, window and work table in that order and then starts the opening.
 * From then on OnUpdate adds time and lets the referee judge; the referee answers with events, and
 * the handlers in RegisterEvents lead to the win or fail windows. The virtual steps let a derived
 * level replace single stages without changing their order.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// Drives one level in its kitchen: opens it, advances its clock, and books its result. There is none outside the kitchen.
/// </summary>
public partial class LevelManager : SceneComponent
{
    /// <summary>
    /// Seconds in which the player cannot touch anything before the win window opens.
    /// </summary>
    const float BeforeWinWindow = 0.5f;
    const float WinTune = 3;

    /// <summary>A wrong dish is shown as such instead of being counted.</summary>
    public bool ServeWrongDish;

    /// <summary>
    /// Set at the end of Initialize; until then OnUpdate does nothing, so the referee cannot judge
    /// a half-built level.
    /// </summary>
    bool _isInitialized;
    /// <summary>
    /// Null until OpenLevelMainWindow has finished, which is why readers use it with a fallback.
    /// </summary>
    ILevelWindow? _window;

    /// <summary>
    /// A manager that is still registered but no longer alive counts as none, so callers need only
    /// check for null.
    /// </summary>
    public static LevelManager? Instance => Game.Current.Find<LevelManager>() is { IsAlive: true } level ? level : null;

    // Set by the scene that builds the kitchen, before the level is initialised.
    public CustomerManager CustomerManager { get; set; } = null!;

    public ExpenseManager ExpenseManager { get; set; } = null!;

    public ProductManager ProductManager { get; set; } = null!;

    public SceneObject RestaurantGO { get; set; } = null!;

    /// <summary>Every device, plate and box lies below it.</summary>
    public SceneObject WorkTable { get; set; } = null!;

    /// <summary>
    /// Empty until InitWorkTable fills it; containers added below WorkTable later do not appear in
    /// it.
    /// </summary>
    public List<ProductContainer> ProductContainers { get; private set; } = [];

    public List<IngredientContainer> IngredientContainers { get; private set; } = [];

    public LevelRuntimeData LevelRuntimeData { get; private set; } = null!;

    public BuffStatusController BuffStatusController { get; private set; } = null!;

    /// <summary>
    /// Null until CreateLevelReferee; Status and Result then give PreStart and Unknown.
    /// </summary>
    public LevelReferee? LevelReferee { get; protected set; }

    public LevelInfo LevelInfo { get; private set; } = null!;

    public RestaurantProfile Profile { get; private set; } = null!;

    /// <summary>The player quits: the referee ends the level when it next runs.</summary>
    public bool GiveUp { get; set; }

    public bool IsPassedNoviceLevel { get; private set; }

    /// <summary>
    /// Read once in Initialize, so changing the selected boosters later has no effect on it.
    /// </summary>
    public bool IsEquippedChocolate { get; private set; }

    protected bool IsPreparationShown { get; private set; }

    protected LevelSettlement Settlement => field ??= new(this);

    /// <summary>The window over the kitchen, once it is open.</summary>
    protected ILevelWindow? LevelWindow => _window;

    WorkTableSetup WorkTableSetup => field ??= new(this);

    AbsencePause AbsencePause => field ??= new(this);

    /// <summary>Prepares everything and starts the opening; awaited by the scene that builds the kitchen.</summary>
    public async Task Initialize()
    {
        using (UITouchController.Block(this))
        {
            GameTweenManager.Instance.Reset();
            // Comes first because the buffs, the referee and the work table all read LevelInfo,
            // and the referee also needs LevelRuntimeData.
            await InitData();
            PreInitLevelBuff();
            CreateLevelReferee();
            await OpenLevelMainWindow();
            IsEquippedChocolate = GameSave.Current.Get<PersistenceProfile>().CurSelectPropIds.Contains(FirstItems.ChocolateBooster);
            RegisterEvents();
            InitWorkTable();
            // The opening ends by calling for guests, so CustomerManager has to be ready before it
            // starts.
            await Clock.Game.Until(() => CustomerManager.IsInitialized, this);
        }
        Log.Notice("GameStart");
        // Open is not awaited: Initialize returns while the opening still plays, and touch is no
        // longer blocked by it.
        Start(Open);
        _isInitialized = true;
    }

    protected override void OnCreate() => Game.Current.Set(this);

    protected override void OnDestroy()
    {
        Log.Notice("LevelManager is destroyed");
        // A level destroyed during setup may not have these objects yet, hence the null checks.
        LevelRuntimeData?.UnRegisterEvents();
        BuffStatusController?.UnRegisterEvents();
        LevelReferee?.Dispose();
        if (_window is SilentLevelWindow silent) silent.Close();
        // If a newer level has registered itself meanwhile, its entry must stay.
        if (Game.Current.Find<LevelManager>() == this) Game.Current.Set<LevelManager>(null);
        GameTweenManager.DestroySingleton();
        // The clock outlives the level; one destroyed while its tables were frozen would otherwise
        // leave it standing for the next.
        Clock.Freezable.IsRunning = true;
    }

    protected override void OnUpdate()
    {
        if (_isInitialized) OnLevelUpdate();
    }

    /// <summary>Each frame since the level was initialised.</summary>
    protected virtual void OnLevelUpdate()
    {
        if (LevelReferee == null) return;
        AbsencePause.Tick();
        if (IsRunning)
        {
            // Time is added before the referee judges, so a limit reached in this frame is seen in
            // this frame. Paused or waiting frames add nothing.
            LevelRuntimeData.AddIntervalTime(Clock.Game.Delta);
            ExpenseManager.Tick();
            _window?.OnUpdate();
        }
        // Outside the condition above because a level in WaitFinish must still be judged; the
        // referee itself skips paused and finished ones.
        LevelReferee.OnUpdate();
    }

    protected virtual async Task InitData()
    {
        Profile = GameSave.Current.Get<RestaurantProfile>();
        LevelInfo = LevelInfo.Current;
        // LevelInfo.Current is not created here, so a result left from an earlier attempt has to
        // be cleared.
        LevelInfo.GameResult = GameResult.Normal;
        LevelRuntimeData = new(LevelInfo);
        // Both records are read before this attempt is saved, so they can still be compared with
        // it at the end.
        HistoryLevelScore = Profile.GetLevelScore(LevelInfo.LevelId);
        HistoryLevelGoal = Profile.GetLevelGoal(LevelInfo.LevelId);
        IsPassedNoviceLevel = GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel;
        GiveUp = false;
        LevelRuntimeData.Initialize();
        await CustomerManager.Initialize();
        ProductManager.Initialize();
        ExpenseManager.Initialize();
        BuffStatusController = new(PlayerType.Player);
    }

    /// <summary>
    /// No robot data is passed, and the factory throws without it for PveWithRobot; a level of that
    /// type has to override this.
    /// </summary>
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
        Listen<UserEventDefine.OneMoreTimeByUseShortcutProp>(_ => WorkTableBoosters.RelieveLimit(this));
        Listen<LevelEventDefine.CustomerOverWin>(_ => StartShowGameWin());
        Listen<LevelEventDefine.TimeOverWin>(_ => StartShowGameWin());
        // The GiveUp flag decides, not the result in the message: quitting goes straight to the
        // final window, while a broken limit first shows its reason.
        Listen<LevelEventDefine.GameFailTriggered>(message =>
        {
            if (GiveUp) ShowPlayerEndGame();
            else ShowGameFailReason(message.LevelResult);
        });
        Listen<LevelEventDefine.CleanWorkTableByUseShortcutProp>(message =>
            WorkTableBoosters.CleanWorkTableByUseShortcutProp(this, message.Id, message.Target, message.Count));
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

    void InitWorkTable()
    {
        WorkTable.Clock = Clock.Freezable;
        // The handler reads the present state instead of the message, so the clock stands exactly
        // while the tables are frozen.
        Listen<LevelEventDefine.WorktableFreezeStatusChanged>(_ => Clock.Freezable.IsRunning = !BuffStatusController.IsWorktableFreeze);
        LevelEventDefine.WorkTableStartPrepare.SendEventMessage();
        WorkTableSetup.Prepare();
        // Collected after Prepare, so that containers it has set up are included, and before
        // WorkTablePrepared, so that listeners find the lists filled.
        ProductContainers = WorkTable.GetAll<ProductContainer>();
        IngredientContainers = WorkTable.GetAll<IngredientContainer>();
        LevelEventDefine.WorkTablePrepared.SendEventMessage();
    }

    /// <summary>A level that cannot open leads back to the main scene instead of leaving the player in a dead kitchen.</summary>
    async Task Open()
    {
        // A cancelled wait passes through the catch: it is neither reported nor answered with a
        // jump to the main scene.
        try { await GameStart(); }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Mistakes.Report($"[Level] The level cannot open: {error}");
            SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
        }
    }

    /// <summary>
    /// The window is there because Initialize awaits it before starting Open. Goal and guide are
    /// handed over as methods, so overrides in a derived level are used.
    /// </summary>
    protected virtual Task GameStart() => new LevelOpening(this, _window!, WorkTableSetup, ShowPrepareCookingWindow).Show(CheckGuide);

    /// <summary>Shows the goal once in a level.</summary>
    protected virtual async Task ShowPrepareCookingWindow()
    {
        if (IsPreparationShown) return;
        await ILevelScreens.Current.ShowPrepareCooking(BattleType);
        // Set only after the goal was shown; if showing it fails, a later call can try again.
        IsPreparationShown = true;
    }

    protected virtual void CheckGuide()
    {
        var guides = GuideManager.Instance;
        guides.CheckGuideTrigger(TriggerGuideType.EnterGameScene);
        if (LevelInfo.FirstLimitType > 0) guides.CheckGuideTrigger(TriggerGuideType.EnterGameScene, LevelInfo.FirstLimitType);
        // The condition is a name and a number as text: a goal whose enum value is 2 gives
        // "FirstGoalType" and "2".
        guides.CheckGuideTrigger(TriggerGuideType.CustomCondition, new List<string> { "FirstGoalType", $"{(int)LevelGoal}" });
    }

    /// <summary>The stars of this attempt.</summary>
    public int LevelScore { get; protected set; }

    /// <summary>The best stars before this attempt.</summary>
    public int HistoryLevelScore { get; protected set; }

    public int HistoryLevelGoal { get; protected set; }

    public int HistoryLevelMaxCombo { get; }

    public int CoinRewardCount { get; }

    public int CoinRewardCountToShow { get; }

    /// <summary>One star for each threshold that the goal has reached.</summary>
    protected virtual void SettleLevelScore() =>
        LevelScore = 1 + LevelInfo.LevelScore.FindLastIndex(threshold => threshold <= LevelGoalReached);

    void StartShowGameWin()
    {
        // With thresholds 100, 200 and 300 and a goal of 250 the last index reached is 1, which
        // makes 2 stars; below 100 it is -1 and makes 0.
        SettleLevelScore();
        // Taken from the save itself and handed on, because experience is given for a first pass
        // only.
        var isFirstPassed = Settlement.SavePassedLevel();
        Start(() => ShowGameWin(isFirstPassed));
    }

    protected virtual Task ShowGameWin(bool isFirstPassed)
    {
        Settlement.UploadCustomerHeart();
        var data = GetGameWinWindowData(isFirstPassed, saveToProfile: true);
        // Set before LevelComplete is sent, so that its listeners already read a win.
        LevelInfo.GameResult = GameResult.Win;
        LevelEventDefine.LevelComplete.SendEventMessage(LevelRuntimeData, LevelInfo);
        Settlement.CheckDailyTaskProgress();
        Settlement.SettlementAdditionalDataProcessing();
        GetTreasureChest();
        // Stored after rewards, tasks and the chest, so that all of them are kept even if the
        // player leaves before the window opens.
        GameSave.StoreCacheFile(saveToCache: true);
        SEManager.Instance.Play(SoundEffect.GameWin);
        BGMManager.Instance.Fade(WinTune, 0.1f, 1);   // the song makes room for the tune
        return ShowGameWinWindow(data);
    }

    protected virtual async Task ShowGameWinWindow(GameResultWindowData data)
    {
        using (UITouchController.Block(this)) await Clock.Game.Delay(BeforeWinWindow, this);
        ILevelScreens.Current.ShowWin(data);
    }

    /// <summary>What the level is worth; it is granted at once when asked to, before any window opens.</summary>
    public virtual GameResultWindowData GetGameWinWindowData(bool isFirstPassed, bool saveToProfile)
    {
        var data = new GameResultWindowData
        {
            Gold = GetGoldReward(out var starGold),
            StarGold = starGold,
            Exp = isFirstPassed ? GetExpReward() : 0,
            Gem = GetGemReward()
        };
        // Without saveToProfile the same amounts are only worked out, so they can be shown without
        // being paid.
        if (saveToProfile) LevelSettlement.Grant(data);
        return data;
    }

    protected virtual int GetExpReward() => Settlement.ExpReward;

    protected virtual int GetGoldReward(out int starGold) => Settlement.GetGoldReward(out starGold);

    protected virtual int GetGemReward() => Settlement.GemReward;

    protected virtual TreasureChestEntry? GetTreasureChest() => GameSave.Current.Get<TreasureChestProfile>().TryDropTreasureChest();

    /// <summary>How much more than normal dishes and combos bring.</summary>
    public virtual float GetCoinsMultiplier() => 1;

    public static LevelResult FixLevelResult(LevelResult levelResult) => levelResult;

    static void ShowGameFailReason(LevelResult levelResult) => ILevelScreens.Current.ShowFailReason(levelResult);

    /// <summary>The player has quit.</summary>
    void ShowPlayerEndGame()
    {
        // The referee listens to this and moves to Finish. That matters when a broken limit had
        // only paused the level; if it is finished already, the change is refused and nothing more
        // is told.
        LevelEventDefine.ShowGameFailed.SendEventMessage(Result, LevelRuntimeData, LevelInfo);
        ShowGameFailWindow();
    }

    /// <summary>
    /// Losing brings nothing here, so there is nothing to save and the argument has no effect; a
    /// derived level can override it.
    /// </summary>
    public virtual GameResultWindowData GetGameFailWindowData(bool saveToProfile) => new();

    /// <summary>The level is lost for good.</summary>
    public virtual void ShowGameFailWindow()
    {
        GameSave.StoreCacheFile(saveToCache: true);
        SEManager.Instance.Play(SoundEffect.GameFail);
        ILevelScreens.Current.ShowFail(GetGameFailWindowData(saveToProfile: true));
    }
}
