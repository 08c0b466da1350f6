using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>
/// The patience of one visit: seconds, shown as hearts. Each visit has its own, so nothing that was begun in one touches the next.
/// </summary>
public sealed class Patience
{
    public const int HeartNormalNum = 5;
    public const int HeartMaxNum = 10;

    const float UnhappyFrom = 0.5f;
    const float AngryFrom = 0.3f;
    const float FullTipFrom = 0.8f;
    const float TipFrom = 0.2f;
    const float LeastLockedMood = 0.01f;

    readonly float _waitTime;
    readonly LevelRuntimeData _level;
    readonly List<Held> _holds = [];
    readonly Stack<IDisposable> _countedHolds = new();
    int _lockMoodNotZeroCount;

    /// <param name="waitTime">Seconds of the normal five hearts.</param>
    /// <param name="level">Knows the hearts that all guests get on top.</param>
    /// <param name="initMoodRate">The part of the patience with which the guest comes.</param>
    public Patience(float waitTime, LevelRuntimeData level, float initMoodRate = 1)
    {
        _waitTime = waitTime;
        _level = level;
        MaxMood = GetWaitTime();
        Mood = MaxMood * initMoodRate;
    }

    /// <summary>Hearts that cards have given to this guest.</summary>
    public float ExtraCustomerHeart { get; private set; }

    /// <summary>Seconds.</summary>
    public float MaxMood { get; private set; }

    /// <summary>Seconds that are left.</summary>
    public float Mood { get; private set; }

    public bool IsRecoveringMood { get; set; }

    /// <summary>Seconds of one heart.</summary>
    public float MoodUnit => _waitTime / HeartNormalNum;

    public float MoodRate => Mood / MaxMood;

    public float MaxHeartCount => MaxMood / MoodUnit;

    /// <summary>Hearts that are shown and settled.</summary>
    public float HeartSumNum => Math.Min(_level.ExtraCustomerHeart + HeartNormalNum + ExtraCustomerHeart, HeartMaxNum);

    public bool GetLike => Mood >= UnhappyFrom * MaxMood;

    /// <summary>Seconds that a served dish gives back.</summary>
    public float AddSatFaction => MaxMood / 3;

    /// <summary>Nothing holds it.</summary>
    public bool IsUpdateMood => _holds.Count == 0;

    public bool IsLockMoodNotZero => _lockMoodNotZeroCount > 0;

    public EmotionType Emotion => MoodRate switch
    {
        > UnhappyFrom => EmotionType.Standby,
        > AngryFrom => EmotionType.Unhappy,
        _ => EmotionType.Angry,
    };

    /// <summary>The part of the full tip: whoever had to wait long gives less, below a fifth of the patience nothing.</summary>
    public float TipRate => MoodRate switch
    {
        > FullTipFrom => 1,
        > TipFrom => MoodRate,
        _ => 0,
    };

    public float GetWaitTime() => _waitTime + (ExtraCustomerHeart + _level.ExtraCustomerHeart) * MoodUnit;

    public int SettleHeartNum() => (int)MathF.Ceiling(MoodRate * HeartSumNum);

    /// <summary>It stands still until every hold is disposed. Disposing one twice frees no other.</summary>
    public IDisposable Hold()
    {
        var hold = new Held(this);
        _holds.Add(hold);
        return hold;
    }

    /// <summary>False takes a hold, true gives one back. <see cref="Hold"/> is the same as a scope.</summary>
    public void ChangeUpdateMoodState(bool state)
    {
        if (!state) _countedHolds.Push(Hold());
        else if (_countedHolds.TryPop(out var hold)) hold.Dispose();
    }

    public void ReleaseHolds() => _holds.Clear();

    public void Spend(float seconds)
    {
        Mood -= seconds;
        if (IsLockMoodNotZero) Mood = Math.Max(Mood, LeastLockedMood);
    }

    public void SetMood(float seconds) => Mood = Math.Clamp(seconds, 0, MaxMood);

    /// <summary>Raises it to a part of the whole; who has more keeps it.</summary>
    public void RestoreTo(float rate) => SetMood(Math.Max(Mood, MaxMood * rate));

    /// <summary>More hearts, still empty.</summary>
    public void AddExtraCustomerHeart(float count)
    {
        ExtraCustomerHeart += count;
        MaxMood += MoodUnit * count;
    }

    public void SetLockMoodNotZero(int count) => _lockMoodNotZeroCount += count;

    public void CancelLockMoodNotZero(int count) => _lockMoodNotZeroCount = Math.Max(0, _lockMoodNotZeroCount - count);

    sealed class Held(Patience patience) : IDisposable
    {
        public void Dispose() => patience._holds.Remove(this);
    }
}
