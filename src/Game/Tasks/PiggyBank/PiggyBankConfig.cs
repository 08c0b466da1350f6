namespace Torvik.Quenbar.Tasks;

/// <summary>The stages of the piggy bank, rising; four at most. It has no rows.</summary>
public sealed class PiggyBankConfig : DataCollection<DataEntry>
{
    public List<PiggyBankProduct> Products = [];

    public override string IdPrefix => nameof(PiggyBankConfig);
}

public sealed class PiggyBankProduct
{
    public string ProductId = "";

    /// <summary>The diamonds that complete the stage.</summary>
    public int Requirement;
}
