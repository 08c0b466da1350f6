namespace Torvik.Quenbar.Common.Utilities;

/// <summary>Waits in frames and in seconds of game time. What is called back here cannot be stopped any more.</summary>
public static class DelayUtils
{
    public static Task CreateDelayTask(float sec) => Clock.Game.Delay(sec).AsTask();

    public static void DelayFrameCall(int frames, Action? action) => DelayFrameCall(frames, null, action);

    /// <param name="update">Called after each frame.</param>
    public static void DelayFrameCall(int frames, Action? update, Action? action) => Work.Start(async () =>
    {
        for (var i = 0; i < frames; i++)
        {
            await Clock.Real.NextFrame();
            update?.Invoke();
        }
        action?.Invoke();
    }, nameof(DelayUtils));

    /// <summary>Waits the whole seconds of the time; a fraction is dropped.</summary>
    public static void DelaySecondCall(float time, Action? action) => Work.Start(async () =>
    {
        await Clock.Game.Delay(MathF.Floor(time));
        action?.Invoke();
    }, nameof(DelayUtils));

    /// <param name="update">Called after each second, also after one that was begun.</param>
    public static void DelaySecondCall(float time, Action? update, Action? action) => Work.Start(async () =>
    {
        for (var left = time < 1 ? 0 : time; left > 0; left--)
        {
            await Clock.Game.Delay(1);
            update?.Invoke();
        }
        action?.Invoke();
    }, nameof(DelayUtils));
}
