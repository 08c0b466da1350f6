namespace Torvik.Quenbar.Main;

/// <summary>Tells the player what has gone wrong with the save: that it cannot be written, or that it was found damaged.</summary>
public sealed class SaveNotices : SceneComponent
{
    const float ShownFor = 6;
    const float BelowTop = 330;   // under the counters, where no window has a button

    CommonTipsComponent? _warning;

    /// <summary>Once, in the common question window; ends when the player has closed it.</summary>
    public static async Task TellOfRecovery()
    {
        var recovery = GameSave.Current.TakeRecovery();
        if (recovery == SaveRecovery.None) return;
        var closed = new TaskCompletionSource();
        await UISystem.Current.Open<CommonTipsWindow, CommonTipsWindowData>(new()
        {
            Title = StringUtils.GetLocalizedString("SAVE_DAMAGED_TITLE"),
            Tips = StringUtils.GetLocalizedString(recovery == SaveRecovery.BegunAnew ? "SAVE_BEGUN_ANEW" : "SAVE_RESTORED"),
            Picture = CommonTipsWindow.SadHost,
            ShowConfirmButton = true,
            CloseCallback = () => closed.TrySetResult(),
        });
        await closed.Task;
    }

    protected override void OnCreate()
    {
        GameSave.Current.WriteFailed += Warn;
        Listen<UISystemEventDefine.OpenWindow>(_ => TryAgain());
        Listen<SceneEventDefine.SceneSceneEntered>(_ => TryAgain());
    }

    /// <summary>Either the disk has room again, or the warning comes back above the new screen.</summary>
    static void TryAgain()
    {
        if (GameSave.Current.WriteError != null) GameSave.Current.StoreSoon();
    }

    void Warn()
    {
        var isInSight = _warning is { IsDisposed: false };
        _warning?.Dispose();
        _warning = Game.Current.Packages.Create("CommonUIPackage", "TipsComponent") as CommonTipsComponent;
        _warning?.Stay(StringUtils.GetLocalizedString("SAVE_FAILED")!, ShownFor, BelowTop, popsUp: !isInSight);
    }
}
