/*
 * Drives the duel client through opening, login, messages and breaking off, without a network. The
 * constructor registers HandLink as the server link and starts connecting, so each test begins
 * with a connection under way. HandLink is both the link and the far end: what the client sends
 * lands in Got, and the test answers through Game. The client's events are written to _heard as
 * words, whose order is then compared.
 */
using System.Text;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Tests.Server;

/// <summary>The test plays the duel server by hand.</summary>
public sealed class RealtimeTests : IRTSEventDelegate, IDisposable
{
    readonly GameRig _rig = GameRig.Start();
    readonly HandLink _link = new();
    readonly List<string> _heard = [];
    readonly RTSClient _client;
    readonly Task<bool> _connecting;

    public RealtimeTests()
    {
        // Must come before the client connects, or it would use the link the rig came with.
        _rig.Game.Set<ServerLink>(_link);
        _client = new(this);
        _connecting = _client.ConnectToServer("", 5170, "token");
    }

    public void Dispose() => _rig.Dispose();

    void IRTSEventDelegate.OnOpenEvent(object sender, EventArgs args, RTSClient client) => _heard.Add("open");

    void IRTSEventDelegate.OnCloseEvent(object sender, EventArgs args, RTSClient client) => _heard.Add("close");

    void IRTSEventDelegate.OnDataReceived(object sender, DuelFrame args, RTSClient client) => _heard.Add($"{args.OpCode}");

    void IRTSEventDelegate.OnConnectionErrorEvent(object sender, Exception args, RTSClient client) => _heard.Add("error");

    void IRTSEventDelegate.OnLoginEvent(object sender, EventArgs args, RTSClient client) => _heard.Add("login");

    void IRTSEventDelegate.OnLoginFailedEvent(object sender, EventArgs args, RTSClient client) => _heard.Add("failed");

    [Fact]
    public void What_another_thread_receives_is_heard_in_its_order_on_the_games()
    {
        // Lets the connection open, since HandLink.Game is null until then.
        _rig.Run(0.1);
        var network = new Thread(() =>
        {
            _link.Game.Send(new DuelFrame(DuelOpCodes.Login, 0, []).ToBytes());
            _link.Game.Send(new DuelFrame(DuelOpCodes.PlayerAccepted, 0, [.. """{"playerSessionId":"token"}"""u8]).ToBytes());
            // Two bytes that are no frame. Nothing is heard of them: 104 follows 108 directly in
            // the expected text.
            _link.Game.Send([1, 2]);
        });
        // Join lets all three messages arrive before the game runs another frame, so the order
        // heard does not depend on thread timing.
        network.UnsafeStart();
        network.Join();
        Assert.True(_rig.Await(_connecting) && _client.IsConnectedToServer);
        _client.SendEvent(DuelOpCodes.SceneReady, null);
        _link.Game.Send(new DuelFrame(DuelOpCodes.LevelEnd, 0, []).ToBytes());
        _link.Game.BreakOff();
        _rig.Run(0.1);
        Assert.Equal("open login 108 104 error close", string.Join(' ', _heard));
        // The token travels in the login frame and not in the address. The last entry is
        // SceneReady, whose null data arrives as empty text.
        Assert.Equal(["http://127.0.0.1:5170/duel", "0 token", "202 "], _link.Got);
        Assert.False(_client.IsConnectedToServer);
        Assert.DoesNotContain(((MemoryLog)_rig.Game.LogSink).Lines, line => line.Text.Contains("token", StringComparison.Ordinal));
    }

    [Fact]
    public void A_login_that_is_never_confirmed_is_given_up_after_thirty_seconds_of_game_time()
    {
        // After 29 seconds game time stands still, and five more real seconds must not end the
        // wait. Once it runs again, the limit of thirty is passed within the two seconds allowed.
        _rig.Run(29).Game.TimeScale = 0;
        _rig.Run(5);
        Assert.False(_connecting.IsCompleted);
        _rig.Game.TimeScale = 1;
        Assert.False(_rig.Await(_connecting, seconds: 2));
        _rig.Run(0.1);
        Assert.Equal(("open failed close", "closed"), (string.Join(' ', _heard), _link.Got[^1]));
    }

    [Fact]
    public void A_connection_that_is_given_up_while_it_opens_never_logs_in()
    {
        _client.DisconnectFromServer();
        Assert.False(_rig.Await(_connecting));
        // The first entry is the address that was opened. No "0 token" follows it, so no login was
        // sent.
        Assert.Equal(["closed"], _link.Got[1..]);
    }

    /// <summary>A certificate may name this computer too.</summary>
    [Fact]
    public void A_duel_is_as_safe_as_the_server_that_was_named()
    {
        _link.Address = "https://localhost:5170";
        // Nobody confirms this login, so the wait is a second longer than the client's own limit
        // of thirty.
        _rig.Await(_client.ConnectToServer("localhost", 5170, ""), seconds: 31);
        Assert.Contains("https://localhost:5170/duel", _link.Got);
    }

    sealed class HandLink : ServerLink, IPeer
    {
        public string Address { get; set; } = Own;

        public List<string> Got { get; } = [];

        public IPeer Game { get; private set; } = null!;

        public override string Name => Address;

        public override bool IsOnThisComputer => true;

        /// <summary>
        /// Duels need only Open; an ordinary request in these tests is a mistake and should be
        /// loud.
        /// </summary>
        public override Task<WireAnswer> Send(WireRequest request, CancellationToken givenUp) => throw new NotSupportedException();

        /// <summary>
        /// Completes at once and returns this object as the peer the client talks to, keeping the
        /// client's own peer for the answers. A ticket would show up in Got behind the address.
        /// </summary>
        public override Task<IPeer> Open(string url, string? ticket, IPeer game, CancellationToken givenUp)
        {
            Got.Add(url + ticket);
            Game = game;
            return Task.FromResult<IPeer>(this);
        }

        public void Send(byte[] message) => Got.Add(DuelFrame.Read(message) is { } frame
            ? $"{frame.OpCode} {Encoding.UTF8.GetString(frame.Data)}"
            : "no frame");

        public void Close() => Got.Add("closed");

        public void BreakOff() => Got.Add("broken");
    }
}
