/*
 * Runs one search by polling: it requests a ticket and then queries its status until the ticket
 * completes, ends, falls silent or is cancelled. SendStartMatchingRequest must succeed before
 * WaitForMatchmaking is called, because polling needs the ticket that the former stores in the
 * shared duel data. Cancelling only raises a flag, which is read after the waits, so it takes
 * effect at the next check. The players on a completed ticket are brought within limits before
 * success is reported.
 */
using System.Text;
using System.Text.Json;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Duel;

/// <summary>One search for an opponent. Each has its own stop flag, so a cancelled one never touches the next.</summary>
sealed class TicketSearch(RestaurantPvpRuntimeData data)
{
    const int LongestName = 32;
    const float Step = 0.1f;
    /// <summary>
    /// Counted in steps of 0.1 seconds: 2 seconds before the first query and 3 between later ones.
    /// The short steps let a cancel end the waiting early.
    /// </summary>
    const int StepsToFirstQuery = 20, StepsBetweenQueries = 30;

    /// <summary>Seconds without any answer; by then the server has dropped the ticket, if it still runs at all.</summary>
    const double LongestSilence = 30;

    bool _isStopMatching;

    /// <summary>
    /// Kept in the duel data, where the session reads the address and the players once the search
    /// is over.
    /// </summary>
    MatchmakingTicket? Ticket { get => data.MatchmakingTicket; set => data.MatchmakingTicket = value; }

    /// <summary>Ends the waiting and gives the ticket back.</summary>
    public void Stop()
    {
        Abandon();
        // While the start request is still under way there is no ticket to give back here;
        // SendStartMatchingRequest then does so when its answer arrives.
        SendStopMatchingRequest(Ticket);
        Ticket = null;
    }

    /// <summary>
    /// Sends nothing itself, so a ticket that is already held is not given back.
    /// </summary>
    public void Abandon() => _isStopMatching = true;

    public async Task<bool> SendStartMatchingRequest(StartMatchmakingRequest request)
    {
        Log.Info("[ResPKEvent] 发送开始匹配请求");
        var ticket = (await ServerHttpApiAsync.StartMatchmakingAsync(request))?.MatchmakingTicket;
        if (_isStopMatching)
        {
            SendStopMatchingRequest(ticket);   // else somebody could be matched with nobody
            return Fail("玩家取消了匹配");
        }
        Ticket = ticket;
        if (ticket == null) return Fail("发送匹配请求失败");
        Log.Info("[ResPKEvent] 发送匹配请求成功 " + GetMatchmakingTicketString());
        return true;
    }

    public async Task<bool> WaitForMatchmaking()
    {
        Log.Info("[ResPKEvent] 开始等待匹配结果 ");
        var ticket = await PollingMatchmakingStatus();
        // A cancel during the last query discards even a completed ticket. Otherwise the completed
        // ticket replaces the first one, and a failed search leaves null.
        Ticket = _isStopMatching ? null : ticket;
        Log.Info("[ResPKEvent] 轮训匹配结束 " + GetMatchmakingTicketString());
        if (_isStopMatching) return Fail("匹配失败 玩家取消了匹配");
        if (ticket == null) return Fail("匹配失败, 失败原因: _matchmakingTicket == null");
        ticket.MatchmakingPlayers.ForEach(MakeSafe);
        Log.Notice("[ResPKEvent] 匹配成功");
        return true;
    }

    public string GetMatchmakingTicketString() => "_matchmakingTicket == "
        + (Ticket == null ? "null" : RTSClient.WithoutSecrets(Encoding.ASCII.GetString(WireJson.Write(Ticket))));

    /// <summary>The completed ticket, or null.</summary>
    async Task<MatchmakingTicket?> PollingMatchmakingStatus()
    {
        Log.Info("[ResPKEvent] 开始轮训匹配状态 ");
        var waited = 0f;
        var lastAnswer = Clock.Real.Now;
        // The wait comes first, so that ticket and network are tested right before each query. The
        // logged total runs 2, 5, 8 and leaves out the time the queries take.
        for (var steps = StepsToFirstQuery; await Wait(steps) && CanAsk(); steps = StepsBetweenQueries)
        {
            waited += steps * Step;
            Log.Info($"[ResPKEvent] 开始查询匹配状态 totalWaitingTime = {waited}");
            var answer = await ServerHttpApiAsync.GetMatchmakingStatusAsync(
                new() { TicketId = Ticket!.TicketId, EventId = RestaurantPvpProfile.Current.EventId });
            Log.Info("[ResPKEvent] 查询匹配状态完成 Status = " + answer?.Status);
            if (answer?.Status == MatchmakingStatus.COMPLETED) return answer;
            if (answer?.Status is MatchmakingStatus.TIMED_OUT or MatchmakingStatus.FAILED or MatchmakingStatus.CANCELLED) break;
            // Any answer that does not end the search restarts the silence; only missing answers
            // let it grow to the limit.
            if (answer != null) lastAnswer = Clock.Real.Now;
            else if (Clock.Real.Now - lastAnswer > LongestSilence) break;
        }
        return null;
    }

    async Task<bool> Wait(int steps)
    {
        for (var i = 0; i < steps; i++)
        {
            await Clock.Game.Delay(Step);
            if (_isStopMatching) return Fail("玩家取消了匹配, 停止轮训");
        }
        return true;
    }

    bool CanAsk()
    {
        if (Ticket == null) return Fail("轮训匹配状态失败  _matchmakingTicket == null");
        // Fail returns false, so a network error is logged and ends the polling in one expression.
        return !NetworkHelper.CheckNetError(false) || Fail("轮训匹配状态失败  网络异常");
    }

    static void SendStopMatchingRequest(MatchmakingTicket? ticket)
    {
        if (ticket == null) return;
        // The caller does not wait for the answer, and a refusal is only logged.
        Work.Start(async () =>
        {
            Log.Info("[ResPKEvent] 发送停止匹配请求");
            if (await ServerHttpApiAsync.StopMatchmakingAsync(new() { TicketId = ticket.TicketId }) == null)
                Log.Info("[ResPKEvent] 发送停止匹配请求失败");
        }, "ResPKEvent");
    }

    /// <summary>Name, rating and tier are another game's word.</summary>
    static void MakeSafe(MatchmakingPlayer player)
    {
        // Cutting by runes instead of chars cannot split a surrogate pair; a name of 40 signs
        // keeps its first 32.
        player.DisplayName = string.Concat(player.DisplayName.EnumerateRunes().Where(sign => !Rune.IsControl(sign)).Take(LongestName));
        player.Score = DuelRules.InRange(player.Score);
        try
        {
            // Without attributes there is nothing to limit. Attributes that cannot be read are set
            // to null below, and the match goes on.
            if (player.ConvertUserAttributes<UserAttributes>() is not { } tier) return;
            tier.Score = DuelRules.InRange(tier.Score);
            player.UserAttributes = WireJson.ToNode(tier);
        }
        catch (JsonException) { player.UserAttributes = null; }
    }

    static bool Fail(string reason)
    {
        Log.Notice("[ResPKEvent] " + reason);
        return false;
    }
}
