/*
 * Drives timers, delays, the server's clock and the date helpers by letting the rig's game run or
 * step a chosen time, then compares what happened. Callbacks write words into _heard, so its order
 * and length show what fired and when. The rig also supplies the short English texts from which
 * countdowns are built.
 */
namespace Torvik.Quenbar.Tests.Core;

public sealed class TimeTests : IDisposable
{
    readonly CoreRig _rig = new(
        ("Texts/en", """{ "TIME_TIPS_D": "{0}d", "TIME_TIPS_H": "{0}h", "TIME_TIPS_M": "{0}m", "TIME_TIPS_S": "{0}s" }"""));

    readonly List<string> _heard = [];

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// Stands for the object a timer is linked to; setting IsAlive to false plays its end.
    /// </summary>
    sealed class Guest : IOwner
    {
        public bool IsAlive { get; set; } = true;
    }

    [Fact]
    public void A_timer_runs_on_its_own_clock_and_pauses_with_it()
    {
        Timer.Register(2, () => _heard.Add("game"));
        Timer.Register(2, () => _heard.Add("real"), useRealTime: true);
        _rig.Game.Run(1);
        _rig.Game.TimeScale = 0;
        _rig.Game.Run(5);
        // The real clock has reached 6 seconds, while the game's stood still at 1 and needs
        // another 1.1 to pass 2.
        Assert.Equal(["real"], _heard);
        _rig.Game.TimeScale = 1;
        _rig.Game.Run(1.1);
        Assert.Equal(["real", "game"], _heard);
    }

    [Fact]
    public void A_looped_timer_starts_anew_from_the_frame_in_which_it_fired()
    {
        var timer = Timer.Register(1, () => _heard.Add("tick"), isLooped: true);
        _rig.Game.Step(1.4f);
        Assert.Single(_heard);
        // The first round fired 0.4 late. If that were credited to the next one, 0.4 + 0.9 would
        // fire here; counted from the firing frame, 0.9 is too short and 1.1 is enough.
        _rig.Game.Step(0.9f);
        Assert.Single(_heard);
        _rig.Game.Step(0.2f);
        Assert.Equal(2, _heard.Count);
        timer.Cancel();
        _rig.Game.Run(5);
        Assert.Equal(2, _heard.Count);
    }

    [Fact]
    public void A_paused_timer_is_late_by_its_pause_and_tells_what_remains()
    {
        var left = new List<float>();
        var timer = Timer.Register(3, () => _heard.Add("done"), left.Add, isRemaining: true);
        // The progress callback is already called once on registration, with the whole time
        // because isRemaining is set.
        Assert.Equal([3f], left);
        _rig.Game.Run(1);
        timer.Pause();
        _rig.Game.Run(10);
        Assert.Equal(2, timer.GetTimeRemaining(), 0.05);
        timer.Resume();
        // Running time adds up to 1 + 1.9 = 2.9 seconds, just short of 3; the 10 seconds of pause
        // do not count.
        _rig.Game.Run(1.9);
        Assert.Empty(_heard);
        _rig.Game.Run(0.2);
        Assert.Single(_heard);
        Assert.True(timer is { IsDone: true, IsCancelled: false });
    }

    [Fact]
    public void A_timer_ends_with_its_guest_and_a_faulty_one_disturbs_no_other()
    {
        var guest = new Guest();
        var calls = 0;
        Timer.Register(1, () => { calls++; throw new InvalidOperationException("spilled"); });
        Timer.Register(1, () => _heard.Add("guest"), linkObj: guest);
        Timer.Register(1, () => _heard.Add("other"));
        _rig.Game.Run(0.5);
        guest.IsAlive = false;
        _rig.Game.Run(3);
        // The throwing timer ran once and is not tried again, the guest's stayed silent, and
        // "other" is the one word heard.
        Assert.Equal((1, 1), (calls, _heard.Count));
        _rig.Game.TakeMistakes("spilled");
    }

    /// <summary>
    /// Two units are shown at most in words: 7325 seconds are 2 h, 2 min and 5 s, and the 5 s are
    /// dropped. From a full day on, the colon format changes to words too, and a negative time
    /// gives an empty text.
    /// </summary>
    [Theory]
    [InlineData(86400, DateTimeFormat.Colon, "1d 0h")]
    [InlineData(3599, DateTimeFormat.Colon, "00:59:59")]
    [InlineData(3599, DateTimeFormat.Colon_NotShowHours, "59:59")]
    [InlineData(3600, DateTimeFormat.Colon_NotShowHours, "01:00:00")]
    [InlineData(0, DateTimeFormat.Multilingual, "0m 0s")]
    [InlineData(7325, DateTimeFormat.Multilingual, "2h 2m")]
    [InlineData(-1, DateTimeFormat.Colon, "")]
    public void A_countdown_is_written_by_its_length(long seconds, DateTimeFormat format, string text) =>
        Assert.Equal(text, TimeKit.GetLeftTimeText(seconds, format));

    [Fact]
    public void The_servers_clock_runs_on_by_itself_also_in_a_pause()
    {
        TimeKit.Initialize();
        Assert.Equal(Clock.UtcNow.UtcDateTime, TimeKit.GetServerTimeUtc());
        TimeKit.SetServerTimeUtc(new(2030, 12, 31, 23, 59, 0));
        _rig.Game.TimeScale = 0;
        _rig.Game.Run(90);
        var now = TimeKit.GetServerTimeUtc();
        // 23:59:00 plus 90 seconds crosses the year. The extra millisecond keeps a sum of frames
        // that ends a hair too low from being written as second 29.
        Assert.Equal("2031-01-01 00:00:30", now.AddMilliseconds(1).ToUnifiedString());
        // The very moment does not count as exceeded; one second past it does.
        Assert.False(TimeKit.CheckDateExceededUtcTime(now, false));
        Assert.True(TimeKit.CheckDateExceededUtcTime(now.AddSeconds(-1), false));
    }

    [Theory]
    [InlineData("2026-06-01", "2026-06-01", "2026-06-30", "2026-07-01", "2026-06-08")]   // a Monday
    [InlineData("2028-02-27", "2028-02-01", "2028-02-29", "2028-03-01", "2028-02-28")]   // a Sunday
    [InlineData("2026-12-31", "2026-12-01", "2026-12-31", "2027-01-01", "2027-01-04")]
    public void Days_weeks_and_months_begin_at_midnight(string today, string first, string last, string nextMonth, string nextWeek)
    {
        TimeKit.SetServerTimeUtc(DateTime.Parse(today + " 17:30:00", System.Globalization.CultureInfo.InvariantCulture));
        // Stripping midnight leaves the bare date; any other time of day would remain in the text
        // and fail the comparison. On a Monday the next week starts seven days later, not the same
        // day.
        Assert.Equal([first, last, nextMonth, nextWeek], new[]
        {
            TimeKit.GetFirstDayOfMonth(), TimeKit.GetLastDayOfMonth(), TimeKit.GetFirstDayOfNextMonth(), TimeKit.GetFirstDayOfNextWeek(),
        }.Select(date => date.ToUnifiedString().Replace(" 00:00:00", "", StringComparison.Ordinal)));
    }

    [Fact]
    public void Dates_survive_the_save()
    {
        var date = new DateTime(2024, 3, 5, 7, 8, 9);
        Assert.Equal("2024-03-05 07:08:09", date.ToUnifiedString());
        Assert.Equal(date, DateTimeUtils.Convert2DateTime(date.ToUnifiedString()));
        Assert.Equal(DateTime.MinValue, DateTimeUtils.Convert2DateTime(""));
        // Half a second before 1970 is -0.5, which is cut towards zero and not down to -1.
        Assert.Equal(0, new DateTime(1969, 12, 31, 23, 59, 59, 500).TotalSeconds());
    }

    [Fact]
    public void Delays_count_frames_or_whole_seconds()
    {
        // Zero frames skip the per-frame callback and finish at once, before any frame has run.
        DelayUtils.DelayFrameCall(0, () => _heard.Add("never"), () => _heard.Add("at once"));
        DelayUtils.DelaySecondCall(1.9f, () => _heard.Add("1 s"));
        DelayUtils.DelaySecondCall(2.5f, () => _heard.Add("tick"), () => _heard.Add("3 s"));
        _rig.Game.Run(1.1);
        Assert.Equal(["at once", "1 s", "tick"], _heard);
        _rig.Game.Run(2);
        // 1.9 is cut to one second, but 2.5 with a tick runs to the third: three ticks, then the
        // end.
        Assert.Equal(["at once", "1 s", "tick", "tick", "tick", "3 s"], _heard);
    }
}
