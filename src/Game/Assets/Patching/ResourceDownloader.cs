/*
 * Downloads the entries that the current package lacks for the given labels, and tells listeners
 * how far it has come. The constructor fixes the list and the totals; Download then starts several
 * workers that draw from the one queue until it is empty or Error is set. Fetch tries a file
 * repeatedly, while a loop beside the workers compares the counters with the last report once a
 * frame. An instance serves one run, as the queue is not refilled and IsDone stays true.
 */
namespace Torvik.Quenbar.Assets;

/// <summary>Fetches what lacks of some labels, several files at a time. The first file that fails for good ends it.</summary>
public sealed class ResourceDownloader
{
    readonly Queue<ContentEntry> _waiting;
    (int Count, long Bytes) _reported;

    public ResourceDownloader(IEnumerable<string> labels)
    {
        // Without a current package the queue is empty, both totals are 0, and Download has
        // nothing to fetch.
        _waiting = new(ContentPackage.Current?.Lacking(labels) ?? []);
        TotalDownloadCount = _waiting.Count;
        TotalDownloadBytes = _waiting.Sum(entry => entry.Size);
    }

    /// <summary>Total count, current count, total bytes, current bytes; at most once a frame.</summary>
    public event Action<int, int, long, long>? Progressed;

    /// <summary>The file's name and its size.</summary>
    public event Action<string, long>? FileBegan;

    /// <summary>The file's name and what went wrong.</summary>
    public event Action<string, string>? FileFailed;

    public int TotalDownloadCount { get; }

    public long TotalDownloadBytes { get; }

    public int CurrentDownloadCount { get; private set; }

    /// <summary>
    /// Includes the bytes of files still under way, so it can fall when an attempt fails and the
    /// next begins from nothing.
    /// </summary>
    public long CurrentDownloadBytes { get; private set; }

    public bool IsDone { get; private set; }

    /// <summary>Null unless it has failed.</summary>
    public string? Error { get; private set; }

    /// <returns>Whether all files have come.</returns>
    public async Task<bool> Download()
    {
        Work.Start(ReportEachFrame, nameof(ResourceDownloader));
        try
        {
            await Task.WhenAll(Enumerable.Range(0, PatchConfigHelper.DownloadingMaxNum).Select(_ => FetchOneAfterAnother()));
        }
        finally { IsDone = true; }
        // The loop may have stopped before the last change, so the final numbers are sent here;
        // Report drops them if they are already out.
        Report();
        return Error == null;
    }

    async Task FetchOneAfterAnother()
    {
        // An error keeps the workers from taking another file, but files already under way run on
        // to their own end.
        while (Error == null && _waiting.TryDequeue(out var entry))
        {
            FileBegan?.Invoke(entry.FileName, entry.Size);
            try { await Fetch(ContentPackage.Current!, entry); }
            catch (DownloadException error)
            {
                Error = $"{entry.FileName}: {error.Message}";
                FileFailed?.Invoke(entry.FileName, error.Message);
                return;
            }
            CurrentDownloadCount++;
        }
    }

    async Task Fetch(ContentPackage package, ContentEntry entry)
    {
        var counted = 0L;
        // Counts failed attempts. With FailedTryAgain at 3 there are up to four: the main address
        // once, then the fallback three times. The fourth failure no longer passes the filter and
        // reaches the worker.
        for (var failed = 0; ; failed++)
        {
            var url = failed == 0 ? package.Remote.GetRemoteMainURL(entry.FileName) : package.Remote.GetRemoteFallbackURL(entry.FileName);
            try
            {
                await package.Download(entry, url, PatchConfigHelper.TimeOut, Count);
                Count(entry.Size);
                return;
            }
            catch (DownloadException) when (failed < PatchConfigHelper.FailedTryAgain) { }
        }

        void Count(long bytes)
        {
            // Adds only the difference to what this file has counted so far. For 100 bytes, a
            // first attempt that reaches 60 adds 60, a second that reports 10 takes 50 off, and
            // the closing Count(100) adds 90.
            CurrentDownloadBytes += bytes - counted;
            counted = bytes;
        }
    }

    async Task ReportEachFrame()
    {
        for (; !IsDone; await Clock.Real.NextFrame()) Report();
    }

    void Report()
    {
        if (_reported == (CurrentDownloadCount, CurrentDownloadBytes)) return;
        _reported = (CurrentDownloadCount, CurrentDownloadBytes);
        Progressed?.Invoke(TotalDownloadCount, CurrentDownloadCount, TotalDownloadBytes, CurrentDownloadBytes);
    }
}
