/*
 * Measures time and allocation of the frames in which cards take effect. Measure opens a boss
 * level, warms it up, then plays each valid card for the player and for the opponent, recording
 * 110 frames after each use and letting 240 more pass unmeasured. Middle then reduces the records
 * to medians, over all frames and for each show.
 */
using System.Diagnostics;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Desktop;

/// <summary>A boss level in full swing in which every card is played by both sides in turn.</summary>
static class CardBench
{
    const int BossLevel = 21001016;

    /// <summary>From a card's start on; no show is shorter.</summary>
    const int Frames = 110;

    const int Between = 240;

    /// <summary>Milliseconds and bytes.</summary>
    public readonly record struct Frame(double Time, double Allocated);

    /// <returns>The middle frame of all cards, and the milliseconds of the middle frame of the slowest one.</returns>
    public static (Frame Usual, double SlowestCard) Measure(int width, int height)
    {
        using var game = new Game(new() { Screen = (width, height) }).WithSeasonedPlayer();
        using var screen = new Screen(width, height);
        // Made once, since a delegate created in each frame would count as the game's allocation.
        Action<Painter> scene = game.Draw;
        var player = new ScriptedPlayer(0.9f);
        LevelTrial.Begin(game, BossLevel, change: level => level.Limits.Timer = 200);
        Play(BenchCommand.WarmUp);
        var shows = new List<Frame[]>();
        foreach (var card in GameConfig.Current.Get<CardConfig>().QueryValidCardEntries())
            foreach (var side in new[] { PlayerType.Player, PlayerType.Opponent })
            {
                LevelEventDefine.UseCardInGame.SendEventMessage(card.Id, side, BlackHoleHelper.GetBlackHoleIncreasedScore(isRobot: true));
                // The spread runs the measurements now; a lazy query would run them later, and
                // again on each reading.
                shows.Add([.. Enumerable.Range(0, Frames).Select(_ => MeasureFrame())]);
                Play(Between);
            }
        var all = shows.SelectMany(show => show).ToArray();
        // Time and bytes are sorted apart, so the two medians may come from different frames.
        return (
            new(Middle(all.Select(frame => frame.Time)), Middle(all.Select(frame => frame.Allocated))),
            shows.Max(show => Middle(show.Select(frame => frame.Time))));

        void Play(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                player.Tick();
                game.Step();
                screen.Draw(scene, game.View.Scale, game.Frame);
            }
        }

        Frame MeasureFrame()
        {
            player.Tick();
            // The byte counts are read outside the timed span, here and at the end, because a
            // precise count takes time itself.
            var (before, began) = (GC.GetTotalAllocatedBytes(precise: true), Stopwatch.GetTimestamp());
            game.Step();
            screen.Draw(scene, game.View.Scale, game.Frame);
            return new(Stopwatch.GetElapsedTime(began).TotalMilliseconds, GC.GetTotalAllocatedBytes(precise: true) - before);
        }
    }

    static double Middle(IEnumerable<double> values)
    {
        double[] sorted = [.. values.Order()];
        // The upper middle: of 110 values the 56th smallest. Empty input throws.
        return sorted[sorted.Length / 2];
    }
}
