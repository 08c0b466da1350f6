/*
 * Turns team chat messages into things that can be claimed: requests for help, donated cards and
 * the gifts of a new team level. A request is posted by AskForHelp, filled helper by helper
 * through Help, and cashed by its sender through ClaimHelp once it is full. Cards start in Give,
 * and both they and level gifts are taken through ClaimGifts. The two claim paths meet in Claim,
 * which books a row in team_claims; a request listed there no longer counts as open. When members
 * come or go, AskFirstToCome and FitRequests adjust the requests still open.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>Help requests, cards that members give, and the gift of a new level. Each can be claimed once.</summary>
sealed class TeamGifts : TeamFeature
{
    /// <summary>A day, less a minute by which the game's clock may be ahead.</summary>
    const int BetweenRequests = Allowances.Day - 60;

    public override void Map(Routes routes)
    {
        // The wait is settled here and handed in, so AskForHelp itself knows no interval and
        // another caller may choose its own.
        routes.Map<SendHelpRequestMessageRequest, SendMessageResult>(
            ApiCalls.SendHelpRequestMessage, (call, request) => AskForHelp(call, request, call.Now + BetweenRequests));
        routes.Map<HelpMessageRequest, HelpMessageResult>(ApiCalls.HelpMessage, Help);
        routes.Map<ClaimHelpRequest, ResultEmpty>(ApiCalls.ClaimHelp, ClaimHelp);
        routes.Map<SendDonateMessageRequest, SendMessageResult>(ApiCalls.SendDonateMessage, Give);
        routes.Map<ClaimGiftsRequest, ResultEmpty>(ApiCalls.ClaimGifts, ClaimGifts);
    }

    /// <param name="again">When the call's player may ask the next time.</param>
    public SendMessageResult AskForHelp(Call call, SendHelpRequestMessageRequest request, int again)
    {
        call.RequireMember(request.TeamId);
        var wish = request.Reward;
        // Id and amount must match within one offer, so an offered item in an amount that no entry
        // lists is refused.
        if (!Tables.Offers.RequestRewardEntries.Any(offer => offer.Id == wish.Id && offer.Amount == wish.Amount))
            throw new Refusal("That cannot be asked for");
        // Comes after the check of the wish, so asking for something not on offer is refused
        // before the allowance is touched.
        if (!call.TryUse("help request", 1, again))
            throw new Refusal(ServerErrorCodes.ReachHelpRequestLimit, "One request a day");
        var others = TeamRow.Get(call, request.TeamId).Size - 1;
        // The sender cannot help, hence the team's size less one. Alone in a team that gives 0,
        // raised to 1, since a request wanting no help would count as full at once. A team of 4
        // gives 3, if Values.MaxHelp allows as many. Math.Clamp throws when its upper bound is
        // below its lower one, so Values.MaxHelp must be at least 1.
        var help = new MsgHelpRequest { MaxHelp = Math.Clamp(others, 1, Values.MaxHelp) };
        var message = TeamChat.From(call, MsgTypes.HELP_REQUEST, help);
        // Built anew from id and amount, so nothing else that the request's reward may carry
        // reaches the message.
        message.Gifts = [new() { Id = wish.Id, Amount = wish.Amount }];
        return Chat.Post(call, request.TeamId, message);
    }

    public HelpMessageResult Help(Call call, HelpMessageRequest request)
    {
        var (message, help) = HelpRequest(call, request.TeamId, request.MsgId);
        if (message.SenderId == call.Player) throw new Refusal("Nobody helps with an own request");
        // Each player helps once per request. At MaxHelp helpers the request is full, which is the
        // very state that ClaimHelp waits for.
        if (help.Helpers.Count >= help.MaxHelp || help.Helpers.Contains(call.Player)) throw new Refusal("No more help is needed");
        help.Helpers.Add(call.Player);
        // The helper was added to the decoded content, so that object has to go along with the
        // message.
        Chat.Change(call, request.TeamId, message, help);
        call.Db.Execute("UPDATE team_members SET helps = helps + 1 WHERE player = @Player", new { call.Player });
        var reward = Values.HelperReward;
        // Experience is 0, so helping never raises the level. If the helper's reward is another
        // item than activity, Earn books nothing and still returns the team's current weekly
        // figure.
        var progress = Rewards.Earn<TeamProgress>(call, request.TeamId, 0, reward.Id == TeamTables.ActivityItem ? reward.Amount : 0);
        return new() { Reward = reward, WeeklyActivity = progress.WeeklyActivity };
    }

    /// <summary>Who joins sees nothing from before. What somebody has asked alone in the team is therefore asked anew.</summary>
    public static void AskFirstToCome(Call call, int team) => call.Db.Execute(
        """
        UPDATE team_messages SET sent = @Now WHERE team = @team AND type = @type AND id NOT IN (SELECT message FROM team_claims)
            AND sender IN (SELECT player FROM team_members WHERE team = @team)
            AND (SELECT COUNT(*) FROM team_members WHERE team = @team) = 2
        """,
        new { call.Now, team, type = MsgTypes.HELP_REQUEST });

    /// <summary>When somebody has left, each member's latest request wants no more help than the others can still give.</summary>
    public void FitRequests(Call call, int team)
    {
        // Must be read after the leaver's row is deleted, as TeamMembers.Exit does, or the leaver
        // would still count as a possible helper.
        var members = call.Db.Query<string>("SELECT player FROM team_members WHERE team = @team", new { team }).ToList();
        // Claimed requests are filtered out before MAX(id), so each sender's newest open request
        // is found, even if a later one has been claimed.
        var requests = call.Db.Query<(int, string)>(
            """
            SELECT MAX(id), sender FROM team_messages
            WHERE team = @team AND type = @type AND sender IN @members AND id NOT IN (SELECT message FROM team_claims) GROUP BY sender
            """,
            new { team, type = MsgTypes.HELP_REQUEST, members }).ToList();
        foreach (var (id, sender) in requests)
        {
            var (message, help) = HelpRequest(call with { Player = sender }, team, id);
            // Those who could still help, together with those who have, even if they left since.
            // With members A, B, C, sender A and a former member D among the helpers, that is B,
            // C, D: 3. Helpers are distinct and never the sender, so the result cannot fall below
            // the help already given.
            var most = Math.Max(1, members.Union(help.Helpers).Count(helper => helper != sender));
            // The limit is only ever lowered. Lowering it to the number of helpers already there
            // makes the request ready to claim.
            if (help.MaxHelp <= most) continue;
            help.MaxHelp = most;
            Chat.Change(call, team, message, help);
        }
    }

    public SendMessageResult Give(Call call, SendDonateMessageRequest request)
    {
        call.RequireMember(request.TeamId);
        var receiver = request.ReceiverId ?? "";
        // An empty receiver means a card for the whole team, which TakeCard lets any member but
        // the giver take.
        if (receiver.Length > 0) call.RequireTeammate(request.TeamId, receiver);
        // The quality named by the game is what CountCard books, so it has to agree with the card
        // table. An unknown card is refused inside QualityOf.
        if (QualityOf(request.BoosterId) != request.BoosterType) throw new Refusal("The card is of another quality");
        var message = TeamChat.From(call, MsgTypes.DONATE, new MsgDonation { BoosterId = request.BoosterId });
        message.ReceiverId = receiver;
        CountCard(call, request.BoosterType, given: 1, taken: 0);
        return Chat.Post(call, request.TeamId, message);
    }

    public ResultEmpty ClaimGifts(Call call, ClaimGiftsRequest request)
    {
        var message = TeamChat.Get(call, request.TeamId, request.MsgId);
        // The id of the player's own join line, written by TeamMembers.Enter. Gifts with a smaller
        // id are older than the membership.
        var joinedAt = call.Db.ExecuteScalar<int>("SELECT join_message FROM team_members WHERE player = @Player", new { call.Player });
        if (message.MsgId < joinedAt) throw new Refusal("That was given before the player joined");
        if (message.MsgType == MsgTypes.TEAM_LEVEL_UP) Claim(call, message);
        else if (message.MsgType == MsgTypes.DONATE) TakeCard(call, request.TeamId, message);
        else throw new Refusal("That is no gift");
        return new();
    }

    public int QualityOf(int card) => (int)(Tables.Cards.Find(row => row.Id == card) ?? throw new Refusal("No such card")).Quality;

    void TakeCard(Call call, int team, Message message)
    {
        // The giver can never take the card back, not even one that was meant for the whole team.
        var isMeant = message.SenderId != call.Player && (message.ReceiverId.Length == 0 || message.ReceiverId == call.Player);
        if (!isMeant) throw new Refusal("The card is for somebody else");
        var donation = message.ConvertContent<MsgDonation>()!;
        // Looked up before the claim is booked, so a card missing from the table is refused while
        // nothing has been written.
        var quality = QualityOf(donation.BoosterId);
        Claim(call, message);
        donation.ClaimedBy = [call.Player];
        CountCard(call, quality, given: 0, taken: 1);
        Chat.Change(call, team, message, donation);
    }

    static ResultEmpty ClaimHelp(Call call, ClaimHelpRequest request)
    {
        var (message, help) = HelpRequest(call, request.TeamId, request.MsgId);
        if (message.SenderId != call.Player) throw new Refusal("Somebody else asked for that");
        // With MaxHelp 3, two helpers are too few and the third opens the claim. FitRequests may
        // open it too, by lowering MaxHelp.
        if (help.Helpers.Count < help.MaxHelp) throw new Refusal("More help is needed");
        Claim(call, message);
        return new();
    }

    /// <summary>
    /// Yields the message with its decoded content. Callers that alter the content must hand both
    /// to Chat.Change.
    /// </summary>
    static (Message Message, MsgHelpRequest Help) HelpRequest(Call call, int team, int id)
    {
        var message = TeamChat.Get(call, team, id);
        if (message.MsgType != MsgTypes.HELP_REQUEST) throw new Refusal("That is no request for help");
        return (message, message.ConvertContent<MsgHelpRequest>()!);
    }

    /// <summary>
    /// Refuses a message already marked as claimed. The mark is also set on the object in hand,
    /// because TakeCard passes the same message on to Chat.Change.
    /// </summary>
    static void Claim(Call call, Message message)
    {
        if (message.GiftsClaimed) throw new Refusal("That has been claimed");
        call.Db.Execute("INSERT INTO team_claims (message, player) VALUES (@MsgId, @Player)", new { message.MsgId, call.Player });
        message.GiftsClaimed = true;
    }

    /// <summary>
    /// Keeps one row per player and quality: the first card creates it, later ones add to it. A row
    /// with 4 given and 2 taken becomes 5 and 2 after another gift. TeamMembers.Exit deletes these
    /// rows when the player leaves.
    /// </summary>
    static void CountCard(Call call, int quality, int given, int taken) => call.Db.Execute(
        """
        INSERT INTO team_cards (player, quality, given, taken) VALUES (@Player, @quality, @given, @taken)
        ON CONFLICT (player, quality) DO UPDATE SET given = team_cards.given + @given, taken = team_cards.taken + @taken
        """,
        new { call.Player, quality, given, taken });
}
