/*
 * Lets the player choose one owned card and a receiver, and hands both to the manager as a
 * donation. Initialize first works out how many cards of each quality may still be given, because
 * ListCards needs that to filter and lock the cards. ChooseCard and ChooseReceiver keep the two
 * choices in fields, and Donate reads them. The receiver starts from the window's data and can be
 * changed through ClaimableByPanel, which calls ChooseReceiver back.
 */
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Team.Model;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>Gives one card to a teammate or to anyone. Its data may name the receiver.</summary>
public sealed class TeamDonateBoosterWindow : UIWindowView, IClosableWindow
{
    [Child] readonly Button _btnClose = null!;
    [Child] readonly List _listCard = null!;
    [Child] readonly ListState _compState = null!;
    [Child] readonly List _listRemainingDonation = null!;
    [Child] readonly Button _btnDonate = null!;
    [Child("BtnClaimableBy")] readonly ClaimableByButton _claimableByButton = null!;
    [Child("CompClaimableByPanel")] readonly ClaimableByPanel _claimableByPanel = null!;

    DonateBoosterItem? _currentSelectedItem;

    /// <summary>Null for anyone.</summary>
    UserProfile? _currentSelectedUser;

    public override Task Initialize<T>(T data)
    {
        _btnClose.Click.Add(Close);
        _btnDonate.Click.Add(Donate);
        // Stays off until ChooseCard has a card; a receiver needs no choice, as null is a valid
        // one.
        _btnDonate.Enabled = false;
        _claimableByButton.Click.Add(_claimableByPanel.Show);
        _claimableByPanel.Initialize(ChooseReceiver);
        ChooseReceiver(DataAs<UserProfile>(data));
        ListCards(ListAllowance());
        return Task.CompletedTask;
    }

    public void CloseWindow()
    {
        // The first close request puts away the open panel, and only the next one closes the
        // window.
        if (_claimableByPanel.Visible) _claimableByPanel.Hide();
        else Close();
    }

    /// <returns>How many cards of each quality may still be given.</returns>
    Dictionary<CardQuality, int> ListAllowance()
    {
        TeamManager.Counters.CheckResetDonateBooster();   // a member's card leads here past the chat's button
        Dictionary<CardQuality, int> remaining = [];
        foreach (var row in GameConfig.Current.Get<TeamConfig>().DonateBoosterEntries)
        {
            // Kept at 0 or above because locking and the red zero test for exactly 0. With a limit
            // of 2 and 3 already given, -1 becomes 0.
            remaining[row.Quality] = Math.Max(0, row.Count - TeamManager.Counters.QueryDonateBoosterCount(row.Quality));
            ((RemainingDonationItem)_listRemainingDonation.AddItem()!).SetData(row, remaining[row.Quality]);
        }
        return remaining;
    }

    void ListCards(Dictionary<CardQuality, int> remaining)
    {
        // A card is listed if the player owns it and its quality has a row in the config. That
        // second condition also keeps the lookup of the remaining number below from failing on a
        // missing key.
        var cards = GameConfig.Current.Get<CardConfig>().QueryValidCardEntries()
            .FindAll(card => remaining.ContainsKey(card.Quality) && card.GetOwnCount() > 0);
        // The title is an item of the same list, so it has to be added before the cards.
        _listCard.AddItem("ui://TeamDonateBoosterWindowPackage/CompTitle");
        foreach (var card in cards.OrderBy(card => card.OrderIndex))
            ((DonateBoosterItem)_listCard.AddItem()!).Initialize(card, isLock: remaining[card.Quality] == 0, ChooseCard);
        // Takes the number of cards and not of list items, as the title would make an empty list
        // look filled.
        _compState.ShowCount(cards.Count);
    }

    void ChooseCard(DonateBoosterItem item)
    {
        // Without this a second tap would play the select transition again.
        if (item == _currentSelectedItem) return;
        _currentSelectedItem?.SetSelectStatus(false);
        _currentSelectedItem = item;
        item.SetSelectStatus(true);
        _btnDonate.Enabled = true;
    }

    void ChooseReceiver(UserProfile? receiver)
    {
        _currentSelectedUser = receiver;
        _claimableByButton.SetData(receiver);
    }

    void Donate()
    {
        // Tapping does nothing without a chosen card or without a connection; the window then
        // stays open with its choices.
        if (_currentSelectedItem is not { } item || IsOffline()) return;
        Close();
        // An empty id stands for anyone here, just as an empty ReceiverId does in the message that
        // the chat shows.
        Start(() => Manager.DonateBooster(item.CardEntry, _currentSelectedUser?.UserId ?? ""));
    }
}

/// <summary>One of the player's cards; locked when no more of its quality may be given for now.</summary>
public sealed class DonateBoosterItem : Button
{
    [Child("CompBase/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("CompBase/CompCount/TextCount")] readonly Text _textCount = null!;
    [Child("CompBase/Status")] readonly Controller _status = null!;
    [Child("Select")] readonly Transition _select = null!;
    [Child("Deselect")] readonly Transition _deselect = null!;

    public CardEntry CardEntry { get; private set; } = null!;

    public void Initialize(CardEntry entry, bool isLock, Action<DonateBoosterItem> clickHandler)
    {
        CardEntry = entry;
        _textCount.Value = $"{entry.GetOwnCount()}";
        _loaderIcon.Url = entry.IconUrl;
        _status.Page = isLock ? "Lock" : "Normal";
        // A locked card takes no touch, so ChooseCard can't be reached with a quality that is used
        // up.
        Touchable = !isLock;
        Click.Set(() => clickHandler(this));
    }

    /// <summary>
    /// The opposite transition is stopped first, so that the two don't work on the item at once
    /// when the choice changes quickly.
    /// </summary>
    public void SetSelectStatus(bool isSelect)
    {
        (isSelect ? _deselect : _select).Stop();
        (isSelect ? _select : _deselect).Play();
    }
}

/// <summary>
/// Shows for one quality how many cards may still be given out of the limit.
/// </summary>
public sealed class RemainingDonationItem : UIComponent
{
    [Child] readonly Loader _loaderQuality = null!;
    [Child] readonly RichText _textRemaining = null!;

    public void SetData(DonateBoosterEntry entry, int remainingCount)
    {
        var consumables = GameConfig.Current.Get<ConsumablesConfig>();
        // The picture is that of the consumable whose effect is a random card of this quality;
        // without such an entry it stays empty.
        _loaderQuality.Url = consumables.GetFirstEntryByEffectAndEffectParam(PropEffectType.RandomCard, (int)entry.Quality)?.IconUrl ?? "";
        // With a limit of 3 it reads 2/3 after one donation and 0/3, the zero in red, after three.
        _textRemaining.Value = remainingCount == 0 ? $"[color=#F71E33]0[/color]/{entry.Count}" : $"{remainingCount}/{entry.Count}";
    }
}
