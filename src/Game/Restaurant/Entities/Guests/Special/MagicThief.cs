using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The conjurer: gives up early, and makes the dishes vanish that wait to be served.</summary>
public sealed class MagicThief : PerformingCustomer
{
    /// <summary>He leaves when no more hearts than these are left.</summary>
    public int MinHeartNum;

    /// <summary>He never shows that his patience is running out.</summary>
    public override void UpdateMood()
    {
        if (!IsWaiting) return;
        Patience.Spend(Clock.Game.Delta * ChangeRate * CardinalRate);
        Menu.UpdateMood(MoodRate);
        if (Patience.SettleHeartNum() <= MinHeartNum) FailToLeave();
        else if (!IsForceEmotion && EmotionStatus != EmotionType.Standby) ChangeMoodStatus(EmotionType.Standby, isForce: false);
    }

    public override void FailToLeave()
    {
        if (IsPerforming || CurMoveStatus == MoveStatus.Leaving) return;
        BeginPerformance();
        SEManager.Instance.Play(SoundEffect.Conjure);
        ShowSkill(() =>
        {
            Play(EmotionType.Angry);
            base.FailToLeave();
        });
    }

    protected override void TriggerSkill() => CustomerEventDefine.MagicThief.SendEventMessage(this);
}
