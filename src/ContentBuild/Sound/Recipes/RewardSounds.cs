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
        ["UniversalReceiveReward"] = new(Reward, 1.8, s => s.Play("harp", "f4 a4 c5 f5", 0, 0.05).Play("glock", "c6 f6 a6", 0.18, 0.08, 0.45)
            .Play("marimba", "f4+c5", 0.18, force: 0.6), 0.35),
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

        // Drafts: not yet heard at their moment.
        ["GoldBubble"] = new(Notice - 2, 0.7, s => s.Add(Pop(64, 9, 0.08), 0, 0.7).Play("coin", "c7 d7 f7", 0.06, 0.05, 0.35)),
        ["RandomCard"] = new(Notice, 0.9, s => s.Add(Whoosh(0.14, 1200, 3600, s.Dice), 0, 0.7).Play("block", "c6", 0.13, force: 0.4)
            .Play("harp", "a5 c6", 0.14, 0.05)),
        ["RestaurantContentUnlock"] = new(Reward, 1.8, s => s.Play("spoon", "x", force: 0.6).Play("marimba", "f4 c5 f5", 0.08, 0.08, 0.6)
            .Play("glock", "a6 c7", 0.26, 0.09, 0.4), 0.35),
        ["RestaurantUnlockShortcutProp"] = new(Reward - 1, 1.2, s => s.Add(Pop(60, 12, 0.10), 0, 0.7).Play("harp", "f5 c6 f6", 0.07, 0.05)
            .Play("glock", "c7", 0.20, force: 0.35), 0.3),
    };
}
