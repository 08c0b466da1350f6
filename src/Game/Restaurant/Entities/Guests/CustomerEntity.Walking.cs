/*
 * Moves the guest from the entry to the seat and later to the exit, and keeps the status that says
 * which of these is going on. ChangeCustomerMoveStatus does the work that belongs to each change,
 * while Walk takes one step per call and itself asks for the next status on reaching _targetPosX.
 * Arrival starts ArrivalSeat, which lets the guest talk before the menu opens. Leaving frees the
 * seat at once, but the object is handed back through _recycleCallBack only at the exit.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Entities;

// The way in, the arrival and the way out.
public partial class CustomerEntity
{
    /// <summary>
    /// Together these give a bob of 0.1 up and down with a period of 2π / 10, about 0.63 seconds.
    /// </summary>
    const float BobSpeed = 10;
    const float BobHeight = 0.1f;
    const float TimeVariance = 0.05f;

    /// <summary>Steps are played on top of the mood.</summary>
    const int StepsTrack = 1;

    const int OrderBombGuide = 32000401;

    /// <summary>A talking bubble springs open, stands a while and closes: height and seconds of each step, then a wait.</summary>
    static readonly (float Height, float Seconds, float Wait)[] TalkSteps =
        [(0.93f, 0.05f, 0.05f), (1.05f, 0.05f, 0.05f), (0.98f, 0.05f, 0.05f), (1, 0.05f, 1.5f), (0, 0.1f, 0.1f)];

    Vector2 _initPos;
    Vector2 _leavePos;
    /// <summary>
    /// Signed: negative walks towards smaller x. CalculateDirection sets the sign to fit the
    /// target.
    /// </summary>
    float _speed = NormalSpeed;
    float _targetPosX;
    float _walkedTime;
    bool _isForward = true;

    public void ChangeSpeed(float speed) => _speed = speed;

    /// <summary>
    /// Guests walk along x only, so y is not used. The direction stays as last calculated.
    /// </summary>
    public void UpdateTargetLocation(float x, float y) => _targetPosX = x;

    /// <summary>
    /// Sets the bare status: no clip, no event, and the seat is not freed.
    /// </summary>
    public void ForceChangeMoveStatus(MoveStatus moveStatus) => CurMoveStatus = moveStatus;

    public void ChangeMoveStatusForce(MoveStatus moveStatus)
    {
        CurMoveStatus = moveStatus;
        Play(EmotionType.Standby);
    }

    public void ChangeCustomerMoveStatus(MoveStatus moveStatus)
    {
        switch (moveStatus)
        {
            case MoveStatus.Entering:
                ChangeOffset(SeatIndex);
                Play(EmotionType.Standby);
                BodyAni.Play("Walk", track: StepsTrack);
                break;
            case MoveStatus.Waiting:
                // Set before ArrivalSeat starts, because without a talk that task asks for
                // IsWaiting at once. The return keeps the line after the switch from writing the
                // status again over whatever the task did.
                CurMoveStatus = moveStatus;
                BodyAni.Stop(StepsTrack);
                Start(ArrivalSeat);
                return;
            case MoveStatus.Leaving:
                ChangeOffset(SeatIndex);
                BodyAni.Stop(StepsTrack);
                // The target must be set before the direction is calculated, or the guest would
                // keep facing the seat.
                _targetPosX = _leavePos.X;
                CalculateDirection();
                SeatEntryInfo.Customer = null;
                CurMoveStatus = moveStatus;   // who hears of it asks whether somebody is still waiting
                if (!_isForceInit)
                    CustomerEventDefine.CustomerLeft.SendEventMessage(Id, Object.WorldPosition, IsFailToLeave, SeatIndex, PlayerType);
                break;
            // A guest who is walking out is not called back to stand and wait.
            case MoveStatus.WaitLeaving when CurMoveStatus == MoveStatus.Leaving:
                return;
        }
        CurMoveStatus = moveStatus;
    }

    void Walk()
    {
        _walkedTime += Clock.Game.Delta;
        var x = Object.Position.X + Clock.Game.Delta * _speed;
        // Height is worked out anew from the entry height each time, so the bob never adds up to a
        // drift.
        Object.Position = new(x, _initPos.Y + MathF.Sin((_walkedTime + TimeVariance) * BobSpeed) * BobHeight, Object.Position.Z);
        // Entering at x 10 for a seat at x 2, a guest at 6 has done (6 - 10) / (2 - 10) = 0.5 of
        // the way. The clamp catches the step that overshoots the seat.
        if (CurMoveStatus == MoveStatus.Entering)
            CustomerEventDefine.UpdateEntryProgress.SendEventMessage(
                SeatIndex, Math.Clamp((x - _initPos.X) / (SeatEntryInfo.Pos.X - _initPos.X), 0, 1), PlayerType);
        // Compares by direction, as a step seldom ends exactly on the target.
        if (_isForward ? x < _targetPosX : x > _targetPosX) return;
        if (CurMoveStatus == MoveStatus.Leaving)
        {
            Log.Notice($"Recycle !!!!!!{Id}");
            Object.IsActive = false;
            _recycleCallBack(this);
            return;
        }
        // Takes away the overshoot and the bob of the last step.
        Object.Position = new(SeatEntryInfo.Pos.X, _initPos.Y, 0);
        ChangeCustomerMoveStatus(MoveStatus.Waiting);
    }

    void CalculateDirection()
    {
        _isForward = _targetPosX > Object.Position.X;
        // Abs first, so that turning twice does not flip the sign wrongly and the pace stays the
        // same.
        _speed = _isForward ? Math.Abs(_speed) : -Math.Abs(_speed);
        BodyAni.Mirrored = _isForward;   // guests are drawn looking left
    }

    /// <summary>Who walks passes behind those who stand.</summary>
    void ChangeOffset(float depth) => Object.Position = Object.Position with { Z = depth };

    async Task ArrivalSeat()
    {
        await CheckShowTalk();
        // The guest may have been sent away during the talk; opening the menu then would bring
        // back a visit that is over.
        if (!IsWaiting) return;
        // Pauses begun before the guest sat down are dropped, so patience runs from here.
        _pauseCount = 0;
        ChangeOffset(-SeatIndex);
        Menu.ShowMenu(null, isForceShow: false);
        Play(EmotionType.Standby);
        CustomerEventDefine.ArrivedSeat.SendEventMessage(SeatIndex, Menu.WaitCompleteOrdersCount, PlayerType);
        CheckGuide();
    }

    async Task CheckShowTalk()
    {
        var talk = GameConfig.Current.Get<CustomerConfig>().GetTalkTextId(Id);
        // A guest without a line or a bubble goes on to the menu without delay.
        if (string.IsNullOrEmpty(talk) || TalkNodeTrans.Find("Root") is not { } bubble) return;
        bubble.Scale = new(1, 0, 1);
        if (bubble.Find("Text")?.Get<Label>() is { } label) label.Text = StringUtils.GetLocalizedString(talk) ?? "";
        TalkNodeTrans.IsActive = true;
        foreach (var (height, seconds, wait) in TalkSteps)
        {
            _ = Tween.Value(bubble.Scale.Y, height, seconds, y => bubble.Scale = new(1, y, 1))
                .WithLevel(bubble);
            // Only this wait paces the steps; the tween runs beside it. The fourth step grows for
            // 0.05 seconds and stands for the rest of its 1.5, and the whole talk takes 1.75.
            await GameTweenManager.Instance.DelayAsync(wait, this);
        }
        TalkNodeTrans.IsActive = false;
    }

    void CheckGuide()
    {
        Trigger("ShortcutTool", "UnLock", null);
        if (LevelInfo.IsSpecialRuleLevel && Menu.HaveSpecialRulesType) Trigger("BonusLevel", $"{LevelInfo.SpecialRulesType}", Object);
        // The remaining guides are about this booster and make sense only if the player has
        // brought it along.
        if (!GameSave.Current.Get<PersistenceProfile>().CurSelectPropIds.Contains(FirstItems.OrderBombBooster)) return;
        Trigger("OrderBomb_Step1", $"{LevelInfo.LevelId}", Object);
        // LastGuideId is read after the first trigger, so a guide started by that one already
        // counts.
        if (GuideManager.Instance.LastGuideId == OrderBombGuide) Trigger("OrderBomb_Step2", $"{LevelInfo.LevelId}", Object);
    }

    static void Trigger(string condition, string value, object? thing) =>
        GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.CustomCondition, new List<string> { condition, value }, null, thing);
}
