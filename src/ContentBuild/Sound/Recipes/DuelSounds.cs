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

        // A new tier: the harp runs while the light charges, which bursts at 0.56 s. The badge is largest at 1.06 s,
        // its wings are spread at 1.36 s.
        ["PvpTierImprove1"] = new(Reward + 1, 3.4, s => s.Play("harp", "f3 c4 f4 a4 c5 f5 a5 c6", 0, 0.07, 0.4, 0.6, grow: 0.03)
            .Play("kick", "x", 0.56).Play("lid", "x", 0.56).Play("accordion", "g4+c5+d5", 0.56, ring: 0.3, force: 0.55)
            .Play("horn", "c4 c4", 0.86, 0.1, 0.5, 0.07).Play("horn", "f4+c5", 1.06, ring: 0.55, force: 0.6)
            .Play("accordion", "f4+a4+c5", 1.06, ring: 0.6, force: 0.6).Play("kick", "x", 1.06)
            .Play("glock", "f6 a6 c7 f7", 1.06, 0.1, 0.45, 0.5), 0.4),

        // A new class: the light bursts at once; the badge grows from 0.3 s and is largest at 0.5 s.
        ["PvpTierImprove2"] = new(Reward, 2.2, s => s.Play("lid", "x").Play("harp", "c4+g4+d5", ring: 0.3)
            .Play("harp", "f4 a4 c5 f5", 0.29, 0.07, 0.45, 0.6).Play("horn", "f4+c5", 0.5, ring: 0.35)
            .Play("glock", "f6 c7", 0.5, 0.15, 0.45, 0.5), 0.4),

        // The two chefs gather speed and meet at 0.35 s. Short, for "VS" may follow at once.
        ["PvpMatchmakingSuccess"] = new(Reward, 1.6, s => s.Play("block", "d5 d5", 0, 0.175, 0.5)
            .Add(Whoosh(0.36, 600, 2600, s.Dice, 1, 0.9), 0, 0.4).Play("marimba", "d4+a4+d5", 0.35, force: 0.65, ring: 0.3)
            .Play("clap", "x", 0.35).Play("bell", "d6", 0.35, force: 0.4, ring: 0.4), 0.35),

        // Starts with the fanfare PvpVictory and leaves the tune to it. The word is stamped down at 0.2 s;
        // the claps fall on its bounces, which are the fanfare's eighths (0.238 s).
        ["PvpWin"] = new(Reward - 2, 1.6, s => s.Add(Whoosh(0.21, 700, 2600, s.Dice, 1, 0.85), 0, 0.6).Play("kick", "x", 0.2, force: 0.6)
            .Play("marimba", "f3+c4", 0.2, force: 0.6, ring: 0.25).Play("clap", "x x x", 0.476, 0.238, 0.55, grow: 0.05), 0.35),

        // Also for a tie, so only a shrug: the word drops, is lowest at 0.2 s and rests at 0.35 s.
        ["PvpFail"] = new(Reward - 2, 1.6, s => s.Play("horn", "a4 g4", 0, 0.1, 0.4, 0.08).Play("horn", "f4", 0.2, ring: 0.13, force: 0.45)
            .Play("kick", "x", 0.2, level: 0.5).Play("horn", "d4", 0.35, ring: 0.4, force: 0.4)
            .Play("marimba", "d3+a3", 0.35, force: 0.4, ring: 0.5), 0.3),
    };
}
