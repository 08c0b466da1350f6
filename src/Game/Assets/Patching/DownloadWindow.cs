/*
 * Shows one of three pages, chosen by what PatchManager and a background DownLoader report.
 * RefreshUI does the work: it polls while a download runs, then closes the window or makes an
 * offer. It is started when the window opens and again after the player has pressed the download
 * button. Between polls, progress messages move the same bar and text.
 */
using System.Globalization;

namespace Torvik.Quenbar.Assets;

public sealed record DownloadWindowData(IReadOnlyList<string> AssetLabels);

/// <summary>Offers the download of some labels and shows how far it is, whoever has started it. Closing it stops nothing.</summary>
public sealed class DownloadWindow : UIWindowView, IClosableWindow
{
    const float RefreshEvery = 0.3f;

    /// <summary>The pages of the controller "State".</summary>
    public enum DownloadState { WaitDownload, Downloading, NoDownload }

    [Child("State")] readonly Controller _stateCtr = null!;
    [Child] readonly ProgressBar _downloadProgressBar = null!;
    [Child] readonly Text _textSize = null!;
    [Child] readonly Text _textOffer = null!;
    [Child] readonly Button _btnDownload = null!;
    [Child("BtnDownload/Text")] readonly Text _textSizeDownloadBtn = null!;
    [Child] readonly Button _btnClose = null!;

    IReadOnlyList<string> _assetLabels = [];

    /// <summary>
    /// Looked up anew at each use, since a background download can end while the window is open.
    /// </summary>
    DownLoader? Background => AssetUpdateHelper.Instance.GetDownLoader(_assetLabels);

    public override Task Initialize<T>(T data)
    {
        // Without data the window stands for all content.
        _assetLabels = DataAs<DownloadWindowData>(data)?.AssetLabels ?? [PatchConfigHelper.AllAssetLabel];
        Listen<PatchEventDefine.DownloadProgressUpdate>(message => ShowProgress(
            message.TotalDownloadCount, message.CurrentDownloadCount, message.TotalDownloadSizeBytes, message.CurrentDownloadSizeBytes));
        _btnDownload.Click.Add(() => Start(StartDownload));
        _btnClose.Click.Add(CloseWindow);
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnClose);
        // Not awaited: it may follow a download for minutes, and Initialize has to return before
        // that.
        Start(RefreshUI);
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();

    /// <summary>
    /// Running is asked first, because files still lack during a download and the second test would
    /// then offer it again.
    /// </summary>
    public DownloadState GetDownloadStatus() =>
        PatchManager.Instance.IsRunning || Background != null ? DownloadState.Downloading
        : PatchManager.Instance.IsAssetLack(_assetLabels) ? DownloadState.WaitDownload
        : DownloadState.NoDownload;

    /// <summary>Follows a running download to its end: then the window closes, or offers what still lacks.</summary>
    async Task RefreshUI()
    {
        var hasWatched = false;
        while (GetDownloadStatus() == DownloadState.Downloading)
        {
            hasWatched = true;
            _stateCtr.Page = nameof(DownloadState.Downloading);
            // The manager has no downloader before FsmCreateDownloader makes one, nor after a file
            // has failed. A new one, never started here, then supplies the totals for the labels.
            if ((Background?.Handle ?? PatchManager.Instance.DownLoader) is { } running) ShowProgress(running);
            else ShowProgress(new ResourceDownloader(_assetLabels));
            await Clock.Game.Delay(RefreshEvery, this);
        }
        var state = GetDownloadStatus();
        // Closes only after a download was watched here. A window opened with nothing lacking
        // stays and shows NoDownload.
        if (state == DownloadState.NoDownload && hasWatched)
        {
            _downloadProgressBar.Value = 1;
            Close();
            return;
        }
        _stateCtr.Page = state.ToString();
        // If a download was watched and this line is reached, files still lack, so it counts as
        // failed. Otherwise it is a first offer.
        _textOffer.Value = StringUtils.GetLocalizedString(hasWatched ? "DOWNLOAD_FAILED" : "DOWNLOAD_OFFER")!;
        _textSizeDownloadBtn.Value = PatchManager.Instance.GetDownloadSizeStrAsync(_assetLabels);
    }

    async Task StartDownload()
    {
        if (DownloadNetwork.Current.CheckNetError()) return;
        // Returns once a run has begun or was declined, not when it ends. The result is not
        // needed, as RefreshUI reads the state itself: it follows the run, or shows the offer
        // again.
        await PatchManager.Instance.UpdateAsset(_assetLabels);
        // The question about mobile data can stay open for long, and this window may have been
        // closed meanwhile.
        if (!IsClose) await RefreshUI();
    }

    void ShowProgress(ResourceDownloader download) => ShowProgress(
        download.TotalDownloadCount, download.CurrentDownloadCount, download.TotalDownloadBytes, download.CurrentDownloadBytes);

    void ShowProgress(int totalCount, int count, long totalBytes, long bytes)
    {
        // A total of zero would otherwise divide 0 by 0. With 5242880 of 20971520 bytes and 3 of
        // 12 files, the bar is at 0.25 and the text reads "3/12 5.0MB/20.0MB", with the decimal
        // sign of the culture.
        _downloadProgressBar.Value = totalBytes == 0 ? 0 : bytes / (double)totalBytes;
        _textSize.Value = string.Format(
            CultureInfo.CurrentCulture, "{0}/{1} {2:f1}MB/{3:f1}MB", count, totalCount, DownLoader.BToMb(bytes),
            DownLoader.BToMb(totalBytes));
    }
}
