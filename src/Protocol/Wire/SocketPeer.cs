using System.Buffers;
using System.Net.WebSockets;
using System.Threading.Channels;

namespace Torvik.Quenbar.Protocol;

/// <summary>The far end of a WebSocket, for game and server alike. Sending only queues; a reader who falls behind is dropped.</summary>
public sealed class SocketPeer : IPeer
{
    const int MostBehind = 256;   // messages

    /// <summary>Between two pings, and for the answer to one: a silent end is gone after twice this time.</summary>
    public static readonly TimeSpan PingTime = TimeSpan.FromSeconds(5);

    readonly Channel<byte[]> _outbox = Channel.CreateBounded<byte[]>(MostBehind);
    readonly CancellationTokenSource _broken = new();
    volatile bool _isClosing;

    public void Send(byte[] message)
    {
        if (!_outbox.Writer.TryWrite(message) && !_isClosing) BreakOff();
    }

    public void Close()
    {
        _isClosing = true;
        _outbox.Writer.TryComplete();
    }

    public void BreakOff() => _ = _broken.CancelAsync();   // not at once: the caller may hold a lock that the near end takes

    /// <summary>Carries messages both ways until the connection ends, and tells the near end how it did.</summary>
    /// <param name="longest">Bytes of a message that may come.</param>
    public async Task Run(WebSocket socket, IPeer near, int longest)
    {
        var writing = Write(socket);
        try
        {
            await Read(socket, near, longest);
            near.Close();
        }
        catch (Exception error) when (IsLost(error))
        {
            socket.Abort();
            near.BreakOff();
        }
        Close();
        await writing;
        socket.Dispose();
    }

    async Task Read(WebSocket socket, IPeer near, int longest)
    {
        var message = new ArrayBufferWriter<byte>();
        while (true)
        {
            var piece = await socket.ReceiveAsync(message.GetMemory(512), _broken.Token);
            if (piece.MessageType == WebSocketMessageType.Close) return;
            message.Advance(piece.Count);
            if (message.WrittenCount > longest) throw new IOException("The message is too long");
            if (!piece.EndOfMessage) continue;
            near.Send(message.WrittenSpan.ToArray());
            message.ResetWrittenCount();
        }
    }

    async Task Write(WebSocket socket)
    {
        try
        {
            await foreach (var message in _outbox.Reader.ReadAllAsync(_broken.Token))
                await socket.SendAsync(message, WebSocketMessageType.Binary, endOfMessage: true, _broken.Token);
            _broken.CancelAfter(PingTime);   // for an end that never answers the goodbye
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _broken.Token);
        }
        catch (Exception error) when (IsLost(error)) { BreakOff(); }
    }

    static bool IsLost(Exception error) =>
        error is WebSocketException or IOException or OperationCanceledException or ObjectDisposedException;
}
