using System.Security.Cryptography;

namespace Torvik.Quenbar.Hosting;

/// <summary>One player's place in a duel.</summary>
sealed class DuelSeat(DuelMatch match, int logicalId, MatchmakingPlayer player)
{
    const int MostRelaysPerSecond = 5;

    readonly Queue<DateTimeOffset> _relayed = [];

    public DuelMatch Match => match;

    public int LogicalId => logicalId;

    /// <summary>Opens the seat. The opponent never sees it.</summary>
    public string Token { get; } = RandomNumberGenerator.GetHexString(32);

    /// <summary>Null before the login and after leaving.</summary>
    public IPeer? Game { get; set; }

    /// <summary>The highest that the player has finished, once the game has told it.</summary>
    public int? Region { get; set; }

    public bool IsReady { get; set; }

    public bool HasLeft { get; private set; }

    /// <summary>Its player has left on purpose while time was left, and so has lost.</summary>
    public bool HasGivenUp { get; private set; }

    public PlayerScore Score { get; set; } = new() { Id = logicalId };

    public string SessionIdAsSeenBy(DuelSeat viewer) => viewer == this ? Token : "other-" + match.Id;

    public MatchmakingPlayer PlayerAsSeenBy(DuelSeat viewer) => new()
    {
        UserId = player.UserId,
        PlayerSessionId = SessionIdAsSeenBy(viewer),
        DisplayName = player.DisplayName,
        CountryCode = player.CountryCode,
        Rank = player.Rank,
        Score = player.Score,
        UserAttributes = player.UserAttributes?.DeepClone(),
    };

    public void Send(int opCode, object payload, int sender = 0) =>
        Game?.Send(new DuelFrame(opCode, sender, payload as byte[] ?? WireJson.Write(payload)).ToBytes());

    /// <summary>Counts a message for the opponent; false when there have been too many.</summary>
    public bool MayRelay(DateTimeOffset now)
    {
        while (_relayed.TryPeek(out var oldest) && (now - oldest).TotalSeconds >= 1) _relayed.Dequeue();
        if (_relayed.Count >= MostRelaysPerSecond) return false;
        _relayed.Enqueue(now);
        return true;
    }

    public void GiveUp()
    {
        HasGivenUp = !HasLeft && !match.IsTimeUp;
        Leave();
    }

    /// <summary>For good: nobody connects again.</summary>
    public void Leave()
    {
        if (HasLeft) return;
        HasLeft = true;
        var game = Game;
        Game = null;
        game?.Close();
        match.OnLeft(this);
    }
}
