namespace Torvik.Quenbar.Player.Unlock;

/// <param name="SourcePos">Where on the stage the item flies in from; unset, it grows in the middle.</param>
public sealed record UnlockDisplayData(int EntryId, Vector2 SourcePos)
{
    public UnlockDisplayData(int entryId) : this(entryId, SharedConsts.DefaultVector2) { }

    public UnlockDisplayData(int entryId, UIObject sourceObj) : this(entryId, sourceObj.CentreInRoot) { }
}

public sealed class UnlockWindowData
{
    public int UnlockEntryId;
    public Vector2 SourcePos = SharedConsts.DefaultVector2;

    /// <summary>Only cards and boosters have a Go button.</summary>
    public bool IsCanShowUnlockGoButton;

    public Action? GoCallBack;

    /// <summary>Runs after either button.</summary>
    public Action? CloseCallBack;
}
