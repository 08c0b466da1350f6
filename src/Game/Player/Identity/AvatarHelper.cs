using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Player.Identity;

/// <summary>The pictures of avatars: the game's own, and those of other players, which are fetched once in each run of the game.</summary>
public static class AvatarHelper
{
    public const int FrameBasicID = 6700000;
    public const string DefaultFrameUrl = "ui://FramePackage/Frame_0";

    sealed class Downloads
    {
        public readonly HashSet<string> Running = [];
        public readonly HashSet<string> Complete = [];
    }

    static Downloads State => Game.Current.Get<Downloads>();

    public static string GetLocalStaticAvatarUrl(int avatarId) => $"ui://AvatarPackage/Avatar_{avatarId}";

    public static string GetUnknownAvatarUrl() => "ui://AvatarPackage/Avatar_Unknown";

    public static async Task<SceneObject?> GetLocalAnimatedAvatar(int avatarId)
    {
        var extended = $"Avatar/Extend/Prefabs/{avatarId}.prefab";
        var address = AssetsManager.CheckAssetExist(extended) ? extended : $"Avatar/Prefabs/{avatarId}.prefab";
        var avatar = await AssetsManager.Instance.LoadAndInstanceAsync(address);
        avatar?.GetInChildren<SkeletalAnimator>()?.TryPlaySkeletalClip("idle", isLoop: true);
        return avatar;
    }

    /// <summary>The name of a player's picture among the player's files. Empty for an id that could name anything else.</summary>
    public static string GetAvatarSavePath(string userId) => DownloadUtils.PictureOf(userId) ?? "";

    public static Photo? LoadDownloadAvatar(string userId) =>
        GetAvatarSavePath(userId) is { Length: > 0 } file && Game.Current.Data.Exists(file) ? FileUtils.LoadTexture(file) : null;

    public static bool IsNeedDownloadAvatar(string userId, string filePath) =>
        !State.Running.Contains(userId) && !(State.Complete.Contains(userId) && Game.Current.Data.Exists(filePath));

    /// <param name="downloadCompletionCallBack">Only called when this call has started the download.</param>
    public static async Task CheckDownloadAvatar(string userId, string avatarUrl, Action? downloadCompletionCallBack)
    {
        var file = GetAvatarSavePath(userId);
        if (file.Length == 0 || avatarUrl.Length == 0 || NetworkHelper.CheckNetError(isShowNetOffLineWindow: false)) return;
        if (!IsNeedDownloadAvatar(userId, file)) return;
        Log.Verbose($"开始下载  {userId}  头像 avatarUrl = {avatarUrl}");
        State.Running.Add(userId);
        try { await LoginUtils.DownloadAvatar(userId, avatarUrl); }
        finally { State.Running.Remove(userId); }
        State.Complete.Add(userId);
        downloadCompletionCallBack?.Invoke();
        Log.Verbose($"下载完成  {userId}  头像");
    }
}
