/*
 * Turns a tap on a booster into its effect on the level. OnClick checks whether the tap counts,
 * then calls Use, or opens the purchase window when none is left. Use sends a message for the
 * receiver to carry out, or starts a timed booster through StartUsing, which LevelUpdate then
 * counts down in UpdateReamingTime. Initialize must come first, because Id, Count and the effect
 * are read from Entry.
 */
using System.Globalization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A booster in the bar. A tap uses one; whoever carries it out spends it, so that none is lost on nobody.</summary>
public sealed class OperatingSpaceShortcutItem : Button
{
    /// <summary>
    /// Seconds after an accepted tap in which further taps are ignored.
    /// </summary>
    const float CLICK_INTERVAL = 0.2f;

    /// <summary>Steps of the tutorial in which a booster works while the level waits.</summary>
    static readonly int[] GuidesWithBooster = [32000321, 32000401, 32000402, 32000411];

    const float ServeInterval = 0.2f;

    /// <summary>
    /// Holds the moment until which taps are ignored, not that of the last tap. It starts below 0
    /// so that a tap at time 0 counts.
    /// </summary>
    double _lastClickTime = -1;
    /// <summary>
    /// The timed booster at work in this slot, or null; while it has time left, CanClick refuses
    /// another.
    /// </summary>
    ShortcutPropUsingInfo? _usingInfo;

    /// <summary>The countdown is worded once a second, not in every frame.</summary>
    int _shownSeconds = -1;

    [Child] readonly Image _countDown = null!;
    [Child("State")] readonly Controller _ctr = null!;
    [Child("Icon")] readonly Loader _loaderIcon = null!;
    [Child] readonly Text _textCount = null!;
    [Child] readonly Text _textReamingTime = null!;

    public enum StateType { UnActive, Active, UseUp, Infinity }

    public StateType State { get; private set; }

    public ShortcutPropEntry Entry { get; private set; } = null!;

    public int Id => Entry.Id;

    /// <summary>How many the player has.</summary>
    public new int Count => Profile.GetPropCount(Id);

    static PersistenceProfile Profile => GameSave.Current.Get<PersistenceProfile>();

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Data = ButtonSounds.Silent;   // it sounds only when it helps
        Click.Add(_ => OnClick());
    }

    public void Initialize(ShortcutPropEntry entry)
    {
        // Set before RefreshUI, which needs the id to look up the count.
        Entry = entry;
        _countDown.Amount = 0;
        _loaderIcon.Url = entry.IconUrl;
        RefreshUI();
        // Clears the listeners of an earlier Initialize. Otherwise they would pile up, and each
        // level update would advance the countdown more than once.
        StopListening();
        Listen<UserEventDefine.ShortcutPropCountChanged>(_ => RefreshUI());
        Listen<LevelEventDefine.LevelUpdate>(message => UpdateReamingTime(message.IntervalTime));
        Listen<GuideEventDefine.TriggerBegin>(message => CheckTurnToInfinity(message.Id));
    }

    public void RefreshUI()
    {
        // A free booster stays free whatever the count is, so a change of the count must not turn
        // it into UseUp.
        if (State == StateType.Infinity) return;
        ChangeState(Count < 1 ? StateType.UseUp : StateType.Active);
        _textCount.Value = Count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>No booster of this slot is still at work.</summary>
    public bool CanClick() => _usingInfo is not { ReamingTime: > 0 };

    public void OnClick()
    {
        // With no level at all the first test fails as well, and only the tutorial steps let the
        // tap through.
        if (Entry == null || (LevelManager.Instance?.IsRunning != true && !CanActiveInGuide())) return;
        if (Entry.EffectType == ShortcutPropEffectType.CoinMagnet && !HasPiles)
        {
            // before it sells one, and at each click: a second one takes the message away
            UIWindowHelper.ShowTips(StringUtils.GetLocalizedString("BOOSTER_NO_PILES"));
            return;
        }
        // A tap accepted at 10.0 blocks all others up to and including 10.2.
        if (Clock.Game.Now <= _lastClickTime || !CanClick()) return;
        _lastClickTime = Clock.Game.Now + CLICK_INTERVAL;
        // Remembered to see afterwards whether Use really spent one: 3 before and 2 after gives a
        // sound, 3 and 3 stays silent. Only a change made by the time Use returns is noticed.
        var count = Count;
        if (count > 0 || State == StateType.Infinity)
        {
            Use();
            if (Count != count)
                SEManager.Instance.Play(
                    Entry.EffectType == ShortcutPropEffectType.EnergyAgent
                        ? SoundEffect.UseEnergyAgentShortcutProp
                        : SoundEffect.UseShortcutProp);
            // Brings the number and the state up to date, for instance UseUp after the last one.
            RefreshUI();
        }
        else if (LevelManager.Instance?.IsRunning == true) OpenPurchaseWindow();   // closing it lets the level run
    }

    /// <summary>
    /// Reached only with none left and the level running. The window gets the callback that uses a
    /// bought booster.
    /// </summary>
    void OpenPurchaseWindow()
    {
        SEManager.Instance.Play(SoundEffect.ClickButton);
        UIWindowHelper.Open(nameof(PurchaseShortcutPropWindow), new PurchaseShortcutPropWindowData(
            Entry, _textCount, () => Work.Start(OnPurchasedAndClosePurchaseWindow, nameof(OperatingSpaceShortcutItem))));
    }

    /// <summary>The first of the bought boosters is used at once.</summary>
    async Task OnPurchasedAndClosePurchaseWindow()
    {
        const float Pause = 0.5f;
        // Keeps the player from tapping during the pause, which would use a booster ahead of the
        // automatic one.
        Touchable = false;
        await Clock.Game.Delay(Pause, this);
        Touchable = true;
        // Goes through all checks of an ordinary tap, so nothing is used if the level does not run
        // by then.
        OnClick();
    }

    /// <summary>
    /// False when no step of the tutorial is current.
    /// </summary>
    static bool CanActiveInGuide() => GuideManager.Instance.CurrentEntry is { } guide && GuidesWithBooster.Contains(guide.Id);

    /// <summary>Some steps of the tutorial hand the booster out for nothing.</summary>
    void CheckTurnToInfinity(int guideId)
    {
        // Only the slot whose id matches the step's free booster changes.
        if (PersistenceProfile.FreePropOfGuide(guideId) == Id) ChangeState(StateType.Infinity);
    }

    void ChangeState(StateType state)
    {
        State = state;
        // The controller's pages must be named like the members of StateType.
        _ctr.Page = state.ToString();
    }

    /// <summary>
    /// False without a current level. The lowest level id that has piles is included.
    /// </summary>
    static bool HasPiles => LevelInfo.Current is { ExpenseSwitch: true, LevelId: >= SharedConsts.MinCreateExpenseLevelId };

    /// <summary>
    /// Cuts off the fraction; a missing parameter gives 0.
    /// </summary>
    int WholeParam => (int)Param(0);

    float Param(int index) => Entry.Params.ElementAtOrDefault(index);

    void Use()
    {
        switch (Entry.EffectType)
        {
            case ShortcutPropEffectType.Chocolate or ShortcutPropEffectType.Cake:
                LevelEventDefine.RestoreCustomerMoodByUseShortcutProp.SendEventMessage(Id, WholeParam, Param(1) / 100, this);
                break;
            case ShortcutPropEffectType.MiniOrderBoom or ShortcutPropEffectType.OrderBoom:
                LevelEventDefine.OrderBoomByUseShortcutProp.SendEventMessage(Id, WholeParam, this);
                break;
            case ShortcutPropEffectType.AutoServer:
                StartUsing(ServeInterval);
                break;
            case ShortcutPropEffectType.EnergyAgent:
                LevelEventDefine.EnergyAgentByUseShortcutProp.SendEventMessage(Id, WholeParam, this);
                break;
            case ShortcutPropEffectType.MiniCleanWorkTable or ShortcutPropEffectType.CleanWorkTable:
                LevelEventDefine.CleanWorkTableByUseShortcutProp.SendEventMessage(Id, WholeParam, this);
                break;
            case ShortcutPropEffectType.CoinMagnet:
                LevelEventDefine.CoinMagnetByUseShortcutProp.SendEventMessage(Id, StartUsing(0), this);
                break;
            // Has to stand before the general case. With no guests expected nothing is sent or
            // spent, so the tap stays silent; without a level manager the comparison is false and
            // the general case applies.
            case ShortcutPropEffectType.QuickSeat when LevelManager.Instance?.CustomerManager.ExpectsGuests == false:
                break;
            case ShortcutPropEffectType.QuickSeat:
                LevelEventDefine.QuickSeatByUseShortcutProp.SendEventMessage(Id, StartUsing(0), this);
                break;
            // A new effect type ends up here until it gets a case of its own; nothing is spent.
            default:
                Mistakes.Report($"[Boosters] {Id}: nobody carries out {Entry.EffectType}");
                break;
        }
    }

    /// <summary>One that works for a while is spent at the tap.</summary>
    ShortcutPropUsingInfo StartUsing(float interval)
    {
        // Set before anything is shown or spent, so CanClick already knows of the running booster.
        _usingInfo = new(Entry.EffectType, WholeParam, interval);
        ChangeCountDownState(true);
        ShowReamingTime(_usingInfo);
        UserEventDefine.CostShortcutProp.SendEventMessage(Id, 1, BoosterUsedLocation.ShortcutTools, default);
        return _usingInfo;
    }

    /// <param name="intervalTime">Seconds that the level has run.</param>
    void UpdateReamingTime(float intervalTime)
    {
        if (_usingInfo is not { } info) return;
        var isDue = info.Advance(intervalTime);
        ShowReamingTime(info);
        // Handled before the end is checked, so what falls due in the last update is not lost.
        if (isDue) DoEventWithInterval(info);
        if (info.ReamingTime > 0) return;
        ChangeCountDownState(false);
        _usingInfo = null;
    }

    /// <summary>The waiter looks for ready dishes; the bell also rings for guests who have set out since.</summary>
    void DoEventWithInterval(ShortcutPropUsingInfo info)
    {
        // The bell sends the same info object as at its start. A coin magnet matches neither
        // branch and only counts down.
        if (info.EffectType == ShortcutPropEffectType.AutoServer) LevelEventDefine.AutoServeOrder.SendEventMessage(this);
        else if (info.EffectType == ShortcutPropEffectType.QuickSeat)
            LevelEventDefine.QuickSeatByUseShortcutProp.SendEventMessage(Id, info, this);
    }

    void ShowReamingTime(ShortcutPropUsingInfo info)
    {
        // With 3 of 12 seconds left the countdown stands at a quarter; below 0 it is held at
        // empty.
        _countDown.Amount = Math.Max(0, info.ReamingTime / info.MaxReamingTime);
        var seconds = (int)MathF.Ceiling(info.ReamingTime);
        // 4.9 and 4.1 both round up to 5, so the text is built once for that second.
        if (seconds != _shownSeconds) _textReamingTime.Value = string.Create(CultureInfo.InvariantCulture, $"{seconds}S");
        _shownSeconds = seconds;
    }

    void ChangeCountDownState(bool state) => _countDown.Visible = _textReamingTime.Visible = state;
}
