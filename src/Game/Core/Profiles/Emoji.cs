namespace Torvik.Quenbar.Common.Emoji.Model;

public sealed class EmojiConfig : DataCollection<EmojiEntry>;

/// <summary>A picture that the player may send in a chat or duel.</summary>
public sealed class EmojiEntry : ItemEntry
{
    /// <summary>Stands for an emoji that this version does not know.</summary>
    public const string DefaultIconUrl = "ui://EmojiPackage/icon_13000000";

    public int Flag;

    public override string IconUrl => $"ui://EmojiPackage/icon_{Id}";

    public override string GetTypeText() => "";

    public override void OnRewarded(int amount, string reason, object? param) => GameSave.Current.Get<EmojiProfile>().AddEmoji(Id);
}

public sealed class EmojiProfile : SavedProfile
{
    /// <summary>Every player has these from the start.</summary>
    static IEnumerable<int> Starters => Enumerable.Range(13000001, 12);

    /// <summary>Ids in the order in which the player got them.</summary>
    public List<int> EmojiEntries = [.. Starters];

    /// <summary>Saves from before the chat have none.</summary>
    public override void FixErrorData(Version lastFixErrorDataVersion) => EmojiEntries = [.. EmojiEntries.Union(Starters)];

    public bool HasEmoji(int id) => EmojiEntries.Contains(id);

    public void AddEmoji(int id)
    {
        if (HasEmoji(id)) return;
        EmojiEntries.Add(id);
        SaveToCache();
    }
}
