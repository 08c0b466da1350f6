using System.Globalization;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Player.Identity;

/// <summary>
/// A player's face with its frame, 306 x 306; scale it to fit. A picture that arrives after the widget has moved on to somebody
/// else, as the rows of a list do, is dropped.
/// </summary>
public sealed class CommonAvatarItem : AbstractUIComponent
{
    const float FaceSize = 306;
    const float FrameSize = 420;
    const int NotAnimated = -1;

    [Child] readonly UIComponent _compAvatar = null!;
    [Child("CompAvatar/LoaderBg")] readonly Loader _loaderBg = null!;
    [Child("CompAvatar/LoaderAvatar")] readonly Loader _loaderAvatar = null!;
    [Child("CompAvatar/GraphAvatar")] readonly Graph _graphAvatar = null!;
    [Child] readonly Loader _loaderFrame = null!;

    int _currentAnimatedAvatarId = NotAnimated;

    /// <summary>Whose picture from the web it shows or waits for.</summary>
    (string UserId, string AvatarUrl)? _wantedPicture;

    public Loader LoaderAvatar => _loaderAvatar;

    static PlayerProfile Self => GameSave.Current.Get<PlayerProfile>();

    public static CommonAvatarItem CreateInstance() => (CommonAvatarItem)Game.Current.Packages.Create("AvatarPackage", "CompCommonAvatar")!;

    /// <param name="avatarUrl">The id of one of the game's avatars, or the web address of a picture.</param>
    public CommonAvatarItem SetAvatar(string userId, string? avatarUrl)
    {
        if (IsSelf(userId)) return SetSelfAvatar();
        if (int.TryParse(avatarUrl, CultureInfo.InvariantCulture, out var avatarId)) return SetAvatar(avatarId);
        SetUnknownAvatar();
        ShowDownloaded(userId);
        if (!string.IsNullOrEmpty(avatarUrl)) CheckDownloadAvatar(userId, avatarUrl);
        return this;
    }

    static bool IsSelf(string userId) => userId == LoginUtils.GetBackendId();

    public CommonAvatarItem SetSelfAvatar() => SetAvatar(Self.AvatarId);

    /// <summary>Another player may have an avatar that this version of the game does not know.</summary>
    public CommonAvatarItem SetAvatar(int avatarId)
    {
        var url = AvatarHelper.GetLocalStaticAvatarUrl(avatarId);
        return Game.Current.Packages.Exists(url) ? SetStaticAvatar(url) : SetUnknownAvatar();
    }

    public CommonAvatarItem SetUnknownAvatar() => SetStaticAvatar(AvatarHelper.GetUnknownAvatarUrl());

    public CommonAvatarItem SetStaticAvatar(string url)
    {
        _wantedPicture = null;
        _loaderAvatar.Url = url;
        _loaderAvatar.Visible = true;
        _graphAvatar.Visible = false;
        return this;
    }

    public CommonAvatarItem SetStaticAvatar(Art texture)
    {
        SetStaticAvatar("");
        _loaderAvatar.Art = texture;
        return this;
    }

    public void CheckDownloadAvatar(string userId, string avatarUrl)
    {
        _wantedPicture = (userId, avatarUrl);
        Start(() => AvatarHelper.CheckDownloadAvatar(userId, avatarUrl, () =>
        {
            if (!IsDisposed && _wantedPicture == (userId, avatarUrl)) ShowDownloaded(userId);
        }));
    }

    void ShowDownloaded(string userId)
    {
        if (AvatarHelper.LoadDownloadAvatar(userId) is { } picture) SetStaticAvatar(picture);
    }

    /// <summary>When two calls overlap the later one wins.</summary>
    public async Task SetAnimatedAvatar(int id)
    {
        _wantedPicture = null;
        _graphAvatar.Visible = true;
        _loaderAvatar.Visible = false;
        if (id == _currentAnimatedAvatarId) return;
        _currentAnimatedAvatarId = id;
        _graphAvatar.Shown?.Dispose();
        if (await AvatarHelper.GetLocalAnimatedAvatar(id) is not { } avatar) return;
        if (id == _currentAnimatedAvatarId) UiToolkitUtils.SetObjectToGraph(avatar, _graphAvatar);
        else avatar.Destroy();
    }

    public CommonAvatarItem SetSelfAvatarFrame(bool hideDefaultFrame = false) => SetAvatarFrame(Self.GetFrameId(), hideDefaultFrame);

    public CommonAvatarItem SetAvatarFrame(string userId, int frameId, bool hideDefaultFrame = false) =>
        IsSelf(userId) ? SetSelfAvatarFrame(hideDefaultFrame) : SetAvatarFrame(frameId, hideDefaultFrame);

    /// <param name="hideDefaultFrame">The owner has a border of its own for players without a special frame.</param>
    public CommonAvatarItem SetAvatarFrame(int id, bool hideDefaultFrame = false)
    {
        var (url, frameId) = GetAvatarFrameUrl(id);
        var isHidden = hideDefaultFrame && frameId == AvatarHelper.FrameBasicID;
        _loaderFrame.Url = isHidden ? "" : url;
        _loaderFrame.Visible = !isHidden;
        _loaderFrame.Size = new(isHidden ? FaceSize : FrameSize);
        return SetMaskRadius(GameConfig.Current.Get<FrameConfig>().GetRoundedCorners(frameId));
    }

    /// <summary>A frame without a picture counts as the default one.</summary>
    public static (string Url, int Id) GetAvatarFrameUrl(int id)
    {
        var url = $"ui://FramePackage/Frame_{FixFrameId(id)}";
        return Game.Current.Packages.Exists(url) ? (url, FixFrameId(id)) : (AvatarHelper.DefaultFrameUrl, AvatarHelper.FrameBasicID);
    }

    /// <summary>Small numbers count from the default frame.</summary>
    public static int FixFrameId(int id) => id >= AvatarHelper.FrameBasicID ? id : id + AvatarHelper.FrameBasicID;

    public CommonAvatarItem SetCustomAvatarFrame(string frameUrl)
    {
        if (!Game.Current.Packages.Exists(frameUrl)) return this;
        _loaderFrame.Url = frameUrl;
        _loaderFrame.Visible = true;
        return this;
    }

    public CommonAvatarItem SetCustomAvatarFrameSize(float width, float height)
    {
        _loaderFrame.SetSize(width, height);
        return this;
    }

    public CommonAvatarItem HideAvatarFrame()
    {
        _loaderFrame.Visible = false;
        return this;
    }

    public CommonAvatarItem SetAvatarBg(string url, bool isShow = true)
    {
        if (isShow) _loaderBg.Url = url;
        _loaderBg.Visible = isShow;
        return this;
    }

    public CommonAvatarItem SetMaskRadius(float radius)
    {
        _compAvatar.ClipRadius = radius;
        return this;
    }

    public CommonAvatarItem SetAvatarDirection(bool isFlipX)
    {
        _compAvatar.Scale = new(isFlipX ? -1 : 1, 1);
        return this;
    }

    /// <summary>Takes the place and the width of a placeholder.</summary>
    public CommonAvatarItem SetParent(Graph target)
    {
        target.Parent!.Insert(this, target.Parent.IndexOf(target) + 1);
        Position = target.Position;
        Rotation = target.Rotation;
        return SetScale(target.Width / Width);
    }

    public CommonAvatarItem SetScale(float scale)
    {
        Scale = new(scale);
        return this;
    }
}
