/*
 * Lets the player rescue a lost level or confirm giving one up, on two panes of which SwitchNode
 * shows one at a time: the prop offer and the card at stake. A lost level starts with the offer;
 * with GiveUp the card comes at once and the offer is not filled. UseProp and OnWatchAd both end
 * in UseConsumables, which sets _useProp and closes. CloseWindow reads that flag to decide whether
 * to run the callback that gives the level up.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <param name="LevelResult">Why the level is lost; <see cref="LevelResult.GiveUp"/> only asks before quitting.</param>
/// <param name="Callback">Gives the level up.</param>
public sealed record GameFailReasonWindowData(LevelResult LevelResult, Action? Callback);

/// <summary>Offers to go on with a lost level, for a prop, diamonds or an ad, and shows the card that giving up would cost.</summary>
public sealed class GameFailReasonWindow : UIWindowView, IClosableWindow
{
    const int ExtraTime = 11020031, ExtraCustomers = 11020041, OneMoreChance = 11020051;
    const AdPlacement Placement = AdPlacement.RewardedVideoFailUseProp;
    const string Reason = nameof(GameFailReasonWindow), AdReason = Reason + "_AD";
    const string ShieldEffect = "Assets/Game/Effect/Prefab/GameWin/Effect_BoosterShieldBottom2.prefab";

    [Child("Root/CompBg/Difficulty")] readonly Controller _difficulty = null!;
    [Child("Root/CompBg/ImgBg2")] readonly Loader _imgBg2 = null!;
    [Child("Root/CompBg/ImgBg3")] readonly Loader _imgBg3 = null!;
    [Child("Root/BtnClose")] readonly Button _btnClose = null!;
    [Child("Root/PropNode")] readonly UIComponent _propNode = null!;
    [Child("Root/PropNode/ButtonState")] readonly Controller _buttonState = null!;
    [Child("Root/PropNode/TextValue")] readonly Text _textValue = null!;
    [Child("Root/PropNode/LoaderCountBg")] readonly Loader _loaderCountBg = null!;
    [Child("Root/PropNode/TextCount")] readonly Text _textCount = null!;
    [Child("Root/PropNode/LoaderProp")] readonly Loader _loaderProp = null!;
    [Child("Root/PropNode/BtnWatchAd")] readonly Button _btnWatchAd = null!;
    [Child("Root/PropNode/BtnUse")] readonly Button _btnUse = null!;
    [Child("Root/PropNode/BtnUse/status")] readonly Controller _useStatus = null!;
    [Child("Root/PropNode/BtnUse/TextCost")] readonly RichText _textCost = null!;
    [Child("Root/PropNode/BtnDiamondHud")] readonly HudItemBase _btnDiamondHud = null!;
    [Child("Root/CardNode")] readonly UIComponent _cardNode = null!;
    [Child("Root/CardNode/Type")] readonly Controller _cardType = null!;
    [Child("Root/CardNode/LoaderProp")] readonly Loader _loaderLostCard = null!;
    [Child("Root/CardNode/LoaderProp2")] readonly Loader _loaderShieldedCard = null!;
    [Child("Root/CardNode/GraphBoosterShieldBottomEffect")] readonly Graph _graphShieldEffect = null!;
    [Child("Root/CardNode/BtnYes")] readonly Button _btnYes = null!;
    [Child("Root/CardNode/BtnNo")] readonly Button _btnNo = null!;

    GameFailReasonWindowData _windowData = null!;
    StatusType _statusType;
    /// <summary>
    /// Set once a prop is sure to be spent. It keeps CloseWindow from running the callback and
    /// stops ShowStock from answering stock changes.
    /// </summary>
    bool _useProp;
    /// <summary>
    /// Turns true with the first look at the card and never back, so returning to the offer does
    /// not bring the warning a second time.
    /// </summary>
    bool _showedLostCard;

    public enum StatusType { UseProp, LostCard }

    static ConsumablesProfile Purse => GameSave.Current.Get<ConsumablesProfile>();

    bool IsGiveUp => _windowData.LevelResult == LevelResult.GiveUp;

    /// <summary>
    /// Results other than the two limits, such as Burned or ThrowAway, are answered with the same
    /// prop.
    /// </summary>
    int PropId => _windowData.LevelResult switch
    {
        LevelResult.TimeOverFail => ExtraTime,
        LevelResult.CustomerOverFail => ExtraCustomers,
        _ => OneMoreChance,
    };

    ConsumablesEntry Prop => GameConfig.Current.Get<ConsumablesConfig>().QueryById(PropId)!;

    /// <summary>
    /// Read from the purse anew each time, so the answer can change as soon as a prop is added or
    /// spent.
    /// </summary>
    bool NeedBuy => Purse.GetCount(PropId) < 1;

    public override async Task Initialize<T>(T data)
    {
        // Has to come first: IsGiveUp and PropId read it, and Prop and NeedBuy depend on PropId.
        _windowData = DataAs<GameFailReasonWindowData>(data)!;
        _difficulty.Index = LevelInfo.Current.Diff;
        await InitCardNode();
        if (!IsGiveUp) InitPropNode();
        SwitchNode(IsGiveUp ? StatusType.LostCard : StatusType.UseProp);
        _btnClose.Click.Add(OnCloseButtonClick);
    }

    /// <summary>It comes over a kitchen where the player still taps, so he begins to read only when it rests.</summary>
    public override void OnShown()
    {
        base.OnShown();
        _btnUse.Spends = _btnWatchAd.Spends = true;
    }

    /// <summary>The back key does what the close button does, so that it never answers "yes" to quitting.</summary>
    void IClosableWindow.CloseWindow()
    {
        // Calls through IClosableWindow land here, while calls on the class itself reach the
        // public CloseWindow, which does give the level up.
        if (_btnClose.IsRead) OnCloseButtonClick();
        else _btnClose.TellToWait();
    }

    /// <summary>Gives the level up, unless a prop was used.</summary>
    public void CloseWindow()
    {
        if (IsClose) return;
        if (!IsGiveUp) LevelInfo.Current.GameResult = GameResult.Failed;   // a later result replaces it
        Close();
        // With GiveUp the yes button leads here, while no and close call Close directly, so the
        // callback is not run.
        if (!_useProp) _windowData.Callback?.Invoke();
    }

    async Task InitCardNode()
    {
        var cards = GameSave.Current.Get<PersistenceProfile>();
        var card = cards.GetCurSelectCards().FirstOrDefault();
        var isStaked = GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel;
        // A used shield counts before the rest; without one, a player past the novice levels sees
        // the loss and a novice sees the training page.
        _cardType.Page = cards.IsUsedBoosterShield ? "BoosterShield" : isStaked ? "LostCard" : "Training";
        (cards.IsUsedBoosterShield ? _loaderShieldedCard : _loaderLostCard).Url = card?.IconUrl ?? "";
        if (cards.IsUsedBoosterShield) await UiToolkitUtils.CreateObjectToGraph(ShieldEffect, _graphShieldEffect);
        _btnYes.Click.Add(CloseWindow);
        _btnNo.Click.Add(() =>
        {
            if (IsGiveUp) Close();
            else SwitchNode(StatusType.UseProp);
        });
    }

    void InitPropNode()
    {
        var ground = CompTopContent.HudGround(LevelInfo.Current.Diff);
        _btnDiamondHud.Initialize(HudItemType.Diamond);
        _btnDiamondHud.SetBg(ground);
        _loaderCountBg.Url = ground;
        _loaderProp.Url = Prop.IconUrl;
        _textValue.Value = PropId switch
        {
            ExtraTime => StringUtils.GetLocalizedString("LEVEL_FAILED_EXTRA_TIME", Prop.EffectParam),
            ExtraCustomers => StringUtils.GetLocalizedString("LEVEL_FAILED_EXTRA_CUSTOMER", Prop.EffectParam),
            _ => Prop.Describe,
        } ?? "";
        _btnWatchAd.Click.Add(OnWatchAd);
        _btnUse.Click.Add(UseProp);
        InitButtonState();
        ShowStock();
        // An ad may finish loading while the window is open; the ad button can then appear without
        // reopening it.
        Listen<AdsEventDefine.AdLoadedCompleted>(_ => InitButtonState());
        Listen<UserEventDefine.ConsumablesCountChanged>(_ => { if (!_useProp) ShowStock(); });
    }

    void ShowStock()
    {
        _textCount.Value = $"{Purse.GetCount(PropId)}";
        _textCount.Visible = !NeedBuy;
        _loaderCountBg.Visible = !NeedBuy;
        _useStatus.Page = NeedBuy ? "Buy" : "Use";
        TextFieldUitls.SetEnoughStyleText(_textCost, SharedConsts.GemId, Prop.Price, "BUTTON_PLAY_ON");
    }

    /// <summary>
    /// The ad button needs both: the profile still allows an ad at this placement, and one is ready
    /// to show.
    /// </summary>
    void InitButtonState() => _buttonState.Page =
        GameSave.Current.Get<AdProfile>().CanShowAdsByLocation(Placement) && AdsProvider.Instance.IsRewardedAdReady(Placement)
            ? "AdAndProps"
            : "Props";

    void SwitchNode(StatusType status)
    {
        var isOffer = status == StatusType.UseProp;
        _statusType = status;
        _showedLostCard |= !isOffer;
        _propNode.Visible = isOffer;
        _imgBg2.Visible = isOffer;
        _cardNode.Visible = !isOffer;
        _imgBg3.Visible = !isOffer;
        _btnClose.Spends = _showedLostCard && !IsGiveUp;   // whoever has seen what it costs gives up with it
    }

    void OnCloseButtonClick()
    {
        // After a lost level, the first close on the offer shows the card, the no button leads
        // back to the offer, and the next close gives up. With NoviceLevel 0 the first close gives
        // up at once.
        if (IsGiveUp) Close();
        else if (_statusType == StatusType.UseProp && !_showedLostCard && GameSave.Current.Get<GuideProfile>().NoviceLevel != 0)
            SwitchNode(StatusType.LostCard);
        else CloseWindow();
    }

    void UseProp()
    {
        // Stock in hand is used before gems. With none, the price is charged first; if that fails,
        // no prop is added and the purchase window opens. If it succeeds, one prop is added and
        // spent at once, so the purchase does not raise the stock.
        if (!NeedBuy) UseConsumables(withAd: false);
        else if (!Purse.UseConsumable(SharedConsts.GemId, Reason, Prop.Price, BoosterUsedLocation.GameFailReason))
            UIWindowHelper.OpenPurchaseDiamondWindow(_btnDiamondHud);
        else
        {
            _useProp = true;   // the prop that passes through the purse is not shown as stock
            Purse.AddConsumable(PropId, Reason, 1);
            UseConsumables(withAd: false);
            UserEventDefine.VirtualCurrencySpent.SendEventMessage(SharedConsts.GemId, Prop.Price, Reason, PropId, 1);
        }
    }

    void OnWatchAd()
    {
        if (!AdsProvider.Instance.IsRewardedAdReady(Placement)) return;
        AdsProvider.Instance.ShowRewardedAd(Placement, () =>
        {
            // The ad pays with a prop, not with the rescue itself, so this way too goes through
            // the spending in UseConsumables.
            Purse.AddConsumable(PropId, AdReason, 1);
            GameSave.Current.Get<AdProfile>().WatchAdByLocation(Placement);
            UseConsumables(withAd: true);
        }, InitButtonState);
    }

    /// <summary>Spending the prop is what adds the time or the guests, or forgives the slip.</summary>
    void UseConsumables(bool withAd)
    {
        // Set before the purse changes and before CloseWindow, since the stock listener and the
        // callback both depend on it.
        _useProp = true;
        Purse.UseConsumable(PropId, withAd ? AdReason : Reason, 1, BoosterUsedLocation.GameFailReason);
        GameSave.StoreCacheFile(saveToCache: true);
        CloseWindow();
        // Sent after CloseWindow, which has marked the level as Failed; sent earlier, that mark
        // could overwrite what a listener sets on resuming.
        LevelEventDefine.UsePropResume.SendEventMessage(PropId, withAd);
    }
}
