/*
 * Maps the events of a level, from countdown and coins to stars, victory and failure, to effects.
 * Each entry holds its settings and a recipe, which does nothing until it is called with a sound
 * to layer notes on. The first setting is an offset from a shared constant such as Touch or Grand,
 * so changing that constant moves every entry built on it.
 */
using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Goals, stars, the start and the end of a level.</summary>
sealed class LevelSounds : IRecipes
{
    /// <summary>
    /// A dot in a pattern takes up a step without a note, and parts that should coincide rely on
    /// it. In GameWin the marimba steps by 0.105 s, so its fifth note falls at 4 x 0.105 = 0.42
    /// and, after two dots, its last at 7 x 0.105 = 0.735. The other instruments are given those
    /// two times as plain numbers, so a new tempo means changing them all. GameFail steps by 0.20
    /// and places its low notes at 0.60, the next step. Countdown knocks at 0 and 0.5 in a loop of
    /// 1 s, so the beat stays even across the seam.
    /// </summary>
    public Dictionary<string, Effect> ByName => new()
    {
        ["Countdown"] = new(Touch, 1, s => s.Play("block", "f5 c5", every: 0.5, force: 0.5).Play("rim", "x x", every: 0.5, force: 0.25), 0.12, Loops: true),
        ["Gold"] = new(Notice - 2, 0.7, s => s.Play("coin", "c7 f7", every: 0.055, force: 0.5), 0.15),
        ["GoalLikeAndHeart"] = new(Notice, 0.9, s => s.Add(Pop(65, 7, 0.08), 0, 0.5).Play("harp", "f5 a5 c6", 0.03, 0.06, 0.5)
            .Play("flute", "c6", 0.14, force: 0.25, ring: 0.16, level: 0.5)),
        ["GoalDish"] = new(Notice - 2, 0.4, s => s.Play("kalimba", "a5", force: 0.5, ring: 0.05).Play("plate", "d7", force: 0.2, level: 0.5), 0.06),
        ["OrderComplete"] = new(Notice + 2, 1.6, s => s.Play("bell", "f6", force: 0.45).Play("marimba", "a4 c5 f5", 0, 0.06, 0.5), 0.3),
        ["GetExpense"] = new(Notice, 1, s => s.Play("coin", "c7 f7 d7 c7 f7", 0, 0.045, 0.45).Play("kalimba", "f5 c6", 0.05, 0.08)),
        ["GameResultStar1"] = new(Reward - 1, 1.4, s => s.Play("kick", "x", level: 0.6).Play("marimba", "f4+f5", force: 0.6).Play("glock", "f6", force: 0.5), 0.35),
        ["GameResultStar2"] = new(Reward - 1, 1.4, s => s.Play("kick", "x", level: 0.6).Play("marimba", "a4+a5", force: 0.65).Play("glock", "a6", force: 0.5), 0.35),
        ["GameResultStar3"] = new(Reward + 2, 2.4, s => s.Play("kick", "x", level: 0.8).Play("marimba", "f4+c5+c6", force: 0.7)
            .Play("glock", "c7 . a6 f6 c7 f7", 0, 0.07, 0.5).Play("accordion", "f4+a4+c5", 0.02, force: 0.5, ring: 0.5).Play("clap", "x", 0, force: 0.5), 0.35),
        ["GameTriggerFail"] = new(Notice + 1, 0.9, s => s.Play("marimba", "f4 d4", 0, 0.13, 0.45).Play("horn", "f3 d3", 0, 0.13, 0.3, 0.11, 0.6)
            .Play("kick", "x", 0.13, level: 0.5), 0.15),
        // Starts with the words "Ready, cook!": two quick knocks while they fall, the chord as they land (0.11), a glint as they settle.
        ["ReadyCook"] = new(Reward + 1, 1.6, s => s.Play("block", "c5 c5", 0, 0.055, 0.5, grow: 0.1)
            .Play("bell", "f6", 0.11, force: 0.5, ring: 0.9).Play("marimba", "f4+c5+f5", 0.11, force: 0.7).Play("clap", "x", 0.11)
            .Play("kick", "x", 0.11, level: 0.5).Play("glock", "c7", 0.30, force: 0.3, ring: 0.6, level: 0.6), 0.35),
        ["GameWin"] = new(Grand, 3.2, s => s.Play("marimba", "a4 g#4 a4 c5 f5 . . a5", 0, 0.105, 0.6).Play("clarinet", "a4 g#4 a4 c5", 0, 0.105, 0.55, 0.10)
            .Play("clarinet", "f5", 0.42, ring: 0.30, force: 0.6).Play("clarinet", "a5", 0.735, ring: 0.55, force: 0.65).Play("horn", "f4+c5", 0.42, ring: 0.30)
            .Play("horn", "f4+c5", 0.735, ring: 0.55, force: 0.6).Play("accordion", "f4+a4+c5", 0.735, ring: 0.6, force: 0.6)
            .Play("glock", "f6 c6 f6 a6 c7", 0.735, 0.07, 0.5).Play("kick", "x . . x", 0.42, 0.105, 0.6).Play("clap", "x . . x", 0.42, 0.105, 0.5)
            .Play("bass", "f2 . . f1", 0.42, 0.105, 0.6, 0.3), 0.35),
        ["GameFail"] = new(Grand - 2, 2.6, s => s.Play("horn", "a4 g4 f4", 0, 0.20, 0.45, 0.18).Play("clarinet", "c5 a4 a4", 0, 0.20, 0.4, 0.18, 0.6)
            .Add(Slide(62, 57, 0.75, 0.5), 0.60, 0.35).Play("horn", "d4", 0.60, ring: 0.6, force: 0.4).Play("marimba", "d3+a3", 0.60, force: 0.5)
            .Play("block", "f4", 1.45, force: 0.5), 0.3),
    };
}
