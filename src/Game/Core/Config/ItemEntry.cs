using System.Globalization;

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

    /// <summary>The description with what the item does in its places {0} and {1}.</summary>
    protected string DescribeWith(params IReadOnlyList<float> values)
    {
        if (StringUtils.GetLocalizedString(DescriptionId) is not { } text) return "";
        var places = !text.Contains("{0}", StringComparison.Ordinal) ? 0 : text.Contains("{1}", StringComparison.Ordinal) ? 2 : 1;
        return places == 0 || values.Count < places
            ? text
            : string.Format(CultureInfo.InvariantCulture, text, [.. values.Take(places).Cast<object>()]);
    }
}
