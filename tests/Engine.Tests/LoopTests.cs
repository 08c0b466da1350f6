/*
 * Checks what drives a game between frames: clocks and the waits on them, work bound to an owner,
 * messages, services and the current game. Tests start work or listeners, move time on with Run or
 * Step, and look at the lists or flags these have changed.
 */
namespace Torvik.Quenbar.Engine.Tests;

public class LoopTests
{
    sealed class Owner : IOwner
    {
        public bool IsAlive { get; set; } = true;
    }

    [Fact]
    public void Each_clock_stands_still_for_its_own_reason()
    {
        using var game = new Game();
        var resumed = new List<string>();
        async Task Wait(Clock clock, string name) { await clock.Delay(1); resumed.Add(name); }
        Work.Start(() => Wait(Clock.Game, "game"));
        Work.Start(() => Wait(Clock.Level, "level"));
        Work.Start(() => Wait(Clock.Real, "real"));

        // Stops the game's time but not Clock.Real. Clock.Level waits for a second reason: it
        // stands until IsRunning is set, even when the scale is 1 again.
        game.TimeScale = 0;
        game.Run(1.1);
        Assert.Equal(["real"], resumed);

        game.TimeScale = 1;
        game.Run(1.1);
        Assert.Equal(["real", "game"], resumed);

        Clock.Level.IsRunning = true;
        // The level's wait starts to count only here, so 0.9 is too short and 0.2 more ends it.
        game.Run(0.9);
        Assert.Equal(2, resumed.Count);
        game.Run(0.2);
        Assert.Equal(["real", "game", "level"], resumed);
    }

    [Fact]
    public void A_wait_ends_with_its_owner_and_its_clean_up_runs()
    {
        using var game = new Game();
        var owner = new Owner();
        var cleaned = false;
        Work.Start(async () =>
        {
            try { await Clock.Game.Delay(100, owner); }
            finally { cleaned = true; }
        });
        game.Run(1);
        Assert.False(cleaned);
        // The wait of 100 is far from over; the next step finds the owner gone and ends it, which
        // runs the finally block.
        owner.IsAlive = false;
        game.Step();
        Assert.True(cleaned);
    }

    [Fact]
    public void A_failing_handler_is_logged_and_the_others_still_hear_the_message()
    {
        var log = new MemoryLog();
        using var game = new Game(new() { Log = log });
        var heard = new List<int>();
        var group = new EventGroup();
        group.Listen<Rung>(_ => heard.Add(1));
        group.Listen<Rung>(_ => throw new InvalidOperationException("broken bell"));
        group.Listen<Rung>(_ => heard.Add(3));
        Events.Send(new Rung());
        // The listener added last hears first, so 3 comes before 1, with the failing one between
        // them.
        Assert.Equal([3, 1], heard);
        Assert.Contains(log.Lines, line => line.Text.Contains("broken bell"));
        group.RemoveAllListener();
        Events.Send(new Rung());
        Assert.Equal(2, heard.Count);
    }

    sealed class Rung : IEventMessage;

    [Fact]
    public void Two_games_share_nothing()
    {
        using var one = new Game();
        one.Get<World>().Load("Kitchen");
        using (var other = new Game())
        {
            Assert.Empty(other.World.Scenes);
            Assert.Same(other, Game.Current);
        }
        // The second game became the current one when it was made, so the first must be entered
        // again.
        one.Enter();
        Assert.Single(Game.Current.World.Scenes);
    }

    sealed class SlowService
    {
        public static int Made;

        public SlowService()
        {
            Interlocked.Increment(ref Made);
            // Keeps the constructor busy, so that the other threads ask while the service is still
            // being made.
            Thread.SpinWait(1_000_000);
        }
    }

    [Fact]
    public void A_service_is_made_once_also_when_several_threads_ask_for_it_first()
    {
        using var game = new Game();
        Parallel.For(0, 8, _ => game.Get<SlowService>());
        Assert.Equal(1, SlowService.Made);
    }
}
