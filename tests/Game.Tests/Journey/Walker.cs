using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Tests.Journey;

/// <summary>A new player who walks the whole road with nothing but his finger: one folder, one server, many days.</summary>
/// <param name="gamesADay">Levels and duels, won or lost.</param>
sealed class Walker(float secondsPerTap, int gamesADay, int seed = 1) : IDisposable
{
    const int GamesBetweenDuels = 8;
    const int MostGames = 250;
    const int MorningHour = 9;

    /// <summary>The second level is lost on purpose, for the guides that only a loser meets.</summary>
    const int IdleGame = 1;

    readonly MemoryFolder _folder = new();
    readonly SteppedServer _server = new(new() { HasCooks = true });
    Sitting _sitting = null!;
    long _earlierFrames;
    int _games;
    int _day;

    public Ledger Ledger { get; } = new();

    public Diary Diary { get; } = new();

    static RestaurantProfile Progress => GameSave.Current.Get<RestaurantProfile>();

    /// <summary>The last restaurant that is open.</summary>
    static int Region => GameConfig.Current.Get<RestaurantConfig>().Entries.Last(restaurant => restaurant.IsUnlock()).Region;

    static bool HasLevelLeft =>
        !Progress.IsPassedAllLevelOnRegion(Region) || GameSave.Current.Get<SpecialRulesLevelProfile>().IsHaveSpecialRulesLevel();

    bool IsDuelDue => _games % GamesBetweenDuels == 0 && EntryUnlockHelper.IsEntryUnlock(SharedConsts.DuelSystemId);

    ScriptedPlayer Cook => new(secondsPerTap);

    public void PassTutorial()
    {
        Start();
        _sitting.PlayTutorial(Cook);
        ComeBackFrom("tutorial");
    }

    public void PassAllLevels()
    {
        while (HasLevelLeft) Play(() => IsDuelDue ? _sitting.PlayDuel(Cook) : _sitting.PlayLevel(_games == IdleGame ? null : Cook));
    }

    public void DuelUpTo(int trophies)
    {
        while (Ledger[Ledger.Trophies] < trophies) Play(() => _sitting.PlayDuel(Cook));
    }

    /// <summary>He closes the game properly and comes back after these days.</summary>
    public void StayAway(int days) => PassNights(days, time =>
    {
        ApplicationEventsDispatcher.OnApplicationQuit();
        Restart(time);
    });

    public void Dispose()
    {
        _sitting.Dispose();
        _server.Dispose();
    }

    void Play(Func<string> game)
    {
        Assert.True(_games < MostGames, "The road has a dead end");
        RunErrands();
        ComeBackFrom(game());
        if (++_games % gamesADay == 0) EndDay();
    }

    void RunErrands()
    {
        _sitting.TurnTo(Region);
        _sitting.OpenStarBoxes(Region);
        _sitting.TendChests();
        _sitting.VisitTeam(_day);
        if (DailyTasksProfile.Current.GetCanReceivableAmount() > 0) _sitting.LookAtTasks();
        _sitting.BuyUpgrades(Region);
    }

    /// <summary>By turns the game is closed, is killed, and stays open on a computer that sleeps.</summary>
    void EndDay()
    {
        _sitting.BreakPiggyBank();
        switch (_day % 3)
        {
            case 0: StayAway(1); break;
            case 1: PassNights(1, Restart); break;
            default: PassNights(1, time => _sitting.Show.Game.Step(real: time.TotalSeconds)); break;
        }
    }

    void PassNights(int days, Action<TimeSpan> wait)
    {
        var now = _server.GetUtcNow().UtcDateTime;
        var morning = now.Date.AddDays(days).AddHours(MorningHour);
        if (morning >= TimeKit.GetFirstDayOfNextWeek()) Ledger.Pig = 0;   // each week has a piggy bank of its own
        _day += days;
        wait(morning - now);
        _sitting.GoHome();
        _sitting.LookAtTasks();
        _sitting.GoShopping();
    }

    void Restart(TimeSpan after)
    {
        _earlierFrames += _sitting.Show.Game.Frame;
        _sitting.Dispose();
        _server.Advance(after);
        Start();
    }

    void Start() => _sitting = new(_folder, _server, seed + _day, Ledger, Diary);

    void ComeBackFrom(string game)
    {
        var minutes = (_earlierFrames + _sitting.Show.Game.Frame) / 3600;
        Diary.Lines.Add($"day {_day}, minute {minutes}: {game}; "
            + $"{Ledger[Ledger.Trophies]} trophies, {Ledger[Ledger.Gold]} gold, {Ledger[Ledger.Gems]} diamonds");
        _sitting.FetchLeaguePrizes();
    }
}
