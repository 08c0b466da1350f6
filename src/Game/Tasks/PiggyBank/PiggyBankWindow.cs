/*
 * Presents the piggy bank with its stage bar, countdown and buy button, and plays the breaking of
 * the pig. After Initialize, OnShown runs the bar up to the present count and then updates the
 * pig's look and the activity entry. A tap goes through BreakBank, which empties the bank first,
 * then plays the clip with its blows and diamonds, and closes the window. _pig is null until its
 * prefab has loaded, and stays so if no animator is found, so it is used with null checks.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

/// <summary>Shows how full the pig is and lets the player break it. The diamonds are paid at the tap; the mallet is only a show.</summary>
public sealed class PiggyBankWindow : UIWindowView, IClosableWindow
{
    const string Pig = "Assets/Game/Activity/Local/PiggyBank/Prefab/PiggyBankPig.prefab";
    const float DiamondsLeave = 1.85f;
    const float FadeTime = 0.2f;

    /// <summary>When the mallet hits, in seconds after the blow before.</summary>
    static readonly float[] Blows = [0.4f, 0.4f, 0.62f];

    [Child("Panel/GraphPig")] readonly Graph _graphPig = null!;
    [Child("Panel/GraphReward")] readonly Graph _graphReward = null!;
    [Child("Panel/CompBar")] readonly PiggyBankBarComp _barComp = null!;
    [Child("Panel/CompTips")] readonly PiggyBankTipsComp _tipsComp = null!;
    [Child("Panel/TextDes")] readonly RichText _richTextDes = null!;
    [Child("Panel/CompTime/title")] readonly RemainingTime _textCountDown = null!;
    [Child("Panel/BtnBuy")] readonly Button _btnBuy = null!;
    [Child("Panel/BtnBuy/State")] readonly Controller _btnBuyState = null!;
    [Child("Panel/BtnClose")] readonly Button _btnClose = null!;

    SkeletalAnimator? _pig;
    /// <summary>
    /// Keeps SetPigState, which OnShown may still call after the bar's run, from replacing the
    /// break clip with an idle one.
    /// </summary>
    bool _isBroken;

    static PiggyBankProfile Bank => PiggyBankProfile.Current;

    public override async Task Initialize<T>(T data)
    {
        Bank.ChangeAutoOpenWindow(false);
        _barComp.Initialize(Bank);
        _tipsComp.Initialize(Bank);
        _btnBuy.Click.Add(() => Start(BreakBank));
        RefreshBuyBtnState();
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnClose);
        _btnClose.Click.Add(CloseWindow);
        // Index 1 is the first real stage, as the list begins with 0.
        _richTextDes.Value = (Bank.IsFull()
            ? StringUtils.GetLocalizedString("PIGGY_BANK_FULL_TIPS")
            : StringUtils.GetLocalizedString("PIGGY_BANK_NOT_FULL_TIPS", Bank.GetStageDiamondList()[1], Bank.GetMaxStageDiamondCount()))
            ?? "";
        _textCountDown.CountTo(Bank.EndDateTime);
        _pig = (await UiToolkitUtils.CreateObjectToGraph(Pig, _graphPig))?.GetInChildren<SkeletalAnimator>();
        SetPigState();
    }

    public override void OnShown()
    {
        base.OnShown();
        Start(async () =>
        {
            await _barComp.PlayDiamondAddAnimation();
            SetPigState();
            ActivityEventDefine.ActivityEntryUpdate.SendEventMessage(Bank.ActivityName);
        });
    }

    public void CloseWindow()
    {
        _pig?.DoSkeletonAlpha(0, FadeTime);
        Close();
    }

    /// <summary>The pig follows the count that the bar shows.</summary>
    void SetPigState()
    {
        if (_isBroken) return;
        var (shown, stages) = (Bank.LastDiamondCount, Bank.GetStageDiamondList());
        // An empty pig has look 1, a full one 5. Between them, stages 0, 100, 200, 300 and 400
        // give look 2 for 50, 3 for 150 and 4 for 350, where the cap turns 3 + 2 into 4.
        var look = shown == 0 ? 1 : shown >= stages[^1] ? 5 : Math.Min(stages.FindLastIndex(stage => stage <= shown) + 2, 4);
        _pig?.PlaySkeletalClip($"idle_{look}", isLoop: true);
    }

    void RefreshBuyBtnState()
    {
        _btnBuy.Enabled = Bank.CheckIsCanBuy();
        _btnBuyState.Page = Bank.IsFull() ? "Full" : _btnBuy.Enabled ? "Normal" : "NoCanBuy";
    }

    async Task BreakBank()
    {
        // The clip must be chosen before Break, which sets the count to 0. A count just equal to
        // the second stage is not past it.
        var isPastSecondStage = Bank.GetStageDiamondList() is [_, _, var second, ..] && Bank.CurrentDiamondCount > second;
        var clip = Bank.IsFull() ? "break_3" : isPastSecondStage ? "break_2" : "break_1";
        if (Bank.Break() is not { } diamonds) return;

        using var block = UITouchController.Block(this);
        _isBroken = true;
        _tipsComp.Visible = false;
        _btnBuy.Enabled = false;
        ActivityEventDefine.ActivityEntryUpdate.SendEventMessage(Bank.ActivityName);
        await PlayBreakAni(clip, diamonds);
        CloseWindow();
    }

    async Task PlayBreakAni(string clip, RewardItem diamonds)
    {
        _pig?.PlaySkeletalClip(clip, isLoop: false);
        // Runs beside the clip: the blows fall at about 0.4, 0.8 and 1.42 seconds, before the
        // diamonds leave at 1.85.
        Start(PlayBlows);
        await Clock.Game.Delay(DiamondsLeave, this);
        Work.Start(() => RewardHelperNew.DisplayReward(diamonds, _graphReward), nameof(PiggyBankWindow));
        // Waits out the rest of the clip: one of 3 seconds leaves 1.15. Without a pig, or with a
        // shorter clip, Max makes it 0.
        await Clock.Game.Delay(Math.Max(0, (_pig?.GetAnimationTime(clip) ?? 0) - DiamondsLeave), this);
    }

    async Task PlayBlows()
    {
        foreach (var (index, wait) in Blows.Index())
        {
            await Clock.Game.Delay(wait, this);
            SEManager.Instance.Play(index < Blows.Length - 1 ? SoundEffect.PiggyBankKnock : SoundEffect.PiggyBankBreak);
        }
    }
}
