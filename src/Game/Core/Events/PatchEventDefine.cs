/// <summary>Fetching of content that is missing or out of date.</summary>
public static partial class PatchEventDefine
{
    public sealed record PatchStatesChange(PatchStep StateNode, string Tips) : IEventMessage
    {
        public static void SendEventMessage(PatchStep stateNode, string tips) => Events.Send(new PatchStatesChange(stateNode, tips));
    }

    /// <summary>
    /// The read-only interface stops receivers from changing the keys through it, but the list is
    /// not copied. The sender should leave it unchanged after sending.
    /// </summary>
    public sealed record CreateDownloader(IReadOnlyList<string> DownloadKeys) : IEventMessage
    {
        public static void SendEventMessage(IReadOnlyList<string> downloadKeys) => Events.Send(new CreateDownloader(downloadKeys));
    }

    public sealed record BeganDownloadWebFiles : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new BeganDownloadWebFiles());
    }

    public sealed record DownloadProgressUpdate(int CurrentDownloadCount, long CurrentDownloadSizeBytes, int TotalDownloadCount,
        long TotalDownloadSizeBytes) : IEventMessage
    {
        /// <summary>
        /// Takes the totals before the current values, while the record starts with the current
        /// ones. Calling it with 10, 3, 5000 and 1200 gives 3 of 10 files and 1200 of 5000 bytes.
        /// Swapping the two counts or the two sizes still compiles.
        /// </summary>
        public static void SendEventMessage(int totalDownloadCount, int currentDownloadCount, long totalDownloadSizeBytes,
            long currentDownloadSizeBytes) =>
            Events.Send(
                new DownloadProgressUpdate(currentDownloadCount, currentDownloadSizeBytes, totalDownloadCount, totalDownloadSizeBytes));
    }

    public sealed record WebFileDownloadFailed(string Error, string FileName) : IEventMessage
    {
        /// <summary>
        /// The file name comes first here but second in the record, and both are strings, so a
        /// mix-up goes unnoticed by the compiler.
        /// </summary>
        public static void SendEventMessage(string fileName, string error) => Events.Send(new WebFileDownloadFailed(error, fileName));
    }

    public sealed record PatchDone(bool IsSucceed) : IEventMessage
    {
        public static void SendEventMessage(bool isSucceed) => Events.Send(new PatchDone(isSucceed));
    }
}
