using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The guides that a guest can trigger.</summary>
static class CustomerGuides
{
    const int OrderBombGuide = 32000401;
    const float ChocolateFrom = 0.2f;

    static readonly string[] ChocolateHelps = ["ShortcutPropForChocolate", "Chocolate"];

    public static void CheckArrival(CustomerEntity guest)
    {
        var level = guest.LevelInfo;
        // its lesson needs the first kitchen: whoever has skipped the tutorial goes without
        if (!GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel) Trigger("ShortcutTool", "UnLock", null);
        if (level.IsSpecialRuleLevel && guest.Menu.HaveSpecialRulesType)
            Trigger("BonusLevel", $"{(int)level.SpecialRulesType}", guest.Object);
        if (!GameSave.Current.Get<PersistenceProfile>().CurSelectPropIds.Contains(FirstItems.OrderBombBooster)) return;
        Trigger("OrderBomb_Step1", $"{level.LevelId}", guest.Object);
        if (GuideManager.Instance.LastGuideId == OrderBombGuide) Trigger("OrderBomb_Step2", $"{level.LevelId}", guest.Object);
    }

    /// <summary>Called in every frame in which a guest waits.</summary>
    public static void CheckMood(float moodRate, LevelManager level)
    {
        var chocolateWouldHelp = moodRate <= ChocolateFrom && level.IsPassedNoviceLevel && level.IsEquippedChocolate;
        if (chocolateWouldHelp && level.LevelInfo.IsPveLevel)   // a duel cannot stand still
            GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.CustomCondition, ChocolateHelps);
    }

    static void Trigger(string condition, string value, object? thing) =>
        GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.CustomCondition, new List<string> { condition, value }, null, thing);
}
