namespace Torvik.Quenbar.Common.DataConfiguration;

/// <summary>Something that can be given to the player.</summary>
public interface IRewardable
{
    /// <param name="amount">How many the player gets.</param>
    /// <param name="reason">Where they come from.</param>
    /// <param name="param">What only this kind of reward needs.</param>
    void OnRewarded(int amount, string reason, object? param);
}

/// <summary>A row that names an item the player can own.</summary>
public abstract class ItemEntry : DataEntry, IRewardable
{
    /// <summary>Text key of the description.</summary>
    public string DescriptionId = "";

    /// <summary>Text key of the name.</summary>
    public string TextId = "";

    /// <summary>Text key of the item's kind.</summary>
    public string TypeTextId = "";

    public virtual string IconUrl => $"ui://CommonResIconPackage/icon_{Id}";

    public string? NameText => StringUtils.GetLocalizedString(TextId);

    public virtual string? Describe => StringUtils.GetLocalizedString(DescriptionId);

    /// <summary>-1 for an item that has no levels.</summary>
    public virtual int Level => -1;

    /// <summary>The name under which it is shown as a reward.</summary>
    public virtual string? RewardName => NameText;

    /// <summary>How many the player has; 0 for what is not counted.</summary>
    public virtual int GetOwnCount() => 0;

    public abstract void OnRewarded(int amount, string reason, object? param);

    public abstract string? GetTypeText();
}
