using static Torvik.Quenbar.ContentBuild.Sound.Effect;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Daily tasks.</summary>
sealed class TaskSounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        // Drafts: not yet heard at their moment.
        ["DailyTaskFinished"] = new(Reward - 1, 1.2, s => s.Play("block", "f5", force: 0.6).Play("kalimba", "c5 f5 a5", 0.07, 0.07, 0.55)
            .Play("glock", "c6", 0.21, force: 0.4), 0.3),
    };
}
