namespace Torvik.Quenbar.Restaurant.Level;

public sealed class CustomerEntry : DataEntry
{
    /// <summary>Above 0 a special guest.</summary>
    public CustomerConfig.CustomerType Type;

    public int ActivateLevel;

    /// <summary>How often the guest comes, against the other special ones.</summary>
    public int Probability;

    public int DeductPoints;

    /// <summary>What the guest says before the order; empty: the order comes at once.</summary>
    public string TalkTextId = "";

    public float WalkSpeed = 1;
}

public sealed class CustomerConfig : DataCollection<CustomerEntry>
{
    public enum CustomerType { Normal, ElegantOldMan, JoggingWoman, HungryMan, DelivererMan, ToothGirl, Violinist, MadScientist }

    public int GetType(int id) => (int?)QueryById(id)?.Type ?? -1;

    public bool IsSpecial(int id) => QueryById(id)!.Type > CustomerType.Normal;

    public string GetTalkTextId(int id) => QueryById(id)!.TalkTextId;

    public int GetActivateLevel(int id) => QueryById(id)?.ActivateLevel ?? -1;

    public int GetProbability(int id) => QueryById(id)?.Probability ?? 0;

    public int GetDeductPoints(int id) => QueryById(id)?.DeductPoints ?? 0;

    public float GetWalkSpeed(int id) => QueryById(id)?.WalkSpeed ?? 1;

    public List<int> GetCustomersByType(int customerType) =>
        [.. Entries.Where(guest => (int)guest.Type == customerType).Select(guest => guest.Id)];
}
