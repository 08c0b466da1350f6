using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Devices, plates and food.</summary>
sealed class CookingSounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        ["Pancake"] = new(Under, 4, s => s.Add(Sizzle(4, 0.12, s.Dice)).Add(Bubbles(4, 7, 420, s.Dice), 0, 0.12), 0.08, Loops: true),
        ["Fried"] = new(Under + 1, 4, s => s.Add(Sizzle(4, 0.85, s.Dice)).Add(Bubbles(4, 24, 520, s.Dice), 0, 0.16), 0.08, Loops: true),
        // Fish on the grill until it is done. Coals crack and fat flares up at uneven times, so that several places make no beat.
        ["Barbecue"] = new(Under, 4, s => s.Add(Sizzle(4, 0.45, s.Dice)).Add(Bubbles(4, 3, 160, s.Dice), 0, 0.1)
            .Play("snap", "x . . . . x x . . . . . . x . . . . . x", 0.31, 0.17, 0.25, level: 0.5)
            .Add(Whoosh(0.5, 5200, 3000, s.Dice, 1.2, 0.15), 0.8, 0.1).Add(Whoosh(0.7, 4400, 2600, s.Dice, 1.2, 0.2), 2.7, 0.08),
            0.08, Loops: true),
        ["PourWater"] = new(Notice - 3, 1.3, s => s.Add(Pour(1.25, s.Dice)), 0.12),
        ["CoffeeMachineGrinding"] = new(Under + 3, 2, s => s.Add(Motor(2, 92, 0.8, s.Dice)).Add(Sizzle(2, 0.5, s.Dice), 0, 0.5), 0.10, Loops: true),
        ["CoffeeMachineRunningWater"] = new(Under + 3, 3, s => s.Add(Bubbles(3, 40, 620, s.Dice)).Add(Sizzle(3, 0.1, s.Dice), 0, 0.6), 0.08, Loops: true),
        ["PutPlate"] = new(Touch - 3, 0.4, s => s.Play("plate", "x", force: 0.5), 0.12),
        ["PlaceGlass"] = new(Touch, 0.5, s => s.Play("glass", "d7", force: 0.35, level: 0.5).Play("plate", "g5", force: 0.3, level: 0.7), 0.12),
        ["AddIce"] = new(Touch - 1, 0.6, s => s.Play("coin", "d6 a6 f6 c7", 0, 0.055, 0.3, level: 0.6).Play("glass", "c7 . f7", 0.05, 0.05, 0.25, level: 0.4)
            .Add(Pop(72, 6, 0.04), 0.10, 0.3), 0.12),
        // A bowl of noodles gets its next ingredient. It rings twice, above that ingredient's own tap.
        ["Ceramics"] = new(Touch - 2, 0.3, s => s.Play("plate", "a5 d6", 0, 0.06, 0.45, grow: -0.2), 0.08),
        // A finger on hot metal: iron, fryer, oven, pot. The lid knocks and rattles once.
        ["TapOven"] = new(Touch - 1, 0.3, s => s.Play("lid", "x x", 0, 0.05, 0.45, grow: -0.25).Play("block", "c5", force: 0.35), 0.08),
        // Mostly a box whose food has nowhere to go: dry wood that neither rises nor scolds.
        ["TapButton"] = new(Touch - 2, 0.25, s => s.Play("block", "a5", force: 0.4).Play("block", "d5", force: 0.25), 0.08),
        // Batter, syrup, dough: a thick blob at the finger, and a small one where jumping food lands (0.14).
        ["TapPaste"] = new(Touch, 0.3, s => s.Add(Pop(55, 7, 0.09), 0, 0.8).Add(Whoosh(0.07, 500, 1100, s.Dice, 0.6, 0.2), 0, 0.3)
            .Add(Pop(60, 5, 0.05), 0.14, 0.35), 0.08),
        // Drinks, stock, ice: a splash at the finger, and a last drop where jumping food lands (0.14).
        ["TapWater"] = new(Touch, 0.3, s => s.Add(Pop(69, 8, 0.05), 0, 0.6).Add(Whoosh(0.09, 2200, 4200, s.Dice, 1, 0.15), 0, 0.12)
            .Add(Pop(74, 7, 0.04), 0.05, 0.35).Add(Pop(77, 7, 0.03), 0.14, 0.2), 0.08),
        // Fruit, meat, fish: one juicy chop, with enough board in it for small speakers.
        ["TapMeat"] = new(Touch - 1, 0.25, s => s.Play("knife", "x", force: 0.5).Add(Pop(62, -5, 0.06), 0, 0.6)
            .Add(Whoosh(0.06, 1800, 900, s.Dice, 0.8, 0.15), 0.005, 0.25), 0.08),
        ["OvenFinished"] = new(Notice + 2, 1.5, s => s.Play("bell", "c7", force: 0.4).Play("rim", "x", 0, force: 0.3)),
        ["MealBurnt"] = new(Notice, 1.4, s => s.Add(Whoosh(0.85, 5200, 1500, s.Dice, 1.5, 0.06), 0, 0.8).Add(Sizzle(0.5, 1, s.Dice).Shape(t => 1 - 2 * t), 0, 0.6)
            .Play("horn", "c4 a3", 0.12, 0.17, 0.35, 0.16)),
        ["Throw"] = new(Notice, 1, s => s.Add(Whoosh(0.20, 1900, 500, s.Dice, 1.1, 0.4), 0, 0.8).Play("lid", "x . x", 0.22, 0.07, 0.6, grow: -0.12)
            .Play("marimba", "d3", 0.21, force: 0.5, ring: 0.12), 0.2),

        // No kitchen plays these; they are here because every effect that the game knows needs a sound.
        ["PutCup"] = new(Touch - 2, 0.4, s => s.Play("plate", "c6", force: 0.4).Play("block", "f4", 0.005, force: 0.3), 0.12),
        ["Oven1"] = new(Under, 4, s => s.Add(Motor(4, 55, 0.12, s.Dice), 0, 0.4).Add(Bubbles(4, 6, 300, s.Dice), 0, 0.4), 0.08, Loops: true),
        ["Oven2"] = new(Under, 4, s => s.Add(Motor(4, 60, 0.10, s.Dice), 0, 0.3).Add(Bubbles(4, 14, 420, s.Dice), 0, 0.5), 0.08, Loops: true),
        ["WaterFlowing"] = new(Under + 2, 4, s => s.Add(Bubbles(4, 60, 800, s.Dice)).Add(Sizzle(4, 0, s.Dice), 0, 0.6), 0.08, Loops: true),
        ["Mixing"] = new(Under + 5, 1.2, s => s.Play("plate", "g5 . f5 . g5 . f5 .", 0, 0.15, 0.25).Add(Whoosh(0.55, 900, 1500, s.Dice), 0.02, 0.3)
            .Add(Whoosh(0.55, 900, 1500, s.Dice), 0.62, 0.3), 0.10, Loops: true),
        ["FlipSide"] = new(Notice - 3, 0.7, s => s.Add(Whoosh(0.20, 700, 2200, s.Dice), 0, 0.5).Play("lid", "x", 0.20, force: 0.3)
            .Add(Sizzle(0.4, 0.7, s.Dice).Shape(t => 1 - 2.5 * t), 0.20, 0.5), 0.12),
    };
}
