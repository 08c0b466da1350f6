using Torvik.Quenbar.Duel;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Screens;

public sealed record PreparationWindowData(BattleType BattleType);

/// <summary>Named as the pages of each card.</summary>
public enum CardItemStatus
{
    Normal,
    Lock,

    /// <summary>The player has it, but it would not help in this level.</summary>
    NotCanUse,
}

/// <summary>Before a level: what it asks for, and the one card that the player takes along.</summary>
public sealed class PreparationWindow : UIWindowView, IClosableWindow
{
    const float RoleScale = 1.6f;
    const float TipsY = 30, TipsMargin = 20, MostTailShift = 140;
    const float RecommendationTime = 3;

    readonly HashSet<(int Item, int Level)> _deliveriesLedTo = [];

    [Child] readonly CompTopContent _compTopContent = null!;
    [Child("CompTopContent/BtnBack")] readonly Button _btnBack = null!;
    [Child] readonly Button _btnPlay = null!;
    [Child] readonly Button _btnUpgrade = null!;
    [Child] readonly CompShortcutPreparation _compShortcutPreparationNode = null!;
    [Child] readonly List _listCards = null!;
    [Child] readonly CommonRoleItem _compRole = null!;
    [Child] readonly CommonBubbleTipsComponent _compCardLockTips = null!;
    [Child("CompCardLockTips/Tail")] readonly UIObject _tipsTail = null!;
    [Child] readonly CurrentSelectedCard _compCurrentSelectedCard = null!;
    [Child] readonly Controller _playButtonDisplayStatus = null!;

    LevelEntry _levelEntry = null!;
    BattleType _battleType = BattleType.PveWithRobot;
    PersistenceProfile _cards = null!;
    CompCardItem? _selectedCard;
    bool _isLeaving;

    /// <summary>Granted, but not yet seen flying into its place.</summary>
    RewardItem? _gift;

    sealed class RefillOffer
    {
        public bool IsDue = true;
    }

    /// <summary>Empty booster slots offer their refill by themselves only once while the program runs.</summary>
    public static bool IsCanAutoShortcutPropRefillPerkWindow
    {
        get => Game.Current.Get<RefillOffer>().IsDue;
        set => Game.Current.Get<RefillOffer>().IsDue = value;
    }

    public CommonHudListContent HudContent => _compTopContent.HudListContent;

    static GuideProfile Guides => GameSave.Current.Get<GuideProfile>();

    static bool IsInKitchen => SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameGameScene;

    /// <summary>Prepares the level that <see cref="LevelInfo"/> holds.</summary>
    public static void Open()
    {
        var data = new PreparationWindowData(LevelInfo.Current.BattleType);
        if (IsInKitchen) LevelEnd.Open(nameof(PreparationWindow), data);
        else UIWindowHelper.Open(nameof(PreparationWindow), data);
    }

    /// <summary>Offers the level that was just played: with new orders, as if it had never been opened.</summary>
    public static void OpenAgain()
    {
        var level = LevelInfo.Current;
        var result = level.GameResult;
        level.PlanAgain();
        level.GameResult = result;   // who turns back to the street has still won or lost it
        Open();
    }

    public override async Task Initialize<T>(T data)
    {
        _battleType = DataAs<PreparationWindowData>(data)?.BattleType ?? LevelInfo.Current.BattleType;
        _levelEntry = _battleType == BattleType.Pvp ? GameConfig.Current.Get<DuelLevelConfig>().Expected : LevelInfo.Current.LevelEntry;
        _cards = GameSave.Current.Get<PersistenceProfile>();
        _compTopContent.Initialize(_battleType);
        _btnBack.Click.Add(CloseWindow);
        _btnPlay.Click.Add(PlayButtonOnClick);
        _btnUpgrade.Click.Add(UpgradeButtonOnClick);
        _compShortcutPreparationNode.Initialize();
        GiveCardToTheNeedy();
        await _compRole.SetScale(RoleScale).SetRoleToward(RoleToward.Right).CreateSelfRole();
        InitCardList();
        TouchBegin.Add(_compCardLockTips.HideTips);
    }

    public override void OnShown()
    {
        base.OnShown();
        if (_gift is { } gift && _selectedCard is { } card) Start(() => RewardHelperNew.DisplayReward(gift, null, card.CentreInRoot, null));
        _gift = null;
        if (!Guides.IsPassedNoviceLevel)
        {
            OfferGuide("NoviceLevelGuide");
            return;
        }
        OfferGuide($"{_levelEntry.Id}", () => (UISystem.FindUIView(nameof(WorkTableUpgradeWindow)) as IClosableWindow)?.CloseWindow());
        if (!GuideManager.Instance.IsInGuide && IsCanAutoShortcutPropRefillPerkWindow)
            Start(_compShortcutPreparationNode.CheckShowShortcutPropRefillPerk);
    }

    static void OfferGuide(string occasion, Action? ended = null) => GuideManager.Instance.CheckGuideTrigger(
        TriggerGuideType.FirstInPanel, new List<string> { nameof(PreparationWindow), occasion }, ended);

    void UpgradeButtonOnClick() => WorkTableUpgradeWindow.Open(_levelEntry.Region);

    /// <summary>
    /// What was paid for must not be missing in the level. Play leads to each delivery only once: should the courier not come,
    /// the level begins without it.
    /// </summary>
    bool TryLeadToDelivery()
    {
        var due = GameSave.Current.Get<RestaurantProfile>().GetCanReceiveEntriesByRegion(_levelEntry.Region)
            .Select(item => (item.Id, item.Level))
            .Except(_deliveriesLedTo)
            .ToList();
        if (due.Count < 1) return false;
        _deliveriesLedTo.UnionWith(due);
        UpgradeButtonOnClick();   // the courier speaks for himself
        return true;
    }

    /// <summary>Who has learnt to upgrade and can pay for what is recommended is sent there once on each visit of the street.</summary>
    bool NeedOpenWorktableUpgradeWindow() =>
        !MainSceneController.OpenedWorktableUpgradeWindow
        && Guides.IsCompleted(GuideIds.Upgrade)
        && WorkTableUpgradeWindow.UpgradableKind(GameSave.Current.Get<RestaurantProfile>().GetRestaurantEntryByRegionId(_levelEntry.Region))
            != SlotType.None;

    /// <summary>Play leads there instead of into the level, so it says why.</summary>
    async Task RecommendUpgrades()
    {
        var window = await UISystem.Current.Open<WorkTableUpgradeWindow, WorkTableUpgradeWindowData>(new(_levelEntry.Region));
        await Clock.Game.Delay(UIWindowHelper.AfterDoubleClick, window);
        if (UISystem.GetTopWindow() == window)
            UIWindowHelper.ShowTips(StringUtils.GetLocalizedString("GUIDE_32000181"), RecommendationTime);
    }

    void PlayButtonOnClick()
    {
        if (_isLeaving || _selectedCard is not { } card) return;
        if (TryLeadToDelivery()) return;
        if (NeedOpenWorktableUpgradeWindow())
        {
            Start(RecommendUpgrades);
            return;
        }
        var restaurant = GameConfig.Current.Get<RestaurantConfig>().GetIdByRegionId(_levelEntry.Region);
        if (AssetUpdateHelper.Instance.CheckAssetIsLackAndDownload(HotUpdaterConfigHelper.RestaurantLabel + restaurant)) return;
        if (_cards.GetCardCount(card.Entry.Id) < 1 && !card.PurchaseOneCard()) return;
        _isLeaving = true;
        if (_battleType == BattleType.Pvp)
        {
            SearchOpponent(card.Entry.Id);
            return;
        }
        card.SetCanNotChangePurchaseButtonVisible();
        UseCard(card.Entry.Id);
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
    }

    /// <summary>The card is spent only when the duel begins.</summary>
    void SearchOpponent(int cardId)
    {
        CloseImmediately();
        RestaurantPvpManager.Instance.UsedCardIds = [cardId];
        UIWindowHelper.Open(nameof(RestaurantPvpMatchmakingWindow));
    }

    /// <summary>The stake: a shield goes in the card's place. A won level gives it back.</summary>
    void UseCard(int cardId)
    {
        var (consumables, shield) = (GameSave.Current.Get<ConsumablesProfile>(), GameConfig.Current.Get<ConsumablesConfig>()
            .QueryBoosterShield());
        _cards.IsUsedBoosterShield = consumables.IsHaveBoosterShield()
            && consumables.UseConsumable(shield!.Id, nameof(PreparationWindow), 1);
        if (_cards.IsUsedBoosterShield)
        {
            _cards.ChangeSelectCardId(0, cardId);
            DailyTasksEventDefine.DailyTasksCheckTask.SendEventMessage(TaskCompleteType.ETT_UseAnyCard, 1, SetValueMethod.Add);
        }
        else UserEventDefine.UsedCard.SendEventMessage(cardId, nameof(PreparationWindow), 1);
        GameSave.StoreCacheFile(saveToCache: true);   // a level that is broken off costs its card too
    }

    /// <summary>Opened beside a finished level it leads back to the street.</summary>
    public void CloseWindow()
    {
        if (_isLeaving) return;
        if (_compShortcutPreparationNode.IsPanelOpen) _compShortcutPreparationNode.HideShortcutPropSelectPanel();
        else if (IsInKitchen) SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
        else Close();
    }

    void InitCardList()
    {
        _listCards.ReturnAll();
        var rows = GameConfig.Current.Get<CardConfig>().QueryValidCardEntries().OrderBy(card => card.OrderIndex).ToList();
        var items = new List<CompCardItem>();
        foreach (var row in rows)
        {
            var item = (CompCardItem)_listCards.AddItem()!;
            item.SetAction(CardItemOnClick);
            item.Initialize(row, GetCardItemStatus(row), HudContent, canBeShielded: _battleType != BattleType.Pvp);
            items.Add(item);
        }
        _listCards.LayOut();
        if (DefaultChoice(items) is not { } chosen) return;
        CardItemOnClick(chosen);
        _listCards.ScrollPane?.ScrollIntoView(chosen, animated: false);
    }

    /// <summary>
    /// The card of the last level while any is left, then the cheapest from the bag. Play buys one only for somebody who has none,
    /// and never leads into the diamond shop.
    /// </summary>
    CompCardItem? DefaultChoice(List<CompCardItem> items)
    {
        var remembered = _gift?.Id ?? _cards.CurSelectCardIds.FirstOrDefault();
        return items.Where(item => item.CardItemStatus == CardItemStatus.Normal && CanTake(item.Entry))
            .OrderByDescending(item => item.Entry.GetOwnCount() > 0)
            .ThenByDescending(item => item.Entry.Id == remembered)
            .ThenBy(item => item.Entry.Price)
            .FirstOrDefault();
    }

    CardItemStatus GetCardItemStatus(CardEntry card)
    {
        if (!card.IsUnlock()) return CardItemStatus.Lock;
        return card.IsUsableIn(_levelEntry, _battleType) ? CardItemStatus.Normal : CardItemStatus.NotCanUse;
    }

    void CardItemOnClick(CompCardItem item)
    {
        if (item.CardItemStatus == CardItemStatus.Lock)
            UIWindowHelper.Open(nameof(CardDescriptionWindow), new CardDescriptionWindowData(item.Entry));
        else if (item.CardItemStatus == CardItemStatus.NotCanUse) ShowCardTips(item);
        else Select(item);
    }

    void Select(CompCardItem item)
    {
        _selectedCard?.OnSelect(false);
        _selectedCard = item;
        item.OnSelect(true);
        _compCurrentSelectedCard.Show(item.Entry);
        _btnPlay.Spends = item.Entry.GetOwnCount() < 1;   // it buys the card then
        _playButtonDisplayStatus.Page = Guides.IsPassedNoviceLevel ? "ShowAll" : "OnlyShowPlay";
    }

    /// <summary>Above the card, in its middle; at the window's edge only the tail points there.</summary>
    void ShowCardTips(CompCardItem item)
    {
        var card = item.ToOther(default, this).X;
        var left = card + (item.Width - _compCardLockTips.Width) * 0.5f;
        var within = Math.Clamp(left, TipsMargin, Width - _compCardLockTips.Width - TipsMargin);
        _tipsTail.Shift = new(Math.Clamp(left - within, -MostTailShift, MostTailShift), 0);
        _compCardLockTips.Offset = new(within - card, TipsY - _compCardLockTips.Height);
        _compCardLockTips.ShowTips(StringUtils.GetLocalizedString("BOOSTERS_CHOICE_BUBBLE_TIPS") ?? "", item);
    }

    /// <summary>The player has it or can pay for it.</summary>
    static bool CanTake(CardEntry card) =>
        card.GetOwnCount() > 0 || card.Price <= GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.GemId);

    /// <summary>Nobody must stand before a level without a card and without the means to get one.</summary>
    void GiveCardToTheNeedy()
    {
        var usable = GameConfig.Current.Get<CardConfig>()
            .QueryValidCardEntries()
            .FindAll(card => GetCardItemStatus(card) == CardItemStatus.Normal);
        if (usable.Exists(CanTake)) return;
        _gift = new(FirstItems.FoodTrucksCard, 1);
        RewardHelperNew.OnRewardNotDisplay([_gift], nameof(PreparationWindow));
    }
}
