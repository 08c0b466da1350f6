using System.Globalization;

namespace Torvik.Quenbar.Common.Utilities;

/// <summary>How dates are written into the save and read back.</summary>
public static class DateTimeUtils
{
    const string SaveFormat = "yyyy-MM-dd HH:mm:ss";

    sealed class PlayerCulture
    {
        public CultureInfo Info = CultureInfo.InvariantCulture;
    }

    /// <summary>From here on numbers and dates look the same on every computer.</summary>
    public static void InitDateCulture()
    {
        Game.Current.Get<PlayerCulture>().Info = CultureInfo.CurrentCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
    }

    public static string SerializeDateTime(DateTime dateTime) => dateTime.ToString(SaveFormat, CultureInfo.InvariantCulture);

    public static string ToUnifiedString(this DateTime dateTime) => SerializeDateTime(dateTime);

    /// <summary>The earliest date when the text is none.</summary>
    public static DateTime Convert2DateTime(string? time) => Parse(time, DateTimeStyles.None);

    /// <summary>As <see cref="Convert2DateTime"/>, but a text with a time zone is turned into UTC.</summary>
    public static DateTime ConvertUTCDateTime(string? time) => Parse(time, DateTimeStyles.AdjustToUniversal);

    public static DateTime DayTime(DateTime dateTime) => DateTime.SpecifyKind(dateTime.Date, DateTimeKind.Unspecified);

    /// <summary>Seconds since 1970, without fractions; the date counts as UTC whatever its kind.</summary>
    public static long TotalSeconds(this DateTime dateTime) => (dateTime.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    static DateTime Parse(string? time, DateTimeStyles styles)
    {
        if (DateTime.TryParse(time, CultureInfo.InvariantCulture, styles, out var date)) return date;
        return DateTime.TryParse(time, Game.Current.Get<PlayerCulture>().Info, DateTimeStyles.None, out date) ? date : DateTime.MinValue;
    }
}
