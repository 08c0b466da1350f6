using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>The shop, its wheel and upgrades.</summary>
sealed class ShopSounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        ["LuckySpin_Wheel"] = new(Touch - 1, 1, s => s.Play("block", "f5 f5 f5 f5 f5 f5 f5 f5 f5 f5", 0, 0.1, 0.4)
            .Add(Motor(1, 40, 0.1, s.Dice), 0, 0.08), 0.12, Loops: true),

        // Drafts: not yet heard at their moment.
        ["LuckySpin_Reward"] = new(Reward, 2, s => s.Play("bell", "f6 c7", 0, 0.12, 0.5).Play("marimba", "f4 a4 c5 f5", 0, 0.07, 0.6)
            .Play("glock", "a6 f6 c7 a6 f7", 0.30, 0.06, 0.4), 0.35),
        ["UpgradeWorktable"] = new(Reward, 1.5, s => s.Play("spoon", "x . x . x", 0, 0.06, 0.6).Play("marimba", "f4 a4 c5", 0.24, 0.07, 0.6)
            .Play("bell", "f6", 0.40, force: 0.4), 0.3),
    };
}
