/*
 * Maps each guest greeting, wolf, conjuring, bomb and mission name to an Effect that pairs its
 * settings with a recipe. A recipe runs only when it is called with a sound s, on which it layers
 * chained Play and Add calls. Start times count from the beginning of the effect, not from the
 * previous call, so the order in the chain sets no timing.
 */
using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Special guests, who are known by their greeting; the order bomb; a mission.</summary>
sealed class GuestSounds : IRecipes
{
    /// <summary>
    /// Each read builds a new dictionary, and a repeated key would silently replace the earlier
    /// entry. Layers meet by matching numbers, so lengths and starts must change together: in
    /// OrderBomb the sizzle and the slide both last 0.38 s, and the kick falls at 0.38. In
    /// WolfTransform the slide ends at 0.32, just before the pop at 0.33.
    /// </summary>
    public Dictionary<string, Effect> ByName => new()
    {
        ["HelloTeaMaster"] = new(Notice - 1, 1, s => s.Play("glass", "a6", force: 0.3)
            .Add(Say("oo", [50, 53], 0.4, s.Dice, 0.9), 0.08), 0.2),
        ["HelloJogger"] = new(Notice - 1, 0.7, s => s.Play("whistle", "c6 c6 f6", 0, 0.1, 0.5, 0.07)),
        ["HelloWerewolf"] = new(Notice - 1, 0.9, s => s.Add(Say("aou", [53, 50, 45], 0.5, s.Dice, 0.8)), 0.2),
        ["HelloRider"] = new(Notice - 1, 1, s => s.Play("bell", "a6 a6 . a6 a6", 0, 0.06, 0.4, 0.3)),
        ["HelloSweetTooth"] = new(Notice - 1, 0.8, s => s.Add(Say("hihi", [77, 81, 77, 84], 0.4, s.Dice, 1.4)), 0.2),
        ["HelloViolinist"] = new(Notice - 1, 1.2, s => s.Play("ukulele", "g4 d5 a5", 0, 0.12, 0.5), 0.3),
        ["HelloConjurer"] = new(Notice - 1, 1.2, s => s.Play("glock", "d6 a6 g6 d7", 0, 0.09, 0.4), 0.35),
        ["WolfTransform"] = new(Notice + 1, 0.9, s => s.Add(Slide(45, 62, 0.32, 1), 0, 0.4)
            .Add(Whoosh(0.25, 500, 2400, s.Dice), 0.12, 0.7).Add(Pop(50, 12, 0.12), 0.33)),
        ["WolfHowl"] = new(Reward - 1, 1.7, s => s.Add(Say("aouuu", [60, 69, 72, 72, 69], 0.95, s.Dice, 1))
            .Play("harp", "f5 a5 c6", 0.25, 0.09, 0.3, level: 0.5), 0.45),
        ["Conjure"] = new(Reward - 1, 1.5, s => s.Play("harp", "d5 f5 a5 d6 f6 a6", 0, 0.065, 0.4)
            .Add(Whoosh(0.2, 3400, 700, s.Dice), 0.38, 0.7).Add(Pop(57, -9, 0.14), 0.5).Play("glock", "d7 a6 d6", 0.52, 0.08, 0.4), 0.35),
        ["OrderBomb"] = new(Reward, 1.3, s => s.Add(Sizzle(0.38, 1, s.Dice), 0, 0.5).Add(Slide(60, 84, 0.38), 0, 0.25)
            .Play("kick", "x", 0.38, force: 0.9).Add(Whoosh(0.35, 2200, 300, s.Dice, 1.3, 0.1), 0.38)
            .Play("marimba", "f4+c5+f5", 0.39, force: 0.7), 0.3),
        ["MissionShow"] = new(Reward - 1, 1.3, s => s.Add(Pop(57, 12, 0.1), 0, 0.7)
            .Play("horn", "c4 f4 a4+c5", 0.08, 0.12, 0.55, 0.14), 0.3),
    };
}
