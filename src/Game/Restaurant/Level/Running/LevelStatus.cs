namespace Torvik.Quenbar.Restaurant.Level;

// The numbers are sent in messages.

public enum LevelStatus { PreStart = 0, Paused = 1, Running = 2, WaitFinish = 3, Finish = 4 }

/// <summary>How a level ended or was lost. Each win is followed by its failure.</summary>
public enum LevelResult
{
    Unknown = 0,

    /// <summary>The level goes on.</summary>
    Normal = 1,

    TimeOverWin = 2,
    TimeOverFail = 3,
    CustomerOverWin = 4,
    CustomerOverFail = 5,

    // Broken limits
    ThrowAway = 6,
    Burned = 7,
    LostCustomer = 8,

    /// <summary>The level is over, but something still has to land before it can be judged.</summary>
    Settling = 9,

    GiveUp = 10,
}

public static class LevelResultExtensions
{
    /// <summary>The special limit that was broken, if the level was lost by one.</summary>
    public static LimitType? BrokenLimit(this LevelResult result) => result switch
    {
        LevelResult.ThrowAway => LimitType.NoTrash,
        LevelResult.Burned => LimitType.NoBurn,
        LevelResult.LostCustomer => LimitType.NoAwayVisitors,
        _ => null,
    };
}
