namespace Torvik.Quenbar.UI.RedPoints;

/// <summary>What a feature reports as changed.</summary>
public enum SubjectType
{
    RestaurantPvp, DailyTasksCanGetReward, ButtonCollection_LuckySpin, ShopView, Shop_LuckySpin, Shop_LuckyBox, InviteFriends,
    TeamTask, TeamWeeklyReward, TeamCheckIn, TeamChat,
}

/// <summary>What a badge counts.</summary>
public enum RedPointEventType
{
    None, RestaurantPvp, DailyTasksView, ButtonCollection_LuckySpin, ShopView, Shop_LuckySpin, Shop_LuckyBox, InviteFriends,
    Team, TeamQuests, TeamTask, TeamWeeklyReward, TeamCheckIn, TeamChat,
}

public enum RedPointType { Normal, Amount, Countdown }

/// <summary>Puts red points on buttons. A feature notifies a subject, and every badge that watches it counts anew.</summary>
public sealed class RedPointEventSystem : Singleton<RedPointEventSystem>
{
    readonly Dictionary<SubjectType, RedPointEventSubject> _gameEvents = [];

    /// <summary>Makes a badge as a child of what it marks; null when that is gone.</summary>
    /// <param name="offestX">From the parent's right edge to the badge's left one.</param>
    /// <param name="parameter">The end of a countdown, or a function that gives it.</param>
    public RedPointNodeBase? Init(
        RedPointEventType eventType, UIComponent? parent, RedPointType redPointType = RedPointType.Normal,
        float offestX = -110, float offestY = -40, float scale = 1, object? parameter = null)
    {
        if (parent is not { IsDisposed: false } || RedPointFactory.CreateRedPoint(redPointType) is not { } node) return null;
        node.Init(redPointType, eventType, parameter);
        node.Scale = new(scale);
        node.Position = new(parent.Width + offestX, offestY);
        return parent.Add(node);
    }

    public void RegisterObserver(SubjectType subjectType, RedPointObserver observer) => GetGameEventSubject(subjectType).Attach(observer);

    public void DeregisterObserver(SubjectType subjectType, RedPointObserver observer) => GetGameEventSubject(subjectType).Detach(observer);

    public RedPointEventSubject GetGameEventSubject(SubjectType subjectType) =>
        _gameEvents.GetValueOrDefault(subjectType) ?? (_gameEvents[subjectType] = new());

    public void NotifySubject(SubjectType subjectType) => _gameEvents.GetValueOrDefault(subjectType)?.Notify();

    public void Release() => _gameEvents.Clear();
}

public sealed class RedPointObserver(Action notifyCallback)
{
    public void Notify() => notifyCallback();
}

public sealed class RedPointEventSubject
{
    readonly List<RedPointObserver> _observers = [];

    public void Attach(RedPointObserver observer) => _observers.Add(observer);

    public void Detach(RedPointObserver observer) => _observers.Remove(observer);

    /// <summary>A badge that fails stops neither the others nor the claim that has notified them.</summary>
    public void Notify()
    {
        foreach (var observer in _observers.ToArray())
        {
            try { observer.Notify(); }
            catch (Exception error) { Mistakes.Report($"[RedPoints] {error}"); }
        }
    }
}

public static class RedPointFactory
{
    public static RedPointNodeBase? CreateRedPoint(RedPointType redPointType) =>
        Game.Current.Packages.Create("CommonRedPointPackage", redPointType switch
        {
            RedPointType.Normal => "RedPoint",
            RedPointType.Amount => "RedPoint2",
            RedPointType.Countdown => "RedTimer",
            _ => throw new NotImplementedException($"There is no red point of the type {redPointType}"),
        }) as RedPointNodeBase;
}
