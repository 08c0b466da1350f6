/*
 * Changes the level's running totals without checking range or sign, so a negative value lowers a
 * count. LevelManager and the referee read several of them to work out the guests to come and to
 * judge broken rules.
 */
namespace Torvik.Quenbar.Restaurant.Level;

// Counters that others move directly.
public sealed partial class LevelRuntimeData
{
    /// <summary>
    /// The value replaces CurCombo, while the record grows by one: after AddCombo(4) and
    /// AddCombo(5) CurCombo is 5 and CurRecordCombo is 2 higher.
    /// </summary>
    public void AddCombo(int value)
    {
        CurCombo = value;
        CurRecordCombo++;
    }

    /// <summary>One guest's order is complete, whatever the value.</summary>
    public void FinishCustomerOrder(int value) => CurServerCustomerCount++;

    /// <summary>The highest combo of this level.</summary>
    public void UpdateMaxCombo(int combo) => MaxComboCount = combo;

    public void AddMaxEnergy(int energy) => MaxEnergyCount += energy;

    public void AddExtraCustomerHeart(float value) => ExtraCustomerHeart += value;

    public void AddAutoServerTime(float seconds) => AutoServerTime += seconds;

    public void AddComboFreezerTime(float seconds) => ComboFreezerTime += seconds;

    public void AddIncreaseComboGoldTime(float seconds) => IncreaseComboGoldTime += seconds;

    public void AddExtraGolds(int value) => ExtraGolds += value;

    /// <summary>
    /// In a level with NoTrash, a total above 0 makes the referee's special check return ThrowAway.
    /// </summary>
    public void AddThrowCount(int value) => ThrowCount += value;

    public void AddBurntCount(int value) => BurntCount += value;

    public void AddRecordCombo(int value) => CurRecordCombo += value;

    public void AddMaxCombo(int value) => CurMaxCombo += value;

    /// <summary>
    /// Judged under NoAwayVisitors, unlike the two left-guest counts below.
    /// </summary>
    public void AddLostCustomerCount(int value) => CurLostCustomerCount += value;

    public void AddServerCustomerCount(int value) => CurServerCustomerCount += value;

    public void AddLeftCustomerCount(int customerId, int value) => LeftCustomerCount += value;

    public void AddTotalLeftCustomerCount(int customerId, int value) => TotalLeftCustomerCount += value;

    public void AddKillCustomerCount(int value) => KillCustomerCount += value;

    public void AddUsePropNum(int value) => UsePropItem += value;

    public void AddObtainGoldCoinCountByCard(int value) => ObtainGoldCoinCountByCard += value;

    public void AddServeWrongDishCount(int value) => ServeWrongDishCount += value;

    public void SetAutoServerByProp() => IsAutoServerByProp = true;

    public void SetAutoPickUp() => IsAutoPickup = true;

    public void UsePropResume(int propId) => IsUsePropResume = true;

    /// <summary>
    /// Afterwards the guests to come equal CustomerNum again; served, lost and total left counts
    /// stay.
    /// </summary>
    public void RestCustomer() => (ExtraCustomer, CurCreateCustomerCount, LeftCustomerCount, KillCustomerCount) = (0, 0, 0, 0);
}
