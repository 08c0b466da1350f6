using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Daily tasks and treasure chests.</summary>
sealed class TaskSounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        // The row flashes, the check mark is stamped on it at 0.11 s and rests at 0.3 s. Short: the reward is already on its way.
        ["DailyTaskFinished"] = new(Reward - 1, 1.4, s => s.Add(Whoosh(0.12, 1200, 3200, s.Dice, peak: 0.7), 0, 0.5)
            .Play("kalimba", "c5", force: 0.4)
            .Play("kick", "x", 0.11, level: 0.4).Play("block", "f5", 0.11, force: 0.6)
            .Play("kalimba", "f5 a5 c6", 0.11, 0.095, 0.55, 0.3).Play("glock", "f6", 0.3, force: 0.4, ring: 0.5), 0.3),
        ["ChestLands"] = new(Reward - 3, 0.6, s => s.Play("block", "f4 c4", 0, 0.09, 0.7).Play("marimba", "f3", force: 0.7), 0.15),
        ["ChestOpens"] = new(Reward - 2, 1.2, s => s.Play("block", "c5", force: 0.5).Play("marimba", "f4 a4 c5", 0.05, 0.06, 0.5)
            .Play("glock", "f6", 0.25, force: 0.4), 0.3),
    };
}
