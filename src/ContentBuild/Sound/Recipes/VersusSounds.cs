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

        // The portraits rush off and the two cards gather speed; they clash at 0.6 s and land in the display at 1.05 s.
        ["Restaurant1Start"] = new(Reward, 2, s => s.Play("block", "d5 d5", 0, 0.2, 0.5).Play("horn", "d4 f4", 0.4, 0.1, 0.5, 0.08)
            .Add(Whoosh(0.61, 600, 2600, s.Dice, 1, 0.9), 0, 0.35).Play("horn", "d4+a4", 0.6, ring: 0.3, force: 0.65)
            .Play("marimba", "d4+a4+d5", 0.6, force: 0.65, ring: 0.25).Play("clap", "x", 0.6)
            .Play("marimba", "d5+a5", 1.05, force: 0.45, ring: 0.15), 0.35),

        // The bell of a boss round: two knocks as the kitchen starts, the stroke at 0.2 s, when the guests are let in.
        ["BattleBegin"] = new(Reward, 1.6, s => s.Play("kick", "x x x", 0, 0.1, 0.5, grow: 0.08).Play("block", "d5 d5", 0, 0.1, 0.5)
            .Play("horn", "d4+a4", 0.2, ring: 0.3, force: 0.6).Play("clap", "x", 0.2)
            .Play("bell", "d6", 0.2, force: 0.45, ring: 0.6), 0.35),

        // Points pop up beside a button and are largest at 0.15 s.
        ["ScoreShow"] = new(Touch + 1, 0.7, s => s.Add(Pop(65, 7, 0.06), 0, 0.5).Play("kalimba", "f5 c6", 0.05, 0.1, 0.35, 0.08), 0.15),

        // They drop into the button at 0.05 s. Also the first diamond into the piggy bank, which is squashed at 0.1 s.
        ["ScoreHide"] = new(Touch, 0.7, s => s.Play("kalimba", "c6 f5", 0, 0.05, 0.3, 0.08).Add(Pop(72, -7, 0.06), 0.1, 0.5), 0.15),

        // Starts 0.1 s after the goal, which is in full flight then, swings out at 0.1 s and rests at 0.25 s.
        // Only wind and wood: the bell and the clap belong to ReadyCook, which follows it or, in a duel, sounds with it.
        ["PvpCookShow"] = new(Notice + 1, 1, s => s.Add(Whoosh(0.2, 2600, 800, s.Dice, 1, 0.2), 0, 0.7)
            .Play("marimba", "f4+c5 c5+f5", 0.1, 0.15, 0.6, 0.2, grow: -0.1).Play("block", "f5", 0.1, force: 0.4), 0.25),

        // "Times two" is largest at 0.3 s. A roll leads to 1 s, where points count double and the music goes from F up to C;
        // the sign's second beat is at 1.1 s.
        ["PvpShowTime"] = new(Reward + 1, 2.4, s => s.Play("horn", "c4 f4 a4", 0, 0.1, 0.55, 0.08)
            .Play("horn", "f4+c5", 0.3, ring: 0.3, force: 0.65).Play("lid", "x", 0.3, force: 0.7)
            .Play("brush", "x x x x x x x x", 0.6, 0.05, 0.3, grow: 0.05).Play("horn", "g4+c5", 1, ring: 0.07, force: 0.6)
            .Play("horn", "g4+c5", 1.1, ring: 0.35, force: 0.7).Play("lid", "x", 1.1, force: 0.7)
            .Play("glock", "g6 c7", 1, 0.1, 0.45, 0.4), 0.35),

        // The clock is at zero and the last number gone, so the weight is on the first stroke. Nobody has won yet: a bare fifth.
        ["PvpTimeOut"] = new(Reward + 1, 1.8, s => s.Play("bell", "f6 f6", 0, 0.16, 0.65, 0.08).Play("bell", "f6", 0.32, ring: 0.6)
            .Play("kick", "x").Play("horn", "f4+c5", ring: 0.45, level: 0.4), 0.35),

        // Climbs evenly with the bars and is at the top when they stop, at 0.5 s.
        ["PvpProBarAddScore"] = new(Notice - 3, 0.9, s => s
            .Play("kalimba", "a4 c5 d5 f5 g5 a5 c6 d6 f6", 0, 0.0625, 0.3, 0.05, grow: 0.02), 0.12),

        // On the frame in which the bars collide.
        ["PvpProBarCollision"] = new(Notice + 2, 0.9, s => s.Play("kick", "x", force: 0.8).Play("block", "d4", force: 0.7).Play("lid", "x", 0.01, force: 0.4), 0.25),
    };
}
