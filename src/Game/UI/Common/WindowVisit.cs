namespace Torvik.Quenbar.UI;

/// <summary>A window as one step of a longer show.</summary>
public static class WindowVisit
{
    /// <summary>
    /// Opens a window and ends when it has left the stage. Ends as cancelled when it went without reporting its close, as with
    /// a scene switch: the rest of the show must not play in the next scene.
    /// </summary>
    /// <param name="data">Makes the window's data around the call by which it reports its close.</param>
    public static async Task Run(string viewName, Func<Action, object> data)
    {
        var isClosed = false;
        var window = await UISystem.Current.Open(viewName, data(() => isClosed = true));
        await Clock.Real.Until(() => window.View.IsDisposed);
        if (!isClosed) throw new OperationCanceledException($"{viewName} has gone with its scene");
    }
}
