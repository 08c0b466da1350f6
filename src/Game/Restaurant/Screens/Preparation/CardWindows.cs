/*
 * Holds the two windows that tell about a card, and the name plate both of them use.
 * PurchaseCardWindow sells three at a time through a PackSale and closes by itself only after a
 * sale. CardDescriptionWindow shows what a locked card does and the experience it unlocks at. Each
 * takes its card from the data record passed to Initialize.
 */
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <param name="CardFlyTarget">Where the bought cards fly to.</param>
public sealed record PurchaseCardWindowData(CardEntry CardEntry, UIObject CardFlyTarget);

/// <summary>Sells three of a card.</summary>
public sealed class PurchaseCardWindow : UIWindowView, IClosableWindow
{
    /// <summary>
    /// Feeds both the label on the button and the sale, so the two can't differ.
    /// </summary>
    const int GroupCount = 3;

    [Child] readonly CommonHudListContent _compHudListContent = null!;
    [Child("CompPanel/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("CompPanel/CompCardName")] readonly CompCardName _compCardName = null!;
    [Child("CompPanel/TextDescription")] readonly Text _textDescription = null!;
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/BtnPurchase")] readonly Button _btnPurchase = null!;
    [Child("CompPanel/BtnPurchase/LoaderCard")] readonly Loader _loaderCard = null!;
    [Child("CompPanel/BtnPurchase/TextBuyCount")] readonly Text _textBuyCount = null!;
    [Child("CompPanel/BtnPurchase/TextPrice")] readonly RichText _textPrice = null!;

    PurchaseCardWindowData _windowData = null!;

    /// <summary>
    /// Valid only once Initialize has stored the data.
    /// </summary>
    CardEntry Card => _windowData.CardEntry;

    public override Task Initialize<T>(T data)
    {
        _windowData = DataAs<PurchaseCardWindowData>(data)!;
        // The sale later fetches the diamond item from this list, so it must be among the data set
        // here.
        _compHudListContent.SetData([HudItemType.Diamond]);
        _loaderIcon.Url = Card.IconUrl;
        _loaderCard.Url = Card.IconUrl;
        _compCardName.Show(Card);
        _textDescription.Value = Card.Describe;
        _textBuyCount.Value = StringUtils.GetLocalizedString("BOOSTERS_CHOICE_BUTTON_BUY", GroupCount) ?? "";
        ShowPrice();
        // Diamonds are counted as a consumable, so a purchase or a spending elsewhere can change
        // whether the price is within reach.
        Listen<EventDefine.UserEventDefine.ConsumablesCountChanged>(_ => ShowPrice());
        _btnClose.Click.Add(CloseWindow);
        _btnPurchase.Click.Add(() => Start(OnPurchaseButtonClick));
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();

    /// <summary>
    /// GroupPrice is charged once for all three cards; it isn't multiplied by GroupCount.
    /// </summary>
    void ShowPrice() => TextFieldUitls.SetEnoughStyleText(_textPrice, SharedConsts.GemId, Card.GroupPrice);

    async Task OnPurchaseButtonClick()
    {
        var sale = new PackSale(new(Card.Id, GroupCount), Card.GroupPrice, nameof(PurchaseCardWindow));
        // Sell tells whether the cards were bought. If not, the window stays open and the player
        // can try again.
        if (await sale.Sell(this, _compHudListContent.GetHudItem(HudItemType.Diamond), _loaderCard, _windowData.CardFlyTarget)) Close();
    }
}

public sealed record CardDescriptionWindowData(CardEntry CardEntry);

/// <summary>What a locked card will do, and when it comes. Any touch closes it.</summary>
public sealed class CardDescriptionWindow : UIWindowView, IClosableWindow
{
    /// <summary>
    /// An inline image, which is why the text that holds it is a RichText. The spaces at both ends
    /// part it from the words before and the number after.
    /// </summary>
    const string Trophy = " <img src='ui://CommonUIPackage/UnlockTipsExp' width='114' height='110'/> ";

    [Child("CompPanel/LoaderCardIcon")] readonly Loader _loaderCardIcon = null!;
    [Child("CompPanel/CompCardName")] readonly CompCardName _compCardName = null!;
    [Child("CompPanel/TextCardDes")] readonly Text _textCardDes = null!;
    [Child("CompPanel/TextUnLock")] readonly RichText _textUnLock = null!;

    public override Task Initialize<T>(T data)
    {
        var card = DataAs<CardDescriptionWindowData>(data)!.CardEntry;
        _loaderCardIcon.Url = card.IconUrl;
        _compCardName.Show(card);
        _textCardDes.Value = card.Describe;
        // Joins the words, the trophy and the number: an unlock value of 500 ends the line in the
        // trophy and 500. A missing translation counts as empty text in the concatenation, so it
        // needs no fallback here.
        _textUnLock.Value = StringUtils.GetLocalizedString("DAILY_TASKS_UNLOCK_AT") + Trophy + EntryUnlockHelper.UnlockExp(card.Id);
        // Listens on the window itself and to the start of the touch, so it closes as the finger
        // comes down, without waiting for a click.
        TouchBegin.Add(CloseWindow);
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();
}

/// <summary>A card's name on the colour of its quality.</summary>
public sealed class CompCardName : AbstractUIComponent
{
    [Child] readonly Loader _loaderCardName = null!;
    [Child] readonly Text _textName = null!;

    public void Show(CardEntry card)
    {
        // The address is built from the colour name of the quality, so each quality in use needs
        // an image of that name in the Kit package.
        _loaderCardName.Url = $"ui://Kit/name-{card.Quality.Colour()}";
        _textName.Value = card.NameText ?? "";
    }
}
