namespace Torvik.Quenbar.Hosting;

/// <summary>Counts what a player may do only so often. It follows the player, so changing teams gives nothing twice.</summary>
static class Allowances
{
    public const int Day = 24 * 3600;

    const int Week = 7 * Day;
    const int FirstMonday = 4 * Day;

    /// <summary>The next midnight, UTC.</summary>
    public static int EndOfDay(this Call call) => (call.Now / Day + 1) * Day;

    /// <summary>When the next Monday begins, UTC.</summary>
    public static int EndOfWeek(this Call call) => ((call.Now - FirstMonday) / Week + 1) * Week + FirstMonday;

    /// <param name="ends">When a count that began now would end. A stored end that lies further off was set by a wrong clock.</param>
    public static int Used(this Call call, string deed, int ends) => call.Db.ExecuteScalar<int>(
        "SELECT used FROM allowances WHERE player = @Player AND deed = @deed AND ends > @Now AND ends <= @ends",
        new { call.Player, deed, call.Now, ends });

    /// <summary>Counts the deed once more, unless it is used up.</summary>
    /// <param name="ends">When the count begins anew.</param>
    public static bool TryUse(this Call call, string deed, int most, int ends)
    {
        var used = call.Used(deed, ends) + 1;
        if (used > most) return false;
        call.Db.Execute(
            """
            INSERT INTO allowances (player, deed, ends, used) VALUES (@Player, @deed, @ends, @used)
            ON CONFLICT (player, deed) DO UPDATE SET ends = @ends, used = @used
            """,
            new { call.Player, deed, ends, used });
        return true;
    }
}
