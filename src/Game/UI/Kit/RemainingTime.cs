namespace Torvik.Quenbar.UI;

/// <summary>A text that counts down to a moment by the server's time, and stays at zero.</summary>
public sealed class RemainingTime : Text
{
    int _run;   // a countdown ends when another one begins

    public DateTimeFormat Format { get; set; } = DateTimeFormat.Multilingual;

    /// <summary>Key of a text that has the time in the place of {0}; empty shows the time alone.</summary>
    public string Sentence { get; set; } = "";

    /// <param name="ended">Called once when the time is up, at the earliest in the next frame.</param>
    public void CountTo(DateTime endUtc, Action? ended = null) => Count(() => endUtc - TimeKit.GetServerTimeUtc(), ended);

    /// <summary>The same by any other time, such as the computer's own.</summary>
    public void Count(Func<TimeSpan> left, Action? ended = null)
    {
        var run = ++_run;
        Work.Start(async () =>
        {
            var shown = -1L;
            while (shown != 0)
            {
                var seconds = Math.Max(0, (long)Math.Ceiling(left().TotalSeconds));
                if (seconds != shown) Show(shown = seconds);
                await Clock.Real.NextFrame(this);
                if (run != _run) return;
            }
            ended?.Invoke();
        }, nameof(RemainingTime));
    }

    public void Stop() => _run++;

    void Show(long seconds)
    {
        var time = TimeKit.GetLeftTimeText(seconds, Format);
        Value = Sentence.Length == 0 ? time : StringUtils.GetLocalizedString(Sentence, time) ?? time;
    }

    protected override bool Set(string key, string value)
    {
        switch (key)
        {
            case "format": Format = (DateTimeFormat)ContentValue.Read(typeof(DateTimeFormat), value); break;
            case "sentence": Sentence = value; break;
            default: return base.Set(key, value);
        }
        return true;
    }
}
