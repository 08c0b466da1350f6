namespace Torvik.Quenbar.Restaurant.Level;

public static class LevelBackKey
{
    /// <summary>Pauses a running level, and leaves one that cannot pause.</summary>
    public static void OnPressed()
    {
        if (LevelManager.Instance is not { IsRunning: true } level || level.OpenPauseWindow()) return;
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
    }
}
