/*
 * Runs the shared course of a window that gives out random cards. OnFirstShown starts
 * StartRandomReward, which draws and saves the cards, lets the derived class reveal them, and then
 * offers the buttons. Replace shows an ad and, once it is rewarded, runs the same course again;
 * collect plays the farewell and ends in Finish. WindowStatus guards all input: both buttons work
 * in WaitCollect alone, and the touch pad speeds things up in ShowCard. Derived classes supply the
 * draw and the animations and must leave the saving to Draw.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Shop.CardWindows;

/// <summary>
/// This base sets None, WaitCollect and Collect; the three in between belong to a derived window
/// whose reveal has a box to open.
/// </summary>
public enum WindowStatus { None = 0, ShowGiftBox = 1, WaitOpenGiftBox = 2, ShowCard = 3, WaitCollect = 4, Collect = 5 }

/// <summary>
/// Draws cards, shows them, and lets the player collect them or draw again for an ad. The cards that it shows are
/// always the player's already, and on the disk.
/// </summary>
public abstract class RandomlyObtainedCardWindowBase : UIWindowView, IClosableWindow
{
    public const int ReplaceMaxTimes = 3;

    const float BeforeReveal = 0.2f;
    const float ButtonFadeTime = 0.2f;
    const float PaleAlpha = 0.4f;
    const float FastTimeScale = 2;
    const float UntilSlowAgain = 0.5f;
    const float FlashTime = 0.5f;
    const float CollectTime = 1;

    [Child("CompPanel/BtnReplace")] protected readonly Button BtnReplace = null!;
    [Child("CompPanel/BtnReplace/title")] protected readonly Text TextTitleReplaceButton = null!;
    [Child("CompPanel/BtnReplace/TextLeft")] protected readonly Text TextLeftReplaceButton = null!;
    [Child("CompPanel/BtnCollect")] protected readonly Button BtnCollect = null!;
    [Child("CompPanel/BtnTouchPad")] protected readonly Button BtnTouchPad = null!;
    [Child("CompPanel/CompTitle/TextTitle")] readonly Text _textTitle = null!;
    [Child] readonly Transition _replace = null!;
    [Child] readonly Transition _collect = null!;

    RandomlyObtainedCardWindowData _windowData = null!;

    public WindowStatus WindowStatus { get; protected set; }

    /// <summary>
    /// Falls when an ad has been rewarded, so with the first draw a window makes at most 4 draws.
    /// </summary>
    public int ReplaceRemainingTimes { get; private set; } = ReplaceMaxTimes;

    /// <summary>Speed of the reveal, 1 or 2.</summary>
    public float TimeScale { get; private set; } = 1;

    /// <summary>What the latest draw has given.</summary>
    public IReadOnlyList<CardEntry> RewardCardEntries { get; private set; } = [];

    protected ConsumablesEntry ConsumablesEntry { get; private set; } = null!;

    protected virtual AdPlacement AdPlacement => AdPlacement.RewardedVideRandomCardReplace;

    protected static CardConfig CardConfig => GameConfig.Current.Get<CardConfig>();

    public override Task Initialize<T>(T data)
    {
        // Comes before InitUI because derived classes read ConsumablesEntry there. Data of another
        // type ends in an exception.
        InitData(DataAs<RandomlyObtainedCardWindowData>(data) ?? throw new ArgumentNullException(nameof(data)));
        UISystem.ChangeModalLayerAlpha(0);   // it has a ground of its own
        return InitUI();
    }

    void InitData(RandomlyObtainedCardWindowData windowData)
    {
        _windowData = windowData;
        ConsumablesEntry = GameConfig.Current.Get<ConsumablesConfig>().QueryById(windowData.EntryId)
            ?? throw new ArgumentException($"{windowData.EntryId} is nothing that can be opened");
        Listen<AdsEventDefine.AdLoadedCompleted>(_ =>
        {
            // The button may still be fading in towards its pale value; without stopping that, the
            // tween would overwrite the full alpha set next.
            Game.Current.Tweens.Kill(BtnReplace);
            SetReplaceButtonDisplay();
        });
    }

    protected virtual Task InitUI()
    {
        _textTitle.Value = ConsumablesEntry.NameText ?? "";
        BtnReplace.Click.Add(OnReplaceButtonClick);
        BtnCollect.Click.Add(OnCollectButtonClick);
        BtnTouchPad.Click.Add(OnTouchPadButtonClick);
        return Task.CompletedTask;
    }

    protected override void OnFirstShown() => Start(StartRandomReward);

    protected override void OnDispose()
    {
        // Undoes the change made in Initialize, so that windows shown later have their dark ground
        // again.
        UISystem.RestoreModalLayerAlpha();
        base.OnDispose();
    }

    /// <summary>Only chooses; it books nothing.</summary>
    protected abstract List<CardEntry> GetReward();

    /// <summary>Another draw can bring something else.</summary>
    protected virtual bool HasAlternative => true;

    /// <summary>Takes the last draw out of sight.</summary>
    protected abstract void ResetShow();

    protected abstract Task Reveal();

    protected abstract void PlayCollectAnimation();

    protected virtual void OnTimeScaleChanged() { }

    /// <summary>The window closes, the cards are collected.</summary>
    protected virtual void OnCollected() { }

    async Task StartRandomReward()
    {
        HideButtons();
        ResetShow();
        // Saved before anything is shown: if the game ends during the reveal, the player keeps the
        // cards.
        Draw();
        // With nothing to show, the window closes at once, and the callbacks still run as they do
        // after collecting.
        if (RewardCardEntries.Count == 0)
        {
            Finish();
            return;
        }
        await Clock.Game.Delay(BeforeReveal, this);
        await Reveal();
        await PlayShowButtonAnimation();
        // Set once the buttons have faded in, so clicks before that have no effect.
        WindowStatus = WindowStatus.WaitCollect;
        await Clock.Game.Delay(UntilSlowAgain, this);
        // A click on either button during the delay has already set the speed back and changed the
        // status, so nothing is left to do here.
        if (WindowStatus == WindowStatus.WaitCollect) SetTimeScale(1);
    }

    /// <summary>The old cards go, the new ones come and the reservation ends in one write.</summary>
    void Draw()
    {
        var inventory = GameSave.Current.Get<PersistenceProfile>();
        // On the first draw the list is empty and nothing is taken back. On a replacement the old
        // cards leave the profile before the new ones are chosen.
        foreach (var card in RewardCardEntries) inventory.TakeBackCard(card.Id);
        // The property keeps the old cards until the draw returns, and GetReward may read it to
        // avoid them; clearing it earlier would break that.
        RewardCardEntries = RandomUtils.DrawAnother(RewardCardEntries, GetReward, card => card.Id);
        foreach (var card in RewardCardEntries) inventory.GetCard(card.Id, 1, false);
        // Must come before the store, so that whatever the callback changes in the save is written
        // together with the cards.
        _windowData.OnRandomCard?.Invoke();
        GameSave.StoreCacheFile(true);
    }

    void HideButtons()
    {
        SetTimeScale(1);
        BtnReplace.Visible = false;
        BtnCollect.Visible = false;
    }

    async Task PlayShowButtonAnimation()
    {
        // The tween knows nothing of TimeScale, so the time is shortened here: 0.2 seconds become
        // 0.1 at double speed.
        var seconds = ButtonFadeTime / TimeScale;
        if (ReplaceRemainingTimes > 0 && HasAlternative)
        {
            SetReplaceButtonDisplay();
            // The alpha just set by SetReplaceButtonDisplay is the goal of the fade, 1 or 0.4. It
            // is read before FadeIn sets the button to 0.
            FadeIn(BtnReplace, BtnReplace.Alpha, seconds);
        }
        else BtnCollect.X = (BtnCollect.Parent!.Width - BtnCollect.Width) / 2;
        // Without a replace button beside it, the collect button has been moved to the middle of
        // its parent.
        FadeIn(BtnCollect, 1, seconds);
        await Clock.Game.Delay(seconds, this);
    }

    static void FadeIn(Button button, float alpha, float seconds)
    {
        button.Visible = true;
        button.Alpha = 0;
        Tween.Value(0f, alpha, seconds, value => button.Alpha = value).SetTarget(button);
    }

    void SetReplaceButtonDisplay()
    {
        // Called again when an ad finishes loading, so a pale "loading" button becomes usable
        // while the player looks at it.
        var isReady = AdsProvider.Instance.IsRewardedAdReady(AdPlacement);
        TextLeftReplaceButton.Value = $"{ReplaceRemainingTimes} Left";
        TextTitleReplaceButton.Value = StringUtils.GetLocalizedString(isReady ? "SHOP_LUCKY_BOX_BUTTON_REPLACE_1" : "LOADING") ?? "";
        BtnReplace.Alpha = isReady ? 1 : PaleAlpha;
        BtnReplace.Touchable = isReady;
    }

    void OnReplaceButtonClick()
    {
        if (WindowStatus != WindowStatus.WaitCollect) return;
        SetTimeScale(1);
        BtnReplace.Alpha = PaleAlpha;
        // Leaving WaitCollect blocks both buttons while the ad runs; OnAdSkip brings the status
        // back, a reward leads on to the next draw.
        WindowStatus = WindowStatus.None;
        AdsProvider.Instance.ShowRewardedAd(AdPlacement, () => Start(PlayAgainAnimation), OnAdSkip);
    }

    void OnAdSkip()
    {
        WindowStatus = WindowStatus.WaitCollect;
        SetReplaceButtonDisplay();
    }

    async Task PlayAgainAnimation()
    {
        // Counted here and not at the click, so an ad that was skipped costs no attempt.
        ReplaceRemainingTimes--;
        _replace.Play();
        // Touches are held off during the flash, and the block ends before the new draw so that
        // its reveal can be tapped.
        using (UITouchController.Block(this)) await Clock.Game.Delay(FlashTime, this);
        await StartRandomReward();
    }

    void OnCollectButtonClick()
    {
        if (WindowStatus != WindowStatus.WaitCollect) return;
        // Also sets the speed back to 1, so the collecting always runs at its normal pace.
        HideButtons();
        WindowStatus = WindowStatus.Collect;
        Start(async () =>
        {
            _collect.Play();
            PlayCollectAnimation();
            using (UITouchController.Block(this)) await Clock.Game.Delay(CollectTime, this);
            Finish();
        });
    }

    void Finish()
    {
        // The window closes first, then its opener is told, and last the derived class.
        Close();
        _windowData.OnClose?.Invoke();
        OnCollected();
    }

    protected virtual void OnTouchPadButtonClick()
    {
        // In other statuses the tap does nothing here; a derived window can add its own meaning,
        // such as opening a box.
        if (WindowStatus == WindowStatus.ShowCard) SetTimeScale(FastTimeScale);
    }

    /// <summary>The back key does what the next tap would.</summary>
    public void CloseWindow()
    {
        if (WindowStatus == WindowStatus.WaitCollect) OnCollectButtonClick();
        else OnTouchPadButtonClick();
    }

    void SetTimeScale(float timeScale)
    {
        // Repeated calls with the same speed stop here, so HideButtons may set 1 each time without
        // touching the animations.
        if (timeScale == TimeScale) return;
        Log.Info($"{GetType().Name} SetTimeScale timeScale = {timeScale}");
        TimeScale = timeScale;
        OnTimeScaleChanged();
    }

    /// <param name="time">Seconds at speed 1.</param>
    protected async Task WaitTime(float time)
    {
        // Adds up scaled frame times, so a change of speed counts from the next frame on, even in
        // the middle of a wait. At speed 2 and 0.1 seconds a frame, 0.9 is passed after 5 frames;
        // a time of 0 returns without waiting.
        for (var elapsed = 0f; elapsed < time; elapsed += Clock.Game.Delta * TimeScale) await Clock.Game.NextFrame(this);
    }
}
