using System.Net;
using Torvik.Quenbar.Hosting;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Desktop;

/// <summary>Gives a game its server: the one that the settings name, else its own, which runs inside this program.</summary>
sealed class ServerChoice : IDisposable
{
    const string OwnFolder = "Server";

    readonly Game _game;
    readonly TaskCompletionSource<Uri>? _ownAddress;
    Task<WebServer?>? _own;
    bool _hasBegun;

    /// <exception cref="CannotPlayException">The settings name an address that is not safe.</exception>
    public ServerChoice(Game game)
    {
        _game = game;
        if (game.Settings.ServerAddress is not { Length: > 0 } address)
        {
            _ownAddress = new(TaskCreationOptions.RunContinuationsAsynchronously);
            game.Set<ServerLink>(WebLink.ToOwn(_ownAddress.Task));
        }
        else if (WebLink.ProblemOf(address) is { } problem)
            throw CannotPlayException.AtStart("the server's address is refused: " + problem);
        else game.Set<ServerLink>(new WebLink(new(address)));
    }

    /// <summary>Called after every frame: the own server starts after the first, on a thread that knows nothing of the game.</summary>
    public void AfterFrame()
    {
        if (_hasBegun) return;
        _hasBegun = true;
        Task.Run(PrepareRecords);
        if (_ownAddress == null) return;
        var options = new ServerOptions
        {
            DataFolder = Path.Combine(_game.Data.Root, OwnFolder),
            Seed = _game.Options.Seed,
            HasCooks = true,
            Country = CountryOf(DeviceUtility.SystemLocale),
            LogError = LogError,
        };
        using var _ = ExecutionContext.SuppressFlow();
        _own = Task.Run(() => StartOwn(options, _ownAddress));
    }

    /// <param name="locale">A script may stand between language and country, as in "zh_Hans_CN".</param>
    static string CountryOf(string locale) => locale.Split('_', '-', '.', '@').Skip(1).FirstOrDefault(part => part.Length == 2) ?? "";

    public void Dispose()
    {
        if (_own is not { } own) return;
        using var _ = ExecutionContext.SuppressFlow();
        Task.Run(async () =>
        {
            if (await own is { } server) await server.DisposeAsync();
        }).Wait(TimeSpan.FromSeconds(3));
    }

    /// <summary>The first reading and writing of a record is slow. During the splash, unlike the login, nobody waits for it.</summary>
    static void PrepareRecords()
    {
        Prepare(new HttpResponse { Data = new ResultEmpty() });
        Prepare(new LoginWithDeviceRequest());
        Prepare(new LoginResult { Profile = new() { LinkedAccounts = [new()], Locations = [new()] } });
        Prepare(new UpdateUserDataRequest { Data = { ["number"] = 1, ["text"] = "" } });
        Prepare(new UpdateUserStatsRequest());
        Prepare(new UpdateLeaderboardStats());
        Prepare(new GetFilesRequest());
        Prepare(new GetFilesResult { Files = new() { ["file"] = new() } });
        Prepare(new FileUploadsRequest());
        Prepare(new InitiateFileUploadsResult { UploadDetails = [new()] });
        Prepare(new GetInGameEventRequest());
        Prepare(new GetInGameEventsResult { InGameEvents = [new()] });

        static void Prepare<T>(T record) where T : class => WireJson.Read<T>(WireJson.Write(record));
    }

    /// <summary>Without it the game plays on, and every call fails.</summary>
    async Task<WebServer?> StartOwn(ServerOptions options, TaskCompletionSource<Uri> address)
    {
        try
        {
            var server = await Listen(options);
            address.SetResult(server.Address);
            return server;
        }
        catch (Exception error)
        {
            LogError($"It cannot start: {error}");
            address.SetException(new IOException("The game's own server is not running"));
            return null;
        }
    }

    /// <summary>The own database holds only copies, so a damaged one is set aside and begun anew.</summary>
    async Task<WebServer> Listen(ServerOptions options)
    {
        var freePort = new IPEndPoint(IPAddress.Loopback, 0);
        try { return await WebServer.Start(options, freePort); }
        catch (DamagedDatabaseException error)
        {
            LogError(error.Message + " and is set aside");
            Database.MoveAside(options.DataFolder!, DateTimeOffset.UtcNow);
            return await WebServer.Start(options, freePort);
        }
    }

    void LogError(string text) => _game.LogSink.Write(LogLevel.Error, "[Server] " + text);
}
