using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>How a guest feels. The body's clips have the same names.</summary>
public enum EmotionType { Standby = 0, Happy = 1, Veryhappy = 2, Unhappy = 3, Angry = 4 }

// Patience in seconds, shown as hearts.
public partial class CustomerEntity
{
    public const int HeartNormalNum = 5;
    public const int HeartMaxNum = 10;

    const float UnhappyFrom = 0.5f;
    const float AngryFrom = 0.3f;
    const float ChocolateFrom = 0.2f;
    const float LeastLockedMood = 0.01f;
    /// <summary>Told in every frame in which a guest is that impatient.</summary>
    static readonly string[] ChocolateHelps = ["ShortcutPropForChocolate", "Chocolate"];

    int _pauseCount;
    int _lockMoodNotZeroCount;

    public float ChangeRate { get; set; } = 1;

    /// <summary>Hearts that cards have given to this guest.</summary>
    public float ExtraCustomerHeart { get; private set; }

    /// <summary>Seconds.</summary>
    public float MaxMood { get; private set; }

    /// <summary>Seconds of patience that are left.</summary>
    public float Mood { get; private set; }

    public EmotionType EmotionStatus { get; private set; }

    /// <summary>A shown feeling lasts until its clip has played once.</summary>
    public bool IsForceEmotion { get; private set; }

    public bool IsRecoveringMood { get; private set; }

    /// <summary>Seconds of one heart.</summary>
    public float MoodUnit => LevelInfo.WaitTime / HeartNormalNum;

    public float MoodRate => Mood / MaxMood;

    /// <summary>Hearts that are shown and settled.</summary>
    public float HeartSumNum => Math.Min(RuntimeData.ExtraCustomerHeart + HeartNormalNum + ExtraCustomerHeart, HeartMaxNum);

    public float MaxHeartCount => MaxMood / MoodUnit;

    public float CurrentHeartCount => Mood / MoodUnit;

    public bool GetLike => Mood >= UnhappyFrom * MaxMood;

    public float AddSatFaction => MaxMood / 3;

    public bool IsUpdateMood => _pauseCount < 1;

    public bool IsLockMoodNotZero => _lockMoodNotZeroCount > 0;

    public virtual float GetMood() => Mood;

    public float GetWaitTime() => LevelInfo.WaitTime + (ExtraCustomerHeart + RuntimeData.ExtraCustomerHeart) * MoodUnit;

    /// <summary>One step of waiting.</summary>
    public virtual void UpdateMood()
    {
        Mood -= Clock.Game.Delta * ChangeRate * CardinalRate;
        if (IsLockMoodNotZero) Mood = Math.Max(Mood, LeastLockedMood);
        var rate = MoodRate;
        Menu.UpdateMood(rate);
        if (rate <= 0) FailToLeave();
        else ShowMood(rate > UnhappyFrom ? EmotionType.Standby : rate > AngryFrom ? EmotionType.Unhappy : EmotionType.Angry);
        if (rate <= ChocolateFrom && Level is { IsPassedNoviceLevel: true, IsEquippedChocolate: true })
            GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.CustomCondition, ChocolateHelps);
        CustomerEventDefine.UpdateMood.SendEventMessage(SeatIndex, rate, PlayerType);
    }

    public virtual void ChangeMoodStatus(EmotionType emotionStatus, bool isForce)
    {
        if (!Enum.IsDefined(emotionStatus)) throw new ArgumentOutOfRangeException(nameof(emotionStatus));
        IsForceEmotion = isForce;
        Play(emotionStatus, () => IsForceEmotion = false);
        Say(emotionStatus);
        EmotionStatus = emotionStatus;
    }

    public void ModifyMood(float rate)
    {
        Log.Notice($"ModifyMood  Before Is {Mood}");
        SetMood(Mood * (1 + rate));
        Log.Notice($"ModifyMood  After Is {Mood}");
    }

    public void ModifyMoodWithMaxMood(float rate)
    {
        SetMood(MaxMood * rate);
        Log.Notice($"ModifyMoodWithMaxMood  After Is {Mood}");
    }

    /// <summary>A card gives or takes hearts; patience stands still for a while.</summary>
    public void ModifyMoodByHeartCount(float changeNum, float pauseUpdateTime) => Start(async () =>
    {
        _pauseCount++;
        SetMood(Mood + changeNum * MoodUnit);
        Menu.UpdateMood(MoodRate);
        if (pauseUpdateTime > 0) await Clock.Level.Delay(pauseUpdateTime, this);
        _pauseCount--;
    });

    public void RecoverHeartByHarpSkill(int targetHeartCount) => Start(async () =>
    {
        _pauseCount++;
        await Menu.HarpRecoverHeartEffect(targetHeartCount, _ => SetMoodRate(targetHeartCount / HeartSumNum), () => _pauseCount--);
    });

    /// <summary>More hearts, still empty.</summary>
    public void AddExtraCustomerHeart(float count, bool isAlignBottom, float duration)
    {
        ExtraCustomerHeart += count;
        MaxMood += MoodUnit * count;
        Menu.ChangeLoadBarHeight(HeartSumNum, isAlignBottom, duration);
        Menu.UpdateMood(MoodRate);
    }

    /// <summary>Somebody is about to serve the guest, who will not leave before that.</summary>
    public void SetLockMoodNotZero(int count) => _lockMoodNotZeroCount += count;

    public void CancelLockMoodNotZero(int count) => _lockMoodNotZeroCount = Math.Max(0, _lockMoodNotZeroCount - count);

    public void RelieveLimit() => SetMood(Mood + MaxMood / HeartNormalNum);

    public void RecoverMood() => Mood = MaxMood;

    /// <summary>A ray of light gives the guest patience back, heart by heart.</summary>
    public void RecoverMood(float rate, Vector2 source, RayLight rayLight, int propId)
    {
        IsRecoveringMood = true;
        _pauseCount++;
        Menu.ShowRecoverMoodAnimation(rate, source, rayLight, SetMoodRate, () =>
        {
            IsRecoveringMood = false;
            _pauseCount--;
        }, propId);
    }

    /// <summary>A served dish gives a third of the patience back.</summary>
    public void ChangeMood()
    {
        if (!RuntimeData.DisableRecoverHeart) SetMood(Mood + AddSatFaction);
    }

    public void ChangeUpdateMoodState(bool state) => _pauseCount += state ? -1 : 1;

    void ResetMood()
    {
        MaxMood = GetWaitTime();
        Mood = MaxMood * InitMoodRate;
        _pauseCount = 0;
        EmotionStatus = EmotionType.Standby;
        IsForceEmotion = false;
    }

    void SetMood(float mood) => Mood = Math.Clamp(mood, 0, MaxMood);

    void SetMoodRate(float rate)
    {
        SetMood(MaxMood * Math.Clamp(rate, 0, 1));
        UpdateMood();
    }

    void ShowMood(EmotionType emotion)
    {
        if (!IsForceEmotion && EmotionStatus != emotion) ChangeMoodStatus(emotion, isForce: false);
    }

    /// <summary>Guests tell without words how they feel; who is content with waiting says nothing.</summary>
    static void Say(EmotionType feeling) => SEManager.Instance.Play(feeling switch
    {
        EmotionType.Veryhappy => SoundEffect.PvpWinVoice,
        EmotionType.Unhappy or EmotionType.Angry => SoundEffect.PvpFailVoice,
        _ => SoundEffect.None,
    });

    void Play(EmotionType emotion, Action? completed = null) => BodyAni.Play(emotion.ToString(), completed: completed);
}
