namespace Torvik.Quenbar.Player.Identity;

/// <summary>The names that are offered to players of one language.</summary>
public sealed class RandomNameEntry : DataEntry
{
    public string Language = "";

    public string[] Names = [];
}

public sealed class RandomNameConfig : DataCollection<RandomNameEntry>
{
    /// <summary>No id begins like this, so a lookup by id never comes here.</summary>
    public override string IdPrefix => nameof(RandomNameConfig);

    /// <summary>Names are English in every language.</summary>
    public RandomNameEntry? QueryRandomNameEntry() => Entries.Find(entry => entry.Language == "English");

    /// <summary>Empty when the table has no names.</summary>
    public string QueryRandomName() =>
        QueryRandomNameEntry()?.Names is { Length: > 0 } names ? names[Game.Current.Random.Next(names.Length)] : "";
}
