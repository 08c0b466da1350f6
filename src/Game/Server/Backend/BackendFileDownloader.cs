using System.Text;

namespace Torvik.Quenbar.Server;

/// <summary>Fetches one of the player's files from the server.</summary>
public sealed class BackendFileDownloader(string fileName)
{
    /// <summary>The error when the server has listed the player's files and this one is not among them; never after a failure.</summary>
    public const string NotFound = "File Not Found!";

    /// <summary>Null after a success; never empty.</summary>
    public string? Error { get; private set; }

    public string? FileString { get; private set; }

    public async Task Download() => Error = await DownloadProcess();

    async Task<string?> DownloadProcess()
    {
        var files = await BackendCalls.GetFiles();
        Log.Info("[登陆] 获取文件信息: " + BackendClient.Instance.Entity.Id);
        if (files == null) return "The list of files did not come";
        // keys travel with a small first letter
        var file = files.FirstOrDefault(listed => listed.Key.Equals(fileName, StringComparison.OrdinalIgnoreCase)).Value;
        if (file == null) return NotFound;
        Log.Info("[登陆] 文件下载地址: " + ServerExchange.Link?.Name);
        var (bytes, error) = await BackendCalls.SimpleGetCall(file.DownloadUrl);
        Log.Info("[登陆] 文件下载结束");
        if (bytes == null) return error;
        if (bytes.Length != file.Size) return $"{bytes.Length} bytes came instead of {file.Size}";
        FileString = Encoding.UTF8.GetString(bytes);
        return null;
    }
}
