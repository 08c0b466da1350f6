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
        ["UnlockWindow"] = new(Reward, 2.4, s => s.Play("spoon", "x", 0, force: 0.6).Play("lid", "x", 0.09, force: 0.6)
            .Play("harp", "c4 f4 g4 a4 c5 d5 f5 g5 a5 c6", 0.20, 0.042, 0.4, 0.9, grow: 0.02).Play("marimba", "f4+c5+f5", 0.64, force: 0.6)
            .Play("glock", "f6 a6 c7", 0.64, 0.09, 0.4), 0.35),
        ["FireWork"] = new(Reward, 2.4, s => s.Add(Slide(72, 91, 0.42), 0, 0.18).Add(Noise(0.6, s.Dice).Low(320).Shape(t => Math.Exp(-t / 0.09)), 0.44, 1.4)
            .Add(Sizzle(1.2, 0.9, s.Dice).Shape(t => Math.Exp(-t / 0.35)), 0.46, 1.5)
            .Play("glock", "f6 c7 a6 d7 c6 f7 a6", 0.47, 0.075, 0.45, grow: -0.03), 0.45),

        // Drafts: not yet heard at their moment.
        ["GoldBubble"] = new(Notice - 2, 0.7, s => s.Add(Pop(64, 9, 0.08), 0, 0.7).Play("coin", "c7 d7 f7", 0.06, 0.05, 0.35)),
        ["OpenGiftBox"] = new(Reward, 1.8, s => s.Add(Pop(55, 14, 0.12), 0, 0.9).Add(Whoosh(0.35, 700, 4200, s.Dice), 0.04, 0.6)
            .Play("harp", "f4 c5 f5 g5 a5 c6 d6 f6", 0.10, 0.035).Play("glock", "f6 a6 c7", 0.38, 0.07, 0.4), 0.35),
        ["RandomCard"] = new(Notice, 0.9, s => s.Add(Whoosh(0.14, 1200, 3600, s.Dice), 0, 0.7).Play("block", "c6", 0.13, force: 0.4)
            .Play("harp", "a5 c6", 0.14, 0.05)),
        ["RestaurantContentUnlock"] = new(Reward, 1.8, s => s.Play("spoon", "x", force: 0.6).Play("marimba", "f4 c5 f5", 0.08, 0.08, 0.6)
            .Play("glock", "a6 c7", 0.26, 0.09, 0.4), 0.35),
        ["RestaurantUnlockShortcutProp"] = new(Reward - 1, 1.2, s => s.Add(Pop(60, 12, 0.10), 0, 0.7).Play("harp", "f5 c6 f6", 0.07, 0.05)
            .Play("glock", "c7", 0.20, force: 0.35), 0.3),
    };
}
