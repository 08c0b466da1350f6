namespace Torvik.Quenbar.Tests;

public static class WindowFailures
{
    sealed class Repair(UIViewEntry entry) : IDisposable
    {
        public void Dispose() => UISystem.Current.UIData.ViewEntries.Add(entry);
    }

    /// <summary>The window cannot open until the result is disposed.</summary>
    public static IDisposable BreakWindow(this GameRig rig, string name)
    {
        rig.Until(() => UISystem.Find() != null);
        var entries = UISystem.Current.UIData.ViewEntries;
        var entry = entries.Single(one => one.ViewClass == name);
        entries.Remove(entry);
        return new Repair(entry);
    }

    /// <summary>Waits for the question that follows a failure, which may come while a scene is on its way.</summary>
    public static Showcase UntilAsked(this GameRig rig) =>
        rig.Until(() => UISystem.Current.GetTopWindow() is CommonTipsWindow && UITouchController.IsEnabled);
}
