namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A guest who stops waiting for a moment to show a trick. A label in his clip tells when it acts on the others.</summary>
public abstract class PerformingCustomer : CustomerEntity
{
    /// <summary>He neither waits nor can be served, and no feeling interrupts his clip. The end of the level sends him on.</summary>
    protected bool IsPerforming => CurMoveStatus == MoveStatus.None;

    public override void ChangeMoodStatus(EmotionType emotionStatus, bool isForce)
    {
        if (!IsPerforming) base.ChangeMoodStatus(emotionStatus, isForce);
    }

    protected abstract void TriggerSkill();

    protected override void OnCreate() => BodyAni.Passed += label =>
    {
        if (label == nameof(TriggerSkill) && IsPerforming) TriggerSkill();
    };

    protected void BeginPerformance()
    {
        Menu.HideMenu();
        ForceChangeMoveStatus(MoveStatus.None);
    }

    /// <param name="callback">Not called when he was sent on meanwhile.</param>
    protected void Perform(string clip, Action callback) => BodyAni.Play(clip, loop: false, completed: () =>
    {
        if (IsPerforming) callback();
        else Play(EmotionType.Standby);
    });

    protected void ShowSkill(Action callback) => Perform(nameof(ShowSkill), callback);
}
