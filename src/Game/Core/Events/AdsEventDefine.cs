/// <summary>Rewarded adverts.</summary>
public static partial class AdsEventDefine
{
    /// <summary>
    /// Its type is the whole message: which advert has loaded is not told.
    /// </summary>
    public sealed record AdLoadedCompleted : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new AdLoadedCompleted());
    }
}
