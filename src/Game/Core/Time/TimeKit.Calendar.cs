using System.Globalization;

namespace Torvik.Quenbar.Common.TimeCore;

/// <summary>Days, weeks and months on the server's clock; each answer is a midnight.</summary>
public static partial class TimeKit
{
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
