namespace Torvik.Quenbar.Server;

/// <summary>Keeps the save and its copy on the server alike.</summary>
public sealed class SaveFileSynchronizer : Singleton<SaveFileSynchronizer>
{
    /// <summary>Both differ, and the player has to choose one.</summary>
    public bool NeedToShowProgressWindow => false;

    /// <param name="closed">Called when the player has chosen.</param>
    public Task OpenProgressReplaceWindow(Action closed)
    {
        closed();
        return Task.CompletedTask;
    }

    /// <summary>Starts a synchronisation; without a login there is nothing to do.</summary>
    /// <param name="isForceUpload">Also when the last one was only a moment ago.</param>
    public void TryUploadSave(bool isForceUpload)
    {
    }

    /// <summary>Replaces the copy on the server and tells whether that worked; without a server there is no copy to replace.</summary>
    public Task<bool> UploadToServer() => Task.FromResult(true);
}
