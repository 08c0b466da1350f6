using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>The machines of the clockwork bakery.</summary>
sealed class BakerySounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        // The belt is heard for a whole level, so it lies below the other loops; it ticks in the tempo of the bakery's tune.
        ["flow"] = new(Under - 3, 4, s => s.Add(Motor(4, 55, 0.1, s.Dice), 0, 0.25)
            .Play("block", "d5 a4 d5 a4 d5 a4 d5 a4", 0, 0.5, 0.2), 0.08, Loops: true),
        ["Oven"] = new(Under, 4, s => s.Add(Motor(4, 50, 0.15, s.Dice), 0, 0.5).Add(Sizzle(4, 0.05, s.Dice), 0, 0.4)
            .Add(Bubbles(4, 5, 240, s.Dice), 0, 0.3), 0.08, Loops: true),
        ["OvenDoor"] = new(Touch, 0.9, s => s.Play("lid", "x", force: 0.3).Play("marimba", "d3", force: 0.4, ring: 0.1)
            .Add(Whoosh(0.6, 250, 700, s.Dice), 0.05, 0.6), 0.12),
        ["PourCocoa"] = new(Touch - 2, 2.2, s => s.Play("rim", "x x x", 0, 0.07, 0.2, level: 0.5)
            .Add(Pour(1.8, s.Dice, 260, 620), 0.3), 0.12),
        ["TapLever"] = new(Touch + 1, 0.7, s => s.Play("rim", "x x x", 0, 0.035, 0.35).Play("lid", "x", 0.1, force: 0.4)
            .Play("kalimba", "d5 a5", 0.24, 0.07, 0.35, level: 0.5), 0.12),
        ["TapSprinkles"] = new(Touch - 1, 0.5, s => s.Play("shaker", "x x x", 0, 0.06, 0.6)
            .Play("glock", "a6 d7", 0.04, 0.07, 0.2, 0.1, level: 0.25), 0.12),
    };
}
