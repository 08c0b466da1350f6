using System.Globalization;

namespace Torvik.Quenbar.Common.TimeCore;

/// <summary>Days, hours, minutes and seconds of a duration.</summary>
public readonly record struct SStopWatch(int Days, int Hours, int Minutes, int Seconds);

/// <summary>How a countdown under one day is written.</summary>
public enum DateTimeFormat
{
    Colon = 0,
    Colon_NotShowHours = 1,
    Multilingual = 2,
}

/// <summary>
/// The game's clock: UTC, moved to the server's time whenever an answer brings it. In between it runs by itself,
/// so that the server stays the judge when the computer's date is changed; see <see cref="HasComputerLeapt"/>.
/// </summary>
public static class TimeKit
{
    const int MinuteSeconds = 60;
    const int HourSeconds = 60 * MinuteSeconds;
    const int DaySeconds = 24 * HourSeconds;

    sealed class ServerClock
    {
        public DateTime TimeUtc;
        public double InitTime;
        public DateTimeOffset ComputerTime;
        public bool Initialized;
    }

    static ServerClock Server => Game.Current.Get<ServerClock>();

    public static void Initialize()
    {
        if (Server.Initialized) return;
        Server.Initialized = true;
        DateTimeUtils.InitDateCulture();
        SetServerTimeUtc(Clock.UtcNow.UtcDateTime);
    }

    public static void SetServerTimeUtc(DateTime dt)
    {
        Log.Warning("[Time] ServerTimeUtc: " + dt.ToString(CultureInfo.InvariantCulture));
        (Server.TimeUtc, Server.InitTime, Server.ComputerTime) = (dt, Clock.Real.Now, Clock.UtcNow);
    }

    /// <summary>
    /// The computer's date has moved otherwise than the time that the game has counted since its clock was last set:
    /// the computer has slept, or somebody has changed the date.
    /// </summary>
    public static bool HasComputerLeapt()
    {
        var counted = TimeSpan.FromSeconds(Clock.Real.Now - Server.InitTime);
        return (Clock.UtcNow - Server.ComputerTime - counted).Duration() > TimeSpan.FromMinutes(1);
    }

    public static DateTime GetServerTimeUtc() => Server.TimeUtc.AddSeconds(Clock.Real.Now - Server.InitTime);

    public static long GetServerUnixTime() => GetServerTimeUtc().TotalSeconds();

    public static DateTime GetLocalTime()
    {
        TimeZoneInfo.ClearCachedData();   // the player may have travelled
        return Clock.UtcNow.LocalDateTime;
    }

    public static SStopWatch GetStopWatchFromSec(long sec) =>
        new(
            (int)(sec / DaySeconds), (int)(sec % DaySeconds / HourSeconds), (int)(sec % HourSeconds / MinuteSeconds),
            (int)(sec % MinuteSeconds));

    /// <summary>Text of a countdown; from one day on always days and hours.</summary>
    public static string GetLeftTimeText(long sec, DateTimeFormat format)
    {
        if (sec < 0)
        {
            Log.Error($"剩余时间有问题,请检查传参 second = {sec}");
            return "";
        }
        var (days, hours, minutes, seconds) = GetStopWatchFromSec(sec);
        if (days > 0) return $"{Part("TIME_TIPS_D", days)} {Part("TIME_TIPS_H", hours)}";
        return format switch
        {
            DateTimeFormat.Colon_NotShowHours when hours == 0 => $"{minutes:D2}:{seconds:D2}",
            DateTimeFormat.Colon or DateTimeFormat.Colon_NotShowHours => $"{hours:D2}:{minutes:D2}:{seconds:D2}",
            DateTimeFormat.Multilingual when hours == 0 => $"{Part("TIME_TIPS_M", minutes)} {Part("TIME_TIPS_S", seconds)}",
            DateTimeFormat.Multilingual => $"{Part("TIME_TIPS_H", hours)} {Part("TIME_TIPS_M", minutes)}",
            _ => "",
        };
        static string? Part(string key, int value) => StringUtils.GetLocalizedString(key, value);
    }

    public static bool CheckDateExceededUtcTime(DateTime date, bool useLocalTime) => Now(useLocalTime) > date;

    /// <summary>What is left until the date; negative once it has passed.</summary>
    public static TimeSpan GetTimeSpan(DateTime date, bool useLocalTime) => date - Now(useLocalTime);

    public static TimeSpan GetTimeSpanByDate(DateTime date, bool useLocalTime) => GetTimeSpan(date, useLocalTime);

    /// <summary>
    /// The end of a wait as the save holds it. One that lies further off than the whole wait was set by a wrong clock:
    /// the wait then begins anew.
    /// </summary>
    public static DateTime GetEndOfWait(ref string end, TimeSpan wait)
    {
        var date = DateTimeUtils.Convert2DateTime(end);
        var latest = GetServerTimeUtc() + wait;
        if (date <= latest) return date;
        end = latest.ToUnifiedString();
        return DateTimeUtils.Convert2DateTime(end);
    }

    /// <summary>A moment of the past as the save holds it: it cannot lie ahead, and a wait counts from now if it does.</summary>
    public static DateTime GetPast(ref string moment) => GetEndOfWait(ref moment, TimeSpan.Zero);

    /// <summary>UTC date of a Unix time.</summary>
    public static DateTime GetDateTime(long timeStamp) => DateTime.UnixEpoch.AddSeconds(timeStamp);

    public static DateTime GetDateTime(string dateStr) => DateTime.Parse(dateStr, CultureInfo.InvariantCulture);

    public static DateTime ConvertIntDateTime(double d) => DateTime.UnixEpoch.AddSeconds(Math.Round(d));

    /// <summary>Subtracts as written, without the rounding errors of floating point.</summary>
    public static double DoubleSub(double x, double y) => (double)((decimal)x - (decimal)y);

    static DateTime Now(bool useLocalTime) => useLocalTime ? GetLocalTime() : GetServerTimeUtc();

    public static bool IsSameDay(DateTime firstDate, DateTime secondDate) => firstDate.Date == secondDate.Date;

    /// <summary>Monday of this week on the computer's clock, as a long date.</summary>
    public static string GetThisWeekMonday()
    {
        var today = GetLocalTime();
        var sinceMonday = today.DayOfWeek == DayOfWeek.Sunday ? 6 : (int)today.DayOfWeek - 1;
        return today.AddDays(-sinceMonday).ToString("D", CultureInfo.InvariantCulture);
    }

    public static DateTime GetFirstDayOfMonth()
    {
        var today = GetServerTimeUtc().Date;
        return today.AddDays(1 - today.Day);
    }

    public static DateTime GetLastDayOfMonth() => GetFirstDayOfNextMonth().AddDays(-1);

    public static DateTime GetFirstDayOfNextMonth() => GetFirstDayOfMonth().AddMonths(1);

    public static DateTime GetStartTimeOfNextDay() => GetServerTimeUtc().Date.AddDays(1);

    public static DateTime GetFirstDayOfNextWeek()
    {
        var today = GetServerTimeUtc().Date;
        return today.AddDays(today.DayOfWeek == DayOfWeek.Sunday ? 1 : 8 - (int)today.DayOfWeek);
    }

    /// <summary>Whole hours, in seconds, by which the computer's time of day is ahead of the server's.</summary>
    public static int GetTimeZoneOffsetSeconds()
    {
        var ahead = (decimal)GetLocalTime().TimeOfDay.TotalSeconds - (decimal)GetServerTimeUtc().TimeOfDay.TotalSeconds;
        return (int)Math.Floor(ahead / HourSeconds) * HourSeconds;
    }

    /// <summary>A second of the server's day as a second of the computer's.</summary>
    public static int GetTimeZoneOffsetSeconds(int seconds) => (seconds + GetTimeZoneOffsetSeconds()) switch
    {
        < 0 and var local => local + DaySeconds,
        > DaySeconds and var local => local - DaySeconds,
        var local => local,
    };

    /// <summary>Day 0 is Monday, 5 January 1970.</summary>
    public static DateTime GetTimeZoneWeekOffset(int day, int seconds) =>
        new DateTime(1970, 1, 5).AddDays(day).AddSeconds(GetTimeZoneOffsetSeconds(seconds));

    /// <summary>Start of the weekly window that lies around now, else of the one a week after the last.</summary>
    /// <param name="eventId">Not needed.</param>
    /// <param name="duration">Length of the window in minutes.</param>
    public static DateTime GetTimeByWeek(int eventId, DayOfWeek startWeek, int startHour, int duration, bool useLocalTime)
    {
        var now = Now(useLocalTime);
        var today = now.Date.AddHours(startHour);
        var days = (int)startWeek - (int)now.DayOfWeek;
        var start = today.AddDays(now.DayOfWeek < startWeek ? days - 7 : days);
        if (IsNear(start)) return start;
        return now.DayOfWeek == startWeek && IsNear(today) ? today : start.AddDays(7);

        bool IsNear(DateTime time) => Math.Abs((now - time).TotalMinutes) < duration;
    }
}
