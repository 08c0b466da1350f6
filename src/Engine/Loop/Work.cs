namespace Torvik.Quenbar.Engine.Loop;

/// <summary>Work that nobody waits for, and work that other cores do.</summary>
public static class Work
{
    /// <summary>Starts work that is not awaited; its error is logged with the feature's tag.</summary>
    public static void Start(Func<Task> work, string tag = "Work") => _ = Guard(work, tag);

    public static void Start(Task work, string tag = "Work") => Start(() => work, tag);

    static async Task Guard(Func<Task> work, string tag)
    {
        try { await work(); }
        catch (OperationCanceledException) { }   // its owner is gone
        catch (Exception error) { Mistakes.Report($"[{tag}] {error}"); }
    }

    /// <summary>Computes on another core and resumes on the game thread; a stepped game computes at once.</summary>
    public static Task<T> Run<T>(Func<T> compute)
    {
        if (Game.Current.ComputesAtOnce)
        {
            try { return Task.FromResult(compute()); }
            catch (Exception error) { return Task.FromException<T>(error); }
        }
        return Task.Run(compute);
    }
}
