using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Rod, crab basket and parrot, timed to their clips.</summary>
sealed class LagoonSounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        // It begins as the pole whips forward; the float lands 0.28 s later.
        ["CastingRod"] = new(Notice - 2, 0.8, s => s.Add(Whoosh(0.18, 700, 3000, s.Dice, 0.8, 0.4), 0, 0.8)
            .Play("rim", "x x x x", 0.06, 0.045, 0.25).Add(Pop(62, 9, 0.08), 0.28, 0.8)),

        // The little bell at the tip: it must not be taken for the grill's.
        ["FishBite"] = new(Notice + 2, 1, s => s.Add(Pop(53, 7, 0.08), 0, 0.7).Play("glock", "d6 a6 d6 a6", 0.03, 0.07, 0.45, 0.3)
            .Add(Splash(0.35, s.Dice), 0.02, 0.5)),
        ["PullRod"] = new(Notice - 2, 0.7, s => s.Play("rim", "x x x x x", 0, 0.04, 0.3).Add(Pop(57, 12, 0.09), 0.02, 0.8)
            .Add(Whoosh(0.26, 900, 2200, s.Dice), 0.03, 0.4)),
        ["FishEscapes"] = new(Notice - 1, 1, s => s.Add(Slide(74, 62, 0.28), 0, 0.5).Add(Pop(50, -5, 0.12), 0.24, 0.9)
            .Add(Splash(0.5, s.Dice), 0.26, 0.6)),
        ["CrabPotDown"] = new(Notice - 3, 1.3, s => s.Play("rim", "x x x x", 0, 0.06, 0.25).Add(Pop(48, -7, 0.14), 0.32, 0.9)
            .Add(Bubbles(0.8, 26, 380, s.Dice).Shape(t => 1 - t / 0.8), 0.36)),

        // The winch works for as long as the basket rises.
        ["CrabPotUp"] = new(Notice - 2, 1.7, s => s.Play("rim", "x x x x x x x", 0, 0.15, 0.22)
            .Add(Bubbles(0.6, 40, 600, s.Dice).Shape(t => t / 0.6), 0, 0.6).Add(Pop(53, 11, 0.11), 0.58, 0.8)
            .Play("marimba", "c5 f5", 1.05, 0.1, 0.45, 0.25)),
        ["ParrotReturns"] = new(Notice - 1, 0.7, s => s.Add(Say("ao", [81, 77], 0.3, s.Dice, 1.5)).Play("block", "c5", force: 0.3)),
    };

    static float[] Splash(double seconds, Random dice) => Bubbles(seconds, 50, 760, dice).Shape(t => 1 - t / seconds);
}
