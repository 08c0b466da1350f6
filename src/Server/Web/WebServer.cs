using System.Net;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Torvik.Quenbar.Hosting;

/// <summary>A <see cref="GameServer"/> behind a real port, with a clock that ticks it.</summary>
public sealed class WebServer : IAsyncDisposable
{
    // Every tick wakes two threads, also in a game that is minimised; only a duel needs many.
    static readonly TimeSpan DuelTick = TimeSpan.FromMilliseconds(20);
    static readonly TimeSpan RestingTick = TimeSpan.FromMilliseconds(500);

    readonly WebApplication _web;
    readonly WebDoor _door;
    readonly CancellationTokenSource _stopping = new();
    Task _ticking = Task.CompletedTask;

    WebServer(GameServer rules, WebApplication web)
    {
        Rules = rules;
        _web = web;
        _door = new(rules, _stopping.Token);
    }

    public GameServer Rules { get; }

    public Uri Address => new(_web.Urls.Single());

    /// <param name="listen">Port 0 takes a free one.</param>
    /// <exception cref="IOException">The port is taken, or the database is damaged or cannot be written.</exception>
    /// <exception cref="ArgumentException">Others could reach it, and it has no certificate.</exception>
    public static async Task<WebServer> Start(ServerOptions options, IPEndPoint listen, X509Certificate2? certificate = null)
    {
        if (certificate == null && !IPAddress.IsLoopback(listen.Address))
            throw new ArgumentException("without a certificate it listens only on this computer");
        var opening = Task.Run(() => new GameServer(options));
        var web = Build(listen, certificate);
        var server = new WebServer(await opening, web);
        try
        {
            web.UseWebSockets(new() { KeepAliveInterval = SocketPeer.PingTime, KeepAliveTimeout = SocketPeer.PingTime });
            web.Run(server._door.Answer);
            await web.StartAsync();
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
        server._ticking = Task.WhenAll(
            server.Every(() => server._door.HasDuelists ? DuelTick : RestingTick, server.Rules.TickLive),
            server.Every(() => RestingTick, server.Rules.TickStored));
        return server;
    }

    public async ValueTask DisposeAsync()
    {
        await _stopping.CancelAsync();
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(2));
        await _web.StopAsync(patience.Token);
        await _web.DisposeAsync();
        await _ticking;
        _door.Dispose();
        Rules.Dispose();
    }

    /// <summary>The empty builder reads nothing from the environment, which could open further addresses.</summary>
    static WebApplication Build(IPEndPoint listen, X509Certificate2? certificate)
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = WireLimits.Save;
            kestrel.Listen(listen, port =>
            {
                if (certificate != null) port.UseHttps(certificate);
            });
        });
        if (certificate != null) builder.WebHost.UseKestrelHttpsConfiguration();
        return builder.Build();
    }

    async Task Every(Func<TimeSpan> period, Action tick)
    {
        using var timer = new PeriodicTimer(period());
        try
        {
            while (await timer.WaitForNextTickAsync(_stopping.Token))
            {
                tick();
                if (timer.Period != period()) timer.Period = period();
            }
        }
        catch (OperationCanceledException) when (_stopping.IsCancellationRequested) { }
    }

    /// <summary>The usual lifetime would swallow the signals that are meant for the program.</summary>
    sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
