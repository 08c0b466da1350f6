/*
 * Runs tweens and sequences on a game whose time moves only in Run and Step and compares the
 * values and the order of the callbacks. Waits are chosen a little before or after a moment, since
 * time goes in frames. A tween needs no call to start it, but the game has to be made before it.
 */
namespace Torvik.Quenbar.Engine.Tests;

public class TweenTests
{
    [Fact]
    public void A_tween_reaches_its_end_exactly_and_tells_in_order()
    {
        using var game = new Game();
        var (value, told) = (0f, new List<string>());
        Tween.Value(0f, 10, 0.5f, now => value = now).SetDelay(0.2f)
            .OnStart(() => told.Add("start")).OnComplete(() => told.Add("complete")).OnKill(() => told.Add("end"));
        // The delay ends at 0.2 s and the tween at 0.7 s; the three looks are at 0.18, 0.48 and
        // 0.78 s.
        game.Run(0.18);
        Assert.Empty(told);
        game.Run(0.3);
        Assert.InRange(value, 5, 9.99f);
        game.Run(0.3);
        Assert.Equal(10, value);
        Assert.Equal(["start", "complete", "end"], told);
    }

    [Fact]
    public void Clean_up_runs_however_a_tween_ends()
    {
        using var game = new Game();
        var target = new SceneObject();
        var ended = 0;
        Tween Make() => Tween.Value(0f, 1, 5, _ => { }).SetTarget(target).OnKill(() => ended++);
        // Three ways to end: by its own Kill, by the target it belongs to, and by the target's
        // destruction. Each must run OnKill once, and the last also cancels the awaited task.
        Make().Kill();
        Make();
        game.Tweens.Kill(target);
        var awaited = Make().AsTask();
        game.Step();
        target.Destroy();
        game.Step();
        Assert.Equal(3, ended);
        Assert.True(awaited.IsCanceled);
        Assert.Equal(0, game.Tweens.Count);
    }

    [Theory]
    [InlineData(LoopType.Restart, 1.25, 0.25)]
    [InlineData(LoopType.BackAndForth, 1.25, 0.75)]
    [InlineData(LoopType.Incremental, 1.25, 1.25)]
    public void Loops_go_on_as_their_kind_says(LoopType type, double seconds, double expected)
    {
        using var game = new Game();
        var value = 0f;
        Tween.Value(0f, 1, 1, now => value = now).SetEase(Ease.Linear).SetLoops(-1, type);
        // A quarter into the second round: Restart is at 0.25 again, BackAndForth on its way back
        // at 0.75, Incremental goes on to 1.25.
        game.Run(seconds);
        Assert.Equal(expected, value, 0.02);
    }

    [Fact]
    public void A_sequence_plays_its_steps_in_their_order()
    {
        using var game = new Game();
        var told = new List<string>();
        var (first, second) = (0f, 0f);
        // Join runs beside the step before it, and the callback waits for the longer of the two.
        // It must see 1 exactly, so the last value is set before the next step begins.
        new Sequence().Append(Tween.Value(0f, 1, 0.5f, now => first = now)).Join(Tween.Value(0f, 2, 0.2f, now => second = now))
            .AppendCallback(() => told.Add($"{first}")).AppendInterval(0.5f).AppendCallback(() => told.Add("late"));
        game.Run(0.3);
        Assert.Equal(2, second);
        game.Run(0.3);
        Assert.Equal(["1"], told);
        game.Run(0.5);
        Assert.Equal(["1", "late"], told);
    }

    [Fact]
    public void Every_ease_begins_at_nothing_and_ends_at_the_whole()
    {
        // Goes through the enum itself, so that an ease added later is tested as well.
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.At(0), 0.002f);
            Assert.Equal(1, ease.At(1), 0.002f);
        }
    }
}
