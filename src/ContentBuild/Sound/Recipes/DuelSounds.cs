using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Duels, their league and their voices.</summary>
sealed class DuelSounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        // A star is heard when it lands or breaks; the chord of a promotion falls on its burst.
        ["PvpAStarShow"] = new(Notice, 0.9, s => s.Add(Pop(67, 7, 0.05), 0, 0.5).Play("glock", "f6", 0.03, force: 0.45), 0.3),
        ["PvpStarImprove"] = new(Notice + 1, 1, s => s.Play("block", "f4", force: 0.45).Play("glock", "c6 f6 a6", 0, 0.06, 0.5)
            .Play("kalimba", "f5", 0.06), 0.3),
        ["PvpStarSplit"] = new(Notice, 1, s => s.Play("glass", "a6 f6 d6", 0, 0.05, 0.45).Play("marimba", "a4 f4", 0.05, 0.1, 0.4), 0.3),
        ["PvpTierSplit"] = new(Notice + 1, 1.4, s => s.Play("kick", "x", force: 0.6).Play("plate", "f5 d5", 0, 0.06, 0.6)
            .Play("glass", "c7 a6 f6 d6", 0.04, 0.05, 0.4).Play("horn", "f4 d4", 0.10, 0.18, 0.35, 0.16), 0.3),
        ["PvpTierImprove1"] = new(Reward + 1, 2.6, s => s.Play("harp", "f3 c4 f4 a4 c5 f5 a5 c6", 0, 0.07, 0.45, 1.2, grow: 0.03)
            .Play("accordion", "f4+a4+c5", 0.56, ring: 0.7, force: 0.6).Play("horn", "f4+c5", 0.56, ring: 0.6)
            .Play("glock", "f6 c7 a6 f7", 0.56, 0.10, 0.45), 0.4),
        ["PvpTierImprove2"] = new(Reward, 1.8, s => s.Play("harp", "f4 a4 c5 f5", 0, 0.07).Play("horn", "f4+c5", 0.28, ring: 0.4)
            .Play("glock", "f6 c7", 0.28, 0.10, 0.45), 0.4),
        ["PvpMatchmakingSuccess"] = new(Reward, 1.4, s => s.Play("kick", "x", force: 0.6).Play("marimba", "d4 a4 d5", 0, 0.09, 0.65)
            .Play("horn", "d4+a4", 0.18, ring: 0.3, force: 0.55).Play("bell", "f6", 0.18, force: 0.35), 0.35),
        ["PvpWin"] = new(Reward, 1.4, s => s.Play("clap", "x x x . x", 0, 0.10, 0.5).Play("marimba", "f4 a4 c5 . f5", 0, 0.10, 0.6), 0.35),
        ["PvpFail"] = new(Reward, 1.8, s => s.Play("horn", "a4 g4 f4 d4", 0, 0.17, 0.45, 0.15).Play("marimba", "d3+a3", 0.51, force: 0.45), 0.3),
    };
}
