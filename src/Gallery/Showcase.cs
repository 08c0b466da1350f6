using SkiaSharp;

namespace Torvik.Quenbar.Gallery;

/// <summary>
/// Where an exhibit is built, played and pictured. The same lines draw its files, run as a test, and move in a window.
/// </summary>
public class Showcase : IDisposable
{
    const int Moments = 8;
    const float StripScale = 0.45f;
    const double ReadingTime = 0.6;   // seconds

    readonly Screen _screen;   // its threads wait until something is drawn
    readonly string? _folder;
    readonly string _name;
    Vector2 _lastTap;

    /// <param name="folder">Where pictures are saved; without one they are drawn and dropped.</param>
    public Showcase(Game game, string name, string? folder = null)
    {
        Game = game;
        _name = name;
        _folder = folder;
        _screen = new(game.View.PixelWidth, game.View.PixelHeight, threads: folder == null ? 1 : null);   // tests run side by side
    }

    public Game Game { get; }

    public IReadOnlyList<string> Pictures => _pictures;

    readonly List<string> _pictures = [];

    /// <summary>Lets the game go on, as fast as it can unless somebody looks on.</summary>
    public virtual Showcase Run(double seconds)
    {
        for (var left = Game.StepsOf(seconds); left > 0; left--) Step();
        return this;
    }

    protected virtual void Step() => Game.Step();

    /// <summary>Puts an interface component in the middle of the stage, or at a place.</summary>
    public UIComponent Put(string url, Vector2? at = null)
    {
        var component = Game.Packages.Create(url) ?? throw new InvalidOperationException($"There is no '{url}'");
        Game.Stage.Add(component);
        component.Position = at ?? (Game.Stage.Size - component.Size) / 2;
        return component;
    }

    /// <summary>Puts a template of the world at a place in world units.</summary>
    public SceneObject Place(string address, Vector2 at = default)
    {
        var thing = Game.Templates.Create(address) ?? throw new InvalidOperationException($"There is no '{address}'");
        thing.Position = new(at, 0);
        return thing;
    }

    /// <summary>Presses and lifts a finger on something, found by its name or the end of its path.</summary>
    /// <exception cref="InvalidOperationException">It is not there, or something else would take the touch.</exception>
    public Showcase Tap(string name)
    {
        var place = PlaceOf(name);
        if (FindUi(Game.Stage, name) is { } wanted) return Tap(wanted);
        if (Game.Stage.HitTest(place) is { } hit) throw new InvalidOperationException($"A tap on '{name}' goes to {hit.PathText}");
        return TapAt(place);
    }

    /// <summary>The same for one of several that are called alike, such as the rows of a list. A price is read before it is paid.</summary>
    /// <exception cref="InvalidOperationException">It is out of view, or something else would take the touch.</exception>
    public Showcase Tap(UIObject wanted, double held = 0.05)
    {
        if (Upwards(wanted).OfType<Button>().FirstOrDefault() is { IsRead: false, IsShownInTree: true } price)
            this.Until(() => price.IsRead, ReadingTime);
        var place = wanted.CentreInRoot;
        var hit = Game.Stage.HitTest(place);
        if (!Reaches(hit, wanted))
            throw new InvalidOperationException($"A tap on {wanted.PathText} goes to {hit?.PathText ?? "the scene"}");
        return TapAt(place, held);
    }

    /// <summary>A touch rises from what it hits to all that lies above it, and a button takes it for its whole face.</summary>
    static bool Reaches(UIObject? hit, UIObject wanted) =>
        Upwards(hit).Any(one => one == wanted || (one is Button && Upwards(wanted).Contains(one)));

    static IEnumerable<UIObject> Upwards(UIObject? from)
    {
        for (var one = from; one != null; one = one.Parent) yield return one;
    }

    /// <summary>Units of the stage.</summary>
    public Showcase TapAt(Vector2 place, double held = 0.05)
    {
        _lastTap = place;
        var pixels = Vector2.Transform(place, Game.View.ToPixels);
        Game.Pointers.PressAt(0, pixels);
        Run(held);
        Game.Pointers.ReleaseAt(0, pixels);
        Step();
        return this;
    }

    /// <summary>Taps the same place once more, whatever lies there by now.</summary>
    public Showcase TapAgain() => TapAt(_lastTap);

    public Showcase Drag(Vector2 from, Vector2 to, double seconds = 0.3)
    {
        var steps = Math.Max(2, (int)(seconds * 60));
        Game.Pointers.PressAt(0, Vector2.Transform(from, Game.View.ToPixels));
        for (var i = 1; i <= steps; i++)
        {
            Run(1 / 60.0);
            Game.Pointers.MoveTo(0, Vector2.Transform(Vector2.Lerp(from, to, i / (float)steps), Game.View.ToPixels));
        }
        Game.Pointers.ReleaseAt(0, Vector2.Transform(to, Game.View.ToPixels));
        Step();
        return this;
    }

    /// <summary>The middle of something on the stage. With <see cref="TapAt"/> it is tapped whatever covers it.</summary>
    public Vector2 PlaceOf(string name)
    {
        if (FindUi(Game.Stage, name) is { } found) return found.CentreInRoot;
        if (Game.World.FindObject(name) is { } thing) return Camera.ToStage(thing.WorldPosition);
        throw new InvalidOperationException($"There is no '{name}' to tap");
    }

    /// <summary>The last visible object whose path ends so: the one in front.</summary>
    public static UIObject? FindUi(UIComponent parent, string path)
    {
        for (var i = parent.Count - 1; i >= 0; i--)
        {
            if (!parent[i].Visible) continue;
            if (parent[i] is UIComponent component && FindUi(component, path) is { } deeper) return deeper;
            if (("/" + parent[i].PathText).EndsWith("/" + path, StringComparison.Ordinal)) return parent[i];
        }
        return null;
    }

    public virtual Showcase Shot(string step = "")
    {
        if (_folder == null) Glance();
        else Draw();
        Draw();   // what is new rests only from the second picture on
        if (_folder != null) Save(_screen.Save, step);
        return this;
    }

    /// <summary>What cannot be drawn shows itself, but nothing is painted: far cheaper than a shot.</summary>
    public Showcase Glance()
    {
        Game.Step(0.0001f);
        _screen.Rehearse(Game.Draw, Game.View.Scale, Game.Frame);
        return this;
    }

    /// <summary>All is shown; whoever looks on may stay.</summary>
    public virtual void Stay() { }

    /// <summary>Eight moments side by side, to see a movement.</summary>
    /// <param name="area">The part of the stage that moves, in units.</param>
    public virtual Showcase Strip(string step, double seconds, Box? area = null)
    {
        if (_folder == null)
        {
            for (var i = 0; i < Moments; i++) Glance().Run(seconds / Moments);
            return this;
        }
        var part = area ?? new(0, 0, View.Width, Game.View.Height);
        var scale = StripScale * Math.Min(1, 700 / part.Width);
        var (width, height) = ((int)(part.Width * scale), (int)(part.Height * scale));
        using var strip = SKSurface.Create(new SKImageInfo(width * Moments, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        var corner = Vector2.Transform(new(part.Left, part.Top), Game.View.ToPixels);
        var pixels = new SKRect(corner.X, corner.Y, corner.X + part.Width * Game.View.Scale, corner.Y + part.Height * Game.View.Scale);
        for (var i = 0; i < Moments; i++)
        {
            Draw();
            using var image = _screen.Snapshot();
            strip.Canvas.DrawImage(
                image, pixels, new SKRect(i * width, 0, (i + 1) * width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
            Run(seconds / Moments);
        }
        using var whole = strip.Snapshot();
        Save(file => Screen.Save(whole, file), step);
        return this;
    }

    /// <summary>Whether nothing that can be seen moves for a while.</summary>
    public bool StandsStill(double seconds)
    {
        var before = Pixels();
        Run(seconds);
        return before.AsSpan().SequenceEqual(Pixels());
    }

    byte[] Pixels()
    {
        for (var i = 0; i < 5; i++) Draw();   // until everything that rests has sharp edges
        using var image = _screen.Snapshot();
        using var pixels = SKBitmap.FromImage(image);
        return pixels.Bytes;
    }

    void Draw()
    {
        Game.Step(0.0001f);
        _screen.Draw(Game.Draw, Game.View.Scale, Game.Frame);
    }

    void Save(Action<string> save, string step)
    {
        var file = Path.Combine(_folder!, (step.Length == 0 ? _name : $"{_name}-{step}").Replace('/', '-') + ".png");
        save(file);
        _pictures.Add(file);
    }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing) => _screen.Dispose();
}
