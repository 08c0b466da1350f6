using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.GameSetting.Model;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Server;

/// <summary>
/// Keeps the save and its copy on the server alike. A save is uploaded only over a copy that it descends from; about any other
/// the player is asked, and whichever save is given up stays in the data folder under a dated name.
/// </summary>
public sealed class SaveFileSynchronizer : Singleton<SaveFileSynchronizer>
{
    public const string SaveFileName = "Save";

    /// <summary>Seconds between two uploads that are not forced.</summary>
    public const int SynchronizeInterval = 900;

    const string Tag = "[SaveFileSynchronizer]";

    /// <summary>A copy from an earlier version never stands in the way.</summary>
    static readonly Version OldestCompared = new(0, 3, 6);

    DateTime _lastSynchronizeTime = DateTime.MinValue;
    bool _isBusy;

    /// <summary>The server has a copy that the save does not descend from, and the player has to choose.</summary>
    public bool NeedToShowProgressWindow { get; set; }

    static GameSave Save => GameSave.Current;

    static bool IsInStartScene => SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameGameStart;

    /// <summary>Starts a synchronisation; without a network or a login there is nothing to do.</summary>
    /// <param name="isForceUpload">Also when the last upload was only a moment ago.</param>
    public void TryUploadSave(bool isForceUpload)
    {
        if (!UserLogin.Instance.IsBackendLoggedIn || !NetworkHelper.CheckConnections()) return;
        var now = Clock.UtcNow.UtcDateTime;
        if (isForceUpload || (now - _lastSynchronizeTime).Duration().TotalSeconds >= SynchronizeInterval) Work.Start(TrySynchronize);
        else Log.Info($"{Tag} 上传存档间隔时间过短，取消本次上传，当前时间{now}，上次上传时间 {_lastSynchronizeTime}，最小上传间隔 {SynchronizeInterval}");
    }

    public async Task<bool> TrySynchronize()
    {
        try { return await Synchronize(); }
        catch (Exception error)
        {
            Mistakes.Report($"{Tag} Synchronize出现异常{error}");
            return false;
        }
    }

    /// <summary>Downloads, compares and uploads; true when the save was uploaded.</summary>
    public Task<bool> Synchronize() => InTurn(async () =>
    {
        Log.Info($"{Tag} 开始下载存档");
        Save.PrepareForDownloadServerData();
        NeedToShowProgressWindow = false;   // the copy that it was about has just been forgotten
        var (text, error) = await DownloadFile(SaveFileName);
        if (text == null) return error == BackendFileDownloader.NotFound && await TryUploadSaveFile();
        if (Save.TryLoadServerData(text)) return !CompareSignature() && await TryUploadSaveFile(Save.GetServerSignature());
        // a newer game may be able to read it
        return TryKeep(() => DataSaver.Save("Text", text, Game.Current.Data.DatedName("ServerSave.unreadable")))
            && await TryUploadSaveFile();
    });

    /// <summary>True when the player has to choose.</summary>
    public bool CompareSignature()
    {
        if (Save.GetServer<MetaProfile>()!.GetClientVersion() < OldestCompared) return false;
        var (server, parent) = (Save.GetServerSignature(), Save.Get<MetaProfile>().ParentSignature);
        NeedToShowProgressWindow = server != parent && !OwnCopies.IsAncestor(server, parent);
        Log.Info($"{Tag} 是否需要对比存档 = {NeedToShowProgressWindow}, serverSignature = {server}, parentSignature = {parent}");
        return NeedToShowProgressWindow;
    }

    /// <summary>Replaces the copy on the server without looking at it, behind the busy window.</summary>
    public async Task<bool> UploadToServer()
    {
        try
        {
            OwnCopies.NoteChosen(Save.Get<MetaProfile>().ParentSignature);
            await UIWindowHelper.DisplayBusynessWindow(true);
            var isUploaded = await InTurn(() => TryUploadSaveFile());
            if (isUploaded) PlayerReport.SendAll();
            return isUploaded;
        }
        finally { UISystemEventDefine.CloseBusynessWindow.SendEventMessage(); }
    }

    /// <summary>The player has chosen the local save over the downloaded copy.</summary>
    public async Task<bool> OverwriteWithLocalSave() =>
        TryKeep(() => DataSaver.KeepCacheAs("ServerSave.replaced", GameSave.ServerSaveFileName)) && await UploadToServer();

    /// <summary>Makes the downloaded copy the player's save.</summary>
    public bool OverwriteWithServerSave()
    {
        if (Save.GetServer<MetaProfile>() == null) return false;
        Save.SaveToCache();
        if (!TryKeep(() => DataSaver.KeepCacheAs("Save.replaced")) || !Save.TryOverwriteWithServerCache()) return false;
        Save.Get<MetaProfile>().UpdateClientVersion();
        Save.Get<PlayerProfile>().SetBackendId(LoginUtils.GetBackendId());
        Save.SaveFile();
        OwnCopies.NoteParent(Save.GetServerSignature());
        DataReset();
        PlayerReport.SendAll();
        return true;
    }

    /// <summary>After the save was replaced: whatever has taken its values from the old one takes them anew.</summary>
    public void DataReset()
    {
        SEManager.Instance.Reset();
        BGMManager.Instance.Reset();
        Save.Get<GameSettingProfile>().ResetCurLanguage();
        GuideManager.Instance.ResetData();
    }

    /// <summary>A save that has passed no level gives way to a copy that has, without a question; true when it did.</summary>
    public bool CheckImmediateUseServerData()
    {
        try
        {
            var isUnplayed = Save.Get<RestaurantProfile>().MaxPassLevelId == 0;
            if (!isUnplayed || Save.GetServer<RestaurantProfile>() is not { MaxPassLevelId: not 0 }) return false;
            if (!OverwriteWithServerSave()) return false;
            NeedToShowProgressWindow = false;
            if (!IsInStartScene) SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
            Log.Info($"{Tag} 立即使用了服务器存档");
            return true;
        }
        catch (Exception error)
        {
            Mistakes.Report($"{Tag} CheckImmediateUseServerData Error = {error}");
            return false;
        }
    }

    /// <param name="closeCallback">Called when the player has finished with it.</param>
    /// <param name="isCanImmediateUseServerData">Spares the question where nothing has been played here.</param>
    public async Task OpenProgressReplaceWindow(Action closeCallback, bool isCanImmediateUseServerData = false)
    {
        if (isCanImmediateUseServerData && CheckImmediateUseServerData()) closeCallback();
        else await UISystem.Current.Open<ProgressReplaceWindow, Action>(closeCallback);
    }

    /// <param name="replaced">The signature of the ancestor that the server has now.</param>
    async Task<bool> TryUploadSaveFile(string? replaced = null)
    {
        try
        {
            var isStored = GameSave.StoreCacheFile(true);
            var bytes = GameSave.LoadRawBytesFromCache();
            var signature = GameSave.CalculateSignature(bytes);
            Log.Notice($"{Tag} 开始上传存档文件 signature = {signature}");
            if (isStored) OwnCopies.NoteSent(signature, replaced);
            var uploader = new BackendFileUploader(SaveFileName, bytes);
            await uploader.Upload();
            if (uploader.Error != null)
            {
                Log.Error($"{Tag} 上传存档文件发生异常 Error = {uploader.Error}");
                return false;
            }
            Save.OnSynchronized(signature);
            _lastSynchronizeTime = Clock.UtcNow.UtcDateTime;
            if (GameSave.StoreCacheFile(true)) OwnCopies.NoteParent(signature);
            Log.Notice($"{Tag} 上传存档成功 上传时间 = {_lastSynchronizeTime}, signature = {signature}");
            return true;
        }
        catch (Exception error)
        {
            Mistakes.Report($"{Tag} 上传存档发生异常{error}");
            return false;
        }
    }

    static async Task<(string? Text, string? Error)> DownloadFile(string fileName)
    {
        var downloader = new BackendFileDownloader(fileName);
        await downloader.Download();
        if (downloader.FileString is { } text)
        {
            Log.Info($"{Tag} 开始解析下载数据");
            Log.Info($"{Tag} 下载存档成功 result = {text.Length} characters");
        }
        else Log.Warning($"{Tag} 下载存档失败 error = {downloader.Error}");
        return (downloader.FileString, downloader.Error);
    }

    /// <summary>One at a time: a second would compare a stale download with the first one's upload.</summary>
    async Task<bool> InTurn(Func<Task<bool>> work)
    {
        await Clock.Real.Until(() => !_isBusy);
        _isBusy = true;
        try { return await work(); }
        finally { _isBusy = false; }
    }

    /// <summary>What cannot be kept is not replaced.</summary>
    static bool TryKeep(Action keep)
    {
        try { keep(); }
        catch (Exception error) when (DataFolder.IsDiskError(error))
        {
            Log.Error($"{Tag} {error.Message}");
            return false;
        }
        return true;
    }
}
