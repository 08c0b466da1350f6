/*
 * Handles help requests, donated cards and the claiming of gifts, which live as messages in the
 * team's chat. Each operation runs its request through OpenDealsProfile.Current.Make with a
 * TeamDeal, and treats null as a failure that leaves the message and the inventory unchanged.
 * After a success it updates the message, the member's counts or the save. A message's content is
 * stored in converted form, so a change means reading it with ConvertContent, altering the object
 * and writing it back with ToContent. ClaimBooster builds on ClaimGifts.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team.Model;
using static Torvik.Quenbar.Server.ServerHttpApiAsync;

namespace Torvik.Quenbar.Team;

/// <summary>Help requests and gifts in the chat. A message that is passed in is changed in place; the caller grants.</summary>
public static class TeamGifts
{
    /// <summary>Asks the team for help, behind the loading window. When the answer to an earlier try was lost, that one counts.</summary>
    public static async Task<bool> TeamRequest(this TeamManager team, RewardItem reward)
    {
        var request = new SendHelpRequestMessageRequest
        {
            UserId = team.SelfUserId,
            TeamId = team.SelfTeamId,
            Reward = new() { Id = reward.Id, Amount = reward.Amount },
        };
        // Set by Send when the server says that the limit is reached, which is taken as proof that
        // an earlier request got through. A null result with this flag therefore goes down the
        // path of success.
        var hasAsked = false;
        var deal = new TeamDeal { Deed = TaskCompleteType.ETT_TeamRequest };
        var result = await team.Covered(() => OpenDealsProfile.Current.Make(deal, Send, request));
        if (result == null && !hasAsked)
        {
            team.ShowNetworkAnomalyTips();
            return team.Failed();
        }
        // In the limit case Make has seen just a null, so the deed is dropped explicitly here.
        OpenDealsProfile.Current.Forget(TaskCompleteType.ETT_TeamRequest);
        // Counted before StoreCacheFile, so that the stored file holds the new count.
        TeamManager.Counters.OnTeamRequest();
        TeamEventDefine.TeamRequestMessageSendSuccess.SendEventMessage(team.SelfTeamId, reward.Id);
        GameSave.StoreCacheFile(true);
        // Without an answer there is no message to add, so the chat fetches what is newer than its
        // last known line. That runs on its own, and the method returns true without waiting for
        // it.
        if (result != null) team.AdditionLocalMessage(result.Message);
        else Work.Start(() => TeamCatchUp.Messages(team), nameof(TeamCatchUp));
        return true;

        async Task<SendMessageResult?> Send(SendHelpRequestMessageRequest sent)
        {
            // RequestApi is called directly because the error code is needed, which a plain null
            // would hide.
            try { return await RequestApi<SendHelpRequestMessageRequest, SendMessageResult>(ServerHttpApi.SendHelpRequestMessage, sent); }
            catch (ServerHttpException error)
            {
                hasAsked = error.ErrorCode == (int)ServerErrorCodes.ReachHelpRequestLimit;
                return null;
            }
        }
    }

    /// <returns>What the helper gets; null after a failure.</returns>
    public static async Task<RewardItem?> HelpTeamRequest(this TeamManager team, Message message)
    {
        var result = await OpenDealsProfile.Current.Make(
            new() { Deed = TaskCompleteType.ETT_TeamHelp },
            HelpMessageAsync,
            new HelpMessageRequest { UserId = team.SelfUserId, TeamId = team.SelfTeamId, MsgId = message.MsgId });
        if (result == null)
        {
            team.Failed();
            return null;
        }
        // Unreadable or missing content starts as a new request object, so the helper is still
        // recorded. The check before Add keeps a player from being listed twice.
        var help = message.ConvertContent<MsgHelpRequest>() ?? new();
        if (!help.Helpers.Contains(team.SelfUserId)) help.Helpers.Add(team.SelfUserId);
        message.Content = Message.ToContent(help);
        // The team's figure is a total and replaces the old one, while the player's own is a sum
        // and grows by the reward, provided that the reward is activity at all.
        team.TeamProfile?.WeeklyActivity = result.WeeklyActivity;
        if (result.Reward.Id == SharedConsts.TeamActivityId) team.SelfMember?.Activity += result.Reward.Amount;
        return new(result.Reward.Id, result.Reward.Amount);
    }

    public static async Task<bool> ClaimTeamRequest(this TeamManager team, Message message)
    {
        var result = await OpenDealsProfile.Current.Make(
            Claiming(message),
            ClaimHelpRequestAsync,
            new ClaimHelpRequest { UserId = team.SelfUserId, TeamId = team.SelfTeamId, MsgId = message.MsgId });
        if (result == null) return team.Failed();
        team.MarkClaimed(message);
        // Sends the id of the first gift, or 0 when the message has none.
        TeamEventDefine.ClaimTeamRequestSuccess.SendEventMessage(team.SelfTeamId, message.Gifts.FirstOrDefault()?.Id ?? 0);
        return true;
    }

    /// <summary>Gives one of the player's cards away, behind the loading window.</summary>
    /// <param name="receiverId">Empty for whoever takes it first.</param>
    public static async Task<bool> DonateBooster(this TeamManager team, CardEntry cardEntry, string? receiverId)
    {
        // The price is one copy of the card itself.
        var deal = new TeamDeal { Price = new(cardEntry.Id, 1), Deed = TaskCompleteType.ETT_DonateBooster };
        var result = await team.Covered(() => OpenDealsProfile.Current.Make(deal, SendDonateMessageAsync, new SendDonateMessageRequest
        {
            UserId = team.SelfUserId,
            TeamId = team.SelfTeamId,
            ReceiverId = receiverId,
            BoosterId = cardEntry.Id,
            BoosterType = (int)cardEntry.Quality,
        }));
        if (result == null)
        {
            team.ShowNetworkAnomalyTips();
            return team.Failed();
        }
        // From here on the server has accepted the card. It leaves the inventory now and not
        // before, so a failed request costs nothing, and the file is stored after the removal so
        // that the card does not come back with the next load.
        TeamManager.Counters.OnDonateBooster(cardEntry);
        var inventory = GameSave.Current.Get<PersistenceProfile>();
        inventory.DonateCard(cardEntry.Id, 1);
        inventory.SaveToCache();
        TeamEventDefine.DonateBoosterMessageSendSuccess.SendEventMessage(cardEntry.Id);
        GameSave.StoreCacheFile(true);
        team.AdditionLocalMessage(result.Message);
        Count(team.SelfMember?.Donate, cardEntry);
        return true;
    }

    public static async Task<bool> ClaimGifts(this TeamManager team, Message message)
    {
        var result = await OpenDealsProfile.Current.Make(
            Claiming(message),
            ClaimGiftsAsync,
            new ClaimGiftsRequest { UserId = team.SelfUserId, TeamId = team.SelfTeamId, MsgId = message.MsgId });
        // Returns false without logging; ClaimBooster logs the failure under its own name.
        if (result == null) return false;
        team.MarkClaimed(message);
        return true;
    }

    /// <summary>Takes the card that a teammate has given.</summary>
    public static async Task<bool> ClaimBooster(this TeamManager team, Message message)
    {
        if (!await team.ClaimGifts(message)) return team.Failed();
        var donation = message.ConvertContent<MsgDonation>() ?? new();
        // Replaces the whole list, as a card has a single taker.
        donation.ClaimedBy = [team.SelfUserId];
        message.Content = Message.ToContent(donation);
        // A card that the configuration does not know gives null, and Count then does nothing.
        Count(team.SelfMember?.Claim, GameConfig.Current.QueryById<CardEntry>(donation.BoosterId));
        return true;
    }

    /// <summary>
    /// A donation names its card in the content, so the reward is one copy of it. Other messages,
    /// and a donation whose content cannot be read, use their Gifts.
    /// </summary>
    static TeamDeal Claiming(Message message) => new()
    {
        MsgId = message.MsgId,
        Rewards = message.MsgType == MsgTypes.DONATE && message.ConvertContent<MsgDonation>() is { } donation
            ? [new(donation.BoosterId, 1)]
            : message.Gifts.ToRewardItems(),
    };

    /// <summary>The list may hold a newer copy of the message by now.</summary>
    static void MarkClaimed(this TeamManager team, Message message)
    {
        // Marks both the message passed in and the one in the list, which may be different
        // objects. A message that has left the list is skipped.
        message.GiftsClaimed = true;
        team.Chat.GetMessageByMsgId(message.MsgId)?.GiftsClaimed = true;
    }

    /// <summary>
    /// Quality n is counted at index n - 1, and a short list is filled with zeros first: [2] with
    /// quality 3 becomes [2, 0, 0] and then [2, 0, 1]. Quality must be at least 1, as 0 would give
    /// the index -1.
    /// </summary>
    static void Count(List<int>? byQuality, CardEntry? card)
    {
        if (byQuality == null || card == null) return;
        while (byQuality.Count < (int)card.Quality) byQuality.Add(0);
        byQuality[(int)card.Quality - 1]++;
    }
}
