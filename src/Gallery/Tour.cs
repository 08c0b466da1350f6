using Torvik.Quenbar.Desktop;

namespace Torvik.Quenbar.Gallery;

/// <summary>Shows exhibits in a window, one after the other. Keys lead through them; the visitor can touch what is shown.</summary>
/// <param name="data">Folder of the save that the exhibits use; else each begins as a new player.</param>
sealed class Tour(IReadOnlyList<Exhibit> exhibits, string? data) : IDisposable
{
    public const string Keys = """
        Left, Right   another exhibit          Space   stop, go on
        Down          its next step            .       one frame
        R             from its start           - =     slower, faster
        S             save a picture to out/
        """;

    const int Normal = 3;
    const int MostSteps = 8;   // of the game for one frame of the window, when the computer cannot keep up

    static readonly double[] Speeds = [0.1, 0.25, 0.5, 1, 2, 4];

    GameWindow? _window;
    FramePace _pace = null!;
    int _index, _speed = Normal;
    double _due;
    string _step = "";
    bool _isPaused, _wantsStep, _isLeft;

    /// <summary>Everything up to the next step is done at once.</summary>
    public bool IsHurried { get; private set; }

    public bool WantsPicture { get; private set; }

    /// <summary>Returns when the visitor closes the window.</summary>
    public void Run()
    {
        while (_window is not { IsOpen: false })
        {
            _isLeft = false;
            _isPaused = false;
            _step = "";
            var exhibit = exhibits[_index];
            foreach (var fault in exhibit.Show((540, 1170), Enter, data)) Console.Error.WriteLine($"{exhibit.Name}: {fault}");
        }
    }

    Showcase Enter(Game game)
    {
        if (_window == null)
        {
            _window = new(game, "Gallery");
            _window.KeyPressed += Press;
            _window.CloseRequested += _window.Close;
            _pace = new(_window);
        }
        _window.Game = game;
        return new LiveShowcase(game, exhibits[_index].Name, this);
    }

    /// <summary>A named step begins.</summary>
    public void Begin(string step)
    {
        (_step, IsHurried) = (step, false);
        ShowTitle();
    }

    /// <summary>Plays as much as one frame of the window shows.</summary>
    /// <param name="most">Steps of the game that are left to play.</param>
    /// <returns>Steps that were played.</returns>
    public int ShowFrame(Game game, int most)
    {
        _due += _pace.Next() * 60 * Speeds[_speed];
        WantsPicture = false;
        _window!.Listen();
        if (_isLeft || !_window.IsOpen) throw new VisitorLeftException();
        if (_isPaused) _due = _wantsStep ? 1 : 0;
        _wantsStep = false;
        var steps = Math.Min(most, (int)Math.Min(_due, MostSteps));
        _due = Math.Min(_due - steps, 1);
        for (var i = 0; i < steps; i++) game.Step();
        if (!_window.IsHidden) _window.Show();
        return steps;
    }

    void Press(string key)
    {
        switch (key)
        {
            case "Right" or "Left":
                _index = (_index + (key == "Right" ? 1 : exhibits.Count - 1)) % exhibits.Count;
                _isLeft = true;
                break;
            case "R": _isLeft = true; break;
            case "Down": (IsHurried, _isPaused) = (true, false); break;
            case "Space": _isPaused = !_isPaused; break;
            case ".": (_isPaused, _wantsStep) = (true, true); break;
            case "-": _speed = Math.Max(0, _speed - 1); break;
            case "=": _speed = Math.Min(Speeds.Length - 1, _speed + 1); break;
            case "S": WantsPicture = true; break;
        }
        ShowTitle();
    }

    void ShowTitle()
    {
        var speed = _isPaused ? " (stopped)" : _speed == Normal ? "" : $" ({Speeds[_speed]} times as fast)";
        _window!.Title = $"{exhibits[_index].Name}{(_step.Length > 0 ? ": " : "")}{_step}{speed}   {_index + 1} of {exhibits.Count}";
    }

    public void Dispose() => _window?.Dispose();
}
