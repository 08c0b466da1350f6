using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>The way of a new player.</summary>
sealed class TutorialSounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        ["GuideTalkBubbleOpen"] = new(Touch + 1, 0.5, s => s.Add(Pop(69, 8, 0.06), 0, 0.7).Play("kalimba", "a5", 0.06, force: 0.3)),
        // The next point of the way ducks until 0.15 s, springs up in its light until 0.35 s and rests at 0.55 s.
        ["FTUELevelPoint"] = new(Notice + 1, 1.5, s => s.Play("block", "c5", force: 0.4).Add(Pop(65, 7, 0.1), 0.15, 0.5)
            .Play("kalimba", "f5 a5 c6", 0.15, 0.1, 0.4, 0.3, grow: 0.06).Play("glock", "f6", 0.35, force: 0.4, ring: 0.5)
            .Play("glock", "c7", 0.55, force: 0.2, ring: 0.3, level: 0.6), 0.3),
        // Follows Curtain.figure: the crest lands at 0.24 s and sparkles at 0.7 and 0.95 s.
        // From 1.5 to 2.2 s the curtain sweeps aside, and the clarinet greets for the host.
        ["FTUEPresenterEnter"] = new(Reward, 3.2, s => s.Add(Whoosh(0.25, 2600, 600, s.Dice, peak: 0.7), 0, 0.6)
            .Play("kick", "x", 0.24, level: 0.7).Play("marimba", "f3+c4+f4", 0.24, force: 0.65)
            .Play("glock", "c7 f7", 0.7, 0.25, 0.3, level: 0.7)
            .Add(Whoosh(0.75, 500, 2400, s.Dice), 1.5, 0.5).Play("harp", "f4 a4 c5 d5 f5 a5 c6", 1.5, 0.07, 0.35, 0.3, grow: 0.02)
            .Play("clarinet", "c5", 2.05, force: 0.45, ring: 0.1).Play("clarinet", "f5", 2.2, force: 0.5, ring: 0.25), 0.3),
    };
}
