using System.Diagnostics;

namespace Torvik.Quenbar.Gallery.Bench;

/// <summary>
/// Times every window that an exhibit opens: from the start of the frame that asks for it to the end of its first picture.
/// A window that grows out of nothing paints its parts a little later, so the slowest of its next frames is added.
/// </summary>
sealed class WindowMeter : Showcase
{
    const int PoppingFrames = 12;
    const double Frame = 1000 / 60.0;

    /// <summary>No tap opens these: a scene brings them behind the loading screen, and they count as its loading.</summary>
    static readonly string[] OfScenes = ["GameStartWindow", "MainWindow", "LevelMainWindow", "RestaurantPrepareCookingWindow"];

    readonly Screen _screen;
    readonly Dictionary<string, double> _slowest;
    readonly List<Opening> _openings = [];
    readonly EventGroup _events = new();
    long? _stepBegan;
    long _uncounted;

    sealed class Opening(string window, long began)
    {
        public string Window { get; } = window;

        /// <summary>Of the frame that is being counted; 0 when that is the next step.</summary>
        public long Began { get; set; } = began;

        public bool IsShown { get; set; }

        public int FramesShown { get; set; }

        public double UntilFirstPicture { get; set; }

        public double SlowestLater { get; set; }
    }

    /// <param name="slowest">Gets the longest time of each window, in milliseconds.</param>
    public WindowMeter(Game game, Dictionary<string, double> slowest) : base(game, "")
    {
        _screen = new(game.View.PixelWidth, game.View.PixelHeight);
        _slowest = slowest;
        UISystem.Current.Opening += Begin;
        _events.Listen<UISystemEventDefine.OpenWindow>(opened =>
            _openings.FindAll(opening => opening.Window == opened.ViewName).ForEach(opening => opening.IsShown = true));
    }

    public override Showcase Shot(string step = "") => this;

    public override Showcase Strip(string step, double seconds, Box? area = null) => Run(seconds);

    void Begin(string window)
    {
        if (Game.Get<SceneSwitch>().IsRunning || OfScenes.Contains(window)) return;
        var began = _stepBegan ?? Now;
        PaintWhatLiesBelow();
        _openings.Add(new(window, began));
    }

    /// <summary>The game has shown that all along; here it is painted only now, while the watch stands still.</summary>
    void PaintWhatLiesBelow()
    {
        var before = Stopwatch.GetTimestamp();
        _screen.Draw(Game.Draw, Game.View.Scale, Game.Frame);
        _uncounted += Stopwatch.GetTimestamp() - before;
    }

    long Now => Stopwatch.GetTimestamp() - _uncounted;

    protected override void Step()
    {
        var began = Now;
        _stepBegan = began;
        base.Step();
        _stepBegan = null;
        if (_openings.Count == 0) return;
        _screen.Draw(Game.Draw, Game.View.Scale, Game.Frame);
        foreach (var opening in _openings) Count(opening, Stopwatch.GetElapsedTime(opening.Began == 0 ? began : opening.Began, Now));
        _openings.RemoveAll(opening => opening.FramesShown > PoppingFrames || !(opening.IsShown || UISystem.Current.IsOpening));
    }

    void Count(Opening opening, TimeSpan frame)
    {
        var time = frame.TotalMilliseconds;
        opening.Began = 0;
        if (!opening.IsShown)
        {
            opening.UntilFirstPicture += Math.Max(time, Frame);
            return;
        }
        if (opening.FramesShown++ == 0) opening.UntilFirstPicture += time;
        else opening.SlowestLater = Math.Max(opening.SlowestLater, time);
        _slowest[opening.Window] = Math.Max(_slowest.GetValueOrDefault(opening.Window), opening.UntilFirstPicture + opening.SlowestLater);
    }

    protected override void Dispose(bool disposing)
    {
        _events.Dispose();
        _screen.Dispose();
        base.Dispose(disposing);
    }
}
