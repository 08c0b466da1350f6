/*
 * Holds the chat connection and hands what arrives to TeamManager. Initialize starts KeepOpen,
 * which runs Listen once per connection and waits three seconds after an error before the next
 * try. Listen opens the socket, starts the catch-up and stays until the connection ends.
 * CloseSocket raises _closes, and work that carries an older number stops at its next check.
 */
using System.Text;
using System.Text.Json.Nodes;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Team;

/// <summary>The team's live channel. After an error it opens again and fetches what it has missed, after a clean close not.</summary>
public sealed class TeamWebSocket : ComponentSingleton<TeamWebSocket>
{
    public const string UrlPre = ApiCalls.TeamChannel + "?userId=";

    const float ReconnectAfter = 3;

    ServerConnection? _webSocket;
    bool _isInitialized;
    bool _isConnecting;

    /// <summary>Counts the closes: work that was begun before one ends by itself.</summary>
    int _closes;

    static TeamManager Team => TeamManager.Instance;

    public void Initialize()
    {
        if (_isInitialized) return;
        _isInitialized = true;
        Work.Start(() => KeepOpen(_closes), nameof(TeamWebSocket));
    }

    public void CloseSocket()
    {
        _isInitialized = false;
        _isConnecting = false;
        _closes++;
        _webSocket?.Close();
        _webSocket = null;
    }

    public bool SocketIsConnecting() => _isConnecting;

    public bool SocketIsOpening() => _webSocket is { IsOpen: true };

    protected override void OnDestroy() => CloseSocket();

    async Task KeepOpen(int closes)
    {
        // The number is tested first, so a CloseSocket during the delay ends the loop without
        // another connection.
        while (closes == _closes && await Listen(closes) is { } error)
        {
            Team.LogError("公会聊天Socket链接错误，错误信息：" + error.Message);
            await Clock.Real.Delay(ReconnectAfter);
        }
    }

    /// <summary>The life of one connection; null when it was closed in good order.</summary>
    async Task<Exception?> Listen(int closes)
    {
        ServerConnection socket;
        // If nothing was closed meanwhile, the finally below clears this; otherwise it leaves the
        // flag alone, since it may belong to a newer attempt.
        _isConnecting = true;
        try { socket = await ServerConnection.Open(UrlPre + Uri.EscapeDataString(Team.SelfUserId), withSession: true); }
        catch (Exception error) { return error; }
        finally { _isConnecting &= closes != _closes; }
        // CloseSocket came while the connection was opening and could not reach this socket, which
        // is not yet in _webSocket, so it is closed here.
        if (closes != _closes)
        {
            socket.Close();
            return null;
        }
        _webSocket = socket;
        var ended = new TaskCompletionSource<Exception?>();
        socket.Ended += ended.SetResult;
        socket.Received += OnMessage;
        Team.Log("公会聊天Socket链接打开，当前状态：" + socket.IsOpen);
        Work.Start(() => TeamCatchUp.Run(Team, socket), nameof(TeamCatchUp));
        var fault = await ended.Task;
        if (fault == null) Team.Log("公会聊天Socket链接关闭 code = 1000, message = ");
        return fault;
    }

    static void OnMessage(byte[] bytes)
    {
        Log.Verbose("收到公会消息：" + Encoding.UTF8.GetString(bytes));
        try
        {
            var push = JsonNode.Parse(bytes, new() { PropertyNameCaseInsensitive = true })!;
            // Only the pinned message is told apart by its trigger; the payload of any other push
            // is read as a Message. One that does not fit is reported and dropped, and the
            // exception does not reach the connection.
            if ((string?)push["trigger"] == WebSocketUpdatePinnedMessage.Name)
                Team.OnReceivedUpdatePinnedMessage(WireJson.Convert<WebSocketUpdatePinnedMessage>(push)!.Payload);
            else Team.OnReceivedMessage(WireJson.Convert<Message>(push["payload"])!);
        }
        catch (Exception error) { Mistakes.Report($"收到信息错误：{error}"); }
    }
}
