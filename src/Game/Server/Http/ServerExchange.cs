using System.Text;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>How one request to the server ended.</summary>
/// <param name="Status">0 when no answer arrived.</param>
/// <param name="Error">Null below status 400; never empty.</param>
public sealed record ServerExchange(int Status, byte[] Body, string? Error)
{
    /// <summary>Seconds of real time.</summary>
    public const double Timeout = 15;

    /// <summary>The way to the server; null in a game that has none.</summary>
    public static ServerLink? Link => Game.Current.Find<ServerLink>();

    public string Text => Encoding.UTF8.GetString(Body);

    /// <summary>Never fails and always ends: on the game's thread, in a later frame.</summary>
    public static async Task<ServerExchange> Run(WireRequest request)
    {
        try
        {
            var answer = await Within((link, givenUp) => link.Send(request, givenUp));
            if (answer.Status == 401) BackendClient.Instance.RenewSession(request.Ticket);
            return new(answer.Status, answer.Body, answer.Status < 400 ? null : $"HTTP {answer.Status}");
        }
        catch (Exception error) { return new(0, [], error.Message.Length > 0 ? error.Message : error.GetType().Name); }
    }

    /// <summary>Waits for the link's work, at least until the next frame and at most for <see cref="Timeout"/>.</summary>
    internal static async Task<T> Within<T>(Func<ServerLink, CancellationToken, Task<T>> begin)
    {
        using var patience = new CancellationTokenSource();
        var work = Link is { } link ? begin(link, patience.Token) : Task.FromException<T>(new IOException("There is no game server"));
        var deadline = Clock.Real.Now + Timeout;
        do await Clock.Real.NextFrame();
        while (!work.IsCompleted && Clock.Real.Now < deadline);
        if (work.IsCompleted) return await work;
        patience.Cancel();
        throw new TimeoutException("Request timeout");
    }
}
