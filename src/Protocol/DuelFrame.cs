using System.Buffers.Binary;

namespace Torvik.Quenbar.Protocol;

/// <summary>One message on a duel's connection: code and sender as little-endian 32-bit numbers, then the payload.</summary>
/// <param name="Sender">0 is the server. It does not believe what a game writes here.</param>
public sealed record DuelFrame(int OpCode, int Sender, byte[] Data)
{
    const int HeaderSize = 8;

    public byte[] ToBytes()
    {
        var bytes = new byte[HeaderSize + Data.Length];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, OpCode);
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(4), Sender);
        Data.CopyTo(bytes, HeaderSize);
        return bytes;
    }

    /// <summary>Null when the message is too short to be one.</summary>
    public static DuelFrame? Read(byte[] message) =>
        message.Length < HeaderSize
            ? null
            : new(
                BinaryPrimitives.ReadInt32LittleEndian(message), BinaryPrimitives.ReadInt32LittleEndian(message.AsSpan(4)),
                message[HeaderSize..]);
}

public static class DuelOpCodes
{
    /// <summary>The game's first frame, with its player session id as text; the server confirms it with the same code.</summary>
    public const int Login = 0;

    // From the server.
    public const int SessionEnded = 100;
    public const int PlayerDisconnected = 101;
    public const int LevelData = 102;
    public const int LevelStart = 103;
    public const int LevelEnd = 104;
    public const int TimerTick = 105;
    public const int LevelScore = 106;
    public const int Emoji = 107;
    public const int PlayerAccepted = 108;
    public const int ItemUsed = 109;
    public const int Ping = 200;

    // From the game.
    public const int PlayerStatistics = 201;
    public const int SceneReady = 202;
    public const int NewScore = 203;
    public const int SendEmoji = 204;
    public const int UseItem = 205;
}
