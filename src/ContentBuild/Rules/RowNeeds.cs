using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>A row that another one names; the id 0 names none.</summary>
readonly record struct Reference(int Id, Type Kind);

/// <summary>
/// Names what the rows of one feature need: other rows, pictures and texts. Every subclass is asked about every row and
/// answers for those that it knows.
/// </summary>
abstract class RowNeeds
{
    protected const string Restaurants = "Assets/Game/Restaurants/";

    public static IReadOnlyList<RowNeeds> All { get; } = Implementations.Of<RowNeeds>();

    public virtual IEnumerable<Reference> References(DataEntry row) => [];

    /// <summary>Addresses at which the screens look for it.</summary>
    public virtual IEnumerable<string> Pictures(DataEntry row) => [];

    /// <summary>Keys; empty ones are passed over.</summary>
    public virtual IEnumerable<string?> Texts(DataEntry row) => [];

    protected static Reference Of<T>(int id) => new(id, typeof(T));

    protected static IEnumerable<Reference> Rewards(IEnumerable<RewardItem> rewards) => rewards.Select(reward => Of<ItemEntry>(reward.Id));
}
