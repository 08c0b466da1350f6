namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>
/// Many small pictures that are born, fly and fade. Lengths are world units, angles degrees counter-clockwise from the right.
/// </summary>
public sealed class Particles : SceneRenderer
{
    // A burst is born on one point: at full size its outlines would lie on each other as a dark blot. Waves and trails are not.
    const float GrowsFor = 0.2f, GrowingPart = 1 / 3f;   // seconds, but no longer than this part of a life

    readonly List<Particle> _living = [];
    double _time, _due;
    bool _burstDone;
    Random? _seeded;

    struct Particle
    {
        public Vector2 Place, Speed;
        public float Age, Life, GrownAt, Turn, Spin;
        public int Picture;
        public Color Color;
    }

    /// <summary>Pictures to choose from.</summary>
    public string[] Pictures { get; set; } = [];

    /// <summary>Colours to choose from, painted over the picture.</summary>
    public Color[] Colors { get; set; } = [Color.White];

    /// <summary>Born each second.</summary>
    public float Rate { get; set; }

    /// <summary>Born at once when it starts to play.</summary>
    public int Burst { get; set; }

    /// <summary>So many are born together, at one place, of one kind and evenly to all sides, as fireworks are.</summary>
    public int Cluster { get; set; } = 1;

    /// <summary>How long new ones are born; a looping one begins anew.</summary>
    public float Duration { get; set; } = 1;

    public bool Loops { get; set; }

    public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Shortest and longest life in seconds.</summary>
    public Vector2 Life { get; set; } = new(0.6f, 1);

    public Vector2 Speed { get; set; } = new(1, 2);

    public float Direction { get; set; } = 90;

    /// <summary>How far the direction varies to both sides.</summary>
    public float Spread { get; set; } = 180;

    public Vector2 Gravity { get; set; }

    /// <summary>Part of the speed that is lost each second.</summary>
    public float Drag { get; set; }

    /// <summary>Where they are born, around the object's place.</summary>
    public Vector2 Area { get; set; }

    /// <summary>Size at birth and at the end, in parts of the picture's.</summary>
    public Vector2 Growth { get; set; } = new(1, 1);

    /// <summary>Slowest and fastest turning in degrees a second.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>The part of the life at which fading begins.</summary>
    public float FadeFrom { get; set; } = 0.6f;

    public float SimulationSpeed { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    public int Count => _living.Count;

    Random Dice => _seeded ?? Game.Current.LookRandom;

    /// <summary>Sources with the same seed and settings bear the same particles.</summary>
    public void SetRandomSeed(int seed) => _seeded = new(seed);

    public void Play()
    {
        IsPlaying = true;
        IsPaused = false;
        _time = 0;
        _due = 0;
        _burstDone = false;
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <param name="clear">Those that live vanish too.</param>
    public void Stop(bool clear = false)
    {
        IsPlaying = false;
        if (clear) _living.Clear();
    }

    /// <summary>
    /// Moves all that live. Whoever carries the source along moves them back by its own way, and they stay behind as a trail.
    /// </summary>
    public void Drift(Vector2 way)
    {
        for (var i = 0; i < _living.Count; i++) _living[i] = _living[i] with { Place = _living[i].Place + way };
    }

    protected override void OnEnable()
    {
        if (PlaysAtOnce) Play();
    }

    protected override void OnUpdate()
    {
        var clock = Object.Clock;
        if (IsPaused || !clock.IsRunning) return;
        var delta = clock.Delta * SimulationSpeed;
        for (var i = _living.Count - 1; i >= 0; i--)
        {
            var one = _living[i];
            one.Age += delta;
            if (one.Age >= one.Life) { _living.RemoveAt(i); continue; }
            one.Speed += (Gravity - one.Speed * Drag) * delta;
            one.Place += one.Speed * delta;
            one.Turn += one.Spin * delta;
            _living[i] = one;
        }
        if (IsPlaying) Emit(delta);
    }

    void Emit(float delta)
    {
        _time += delta;
        if (!_burstDone) for (var i = 0; i < Burst; i++) Bear((i + Dice.NextSingle()) / Burst, grows: Burst > 1);
        _burstDone = true;
        for (_due += Rate * delta; _due >= 1; _due--) Bear(Dice.NextSingle());
        if (_time < Duration) return;
        if (Loops) (_time, _burstDone) = (0, false);
        else IsPlaying = false;
    }

    /// <param name="side">0 to 1 from one end of the spread to the other.</param>
    void Bear(float side, bool grows = false)
    {
        if (Pictures.Length == 0) return;
        var first = new Particle
        {
            Place = new((Dice.NextSingle() - 0.5f) * Area.X, (Dice.NextSingle() - 0.5f) * Area.Y),
            Picture = Dice.Next(Pictures.Length),
            Color = Colors[Dice.Next(Colors.Length)],
        };
        for (var i = 0; i < Cluster; i++) Bear(first, Cluster == 1 ? side : (i + 0.3f * Dice.NextSingle()) / Cluster, grows);
    }

    void Bear(Particle one, float side, bool grows)
    {
        float Between(Vector2 range) => range.X + (range.Y - range.X) * Dice.NextSingle();
        var angle = (Direction + Spread * (side * 2 - 1)) * MathF.PI / 180;
        one.Speed = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Between(Speed);
        one.Life = Math.Max(0.05f, Between(Life));
        one.GrownAt = grows ? Math.Min(GrowsFor, one.Life * GrowingPart) : 0;
        one.Turn = Spin == default ? 0 : Dice.NextSingle() * 360;
        one.Spin = Between(Spin);
        _living.Add(one);
    }

    protected internal override void Draw(Painter painter)
    {
        foreach (var one in _living)
        {
            if (Game.Current.Content.Picture(Pictures[one.Picture]) is not { } picture) continue;
            var progress = one.Age / one.Life;
            var alpha = progress <= FadeFrom ? 1 : (1 - progress) / (1 - FadeFrom);
            var scale = Growth.X + (Growth.Y - Growth.X) * progress;
            if (one.Age < one.GrownAt) scale *= one.Age / one.GrownAt;
            painter.DrawMoving(
                picture, new Vector2(one.Place.X, -one.Place.Y) * Camera.WorldUnit, scale, one.Turn,
                one.Color.WithAlpha(one.Color.Alpha * Alpha * alpha));
        }
    }
}
