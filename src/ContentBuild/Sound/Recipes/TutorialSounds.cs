using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>The way of a new player.</summary>
sealed class TutorialSounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        ["GuideTalkBubbleOpen"] = new(Touch + 1, 0.5, s => s.Add(Pop(69, 8, 0.06), 0, 0.7).Play("kalimba", "a5", 0.06, force: 0.3)),

        // Drafts: not yet heard at their moment.
        ["FTUELevelPoint"] = new(Notice + 1, 1.2, s => s.Add(Pop(65, 7, 0.07), 0, 0.5).Play("glock", "c6 f6", 0.05, 0.09, 0.45).Play("kalimba", "a5", 0.05), 0.3),
        ["FTUEPresenterEnter"] = new(Notice, 0.9, s => s.Add(Whoosh(0.22, 500, 1800, s.Dice), 0, 0.6).Play("clarinet", "c5 f5", 0.12, 0.11, 0.4, 0.09)),
    };
}
