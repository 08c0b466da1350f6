/*
 * Pins down how the game's calls turn a server's answer into a result or an error. The constructor
 * starts the services and logs in without loading a scene; after that Answer can replace the reply
 * to each request. Calls are tested in both styles, with callbacks and awaited, along with the
 * JSON rules beneath them.
 */
using System.Text;
using System.Text.Json.Nodes;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Tests.Server;

public sealed class RequestTests : IDisposable
{
    readonly GameRig _rig = GameRig.Start();

    public RequestTests()
    {
        CoreServices.Start();
        // Login comes before a test changes the answers, as it needs the real server.
        _rig.LogIn().Run(0.1);
    }

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// Status 0 stands for a server that stays silent.
    /// </summary>
    void Answer(int status, string body) =>
        _rig.Link().Interfere = (_, _) => status == 0 ? null : new(status, Encoding.UTF8.GetBytes(body));

    /// <summary>
    /// Property names match in any case and unknown ones are ignored. An empty body gives a result
    /// with default values, while an answer without data gives null. With status 200 and code 400
    /// the refusal counts as an error but is not logged. An error's code comes from the body, or is
    /// the status when a 400 has no body.
    /// </summary>
    [Theory]
    [InlineData(200, """{"code":200,"data":{"REQUESTDAILYLIMIT":7,"new":1}}""", "result 7", 0)]
    [InlineData(200, "", "result 0", 0)]
    [InlineData(200, """{"code":200}""", "result ", 0)]
    [InlineData(200, """{"code":400,"errorMessage":"full","errorCode":102}""", "error 400 102", 0)]
    [InlineData(400, """{"code":400,"errorMessage":"full","errorCode":102}""", "error 400 102", 1)]
    [InlineData(400, "", "error 400 400", 1)]
    [InlineData(500, """{"code":200,"data":{}}""", "error 500 0", 1)]
    [InlineData(200, "<html>", "error 200 0", 1)]
    [InlineData(200, """{"code":200,"data":"text"}""", "error 200 0", 1)]
    [InlineData(0, "", "error 0 0", 1)]
    public void Every_answer_ends_in_one_callback_in_a_later_frame(int status, string body, string outcome, int linesLogged)
    {
        var outcomes = new List<string>();
        Answer(status, body);
        ServerHttpApi.CancelRequest(
            new(), result => outcomes.Add($"result {result?.RequestDailyLimit}"),
            error => outcomes.Add($"error {error.HttpCode} {error.ErrorCode}"));
        // Nothing may be called back from within the call itself, even when the answer is ready.
        Assert.Empty(outcomes);
        // Long enough for the silent server to run into the timeout; the other cases are done well
        // before.
        _rig.Run(ServerExchange.Timeout + 0.1);
        Assert.Equal([outcome], outcomes);
        Assert.Equal(linesLogged, _rig.Errors.Count());
    }

    [Fact]
    public void An_awaited_call_gives_null_for_a_failure_and_only_team_calls_count_no_data_as_success()
    {
        Answer(200, """{"code":200}""");
        // The same answer without data counts as success for this team call and as null for the
        // review below.
        Assert.NotNull(_rig.Await(ServerHttpApiAsync.RemoveMemberAsync(new())));
        Assert.Null(_rig.Await(ServerHttpApiAsync.SendReviewAsync(new())));
        Answer(200, """{"code":400,"errorCode":107}""");
        var hasFailed = false;
        Assert.Null(_rig.Await(ServerHttpApiAsync.ClaimHelpRequestAsync(new())));
        // Single also shows that the review's null was not logged. It has to stand before the next
        // call, which fails as well.
        Assert.StartsWith("ClaimHelp 获取服务器数据失败", Assert.Single(_rig.Errors));
        Assert.Null(_rig.Await(ServerHttpApiAsync.GetMatchmakingStatusAsync(new(), () => hasFailed = true)));
        Assert.True(hasFailed);
    }

    [Fact]
    public void A_request_carries_the_session_and_the_common_fields()
    {
        WireRequest? sent = null;
        // Keeps the request and passes it on in one expression.
        _rig.Link().Interfere = (request, handle) => handle(sent = request);
        Assert.NotNull(_rig.Await(ServerHttpApiAsync.GetTeamLobbyAsync(new() { UserId = LoginUtils.GetBackendId() })));
        var body = JsonNode.Parse(sent!.Body)!.AsObject();
        // The call sets only UserId; the other fields must have been filled in on the way, with -1
        // for the league event.
        Assert.Equal(
            ["clientVersion", "countryCode", "lang", "leagueEventId", "platform", "userId"],
            body.Select(pair => pair.Key).Order());
        Assert.Equal((-1, DeviceUtility.ApplicationVersion), ((int)body["leagueEventId"]!, (string?)body["clientVersion"]));
    }

    [Fact]
    public void Parts_of_unknown_shape_are_read_later_whoever_wrote_them()
    {
        var fromServer = WireJson.Read<Message>("""{"msgType":0,"content":{"text":"Hello"}}"""u8)!;
        var own = new Message { Content = Message.ToContent(new MsgText { Text = "Hello" }) };
        // The server writes "text" and the game itself "Text"; ConvertContent has to read both.
        Assert.Equal(("Hello", "Hello"), (fromServer.ConvertContent<MsgText>()!.Text, (string?)own.Content["Text"]));
        Assert.Equal("Hello", own.ConvertContent<MsgText>()!.Text);
        // Text where an object is expected gives null instead of an exception.
        Assert.Null(WireJson.Read<MatchmakingPlayer>("""{"userAttributes":"text"}"""u8)!.ConvertUserAttributes<UserAttributes>());
    }
}
