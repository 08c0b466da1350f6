using System.Security.Cryptography;
using System.Text;

namespace Torvik.Quenbar.Hosting;

/// <summary>A session lasts until its device logs in again, or until it has been idle for long. Only hashes are stored.</summary>
static class Sessions
{
    const int LongestIdle = 30 * 24 * 3600;   // seconds
    const int SeenStep = 60;                  // seconds; so that a request which only reads seldom writes
    const int MostDevices = 10;

    public static string HashOf(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    /// <returns>The ticket.</returns>
    public static string Begin(Call call, string device)
    {
        var ticket = RandomNumberGenerator.GetHexString(64, lowercase: true);
        call.Db.Execute(
            """
            DELETE FROM sessions WHERE player = @Player AND device = @device;
            DELETE FROM sessions WHERE player = @Player
                AND ticket NOT IN (SELECT ticket FROM sessions WHERE player = @Player ORDER BY seen DESC LIMIT @others);
            INSERT INTO sessions (ticket, player, device, seen) VALUES (@ticket, @Player, @device, @Now);
            UPDATE players SET seen = @Now WHERE id = @Player;
            """,
            new { call.Player, call.Now, ticket = HashOf(ticket), device = HashOf(device), others = MostDevices - 1 });
        return ticket;
    }

    /// <summary>The call as that of the ticket's player.</summary>
    public static Call Enter(Call call, string? ticket)
    {
        var session = HashOf(ticket ?? "");
        var (player, seen) = call.Db.QuerySingleOrDefault<(string?, long)>(
            "SELECT player, seen FROM sessions WHERE ticket = @session", new { session });
        if (player == null || call.Now - seen > LongestIdle) throw Refusal.Unauthorized();
        if (call.Now - seen >= SeenStep)
        {
            call.Db.Execute(
                "UPDATE sessions SET seen = @Now WHERE ticket = @session; UPDATE players SET seen = @Now WHERE id = @player",
                new { call.Now, session, player });
        }
        return call with { Player = player, Session = session };
    }
}
