using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;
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
    const float TipsY = 30;

    [Child] readonly CompTopContent _compTopContent = null!;
    [Child("CompTopContent/BtnBack")] readonly Button _btnBack = null!;
    [Child] readonly Button _btnPlay = null!;
    [Child] readonly List _gListCards = null!;
    [Child] readonly CommonRoleItem _compRole = null!;
    [Child] readonly CommonBubbleTipsComponent _compCardLockTips = null!;
    [Child] readonly CurrentSelectedCard _compCurrentSelectedCard = null!;
    [Child] readonly Controller _playButtonDisplayStatus = null!;

    LevelEntry _levelEntry = null!;
    BattleType _battleType = BattleType.PveWithRobot;
    PersistenceProfile _cards = null!;
    CompCardItem? _selectedCard;
    bool _isLeaving;

    /// <summary>Granted, but not yet seen flying into its place.</summary>
    RewardItem? _gift;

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
        if (level.LevelType == LevelType.Normal) level.LevelId = level.LevelId;
        level.GameResult = result;   // who turns back to the street has still won or lost it
        Open();
    }

    public override async Task Initialize<T>(T data)
    {
        _levelEntry = LevelInfo.Current.LevelEntry;
        _battleType = DataAs<PreparationWindowData>(data)?.BattleType ?? LevelInfo.Current.BattleType;
        _cards = GameSave.Current.Get<PersistenceProfile>();
        _compTopContent.Initialize(_battleType);
        _btnBack.Click.Add(CloseWindow);
        _btnPlay.Click.Add(PlayButtonOnClick);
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
        GuideManager.Instance.CheckGuideTrigger(
            TriggerGuideType.FirstInPanel, new List<string> { nameof(PreparationWindow), $"{_levelEntry.Id}" });
    }

    void PlayButtonOnClick()
    {
        if (_isLeaving || _selectedCard is not { } card) return;
        var restaurant = GameConfig.Current.Get<RestaurantConfig>().GetIdByRegionId(LevelInfo.Current.Region);
        if (AssetUpdateHelper.Instance.CheckAssetIsLackAndDownload(HotUpdaterConfigHelper.RestaurantLabel + restaurant)) return;
        if (_cards.GetCardCount(card.Entry.Id) < 1 && !card.PurchaseOneCard()) return;
        _isLeaving = true;
        card.SetCanNotChangePurchaseButtonVisible();
        UseCard(card.Entry.Id);
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
    }

    /// <summary>The stake: a shield goes in the card's place. A won level gives it back.</summary>
    void UseCard(int cardId)
    {
        var (consumables, shield) = (GameSave.Current.Get<ConsumablesProfile>(), GameConfig.Current.Get<ConsumablesConfig>()
            .QueryBoosterShield());
        _cards.IsUsedBoosterShield = consumables.IsHaveBoosterShield()
            && consumables.UseConsumable(shield!.Id, nameof(PreparationWindow), 1);
        if (_cards.IsUsedBoosterShield) _cards.ChangeSelectCardId(0, cardId);
        else UserEventDefine.UsedCard.SendEventMessage(cardId, nameof(PreparationWindow), 1);
        GameSave.StoreCacheFile(saveToCache: true);   // a level that is broken off costs its card too
    }

    /// <summary>Opened beside a finished level it leads back to the street.</summary>
    public void CloseWindow()
    {
        if (_isLeaving) return;
        if (IsInKitchen) SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
        else Close();
    }

    void InitCardList()
    {
        _gListCards.ReturnAll();
        var rows = GameConfig.Current.Get<CardConfig>().QueryValidCardEntries().OrderBy(card => card.OrderIndex).ToList();
        var items = new List<CompCardItem>();
        foreach (var row in rows)
        {
            var item = (CompCardItem)_gListCards.AddItem()!;
            item.SetAction(CardItemOnClick);
            item.Initialize(row, GetCardItemStatus(row), _compTopContent.HudListContent);
            items.Add(item);
        }
        _gListCards.LayOut();
        var remembered = _cards.CurSelectCardIds.FirstOrDefault();
        var usable = items.FindAll(item => item.CardItemStatus == CardItemStatus.Normal);
        var last = usable.Find(item => item.Entry.Id == remembered && CanTake(item.Entry));
        if ((last ?? usable.Find(item => CanTake(item.Entry)) ?? usable.FirstOrDefault()) is not { } chosen) return;
        CardItemOnClick(chosen);
        _gListCards.ScrollPane?.ScrollIntoView(chosen, animated: false);
    }

    CardItemStatus GetCardItemStatus(CardEntry card)
    {
        if (!card.IsUnlock()) return CardItemStatus.Lock;
        return card.IsUsableIn(_levelEntry, _battleType) ? CardItemStatus.Normal : CardItemStatus.NotCanUse;
    }

    void CardItemOnClick(CompCardItem item)
    {
        if (item.CardItemStatus != CardItemStatus.Normal)
        {
            ShowCardTips(item);
            return;
        }
        _selectedCard?.OnSelect(false);
        _selectedCard = item;
        item.OnSelect(true);
        _compCurrentSelectedCard.Show(item.Entry);
        _playButtonDisplayStatus.Page = "OnlyShowPlay";   // nothing can be upgraded yet
    }

    /// <summary>Above the card, in its middle.</summary>
    void ShowCardTips(CompCardItem item)
    {
        _compCardLockTips.Offset = new((item.Width - _compCardLockTips.Width) * 0.5f, TipsY - _compCardLockTips.Height);
        var text = item.CardItemStatus == CardItemStatus.Lock
            ? $"{StringUtils.GetLocalizedString("DAILY_TASKS_UNLOCK_AT")} {EntryUnlockHelper.UnlockExp(item.Entry.Id)}"
            : StringUtils.GetLocalizedString("BOOSTERS_CHOICE_BUBBLE_TIPS");
        _compCardLockTips.ShowTips(text ?? "", item);
    }

    /// <summary>The player has it or can pay for it.</summary>
    static bool CanTake(CardEntry card) =>
        card.GetOwnCount() > 0 || card.Price <= GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.GemId);

    /// <summary>There is no shop yet: nobody must stand before a level without a card and without the means to get one.</summary>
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
