/*
 * Builds the card list of the preparation window and keeps track of the chosen card. InitCardList
 * gets the state of each valid card from GetCardItemStatus, then sends its default choice through
 * CardItemOnClick, the path a tap takes too, so that the highlight, the large view and the play
 * button's page change together. CanTake guides both that choice and GiveCardToTheNeedy, which
 * grants a card when no usable one can be taken.
 */
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>Named as the pages of each card.</summary>
public enum CardItemStatus
{
    Normal,
    Lock,

    /// <summary>The player has it, but it would not help in this level.</summary>
    NotCanUse,
}

public sealed partial class PreparationWindow
{
    const float TipsY = 30;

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
        // Falls back in steps: the remembered card if it can be taken, the first by OrderIndex
        // that can, then the first usable one even if it can't be paid for. Without a usable card
        // nothing is chosen.
        if ((last ?? usable.Find(item => CanTake(item.Entry)) ?? usable.FirstOrDefault()) is not { } chosen) return;
        CardItemOnClick(chosen);
        _gListCards.ScrollPane?.ScrollIntoView(chosen, animated: false);
    }

    CardItemStatus GetCardItemStatus(CardEntry card)
    {
        // The lock is checked first, so a locked card that is also of no use in this level gets
        // the unlock tip.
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
        // The old item is released before the new one is marked; the other way round, a second tap
        // on the chosen card would leave it unmarked.
        _selectedCard?.OnSelect(false);
        _selectedCard = item;
        item.OnSelect(true);
        _compCurrentSelectedCard.Show(item.Entry);
        _playButtonDisplayStatus.Page = "OnlyShowPlay";   // nothing can be upgraded yet
    }

    /// <summary>Above the card, in its middle.</summary>
    void ShowCardTips(CompCardItem item)
    {
        // Half the difference in width centres the bubble: a card of 200 and a bubble of 300 give
        // x = -50. A bubble 100 high gives y = 30 - 100 = -70.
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
        List<RewardItem> gift = [new(FirstItems.FoodTrucksCard, 1)];
        RewardHelperNew.OnRewardNotDisplay(gift, nameof(PreparationWindow));
        RewardToast.Show("CARD_GIFT", gift);
    }
}
