using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Duel;

/// <summary>
/// Drives a duel: keeps the clock in step with the server, reports the score, and ends it in one of three ways: with a result,
/// by the player's leaving, which is a loss, or by a lost connection, which is not settled.
/// </summary>
public sealed class RestaurantPvpLevelManager : LevelManager
{
    public const float DishPriceMultiplierAtDoubleScore = 2;

    /// <summary>Seconds left.</summary>
    public const float DoubleScoreStartTime = 30;

    // Seconds
    const float BannerLead = 1, ClockTolerance = 0.1f, LongestWaitForScores = 10, DoubleClick = 0.5f;

    readonly RestaurantPvpManager _pkManager = RestaurantPvpManager.Instance;
    bool _isNeedSendScore, _isLevelEnd, _isConnectionError, _isForcedReturn, _isJumpScene, _isShowDoubleScoreTips;
    CommonTipsWindow? _exitTipsWindow;
    double? _askedAt;   // when the player wanted to close the window and was asked
    RestaurantPvpResult _pvpResult;

    public static RestaurantPvpLevelManager? PvpInstance => Instance as RestaurantPvpLevelManager;

    public bool IsDoubleScore => RemainingTime <= DoubleScoreStartTime;

    RestaurantPvpRuntimeData Duel => _pkManager.RuntimeData!;

    RestaurantPvpLevelWindow Window => (RestaurantPvpLevelWindow)LevelWindow!;

    bool IsWindowOnTop => UISystem.Current.GetTopWindow() == Window;

    bool CanAsk => IsRunning && IsWindowOnTop && !UISystem.Current.IsOpening;

    /// <summary>The duel has no ending yet.</summary>
    bool IsOpen => IsPreparationShown && !_isLevelEnd && !_isConnectionError && !_isForcedReturn;

    /// <summary>Once the time is up the scores decide, and once the opponent has gone it costs nothing.</summary>
    bool IsLostByClosing => IsOpen && !IsFinish && !Duel.OpponentIsDisconnect;

    public override float GetCoinsMultiplier() => IsDoubleScore ? DishPriceMultiplierAtDoubleScore : base.GetCoinsMultiplier();

    /// <summary>A duel does not pause: it asks whether to leave, and runs on meanwhile.</summary>
    public override bool OpenPauseWindow()
    {
        if (CanAsk) Start(OpenExitTipsWindow);
        return IsRunning;
    }

    /// <summary>
    /// The player closes the game's window. When that would lose the duel, the first time only asks; the second one closes, unless it
    /// belongs to a double click.
    /// </summary>
    /// <returns>Whether the window has to stay open.</returns>
    public bool AsksBeforeClosing()
    {
        if (!IsLostByClosing) return false;
        if (_askedAt is { } asked) return Clock.Real.Now < asked + DoubleClick;
        if (_exitTipsWindow != null) return false;   // the back button has asked already
        _askedAt = Clock.Real.Now;
        Start(AskBeforeClosing);
        return true;
    }

    async Task AskBeforeClosing()
    {
        await Clock.Game.Until(static () => !UISystem.Current.IsOpening, this);
        CloseSales();   // the question would wait for them
        await Clock.Game.Until(() => CanAsk || _exitTipsWindow != null || !IsLostByClosing, this);
        if (CanAsk && IsLostByClosing) await OpenExitTipsWindow();
        _askedAt = Clock.Real.Now;   // a second click that was on its way has not read it
        await Clock.Game.Until(() => _exitTipsWindow == null, this);
        _askedAt = null;
    }

    protected override void RegisterEvents()
    {
        base.RegisterEvents();
        Listen<LevelEventDefine.LevelGoalChanged>(_ => _isNeedSendScore = true);
        Listen<RestaurantPvpDefine.ReceivedLevelTick>(_ => CheckFixRemainingTime());
        Listen<RestaurantPvpDefine.ReceivedLevelEnd>(_ => OnLevelEnd());
        Listen<RestaurantPvpDefine.OnConnectionErrorEvent>(_ => CloseConnection());
        Listen<RestaurantPvpDefine.ReceivedSessionEnd>(_ => CloseConnection());
        Listen<RestaurantPvpDefine.OnCloseEvent>(_ => CloseConnection());
        Listen<ApplicationEventDefine.ApplicationQuit>(_ => OnGameClosed());
    }

    protected override async Task GameStart()
    {
        RestaurantPvpProfile.Current.OnEnterGame();
        await ShowPrepareCookingWindow();
        if (!_pkManager.PKEvent.IsConnectedToServer)
        {
            Start(ShowConnectionLost);   // also when the duel has ended before it could begin here
            return;
        }
        await base.GameStart();
        Window.PlayProgressBarConfrontationEffect();
    }

    protected override void OnLevelUpdate()
    {
        base.OnLevelUpdate();
        CheckSendScore();
        CheckShowDoubleScoreEffect();
    }

    /// <summary>However the kitchen is left, nothing of the duel stays behind.</summary>
    protected override void OnDestroy()
    {
        _pkManager.PKEvent.DisconnectFromServer();
        _pkManager.CheckClearRobot();
        base.OnDestroy();
    }

    protected override async Task ShowGameWin(bool isFirstPassed)
    {
        Window.StopDoubleScoreEffect();
        CloseSales();
        var givenUp = Clock.Game.Now + LongestWaitForScores;
        await Clock.Game.Until(() => _isLevelEnd || _isConnectionError || _isForcedReturn || Clock.Game.Now > givenUp, this);
        if (_isConnectionError || _isForcedReturn) return;
        _isLevelEnd = true;
        CheckCloseExitTipsWindow();
        CloseSales();   // one may have been on its way
        Settle();
        Window.StopProgressBarConfrontationEffect(returnToOriginalPosition: true);
        await Clock.Game.Until(() => IsWindowOnTop, this);
        if (_isJumpScene) return;
        await LevelEnd.OpenAsync(nameof(RestaurantPvpResultWindow));
        if (IsAlive) Window.Visible = false;
    }

    protected override int GetExpReward() => ShareOfScore(win: 0.3f, tie: 0.2f, fail: 0.15f);

    protected override int GetGoldReward(out int starGold)
    {
        starGold = 0;
        return ShareOfScore(win: 0.2f, tie: 0.15f, fail: 0.1f);
    }

    protected override TreasureChestEntry? GetTreasureChest() => _pvpResult == RestaurantPvpResult.Win ? base.GetTreasureChest() : null;

    int ShareOfScore(float win, float tie, float fail) => (int)(Duel.SelfRestaurantScore * _pvpResult switch
    {
        RestaurantPvpResult.Win => win,
        RestaurantPvpResult.Tie => tie,
        _ => fail,
    });

    /// <summary>Books and saves everything before anything is shown. Trophies are paid only in the league.</summary>
    void Settle()
    {
        var profile = RestaurantPvpProfile.Current;
        _pvpResult = Duel.ResultByScores;
        profile.SettleGameScore(_pvpResult, false);
        var paysTrophies = GameSave.Current.Get<PlayerStageProfile>().IsStageSeasonUnlock;
        Duel.SetGameEndRewardData(GetGameWinWindowData(isFirstPassed: paysTrophies, saveToProfile: true));
        GetTreasureChest();
        profile.UpdateRestaurantStatistics();
        GameSave.StoreCacheFile(saveToCache: true);
    }

    void CheckSendScore()
    {
        if (!_isNeedSendScore) return;
        _isNeedSendScore = false;
        var (score, skill) = (LevelGoalReached, LevelRuntimeData.GetCurrentLevelGoalSkillScore());
        _pkManager.PKEvent.SendScore(new()
        {
            Score = score,
            Combo = LevelRuntimeData.CurComboGolds,
            Tips = LevelRuntimeData.TipGolds,
            Earnings = score - skill,
            Skill = skill,
        });
    }

    void CheckShowDoubleScoreEffect()
    {
        if (_isShowDoubleScoreTips || !IsRunning || _isJumpScene || RemainingTime > DoubleScoreStartTime + BannerLead) return;
        _isShowDoubleScoreTips = true;
        Window.ShowDoubleScoreEffect();
    }

    void CheckFixRemainingTime()
    {
        var off = Duel.LevelRemainingTime - RemainingTime;
        if (!IsFinish && Math.Abs(off) > (Duel.LevelRemainingTime == 0 ? 0 : ClockTolerance)) LevelRuntimeData.AddExtraLimitTimer(off);
    }

    void OnLevelEnd()
    {
        if (RemainingTime > 0) LevelRuntimeData.AddExtraLimitTimer(-RemainingTime);
        _isLevelEnd = true;
    }

    async Task OpenExitTipsWindow()
    {
        _exitTipsWindow = await UISystem.Current.Open<CommonTipsWindow, CommonTipsWindowData>(new()
        {
            Title = StringUtils.GetLocalizedString("RESTAURANT_PVP_QUIT_2"),
            Tips = StringUtils.GetLocalizedString("RESTAURANT_PVP_QUIT_1"),
            ShowConfirmButton = true,
            ShowQuitButton = true,
            ConfirmButtonTitle = StringUtils.GetLocalizedString("LEAVING_COMPETITION_BUTTON_CONTINUE"),
            QuitButtonTitle = StringUtils.GetLocalizedString("LEAVING_COMPETITION_BUTTON_QUIT"),
            QuitCallback = PlayerForcedReturn,
            CloseCallback = () => _exitTipsWindow = null,
        });
        if (_isLevelEnd || _isConnectionError) CheckCloseExitTipsWindow();
    }

    void CheckCloseExitTipsWindow() => _exitTipsWindow?.Close();

    /// <summary>What they offer was wanted for this duel.</summary>
    static void CloseSales()
    {
        foreach (var sale in (ReadOnlySpan<string>)[nameof(PurchaseDiamondWindow), nameof(PurchaseShortcutPropWindow)])
            (UISystem.Current.FindUIView(sale) as UIWindowView)?.Close();
    }

    void PlayerForcedReturn()
    {
        if (TryLeave()) JumpToMainTownScene();
    }

    /// <summary>A computer that shuts down asks nobody, so it costs nothing once the opponent has gone.</summary>
    void OnGameClosed()
    {
        if (IsFinish || !Duel.OpponentIsDisconnect) TryLeave();
    }

    /// <summary>Whoever leaves a running duel has lost it, also by closing the game: the opponent is told that he has won.</summary>
    bool TryLeave()
    {
        if (!IsOpen) return false;
        _isForcedReturn = true;
        _pkManager.PKEvent.DisconnectFromServer();
        if (IsFinish) Settle();
        else Lose();
        return true;
    }

    static void Lose()
    {
        RestaurantPvpProfile.Current.SettleGameScore(RestaurantPvpResult.Fail, false);
        GameSave.StoreCacheFile(saveToCache: true);
    }

    void CloseConnection()
    {
        if (!_isLevelEnd && !_isForcedReturn && IsPreparationShown) Start(ShowConnectionLost);
    }

    async Task ShowConnectionLost()
    {
        if (_isConnectionError) return;
        _isConnectionError = true;
        CheckCloseExitTipsWindow();
        CloseSales();
        GameSave.StoreCacheFile(saveToCache: true);
        try
        {
            await Clock.Game.Until(() => UISystem.Current.GetTopWindow() is not CommonTipsWindow, this);
            var dialog = await UISystem.Current.Open<CommonTipsWindow, CommonTipsWindowData>(new()
            {
                Title = StringUtils.GetLocalizedString("RESTAURANT_PVP_NETWORK_ERROR"),
                Tips = StringUtils.GetLocalizedString("RESTAURANT_PVP_CONNECTION_LOST"),
                Picture = CommonTipsWindow.SadHost,
                ShowConfirmButton = true,
            });
            await Clock.Game.Until(() => !dialog.IsShowing, this);
        }
        finally
        {
            if (IsAlive) JumpToMainTownScene();
        }
    }

    void JumpToMainTownScene()
    {
        _isJumpScene = true;
        Window.StopDoubleScoreEffect();
        _pkManager.CheckClearRobot();
        Window.StopProgressBarConfrontationEffect(returnToOriginalPosition: false);
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
    }
}
