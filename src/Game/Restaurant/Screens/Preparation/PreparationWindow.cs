using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Screens;

public sealed record PreparationWindowData(BattleType BattleType);

/// <summary>Before a level: what it asks for, and the one card that the player takes along.</summary>
public sealed partial class PreparationWindow : UIWindowView, IClosableWindow
{
    const float RoleScale = 1.6f;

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

    /// <summary>Prepares the level that <see cref="LevelInfo"/> holds.</summary>
    public static void Open() => UIWindowHelper.Open(nameof(PreparationWindow), new PreparationWindowData(LevelInfo.Current.BattleType));

    /// <summary>Offers the level that was just played: with new orders, as if it had never been opened.</summary>
    public static void OpenAgain()
    {
        var level = LevelInfo.Current;
        if (level.LevelType == LevelType.Normal) level.LevelId = level.LevelId;
        Open();
    }

    public override async Task Initialize<T>(T data)
    {
        _levelEntry = LevelInfo.Current.LevelEntry;
        _battleType = (data as PreparationWindowData)?.BattleType ?? LevelInfo.Current.BattleType;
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
        GuideManager.Instance.CheckGuideTrigger(
            TriggerGuideType.FirstInPanel, new List<string> { nameof(PreparationWindow), $"{_levelEntry.Id}" });
    }

    void PlayButtonOnClick()
    {
        if (_isLeaving || _selectedCard is not { } card) return;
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
        if (SceneManagerUtility.ActiveSceneName.Contains(SharedConsts.SceneNameGameScene, StringComparison.Ordinal))
            SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
        else Close();
    }
}
