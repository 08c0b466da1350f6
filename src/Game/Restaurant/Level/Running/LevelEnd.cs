namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// Opens the windows that follow a level. They are the only way out of a finished kitchen, so one that cannot open leads
/// to the street.
/// </summary>
public static class LevelEnd
{
    public static void Open(string viewName, object? data = null) => Work.Start(() => OpenAsync(viewName, data), viewName);

    public static async Task OpenAsync(string viewName, object? data = null)
    {
        try { await UISystem.Current.Open(viewName, data); }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Mistakes.Report($"[Level] {error}");
            SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
        }
    }
}
