/// <param name="IsDeferred">The player came to the game by it, instead of opening a game that he had.</param>
public sealed record LinkParams(string Deeplink, string Passthrough, bool IsDeferred);

public static class AnalyticsServiceEventDefine
{
    public sealed record LinkResolved(LinkParams LinkParams) : IEventMessage
    {
        public static void SendEventMessage(LinkParams linkParams) => Events.Send(new LinkResolved(linkParams));
    }
}
