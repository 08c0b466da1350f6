namespace Torvik.Quenbar.Hosting;

/// <summary>Stands before the server's end of a connection: takes the lock, ends it only once, and drops a game that breaks it.</summary>
sealed class GuardedPeer(GameServer server, IPeer rules, IPeer game) : IPeer
{
    bool _hasEnded;

    public void Send(byte[] message)
    {
        lock (server.Live)
        {
            if (_hasEnded) return;
            if (message.Length <= WireLimits.MessageToServer && server.Guard("A message", () => rules.Send(message))) return;
            game.BreakOff();
            BreakOff();
        }
    }

    public void Close() => End(rules.Close);

    public void BreakOff() => End(rules.BreakOff);

    void End(Action tell)
    {
        lock (server.Live)
        {
            if (_hasEnded) return;
            _hasEnded = true;
            server.Guard("The end of a connection", tell);
        }
    }
}
