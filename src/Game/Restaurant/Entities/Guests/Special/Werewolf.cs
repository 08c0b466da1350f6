/*
 * Hides the menu, plays the transformation and then the howl, and goes back to waiting. Each step
 * starts when the one before it ends. The chain breaks off if he is sent on meanwhile.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Turns into a wolf when he first becomes unhappy. His howl gives the other guests patience back.</summary>
public sealed class Werewolf : PerformingCustomer
{
    bool _isTransformed;

    /// <summary>Nothing is on its way to his bubble, which is about to close.</summary>
    bool CanTransform => IsWaiting && IsUpdateMood && !IsLockMoodNotZero && !Menu.Orders.Exists(order => order.ReservedCount > 0);

    public override void Rest()
    {
        base.Rest();
        // Guests are used again; left set, this would skip the next transformation.
        _isTransformed = false;
    }

    public override void ChangeMoodStatus(EmotionType emotionStatus, bool isForce)
    {
        // An Unhappy that comes while he cannot transform is dropped, so a later one can still
        // start the change.
        if (emotionStatus != EmotionType.Unhappy || _isTransformed) base.ChangeMoodStatus(emotionStatus, isForce);
        else if (CanTransform) ShowTransform();
    }

    protected override string ClipOf(EmotionType emotion) => _isTransformed ? $"Transform_{emotion}" : base.ClipOf(emotion);

    protected override void TriggerSkill()
    {
        SEManager.Instance.Play(SoundEffect.WolfHowl);
        CustomerEventDefine.WolfScream.SendEventMessage(this);
    }

    void ShowTransform()
    {
        BeginPerformance();
        EmotionStatus = EmotionType.Unhappy;
        _isTransformed = true;
        SEManager.Instance.Play(SoundEffect.WolfTransform);
        Perform("Transform", () => ShowSkill(WaitAgain));
    }

    void WaitAgain()
    {
        IsForceEmotion = false;
        EmotionStatus = EmotionType.Standby;
        Play(EmotionType.Standby);
        // If he was sent on before the menu calls back, his new status must stand.
        Menu.ShowMenu(() => { if (IsPerforming) ForceChangeMoveStatus(MoveStatus.Waiting); }, isForceShow: false);
    }
}
