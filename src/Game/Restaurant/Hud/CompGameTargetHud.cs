/*
 * Builds the shared part of a level's display and turns messages about earnings into icons that
 * fly to the score. OnConstruct registers the listeners; Initialize then reads the level's goals
 * before it sets up combo, scores, side goal and limits. Earnings that suit LevelGoal leave one
 * after another through Stream or at once through FlyTogether. UsePropResume plays a show at the
 * side goal and ends with GameResume. Subclasses supply PlayerSideGoal and override the hooks for
 * side goals and time.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>The upper part of a level's display: chef, score, limits, combo and pause. It turns earnings into flying icons.</summary>
public abstract class CompGameTargetHud : AbstractUIComponent, ILevelDisplay
{
    const float BetweenIcons = 0.05f;
    const int MostGoldIcons = 3;
    const int BigPileIcons = 6;
    const int PileIcons = 4;
    const float LimitSwell = 0.7f, LimitTime = 1.8f;
    const float CustomerCountTime = 0.3f;
    const float TimeCountTime = 0.5f;
    const int ExtraCustomers = 11020041;
    const int Forgiveness = 11020051;
    const int UsualIcons = 3;

    /// <summary>
    /// Filled by InitLimit and read by PointOutLimits and GetLimitLoader; it stays empty in a level
    /// without limits.
    /// </summary>
    readonly Dictionary<LimitType, Loader> _dicLimitLoaders = [];
    List<UIObject> _sourceChildren = [];

    [Child] readonly ComboProgress _comboProgress = null!;
    [Child] readonly CompScores _compScores = null!;
    [Child("CompRoleContent/CompSelfRole")] readonly CompRole _compSelfRole = null!;
    [Child] readonly Button _btnPause = null!;
    [Child] readonly List _listLimit = null!;

    public CompScores CompScores => _compScores;

    public CompRole CompSelfRole => _compSelfRole;

    protected LevelGoal LevelGoal { get; private set; }

    protected SideGoal SideGoal { get; private set; }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _btnPause.Click.Add(() => LevelManager.Instance?.OpenPauseWindow());
        // Keeps the children's order from before any is lifted out; RestoreObject finds a part's
        // old place by it.
        _sourceChildren = [.. Children];
        RegisterMessages();
    }

    public async Task Initialize()
    {
        // Must come before InitUI, because setting up the side goal and everything after it
        // depends on the goals read here.
        InitData();
        await InitUI();
    }

    protected virtual void InitData() => (LevelGoal, SideGoal) = (LevelInfo.Current.LevelGoal, LevelInfo.Current.SideGoalType);

    protected virtual Task InitUI()
    {
        _comboProgress.Init(GameConfig.Current.Get<RestaurantConfig>().GetComboTimeByRegionId(LevelInfo.Current.Region));
        _compScores.Init();
        InitSideGoal();
        InitLimit();
        return Task.CompletedTask;
    }

    protected virtual void InitSideGoal() { }

    protected virtual void UpdateSideGoal(SideGoal sideGoal, PlayerType playerType) { }

    /// <summary>For a display that shows more of the time than its number.</summary>
    protected virtual void OnUpdateSideTimeGoal(float remainingTime) { }

    /// <summary>Where the time or the guests are shown that the player has left.</summary>
    protected abstract CompSideGoal PlayerSideGoal { get; }

    /// <summary>
    /// Guests as a count, otherwise the remaining time, which is never shown below 0.
    /// </summary>
    protected float SideGoalValue(LevelManager level) =>
        SideGoal == SideGoal.Customer ? level.CanCreateCustomerCount : Math.Max(level.RemainingTime, 0);

    /// <summary>The player goes on after a failure.</summary>
    async Task DoResume(int propId)
    {
        // Forgiveness has no show of its own, but Resume still sends GameResume after this return.
        if (propId == Forgiveness || LevelManager.Instance is not { } level) return;
        // Only the prop for extra guests takes its number of icons from the configuration; the
        // others send 3.
        var icons = propId == ExtraCustomers ? GameConfig.Current.Get<ConsumablesConfig>().GetEffectParam(propId) : UsualIcons;
        // Awaited, so the number starts to change only when the flight is over.
        await SecondChanceFlight.Show(PlayerSideGoal.IconSideGoal, icons);
        await PlayerSideGoal.DynamicRefresh(SideGoalValue(level), SideGoal == SideGoal.Customer ? CustomerCountTime : TimeCountTime);
    }

    void InitLimit()
    {
        var limits = LevelInfo.Current.Limits;
        if (limits.Count == 0) return;
        _listLimit.ReturnAll();
        // Cells share the width but never get wider than the list is high. In a list of 300 by 60,
        // two limits get 60 each and six get 50.
        var width = Math.Min(_listLimit.Height, _listLimit.Width / limits.Count);
        foreach (var limit in limits)
        {
            var item = _listLimit.AddItem()!;
            item.Size = new(width, _listLimit.Height);
            var icon = item.Child<Loader>("LoaderIcon")!;
            icon.Url = limit.IconUrl();
            _dicLimitLoaders[limit] = icon;
        }
    }

    /// <summary>A rule that costs the level must not be overlooked.</summary>
    void PointOutLimits()
    {
        // The absolute sine peaks at 0.25 and 0.75 of the time, so each icon swells twice to 1.7
        // within 1.8 s and ends at its normal size.
        foreach (var icon in _dicLimitLoaders.Values)
            Tween.Value(0f, 1, LimitTime, time => icon.Scale = new(1 + LimitSwell * MathF.Abs(MathF.Sin(time * 2 * MathF.PI))))
                .SetEase(Ease.Linear)
                .SetTarget(icon);
    }

    public Loader? GetLimitLoader(LimitType limitType)
    {
        if (_dicLimitLoaders.TryGetValue(limitType, out var loader)) return loader;
        Log.Error($"There no limitType:{limitType} in _dicLimitLoaders");
        return null;
    }

    public virtual void OnGameUpdate() => _comboProgress.OnGameUpdate();

    protected virtual void RegisterMessages()
    {
        Listen<LevelEventDefine.RoleEnter>(_ => PointOutLimits());
        Listen<LevelEventDefine.FlyComboGold>(FlyComboCoin);
        Listen<LevelEventDefine.ExpenseCharged>(message => GetExpense(message.Expense));
        Listen<LevelEventDefine.LevelSideGoalChanged>(message =>
        {
            // Changes reported while the level is not running are ignored, which is why a subclass
            // that needs first values must set them itself.
            if (LevelManager.Instance is not { IsRunning: true } level) return;
            UpdateSideGoal(message.SideGoal, message.PlayerType);
            if (message.SideGoal == SideGoal.Time && SideGoal == SideGoal.Time) OnUpdateSideTimeGoal(SideGoalValue(level));
        });
        // These four listeners pass on whatever is settled; ShowFlyGoalTarget drops what does not
        // match the level's goal.
        Listen<CustomerEventDefine.SettleLike>(message => ShowFlyGoalTarget(LevelGoal.Like, message.Pos, 1, message.PlayerType));
        Listen<CustomerEventDefine.SettleHeart>(message =>
            ShowFlyGoalTarget(LevelGoal.Heart, message.Pos, message.Count, message.PlayerType));
        Listen<CustomerEventDefine.SettleOrder>(message => ShowFlyGoalTarget(LevelGoal.Dish, message.Pos, 1, message.PlayerType));
        // The icons stand for the gold without counting it: 250 gold sends 3 icons, 2 gold sends
        // 2, and less than 1 is cut to 0 and sends none.
        Listen<LevelEventDefine.AfterSettleSingleOrderGold>(message =>
            ShowFlyGoalTarget(LevelGoal.Gold, message.Pos, Math.Min((int)message.Gold, MostGoldIcons), message.PlayerType));
        Listen<LevelEventDefine.UsePropResume>(message => Start(() => Resume(message.PropId)));
    }

    /// <param name="pos">In units of the interface's root.</param>
    void ShowFlyGoalTarget(LevelGoal levelGoal, Vector3 pos, int count, PlayerType playerType)
    {
        if (levelGoal == LevelGoal && count > 0) Start(() => Stream(new(pos.X, pos.Y), count, playerType));
    }

    async Task Stream(Vector2 pos, int count, PlayerType playerType)
    {
        // Held until the last icon has left and its wait is over, or the display is disposed.
        using var shown = new ShownEffect(nameof(ShowFlyGoalTarget));
        // Checked again before each icon, because the display can be closed during the wait
        // between two of them.
        for (var i = 0; i < count && !IsDisposed; i++)
        {
            _compScores.FlyGoalTarget(pos, updateGoal: true, playerType);
            await GameTweenManager.Instance.DelayAsync(BetweenIcons, this);
        }
    }

    void GetExpense(Expense expense)
    {
        // Expenses send icons when the goal is gold or combo, and for a tips goal only if the
        // expense contains tips.
        if (LevelGoal is not (LevelGoal.Gold or LevelGoal.Combo) && !(LevelGoal == LevelGoal.Tips && expense.Tips != 0)) return;
        FlyTogether(expense.Object.WorldPosition, expense.IsBigMoney ? BigPileIcons : PileIcons, expense.PlayerType);
    }

    void FlyComboCoin(LevelEventDefine.FlyComboGold message)
    {
        // A combo goal gets one icon however many coins came; a gold goal gets one per coin, up to
        // 3; other goals get none.
        var count = LevelGoal switch
        {
            LevelGoal.Combo => 1,
            LevelGoal.Gold => Math.Min(message.Count, MostGoldIcons),
            _ => 0,
        };
        FlyTogether(message.FlyTarget.WorldPosition, count, message.PlayerType);
    }

    void FlyTogether(Vector3 world, int count, PlayerType playerType)
    {
        var source = Camera.ToStage(world);
        // All icons belong to one earning, so only the first updates the goal. In Stream, by
        // contrast, each icon does.
        for (var i = 0; i < count; i++) _compScores.FlyGoalTarget(source, updateGoal: i == 0, playerType);
    }

    /// <summary>The level goes on even when the show before it fails.</summary>
    async Task Resume(int propId)
    {
        // The finally also covers the early return and exceptions; without it a failed show would
        // leave the level waiting for GameResume.
        try { await DoResume(propId); }
        finally { if (!IsDisposed) LevelEventDefine.GameResume.SendEventMessage(); }
    }

    /// <summary>
    /// Takes back a part that a card's effect had lifted above its dark curtain. It stays where it is on the screen and
    /// lies again between its old neighbours.
    /// </summary>
    public void RestoreObject(UIObject? part)
    {
        // A part that already lies here needs nothing, and a disposed display can take nothing
        // back.
        if (part == null || IsDisposed || part.Parent == this) return;
        // Counts only those earlier neighbours that are here now. With A, B, C, D in the snapshot
        // and B and C lifted out, C returns at index 1, right after A; B, restored later, also
        // gets 1 and so lands before C.
        var index = _sourceChildren.TakeWhile(child => child != part).Count(child => child.Parent == this);
        UiToolkitUtils.AddChildWithWorldPosition(this, part, index);
    }

    /// <summary>Where a side's chef stands, as a point of the world.</summary>
    public virtual Vector3 GetRoleWorldPosition(PlayerType playerType) => UiToolkitUtils.GetWorldPosition(_compSelfRole, isCenter: true);
}
