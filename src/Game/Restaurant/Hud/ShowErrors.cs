namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>A flight or effect that fails ends alone: the others and the level go on.</summary>
static class ShowErrors
{
    public static void Report(string what, Exception error) => Mistakes.Report($"------------ Catch {what} Error {error} ------------");

    /// <summary>A show that ends because its owner is gone has not failed.</summary>
    public static async Task Catch(string what, Func<Task> show)
    {
        try { await show(); }
        catch (Exception error) when (error is not OperationCanceledException) { Report(what, error); }
    }
}
