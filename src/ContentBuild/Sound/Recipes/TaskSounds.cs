using static Torvik.Quenbar.ContentBuild.Sound.Effect;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Daily tasks and treasure chests.</summary>
sealed class TaskSounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        ["DailyTaskFinished"] = new(Reward - 1, 1.2, s => s.Play("block", "f5", force: 0.6).Play("kalimba", "c5 f5 a5", 0.07, 0.07, 0.55)
            .Play("glock", "c6", 0.21, force: 0.4), 0.3),
        ["ChestLands"] = new(Reward - 3, 0.6, s => s.Play("block", "f4 c4", 0, 0.09, 0.7).Play("marimba", "f3", force: 0.7), 0.15),
        ["ChestOpens"] = new(Reward - 2, 1.2, s => s.Play("block", "c5", force: 0.5).Play("marimba", "f4 a4 c5", 0.05, 0.06, 0.5)
            .Play("glock", "f6", 0.25, force: 0.4), 0.3),
    };
}
