namespace Torvik.Quenbar.Assets;

/// <summary>What a download asks about the network; the boot connects it with whoever knows.</summary>
/// <param name="CheckNetError">True when there is none; the player is then told.</param>
public sealed record DownloadNetwork(Func<bool> CheckConnections, Func<bool> IsWifi, Func<bool> CheckNetError)
{
    public static DownloadNetwork Current =>
        Game.Current.Find<DownloadNetwork>() ?? throw new InvalidOperationException("The game has not been booted");
}
