/*
 * Plays the game at random for a given number of minutes, over many starts on the same files and
 * the same server. Play sets up a rig, a Watchdog, Nerves and Hands for each start, lets
 * PlayUntilCut do deeds until a chosen frame, sometimes asks FindTheWay to prove that the game can
 * still be played, and then drops the game and lets time pass. Hands steps the game and calls back
 * after each frame, which counts it and wakes the watchers. The random choices come from one
 * seeded Random that Hands and Nerves share, so an added or removed draw changes all that follows.
 * What goes wrong ends in Faults.
 */
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Tests.Server;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Wild;

/// <summary>
/// Taps, drags and types wherever and whenever, most of all on what he has not tried yet, and often before all has settled. His
/// server comes and goes, days pass, and his game is killed and started again.
/// </summary>
sealed class WildPlayer(int seed, Career career)
{
    /// <summary>Seconds in which a calm player gets from anywhere to the street and into a level.</summary>
    const double LongestWay = 500;

    /// <summary>
    /// Chosen to strain input and display: nothing, blanks, great length, lone surrogate halves,
    /// joined emoji, right-to-left script, control characters, markup and format signs.
    /// </summary>
    static readonly string[] Texts =
    [
        "", " ", "Mia", "The Hot Pans", "7", "-99999999999", new('W', 600), "\ud83d", "a\udc00b", "👩‍👩‍👧‍👦🍳", "مرحبا بالعالم",
        "厨房の猫", "e\u0301\u0301\u0301", "a\nb\t\0", "&lt;&#x;",
        "\u202eabc\u200b", "<img src='ui://none'/><b>", "[color=#f00]x[/color][", "{0}{1}%s", "'; DROP TABLE teams;--",
    ];

    /// <summary>
    /// Return stands here twice to be drawn twice as often.
    /// </summary>
    static readonly string[] Keys = ["Return", "Return", "Backspace", "Delete", "Left", "Right", "Home", "End", "Up", "Escape", "A", "V"];
    static readonly string[] Troubles = ["cut line", "silence", "lost answer"];
    static readonly NavigationButtonType[] Pages = [.. Enum.GetValues<NavigationButtonType>(), NavigationButtonType.Team];

    readonly Random _random = new(seed);
    /// <summary>
    /// Outlives each start, so the next game finds what the last one had written when it was cut.
    /// </summary>
    readonly WatchedFolder _data = new();
    /// <summary>
    /// Taps by path and not by object, so the counts hold when a window is rebuilt or the game
    /// starts again.
    /// </summary>
    readonly Dictionary<string, int> _tried = [];
    readonly Queue<string> _lastDeeds = new();
    GameRig _rig = null!;
    Hands _hands = null!;
    Nerves _nerves = null!;

    /// <summary>Each once, with what led to it.</summary>
    public Dictionary<string, string> Faults { get; } = [];

    public SortedSet<string> Windows { get; } = [];

    public int Deeds { get; private set; }

    public int Starts { get; private set; }

    /// <summary>
    /// Runs on through all starts; limits such as the cut are frame numbers on this count, not
    /// durations.
    /// </summary>
    public long Frames { get; private set; }

    Game Game => _rig.Game;

    public void Play(double minutes)
    {
        using var server = new SteppedServer(new() { HasCooks = true, Seed = seed });
        // Two players in three are rich.
        var isRich = _random.Next(3) > 0;
        career.Write(_data, server, gold: isRich ? 20000 : 30, diamonds: isRich ? 2000 : 3);
        // The server's clock moves on between two starts, after the rig is disposed: in a third of
        // the cases not at all, otherwise by minutes, hours, just over a day or eight days.
        for (var last = Game.StepsOf(minutes * 60); Frames < last; server.Advance(TimeSpan.FromHours(OneOf(0, 0, 0.1, 3, 25, 24 * 8))))
        {
            using var rig = GameRig.StartOn(_data, server, seed + ++Starts, career.IsGuided());
            // Disposed before the rig, and at each round's end: the folder lives on and would
            // otherwise still call the old watchdog.
            using var watchdog = new Watchdog(rig.Game, _data, Report);
            _rig = rig;
            _nerves = new(_random);
            _hands = new(Game, () =>
            {
                // Counted first, so that a fault reported in this frame carries its number.
                Frames++;
                watchdog.AfterFrame();
                _nerves.AfterFrame();
                if (Hands.Top is { } top) Windows.Add(top.GetType().Name);
            }, _nerves);
            // The factor lies between 0.5 and 1.5, so a drawn 40 means 20 to 60 seconds; the end
            // of the whole play comes first if it is nearer.
            PlayUntilCut(Math.Min(last, Frames + Game.StepsOf(OneOf(3, 40, 150, 300, 400) * (0.5 + _random.NextDouble()))));
            // The last start always has to pass this, the others one time in five.
            if (Frames >= last || _random.Next(5) == 0) FindTheWay();
            // Only a game that is leaving hears that it quits. Any other is dropped without a
            // word, as if killed.
            if (BackButtonResponder.IsLeaving) ApplicationEventsDispatcher.OnApplicationQuit();
            // Taken last, to include mistakes made while quitting.
            foreach (var mistake in rig.TakeMistakes()) Report(mistake);
        }
    }

    void PlayUntilCut(long cut)
    {
        Note("start");
        // Before the scene is loaded, so that the start itself can meet a bad line.
        if (_random.Next(10) == 0) ChangeLine();
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        // Looked at between deeds only, so a long deed runs past the cut.
        while (Frames < cut && !BackButtonResponder.IsLeaving)
        {
            Deeds++;
            if (_nerves.IsStartled) ActAtOnce();
            else Act();
            // Ends early when something startles him, and the next round then acts at once.
            _hands.Linger(_random.NextDouble() * OneOf(0.05, 0.3, 0.6, 1.5));
            if (_random.Next(15) == 0) _rig.Glance();   // what cannot be drawn is an error too
        }
    }

    void FindTheWay()
    {
        Note("calms down");
        // A calm player is never startled, so each Linger in GoOn lasts its full time.
        _nerves.IsCalm = true;
        // A broken line could rightly keep him from a level, and would be reported as a dead end.
        MendLine();
        var hasSeenStreet = false;
        for (var end = Frames + Game.StepsOf(LongestWay); Frames < end; _hands.GoOn(_random))
        {
            // Cooking counts only once the street or the novice level has been seen, so a level
            // that was already running proves nothing by itself.
            hasSeenStreet |= Hands.Top is MainWindow or NoviceLevelWindow;
            if (BackButtonResponder.IsLeaving || (hasSeenStreet && Hands.IsCooking)) return;
        }
        Report($"No way {(hasSeenStreet ? "into a level" : "to the street")} from {Hands.Top?.GetType().Name}");
        _rig.Shot($"stuck-{career}-{seed}");
    }

    /// <summary>And sometimes he then watches what he has done.</summary>
    void ActAtOnce()
    {
        Note("is startled");
        // Clears the count, which would otherwise stay at 0 and cut short every Linger that
        // follows.
        _nerves.Settle();
        switch (_random.Next(6))
        {
            case 0: Fidget(); break;
            case 1 or 2: _hands.Tap(Game.Pointers.HoverPlace); break;   // where something else may be by now
            default: TapSomethingNew(); break;
        }
        if (_random.Next(4) == 0) _hands.Wait(6);
    }

    void Act()
    {
        // With the focus in a text he types three times in four; in a level or a guide he goes on
        // four times in five, for one to six steps.
        if (Game.Stage.Focus != null && _random.Next(4) > 0) Type();
        else if ((Hands.IsCooking || Hands.Top is GuideWindow) && _random.Next(5) > 0) GoOn(_random.Next(6));
        else Fidget();
    }

    void Fidget()
    {
        // The limits add up, and the first arm that fits wins: 10 to 29 drags, so 20 in 300. A
        // roll whose condition fails falls through to a later arm: with neither the street on top
        // nor a level running, 81 to 299 all tap something new. A new arm therefore takes its
        // share from those below it.
        switch (_random.Next(300))
        {
            case < 10: Press("Escape"); break;
            case < 30: Drag(); break;
            case < 36: Scroll(); break;
            case < 50: _hands.Tap(Anywhere(), _random.NextDouble() * 0.6); break;
            case < 52: Game.View.Resize(_random.Next(300, 1400), _random.Next(600, 2400)); break;
            case < 56: LookAway(); break;
            case < 58: ChangeLine(); break;
            case < 66: MendLine(); break;
            case < 67: Sleep(); break;
            case < 73: TapWithTwoFingers(); break;
            case < 76: GoOn(career.IsGuided() ? 30 : 4); break;
            case < 81: Dawdle(); break;
            case < 90 when Hands.Top is MainWindow: _hands.TurnTo(OneOf(Pages)); break;
            case < 95 when Hands.Top is MainWindow: Duel(); break;
            case < 180 when Hands.IsCooking: RunOutOfTime(); break;
            default: TapSomethingNew(); break;
        }
    }

    void GoOn(int steps)
    {
        Note("goes on");
        // Runs one round more than the number says, so 0 is still one step.
        for (var i = 0; i <= steps && !_nerves.IsStartled; i++) _hands.GoOn(_random);
    }

    void Dawdle()
    {
        Note("dawdles");
        _hands.Wait(Hands.IsCooking ? 40 : 6);
    }

    /// <summary>An opponent is found only for somebody who keeps his fingers still.</summary>
    void Duel()
    {
        Note("looks for a duel");
        _hands.TurnTo(NavigationButtonType.Activity).Try("BtnMatchmaking", 0.5).Try("PreparationWindow/BtnPlay", 1);
        // Once the street is covered he waits up to 39 seconds without a touch.
        if (Hands.Top is not MainWindow) _hands.Wait(_random.Next(40));
    }

    /// <summary>Much can happen between a level's last second and its result, and when a lost level goes on.</summary>
    void RunOutOfTime()
    {
        if (GameRig.Level is not { LevelInfo: { IsPveLevel: true, HaveLimitTimer: true }, RemainingTime: > 3 } level) return;
        Note("runs out of time");
        // Adds a negative time: with 50 seconds left it is -47, which leaves 3. The wait of 9 then
        // covers the end and what comes after it.
        level.LevelRuntimeData.AddExtraLimitTimer(3 - level.RemainingTime);
        _hands.Wait(9);
        if (_random.Next(2) == 0) _hands.Try("PropNode/BtnUse", 0.5);
    }

    void TapSomethingNew()
    {
        if (Choose() is not { } place) return;
        _hands.Tap(place);
        if (_random.Next(5) == 0) _hands.Tap(place);   // and again before anything could happen
    }

    void TapWithTwoFingers()
    {
        Note("two fingers");
        // Both are chosen, noted and counted before the check, even if one of them is missing.
        if ((Choose(), Choose()) is not ({ } first, { } second)) return;
        // Finger 1 stays down while Tap, which uses finger 0, steps the game.
        Game.Pointers.PressAt(1, _hands.Pixels(first));
        _hands.Tap(second);
        Game.Pointers.ReleaseAt(1, _hands.Pixels(first));
    }

    /// <summary>The less often something was tried, the more it lures.</summary>
    Vector2? Choose()
    {
        // The lowest product wins. A plain target scores 0.03 to 0.33 when untried and 0.33 to
        // 3.63 after three taps; an untried BtnClose gets 0.3 to 3.3, and BtnDeleteAccount at
        // least 2.5. Whether a tap gets through is tested only after sorting, from the best down
        // to the first that does.
        var chosen = Hands.Targets(Game.Stage)
            .Select(target => (Target: target, Path: target.PathText))
            .OrderBy(one => (_tried.GetValueOrDefault(one.Path) + Dullness(one.Target)) * (0.1 + _random.NextDouble()))
            .FirstOrDefault(one => _hands.Reaches(one.Target));
        if (chosen.Target == null) return null;
        _tried[chosen.Path] = _tried.GetValueOrDefault(chosen.Path) + 1;
        Note(chosen.Path);
        return chosen.Target.CentreInRoot;

        static double Dullness(UIObject target) =>
            target.Name switch { "BtnDeleteAccount" => 25, "BtnClose" or "BtnBack" or "BtnCancel" => 3, _ => 0.3 };
    }

    void Type()
    {
        var text = OneOf(Texts);
        // Notes the index, as the text itself could make the report unreadable.
        Note($"types text {Array.IndexOf(Texts, text)}");
        // Set before the keys, so that a paste brings the same text.
        Game.PasteText = () => text;
        if (_random.Next(8) == 0) Game.Pointers.Compose(text);
        else Game.Pointers.Type(text);
        _hands.Wait(0.05);
        // Draws the text as typed, before the key below can change or send it.
        _rig.Glance();
        Press(OneOf(Keys), OneOf(KeyModifiers.None, KeyModifiers.None, KeyModifiers.Shift, KeyModifiers.Command, KeyModifiers.Word));
    }

    void Press(string key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Note(key);
        Game.Pointers.Key(key, modifiers);
    }

    void Drag()
    {
        Note("drags");
        _hands.Drag(Anywhere(), Anywhere(), _random.NextDouble() * 0.5);
    }

    void Scroll()
    {
        // The pointer moves first, as the wheel turns whatever lies under it.
        Game.Pointers.MoveTo(0, _hands.Pixels(Anywhere()));
        Game.Pointers.Wheel(new(0, _random.Next(-20, 20)));
    }

    void LookAway()
    {
        Note("looks away");
        var isHidden = _random.Next(2) == 0;
        // The touch is cancelled and not released, as when the system takes the screen away in the
        // middle of a tap.
        Game.Pointers.PressAt(0, _hands.Pixels(Anywhere()));
        Game.Pointers.CancelAll();
        ApplicationEventsDispatcher.OnApplicationFocus(false);
        // The pause lies inside the loss of focus and is undone first; half the time only the
        // focus goes.
        if (isHidden) ApplicationEventsDispatcher.OnApplicationPause(true);
        _hands.Wait(_random.NextDouble() * 3);
        if (isHidden) ApplicationEventsDispatcher.OnApplicationPause(false);
        ApplicationEventsDispatcher.OnApplicationFocus(true);
    }

    /// <summary>The computer sleeps, and wakes on another day.</summary>
    void Sleep()
    {
        Note("sleeps");
        _hands.Wait(0.01);
        // A single step in which 16 hours to 29 days of real time go by.
        Game.Step(real: 3600 * OneOf(16, 24, 24 * 7, 24 * 29));
    }

    void ChangeLine()
    {
        var (link, trouble) = (_rig.Link(), OneOf([.. Troubles, "down", "slow"]));
        Note($"line: {trouble}");
        // All three are set each time, so the new trouble replaces the old one. A name that
        // Mishaps does not list leaves Interfere null.
        link.IsDown = trouble == "down";
        link.Delay = trouble == "slow" ? _random.NextDouble() * 4 : 0;
        link.Interfere = Mishaps.All.GetValueOrDefault(trouble);
        if (_random.Next(2) == 0) link.CutConnections();
    }

    void MendLine()
    {
        var link = _rig.Link();
        link.IsDown = false;
        link.Delay = 0;
        link.Interfere = null;
    }

    Vector2 Anywhere() => new Vector2(_random.NextSingle(), _random.NextSingle()) * Game.Stage.Size;

    /// <summary>
    /// Each place has the same chance, so callers repeat a value to favour it; an empty list would
    /// throw.
    /// </summary>
    T OneOf<T>(params T[] choices) => choices[_random.Next(choices.Length)];

    void Note(string deed)
    {
        _lastDeeds.Enqueue($"{Frames}: {deed}");
        // Keeps the last eight, which Report prints as the way to the fault.
        if (_lastDeeds.Count > 8) _lastDeeds.Dequeue();
    }

    /// <summary>
    /// The text is the key, so a repeated fault keeps the story of its first time.
    /// </summary>
    void Report(string fault) =>
        Faults.TryAdd(fault, $"{career} {seed}, frame {Frames}, under {Hands.Top?.Name}, after\n{string.Join('\n', _lastDeeds)}");
}
