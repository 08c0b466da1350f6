/*
 * Holds draft recipes for sound effects, by the name of the effect. Each entry is an Effect: a
 * loudness, given as an offset in dB from one of the named levels, a length in seconds, and a
 * function that lays notes and noises onto a Sketch. Building the table makes no sound; the
 * function runs when Effect.Render calls it, and Sketch.Finish then gets the loudness and the
 * room. The text of the function is part of Effect.Key, so even a rewording that sounds the same
 * changes the key.
 */
using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound;

// First drafts of all other effects: right in length, key, family and loudness, so that nothing is ever silent.
// Whoever builds the moment plays its sound there, changes the line until both fit, and moves it to Effects.cs.
static partial class Effects
{
    /// <summary>
    /// Times are seconds from the start, and parts are timed to meet: in PvpTierImprove1 eight harp
    /// notes, 0.07 apart, lead to the chord at 8 × 0.07 = 0.56. A loop has to fill its length:
    /// Mixing has eight steps of 0.15 in 1.2 s, and the four-second loops use noises of four
    /// seconds. A Shape should reach 0 where its noise ends, as 1 - 2.5 * t does after 0.4 s in
    /// FlipSide. Move one of these numbers and its partners must follow. A name written twice here
    /// would silently replace the first entry.
    /// </summary>
    public static readonly Dictionary<string, Effect> Drafts = new()
    {
        // ---- interface and rewards
        ["GoldBubble"] = new(Notice - 2, 0.7, s => s.Add(Pop(64, 9, 0.08), 0, 0.7).Play("coin", "c7 d7 f7", 0.06, 0.05, 0.35)),
        ["LuckySpin_Reward"] = new(Reward, 2, s => s.Play("bell", "f6 c7", 0, 0.12, 0.5).Play("marimba", "f4 a4 c5 f5", 0, 0.07, 0.6)
            .Play("glock", "a6 f6 c7 a6 f7", 0.30, 0.06, 0.4), 0.35),
        ["DailyTaskFinished"] = new(Reward - 1, 1.2, s => s.Play("block", "f5", force: 0.6).Play("kalimba", "c5 f5 a5", 0.07, 0.07, 0.55)
            .Play("glock", "c6", 0.21, force: 0.4), 0.3),
        ["OpenGiftBox"] = new(Reward, 1.8, s => s.Add(Pop(55, 14, 0.12), 0, 0.9).Add(Whoosh(0.35, 700, 4200, s.Dice), 0.04, 0.6)
            .Play("harp", "f4 c5 f5 g5 a5 c6 d6 f6", 0.10, 0.035).Play("glock", "f6 a6 c7", 0.38, 0.07, 0.4), 0.35),
        ["RandomCard"] = new(Notice, 0.9, s => s.Add(Whoosh(0.14, 1200, 3600, s.Dice), 0, 0.7).Play("block", "c6", 0.13, force: 0.4)
            .Play("harp", "a5 c6", 0.14, 0.05)),
        ["CardSlotUnlock"] = new(Notice + 2, 1.2, s => s.Play("spoon", "x", force: 0.6).Play("lid", "x", 0.10, force: 0.5).Play("harp", "c5 f5 a5", 0.14, 0.06), 0.3),
        ["RestaurantContentUnlock"] = new(Reward, 1.8, s => s.Play("spoon", "x", force: 0.6).Play("marimba", "f4 c5 f5", 0.08, 0.08, 0.6)
            .Play("glock", "a6 c7", 0.26, 0.09, 0.4), 0.35),
        ["RestaurantUnlockShortcutProp"] = new(Reward - 1, 1.2, s => s.Add(Pop(60, 12, 0.10), 0, 0.7).Play("harp", "f5 c6 f6", 0.07, 0.05)
            .Play("glock", "c7", 0.20, force: 0.35), 0.3),
        ["UpgradeWorktable"] = new(Reward, 1.5, s => s.Play("spoon", "x . x . x", 0, 0.06, 0.6).Play("marimba", "f4 a4 c5", 0.24, 0.07, 0.6)
            .Play("bell", "f6", 0.40, force: 0.4), 0.3),
        ["FTUELevelPoint"] = new(Notice + 1, 1.2, s => s.Add(Pop(65, 7, 0.07), 0, 0.5).Play("glock", "c6 f6", 0.05, 0.09, 0.45).Play("kalimba", "a5", 0.05), 0.3),
        ["FTUEPresenterEnter"] = new(Notice, 0.9, s => s.Add(Whoosh(0.22, 500, 1800, s.Dice), 0, 0.6).Play("clarinet", "c5 f5", 0.12, 0.11, 0.4, 0.09)),
        ["Restaurant1Start"] = new(Reward, 1.6, s => s.Add(Whoosh(0.24, 700, 2600, s.Dice), 0, 0.6).Play("marimba", "d4 f4 a4 d5", 0.12, 0.08, 0.65)
            .Play("horn", "d4+a4", 0.44, ring: 0.3, force: 0.6), 0.35),
        ["BattleBegin"] = new(Reward + 1, 1.6, s => s.Play("kick", "x . x x", 0, 0.12, 0.7).Play("horn", "d4 . d4 a4", 0, 0.12, 0.6, 0.10)
            .Play("clap", "x", 0.36).Play("bell", "f6", 0.36, force: 0.4), 0.35),
        ["ScoreShow"] = new(Touch + 1, 0.7, s => s.Add(Pop(67, 7, 0.06), 0, 0.5).Play("kalimba", "f5 c6", 0.04, 0.05, 0.35)),
        ["ScoreHide"] = new(Touch, 0.7, s => s.Play("kalimba", "c6 f5", 0, 0.05, 0.3).Add(Pop(67, -7, 0.06), 0.08, 0.4)),

        // ---- cooking
        ["Barbecue"] = new(Under, 4, s => s.Add(Sizzle(4, 0.45, s.Dice)).Add(Bubbles(4, 3, 160, s.Dice), 0, 0.1), 0.08, Loops: true),
        ["Oven"] = new(Under, 4, s => s.Add(Motor(4, 50, 0.15, s.Dice), 0, 0.5).Add(Sizzle(4, 0.05, s.Dice), 0, 0.4), 0.08, Loops: true),
        ["Oven1"] = new(Under, 4, s => s.Add(Motor(4, 55, 0.12, s.Dice), 0, 0.4).Add(Bubbles(4, 6, 300, s.Dice), 0, 0.4), 0.08, Loops: true),
        ["Oven2"] = new(Under, 4, s => s.Add(Motor(4, 60, 0.10, s.Dice), 0, 0.3).Add(Bubbles(4, 14, 420, s.Dice), 0, 0.5), 0.08, Loops: true),
        ["flow"] = new(Under, 4, s => s.Add(Bubbles(4, 30, 500, s.Dice)), 0.08, Loops: true),
        ["WaterFlowing"] = new(Under + 2, 4, s => s.Add(Bubbles(4, 60, 800, s.Dice)).Add(Sizzle(4, 0, s.Dice), 0, 0.6), 0.08, Loops: true),
        ["Mixing"] = new(Under + 5, 1.2, s => s.Play("plate", "g5 . f5 . g5 . f5 .", 0, 0.15, 0.25).Add(Whoosh(0.55, 900, 1500, s.Dice), 0.02, 0.3)
            .Add(Whoosh(0.55, 900, 1500, s.Dice), 0.62, 0.3), 0.10, Loops: true),
        ["TapMeat"] = new(Touch - 2, 0.4, s => s.Add(Pop(50, -5, 0.06), 0, 0.9).Play("knife", "x", 0.01, force: 0.25), 0.10),
        ["FlipSide"] = new(Notice - 3, 0.7, s => s.Add(Whoosh(0.20, 700, 2200, s.Dice), 0, 0.5).Play("lid", "x", 0.20, force: 0.3)
            .Add(Sizzle(0.4, 0.7, s.Dice).Shape(t => 1 - 2.5 * t), 0.20, 0.5), 0.12),
        ["CastingRod"] = new(Notice - 2, 1.2, s => s.Add(Whoosh(0.30, 600, 3000, s.Dice, 0.8, 0.6), 0, 0.8).Play("rim", "x x x x x", 0.25, 0.05, 0.25)
            .Add(Pop(62, 9, 0.08), 0.62, 0.7)),
        ["PullRod"] = new(Notice - 2, 1.1, s => s.Play("rim", "x x x x x x x", 0, 0.045, 0.3).Add(Pop(57, 12, 0.09), 0.32, 0.8)
            .Add(Bubbles(0.5, 40, 700, s.Dice).Shape(t => 1 - 2 * t), 0.33, 0.6)),
        ["CrabPotDown"] = new(Notice - 3, 1.3, s => s.Play("lid", "x", force: 0.3).Add(Pop(48, -7, 0.14), 0.20, 0.9)
            .Add(Bubbles(0.9, 26, 380, s.Dice).Shape(t => 1 - t / 0.9), 0.25)),
        ["CrabPotUp"] = new(Notice - 2, 1.2, s => s.Add(Bubbles(0.4, 40, 600, s.Dice).Shape(t => t / 0.4), 0).Add(Pop(53, 11, 0.11), 0.36, 0.9)
            .Play("lid", "x x", 0.46, 0.09, 0.35)),

        // ---- duel
        ["PvpAStarShow"] = new(Notice, 0.9, s => s.Add(Pop(67, 7, 0.05), 0, 0.5).Play("glock", "f6", 0.03, force: 0.45), 0.3),
        ["PvpStarImprove"] = new(Notice + 1, 1, s => s.Play("glock", "c6 f6", 0, 0.06, 0.5).Play("kalimba", "f5", 0.06), 0.3),
        ["PvpStarSplit"] = new(Notice, 1, s => s.Play("glass", "a6 f6 d6", 0, 0.05, 0.45).Play("marimba", "a4 f4", 0.05, 0.1, 0.4), 0.3),
        ["PvpTierSplit"] = new(Notice + 1, 1.4, s => s.Play("plate", "f5 d5", 0, 0.06, 0.6).Play("glass", "c7 a6 f6 d6", 0.04, 0.05, 0.4)
            .Play("horn", "f4 d4", 0.10, 0.18, 0.35, 0.16), 0.3),
        ["PvpTierImprove1"] = new(Reward + 1, 2.6, s => s.Play("harp", "f3 c4 f4 a4 c5 f5 a5 c6", 0, 0.07, 0.45, 1.2, grow: 0.03)
            .Play("accordion", "f4+a4+c5", 0.56, ring: 0.7, force: 0.6).Play("horn", "f4+c5", 0.56, ring: 0.6)
            .Play("glock", "f6 c7 a6 f7", 0.56, 0.10, 0.45), 0.4),
        ["PvpTierImprove2"] = new(Reward, 1.8, s => s.Play("harp", "f4 a4 c5 f5", 0, 0.07).Play("horn", "f4+c5", 0.28, ring: 0.4)
            .Play("glock", "f6 c7", 0.28, 0.10, 0.45), 0.4),
        ["PvpMatchmakingSuccess"] = new(Reward, 1.4, s => s.Play("kick", "x", force: 0.6).Play("marimba", "d4 a4 d5", 0, 0.09, 0.65)
            .Play("horn", "d4+a4", 0.18, ring: 0.3, force: 0.55).Play("bell", "f6", 0.18, force: 0.35), 0.35),
        ["PvpCookShow"] = new(Reward + 1, 1.4, s => s.Add(Whoosh(0.12, 700, 2600, s.Dice, 1, 0.9), 0, 0.6).Play("bell", "f6", 0.12, force: 0.6)
            .Play("marimba", "f4+c5+f5", 0.12, force: 0.75).Play("clap", "x", 0.12), 0.35),
        ["PvpShowTime"] = new(Reward + 1, 2, s => s.Play("horn", "d4 f4 a4", 0, 0.13, 0.6, 0.11).Play("horn", "a4+d5", 0.39, ring: 0.45, force: 0.7)
            .Play("brush", "x x x x x x", 0, 0.065, 0.4, grow: 0.06).Play("lid", "x", 0.39, force: 0.8), 0.35),
        ["PvpTimeOut"] = new(Reward + 1, 1.6, s => s.Play("bell", "f6 f6 f6", 0, 0.13, 0.5).Play("horn", "a4+c5", 0.26, ring: 0.35, force: 0.5), 0.35),
        ["PvpWin"] = new(Reward, 1.4, s => s.Play("clap", "x x x . x", 0, 0.10, 0.5).Play("marimba", "f4 a4 c5 . f5", 0, 0.10, 0.6), 0.35),
        ["PvpFail"] = new(Reward, 1.8, s => s.Play("horn", "a4 g4 f4 d4", 0, 0.17, 0.45, 0.15).Play("marimba", "d3+a3", 0.51, force: 0.45), 0.3),
        ["PvpProBarAddScore"] = new(Notice - 3, 0.9, s => s.Play("kalimba", "f5 f5 g5 g5 a5 a5 c6 c6 d6 f6", 0, 0.06, 0.3, 0.05, grow: 0.02), 0.12),
        ["PvpProBarCollision"] = new(Notice + 2, 0.9, s => s.Play("kick", "x", force: 0.8).Play("block", "d4", force: 0.7).Play("lid", "x", 0.01, force: 0.4), 0.25),
    };
}
