/*
 * Draws a donated card in the team chat and lets an entitled member take it. RefreshUI derives the
 * whole row from MsgData, the own user id and the first entry of ClaimedBy. A tap goes through
 * Collect, which claims the card at the manager, starts the reward and redraws. UpdateUserUI
 * redraws when a profile arrives whose name the row may show.
 */
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Shop.Rewards;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>A card that a member gives to one teammate, or to whoever takes it first.</summary>
public sealed class DonationCardMessageItem : MessageItemBase
{
    const float TakenAlpha = 0.6f;

    [Child] readonly Text _textName = null!;
    [Child] readonly Loader _loaderIcon = null!;
    [Child] readonly Text _textMessage = null!;
    [Child] readonly KitButton _btnGeneral = null!;

    /// <summary>
    /// Converted again at each read, which is why RefreshUI keeps it in a local. Content that can't
    /// be converted gives an empty donation, so callers need no null check.
    /// </summary>
    MsgDonation Donation => MsgData.ConvertContent<MsgDonation>() ?? new();

    bool IsForAnyone => MsgData.ReceiverId.IsNullOrEmpty();

    bool IsOwn => MsgData.SenderId == Manager.SelfUserId;

    protected override void OnConstruct() => _btnGeneral.Click.Add(() => Start(() => Collect(MsgData, Donation.BoosterId)));

    protected override void RefreshUI()
    {
        var donation = Donation;
        // An empty collector means that nobody has taken the card yet.
        var collector = donation.ClaimedBy.FirstOrDefault() ?? "";
        var isCollected = collector.Length > 0;
        var isForPlayer = MsgData.ReceiverId == Manager.SelfUserId;
        _textName.Value = GetName();
        _textMessage.Value = Describe();
        _loaderIcon.Url = GameConfig.Current.QueryById<ItemEntry>(donation.BoosterId)?.IconUrl ?? "";
        _loaderIcon.Alpha = isCollected ? TakenAlpha : 1;
        // Before it is taken only those who may take it see the button; afterwards everybody does,
        // the giver included. With a card from A to B, at first B alone sees it.
        _btnGeneral.Visible = isCollected || (!IsOwn && (IsForAnyone || isForPlayer));
        _btnGeneral.Enabled = !isCollected;
        // The named receiver keeps the same title after collecting, and only the disabled button
        // shows that it is done.
        _btnGeneral.Title = !isCollected || isForPlayer ? Say("GUILD_COLLECT") : TakenBy(collector);
    }

    protected override void UpdateUserUI(UserProfile userProfile)
    {
        var id = userProfile.UserId;
        if (id == MsgData.SenderId || id == MsgData.ReceiverId || id == Donation.ClaimedBy.FirstOrDefault()) RefreshUI();
    }

    string Describe() => (IsOwn, IsForAnyone) switch
    {
        (true, true) => Say("GUILD_DONATED_TO_TEAM"),
        (true, false) => Say("GUILD_DONATED_TO_PLAYER_1", GetNameByUserId(MsgData.ReceiverId)),
        (false, true) => Say("GUILD_CHAT_DONATION_TIPS", GetName()),
        (false, false) => Say("GUILD_DONATED_TO_PLAYER_2", GetName(), GetNameByUserId(MsgData.ReceiverId)),
    };

    /// <summary>
    /// The collector's name is given only for a card that was open to anyone and only if the name
    /// is known; otherwise the plain text has to do.
    /// </summary>
    string TakenBy(string collector) =>
        IsForAnyone && GetNameByUserId(collector) is { Length: > 0 } name
            ? Say("GUILD_CHAT_BUTTON_COLLECTED", name)
            : Say("GUILD_COLLECTED");

    /// <summary>
    /// Takes message and card as arguments, so the claim and the reward stay with the tapped card
    /// even if the row shows another message after the await.
    /// </summary>
    async Task Collect(Message message, int cardId)
    {
        if (IsOffline() || !await Manager.Covered(() => Manager.ClaimBooster(message))) return;
        // Started and not awaited, so the row turns to its taken state at once and not after the
        // reward.
        Start(() => RewardHelperNew.OnRewarded(new RewardItem(cardId, 1), Alive(_loaderIcon), nameof(DonationCardMessageItem)));
        if (!IsDisposed) RefreshUI();
    }
}
