namespace Torvik.Quenbar.Server;

/// <summary>Asks the server for its time as soon as the computer has woken: the game's clock stood still while that slept.</summary>
static class ClockWatch
{
    // Seconds.
    const float BetweenLooks = 1, BeforeNextTry = 20;

    public static async Task Run()
    {
        while (true)
        {
            await Clock.Real.Delay(BetweenLooks);
            if (TimeKit.HasComputerLeapt() && !await SetClock()) await Clock.Real.Delay(BeforeNextTry);   // the network wakes later
        }
    }

    /// <summary>Without a login the computer's date counts, as at the start.</summary>
    static async Task<bool> SetClock()
    {
        if (BackendClient.Instance.Context != null) return await ServerHttpApiAsync.GetInGameEventsAsync(new()) != null;
        TimeKit.SetServerTimeUtc(Clock.UtcNow.UtcDateTime);
        return true;
    }
}
