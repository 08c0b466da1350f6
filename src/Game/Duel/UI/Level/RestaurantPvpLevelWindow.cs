/*
 * Connects a running duel to its display: it listens for level and duel events and passes them to
 * the hud, the countdown and the flying coins. Money that comes in flies to the goal icon, and the
 * player's score is read again when the first coin of a batch lands. Level and Duel must exist
 * whenever they are read, as neither is checked for null. ShowDoubleScoreEffect and
 * StopDoubleScoreEffect frame the double-score phase and share _isDoubleScoreOver.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Duel;

/// <summary>The window over the kitchen during a duel.</summary>
public sealed class RestaurantPvpLevelWindow : UIWindowView, IClosableWindow, ILevelWindow
{
    const int MostComboCoins = 4, PileCoins = 5, BigPileCoins = 8;
    const float DoubleScorePitch = 1.5f;

    [Child("CompTargetHud")] readonly RestaurantPvpLevelTargetHud _targetHud = null!;
    [Child("CompCountdownTips")] readonly RestaurantPvpLevelCountdownTips _countdownTips = null!;
    [Child("CompDoubleScoreTips")] readonly RestaurantPvpLevelDoubleScoreTips _doubleScoreTips = null!;
    [Child] readonly CompOperatingSpace _compOperatingSpace = null!;
    [Child("CompCardEffectContent")] readonly CardEffectContent _cardEffectContent = null!;
    [Child] readonly UIComponent _compGeneralFlyContent = null!;
    [Child] readonly ComboProgress _comboProgress = null!;
    [Child] readonly Button _btnBack = null!;

    /// <summary>
    /// The player's score as of the last landed coin or goal change. A message about the opponent
    /// redraws with this number, so it does not give away coins that are still in the air.
    /// </summary>
    int _selfScore;
    bool _isPlayedTimeOutSound, _isDoubleScoreOver;

    public Loader SelfGoalIcon => _targetHud.SelfPlayerInfo.LoaderGoal;

    public Vector3 HudFailPos => default;

    public Loader? LoaderGoalIcon => SelfGoalIcon;

    static RestaurantPvpLevelManager Level => RestaurantPvpLevelManager.PvpInstance!;

    static RestaurantPvpRuntimeData Duel => RestaurantPvpManager.Instance.RuntimeData!;

    public override async Task Initialize<T>(T data)
    {
        RegisterEvents();
        _btnBack.Click.Add(() => Level.OpenPauseWindow());
        ComboPlayControl.Ensure();
        _comboProgress.Init(GameConfig.Current.Get<RestaurantConfig>().GetComboTimeByRegionId(LevelInfo.Current.Region));
        _targetHud.UpdateTimeText(Level.RemainingTime);
        await Task.WhenAll(_targetHud.InitializeUI(), _doubleScoreTips.InitializeUI(), _compOperatingSpace.Initialize());
        // Has to wait for the hud's InitializeUI, which records the homes that RestoreGObject
        // needs.
        _cardEffectContent.Initialize(_targetHud);
    }

    public Task ShowEnterEffect() => _compOperatingSpace.ShowEnterEffect();

    public void OnUpdate() => _comboProgress.OnGameUpdate();

    public Loader? GetLimitLoader(LimitType limitType) => null;

    public Vector3 GetRoleWorldPosition(PlayerType playerType) =>
        UiToolkitUtils.GetWorldPosition(_targetHud.Chef(playerType), isCenter: true);

    /// <summary>The back key does nothing: leaving is a loss, so it takes the button.</summary>
    public void CloseWindow() { }

    public void PlayProgressBarConfrontationEffect() => _targetHud.PlayProgressBarConfrontationEffect();

    public void StopProgressBarConfrontationEffect(bool returnToOriginalPosition) =>
        _targetHud.StopProgressBarConfrontationEffect(returnToOriginalPosition);

    public void ShowDoubleScoreEffect() => Start(async () =>
    {
        _doubleScoreTips.Show();
        // Ends when the phase begins or when StopDoubleScoreEffect comes first. In the second case
        // the light, the pitch and the hud must stay off, as the call that turns them off has
        // already been made.
        await Clock.Game.Until(() => _isDoubleScoreOver || Level.IsDoubleScore, this);
        if (_isDoubleScoreOver) return;
        _doubleScoreTips.ShowLighting();
        BGMManager.Instance.SetPitch(DoubleScorePitch);
        _targetHud.SetDoubleScoreStatus(true);
    });

    public void StopDoubleScoreEffect()
    {
        _isDoubleScoreOver = true;
        BGMManager.Instance.ResetPitch();
        _targetHud.SetDoubleScoreStatus(false);
        _doubleScoreTips.Hide();
    }

    void RegisterEvents()
    {
        Listen<LevelEventDefine.FlyComboGold>(message =>
            FlyCoins(message.FlyTarget.WorldPosition, Math.Min(message.Count, MostComboCoins)));
        Listen<LevelEventDefine.ExpenseCharged>(message =>
            FlyCoins(message.Expense.Object.WorldPosition, message.Expense.IsBigMoney ? BigPileCoins : PileCoins));
        Listen<LevelEventDefine.LevelSideGoalChanged>(message => UpdateSideGoal(message.SideGoal));
        Listen<LevelEventDefine.LevelGoalChanged>(_ => UpdateGoalValue());
        Listen<LevelEventDefine.FlyCardOnGameStart>(message =>
            _targetHud.RoleEnterAndFlyCard(message.SelfSourceCard, message.OpponentSourceCard));
        Listen<RestaurantPvpDefine.ReceivedPlayerScore>(_ => UpdateScoreDisplay());
        Listen<RestaurantPvpDefine.ReceivedLevelEnd>(_ => UpdateScoreDisplay());
        Listen<RestaurantPvpDefine.ReceivedDisconnect>(_ => _targetHud.UpdateOpponentConnectStatus());
    }

    void UpdateSideGoal(SideGoal sideGoal)
    {
        if (sideGoal != SideGoal.Time) return;
        // A remainder such as 0.0004 rounds to 0 and a negative one is raised to 0, so the clock,
        // the countdown and the time-out sound agree on the moment of the end.
        var remaining = Math.Max(MathF.Round(Level.RemainingTime, 3), 0);
        _targetHud.UpdateTimeText(remaining);
        _countdownTips.CheckShowCountDownTips(remaining);
        if (remaining > 0 || _isPlayedTimeOutSound) return;
        _isPlayedTimeOutSound = true;
        SEManager.Instance.Play(SoundEffect.PvpTimeOut);
    }

    void UpdateGoalValue()
    {
        _selfScore = Level.LevelGoalReached;
        UpdateScoreDisplay();
    }

    /// <summary>After the end both numbers are the server's.</summary>
    void UpdateScoreDisplay() =>
        _targetHud.PlayScoreChangeAnimation(Duel.IsLevelEnd ? Duel.SelfRestaurantScore : _selfScore, Duel.OpponentRestaurantScore);

    /// <param name="source">In the world.</param>
    void FlyCoins(Vector3 source, int count)
    {
        var start = UiToolkitUtils.GetLocalPosition(source);
        // With a multiplier of 2, a combo of 6 is cut to 4 and flies 8 coins. Just the first
        // updates the score, since one reading of the level's total covers the batch; a count of 0
        // flies nothing and updates nothing.
        for (var i = 0; i < count * Level.GetCoinsMultiplier(); i++) Work.Start(FlyCoin(start, updateGoal: i == 0), nameof(FlyCoin));
    }

    async Task FlyCoin(Vector2 start, bool updateGoal)
    {
        const float FirstScale = 1 / 1.3f, Springs = 0.3f, Flies = 0.5f;
        var body = _compGeneralFlyContent.Add(Game.Current.Packages.Create("ui://LevelWindowPackage/CompFlyCoin")!);
        body.Size = SelfGoalIcon.Size;
        body.Scale = new(FirstScale);
        var coin = new FlyingThing(body) { Place = start };
        var random = Game.Current.LookRandom;
        // Next excludes its upper bound, hence 101 for an offset of up to 100 either way. The coin
        // springs aside for 0.3 seconds, which spreads a pile out, and then takes 0.5 to reach the
        // goal icon.
        await coin.MoveTo(start + new Vector2(random.Next(-100, 101), random.Next(-100, 101)), Springs, Ease.QuadOut);
        _ = Tween.Value(FirstScale, 1, Flies, scale => body.Scale = new(scale)).SetTarget(body);
        await coin.MoveTo(SelfGoalIcon.CentreInRoot, Flies, Ease.QuadOut);
        SEManager.Instance.Play(SoundEffect.Gold);
        body.Dispose();
        // Reads the level's total at landing, so income added during the 0.8 seconds of flight
        // shows as well.
        if (updateGoal) UpdateGoalValue();
    }
}
