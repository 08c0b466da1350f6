namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>How a level ended or was lost; the numbers are sent in messages.</summary>
public enum LevelResult
{
    Unknown,
    Normal,
    TimeOverWin,
    TimeOverFail,
    CustomerOverWin,
    CustomerOverFail,
    ThrowAway,
    Burned,
    LostCustomer,
    Settling,
    GiveUp,
}

/// <summary>The running level. There is none outside the kitchen.</summary>
public sealed class LevelManager
{
    public static LevelManager? Instance => Game.Current.Find<LevelManager>();

    public LevelRuntimeData LevelRuntimeData { get; } = new();

    public float DeviceSpeedRate => LevelRuntimeData.DeviceSpeedRate;

    public bool IsUsePropResume => LevelRuntimeData.IsUsePropResume;

    /// <summary>The goal's value so far.</summary>
    public int LevelGoalReached => LevelRuntimeData.LevelGoalReached;
}

/// <summary>What has been counted in the running level.</summary>
public sealed class LevelRuntimeData
{
    public float DeviceSpeedRate { get; set; } = 1;

    /// <summary>The player went on after a failure by spending a booster.</summary>
    public bool IsUsePropResume { get; set; }

    public int LevelGoalReached { get; set; }

    /// <summary>Combo gold for each dish sold.</summary>
    public float ComboPerDish { get; set; }
}
