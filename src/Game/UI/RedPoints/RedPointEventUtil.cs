/*
 * Answers two questions for the badges: which subjects should make a badge look again, and how
 * much is waiting for it now. RedPointCounts scans its assembly once, when it is built, and keeps
 * a delegate for each method marked with RedPointCountAttribute. CheckRedPointAmount fetches that
 * table from the current Game and calls the delegate anew at every request, so no count is stored
 * here. The shop's kind has no lookup of its own and adds its two parts: 2 spins and 1 box give 3.
 */
using System.Reflection;

namespace Torvik.Quenbar.UI.RedPoints;

/// <summary>Marks a feature's static method without parameters that gives the count of a kind of badge, as an int or a bool.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RedPointCountAttribute(RedPointEventType eventType) : Attribute
{
    public RedPointEventType EventType { get; } = eventType;
}

/// <summary>Who counts for each kind of badge; a test may put in its own.</summary>
public sealed class RedPointCounts
{
    const BindingFlags Static = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public Dictionary<RedPointEventType, Func<int>> ByType { get; } = [];

    public RedPointCounts()
    {
        // Private methods are found too. Add throws when two methods claim the same kind, so each
        // kind can have only one counter.
        foreach (var method in typeof(RedPointCounts).Assembly.GetTypes().SelectMany(type => type.GetMethods(Static)))
            if (method.IsDefined(typeof(RedPointCountAttribute)))
                ByType.Add(method.GetCustomAttribute<RedPointCountAttribute>()!.EventType, CountOf(method));
    }

    static Func<int> CountOf(MethodInfo method)
    {
        // Binding checks the signature: a method with parameters, or one that returns something
        // like a string, throws here while the table is built, not at the first count.
        if (method.ReturnType != typeof(bool)) return method.CreateDelegate<Func<int>>();
        var isWaiting = method.CreateDelegate<Func<bool>>();
        return () => isWaiting() ? 1 : 0;
    }
}

public static class RedPointEventUtil
{
    /// <summary>
    /// A kind without an entry gets an empty list, so its badge registers nowhere and counts only
    /// when Notify is called on it.
    /// </summary>
    public static SubjectType[] GetSubjectTypeList(RedPointEventType eventType) => eventType switch
    {
        RedPointEventType.DailyTasksView => [SubjectType.DailyTasksCanGetReward],
        RedPointEventType.ButtonCollection_LuckySpin => [SubjectType.ButtonCollection_LuckySpin],
        RedPointEventType.ShopView => [SubjectType.ShopView],
        RedPointEventType.Shop_LuckySpin => [SubjectType.Shop_LuckySpin],
        RedPointEventType.Shop_LuckyBox => [SubjectType.Shop_LuckyBox],
        RedPointEventType.InviteFriends => [SubjectType.InviteFriends],
        RedPointEventType.Team => [SubjectType.TeamTask, SubjectType.TeamWeeklyReward, SubjectType.TeamCheckIn, SubjectType.TeamChat],
        RedPointEventType.TeamQuests => [SubjectType.TeamTask, SubjectType.TeamWeeklyReward, SubjectType.TeamCheckIn],
        RedPointEventType.TeamTask => [SubjectType.TeamTask],
        RedPointEventType.TeamWeeklyReward => [SubjectType.TeamWeeklyReward],
        RedPointEventType.TeamCheckIn => [SubjectType.TeamCheckIn],
        RedPointEventType.TeamChat => [SubjectType.TeamChat],
        _ => [],
    };

    /// <summary>A kind for which no feature counts has nothing waiting.</summary>
    public static int CheckRedPointAmount(RedPointEventType eventType) => eventType == RedPointEventType.ShopView
        ? CheckRedPointAmount(RedPointEventType.Shop_LuckySpin) + CheckRedPointAmount(RedPointEventType.Shop_LuckyBox)
        : Game.Current.Get<RedPointCounts>().ByType.GetValueOrDefault(eventType)?.Invoke() ?? 0;
}
