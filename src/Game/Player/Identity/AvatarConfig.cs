namespace Torvik.Quenbar.Player.Identity;

/// <summary>A portrait that stands for the player.</summary>
public sealed class AvatarEntry : ItemEntry
{
    /// <summary>-1 withholds the avatar.</summary>
    public int Flag;

    public bool IsAnimated;

    public override string IconUrl => $"ui://AvatarPackage/Avatar_{Id}";

    public override void OnRewarded(int amount, string reason, object? param) => GameSave.Current.Get<AvatarProfile>().AddAvatar(Id);

    public override string? RewardName => StringUtils.GetLocalizedString("SETTING_AVATAR_UNLOCK");

    public override string GetTypeText() => TypeTextId;
}

public sealed class AvatarConfig : DataCollection<AvatarEntry>
{
    public List<AvatarEntry> QueryValidEntries() => Entries.FindAll(avatar => avatar.Flag != -1);
}

/// <summary>The border around an avatar.</summary>
public sealed class FrameEntry : ItemEntry
{
    /// <summary>-1 withholds the frame.</summary>
    public int Flag;

    public override string IconUrl => $"ui://FramePackage/Frame_{Id}";

    public override void OnRewarded(int amount, string reason, object? param) => GameSave.Current.Get<FrameProfile>().AddFrame(Id);

    public override string? RewardName => StringUtils.GetLocalizedString("SETTING_AVATAR_FRAME_UNLOCK");

    public override string GetTypeText() => TypeTextId;
}

public sealed class FrameConfig : DataCollection<FrameEntry>
{
    public List<FrameEntry> QueryValidEntries() => Entries.FindAll(frame => frame.Flag != -1);

    /// <summary>The corner radius of the avatar inside a frame; all frames have the same.</summary>
    public float GetRoundedCorners(int frameId) => 45;
}
