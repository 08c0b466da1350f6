using System.Globalization;

namespace Torvik.Quenbar.Hosting;

/// <summary>What the simulated cooks do for people, through the same rules as a player. They never write a text.</summary>
sealed class CookDeeds : TeamFeature
{
    // Seconds.
    const int Round = 4;
    const int Thinking = 4;
    const int LeftToPeople = 20;
    const int Recently = 600;
    const int BetweenRequests = 60;

    /// <summary>As many as the team's task wants to see helped.</summary>
    const int RequestsPerDay = 3;

    /// <summary>When the chat opens; for older ones somebody has to look.</summary>
    const int LinesInSight = 20;

    const int ApplicantsPerDay = 4;
    const string AllCooks = "(SELECT player FROM cooks)";

    int _round;

    public override void Tick(Call call)
    {
        if (!Server.Options.HasCooks || _round == call.Now / Round) return;
        _round = call.Now / Round;
        Answer(call);
        Help(call);
        TakeGifts(call);
        LeaveDesertedTeams(call);
        var people = call.Db.Query<(string Id, int Seen)>($"SELECT id, seen FROM players WHERE id NOT IN {AllCooks} ORDER BY created");
        foreach (var (id, seen) in people)
            if (call.Now - seen < Recently || Channel.IsOpen(id)) KeepCompany(call with { Player = id });
    }

    /// <summary>Approves requests to the teams that cooks lead, and accepts invitations.</summary>
    void Answer(Call call)
    {
        var before = new { made = call.Now - Thinking, call.Now };
        var requests = call.Db.Query<(string, int, string)>(
            $"""
            SELECT t.owner, t.id, r.player FROM team_requests r JOIN teams t ON t.id = r.team
            WHERE t.owner IN {AllCooks} AND r.made NOT BETWEEN @made + 1 AND @Now
            """,
            before);
        foreach (var (leader, team, applicant) in requests)
            Try(call, leader, cook => Applications.Approve(cook, new() { TeamId = team, ApprovedUserId = applicant }));
        var invitations = call.Db.Query<(string, int)>(
            $"SELECT player, team FROM team_invitations WHERE player IN {AllCooks} AND made NOT BETWEEN @made + 1 AND @Now", before);
        foreach (var (invited, team) in invitations) Try(call, invited, cook => Applications.Accept(cook, new() { TeamId = team }));
    }

    /// <summary>One helper a round. The request of a cook waits until a person has helped first.</summary>
    void Help(Call call)
    {
        foreach (var (id, team, sender) in Unclaimed(call, MsgTypes.HELP_REQUEST))
        {
            if (CooksOf(call, team) is not [var reader, ..] cooks) continue;
            var help = TeamChat.Get(call with { Player = reader }, team, id).ConvertContent<MsgHelpRequest>()!;
            if (help.Helpers.Count >= help.MaxHelp || (cooks.Contains(sender) && help.Helpers.Count == 0)) continue;
            TryAny(call, cooks, cook => Gifts.Help(cook, new() { TeamId = team, MsgId = id }));
        }
    }

    /// <summary>A person's card for anyone is left to the people for a while. Who joined after a gift may not take it.</summary>
    void TakeGifts(Call call)
    {
        foreach (var (id, team, sender) in Unclaimed(call, MsgTypes.DONATE))
        {
            if (CooksOf(call, team, since: id) is not [var reader, ..] cooks || cooks.Contains(sender)) continue;
            var gift = TeamChat.Get(call with { Player = reader }, team, id);
            var isDue = gift.ReceiverId.Length == 0 ? call.Now - gift.SendTime >= LeftToPeople : cooks.Contains(gift.ReceiverId);
            if (isDue) TryAny(call, cooks, cook => Thank(cook, team, id));
        }
    }

    void Thank(Call cook, int team, int gift)
    {
        Gifts.ClaimGifts(cook, new() { TeamId = team, MsgId = gift });
        SendEmoji(cook, team);
    }

    /// <summary>Free cooks do not stay among themselves: the next team that a person founds needs them.</summary>
    void LeaveDesertedTeams(Call call)
    {
        var stranded = call.Db.Query<(string, int)>(
            $"""
            SELECT m.player, m.team FROM team_members m JOIN cooks c ON c.player = m.player
            WHERE c.is_free = 1 AND m.team NOT IN (SELECT team FROM team_members WHERE player NOT IN {AllCooks})
            """);
        foreach (var (player, team) in stranded) Try(call, player, cook => Members.Leave(cook, team));
    }

    /// <summary>One deed a round for a person who is playing.</summary>
    void KeepCompany(Call person)
    {
        if (person.TeamOf(person.Player) is not { } team)
        {
            Invite(person);
            return;
        }
        var cooks = CooksOf(person, team);
        var wishes = Tables.Offers.RequestRewardEntries;
        _ = Daily(person, "greeted", 1, cooks, cook => SendEmoji(cook, team))
            || (IsTimeToAsk(person, team) && Daily(
                person, "asked for help", RequestsPerDay, cooks,
                cook => Gifts.AskForHelp(cook, new() { TeamId = team, Reward = Any(wishes) }, again: cook.EndOfDay())))
            || Daily(person, "given a card", 1, cooks, cook => GiveCard(cook, team));
        if (person.OwnerOf(team) != person.Player) return;
        var free = person.Db.Query<string>(
            "SELECT player FROM cooks EXCEPT SELECT player FROM team_members EXCEPT SELECT player FROM team_requests ORDER BY 1");
        Daily(person, "applied to", ApplicantsPerDay, [.. free], cook => Applications.Request(cook, new() { Teams = [team] }));
    }

    /// <summary>
    /// They ask one after another, and not while the person, who sees nothing from before his joining, finds a whole day's requests
    /// that still wait for a first helper.
    /// </summary>
    static bool IsTimeToAsk(Call person, int team)
    {
        var latest = person.Db.Query<(int Id, int Sent)>(
            $"""
            SELECT id, sent FROM (SELECT * FROM team_messages WHERE team = @team ORDER BY id DESC LIMIT {LinesInSight})
            WHERE type = @type AND sender IN {AllCooks} AND id > (SELECT join_message FROM team_members WHERE player = @Player)
            ORDER BY id DESC LIMIT {RequestsPerDay}
            """,
            new { team, person.Player, type = MsgTypes.HELP_REQUEST }).ToList();
        if (latest.Count > 0 && person.Now - latest[0].Sent is >= 0 and < BetweenRequests) return false;
        return latest.Count < RequestsPerDay
            || latest.Exists(request => TeamChat.Get(person, team, request.Id).ConvertContent<MsgHelpRequest>()!.Helpers.Count > 0);
    }

    /// <summary>The most demanding private team that the person is good enough for.</summary>
    void Invite(Call person)
    {
        var teams = TeamRow.Where(
            person,
            $"""
            t.owner IN {AllCooks} AND t.type = @type AND t.requirement <= (SELECT trophy FROM players WHERE id = @Player)
            ORDER BY t.requirement DESC LIMIT 1
            """,
            new { person.Player, type = TeamTypes.Close });
        if (teams.FirstOrDefault() is not { } team) return;
        Daily(person, "invited", 1, [team.Owner], cook => Applications.Invite(cook, new() { TeamId = team.Id, Users = [person.Player] }));
    }

    void GiveCard(Call cook, int team)
    {
        var card = Any(Values.CookCards);
        Gifts.Give(cook, new() { TeamId = team, BoosterId = card, BoosterType = Gifts.QualityOf(card) });
    }

    void SendEmoji(Call cook, int team) =>
        Chat.SendEmoji(cook, new() { TeamId = team, Emoji = Any(Values.CookEmojis).ToString(CultureInfo.InvariantCulture) });

    /// <summary>Has one of the cooks do for the person what is done only so often a day.</summary>
    bool Daily(Call person, string deed, int most, List<string> cooks, Action<Call> work) =>
        person.Used(deed, person.EndOfDay()) < most && TryAny(person, cooks, work) && person.TryUse(deed, most, person.EndOfDay());

    bool TryAny(Call call, List<string> cooks, Action<Call> work)
    {
        var first = Server.Random.Next(cooks.Count);
        return cooks.Skip(first).Concat(cooks.Take(first)).Any(cook => Try(call, cook, work));
    }

    /// <summary>The rules that cooks use refuse before they change anything, so the round can go on after a refusal.</summary>
    static bool Try(Call call, string cook, Action<Call> work)
    {
        try { work(call with { Player = cook }); }
        catch (Refusal) { return false; }
        call.Db.Execute("UPDATE players SET seen = @Now WHERE id = @cook", new { call.Now, cook });
        return true;
    }

    T Any<T>(List<T> things) => things[Server.Random.Next(things.Count)];

    /// <param name="since">The message that they must have seen come.</param>
    static List<string> CooksOf(Call call, int team, int since = int.MaxValue) => [.. call.Db.Query<string>(
        $"SELECT player FROM team_members WHERE team = @team AND player IN {AllCooks} AND join_message <= @since ORDER BY 1",
        new { team, since })];

    /// <summary>Those of cooks only for a day; those of people for good, because the server may have stopped right after them.</summary>
    static IEnumerable<(int Id, int Team, string Sender)> Unclaimed(Call call, MsgTypes type) => call.Db.Query<(int, int, string)>(
        $"""
        SELECT id, team, sender FROM team_messages
        WHERE type = @type AND sent NOT BETWEEN @newest + 1 AND @Now AND (sent >= @oldest OR sender NOT IN {AllCooks})
            AND id NOT IN (SELECT message FROM team_claims)
        ORDER BY id
        """,
        new { type, call.Now, oldest = call.Now - Allowances.Day, newest = call.Now - Thinking });
}
