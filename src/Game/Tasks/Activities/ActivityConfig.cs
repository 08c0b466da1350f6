/*
 * Holds the table of activities and answers questions about one of them by name. ActivityEntry is
 * a row; ActivityConfig finds it with GetActivityEntry and returns a single field, or a fallback
 * when there is no such row. Lookups that go through Expect also log the missing name, while the
 * others fall back silently. Callers therefore get no exception for an unknown activity and have
 * to know the fallback values.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Torvik.Quenbar.Tasks;

/// <summary>The side of the street on which an activity has its button.</summary>
public enum MenuType { None = 0, Right = 1, Left = 2 }

public enum ActivityLoopType { ServerReset = 0, CountdownReset = 1, WeekReset = 2 }

public sealed class ActivityEntry : DataEntry
{
    public string ActivityName = "";
    public int Flag;

    /// <summary>Smaller numbers stand higher in the side menu.</summary>
    public int Sort;

    /// <summary>A text that the button shows in the place of its countdown.</summary>
    public string DesTextId = "";

    public int ResetTime;

    /// <summary>The day on which a weekly activity begins: 1 is Monday, 7 is Sunday.</summary>
    public List<int> StartDate = [];

    /// <summary>"18" or "18:30", UTC.</summary>
    public string StartTime = "";

    /// <summary>Hours.</summary>
    public int TimeLength;

    /// <summary>The item that the activity collects.</summary>
    public int CurrencyType;

    public int Consume;
    public int RewardsId;
    public bool DisplayInGame;
    public bool DisplayInGameWin;
    public int GenerateScoreWeight;
    public MenuType MenuType;
    public bool NeedSignUp;

    /// <summary>Minutes after which the server is asked again; -1 for never.</summary>
    public int DeadTime;

    /// <summary>
    /// Gives the time as a fraction of hours: "18:30" becomes 18 + 30 / 60 = 18.5 and "18" becomes
    /// 18. An empty text, or one with three parts, gives 0; a part that is no whole number throws.
    /// </summary>
    public float GetStartTimeToHour() => StartTime.Split(':', StringSplitOptions.RemoveEmptyEntries) switch
    {
        [var hours] => Number(hours),
        [var hours, var minutes] => Number(hours) + Number(minutes) / 60f,
        _ => 0,
    };

    /// <summary>
    /// The invariant culture keeps the reading of the table independent of the player's device
    /// settings.
    /// </summary>
    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}

public sealed class ActivityConfig : DataCollection<ActivityEntry>
{
    public static ActivityConfig Current => GameConfig.Current.Get<ActivityConfig>();

    /// <summary>
    /// Takes the first row whose name matches exactly, upper and lower case included; null when
    /// there is none.
    /// </summary>
    public ActivityEntry? GetActivityEntry(string activityName) => Entries.Find(row => row.ActivityName == activityName);

    /// <summary>
    /// -1 marks a missing row, whereas a row that leaves the field unset gives 0.
    /// </summary>
    public int GetRewardsIdByActivityName(string activityName) => Expect(activityName)?.RewardsId ?? -1;

    public bool GetDisplayInGameByActivityName(string activityName) => Expect(activityName)?.DisplayInGame ?? false;

    public bool GetDisplayInGameWinWindowByActivityName(string activityName) => Expect(activityName)?.DisplayInGameWin ?? false;

    public string GetDesTextIdByActivityName(string activityName) => Expect(activityName)?.DesTextId ?? "";

    public int GetGenerateScoreWeightByActivityName(string activityName) => Expect(activityName)?.GenerateScoreWeight ?? 0;

    public int GetCurrencyTypeByActivityName(string activityName) => Expect(activityName)?.CurrencyType ?? -1;

    /// <summary>
    /// No error is logged for an unknown name here; it counts as having no side.
    /// </summary>
    public MenuType GetMenuTypeByActivityName(string activityName) => GetActivityEntry(activityName)?.MenuType ?? MenuType.None;

    public int GetSortPriority(string activityName) => GetActivityEntry(activityName)?.Sort ?? 0;

    public int GetSortPriorityById(int id) => QueryById(id)?.Sort ?? 0;

    public int GetTimeLengthByActivityName(string activityName) => GetActivityEntry(activityName)?.TimeLength ?? 0;

    public bool GetNeedSignUpByActivityName(string activityName) => GetActivityEntry(activityName)?.NeedSignUp ?? false;

    /// <summary>
    /// The fallback equals the field's own value for never, so an unknown activity does not cause
    /// the server to be asked again.
    /// </summary>
    public int GetDeadTimeByActivityName(string activityName) => GetActivityEntry(activityName)?.DeadTime ?? -1;

    /// <summary>
    /// The compiler fills lookup with the name of the calling method, so the log tells which
    /// question failed. Callers should leave it out.
    /// </summary>
    ActivityEntry? Expect(string activityName, [CallerMemberName] string lookup = "")
    {
        var row = GetActivityEntry(activityName);
        if (row == null) Log.Error($"[ActivityConfig {lookup}] activityName:{activityName} is not exist!!!");
        return row;
    }
}
