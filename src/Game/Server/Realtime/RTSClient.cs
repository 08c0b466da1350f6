using System.Text;
using System.Text.RegularExpressions;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>Hears what happens on a duel's connection: on the game's thread, in the order in which it happened.</summary>
public interface IRTSEventDelegate
{
    void OnOpenEvent(object sender, EventArgs args, RTSClient client) { }

    /// <summary>Comes after an error too.</summary>
    void OnCloseEvent(object sender, EventArgs args, RTSClient client) { }

    void OnDataReceived(object sender, DuelFrame args, RTSClient client) { }

    void OnConnectionErrorEvent(object sender, Exception args, RTSClient client) { }

    void OnLoginEvent(object sender, EventArgs args, RTSClient client) { }

    void OnLoginFailedEvent(object sender, EventArgs args, RTSClient client) { }
}

/// <summary>The connection of one duel. It does not connect again by itself.</summary>
public sealed partial class RTSClient
{
    /// <summary>Seconds of game time.</summary>
    public const int LoginTimeout = 30;

    public const string DefaultEndpoint = "127.0.0.1";

    readonly IRTSEventDelegate _eventDelegate;
    ServerConnection? _connection;
    bool _isReady;

    /// <summary>Counts up with each disconnection, which also ends a connection that is still being opened.</summary>
    int _attempt;

    public RTSClient(IRTSEventDelegate eventDelegate)
    {
        _eventDelegate = eventDelegate;
        MainThreadDispatcher.Init();
    }

    /// <summary>The server has confirmed the login, and the connection lasts.</summary>
    public bool IsConnectedToServer => _isReady && _connection is { IsOpen: true };

    /// <summary>True once the server has confirmed the login.</summary>
    public async Task<bool> ConnectToServer(string? ipAddress, int port, string playerSessionId)
    {
        DisconnectFromServer();
        var attempt = _attempt;
        Log.Info($"[RTS客户端] 尝试连接服务器 IP地址: {ipAddress} TCP端口: {port}");
        var connection = await TryOpen(ipAddress, port);
        if (attempt != _attempt)
        {
            connection?.Close();
            return false;
        }
        var status = connection == null ? "ConnectFailed" : "Connected";
        Log.Info($"[RTS客户端] 服务器连接状态：{status}，等待服务器确认登录");
        if (connection == null)
        {
            Log.Warning("[RTS客户端] 无法连接服务器，连接状态：" + status);
            return false;
        }
        _connection = connection;
        connection.Received += OnReceived;
        connection.Ended += OnEnded;
        Log.Info("[RTS消息] 连接已建立");
        Tell(_eventDelegate.OnOpenEvent, EventArgs.Empty);
        SendEvent(DuelOpCodes.Login, Encoding.UTF8.GetBytes(playerSessionId));
        return await WaitForLoginWithTimeoutInSeconds(LoginTimeout, connection, attempt);
    }

    /// <summary>Nothing is sent without a connection.</summary>
    public void SendEvent(int opCode, byte[]? data) => _connection?.Send(new DuelFrame(opCode, 0, data ?? []).ToBytes());

    public void DisconnectFromServer()
    {
        _attempt++;
        _isReady = false;
        _connection?.Close();
    }

    /// <summary>A payload as it may be logged: a player session id opens a duel.</summary>
    public static string WithoutSecrets(string payload) => SessionId().Replace(payload, "***");

    async Task<ServerConnection?> TryOpen(string? ipAddress, int port)
    {
        try
        {
            var address = new UriBuilder("http", ipAddress.IsNullOrEmpty() ? DefaultEndpoint : ipAddress, port, ApiCalls.DuelChannel);
            if (!address.Uri.IsLoopback || ServerHttpApi.BaseUrl.StartsWithFast("https:")) address.Scheme = "https";
            return await ServerConnection.Open(address.Uri.AbsoluteUri, withSession: false);
        }
        catch (Exception error)
        {
            OnConnectionErrorEvent(error);
            return null;
        }
    }

    /// <summary>A server that closes the connection has refused the login: that is not waited out.</summary>
    async Task<bool> WaitForLoginWithTimeoutInSeconds(int timeout, ServerConnection connection, int attempt)
    {
        var deadline = Clock.Game.Now + timeout;
        await Clock.Real.Until(() => _isReady || !connection.IsOpen || Clock.Game.Now >= deadline);
        if (attempt != _attempt) return false;
        if (_isReady) return true;
        Log.Warning("[RTS客户端] 服务器登录超时");
        Tell(_eventDelegate.OnLoginFailedEvent, EventArgs.Empty);
        DisconnectFromServer();
        return false;
    }

    void OnReceived(byte[] message)
    {
        if (DuelFrame.Read(message) is not { } frame) return;
        if (frame.OpCode != DuelOpCodes.Login)
        {
            var shown = WithoutSecrets(Encoding.UTF8.GetString(frame.Data));
            Log.Verbose($"[RTS消息] 收到服务器数据 - 发送方: {frame.Sender} 操作码: {frame.OpCode} 数据: {shown}");
            Tell(_eventDelegate.OnDataReceived, frame);
        }
        else if (!_isReady)
        {
            _isReady = true;
            Log.Info("[RTS消息] 登录成功");
            Tell(_eventDelegate.OnLoginEvent, EventArgs.Empty);
        }
    }

    void OnEnded(Exception? fault)
    {
        if (fault != null) OnConnectionErrorEvent(fault);
        Log.Info("[RTS消息] 连接已断开");
        Tell(_eventDelegate.OnCloseEvent, EventArgs.Empty);
    }

    void OnConnectionErrorEvent(Exception error)
    {
        Log.Info("[RTS消息] 连接错误 : " + error);
        Tell(_eventDelegate.OnConnectionErrorEvent, error);
    }

    void Tell<T>(Action<object, T, RTSClient> operation, T args) => MainThreadDispatcher.RunOnMainThread(operation, this, args, this);

    [GeneratedRegex("""(?<="playerSessionId"\s*:\s*")[^"]*""", RegexOptions.IgnoreCase)]
    private static partial Regex SessionId();
}
