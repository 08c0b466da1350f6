/*
 * Connects to a duel server without matchmaking and sends it fixed messages at the tap of a
 * button. The buttons start the work, and the client's events decide which buttons can be touched:
 * opening enables Disconnect and Ping, login enables the two score and statistics buttons, and
 * closing takes all of that back. Both groups are kept apart because a connection is open before
 * the login is done.
 */
using System.Text;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Gallery.Realtime;

/// <summary>A developer's scene: connects straight to a duel server and sends it a few messages made by hand.</summary>
public sealed class ServerTest : IRTSEventDelegate
{
    const int PlayerStatsOpCode = 202;
    const int PlayerScoreOpCode = 203;

    readonly RTSClient _client;
    readonly Button _buttonConnect;
    readonly Button _buttonDisconnect;
    readonly Button _buttonPing;
    readonly Button _buttonSendPlayerStats;
    readonly Button _buttonSendPlayerScore;

    public ServerTest(Showcase show)
    {
        _client = new(this);
        var board = new TestBoard(show, "Server test", top: 660, rows: 5);
        // Connect alone starts enabled, which matches the state that OnCloseEvent restores.
        _buttonConnect = board.AddButton("ButtonConnect", "Connect", Connect);
        _buttonDisconnect = board.AddButton("ButtonDisconnect", "Disconnect", Disconnect, isEnabled: false);
        _buttonPing = board.AddButton("ButtonPing", "Ping", () => Send((int)MsgOpCode.MsgPing, "Hello World!"), isEnabled: false);
        _buttonSendPlayerStats = board.AddButton(
            "ButtonSendPlayerStats", "Send statistics", () => Send(PlayerStatsOpCode, """{"levels":1}"""), isEnabled: false);
        _buttonSendPlayerScore = board.AddButton(
            "ButtonSendPlayerScore", "Send score", () => Send(PlayerScoreOpCode, """{"score":1}"""), isEnabled: false);
    }

    public string Address { get; set; } = RTSClient.DefaultEndpoint;

    public int Port { get; set; } = 1937;

    public string PlayerSessionId { get; set; } = "";

    public void OnOpenEvent(object sender, EventArgs args, RTSClient client) => ShowConnected(true);

    public void OnLoginEvent(object sender, EventArgs args, RTSClient client) => ShowLoggedIn(true);

    /// <summary>
    /// Resets both groups, as a connection can close before or after the login.
    /// </summary>
    public void OnCloseEvent(object sender, EventArgs args, RTSClient client)
    {
        ShowConnected(false);
        ShowLoggedIn(false);
    }

    void ShowConnected(bool isConnected)
    {
        _buttonConnect.Touchable = !isConnected;
        _buttonDisconnect.Touchable = _buttonPing.Touchable = isConnected;
    }

    void ShowLoggedIn(bool isLoggedIn) => _buttonSendPlayerStats.Touchable = _buttonSendPlayerScore.Touchable = isLoggedIn;

    void Connect()
    {
        Log.Info("[RTS客户端] 开始连接服务器");
        // Address, Port and PlayerSessionId are read when the work runs, so they can be set after
        // the scene was built, up to the tap on Connect.
        Work.Start(() => _client.ConnectToServer(Address, Port, PlayerSessionId));
    }

    void Disconnect()
    {
        Log.Info("[RTS客户端] 开始与服务器断开连接");
        _client.DisconnectFromServer();
    }

    void Send(int opCode, string text)
    {
        Log.Info("[RTS客户端] 向服务器发送消息: " + text);
        // ASCII turns any other character into a question mark. The texts sent by the buttons
        // above hold none.
        _client.SendEvent(opCode, Encoding.ASCII.GetBytes(text));
    }
}
