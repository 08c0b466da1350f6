/*
 * Maps three interface actions to short effects, each a recipe that layers its struck notes and
 * noises on the sound it is handed.
 */
using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Fingers on wood and paper.</summary>
sealed class InterfaceSounds : IRecipes
{
    /// <summary>
    /// ClickSwitch sets only the spacing, so c5 knocks at 0 and f5 at 0.045 s; in
    /// OpenAndCloseWindow the chord enters at 0.07, inside the 0.20 s whoosh.
    /// </summary>
    public Dictionary<string, Effect> ByName => new()
    {
        ["ClickButton"] = new(Touch - 1, 0.3, s => s.Play("block", "f5", force: 0.4).Add(Pop(62, -6, 0.045), 0, 0.5), 0.10),
        ["ClickSwitch"] = new(Touch - 1, 0.3, s => s.Play("block", "c5 f5", every: 0.045, force: 0.35), 0.10),
        ["OpenAndCloseWindow"] = new(Touch + 1, 0.6, s => s.Add(Whoosh(0.20, 600, 1700, s.Dice, 1.2), 0, 0.5).Play("kalimba", "f4+c5", 0.07, force: 0.35), 0.2),
    };
}
