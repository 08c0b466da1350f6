using System.Diagnostics;

namespace Torvik.Quenbar.Gallery.Bench;

/// <summary>Milliseconds and allocated bytes of one step and its picture.</summary>
readonly record struct FrameCost(double Time, double Allocated)
{
    public static FrameCost Middle(IReadOnlyCollection<FrameCost> frames) =>
        new(Middle(frames.Select(frame => frame.Time)), Middle(frames.Select(frame => frame.Allocated)));

    static double Middle(IEnumerable<double> values)
    {
        double[] sorted = [.. values.Order()];
        return sorted[sorted.Length / 2];
    }
}

/// <summary>A showcase that paints every frame as the real window does, and tells what they cost.</summary>
sealed class FrameMeter : Showcase
{
    readonly Screen _screen;
    readonly Action<Painter> _scene;

    public FrameMeter(Game game) : base(game, "")
    {
        _screen = new(game.View.PixelWidth, game.View.PixelHeight);
        _scene = game.Draw;
        game.UsesOtherCores = true;
    }

    /// <summary>Milliseconds of the slowest frame that was measured.</summary>
    public double Slowest { get; private set; }

    /// <param name="hands">What the player does before each frame; its cost does not count.</param>
    /// <param name="beginning">What happens in the first frame, and costs a part of it.</param>
    public FrameCost[] Measure(int frames, Action hands, Action? beginning = null)
    {
        var costs = new FrameCost[frames];
        for (var i = 0; i < frames; i++)
        {
            hands();
            costs[i] = Measure(i > 0 || beginning == null ? Step : () =>
            {
                beginning();
                Step();
            });
        }
        return costs;
    }

    /// <summary>Moves a list up to its top. Its new rows are built as it moves, so that counts.</summary>
    public FrameCost[] MeasureScrolling(ScrollPane pane, float unitsPerFrame)
    {
        var costs = new List<FrameCost>();
        var scroll = () =>
        {
            pane.Position -= new Vector2(0, unitsPerFrame);
            Step();
        };
        while (pane.Position.Y > 0) costs.Add(Measure(scroll));
        return [.. costs];
    }

    FrameCost Measure(Action frame)
    {
        var (before, began) = (GC.GetTotalAllocatedBytes(precise: true), Stopwatch.GetTimestamp());
        frame();
        var time = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        Slowest = Math.Max(Slowest, time);
        return new(time, GC.GetTotalAllocatedBytes(precise: true) - before);
    }

    protected override void Step()
    {
        base.Step();
        _screen.Draw(_scene, Game.View.Scale, Game.Frame);
    }

    protected override void Dispose(bool disposing)
    {
        _screen.Dispose();
        base.Dispose(disposing);
    }
}
