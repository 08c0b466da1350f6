/*
 * Carries one patch run through its steps, each of which names its successor by calling
 * ChangeState. A full run asks for the version, takes the manifest and creates a downloader; a run
 * without a version check starts at the downloader. If nothing lacks, it clears the cache and
 * ends; otherwise it downloads and ends. Steps are new objects each time and share data only
 * through Machine and PatchManager.
 */
namespace Torvik.Quenbar.Assets;

/// <summary>One run of the patch manager: it goes from step to step until <see cref="FsmPatchDone"/>.</summary>
public sealed class PatchMachine(IReadOnlyList<string> keys)
{
    public IReadOnlyList<string> Keys => keys;

    /// <summary>
    /// Null until the first step is entered, which PatchManager.IsRunning already counts as
    /// running.
    /// </summary>
    public PatchStep? Current { get; private set; }

    public bool HasFailed { get; private set; }

    /// <summary>A step that fails in any way ends the run: somebody may be waiting for its end.</summary>
    public void ChangeState<T>() where T : PatchStep, new() => Work.Start(async () =>
    {
        // Set before OnEnter, so whatever the step triggers already sees it as the current one.
        Current = new T { Machine = this };
        try { await Current.OnEnter(); }
        catch (Exception error)
        {
            if (error is DownloadException) Log.Warning(error.Message);
            else Log.Error(error);
            // If the last step itself throws, for instance through a listener, failing again would
            // enter it again and could repeat without end.
            if (Current is not FsmPatchDone) Fail();
        }
    }, nameof(PatchManager));

    public void Fail()
    {
        // Must come before the change of state, because FsmPatchDone reads it to report the
        // result. It is not reset; each run has its own machine.
        HasFailed = true;
        ChangeState<FsmPatchDone>();
    }
}

public abstract class PatchStep
{
    public PatchMachine Machine { get; init; } = null!;

    protected static PatchManager Manager => PatchManager.Instance;

    protected static ContentPackage Package => ContentPackage.Current!;

    public abstract Task OnEnter();

    protected void Tell(string tips) => PatchEventDefine.PatchStatesChange.SendEventMessage(this, tips);
}

public sealed class FsmUpdateVersion : PatchStep
{
    public override async Task OnEnter()
    {
        Tell("获取最新的资源版本 !");
        await Clock.Game.Delay(0.5);
        // Kept in the manager because the next step is another object and needs it to ask for the
        // manifest.
        Manager.PackageVersion = await Package.RequestVersion();
        Machine.ChangeState<FsmUpdateManifest>();
    }
}

public sealed class FsmUpdateManifest : PatchStep
{
    public override async Task OnEnter()
    {
        Tell("更新资源清单！");
        await Clock.Game.Delay(0.2);
        // Has to precede the downloader: from here on ContentPackage judges the necessary files by
        // the newer manifest, if there is one.
        await Package.UpdateManifest(Manager.PackageVersion);
        PatchEventDefine.CreateDownloader.SendEventMessage(Machine.Keys);
        Machine.ChangeState<FsmCreateDownloader>();
    }
}

public sealed class FsmCreateDownloader : PatchStep
{
    public override async Task OnEnter()
    {
        if (!Manager.IsAssetLack(Machine.Keys))
        {
            Machine.ChangeState<FsmDownloadOver>();
            return;
        }
        await Clock.Game.Delay(0.2);
        // Stored in the manager, where FsmDownloadFiles picks it up and the download window reads
        // its progress.
        var downloader = Manager.DownLoader = new(Machine.Keys);
        if (downloader.TotalDownloadCount == 0)
        {
            Log.Info("Not found any download files !");
            await downloader.Download();
            Machine.ChangeState<FsmDownloadOver>();
        }
        else
        {
            Log.Info($"Found total {downloader.TotalDownloadCount} files that need download ！");
            // The step names no successor here. PatchManager listens for this message and enters
            // FsmDownloadFiles; without that listener the run would stand still and count as
            // running.
            PatchEventDefine.BeganDownloadWebFiles.SendEventMessage();
        }
        Tell("创建补丁下载器！");
    }
}

public sealed class FsmDownloadFiles : PatchStep
{
    public override async Task OnEnter()
    {
        Tell("开始下载补丁文件！");
        // Held locally because PatchManager sets its own reference to null when a file fails,
        // while Error is still read below.
        var downloader = Manager.DownLoader!;
        downloader.FileFailed += PatchEventDefine.WebFileDownloadFailed.SendEventMessage;
        downloader.Progressed += PatchEventDefine.DownloadProgressUpdate.SendEventMessage;
        if (await downloader.Download())
        {
            // Goes straight to the end, past FsmClearCache.
            Machine.ChangeState<FsmPatchDone>();
            return;
        }
        Log.Error("Download failed: " + downloader.Error);
        Machine.Fail();
    }
}

public sealed class FsmDownloadOver : PatchStep
{
    public override Task OnEnter()
    {
        Machine.ChangeState<FsmClearCache>();
        return Task.CompletedTask;
    }
}

public sealed class FsmClearCache : PatchStep
{
    public override Task OnEnter()
    {
        Tell("清理未使用的缓存文件！");
        Package.ClearUnusedCacheFiles();
        Machine.ChangeState<FsmPatchDone>();
        return Task.CompletedTask;
    }
}

public sealed class FsmPatchDone : PatchStep
{
    public override Task OnEnter()
    {
        // IsRunning is already false when listeners hear this, so they may begin another run. The
        // message carries true for success.
        PatchEventDefine.PatchDone.SendEventMessage(!Machine.HasFailed);
        return Task.CompletedTask;
    }
}
