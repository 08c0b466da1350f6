using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>Stores one file on the server in three steps. Only one upload runs at a time; a second one fails at once.</summary>
public sealed class BackendFileUploader(string fileName, byte[] fileData)
{
    sealed class UploadLock
    {
        public bool IsTaken;
    }

    /// <summary>Null after a success; never empty.</summary>
    public string? Error { get; private set; }

    public async Task Upload()
    {
        Log.Info("开始上传文件");
        Error = null;
        var uploads = Game.Current.Get<UploadLock>();
        if (uploads.IsTaken)
        {
            Log.Info(Error = "无法上传，文件正在上传中");
            return;
        }
        uploads.IsTaken = true;
        try { Error = await UploadProcess(BackendClient.Instance.Entity); }
        finally { uploads.IsTaken = false; }
    }

    /// <summary>An abort is awaited: a late one would end the next upload.</summary>
    async Task<string?> UploadProcess(EntityKey entity)
    {
        var (begun, refusal) = await BackendCalls.InitiateFileUploads(fileName, entity);
        if (refusal?.Code == (int)ServerErrorCodes.FileOperationPending)
        {
            Log.Error("Entity File Operation Pending");
            await BackendCalls.AbortFileUploads(fileName, entity);
        }
        if (begun?.UploadDetails is not [{ } target, ..]) return refusal?.ErrorMessage ?? "The server named no place for the file";
        if ((await BackendCalls.SimplePutCall(target.UploadUrl, fileData)).Error is { } lost)
        {
            Log.Error("初始化文件上传失败 " + lost);
            await BackendCalls.AbortFileUploads(fileName, entity);
            return lost;
        }
        var (_, error) = await BackendCalls.FinalizeFileUpload(fileName, entity);
        if (error == null) Log.Info("上传文件成功！");
        else Log.Error("结束文件上传失败 " + error.ErrorMessage);
        return error?.ErrorMessage;
    }
}
