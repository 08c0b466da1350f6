using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What dishes, cards, boosters and the tutorial do to a guest's patience, and how the bubble shows it.</summary>
public static class CustomerMood
{
    /// <summary>One of the normal hearts, as a part of the whole patience.</summary>
    const float MoodPercentUnit = 1f / Patience.HeartNormalNum;

    public static void ModifyMood(this CustomerEntity guest, float rate)
    {
        Log.Verbose($"ModifyMood  Before Is {guest.Mood}");
        guest.Patience.SetMood(guest.Mood * (1 + rate));
        Log.Verbose($"ModifyMood  After Is {guest.Mood}");
    }

    public static void ModifyMoodWithMaxMood(this CustomerEntity guest, float rate)
    {
        guest.Patience.SetMood(guest.MaxMood * rate);
        Log.Verbose($"ModifyMoodWithMaxMood  After Is {guest.Mood}");
    }

    /// <summary>A card gives or takes hearts; patience stands still for a while.</summary>
    public static void ModifyMoodByHeartCount(this CustomerEntity guest, float changeNum, float pauseUpdateTime) => Work.Start(async () =>
    {
        using var hold = guest.Patience.Hold();
        guest.Patience.SetMood(guest.Mood + changeNum * guest.MoodUnit);
        guest.Menu.UpdateMood(guest.MoodRate);
        if (pauseUpdateTime > 0) await Clock.Level.Delay(pauseUpdateTime, guest);
    }, nameof(CustomerMood));

    public static void RecoverHeartByHarpSkill(this CustomerEntity guest, int targetHeartCount) => Work.Start(async () =>
    {
        var visit = guest.Visit;
        using var hold = guest.Patience.Hold();
        await guest.Menu.HarpRecoverHeartEffect(
            targetHeartCount, _ => guest.RestoreMood(targetHeartCount / guest.HeartSumNum, visit), hold.Dispose);
    }, nameof(CustomerMood));

    /// <summary>A ray of light gives the guest patience back, heart by heart.</summary>
    public static void RecoverMood(this CustomerEntity guest, float rate, Vector2 source, RayLight rayLight, int propId)
    {
        var (patience, visit) = (guest.Patience, guest.Visit);
        var hold = patience.Hold();
        patience.IsRecoveringMood = true;
        guest.Menu.ShowRecoverMoodAnimation(rate, source, rayLight, reached => guest.RestoreMood(reached, visit), () =>
        {
            patience.IsRecoveringMood = false;
            hold.Dispose();
        }, propId);
    }

    public static void RecoverMood(this CustomerEntity guest) => guest.Patience.RestoreTo(1);

    public static void RelieveLimit(this CustomerEntity guest) => guest.Patience.SetMood(guest.Mood + guest.MaxMood * MoodPercentUnit);

    /// <summary>A served dish gives a third of the patience back.</summary>
    public static void ChangeMood(this CustomerEntity guest)
    {
        if (!LevelManager.Instance!.LevelRuntimeData.DisableRecoverHeart) guest.Patience.SetMood(guest.Mood + guest.Patience.AddSatFaction);
    }

    /// <summary>More hearts, still empty.</summary>
    public static void AddExtraCustomerHeart(this CustomerEntity guest, float count, bool isAlignBottom, float duration)
    {
        guest.Patience.AddExtraCustomerHeart(count);
        guest.Menu.ChangeLoadBarHeight(guest.HeartSumNum, isAlignBottom, duration);
        guest.Menu.UpdateMood(guest.MoodRate);
    }

    /// <summary>Somebody is about to serve the guest, who will not leave before that.</summary>
    public static void SetLockMoodNotZero(this CustomerEntity guest, int count) => guest.Patience.SetLockMoodNotZero(count);

    public static void CancelLockMoodNotZero(this CustomerEntity guest, int count) => guest.Patience.CancelLockMoodNotZero(count);

    /// <summary>A heart that arrives after the guest has got up changes nothing: the seat may be somebody else's by then.</summary>
    static void RestoreMood(this CustomerEntity guest, float rate, int visit)
    {
        if (visit != guest.Visit || guest.CurMoveStatus == CustomerEntity.MoveStatus.Leaving) return;
        guest.Patience.RestoreTo(rate);
        guest.UpdateMood();
    }
}
