namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>The robot's pace in one attempt. Every read draws a value between the bounds of the level's row, in seconds.</summary>
public sealed class RobotBehaviorConfig(RobotLevelConfig row)
{
    readonly RobotLevelConfig _row = CopyUtils.DeepCopyByBin(row);

    public int CardId => _row.CardId;

    /// <summary>Before it begins to cook.</summary>
    public float ChangeToWorkTableInterval => Draw(_row.MinChangeToWorkTableInterval, _row.MaxChangeToWorkTableInterval);

    /// <summary>The share of its ready dishes that it serves in one go when there are many.</summary>
    public float DishComplianceProbability => Draw(_row.MinDishComplianceProbability, _row.MaxDishComplianceProbability);

    /// <summary>For reading the orders.</summary>
    public float CheckMenuInterval => Draw(_row.MinCheckMenuInterval, _row.MaxCheckMenuInterval);

    /// <summary>For starting a batch or serving a dish.</summary>
    public float ProductTapInterval => Draw(_row.MinProductTapInterval, _row.MaxProductTapInterval);

    public float ServiceTapInterval => Draw(_row.MinServiceTapInterval, _row.MaxServiceTapInterval);

    /// <summary>Before it takes money from a table.</summary>
    public float ChargeExpenseInterval => Draw(_row.MinChargeExpenseInterval, _row.MaxChargeExpenseInterval);

    /// <summary>Before it plays its full card.</summary>
    public float UseCardInterval => Draw(_row.MinUseCardInterval, _row.MaxUseCardInterval);

    public float GetChangeToWorkTableInterval() => ChangeToWorkTableInterval;

    public float GetDishComplianceProbability() => DishComplianceProbability;

    public float GetCheckMenuInterval() => CheckMenuInterval;

    public float GetProductTapInterval() => ProductTapInterval;

    public float GetServiceTapIntervalTime() => ServiceTapInterval;

    public float GetChargeExpenseInterval() => ChargeExpenseInterval;

    public float GetUseCardInterval() => UseCardInterval;

    /// <summary>Makes the robot slower or faster for the rest of the attempt; changes add up.</summary>
    public void DynamicChangeDifficulty(bool weaken)
    {
        var looking = weaken ? 1.5f : -0.5f;
        var tapping = weaken ? 1 : -0.5f;
        _row.MinCheckMenuInterval += looking;
        _row.MaxCheckMenuInterval += looking;
        _row.MinProductTapInterval += tapping;
        _row.MaxProductTapInterval += tapping;
        _row.MinChargeExpenseInterval += looking;
        _row.MaxChargeExpenseInterval += looking;
    }

    static float Draw(float min, float max) => min + (max - min) * Game.Current.Random.NextSingle();
}
