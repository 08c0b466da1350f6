namespace Torvik.Quenbar.Restaurant.Level;

// What each arriving guest brings: an order, card energy, maybe a special rule.
public sealed partial class LevelInfo
{
    const int MostEnergy = 3;

    Stack<int> _customerEnergy = [];

    /// <summary>The next order of a side. Sides that share their guests draw from one row of orders.</summary>
    public List<int>? GenerateOrder(PlayerType playerType)
    {
        var own = _levelEntry.ServeCustomerState is ServeCustomerState.None or ServeCustomerState.SameScreenAndCustomerStandalone;
        return LevelController.Generate(own ? playerType : PlayerType.Player);
    }

    public int GenerateRandomDish(int orderId) => LevelController.GenerateRandomDish(orderId);

    public List<int>? GenerateOrderByType(int type, int count) => LevelController.GenerateOrderByType(type, count);

    public List<int> GenerateOrderByTypes(IEnumerable<int> types) => LevelController.GenerateOrderByTypes(types);

    public SpecialRulesType GenerateSpecialRulesOrder() =>
        IsSpecialRuleLevel && Game.Current.Random.NextDouble() < SpecialRulesData.SpecialRulesOrderRate
            ? SpecialRulesType
            : SpecialRulesType.None;

    /// <summary>The card energy of one arriving guest, 0 to 3.</summary>
    public int GenerateEnergy()
    {
        if (_levelEntry.DesiredTotalEnergyFactor == 0) return 0;
        return _customerEnergy.TryPop(out var energy) ? energy : Vary(_levelEntry.DesiredTotalEnergyFactor, Game.Current.Random);
    }

    /// <summary>
    /// Energy for every planned guest: it differs from one to the next, while the whole stays near guests times factor.
    /// </summary>
    public static Stack<int> DistributeEnergy(int totalCustomers, float desiredTotalEnergyFactor)
    {
        var (energies, sum, random) = (new Stack<int>(), 0, new Random(Game.Current.Random.Next()));
        for (var left = totalCustomers; left > 0; left--)
        {
            energies.Push(Vary((totalCustomers * desiredTotalEnergyFactor - sum) / left, random));
            sum += energies.Peek();
        }
        return energies;
    }

    static int Vary(float energy, Random random) => Math.Clamp((int)MathF.Round(energy) + random.Next(-1, 2), 0, MostEnergy);
}
