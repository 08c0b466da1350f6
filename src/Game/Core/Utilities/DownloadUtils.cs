namespace Torvik.Quenbar.Common.Utilities;

/// <summary>Fetches pictures of other players. What comes is checked before it takes the place of a file.</summary>
public static class DownloadUtils
{
    const int MaxBytes = 4 << 20;

    /// <summary>The way into the web; a test puts its own in the place.</summary>
    public sealed class Web : IDisposable
    {
        public HttpClient Client { get; init; } = new() { Timeout = TimeSpan.FromSeconds(30), MaxResponseContentBufferSize = MaxBytes };

        public void Dispose() => Client.Dispose();
    }

    /// <summary>Stores a picture among the player's files. A failure is logged and leaves an earlier file as it was.</summary>
    /// <param name="fileName">A plain name, without folders.</param>
    /// <returns>What went wrong, or null.</returns>
    public static async Task<string?> DownloadAndSaveFile(string url, string fileName)
    {
        if (!url.StartsWithFast(SharedConsts.HTTPPrefix)) return Fail("no secure address");
        Log.Notice("开始下载文件 " + fileName);
        try
        {
            var bytes = await Game.Current.Get<Web>().Client.GetByteArrayAsync(new Uri(url));
            if (Photo.Decode(bytes) == null) throw new InvalidDataException("no picture");
            Game.Current.Data.Write(fileName, bytes);
            Log.Notice("下载保存文件成功: " + fileName);
            return null;
        }
        catch (Exception error)
            when (error is HttpRequestException or IOException or InvalidDataException or OperationCanceledException or UriFormatException)
        {
            return Fail(error.Message);
        }

        static string Fail(string error)
        {
            Log.Error("下载文件失败 " + error);
            return error;
        }
    }

    public static async Task DownLoadSinglePlayerPic(string avatarUrl, string backendId, Action<string>? callback)
    {
        if (PictureOf(backendId) is not { } file) return;
        if (await DownloadAndSaveFile(avatarUrl, file) is { } error) Log.Error($"{backendId}---{avatarUrl}下载好友头像失败 {error}");
        else callback?.Invoke(backendId);
    }

    /// <summary>The file of a player's picture; null for an id that could name anything else.</summary>
    public static string? PictureOf(string backendId) =>
        backendId.Length is > 0 and <= 64 && backendId.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_')
            ? backendId + SharedConsts.PngSuffix : null;
}

/// <summary>The player's files by their plain names.</summary>
public static class FileUtils
{
    /// <summary>A stored picture, or null.</summary>
    public static Photo? LoadTexture(string name)
    {
        if (Game.Current.Data.Read(name) is { } bytes) return Photo.Decode(bytes);
        Log.Error("不存在文件 " + name);
        return null;
    }

    /// <summary>The same picture for the world, around the place of its object; or null.</summary>
    public static Sprite? LoadSprite(string name) => LoadTexture(name) is { } texture
        ? new() { Art = texture, Size = new Vector2(texture.Box.Width, texture.Box.Height) / Camera.WorldUnit }
        : null;

    public static void DeleteFile(string name)
    {
        if (Game.Current.Data.Exists(name)) Game.Current.Data.Delete(name);
    }

    public static long GetFileSize(string name) => Game.Current.Data.Read(name)?.Length ?? 0;
}
