namespace Torvik.Quenbar.Hosting;

/// <summary>One lasting connection for each player, in a team or not, over which the team's news is pushed.</summary>
sealed class TeamChannel : Feature
{
    readonly Dictionary<string, IPeer> _games = [];

    public override void Map(Routes routes) => routes.MapChannel(ApiCalls.TeamChannel, Open);

    /// <summary>The players whose games are connected at this moment.</summary>
    public List<string> Listening
    {
        get
        {
            lock (Server.Live) return [.. _games.Keys];
        }
    }

    public bool IsOpen(string player)
    {
        lock (Server.Live) return _games.ContainsKey(player);
    }

    /// <summary>To all who are members at this moment, the sender too, once the transaction is stored.</summary>
    public void Push(Call call, int team, object record)
    {
        var members = call.Db.Query<string>("SELECT player FROM team_members WHERE team = @team", new { team });
        var bytes = WireJson.Write(record);
        call.AfterCommit(() =>
        {
            foreach (var member in members) _games.GetValueOrDefault(member)?.Send(bytes);
        });
    }

    /// <summary>A replaced connection is closed in good order, so that its game does not open it again.</summary>
    Listener Open(Call call, IPeer game)
    {
        if (_games.Remove(call.Player, out var earlier)) earlier.Close();
        _games[call.Player] = game;
        return new(_games, call.Player, game);
    }

    /// <summary>A game only listens here: what it has to say goes by request.</summary>
    sealed class Listener(Dictionary<string, IPeer> games, string player, IPeer game) : IPeer
    {
        public void Send(byte[] message)
        {
        }

        public void Close()
        {
            if (games.GetValueOrDefault(player) == game) games.Remove(player);
        }

        public void BreakOff() => Close();
    }
}
