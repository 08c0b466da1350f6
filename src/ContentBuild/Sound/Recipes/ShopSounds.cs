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
        // The wheel's last tick, then the game's tune in the half second in which the prize swells. Its flight has sounds of its own.
        ["LuckySpin_Reward"] = new(Reward, 1.7, s => s.Play("block", "f5", force: 0.6).Play("bell", "f6", force: 0.35, ring: 0.3)
            .Play("marimba", "a5 g#5 a5 c6", 0.08, 0.08, 0.55, 0.1).Play("marimba", "f4+c5+f5", 0.4, force: 0.55)
            .Play("glock", "f6", 0.4, force: 0.45, ring: 0.5), 0.3),
        // Two blows while the old piece shrinks, three notes while the new one grows from 0.25 s on, the bell with its sparks at 0.45 s.
        // In the upgrade window the picture jumps with the first blow and rests with the bell.
        ["UpgradeWorktable"] = new(Reward, 1.8, s => s.Play("spoon", "x x", 0, 0.1, 0.65).Play("block", "f4 c5", 0, 0.1, 0.55)
            .Play("marimba", "a4 c5 f4+f5", 0.25, 0.1, 0.5, grow: 0.06).Play("bell", "f6", 0.45, force: 0.4, ring: 0.7), 0.3),
    };
}
