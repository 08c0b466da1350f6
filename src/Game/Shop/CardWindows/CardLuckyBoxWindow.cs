/*
 * Plays the opening of a box with several cards, on top of the drawing, saving and collecting that
 * the base class does. InitUI loads the box and creates the card items once; a replacement draw
 * reuses them after ResetShow. The base calls Reveal, which drops the box, waits for the tap,
 * opens it and sends out the cards. WindowStatus links the tap to the waiting animation: the
 * handler changes it, and the wait ends on the next check. Steps after the tap follow TimeScale,
 * so a further tap speeds them up.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Shop.CardWindows;

/// <summary>A box drops in and waits for a tap; then its cards shoot out, one after the other.</summary>
public sealed class CardLuckyBoxWindow : RandomlyObtainedCardWindowBase
{
    const string BoxPath = "Assets/Game/Shop/Prefabs/CardLuckyBox.prefab";
    const float BoxScale = 90;
    const int Columns = 3;
    const float ColumnStep = 320;
    const float DropTime = 0.6f;
    const float UntilIdle = 0.5f;
    const float IdleUntilHint = 2;
    const float OpenSoundDelay = 0.4f;
    const float OpenTime = 0.9f;
    const float BeforeCard = 0.15f;
    const float AfterCard = 0.75f;
    const float BetweenCollects = 0.08f;

    [Child("CompPanel/GraphGift")] readonly Graph _graphGift = null!;
    [Child("CompPanel/TextTapToOpen")] readonly Text _textTapToOpen = null!;
    [Child("CompPanel/CompCardPanel")] readonly UIComponent _compCardPanel = null!;
    [Child("CompPanel/CompCardPanel/GraphCardSource")] readonly Graph _graphCardSource = null!;
    [Child("CompPanel/CompCardPanel/Mask")] readonly Graph _graphCardMask = null!;

    readonly List<CompCardLuckyBoxItem> _cardItems = [];
    SkeletalAnimator _giftBoxAnimator = null!;

    /// <summary>
    /// Fixes both the number of card items made in InitUI and the most cards that GetReward
    /// returns, so each drawn card finds an item at its index.
    /// </summary>
    int CardCount => ConsumablesEntry.EffectParam;

    protected override AdPlacement AdPlacement => AdPlacement.RewardedVideoGiftBoxReplace;

    protected override async Task InitUI()
    {
        // The base sets the title and the click handlers first; the box and the cards are loaded
        // after that.
        await base.InitUI();
        var box = await UiToolkitUtils.CreateObjectToGraph(BoxPath, _graphGift, BoxScale)
            ?? throw new InvalidOperationException($"There is no {BoxPath}");
        _giftBoxAnimator = box.GetInChildren<SkeletalAnimator>()!;
        for (var i = 0; i < CardCount; i++)
        {
            var item = (CompCardLuckyBoxItem)Game.Current.Packages.Create("CardLuckyBoxWindowPackage", nameof(CompCardLuckyBoxItem))!;
            _cardItems.Add(_compCardPanel.Add(item));
            await item.Initialize();
        }
    }

    /// <summary>
    /// Draws once per place and drops the nulls, so the result can be shorter than CardCount. If it
    /// is empty, the base closes the window without a reveal.
    /// </summary>
    protected override List<CardEntry> GetReward() =>
        [.. Enumerable.Range(0, CardCount).Select(_ => CardConfig.RandomSkillEntry(true, null)).OfType<CardEntry>()];

    protected override void ResetShow()
    {
        _graphGift.Visible = false;
        _cardItems.ForEach(item => item.Reset());
    }

    protected override async Task Reveal()
    {
        await PlayGiftBoxShowAnimation();
        await PlayGiftBoxOpenAnimation();
        await PlayCardAnimation();
    }

    /// <summary>Ends when the box has been tapped.</summary>
    async Task PlayGiftBoxShowAnimation()
    {
        WindowStatus = WindowStatus.ShowGiftBox;
        _giftBoxAnimator.PlaySkeletalClip("in", isLoop: false);
        await Clock.Game.NextFrame(this);   // until then it stands as its last clip has left it
        _graphGift.Visible = true;
        await Clock.Game.Delay(DropTime, this);
        // Must be set before the next two calls: the idle animation gives up in any other status,
        // and the wait below would end at once.
        WindowStatus = WindowStatus.WaitOpenGiftBox;
        Start(PlayGiftBoxIdleAnimation);
        await Clock.Game.Until(() => WindowStatus != WindowStatus.WaitOpenGiftBox, this);
    }

    /// <summary>
    /// Runs beside the wait for the tap, which can come during either delay, so the status is
    /// checked again after each. The hint appears 2.5 seconds after the box has landed, 0.5 until
    /// the idle clip and 2 more.
    /// </summary>
    async Task PlayGiftBoxIdleAnimation()
    {
        await Clock.Game.Delay(UntilIdle, this);
        if (WindowStatus != WindowStatus.WaitOpenGiftBox) return;
        _giftBoxAnimator.PlaySkeletalClip("idle", isLoop: true);
        await Clock.Game.Delay(IdleUntilHint, this);
        _textTapToOpen.Visible = WindowStatus == WindowStatus.WaitOpenGiftBox;
    }

    Task PlayGiftBoxOpenAnimation()
    {
        _giftBoxAnimator.PlaySkeletalClip("work1", isLoop: false, TimeScale);
        SEManager.Instance.Play(SoundEffect.OpenGiftBox, delay: OpenSoundDelay);
        // Runs on its own so that the particles burst in the middle of the opening, while the
        // method's own wait covers the whole of it. Both waits follow the speed: at 2, the burst
        // comes after 0.2 seconds.
        Start(async () =>
        {
            await WaitTime(OpenSoundDelay);
            _graphGift.Shown!.Target!.GetAll<Particles>().ForEach(burst => burst.Play());
        });
        return WaitTime(OpenTime);
    }

    async Task PlayCardAnimation()
    {
        foreach (var (index, card) in RewardCardEntries.Index())
        {
            var item = _cardItems[index];
            _giftBoxAnimator.PlaySkeletalClip("work2", isLoop: false, TimeScale);
            await WaitTime(BeforeCard);
            // The flight is not awaited, so a card may still be moving when the next one leaves,
            // 0.9 seconds later at speed 1. Half the width is taken off so that the card is
            // centred on the source.
            Start(() => item.Show(card, _graphCardSource.Position - new Vector2(item.Width / 2, 0), GetCardItemTargetPos(index)));
            await WaitTime(AfterCard);
        }
    }

    /// <summary>
    /// Places the cards in rows of three around the middle of the panel. With 6 cards, index 5
    /// gives row 1 and column 2: x is one step of 320 right of the centred place, y is 1 * 500 +
    /// 300 = 800.
    /// </summary>
    Vector2 GetCardItemTargetPos(int index)
    {
        var (row, column) = Math.DivRem(index, Columns);
        var x = (_compCardPanel.Width - _cardItems[index].Width) / 2 + (column - 1) * ColumnStep;
        return new(x, CardCount switch { <= 3 => 550, <= 6 => row * 500 + 300, _ => row * 450 + 100 });
    }

    /// <summary>The tap that opens the box does not speed it up yet.</summary>
    protected override void OnTouchPadButtonClick()
    {
        // The base must run first, while the status is still WaitOpenGiftBox. After the change to
        // ShowCard below, it would take this same tap as a wish for double speed.
        base.OnTouchPadButtonClick();
        if (WindowStatus != WindowStatus.WaitOpenGiftBox) return;
        _textTapToOpen.Visible = false;
        WindowStatus = WindowStatus.ShowCard;
    }

    /// <summary>
    /// Reaches what is already playing; clips started later get TimeScale as an argument.
    /// </summary>
    protected override void OnTimeScaleChanged()
    {
        _cardItems.ForEach(item => item.SetTimeScale(TimeScale));
        _giftBoxAnimator.SetTimeScale(TimeScale);
    }

    protected override void PlayCollectAnimation()
    {
        // Without this the mask would cut off the cards as they fly out of the panel. It is not
        // put back, since the window closes after collecting.
        _compCardPanel.Mask = null;
        _graphCardMask.Visible = false;
        // Items without a card were hidden by Reset and are passed over. The others leave 0.08
        // seconds apart, so the third waits 0.16.
        foreach (var (index, item) in _cardItems.Index())
            if (item.Visible) item.PlayCollectAnimation(index * BetweenCollects);
    }

    protected override void OnCollected() => UISystemEventDefine.CloseCardLuckyBoxWindow.SendEventMessage();
}
