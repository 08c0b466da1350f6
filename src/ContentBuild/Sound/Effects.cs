using Torvik.Quenbar.ContentBuild.Sound.Synthesis;
using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound;

/// <summary>Finished sound effects by the name that the game knows. Notes are only F G A C D, so they fit all music.</summary>
static partial class Effects
{
    public static IEnumerable<KeyValuePair<string, Effect>> All => Finished.Concat(Drafts);

    public static readonly Dictionary<string, Effect> Finished = new()
    {
        // ---- fingers on wood and paper
        ["ClickButton"] = new(Touch - 1, 0.3, s => s.Play("block", "f5", force: 0.4).Add(Pop(62, -6, 0.045), 0, 0.5), 0.10),
        ["ClickSwitch"] = new(Touch - 1, 0.3, s => s.Play("block", "c5 f5", every: 0.045, force: 0.35), 0.10),
        ["OpenAndCloseWindow"] = new(Touch + 1, 0.6, s => s.Add(Whoosh(0.20, 600, 1700, s.Dice, 1.2), 0, 0.5).Play("kalimba", "f4+c5", 0.07, force: 0.35), 0.2),
        ["GuideTalkBubbleOpen"] = new(Touch + 1, 0.5, s => s.Add(Pop(69, 8, 0.06), 0, 0.7).Play("kalimba", "a5", 0.06, force: 0.3)),
        ["CardFlyEnter"] = new(Touch + 2, 0.8, s => s.Add(Whoosh(0.28, 900, 3400, s.Dice, 1, 0.7), 0, 0.7).Play("block", "c6", 0.27, force: 0.5)
            .Play("harp", "f5 c6", 0.28, 0.05, 0.4)),
        ["Countdown"] = new(Touch, 1, s => s.Play("block", "f5 c5", every: 0.5, force: 0.5).Play("rim", "x x", every: 0.5, force: 0.25), 0.12, Loops: true),

        // ---- things you get
        ["Gold"] = new(Notice - 2, 0.7, s => s.Play("coin", "c7 f7", every: 0.055, force: 0.5), 0.15),
        ["GoalLikeAndHeart"] = new(Notice, 0.9, s => s.Add(Pop(65, 7, 0.08), 0, 0.5).Play("harp", "f5 a5 c6", 0.03, 0.06, 0.5)
            .Play("flute", "c6", 0.14, force: 0.25, ring: 0.16, level: 0.5)),
        ["GoalDish"] = new(Notice - 2, 0.4, s => s.Play("kalimba", "a5", force: 0.5, ring: 0.05).Play("plate", "d7", force: 0.2, level: 0.5), 0.06),
        ["OrderComplete"] = new(Notice + 2, 1.6, s => s.Play("bell", "f6", force: 0.45).Play("marimba", "a4 c5 f5", 0, 0.06, 0.5), 0.3),
        ["GetEnergy"] = new(Notice, 0.9, s => s.Add(Pop(60, 12, 0.10), 0, 0.5).Play("harp", "c5 f5 g5 c6 f6", 0.04, 0.028, 0.4, grow: 0.04)),
        ["EnergyFly"] = new(Notice - 2, 0.9, s => s.Add(Whoosh(0.42, 500, 3600, s.Dice, 0.9, 0.75), 0, 0.7).Play("glock", "f6 g6 c7", 0.20, 0.07, 0.3, level: 0.6)),
        ["GetExpense"] = new(Notice, 1, s => s.Play("coin", "c7 f7 d7 c7 f7", 0, 0.045, 0.45).Play("kalimba", "f5 c6", 0.05, 0.08)),
        ["ReceiveCurrency"] = new(Notice - 1, 0.8, s => s.Play("coin", "c7 f7", 0, 0.05, 0.4).Play("kalimba", "c6", 0.05)),
        ["UseShortcutProp"] = new(Notice + 1, 0.9, s => s.Add(Pop(62, 10, 0.08), 0, 0.6).Play("kalimba", "f5 a5 c6", 0.05, 0.05)),
        ["UseEnergyAgentShortcutProp"] = new(Notice + 1, 1, s => s.Add(Slide(60, 77, 0.22), 0, 0.4).Play("harp", "c5 f5 a5 c6 f6", 0.10, 0.03)),
        ["BoosterReady"] = new(Reward, 1.6, s => s.Play("harp", "f4 c5 f5 a5 c6", 0, 0.045, 0.5).Play("bell", "c7", 0.22, force: 0.35, level: 0.7)
            .Play("flute", "f5+a5", 0.20, force: 0.3, ring: 0.35, level: 0.5)),
        ["UniversalReceiveReward"] = new(Reward, 1.8, s => s.Play("harp", "f4 a4 c5 f5", 0, 0.05).Play("glock", "c6 f6 a6", 0.18, 0.08, 0.45)
            .Play("marimba", "f4+c5", 0.18, force: 0.6), 0.35),
        ["UseSkill"] = new(Reward, 1.2, s => s.Add(Whoosh(0.28, 500, 4000, s.Dice, 0.9, 0.8), 0, 0.8).Play("harp", "d4 a4 d5 f5 a5", 0.10, 0.035, 0.6)
            .Play("marimba", "d4+d5", 0.28, force: 0.7), 0.35),
        ["UnlockWindow"] = new(Reward, 2.4, s => s.Play("spoon", "x", 0, force: 0.6).Play("lid", "x", 0.09, force: 0.6)
            .Play("harp", "c4 f4 g4 a4 c5 d5 f5 g5 a5 c6", 0.20, 0.042, 0.4, 0.9, grow: 0.02).Play("marimba", "f4+c5+f5", 0.64, force: 0.6)
            .Play("glock", "f6 a6 c7", 0.64, 0.09, 0.4), 0.35),

        // ---- stars of the result: the same chord, each time one step higher
        ["GameResultStar1"] = new(Reward - 1, 1.4, s => s.Play("kick", "x", level: 0.6).Play("marimba", "f4+f5", force: 0.6).Play("glock", "f6", force: 0.5), 0.35),
        ["GameResultStar2"] = new(Reward - 1, 1.4, s => s.Play("kick", "x", level: 0.6).Play("marimba", "a4+a5", force: 0.65).Play("glock", "a6", force: 0.5), 0.35),
        ["GameResultStar3"] = new(Reward + 2, 2.4, s => s.Play("kick", "x", level: 0.8).Play("marimba", "f4+c5+c6", force: 0.7)
            .Play("glock", "c7 . a6 f6 c7 f7", 0, 0.07, 0.5).Play("accordion", "f4+a4+c5", 0.02, force: 0.5, ring: 0.5).Play("clap", "x", 0, force: 0.5), 0.35),

        // ---- cooking
        ["Pancake"] = new(Under, 4, s => s.Add(Sizzle(4, 0.12, s.Dice)).Add(Bubbles(4, 7, 420, s.Dice), 0, 0.12), 0.08, Loops: true),
        ["Fried"] = new(Under + 1, 4, s => s.Add(Sizzle(4, 0.85, s.Dice)).Add(Bubbles(4, 24, 520, s.Dice), 0, 0.16), 0.08, Loops: true),
        ["PourWater"] = new(Notice - 3, 1.3, s => s.Add(Pour(1.25, s.Dice)), 0.12),
        ["CoffeeMachineGrinding"] = new(Under + 3, 2, s => s.Add(Motor(2, 92, 0.8, s.Dice)).Add(Sizzle(2, 0.5, s.Dice), 0, 0.5), 0.10, Loops: true),
        ["CoffeeMachineRunningWater"] = new(Under + 3, 3, s => s.Add(Bubbles(3, 40, 620, s.Dice)).Add(Sizzle(3, 0.1, s.Dice), 0, 0.6), 0.08, Loops: true),
        ["PutPlate"] = new(Touch - 3, 0.4, s => s.Play("plate", "x", force: 0.5), 0.12),
        ["PlaceGlass"] = new(Touch, 0.5, s => s.Play("glass", "d7", force: 0.35, level: 0.5).Play("plate", "g5", force: 0.3, level: 0.7), 0.12),
        ["AddIce"] = new(Touch - 1, 0.6, s => s.Play("coin", "d6 a6 f6 c7", 0, 0.055, 0.3, level: 0.6).Play("glass", "c7 . f7", 0.05, 0.05, 0.25, level: 0.4)
            .Add(Pop(72, 6, 0.04), 0.10, 0.3), 0.12),
        ["Ceramics"] = new(Touch - 2, 0.4, s => s.Play("plate", "a5", force: 0.45), 0.12),
        ["PutCup"] = new(Touch - 2, 0.4, s => s.Play("plate", "c6", force: 0.4).Play("block", "f4", 0.005, force: 0.3), 0.12),
        ["TapOven"] = new(Touch, 0.4, s => s.Play("lid", "x", force: 0.35).Play("block", "c5", force: 0.3), 0.10),
        ["TapButton"] = new(Touch, 0.3, s => s.Play("block", "a5", force: 0.4).Add(Pop(66, 4, 0.03), 0.02, 0.4), 0.10),
        ["TapPaste"] = new(Touch, 0.4, s => s.Add(Pop(55, 6, 0.09), 0, 0.8).Add(Pop(60, 5, 0.05), 0.07, 0.3), 0.10),
        ["TapWater"] = new(Touch, 0.4, s => s.Add(Pop(69, 9, 0.05), 0, 0.6).Add(Pop(74, 8, 0.04), 0.05, 0.4), 0.15),
        ["OvenFinished"] = new(Notice + 2, 1.5, s => s.Play("bell", "c7", force: 0.4).Play("rim", "x", 0, force: 0.3)),
        ["MealBurnt"] = new(Notice, 1.4, s => s.Add(Whoosh(0.85, 5200, 1500, s.Dice, 1.5, 0.06), 0, 0.8).Add(Sizzle(0.5, 1, s.Dice).Shape(t => 1 - 2 * t), 0, 0.6)
            .Play("horn", "c4 a3", 0.12, 0.17, 0.35, 0.16)),
        ["Throw"] = new(Notice, 1, s => s.Add(Whoosh(0.20, 1900, 500, s.Dice, 1.1, 0.4), 0, 0.8).Play("lid", "x . x", 0.22, 0.07, 0.6, grow: -0.12)
            .Play("marimba", "d3", 0.21, force: 0.5, ring: 0.12), 0.2),

        // ---- people
        ["PvpWinVoice"] = new(Notice, 0.8, s => s.Add(Say("haai", [65, 69, 74, 72], 0.42, s.Dice)), 0.2),
        ["PvpFailVoice"] = new(Notice, 0.9, s => s.Add(Say("oou", [69, 67, 62], 0.50, s.Dice)), 0.2),

        // ---- the big moments
        ["GameTriggerFail"] = new(Notice + 1, 0.9, s => s.Play("marimba", "f4 d4", 0, 0.13, 0.45).Play("horn", "f3 d3", 0, 0.13, 0.3, 0.11, 0.6)
            .Play("kick", "x", 0.13, level: 0.5), 0.15),
        ["ReadyCook"] = new(Reward + 1, 1.8, s => s.Play("block", "c5 . c5", 0, 0.17, 0.6).Play("bell", "f6", 0.68, force: 0.5)
            .Play("marimba", "f4+c5+f5", 0.68, force: 0.7).Play("clap", "x", 0.68), 0.35),
        ["GameWin"] = new(Grand, 3.2, s => s.Play("marimba", "a4 g#4 a4 c5 f5 . . a5", 0, 0.105, 0.6).Play("clarinet", "a4 g#4 a4 c5", 0, 0.105, 0.55, 0.10)
            .Play("clarinet", "f5", 0.42, ring: 0.30, force: 0.6).Play("clarinet", "a5", 0.735, ring: 0.55, force: 0.65).Play("horn", "f4+c5", 0.42, ring: 0.30)
            .Play("horn", "f4+c5", 0.735, ring: 0.55, force: 0.6).Play("accordion", "f4+a4+c5", 0.735, ring: 0.6, force: 0.6)
            .Play("glock", "f6 c6 f6 a6 c7", 0.735, 0.07, 0.5).Play("kick", "x . . x", 0.42, 0.105, 0.6).Play("clap", "x . . x", 0.42, 0.105, 0.5)
            .Play("bass", "f2 . . f1", 0.42, 0.105, 0.6, 0.3), 0.35),
        ["GameFail"] = new(Grand - 2, 2.6, s => s.Play("horn", "a4 g4 f4", 0, 0.20, 0.45, 0.18).Play("clarinet", "c5 a4 a4", 0, 0.20, 0.4, 0.18, 0.6)
            .Add(Slide(62, 57, 0.75, 0.5), 0.60, 0.35).Play("horn", "d4", 0.60, ring: 0.6, force: 0.4).Play("marimba", "d3+a3", 0.60, force: 0.5)
            .Play("block", "f4", 1.45, force: 0.5), 0.3),

        // ---- duels and cards
        ["PvpVS"] = new(Reward + 1, 1.8, s => s.Add(Whoosh(0.16, 700, 2600, s.Dice, 1, 0.9), 0, 0.7).Play("kick", "x", 0.15, force: 0.8)
            .Play("lid", "x", 0.15, force: 0.8).Play("horn", "d3+a3+d4+f4", 0.15, ring: 0.35, force: 0.8).Play("marimba", "d3+d4", 0.15, force: 0.8), 0.4),
        ["FireWork"] = new(Reward, 2.4, s => s.Add(Slide(72, 91, 0.42), 0, 0.18).Add(Noise(0.6, s.Dice).Low(320).Shape(t => Math.Exp(-t / 0.09)), 0.44, 1.4)
            .Add(Sizzle(1.2, 0.9, s.Dice).Shape(t => Math.Exp(-t / 0.35)), 0.46, 1.5)
            .Play("glock", "f6 c7 a6 d7 c6 f7 a6", 0.47, 0.075, 0.45, grow: -0.03), 0.45),
        ["SkillGoldCoinBox1"] = new(Notice + 1, 1, s => s.Add(Whoosh(0.26, 900, 400, s.Dice), 0, 0.6).Play("block", "d4", 0.26, force: 0.7)
            .Play("coin", "c7 f7 d7", 0.28, 0.04, 0.3)),
        ["SkillGoldCoinBox2"] = new(Reward - 2, 1.4, s => s.Add(Pop(57, 12, 0.10), 0, 0.8)
            .Play("coin", "c7 f7 d7 g7 c7 a7 f7 d7 c7 f7", 0.05, 0.045, 0.45, grow: -0.02), 0.25),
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
        ["SkillDemonLaughter"] = new(Reward - 1, 1.4, s => s.Add(Say("hahahaha", [57, 60, 57, 60, 57, 60, 55, 53], 1.0, s.Dice, 0.85)), 0.4),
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
        ["SkillSlotMachine2"] = new(Reward, 1.6, s => s.Play("bell", "f6 f6 f6 c7", 0, 0.09, 0.5)
            .Play("coin", "c7 f7 d7 c7 f7", 0.36, 0.05, 0.4).Play("marimba", "f4+c5+f5", 0.27, force: 0.6), 0.3),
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
        ["LuckySpin_Wheel"] = new(Touch - 1, 1, s => s.Play("block", "f5 f5 f5 f5 f5 f5 f5 f5 f5 f5", 0, 0.1, 0.4)
            .Add(Motor(1, 40, 0.1, s.Dice), 0, 0.08), 0.12, Loops: true),
    };
}
