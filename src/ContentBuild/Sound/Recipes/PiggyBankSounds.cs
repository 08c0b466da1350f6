/*
 * Maps the knock on the piggy bank and its breaking to two layered recipes.
 */
using static Torvik.Quenbar.ContentBuild.Sound.Effect;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>A wooden mallet on china.</summary>
sealed class PiggyBankSounds : IRecipes
{
    /// <summary>
    /// The dots spread the spoon's hits, at 0.02, 0.055, 0.125 and 0.23 s, so the gaps widen.
    /// </summary>
    public Dictionary<string, Effect> ByName => new()
    {
        ["PiggyBankKnock"] = new(Touch + 1, 0.6, s => s.Play("block", "f4", force: 0.8).Play("glock", "c7", 0.01, force: 0.2), 0.15),
        ["PiggyBankBreak"] = new(Reward, 1.6, s => s.Play("block", "f4", force: 0.9).Play("spoon", "x x . x . . x", 0.02, 0.035, 0.6)
            .Play("glock", "f7 c7 a6 c7 f7 a7", 0.08, 0.055, 0.4), 0.3),
    };
}
