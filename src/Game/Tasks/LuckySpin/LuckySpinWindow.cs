/*
 * Shows the general or the super wheel, switches between them and presents the prize of a spin.
 * Events drive it: a wheel's Began sets _isSpinning, LuckySpinGetReward runs ClaimReward, which
 * clears the flag, and the two switch events change _spinType. While the flag is set, the window
 * refuses to close and leaves the switch button as it is. _spinType must be set before a refresh,
 * since IsSuper picks the wheel, the transition and the message from it.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tasks;

/// <summary>The two wheels of the lucky spin, one at a time.</summary>
public sealed class LuckySpinWindow : UIWindowView, IClosableWindow
{
    const float BeforeReward = 0.5f;

    [Child("CompTop/CompHudListContent")] readonly CommonHudListContent _compHudListContent = null!;
    [Child("CompTop/BtnBack")] readonly Button _btnBack = null!;
    [Child("CompGeneral")] readonly LuckySpinGeneral _luckySpinGeneral = null!;
    [Child("CompSuper")] readonly LuckySpinSuper _luckySpinSuper = null!;
    [Child("CompSpinSwitch")] readonly LuckySpinSwitchComp _luckySpinSwitchComp = null!;
    [Child("InitGeneral")] readonly Transition _animInitGeneral = null!;
    [Child("InitSuper")] readonly Transition _animInitSuper = null!;
    [Child("ShowGeneral")] readonly Transition _animShowGeneral = null!;
    [Child("ShowSuper")] readonly Transition _animShowSuper = null!;

    LuckySpinType _spinType;
    Action? _onClose;
    bool _isSpinning;

    bool IsSuper => _spinType == LuckySpinType.Super;

    public override Task Initialize<T>(T data)
    {
        // Opened without data, it shows the general wheel, the enum's zero, and has no close
        // callback.
        var opening = DataAs<LuckySpinWindowData>(data) ?? new();
        _spinType = opening.Type;
        _onClose = opening.OnClose;
        RegisterEvents();
        _compHudListContent.SetData([HudItemType.Gold, HudItemType.Diamond]);
        _btnBack.Click.Add(CloseWindow);
        (IsSuper ? _animInitSuper : _animInitGeneral).Play();
        RefreshLuckySpin();
        TellWheel();
        return Task.CompletedTask;
    }

    void RegisterEvents()
    {
        _luckySpinGeneral.Began += () => _isSpinning = true;
        _luckySpinSuper.Began += () => _isSpinning = true;
        Listen<LuckySpinEventDefine.LuckySpinSwitchToGeneral>(_ => Start(() => SwitchLuckSpinTypeShow(LuckySpinType.General)));
        Listen<LuckySpinEventDefine.LuckySpinSwitchToSuper>(_ => Start(() => SwitchLuckSpinTypeShow(LuckySpinType.Super)));
        Listen<LuckySpinEventDefine.LuckySpinGetReward>(prize => Start(() => ClaimReward(prize.RewardItem, prize.LoadReward)));
        Listen<LuckySpinEventDefine.LuckySpinUpdatePlayCnt>(_ =>
        {
            // A count that changes during a spin is not shown yet; ClaimReward refreshes the
            // button when it ends.
            if (!_isSpinning) _luckySpinSwitchComp.RefreshBtnState(_spinType);
        });
    }

    public override void OnShown()
    {
        base.OnShown();
        if (LuckySpinProfile.Current.GetLeftPlayCnt(_spinType) > 0)   // its hand points at the button, which would cost gold
            GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.FirstInPanel, nameof(LuckySpinWindow));
    }

    void RefreshLuckySpin()
    {
        if (IsSuper) _luckySpinSuper.Initialize();
        else _luckySpinGeneral.Initialize();
    }

    void TellWheel()
    {
        if (IsSuper) LuckySpinEventDefine.LuckySpinShowSuper.SendEventMessage();
        else LuckySpinEventDefine.LuckySpinShowGeneral.SendEventMessage();
    }

    async Task SwitchLuckSpinTypeShow(LuckySpinType type)
    {
        // Holds touches back until the method ends, thus through the whole transition; the wheel
        // is told that it shows only after that.
        using var block = UITouchController.Block(this);
        _spinType = type;
        RefreshLuckySpin();
        await (IsSuper ? _animShowSuper : _animShowGeneral).PlayAsync();
        TellWheel();
    }

    /// <summary>Only the show: the prize was booked when the spin began.</summary>
    async Task ClaimReward(RewardItem reward, Loader icon)
    {
        try
        {
            if (reward.ItemEntry == null)
            {
                Log.Error($"不存在奖励 {reward.Id}");
                return;
            }
            // Not awaited: the swell is given the same time as the delay below, so they run side
            // by side, and touches are blocked only for that half second.
            _ = icon.Swell(1.35f, BeforeReward);
            using (UITouchController.Block(this)) await Clock.Game.Delay(BeforeReward, this);
            var prize = new ReceivedRewardData { Rewards = [reward], FlyTargetHud = _compHudListContent, IsCanShowUnlockGoButton = false };
            prize.SourceObj[reward] = icon;
            await RewardHelperNew.DisplayReward(RewardHelperNew.GetReceivedRewardItemDataList(prize));
            await RewardHelperNew.DisplayUnlockedEntries(prize);
        }
        finally
        {
            // Runs also after the early return or an exception, since a flag left set would keep
            // CloseWindow from working. The window may be gone by now, hence the check before the
            // button is touched.
            _isSpinning = false;
            if (!IsDisposed) _luckySpinSwitchComp.RefreshBtnState(_spinType);
        }
    }

    public void CloseWindow()
    {
        // IsClose makes a call on a closed window do nothing, so _onClose and the event are not
        // repeated.
        if (_isSpinning || IsClose) return;
        Close();
        _onClose?.Invoke();
        UISystemEventDefine.CloseLuckySpinWindow.SendEventMessage();
    }
}
