using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Journey;

/// <summary>What the walker has met on all his days. It is also the log of his games, and keeps their errors.</summary>
sealed class Diary : ILogSink
{
    /// <summary>Windows that open by themselves.</summary>
    static readonly string[] Offers = ["WelcomePackWindow", "PiggyBankWindow", "NotificationPermissionTipsWindow", "RateUsWindow"];

    public List<string> Faults { get; } = [];

    /// <summary>By their first steps, in the order in which they began.</summary>
    public List<int> Guides { get; } = [];

    public HashSet<int> ServedDishes { get; } = [];

    /// <summary>One line for each level and duel.</summary>
    public List<string> Lines { get; } = [];

    public void Write(LogLevel level, string text)
    {
        if (level == LogLevel.Error) Faults.Add(text);
    }

    public void Follow(EventGroup events)
    {
        events.Listen<GuideEventDefine.TriggerBegin>(step =>
        {
            if (step.Id == GuideManager.Instance.CurGuideTriggerId) Guides.Add(step.Id);
        });
        events.Listen<UISystemEventDefine.OpenWindow>(window =>
        {
            if (Offers.Contains(window.ViewName) && GuideManager.Instance.IsInGuide)
                Faults.Add($"{window.ViewName} has opened over a guide");
        });
        events.Listen<LevelEventDefine.FlyOrder>(flight =>
        {
            if (flight.FlyOrderData.OrderSource == OrderSource.Worktable) ServedDishes.Add(flight.FlyOrderData.DishId);
        });
    }
}
