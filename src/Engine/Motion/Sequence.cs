/*
 * Plays tweens and calls from a list of steps, each with its start in seconds. The building
 * methods add steps and lengthen Duration; Apply then turns the sequence's progress into seconds
 * and moves each step that has begun. Steps run in the order they were added, not by start time.
 */
namespace Torvik.Quenbar.Engine.Motion;

/// <summary>Tweens, waits and calls one after the other or side by side, played as one.</summary>
public sealed class Sequence() : Tween(0, null)
{
    readonly List<Part> _steps = [];
    /// <summary>
    /// Start of the tween added last; intervals and callbacks leave it alone, so Join looks past
    /// them.
    /// </summary>
    float _last;

    sealed record Part(float At, float Length, Tween? Tween, Action? Call)
    {
        public bool Done { get; set; }
    }

    /// <summary>Plays after everything so far.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Plays together with the step before.</summary>
    public Sequence Join(Tween tween) => Insert(_last, tween);

    public Sequence AppendInterval(float seconds) { Duration += seconds; return this; }

    public Sequence AppendCallback(Action call)
    {
        _steps.Add(new(Duration, 0, null, call));
        return this;
    }

    public Sequence Insert(float at, Tween tween)
    {
        tween.Pause();   // the sequence moves it
        // The length is copied here, so a later change to the tween's duration does not reach the
        // sequence.
        _steps.Add(new(at, tween.Duration, tween, null));
        _last = at;
        Duration = Math.Max(Duration, at + tween.Duration);
        return this;
    }

    internal override void Apply(int loop, float time)
    {
        var now = time * Duration;
        foreach (var step in _steps)
        {
            // Time has gone back to before this step, so its call may run again; the small margin
            // absorbs rounding.
            if (step.At > now + 1e-5f) { step.Done = false; continue; }
            if (step.Done) continue;
            // A step at 0.5 with length 1 is at progress 0.5 when now is 1; one without length is
            // finished at once.
            var progress = step.Length <= 0 ? 1 : Math.Min(1, (now - step.At) / step.Length);
            if (step.Tween is { IsActive: true } tween)
            {
                if (progress < 1) tween.Apply(0, progress);
                else tween.Kill(complete: true);
            }
            if (progress < 1) continue;
            // Set before the call, so that a call that throws is not repeated on the next Apply.
            step.Done = true;
            step.Call?.Invoke();
        }
    }
}
