using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Assets;

/// <summary>A file of the content did not come, or is not what the manifest says.</summary>
public sealed class DownloadException(string why) : Exception(why);

/// <summary>The server that delivers content.</summary>
public class RemoteServices(string defaultHostServer, string fallbackHostServer) : IDisposable
{
    const int Piece = 64 << 10;
    const int LeastPiece = 4 << 10;

    HttpClient? _client;

    /// <summary>That of the settings. It follows no redirect, and talks without encryption only to this computer.</summary>
    public static RemoteServices Chosen()
    {
        if (WebLink.ProblemOf(Game.Current.Settings.PatchAddress) is { } problem)
            throw new InvalidOperationException($"the patch address is refused: {problem}");
        var address = PatchConfigHelper.GetRemotePath();
        var handler = new SocketsHttpHandler { AllowAutoRedirect = false, UseProxy = !new Uri(address).IsLoopback };
        return new(address, address) { _client = new(handler) { Timeout = Timeout.InfiniteTimeSpan } };
    }

    public string GetRemoteMainURL(string fileName) => $"{defaultHostServer}/{Escaped(fileName)}";

    public string GetRemoteFallbackURL(string fileName) => $"{fallbackHostServer}/{Escaped(fileName)}";

    /// <param name="timeOut">Seconds in which less than a piece comes.</param>
    /// <param name="piece">Bytes. Single ones do not count: a server that drips would hold the game for ever.</param>
    /// <param name="follow">Hears in each frame how many bytes have come.</param>
    /// <exception cref="DownloadException">Whatever goes wrong.</exception>
    public async Task<byte[]> Fetch(string url, long mostBytes, double timeOut, long piece = LeastPiece, Action<long>? follow = null)
    {
        using var cancel = new CancellationTokenSource();
        using var file = new MemoryStream();
        var reading = Read(url, file, mostBytes, cancel.Token);
        var (came, since) = (0L, Clock.Real.Now);
        do
        {
            await Clock.Real.NextFrame();
            follow?.Invoke(file.Length);
            if (file.Length - came >= piece) (came, since) = (file.Length, Clock.Real.Now);
            if (Clock.Real.Now - since > timeOut) cancel.Cancel();
        }
        while (!reading.IsCompleted);
        try { await reading; }
        catch (OperationCanceledException) { throw new DownloadException($"Too little came in {timeOut} s"); }
        catch (Exception error) when (error is HttpRequestException or IOException) { throw new DownloadException(error.Message); }
        return file.ToArray();
    }

    public void Dispose()
    {
        _client?.Dispose();
        GC.SuppressFinalize(this);
    }

    protected virtual async Task<Stream> Open(string url, CancellationToken cancel) => await _client!.GetStreamAsync(url, cancel);

    async Task Read(string url, MemoryStream file, long mostBytes, CancellationToken cancel)
    {
        await using var body = await Open(url, cancel);
        var piece = new byte[Piece];
        while (await body.ReadAsync(piece, cancel) is var count and > 0)
        {
            if (file.Length + count > mostBytes) throw new DownloadException($"It has more than {mostBytes} bytes");
            file.Write(piece, 0, count);
        }
    }

    static string Escaped(string fileName) => string.Join('/', fileName.Split('/').Select(Uri.EscapeDataString));
}
