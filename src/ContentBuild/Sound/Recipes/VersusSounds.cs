using static Torvik.Quenbar.ContentBuild.Sound.Effect;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Kitchen;

namespace Torvik.Quenbar.ContentBuild.Sound.Recipes;

/// <summary>Two who cook against each other, in a boss level or a duel.</summary>
sealed class VersusSounds : IRecipes
{
    public Dictionary<string, Effect> ByName => new()
    {
        ["PvpWinVoice"] = new(Notice, 0.8, s => s.Add(Say("haai", [65, 69, 74, 72], 0.42, s.Dice)), 0.2),
        ["PvpFailVoice"] = new(Notice, 0.9, s => s.Add(Say("oou", [69, 67, 62], 0.50, s.Dice)), 0.2),
        ["PvpVS"] = new(Reward + 1, 1.8, s => s.Add(Whoosh(0.16, 700, 2600, s.Dice, 1, 0.9), 0, 0.7).Play("kick", "x", 0.15, force: 0.8)
            .Play("lid", "x", 0.15, force: 0.8).Play("horn", "d3+a3+d4+f4", 0.15, ring: 0.35, force: 0.8).Play("marimba", "d3+d4", 0.15, force: 0.8), 0.4),

        // Drafts: not yet heard at their moment.
        ["Restaurant1Start"] = new(Reward, 1.6, s => s.Add(Whoosh(0.24, 700, 2600, s.Dice), 0, 0.6).Play("marimba", "d4 f4 a4 d5", 0.12, 0.08, 0.65)
            .Play("horn", "d4+a4", 0.44, ring: 0.3, force: 0.6), 0.35),
        ["BattleBegin"] = new(Reward + 1, 1.6, s => s.Play("kick", "x . x x", 0, 0.12, 0.7).Play("horn", "d4 . d4 a4", 0, 0.12, 0.6, 0.10)
            .Play("clap", "x", 0.36).Play("bell", "f6", 0.36, force: 0.4), 0.35),
        ["ScoreShow"] = new(Touch + 1, 0.7, s => s.Add(Pop(67, 7, 0.06), 0, 0.5).Play("kalimba", "f5 c6", 0.04, 0.05, 0.35)),
        ["ScoreHide"] = new(Touch, 0.7, s => s.Play("kalimba", "c6 f5", 0, 0.05, 0.3).Add(Pop(67, -7, 0.06), 0.08, 0.4)),
        ["PvpCookShow"] = new(Reward + 1, 1.4, s => s.Add(Whoosh(0.12, 700, 2600, s.Dice, 1, 0.9), 0, 0.6).Play("bell", "f6", 0.12, force: 0.6)
            .Play("marimba", "f4+c5+f5", 0.12, force: 0.75).Play("clap", "x", 0.12), 0.35),
        ["PvpShowTime"] = new(Reward + 1, 2, s => s.Play("horn", "d4 f4 a4", 0, 0.13, 0.6, 0.11).Play("horn", "a4+d5", 0.39, ring: 0.45, force: 0.7)
            .Play("brush", "x x x x x x", 0, 0.065, 0.4, grow: 0.06).Play("lid", "x", 0.39, force: 0.8), 0.35),
        ["PvpTimeOut"] = new(Reward + 1, 1.6, s => s.Play("bell", "f6 f6 f6", 0, 0.13, 0.5).Play("horn", "a4+c5", 0.26, ring: 0.35, force: 0.5), 0.35),
        ["PvpProBarAddScore"] = new(Notice - 3, 0.9, s => s.Play("kalimba", "f5 f5 g5 g5 a5 a5 c6 c6 d6 f6", 0, 0.06, 0.3, 0.05, grow: 0.02), 0.12),
        ["PvpProBarCollision"] = new(Notice + 2, 0.9, s => s.Play("kick", "x", force: 0.8).Play("block", "d4", force: 0.7).Play("lid", "x", 0.01, force: 0.4), 0.25),
    };
}
