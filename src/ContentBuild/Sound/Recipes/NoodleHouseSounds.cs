using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Water in all its moods, bamboo and a gong.</summary>
sealed class NoodleHouseSounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        ["NoodlesBoil"] = new(Under, 4, s => s.Add(Bubbles(4, 26, 460, s.Dice)).Add(Sizzle(4, 0.02, s.Dice), 0, 0.2), 0.08, Loops: true),
        ["SteamerHiss"] = new(Under - 2, 4, s => s.Add(Sizzle(4, 0, s.Dice)).Add(Bubbles(4, 5, 240, s.Dice), 0, 0.3), 0.08, Loops: true),

        // Nothing stops the sound of a pot that is done, so it ends by itself within the shortest cook time.
        ["BrothSimmer"] = new(Under + 4, 6, s => s.Add(Pour(0.8, s.Dice), 0, 0.7)
            .Add(Bubbles(5, 12, 210, s.Dice).Shape(t => Math.Min(1, 5 - t)), 0.5), 0.08),
        ["TeaPour"] = new(Touch - 3, 2.4, s => s.Add(Pour(2.2, s.Dice)).Play("plate", "c6", force: 0.25, level: 0.4), 0.12),
        ["Ladle"] = new(Touch + 1, 0.6, s => s.Add(Pop(57, 7, 0.08), 0, 0.8)
            .Add(Bubbles(0.5, 40, 520, s.Dice).Shape(t => Math.Max(0, 1 - 4 * t)), 0.03, 0.6), 0.12),
        ["Chopsticks"] = new(Notice, 0.8, s => s.Play("block", "c6 f6", 0, 0.09, 0.45).Play("kalimba", "f6", 0.09, force: 0.4), 0.15),
        ["Gong"] = new(Notice + 2, 2, s => s.Play("bell", "f4+c5", force: 0.45).Play("marimba", "f3", force: 0.5)
            .Play("lid", "x", force: 0.25, level: 0.5), 0.25),
    };
}
