/*
 * Plays a second player against a GameServer in the same process, without a network or a game. The
 * constructor creates an account, Search asks for a match, and Connect opens the duel channel and
 * logs in with the ticket's session. The calls must come in that order. Requests go through Ask,
 * while duel frames go out through Tell and come back through IPeer.Send into Heard.
 */
using System.Security.Cryptography;
using System.Text;
using Torvik.Quenbar.Hosting;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Gallery.Realtime;

/// <summary>Another player on a server, without a game: it does only what it is told, and keeps what it hears.</summary>
public sealed class StandIn : IPeer
{
    readonly GameServer _server;
    readonly LoginResult? _account;
    string _ticketId = "";
    IPeer? _line;

    public StandIn(GameServer server)
    {
        _server = server;
        // The field is still null during this call, so the login is sent without a session ticket;
        // later requests carry the one received here.
        _account = Ask<LoginResult>(
            ApiCalls.LoginWithDevice,
            new LoginWithDeviceRequest { Secret = RandomNumberGenerator.GetHexString(64), DeviceId = "stand-in", CreateAccount = true });
    }

    public List<DuelFrame> Heard { get; } = [];

    /// <summary>
    /// Asks the server anew at each read, so the status can change between two reads.
    /// </summary>
    public MatchmakingTicket Ticket =>
        Ask<GetMatchmakingStatusResult>(ApiCalls.GetMatchmakingStatus, new GetMatchmakingStatusRequest { TicketId = _ticketId });

    public StandIn Search()
    {
        _ticketId = Ask<StartMatchmakingResult>(ApiCalls.StartMatchmaking, new StartMatchmakingRequest()).MatchmakingTicket!.TicketId;
        return this;
    }

    /// <summary>Takes its seat in the duel that was found.</summary>
    public void Connect()
    {
        _line = _server.Open(ApiCalls.DuelChannel, null, null, this);
        Tell(DuelOpCodes.Login, Ticket.PlayerSessionId);
    }

    /// <summary>
    /// Needs an open line: before Connect, or after the server has closed or broken off, _line is
    /// null and this throws.
    /// </summary>
    public void Tell(int opCode, string text = "") => _line!.Send(new DuelFrame(opCode, 0, Encoding.UTF8.GetBytes(text)).ToBytes());

    void IPeer.Send(byte[] message) => Heard.Add(DuelFrame.Read(message)!);

    void IPeer.Close() => _line = null;

    void IPeer.BreakOff() => _line = null;

    /// <summary>
    /// Unpacks twice: the body holds an HttpResponse, and the result is read from that.
    /// </summary>
    T Ask<T>(string path, ClientRequest request) where T : class =>
        WireJson.ResultOf<T>(WireJson.Read<HttpResponse>(_server.Handle(WireRequest.Post(path, _account?.SessionTicket, request)).Body)!)!;
}
