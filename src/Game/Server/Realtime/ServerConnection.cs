using System.Collections.Concurrent;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>A lasting connection to the server. What comes waits in an inbox, which the game's thread empties once a frame.</summary>
public sealed class ServerConnection
{
    readonly Inbox _inbox;
    readonly IPeer _server;

    ServerConnection(Inbox inbox, IPeer server) => (_inbox, _server) = (inbox, server);

    public event Action<byte[]>? Received;

    /// <summary>Raised once, in a later frame: with null after a close in good order by either side, else with the error.</summary>
    public event Action<Exception?>? Ended;

    public bool IsOpen { get; private set; } = true;

    /// <summary>Throws when the server refuses it or does not answer in time. The first event comes in a later frame.</summary>
    /// <param name="withSession">Sends the player's session along; only to the server that gave it.</param>
    public static async Task<ServerConnection> Open(string url, bool withSession)
    {
        var ticket = withSession
            ? BackendClient.Instance.Context?.SessionTicket ?? throw new IOException(ServerHttpApiRequest.NotLoggedIn)
            : null;
        var inbox = new Inbox();
        var connection = new ServerConnection(inbox, await ServerExchange.Within((link, stop) => link.Open(url, ticket, inbox, stop)));
        Work.Start(connection.Listen, nameof(ServerConnection));
        return connection;
    }

    public void Send(byte[] message)
    {
        if (IsOpen) _server.Send(message);
    }

    /// <summary>What has not been handed over yet is dropped.</summary>
    public void Close()
    {
        if (!IsOpen) return;
        IsOpen = false;
        _server.Close();
    }

    async Task Listen()
    {
        Exception? fault = null;
        do
        {
            await Clock.Real.NextFrame();
            var hasEnded = _inbox.HasEnded;   // read first: all that came before the end is in the inbox then
            while (IsOpen && _inbox.Messages.TryDequeue(out var message)) Deliver(message);
            if (!hasEnded || !IsOpen) continue;
            IsOpen = false;
            if (_inbox.IsBroken) fault = new IOException("The connection to the server broke off");
        }
        while (IsOpen);
        Ended?.Invoke(fault);
    }

    void Deliver(byte[] message)
    {
        try { Received?.Invoke(message); }
        catch (Exception error) { Mistakes.Report($"[{nameof(ServerConnection)}] {error}"); }
    }

    /// <summary>The game's end, called on any thread.</summary>
    sealed class Inbox : IPeer
    {
        public readonly ConcurrentQueue<byte[]> Messages = new();
        public volatile bool HasEnded;
        public volatile bool IsBroken;

        public void Send(byte[] message)
        {
            if (!HasEnded) Messages.Enqueue(message);
        }

        public void Close() => HasEnded = true;

        public void BreakOff()
        {
            if (HasEnded) return;
            IsBroken = true;
            HasEnded = true;
        }
    }
}
