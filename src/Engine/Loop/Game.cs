namespace Torvik.Quenbar.Engine.Loop;

/// <summary>
/// One running game with all that belongs to it. Static doors (clocks, events, singletons) lead to the game
/// of the code that asks, so two games never share anything.
/// </summary>
public sealed class Game : IDisposable
{
    static readonly AsyncLocal<Game?> Running = new();
    static readonly DateTimeOffset SteppedDay = new(2026, 6, 1, 9, 0, 0, TimeSpan.Zero);

    readonly GameLoop _loop = new();
    readonly Lock _making = new();
    readonly HashSet<string> _loggedOnce = [];
    volatile Dictionary<Type, object> _services = [];   // replaced, never changed: other threads read it too
    readonly SynchronizationContext? _outer = SynchronizationContext.Current;
    readonly Game? _before = Running.Value;
    int _viewVersion;

    public Game(GameOptions? options = null)
    {
        Options = options ?? new();
        LogSink = Options.Log ?? new MemoryLog();
        Running.Value = this;
        SynchronizationContext.SetSynchronizationContext(_loop);
        Random = new(Options.Seed);
        Data = Options.Data ?? (Options.DataFolder is { } folder ? new(folder) : DataFolder.Temporary());
        Content = Options.Content ?? new(Options.ContentFolder ?? ContentStore.FindFolder());
        View = new(Options.Screen.Width, Options.Screen.Height);
        SafeArea = () => new(0, 0, View.PixelWidth, View.PixelHeight);
        Stage.Resize(View);
        _viewVersion = View.Version;
    }

    public static Game Current => Running.Value ?? throw new InvalidOperationException("No game is running here");

    public static bool Exists => Running.Value != null;

    public GameOptions Options { get; }

    public ILogSink LogSink { get; set; }

    public Random Random { get; }

    /// <summary>For looks only, so that a blinking guest never changes the game's rules.</summary>
    public Random LookRandom { get; } = new(7);

    public DataFolder Data { get; }

    public ContentStore Content { get; }

    /// <summary>How the stage lies in the window.</summary>
    public View View { get; }

    public Pointers Pointers => Get<Pointers>();

    public Tweens Tweens => Get<Tweens>();

    public World World => Get<World>();

    public Templates Templates => Get<Templates>();

    /// <summary>The interface's root.</summary>
    public UIRoot Stage => Get<UIRoot>();

    public Mixer Mixer => Get<Mixer>();

    /// <summary>Whoever plays the mixer's sound moves it on too; else each frame does.</summary>
    public bool HasSoundCard { get; set; }

    public Packages Packages => Get<Packages>();

    /// <summary>Turns the key of a text into the player's language.</summary>
    public Func<string, string> Localise { get; set; } = static key => key;

    /// <summary>Puts a text where the player can paste it elsewhere.</summary>
    public Action<string> CopyText { get; set; } = static _ => { };

    /// <summary>Reads what the player has copied, here or elsewhere.</summary>
    public Func<string> PasteText { get; set; } = static () => "";

    /// <summary>Whether the system shows its keyboard on the screen; that comes some frames after a field has taken the focus.</summary>
    public Func<bool> HasScreenKeyboard { get; set; } = static () => false;

    /// <summary>The part of the window, in pixels, that no camera and no rounded corner covers.</summary>
    public Func<Box> SafeArea { get; set; }

    /// <summary>How often it has stepped.</summary>
    public long Frame { get; private set; }

    /// <summary>The speed of game time and all that follows it.</summary>
    public float TimeScale { get => GameClock.Scale; set => GameClock.Scale = value; }

    public DateTimeOffset UtcNow => Options.WallClock?.Invoke() ?? SteppedDay.AddSeconds(RealClock.Now);

    internal ContentTypes Types => Get<ContentTypes>();

    internal ContentFields ContentFields => Get<ContentFields>();

    internal SceneDrawing SceneDrawing => Get<SceneDrawing>();

    internal EventBus Events { get; } = new();

    /// <summary>Whether work for other cores is done on the game's thread instead, as in every test.</summary>
    public bool ComputesAtOnce => Options.Deterministic && !UsesOtherCores;

    /// <summary>For a stepped game that is timed: it reads songs and writes saves in the background, as the real one does.</summary>
    public bool UsesOtherCores { get; set; }

    internal Clock GameClock { get; } = new();

    internal Clock LevelClock { get; } = new() { IsRunning = false };

    internal Clock PausableClock { get; } = new();

    internal Clock FreezableClock => field ??= new() { Above = PausableClock };

    internal Clock RealClock { get; } = new();

    /// <summary>Keeps a text that is logged only once; false if it has come up before. On whatever thread.</summary>
    internal bool TryRemember(string text)
    {
        lock (_loggedOnce) return _loggedOnce.Add(text);
    }

    /// <summary>The one object of a class in this game, made when it is first asked for, on whatever thread.</summary>
    public T Get<T>() where T : class, new()
    {
        if (_services.TryGetValue(typeof(T), out var service)) return (T)service;
        lock (_making)
        {
            if (Find<T>() is { } known) return known;
            var made = new T();
            if (Find<T>() is { } self) return self;   // its constructor has asked for itself
            Set(made);
            return made;
        }
    }

    /// <summary>The one object of a class, or null when nobody has made it yet.</summary>
    public T? Find<T>() where T : class => (T?)_services.GetValueOrDefault(typeof(T));

    /// <summary>Puts an object in the place of its class; null empties the place.</summary>
    public void Set<T>(T? service) where T : class
    {
        lock (_making)
        {
            var services = new Dictionary<Type, object>(_services);
            if (service == null) services.Remove(typeof(T));
            else services[typeof(T)] = service;
            _services = services;
        }
    }

    /// <summary>Advances everything by one frame. Real time may differ from the frame's when the computer stood still.</summary>
    public void Step(float seconds = 1 / 60f, double? real = null)
    {
        Enter();
        Frame++;
        if (_viewVersion != View.Version)
        {
            _viewVersion = View.Version;
            Stage.Resize(View);
        }
        Pointers.Deliver(View, Stage);
        _loop.Drain();
        RealClock.Advance(real ?? seconds);
        GameClock.Advance(seconds);
        LevelClock.Advance(GameClock.Delta);
        PausableClock.Advance(GameClock.Delta);
        FreezableClock.Advance(GameClock.Delta);
        Tweens.Step();
        _loop.Drain();
        World.Update();
        if (!HasSoundCard) Mixer.Advance(real ?? seconds);
        Mixer.Pump();
        _loop.Drain();
        Stage.WatchOffers();
        World.EndFrame();
    }

    /// <summary>Draws the world and the interface before it; changes nothing.</summary>
    public void Draw(Painter painter)
    {
        Enter();
        painter.Rectangle(new(0, 0, View.PixelWidth, View.PixelHeight), Options.Background);
        var stage = View.ToPixels;
        painter.Matrix = stage;
        painter.BeginClip(new(0, 0, View.Width, View.Height));
        try
        {
            SceneDrawing.Draw(World, painter, Camera.WorldToStage * stage);
            painter.Matrix = stage;
            Stage.Draw(painter);
            painter.EndClip();
        }
        catch (Exception error) { Mistakes.Report($"[Drawing] {error}"); }   // half a picture is better than no game
    }

    /// <summary>Steps as fast as the computer can.</summary>
    public void Run(double seconds)
    {
        for (var left = StepsOf(seconds); left > 0; left--) Step();
    }

    public static int StepsOf(double seconds) => (int)Math.Ceiling(seconds * 60 - 1e-6);

    /// <summary>Makes this the game of the calling code and its thread the game's own.</summary>
    public void Enter()
    {
        if (Running.Value != this) Running.Value = this;
        if (SynchronizationContext.Current != _loop) SynchronizationContext.SetSynchronizationContext(_loop);
        _loop.Thread = Environment.CurrentManagedThreadId;
    }

    public void Dispose()
    {
        Enter();   // services end in their own game, whichever ran last
        foreach (var service in _services.Values) (service as IDisposable)?.Dispose();
        Data.Dispose();
        SynchronizationContext.SetSynchronizationContext(_outer);
        Running.Value = _before;
    }
}
