/*
 * Gives the recipes for the sounds of cards and boosters, by the name that the game uses.
 * Effects.All finds this class through IRecipes and merges its entries with those of the other
 * features; a name that another feature also uses makes that merge throw. Each recipe is a
 * function that Effect.Render runs on a fresh Sketch. Sounds that come in several parts, such as
 * SkillGoldCoinBox1 and SkillGoldCoinBox2, are separate entries with their own length and
 * loudness.
 */
using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Cards and boosters.</summary>
sealed class CardSounds : IRecipes
{
    /// <summary>
    /// Each read builds a new dictionary. Starts and steps are in seconds and interlock: the reels
    /// of SkillSlotMachine1 tick 18 times from 0.20, 0.083 apart, so the last tick is at 1.61 and
    /// the closing notes can follow at 1.72. In SkillBlackHole the whoosh from 1.62 lasts 0.3 and
    /// ends at 1.92, just where the pop comes. The Shape of SkillUAV1 rises from 0.2 to full after
    /// 0.27 s and falls from 1.3 s to 0 at 1.8, the length of its motor. Changing a length means
    /// moving what follows it.
    /// </summary>
    public Dictionary<string, Effect> ByName => new()
    {
        ["CardFlyEnter"] = new(Touch + 2, 0.8, s => s.Add(Whoosh(0.28, 900, 3400, s.Dice, 1, 0.7), 0, 0.7).Play("block", "c6", 0.27, force: 0.5)
            .Play("harp", "f5 c6", 0.28, 0.05, 0.4)),
        ["GetEnergy"] = new(Notice, 0.9, s => s.Add(Pop(60, 12, 0.10), 0, 0.5).Play("harp", "c5 f5 g5 c6 f6", 0.04, 0.028, 0.4, grow: 0.04)),
        ["EnergyFly"] = new(Notice - 2, 0.9, s => s.Add(Whoosh(0.42, 500, 3600, s.Dice, 0.9, 0.75), 0, 0.7).Play("glock", "f6 g6 c7", 0.20, 0.07, 0.3, level: 0.6)),
        ["UseShortcutProp"] = new(Notice + 1, 0.9, s => s.Add(Pop(62, 10, 0.08), 0, 0.6).Play("kalimba", "f5 a5 c6", 0.05, 0.05)),
        ["UseEnergyAgentShortcutProp"] = new(Notice + 1, 1, s => s.Add(Slide(60, 77, 0.22), 0, 0.4).Play("harp", "c5 f5 a5 c6 f6", 0.10, 0.03)),
        ["BoosterReady"] = new(Reward, 1.6, s => s.Play("harp", "f4 c5 f5 a5 c6", 0, 0.045, 0.5).Play("bell", "c7", 0.22, force: 0.35, level: 0.7)
            .Play("flute", "f5+a5", 0.20, force: 0.3, ring: 0.35, level: 0.5)),
        // The finger presses the card flat (0.08) and it springs back (0.20). Short, because the card's own sound follows at once.
        ["UseSkill"] = new(Reward - 1, 1.1, s => s.Play("block", "d5", force: 0.5).Add(Whoosh(0.35, 500, 4000, s.Dice, 0.9, 0.55), 0, 0.6)
            .Play("harp", "a4 d5 f5 a5", 0.08, 0.03, 0.45, 0.3, grow: 0.04).Play("marimba", "d4+d5", 0.20, force: 0.7, ring: 0.3), 0.3),
        ["SkillGoldCoinBox1"] = new(Notice + 1, 1, s => s.Add(Whoosh(0.26, 900, 400, s.Dice), 0, 0.6).Play("block", "d4", 0.26, force: 0.7)
            .Play("coin", "c7 f7 d7", 0.28, 0.04, 0.3)),
        // The coins burst out and slow down until 0.5, hang glittering, leave at 1.0 and stream in from 1.45 to 1.7.
        ["SkillGoldCoinBox2"] = new(Reward - 1, 2.3, s => s.Add(Pop(57, 12, 0.10), 0, 0.8)
            .Play("coin", "c7 f7 d7 g7 c7 a7", 0.02, 0.035, 0.55, grow: -0.02).Play("coin", "f7 d7 g7", 0.25, 0.11, 0.4, grow: -0.05)
            .Play("glock", "a6 c7", 0.62, 0.18, 0.2, 0.2, 0.4).Add(Whoosh(0.55, 700, 3600, s.Dice, 0.9, 0.75), 1.0, 0.2)
            .Play("coin", "c7 d7 c7 f7 d7 g7 f7 a7", 1.45, 0.035, 0.45, grow: 0.02)
            .Play("kalimba", "f5+c6", 1.70, ring: 0.2, level: 0.6), 0.25),
        ["SkillFoodTrucksEffect"] = new(Notice + 2, 1.6, s => s.Add(Motor(1.4, 70, 0.4, s.Dice).Shape(t => 1 - 0.6 * t), 0, 0.5)
            .Play("horn", "f4+a4 . f4+a4", 0.45, 0.11, 0.5, 0.10)),
        ["SkillFoodTrucksServer"] = new(Notice - 1, 1.2, s => s.Play("plate", "d6 f6", 0, 0.09, 0.5).Play("bell", "f6", 0.18, force: 0.45)),
        ["SkillHarpEffect"] = new(Reward, 3, s => s.Play("harp", "f3 c4 f4 g4 a4 c5 d5 f5 g5 a5 c6 d6 f6", 0, 0.05, 0.4, 1.5, grow: 0.015)
            .Play("harp", "a5 f5 c5", 0.85, 0.16, 0.45, 1.2), 0.4),
        ["SkillHarpFly"] = new(Notice - 3, 0.7, s => s.Play("harp", "c6 f6", 0, 0.05, 0.35).Play("glock", "a6", 0.08, force: 0.25), 0.3),
        ["SkillYellowDuck1"] = new(Notice + 1, 0.9, s => s.Add(Say("ae", [65, 62], 0.13, s.Dice, 1.45)).Add(Say("ae", [67, 60], 0.19, s.Dice, 1.45), 0.21), 0.15),
        ["SkillSnowMonster2"] = new(Reward, 1.8, s => s.Add(Whoosh(0.5, 6500, 2200, s.Dice, 1.3, 0.1), 0, 0.5)
            .Play("glass", "c7 a7 f7 d7 g7 c7 f7 a6", 0, 0.035, 0.4, grow: -0.02).Play("glock", "f7+c7 a6", 0.02, 0.12, 0.5), 0.4),
        ["SkillDemonShow"] = new(Reward, 1.6, s => s.Add(Whoosh(0.22, 1200, 300, s.Dice, 1, 0.8), 0, 0.7)
            .Play("kick", "x", 0.20, force: 0.7).Play("clarinet", "d3 f3 a3 g#3", 0.24, 0.10, 0.5, 0.09), 0.4),
        ["SkillDemonVampirism"] = new(Notice + 1, 2.4, s => s.Add(Slide(57, 74, 1.0, 1), 0, 0.3).Add(Slide(62, 77, 1.0, 1), 0.9, 0.3)
            .Add(Bubbles(1.9, 16, 500, s.Dice), 0, 0.5).Add(Pop(50, -7, 0.14), 2.05, 1)),
        // One "ha" for each toss of the imp's head (0.12, 0.36, 0.60, 0.84), with his belly below it; he spins away from 1.38 to 1.65.
        ["SkillDemonLaughter"] = new(Reward - 1, 2.1, s => s
            .Add(Say("ha", [62, 62], 0.20, s.Dice, 0.85)).Add(Say("ha", [62, 60], 0.20, s.Dice, 0.85), 0.24)
            .Add(Say("ha", [60, 57], 0.20, s.Dice, 0.85), 0.48).Add(Say("haaa", [57, 57, 55, 53], 0.36, s.Dice, 0.85), 0.73)
            .Play("marimba", "d3 d3 d3", 0.12, 0.24, 0.35, 0.1, 0.3)
            .Add(Slide(74, 62, 0.27), 1.38, 0.15).Add(Whoosh(0.27, 2400, 700, s.Dice), 1.38, 0.25).Add(Pop(62, -5), 1.65, 0.3), 0.3),
        ["SkillDemonShowHeart"] = new(Notice - 1, 0.8, s => s.Add(Pop(60, 5, 0.09), 0, 0.7).Play("kalimba", "d5 a4", 0.05, 0.08)),
        ["SkillDemonHeartFly"] = new(Notice - 2, 0.8, s => s.Add(Whoosh(0.35, 2400, 700, s.Dice), 0, 0.7)
            .Play("harp", "a5 f5 d5", 0.05, 0.06, 0.35)),
        ["SkillCuttlefishShow"] = new(Notice + 2, 1.2, s => s.Add(Bubbles(0.8, 30, 420, s.Dice).Shape(t => 1 - t))
            .Play("horn", "d3 a3", 0.10, 0.12, 0.45, 0.10)),
        ["SkillCuttlefishJump"] = new(Notice - 2, 0.9, s => s.Add(Slide(57, 69, 0.18), 0, 0.4).Add(Pop(55, -6, 0.10), 0.50, 0.7)),
        ["SkillCuttlefishShowInk"] = new(Notice + 2, 1.2, s => s.Add(Whoosh(0.20, 1800, 400, s.Dice, 1.3, 0.2))
            .Add(Pop(48, -8, 0.14), 0.05, 1).Add(Pop(53, -8, 0.12), 0.15, 0.8).Add(Pop(45, -8, 0.16), 0.25, 0.9)
            .Add(Bubbles(0.7, 24, 300, s.Dice).Shape(t => 1 - t), 0.30, 0.6)),
        ["SkillEquipmentEnhancement1"] = new(Notice + 1, 2.6, s => s.Add(Whoosh(0.22, 2400, 500, s.Dice), 0, 0.6)
            .Play("lid", "x", 0.22, force: 0.6).Play("rim", "x x x x x x", 0.48, 0.075, 0.3, grow: 0.04).Add(Slide(62, 86, 0.5), 0.42, 0.25)
            .Play("glock", "d6 f6 a6 d7", 1.32, 0.07, 0.4).Add(Whoosh(0.35, 500, 3600, s.Dice), 1.82, 0.6)),
        ["SkillEquipmentEnhancement2"] = new(Reward - 2, 1.2, s => s.Add(Whoosh(0.16, 5000, 1500, s.Dice, 1.4, 0.1))
            .Add(Sizzle(0.5, 1, s.Dice).Shape(t => 1 - 2 * t), 0, 0.8).Play("harp", "a6 f6 d6 a5 d5", 0.02, 0.025, 0.6)
            .Play("kick", "x", 0.02, force: 0.7), 0.35),
        ["SkillOrderPossess1"] = new(Notice + 1, 1.4, s => s.Play("clarinet", "a4 g#4 a4 d5", 0, 0.11, 0.45, 0.08)
            .Add(Whoosh(0.25, 800, 2600, s.Dice), 0.55, 0.6)),
        ["SkillOrderPossess2"] = new(Notice - 2, 0.6, s => s.Add(Whoosh(0.13, 1500, 3200, s.Dice, 0.6), 0, 0.9)
            .Add(Whoosh(0.13, 3200, 1500, s.Dice, 0.6), 0.13, 0.8).Add(Pop(62, 4, 0.05), 0.10, 0.4)),
        ["SkillSlotMachine1"] = new(Notice, 2.6, s => s.Play("lid", "x", force: 0.3).Play("kick", "x", 0.15, force: 0.6)
            .Play("block", "f5 a5 c6 f5 a5 c6 f5 a5 c6 f5 a5 c6 f5 a5 c6 f5 a5 c6", 0.20, 0.083, 0.3)
            .Play("rim", "x x x", 0.74, 0.05, 0.5).Play("marimba", "f4 a4 c5", 1.72, 0.16, 0.6)),
        // A win: the dishes on the reels swell (0.15), the flap opens (0.3) and the first dish leaves (0.5). It pays food, so no coins.
        ["SkillSlotMachine2"] = new(Reward, 1.8, s => s.Play("bell", "f6 a6", 0, 0.075, 0.4, 0.15)
            .Play("bell", "c7", 0.15, force: 0.5, ring: 0.6).Play("marimba", "f4+c5+f5", 0.15, force: 0.6)
            .Play("rim", "x x x", 0.30, 0.06, 0.35).Add(Pop(65, 7, 0.08), 0.50, 0.7)
            .Play("glock", "f6 a6 c7", 0.50, 0.10, 0.35, 0.4, 0.7), 0.3),
        ["SkillSnowMonster1"] = new(Notice + 1, 0.7, s => s.Play("kick", "x", force: 0.8)
            .Add(Sizzle(0.3, 0.9, s.Dice).Shape(t => 1 - 3.3 * t), 0, 0.6).Play("marimba", "d3", force: 0.5), 0.25),
        ["SkillUAV1"] = new(Notice, 2.2, s => s
            .Add(Motor(1.8, 110, 0.1, s.Dice).Shape(t => Math.Min(1, 0.2 + t * 3) * Math.Min(1, (1.8 - t) * 2)), 0, 0.6)
            .Play("glock", "c6 f6", 0.65, 0.10, 0.35).Add(Whoosh(0.4, 600, 3000, s.Dice), 1.45, 0.5)),
        ["SkillUAV2"] = new(Notice - 3, 0.6, s => s.Play("plate", "x", force: 0.3).Add(Slide(65, 84, 0.26), 0.02, 0.3)
            .Add(Whoosh(0.28, 800, 3000, s.Dice), 0.02, 0.5)),
        ["SkillYellowDuck2"] = new(Under + 6, 2, s => s.Add(Bubbles(2, 16, 480, s.Dice)), 0.15, Loops: true),
        ["SkillBlackHole"] = new(Reward - 2, 2.4, s => s.Add(Whoosh(0.9, 2600, 200, s.Dice, 1, 0.2), 0, 0.8)
            .Play("harp", "d5 a4 f4 d4 a3 d3", 0, 0.05, 0.5).Add(Slide(50, 38, 1.3, 1), 0.25, 0.3)
            .Add(Whoosh(0.3, 300, 2400, s.Dice), 1.62, 0.5).Add(Pop(57, 12, 0.10), 1.92, 0.7), 0.4),
        // Starts as the shackle snaps up. It swings open (0.16), the lock tumbles away (0.28 to 0.6), and stars burst in its place (1.1).
        ["CardSlotUnlock"] = new(Reward, 2.4, s => s.Play("spoon", "x", 0.01, force: 0.8).Play("block", "f4", 0.01, force: 0.6)
            .Play("lid", "x", 0.16, force: 0.7).Add(Whoosh(0.32, 1800, 500, s.Dice), 0.28, 0.4)
            .Play("harp", "f4 a4 c5", 0.80, 0.10, 0.4, grow: 0.05).Play("marimba", "f4+c5+f5", 1.10, force: 0.6)
            .Play("glock", "f6 a6 c7", 1.10, 0.07, 0.4, 0.6), 0.3),
    };
}
