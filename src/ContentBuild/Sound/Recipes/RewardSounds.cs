using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Things you get and things that open.</summary>
sealed class RewardSounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        ["ReceiveCurrency"] = new(Notice - 1, 0.8, s => s.Play("coin", "c7 f7", 0, 0.05, 0.4).Play("kalimba", "c6", 0.05)),
        // The icons burst apart and slow down like the harp, leave at 0.6 s and arrive at 1 s. Light: a box's cards play it in a row.
        ["UniversalReceiveReward"] = new(Reward - 2, 2, s => s.Add(Pop(60, 12, 0.06), 0, 0.7)
            .Play("marimba", "f4+c5", force: 0.55, ring: 0.2)
            .Play("harp", "f5 a5 c6", 0.02, 0.035, 0.5, 0.3).Play("harp", "d6 f6", 0.16, 0.12, 0.4, 0.3)
            .Play("glock", "a6 c7", 0.16, 0.12, 0.3, 0.3).Add(Whoosh(0.42, 900, 3600, s.Dice, peak: 0.8), 0.6, 0.3)
            .Play("kalimba", "f6", 1, force: 0.35, ring: 0.2), 0.3),
        // A run while the item flies, the chord with the flash, bells for the title and the button.
        ["UnlockWindow"] = new(Reward, 2.4, s => s.Add(Whoosh(0.2, 700, 3800, s.Dice), 0, 0.5).Play("harp", "f4 a4 c5 f5 a5 c6", 0, 0.032, 0.45, 0.9)
            .Play("kick", "x", 0.2, level: 0.6).Play("marimba", "f4+c5+f5", 0.2, force: 0.7).Play("accordion", "f4+a4+c5", 0.2, force: 0.45, ring: 0.5)
            .Play("glock", "a6 g#6 a6 c7 f7", 0.32, 0.11, 0.45), 0.35),
        // The box flies in for half a second, then rattles faster and faster until it bursts at 1.2 s.
        ["GiftBoxShake"] = new(Notice, 1.5, s => s.Add(Whoosh(0.42, 500, 2400, s.Dice), 0, 0.6).Play("marimba", "f3", 0.46, force: 0.6, ring: 0.1)
            .Play("block", "c5 d5 f5 g5", 0.56, 0.09, 0.4, grow: 0.03).Play("block", "a5 c6 d6 f6 g6", 0.91, 0.055, 0.5)
            .Add(Slide(60, 77, 0.6), 0.56, 0.2), 0.15),
        ["OpenGiftBox"] = new(Reward, 1.8, s => s.Add(Pop(55, 14, 0.12), 0, 0.9).Play("clap", "x", 0.01, force: 0.5).Play("marimba", "f4+c5", 0.02, force: 0.6)
            .Play("harp", "f4 c5 f5 g5 a5 c6 d6 f6", 0.04, 0.03).Play("glock", "f6 a6 c7", 0.26, 0.07, 0.4), 0.35),
        ["RewardAppear"] = new(Notice - 2, 0.7, s => s.Add(Pop(67, 10, 0.06), 0, 0.7).Play("kalimba", "f5+c6", 0.03, force: 0.45)
            .Play("glock", "f7", 0.07, force: 0.25, level: 0.5), 0.2),
        ["FireWork"] = new(Reward, 2.4, s => s.Add(Slide(72, 91, 0.42), 0, 0.18).Add(Noise(0.6, s.Dice).Low(320).Shape(t => Math.Exp(-t / 0.09)), 0.44, 1.4)
            .Add(Sizzle(1.2, 0.9, s.Dice).Shape(t => Math.Exp(-t / 0.35)), 0.46, 1.5)
            .Play("glock", "f6 c7 a6 d7 c6 f7 a6", 0.47, 0.075, 0.45, grow: -0.03), 0.45),
        // Seven coins hit the counter 0.06 s apart, from 0.165 s on. Every guest pays, so it is lower and softer than collecting them.
        ["GoldBubble"] = new(Touch + 1, 1, s => s.Add(Pop(65, 7, 0.06), 0, 0.4)
            .Play("coin", "f6 a6 g6 c7 a6 c7 d7", 0.165, 0.06, 0.4, 0.05, grow: -0.015), 0.15),
        // Begins when the card's face appears: a snap with the sparks, a run while it unfolds, the top note when it lies flat at 0.16 s.
        ["RandomCard"] = new(Notice + 1, 1.1, s => s.Play("snap", "x", force: 0.5, level: 0.6)
            .Add(Whoosh(0.12, 1800, 4200, s.Dice, peak: 0.2), 0, 0.4)
            .Play("harp", "f5 a5 c6", 0, 0.053, 0.5, 0.3).Play("glock", "f6", 0.16, force: 0.4, ring: 0.4)),
        // A latch and a note as a new piece pops into the kitchen. The parcel's flaps fly open at 0.26 s, its contents rise at 0.5 s.
        ["RestaurantContentUnlock"] = new(Reward, 1.9, s => s.Play("spoon", "x", force: 0.6).Play("lid", "x", 0.03, force: 0.35, ring: 0.08)
            .Play("marimba", "f4 c5 f5+a5", 0, 0.13, 0.55, grow: 0.04).Add(Pop(60, 12, 0.08), 0.26, 0.6)
            .Play("harp", "a5 c6 d6", 0.35, 0.05, 0.35, 0.4).Play("glock", "f6+c7", 0.5, force: 0.4, ring: 0.7), 0.35),
        // The booster hits its slot, swells there until 0.15 s and sits at 0.25 s.
        ["RestaurantUnlockShortcutProp"] = new(Reward - 1, 1.5, s => s.Play("lid", "x", force: 0.4, ring: 0.06)
            .Add(Pop(60, 12, 0.15), 0, 0.7)
            .Play("harp", "f5 a5 c6", 0, 0.075, 0.5, 0.4, grow: 0.05).Play("block", "f5", 0.25, force: 0.35)
            .Play("glock", "c6 f6", 0.15, 0.1, 0.4, 0.6), 0.3),
    };
}
