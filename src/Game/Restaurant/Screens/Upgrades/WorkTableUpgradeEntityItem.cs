/*
 * Runs one row of the upgrade list, from the price through the waiting time to the finished look.
 * SetData binds an item, and RefreshUI builds the row from its lock and upgrade status and starts
 * the countdown if an upgrade is running. A paid upgrade is either done at once, and the row plays
 * its finish, or it counts down until UpdateTime calls the finish handler. UpgradeCostButton below
 * lays out the gold and diamond prices. Rows are used again for other items, which is what isReset
 * is for.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>A row of the upgrade list: what the next upgrade of an item brings and costs, or how long it still takes.</summary>
public sealed class WorkTableUpgradeEntityItem : AbstractUIComponent
{
    const string Reason = nameof(WorkTableUpgradeWindow);
    const string FinishEffect = "Assets/Game/Effect/Prefab/Effect_UI_WorktableUpgradeFinish.prefab";
    const float FinishEffectScale = 80;

    [Child] readonly Controller _lockStatus = null!;
    [Child] readonly Controller _upgradeStatus = null!;
    [Child] readonly Graph _graphUpgradeFinishEffect = null!;
    [Child] readonly Loader _loaderIcon = null!;
    [Child] readonly Loader _loaderIcon2 = null!;
    [Child] readonly List _listStar = null!;
    [Child] readonly UIObject _compRecommendedTips = null!;
    [Child] readonly List _listAttribute = null!;
    [Child] readonly Text _textLockTips = null!;
    [Child] readonly UIObject _compUpgradeTime = null!;
    [Child("CompUpgradeTime/TextUpgradeTime")] readonly Text _textUpgradeTime = null!;
    [Child] readonly UpgradeCostButton _btnUpgrade = null!;
    [Child] readonly Button _btnCompleteImmediately = null!;
    [Child("BtnCompleteImmediately/TextCompleteImmediatelyCost")] readonly Text _textCompleteImmediatelyCost = null!;
    [Child] readonly Transition _upgrade = null!;

    Action? _onUpgradeHandler;
    Action? _onUpgradeFinishHandler;
    int _regionId;
    /// <summary>
    /// Runs while an upgrade is counting down. RefreshUI kills the old one before it may start
    /// another, so that two do not tick at once.
    /// </summary>
    Tween? _upgradeTimer;

    public WorkTableUpgradeItemData ItemData { get; private set; } = null!;

    static ConsumablesProfile Purse => GameSave.Current.Get<ConsumablesProfile>();

    RestaurantProfile.UpgradableEntityEntry Record => ItemData.UpgradableEntityEntry;

    bool IsUnlocked => ItemData.CurrentLockStatus == LockStatus.UnLock;

    /// <summary>
    /// Depends on the time left, so it can change from one read to the next. Read it once when the
    /// same amount is to be checked and paid.
    /// </summary>
    int CompleteImmediatelyCost => UpgradePrice.InDiamonds(
        Record.GetUpdateLeftTime().TotalSeconds, GameConfig.Current.Get<RestaurantConfig>().GetTimeExchangeRateByRegionId(_regionId));

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _btnUpgrade.Click.Add(OnUpgradeButtonClick);
        _btnCompleteImmediately.Click.Add(OnCompleteImmediatelyButtonClick);
        // May arrive before SetData; RefreshCost copes with ItemData still being null.
        Listen<UserEventDefine.ConsumablesCountChanged>(_ => RefreshCost());
        Listen<GeneralEventDefine.WorkTableUpgradeFinished>(message =>
        {
            // The picture of a device can contain that of another one bound to it, so it is drawn
            // again when the bound one finishes. A row outside the list is passed over; SetData
            // draws it when it is used again.
            if (Parent != null && ItemData.UpgradableEntry is DeviceEntry device && device.GraphBindingId == message.EntryId) RefreshArt();
        });
    }

    /// <param name="upgradeAction">Called when an upgrade was paid for.</param>
    /// <param name="upgradeFinishAction">Called when its time is up.</param>
    public void SetHandler(Action upgradeAction, Action upgradeFinishAction) =>
        (_onUpgradeHandler, _onUpgradeFinishHandler) = (upgradeAction, upgradeFinishAction);

    public void SetData(WorkTableUpgradeItemData itemData, int regionId)
    {
        (ItemData, _regionId) = (itemData, regionId);
        _btnUpgrade.Spends = _btnCompleteImmediately.Spends = true;   // for another item, perhaps at the same price
        RefreshUI(isReset: true);
    }

    /// <param name="isReset">It has shown another item before.</param>
    public void RefreshUI(bool isReset)
    {
        _upgradeTimer?.Kill();
        // First renews the status that everything below reads, from the pages to the branches.
        ItemData.RefreshStatus();
        _lockStatus.Page = $"{ItemData.CurrentLockStatus}";
        _upgradeStatus.Page = $"{ItemData.CurrentUpgradeStatus}";
        _graphUpgradeFinishEffect.Visible = false;
        RefreshRecommend();
        var unlocking = GameConfig.Current.Get<LevelConfig>().QueryById(ItemData.UpgradableEntry.MinLevel)!;
        _textLockTips.Value =
            StringUtils.GetLocalizedString("UPGRADE_UNLOCK_DESCRIPTION", $"{unlocking.Region}-{unlocking.RegionLvl}") ?? "";
        // A locked row ends here, with its lock text set and no picture, price or timer.
        if (!IsUnlocked) return;
        RefreshArt();
        RefreshStars(isReset);
        RefreshAttributes(isReset);
        RefreshCost();
        // The time is up but the animation has not been played yet, so the clock is hidden.
        if (ItemData.CurrentUpgradeStatus == UpgradeStatus.WaitPlayUpgradeAnim) ShowTime(0);
        if (ItemData.CurrentUpgradeStatus != UpgradeStatus.Upgrading) return;
        // Ticks each second of real time without end; UpdateTime stops it. The field is set before
        // the first call below, because an upgrade whose time is already up must be able to kill
        // this very timer.
        _upgradeTimer = Tween.Wait(1).SetLoops(-1).OnLoop(UpdateTime).SetClock(Clock.Real).SetTarget(this);
        UpdateTime();
    }

    public void RefreshRecommend() => _compRecommendedTips.Visible = IsUnlocked && ItemData.IsRecommend;

    public bool IsNeedPlayUpgradeFinishedAnim() => ItemData.IsNeedPlayUpgradeAnimInUI;

    /// <summary>A star fills, the numbers jump and the item shows its new look.</summary>
    public async Task PlayUpgradeFinishAnimation()
    {
        using var block = UITouchController.Block(this);
        // Cleared first, so that the RefreshUI below can read the item as finished.
        Record.SetIsNeedPlayUpgradeAnimInUI(false);
        ((UIComponent)_listStar[Math.Max(ItemData.Level - 2, 0)]).Transition("Upgrade")!.Play();
        // Before RefreshUI, which gives the rows their next values and so forgets which of them
        // this upgrade has changed.
        foreach (var attribute in _listAttribute.Children.Cast<WorkTableUpgradeAttributeItem>()) attribute.PlayUpgradeAnimation();
        await Clock.Game.Delay(0.1f, this);
        RefreshUI(isReset: false);
        // Sent after the row itself is renewed; rows of devices bound to this item then redraw
        // their pictures.
        GeneralEventDefine.WorkTableUpgradeFinished.SendEventMessage(ItemData.Id);
        await UiToolkitUtils.CreateObjectToGraph(FinishEffect, _graphUpgradeFinishEffect, FinishEffectScale);   // a burst plays once
        _upgrade.Play();
        SEManager.Instance.Play(SoundEffect.UpgradeWorktable);
        await Clock.Game.Delay(0.5f, this);
    }

    void RefreshArt()
    {
        // Without a bound item there is one picture and the second loader stays empty. With one,
        // the binding type decides which loader gets the own picture and which the bound one;
        // other types use a single combined picture.
        var own = WorkTableArt.Of(_regionId, ItemData.Id);
        (_loaderIcon.Url, _loaderIcon2.Url) = ItemData.UpgradableEntry is not DeviceEntry { GraphBindingId: > 0 } device
            ? (own, "")
            : device.GraphBindingType switch
            {
                GraphBindingType.BeforeBindingIcon => (own, WorkTableArt.Of(_regionId, device.GraphBindingId)),
                GraphBindingType.AfterBindingIcon => (WorkTableArt.Of(_regionId, device.GraphBindingId), own),
                _ => (WorkTableArt.Combined(device), ""),
            };
    }

    /// <summary>One for each upgrade.</summary>
    void RefreshStars(bool isReset)
    {
        if (isReset) _listStar.ReturnAll();
        // An item with 4 levels has 3 stars. At displayed level 3 the tests 1 < 3 and 2 < 3 fill
        // two of them, and 3 < 3 leaves the last one open.
        for (var i = 0; i < Record.MaxLevel() - 1; i++)
        {
            // Without a reset the existing stars are reused, which needs the same item as before,
            // so that their number fits.
            var star = isReset ? _listStar.AddItem()! : (UIComponent)_listStar[i];
            star.Controller("Status")!.Page = i + 1 < ItemData.DisplayLevel ? "Complete" : "Incomplete";
        }
    }

    void RefreshAttributes(bool isReset)
    {
        if (isReset) _listAttribute.ReturnAll();
        var attributes = WorkTableUpgradeAttributeItem.Of(ItemData.UpgradableEntry);
        for (var i = 0; i < attributes.Count; i++)
        {
            // The number of attributes depends on the item and not on its level, so without a
            // reset the rows match one to one.
            var row = (WorkTableUpgradeAttributeItem)(isReset ? _listAttribute.AddItem()! : _listAttribute[i]);
            row.Initialize(attributes[i].Type, attributes[i].Values, ItemData);
        }
        // Three rows occur for a device when portions, cooking time and burn time all vary; they
        // are pushed together to fit.
        var isCrowded = attributes.Count >= 3;
        _listAttribute.Gap = new(0, isCrowded ? -14 : 16);
        _listAttribute.Y = isCrowded ? 45 : 39;
        _listAttribute.LayOut();
    }

    void RefreshCost()
    {
        // Any purse change comes here, also for locked, running or finished rows. Without this
        // test the full upgrade time would overwrite a running countdown.
        if (ItemData is not { CurrentLockStatus: LockStatus.UnLock, CurrentUpgradeStatus: UpgradeStatus.WaitUpgrade }) return;
        _btnUpgrade.ShowCost(ItemData.Cost.Gold, ItemData.Cost.Gems);
        ShowTime(Record.GetUpgradeSec());
    }

    void UpdateTime()
    {
        var left = Record.GetUpdateLeftTime().TotalSeconds;
        // Rounded up, so that 0.4 seconds left still shows 1 and the clock reaches 0 just when the
        // time is really over; a negative rest shows as 0.
        ShowTime(Math.Max(0, (long)Math.Ceiling(left)));
        UpgradePrice.Show(_textCompleteImmediatelyCost, SharedConsts.GemId, CompleteImmediatelyCost);
        if (left > 0) return;
        // Stopped before the handler is called, so that the end is not reported again with the
        // next tick.
        _upgradeTimer?.Kill();
        _onUpgradeFinishHandler?.Invoke();
    }

    /// <summary>The clock is only for what takes a time.</summary>
    void ShowTime(long seconds)
    {
        _compUpgradeTime.Visible = seconds > 0;
        _textUpgradeTime.Value = TimeKit.GetLeftTimeText(seconds, DateTimeFormat.Colon_NotShowHours);
    }

    void OnCompleteImmediatelyButtonClick()
    {
        // The time may have run out since the button was drawn; then there is nothing left to pay
        // for.
        if (!Record.IsUpgrading) return;
        // Fixed before SpeedUpOverTime, which changes the time left that the price is made from.
        var cost = CompleteImmediatelyCost;
        if (!Purse.IsEnough(SharedConsts.GemId, cost))
        {
            UIWindowHelper.OpenPurchaseDiamondWindow();
            return;
        }
        Record.SpeedUpOverTime();
        Pay(SharedConsts.GemId, cost, BoosterUsedLocation.WorkTableUpgradeCompleteImmediately);
        GameSave.StoreCacheFile(saveToCache: true);
        // Reports the end right away instead of at the next tick.
        UpdateTime();
    }

    void OnUpgradeButtonClick()
    {
        // Also reached as the callback of PurchaseCoinWindow, so all checks are made anew with the
        // purse as it is then.
        if (Record.IsUpgrading || Record.IsMaxLevel()) return;
        var (gold, gems) = ItemData.Cost;
        // Diamonds are checked before gold, so the coin window opens just for a player who has the
        // diamonds of the upgrade. It is asked for the difference: a price of 300 with 120 in the
        // purse gives 180.
        if (!Purse.IsEnough(SharedConsts.GemId, gems)) AskForDiamonds(gold, gems);
        else if (!Purse.IsEnough(SharedConsts.CoinId, gold))
            UIWindowHelper.Open(nameof(PurchaseCoinWindow), new PurchaseCoinWindowData(
                _regionId, gold - Purse.GetCount(SharedConsts.CoinId), gems, OnUpgradeButtonClick, OnUpgradeButtonClick));
        else Upgrade(gold, gems);
    }

    /// <summary>The store charges gold: it opens only for who can still pay for the upgrade then.</summary>
    static void AskForDiamonds(int gold, int gems)
    {
        if (GoldStore.CanBringDiamonds(gems, gold)) UIWindowHelper.OpenPurchaseDiamondWindow();
        else GoldStore.TellMissing(SharedConsts.GemId, gems);
    }

    void Upgrade(int gold, int gems)
    {
        Pay(SharedConsts.CoinId, gold, BoosterUsedLocation.WorkTableUpgrade);
        Pay(SharedConsts.GemId, gems, BoosterUsedLocation.WorkTableUpgrade);
        // True when the upgrade is complete at once; then the finish is played here. Otherwise the
        // refresh starts the countdown.
        var isDone = GameSave.Current.Get<RestaurantProfile>().UpdateRestaurantEntity(ItemData.Id);
        // Saved after payment and upgrade together, and before the handler runs.
        GameSave.StoreCacheFile(saveToCache: true);
        _onUpgradeHandler?.Invoke();
        if (isDone) Start(PlayUpgradeFinishAnimation);
        else RefreshUI(isReset: false);
    }

    void Pay(int currencyId, int amount, BoosterUsedLocation location)
    {
        // An upgrade can cost just one currency; a zero amount neither touches the purse nor
        // reports a spending, and nor does a payment that the purse declines.
        if (amount > 0 && Purse.UseConsumable(currencyId, Reason, amount, location))
            UserEventDefine.VirtualCurrencySpent.SendEventMessage(currencyId, amount, Reason, ItemData.Id, 1);
    }
}

/// <summary>Shows a price in gold, in diamonds or in both, each behind its icon.</summary>
public sealed class UpgradeCostButton : KitButton
{
    /// <summary>Of the numbers; with their icons they stand in the middle of the button.</summary>
    const float Middle = 215;

    const float BetweenCosts = 75, IconGap = 6;

    [Child] readonly Controller _costType = null!;
    [Child] readonly Text _textGoldCost = null!;
    [Child] readonly Text _textDiamondCost = null!;
    [Child] readonly Image _imageGold = null!;
    [Child] readonly Image _imageDiamond = null!;

    public void ShowCost(int gold, int gems)
    {
        var isBoth = gold > 0 && gems > 0;
        // A price of 0 in both counts as gold, so the button shows 0 gold.
        _costType.Page = isBoth ? "GoldAndDiamond" : gems < 1 ? "Gold" : "Diamond";
        UpgradePrice.Show(_textGoldCost, SharedConsts.CoinId, gold);
        UpgradePrice.Show(_textDiamondCost, SharedConsts.GemId, gems);
        // The widths are read after the texts are set, as they depend on the new numbers.
        var diamondShift = isBoth ? _textGoldCost.TextWidth + BetweenCosts : 0;
        var width = gems < 1 ? _textGoldCost.TextWidth : diamondShift + _textDiamondCost.TextWidth;
        // Centres the numbers on Middle. With gold 80 wide and diamonds 40 wide the shift is 155
        // and the width 195, so gold starts at 117.5 and diamonds at 272.5. With diamonds alone
        // the shift is 0 and they start at 195.
        _textGoldCost.X = Middle - width / 2;
        _textDiamondCost.X = _textGoldCost.X + diamondShift;
        // Each icon hangs to the left of its number, so the numbers have to be placed first.
        _imageGold.X = _textGoldCost.X - _imageGold.Width - IconGap;
        _imageDiamond.X = _textDiamondCost.X - _imageDiamond.Width - IconGap;
    }
}
