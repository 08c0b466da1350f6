namespace Torvik.Quenbar.Protocol;

/// <summary>A new or changed message of the chat, as the team's channel brings it.</summary>
public sealed class WebSocketMessage
{
    public string Trigger = "NewMessage";
    public Message Payload = new();
}

/// <summary>The team's new notice.</summary>
public sealed class WebSocketUpdatePinnedMessage
{
    public const string Name = "UpdatePinnedMessage";

    public string Trigger = Name;
    public string? Payload;
}

/// <summary>What <see cref="TeamProfile.Type"/> can be.</summary>
public static class TeamTypes
{
    public const string Open = "Open";
    public const string Close = "Close";
}

/// <summary>The most characters that the server takes.</summary>
public static class TeamTextLimits
{
    public const int Name = 50;
    public const int Description = 300;
    public const int Line = 500;
    public const int Notice = 500;
}
