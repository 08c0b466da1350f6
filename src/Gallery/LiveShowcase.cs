using System.Diagnostics;
using Torvik.Quenbar.Desktop;

namespace Torvik.Quenbar.Gallery;

/// <summary>An exhibit that plays in the gallery's window and at the visitor's speed. Then it is the visitor's to touch.</summary>
sealed class LiveShowcase : Showcase
{
    const double Look = 0.8;   // seconds for which a step stands still

    readonly Tour _tour;
    readonly SoundCard _sound;

    public LiveShowcase(Game game, string name, Tour tour) : base(game, name, "out")
    {
        (_tour, _sound) = (tour, new SoundCard(game));
        tour.Begin("");
    }

    public override Showcase Run(double seconds)
    {
        for (var left = Game.StepsOf(seconds); left > 0;)
        {
            if (_tour.IsHurried)
            {
                Game.Step();
                left--;
            }
            else left -= ShowFrame(left);
        }
        return this;
    }

    public override Showcase Shot(string step = "")
    {
        _tour.Begin(step);
        for (var begin = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(begin).TotalSeconds < Look && !_tour.IsHurried;) ShowFrame(0);
        return this;
    }

    public override Showcase Strip(string step, double seconds, Box? area = null)
    {
        _tour.Begin(step);
        return Run(seconds);
    }

    /// <summary>Goes on until the visitor leaves.</summary>
    public override void Stay()
    {
        _tour.Begin("");
        while (true) ShowFrame(int.MaxValue);
    }

    int ShowFrame(int most)
    {
        var steps = _tour.ShowFrame(Game, most);
        if (_tour.WantsPicture) base.Shot("moment");
        return steps;
    }

    protected override void Dispose(bool disposing)
    {
        _sound.Dispose();
        base.Dispose(disposing);
    }
}
