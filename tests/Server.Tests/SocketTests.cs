using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Torvik.Quenbar.Hosting.Tests;

/// <summary>What only real sockets and real files show.</summary>
public sealed class SocketTests : IDisposable
{
    static readonly IPEndPoint FreePort = new(IPAddress.Loopback, 0);

    readonly string _folder = Directory.CreateTempSubdirectory("quenbar").FullName;
    readonly CancellationTokenSource _patience = new(TimeSpan.FromSeconds(60));
    readonly string _secret = ServerRig.NewSecret();

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    Task<WebServer> Start() => WebServer.Start(new() { DataFolder = _folder, MoreFeatures = [new Echo()] }, FreePort);

    async Task<LoginResult> LogIn(WebLink link)
    {
        var request = new LoginWithDeviceRequest { Secret = _secret, DeviceId = "desk", CreateAccount = true };
        var answer = await link.Send(WireRequest.Post(ApiCalls.LoginWithDevice, null, request), _patience.Token);
        return WireJson.ResultOf<LoginResult>(WireJson.Read<HttpResponse>(answer.Body)!)!;
    }

    [Theory]
    [InlineData("http://127.0.0.1:5170", true)]
    [InlineData("https://cooks.example/", true)]
    [InlineData("http://cooks.example", false)]
    [InlineData("https://name:word@cooks.example", false)]
    [InlineData("cooks.example:5170", false)]
    public void A_game_talks_plain_http_only_to_its_own_computer(string address, bool isSafe) =>
        Assert.Equal(isSafe, WebLink.ProblemOf(address) == null);

    [Fact]
    public Task Without_a_certificate_it_does_not_listen_for_others() =>
        Assert.ThrowsAsync<ArgumentException>(() => WebServer.Start(new(), new(IPAddress.Any, 0)));

    [Fact]
    public async Task Accounts_outlive_the_server_and_a_damaged_database_is_not_touched()
    {
        async Task<string> IdAfterStart()
        {
            await using var server = await Start();
            using var link = new WebLink(server.Address);
            return (await LogIn(link)).PlayerId;
        }
        var id = await IdAfterStart();
        Assert.Equal(id, await IdAfterStart());
        File.WriteAllText(Database.FileIn(_folder), new string('x', 5000));
        await Assert.ThrowsAsync<DamagedDatabaseException>(Start);
        Database.MoveAside(_folder, DateTimeOffset.UnixEpoch);
        Assert.NotEqual(id, await IdAfterStart());
        Assert.Equal(new string('x', 5000), File.ReadAllText(Assert.Single(Directory.GetFiles(_folder, "*.damaged-*"))));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_flipped_bit_costs_no_more_than_an_index_and_a_damaged_table_is_refused_untouched(bool isInTable)
    {
        const int Page = 4096;
        byte[] trophies = [0x12, 0x34, 0x56, 0x78];   // stand in the table and in its index
        using (var rules = new ServerRig(new() { DataFolder = _folder })) rules.Person(trophies: 0x12345678);
        var bytes = File.ReadAllBytes(Database.FileIn(_folder));
        var place = isInTable ? bytes.AsSpan().LastIndexOf("Somebody"u8) / Page * Page : bytes.AsSpan().LastIndexOf(trophies);
        bytes[place] ^= 1;
        File.WriteAllBytes(Database.FileIn(_folder), bytes);
        if (isInTable)
        {
            Assert.Throws<DamagedDatabaseException>(() => new ServerRig(new() { DataFolder = _folder }));
            Assert.Equal(bytes, File.ReadAllBytes(Database.FileIn(_folder)));
            return;
        }
        using var mended = new ServerRig(new() { DataFolder = _folder });
        Assert.Contains("index", Assert.Single(mended.Errors));
        mended.Errors.Clear();
        Assert.Contains("Somebody", mended.Dump());
    }

    [Fact]
    public void A_flipped_bit_in_a_player_s_id_locks_nobody_out()
    {
        const int IdToName = 24;   // the id and two times stand before the name
        LoginResult player;
        using (var rules = new ServerRig(new() { DataFolder = _folder }))
        {
            player = rules.LogIn(_secret);
            rules.Do(player, ApiCalls.UpdateDisplayName, new UpdateDisplayNameRequest { DisplayName = "Somebody" });
        }
        var bytes = File.ReadAllBytes(Database.FileIn(_folder));
        bytes[bytes.AsSpan().LastIndexOf("Somebody"u8) - IdToName] ^= 1;
        File.WriteAllBytes(Database.FileIn(_folder), bytes);
        using var mended = new ServerRig(new() { DataFolder = _folder });
        Assert.Contains("index", Assert.Single(mended.Errors));
        mended.Errors.Clear();
        var again = mended.LogIn(_secret);
        Assert.Equal((player.PlayerId, false), (again.PlayerId, again.NewlyCreated));
        mended.Found(again);
    }

    /// <summary>The host may have made the folder himself, for everybody to read.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_its_owner_can_read_the_database(bool isOfEarlierVersion)
    {
        if (OperatingSystem.IsWindows()) return;
        const UnixFileMode OwnerAlone = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        const UnixFileMode Everybody = OwnerAlone | UnixFileMode.GroupRead | UnixFileMode.OtherRead;
        var file = Database.FileIn(_folder);
        string[] all = [file, file + "-shm", file + "-wal"];
        if (isOfEarlierVersion)
        {
            using (var rules = new ServerRig(new() { DataFolder = _folder }))
            {
                rules.LogIn(_secret);
                foreach (var path in all) File.Copy(path, path + ".killed");   // a server that is killed leaves all three
            }
            foreach (var path in all)
            {
                File.Move(path + ".killed", path, overwrite: true);
                File.SetUnixFileMode(path, Everybody);
            }
        }
        using var server = new ServerRig(new() { DataFolder = _folder });
        Assert.Equal(!isOfEarlierVersion, server.LogIn(_secret).NewlyCreated);
        Assert.Equal(all, Directory.GetFiles(_folder).Order(StringComparer.Ordinal));
        foreach (var path in all) Assert.Equal(OwnerAlone, File.GetUnixFileMode(path));
    }

    /// <summary>The rest of the long body never comes: it would be kept in memory until it does.</summary>
    [Theory]
    [InlineData("GET", ApiCalls.Config, "xn--", 0, 200)]
    [InlineData("PUT", ApiCalls.Save, "a", WireLimits.Save, 401)]
    public async Task A_stranger_is_answered_whatever_he_sends(string method, string path, string host, int length, int status)
    {
        await using var server = await Start();
        using var line = new TcpClient("127.0.0.1", server.Address.Port);
        line.GetStream().Write(Encoding.ASCII.GetBytes($"{method} {path} HTTP/1.1\r\nHost: {host}\r\nContent-Length: {length}\r\n\r\n"));
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(10));
        var answer = await new StreamReader(line.GetStream()).ReadLineAsync(patience.Token);
        Assert.StartsWith($"HTTP/1.1 {status} ", answer);
    }

    [Fact]
    public async Task Anybody_gets_the_configuration_and_the_listed_content_and_no_other_file()
    {
        await using var server = await Start();
        using var link = new WebLink(server.Address);
        async Task<WireAnswer> Get(string path) => await link.Send(new("GET", path), _patience.Token);
        Assert.Equal("{}", Encoding.UTF8.GetString((await Get(ApiCalls.Config)).Body));
        File.WriteAllText(Path.Combine(_folder, "RemoteConfig"), """{"A":1}""");
        Assert.Equal("""{"A":1}""", Encoding.UTF8.GetString((await Get(ApiCalls.Config)).Body));
        var content = $"{ApiCalls.Content}{typeof(GameServer).Assembly.GetName().Version!.ToString(3)}/";
        Assert.Contains("Tables/Dish\t", Encoding.UTF8.GetString((await Get(content + "manifest.txt")).Body));
        Assert.Equal(200, (await Get(content + "Tables/Dish.text")).Status);
        foreach (var path in (string[])[content + "keys.txt", content + "..%2F..%2FREADME.md", ApiCalls.Content + "0.0.1/manifest.txt"])
            Assert.Equal(404, (await Get(path)).Status);
        await Assert.ThrowsAsync<HttpRequestException>(() => link.Send(new("GET", "http://127.0.0.1:9/save", "ticket"), _patience.Token));
    }

    [Fact]
    public async Task An_upload_whose_line_is_cut_half_way_cannot_be_finished()
    {
        await using var server = await Start();
        using var link = new WebLink(server.Address);
        var player = await LogIn(link);
        var upload = new FileUploadsRequest { Entity = player.Entity, FileNames = ["Save"] };
        async Task<int> Step(string path) =>
            ServerRig.OutcomeOf(await link.Send(WireRequest.Post(path, player.SessionTicket, upload), _patience.Token));
        Assert.Equal(0, await Step(ApiCalls.InitiateFileUploads));
        using var line = new TcpClient("127.0.0.1", server.Address.Port);
        var stream = line.GetStream();
        stream.Write(Encoding.ASCII.GetBytes(
            $"PUT {ApiCalls.Save} HTTP/1.1\r\nHost: a\r\nAuthorization: Bearer {player.SessionTicket}\r\nContent-Length: 99\r\n\r\nhalf"));
        line.Client.Shutdown(SocketShutdown.Send);
        await Record.ExceptionAsync(() => stream.CopyToAsync(Stream.Null, _patience.Token));   // until the server has given it up
        Assert.Equal((int)ServerErrorCodes.Unknown, await Step(ApiCalls.FinalizeFileUploads));
    }

    [Fact]
    public async Task A_new_upload_takes_the_place_of_one_whose_line_is_dead()
    {
        await using var server = await Start();
        using var link = new WebLink(server.Address);
        var player = await LogIn(link);
        var upload = new FileUploadsRequest { Entity = player.Entity, FileNames = ["Save"] };
        await link.Send(WireRequest.Post(ApiCalls.InitiateFileUploads, player.SessionTicket, upload), _patience.Token);
        using var dead = new TcpClient("127.0.0.1", server.Address.Port);
        var header = $"PUT {ApiCalls.Save} HTTP/1.1\r\nHost: a\r\nAuthorization: Bearer {player.SessionTicket}\r\n"
            + $"Content-Length: {WireLimits.Save}\r\nExpect: 100-continue\r\n\r\n";
        dead.GetStream().Write(Encoding.ASCII.GetBytes(header));
        Assert.StartsWith("HTTP/1.1 100", await new StreamReader(dead.GetStream()).ReadLineAsync(_patience.Token));   // it is being read
        dead.GetStream().Write(new byte[64 * 1024]);   // or it would soon be dropped as too slow
        var answer = await link.Send(new("PUT", ApiCalls.Save, player.SessionTicket, new byte[99]), _patience.Token);
        Assert.Equal(200, answer.Status);
        await Record.ExceptionAsync(() => dead.GetStream().CopyToAsync(Stream.Null, _patience.Token));   // until the server has given it up
        Assert.False(_patience.IsCancellationRequested);
    }

    [Fact]
    public async Task A_lasting_connection_needs_a_session_and_tells_how_it_ended()
    {
        Listener last;
        await using (var server = await Start())
        {
            using var link = new WebLink(server.Address);
            var player = await LogIn(link);
            async Task<(IPeer, Listener)> Open(string? ticket, string userId = "")
            {
                var listener = new Listener(_patience.Token);
                return (await link.Open("/echo?userId=" + userId, ticket, listener, _patience.Token), listener);
            }
            await Assert.ThrowsAsync<WebSocketException>(() => Open(null));
            await Assert.ThrowsAsync<WebSocketException>(() => Open(player.SessionTicket, "another"));
            var (peer, heard) = await Open(player.SessionTicket, player.PlayerId);
            peer.Send(Encoding.UTF8.GetBytes(new string('a', 3000)));
            peer.Send([]);
            Assert.Equal((player.PlayerId + new string('a', 3000), "closed"), (await heard.Next(), await heard.Next()));
            (peer, heard) = await Open(player.SessionTicket);
            peer.Send(new byte[WireLimits.MessageToServer + 1]);
            Assert.Equal("broken", await heard.Next());
            (_, last) = await Open(player.SessionTicket);
        }
        Assert.Equal("broken", await last.Next());
    }

    [Fact]
    public async Task A_chat_line_reaches_a_teammate_also_after_a_restart_and_only_the_newest_connection()
    {
        async Task<Listener> Listen(WebLink link, LoginResult player)
        {
            var listener = new Listener(_patience.Token);
            await link.Open($"{ApiCalls.TeamChannel}?userId={player.PlayerId}", player.SessionTicket, listener, _patience.Token);
            return listener;
        }
        LoginResult ann, bob;
        using (var rules = new ServerRig(new() { DataFolder = _folder }))
        {
            rules.Advance(DateTimeOffset.UtcNow - rules.GetUtcNow());   // or the sessions would be too old for the real server
            ann = rules.Person();
            bob = rules.NewMember(rules.Found(ann));
        }
        foreach (var text in (string[])["Grüße", "again"])
        {
            Listener heard;
            await using (var server = await Start())
            {
                using var link = new WebLink(server.Address);
                var replaced = await Listen(link, bob);
                heard = await Listen(link, bob);
                Assert.Equal("closed", await replaced.Next());
                var line = new SendTextMessageRequest { TeamId = 1, Text = text };
                await link.Send(WireRequest.Post(ApiCalls.SendTextMessage, ann.SessionTicket, line), _patience.Token);
                var pushed = WireJson.Read<WebSocketMessage>(Encoding.UTF8.GetBytes(await heard.Next()))!.Payload;
                Assert.Equal((ann.PlayerId, text), (pushed.SenderId, pushed.ConvertContent<MsgText>()!.Text));
            }
            Assert.Equal("broken", await heard.Next());
        }
    }

    /// <summary>Answers each message behind the sender's id, and closes after an empty one.</summary>
    sealed class Echo : Feature
    {
        public override void Map(Routes routes) => routes.MapChannel("/echo", (call, game) => new End(call.Player, game));

        sealed class End(string player, IPeer game) : IPeer
        {
            public void Send(byte[] message)
            {
                if (message.Length == 0) game.Close();
                else game.Send([.. Encoding.UTF8.GetBytes(player), .. message]);
            }

            public void Close() { }

            public void BreakOff() { }
        }
    }

    sealed class Listener(CancellationToken patience) : IPeer
    {
        readonly Channel<string> _heard = Channel.CreateUnbounded<string>();

        public ValueTask<string> Next() => _heard.Reader.ReadAsync(patience);

        public void Send(byte[] message) => _heard.Writer.TryWrite(Encoding.UTF8.GetString(message));

        public void Close() => _heard.Writer.TryWrite("closed");

        public void BreakOff() => _heard.Writer.TryWrite("broken");
    }
}
