/// <summary>
/// Counts who needs the player's fingers to wait: an opening window, an animation, a scene switch. While anybody does,
/// touches reach nothing.
/// </summary>
public static class UITouchController
{
    sealed class State
    {
        public int Count;

        /// <summary>Grows with every reset: a block from before it has nothing left to release.</summary>
        public int Resets;
    }

    static State Current => Game.Current.Get<State>();

    internal static int Resets => Current.Resets;

    public static bool IsEnabled => Current.Count == 0;

    /// <summary>Blocks touches until it is disposed or its owner is gone.</summary>
    public static TouchBlock Block(IOwner? owner = null) => new(owner);

    /// <summary>Needs exactly one <see cref="CancelDisableTouch"/>; a <see cref="Block"/> finds its end by itself.</summary>
    public static void DisableTouch() => EnableTouch(false);

    public static void CancelDisableTouch() => EnableTouch(true);

    public static void EnableTouch(bool enable)
    {
        var before = Current.Count;
        Current.Count = enable ? Math.Max(0, before - 1) : before + 1;
        Log.Verbose($"激活点击 = {enable}, _touchDisableCount = {Current.Count}");
        if (before != Current.Count && (before == 0 || Current.Count == 0)) SetEnable(enable);
    }

    /// <summary>Switches touches on or off at once, whatever was counted.</summary>
    public static void SetEnable(bool enable)
    {
        if (UISystem.Find() is not { UIManager: { } manager }) return;
        if (enable) manager.EnableTouch();
        else manager.DisableTouch();
    }

    /// <summary>Ends all blocks, so that one left over by an interrupted show cannot outlast its scene.</summary>
    public static void Reset()
    {
        Log.Info("[TouchEventsManager] Trigger ResetEvents!!");
        Current.Count = 0;
        Current.Resets++;
        SetEnable(true);
    }

    /// <summary>Puts the touch mask up again if somebody took it away.</summary>
    public static void CheckUIDisableTouch()
    {
        if (!IsEnabled) SetEnable(false);
    }
}
