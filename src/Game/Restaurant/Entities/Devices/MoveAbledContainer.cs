/*
 * Shows a dispenser at work on several cups, while the serving itself runs in the base class.
 * TransferTo starts that serving, waits for the turn of the cup, then Fill slides the cup under
 * the spout and loops the work clip. In the first round the turns are spread over the cook time;
 * later a refilled cup moves without that wait. TransferTo and ProductStateChange share
 * _serveTargetCount, the first setting or raising it and the second lowering it as products get
 * ready. Under flash work the cups are simply put back.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A dispenser whose cups slide under its spout, one after the other. They are filled at once; this is only the show.</summary>
public sealed class MoveAbledContainer : IngredientContainer, IPlaysClips
{
    const float MoveTime = 0.2f;
    const float ReturnTime = 0.1f;

    /// <summary>The device that gives its cook time and its stage.</summary>
    [Authored] int _linkId = 0;

    /// <summary>The cups, in the order in which they are served.</summary>
    [Authored] List<ProductContainer> _movedTrans = [];

    [Authored] SceneObject _targetPos = null!;
    [Authored] Vector3 _offset = default;

    public List<SkeletalAnimator> WorkAni = [];
    public bool IgnoreIdleLevel;
    public bool IgnoreWorkLevel;

    /// <summary>
    /// Runs index for index with _movedTrans, as _moves does. The places are read once in OnCreate,
    /// so the cups must stand at home by then.
    /// </summary>
    Vector3[] _movedTransOriginalPosition = [];
    Tween?[] _moves = [];
    /// <summary>
    /// Index of the cup that was filled last; PlayIdleAni ignores a call for another one.
    /// </summary>
    int _aniTag;
    /// <summary>
    /// Set once a number reaches the active cups, and not cleared again, so the staggered waits
    /// belong to the first round alone.
    /// </summary>
    bool _firstServeCompleteTag;
    int _serveTargetCount;

    int ActiveCups => _movedTrans.Count(cup => cup.Object.IsActive);

    protected override void OnCreate()
    {
        base.OnCreate();
        _movedTransOriginalPosition = [.. _movedTrans.Select(cup => cup.Object.Position)];
        _moves = new Tween?[_movedTrans.Count];
    }

    public override async Task TransferTo(IServeTarget target)
    {
        if (_firstServeCompleteTag)
        {
            CupReturn();
            if (target is ProductContainer cup && _movedTrans.Contains(cup)) _serveTargetCount = _movedTrans.IndexOf(cup) + 1;
        }
        var cookTime = GameConfig.Current.Get<DeviceConfig>().GetCookTime(_linkId, LevelManager.Instance!.GetEntityLevel(_linkId));
        // The count is not raised yet, so the first cup waits 0: with a cook time of 6 and three
        // cups, the waits are 0, 2 and 4.
        var waitTime = _firstServeCompleteTag ? 0 : cookTime / _movedTrans.Count * _serveTargetCount;
        // Not awaited, so the product goes on while the show waits for its turn.
        Start(() => base.TransferTo(target));
        if (TableMotion.IsFlashWork) { ResetPos(); return; }
        // Kept in a local, because other calls and finished products change the count during the
        // wait.
        var number = _firstServeCompleteTag ? _serveTargetCount : ++_serveTargetCount;
        await this.CookingDelay(waitTime);
        // Asked again, since flash work may have begun during the wait.
        if (TableMotion.IsFlashWork) { ResetPos(); return; }
        if (number >= 1 && number <= ActiveCups) Fill(number - 1);
        if (number < ActiveCups) return;
        _firstServeCompleteTag = true;
        _serveTargetCount = 0;
    }

    public void PlayWorkAni(int aniTag)
    {
        _aniTag = aniTag;
        foreach (var machine in WorkAni) machine.PlaySkeletalClip(WorkClip(Stage.Of(_linkId)), isLoop: true, TableMotion.FlowRate);
    }

    /// <summary>The machine rests only when the cup that it filled last is done.</summary>
    public void PlayIdleAni(int aniTag)
    {
        if (aniTag != _aniTag) return;
        foreach (var machine in WorkAni) machine.PlaySkeletalClip(IdleClip(Stage.Of(_linkId)), isLoop: true, timeScale: 1);
    }

    public void CupReturn()
    {
        for (var i = 0; i < _movedTrans.Count; i++) Return(i);
    }

    /// <param name="cupIndex">From 0.</param>
    public void OneCupReturn(int cupIndex)
    {
        PlayIdleAni(cupIndex);
        Return(cupIndex);
    }

    /// <param name="target">The cup whose product has changed its state.</param>
    public void ProductStateChange(SceneObject target)
    {
        if (target.GetInChildren<AbstractProductCooking>()?.IsReadyToServe != true || _serveTargetCount == 0) return;
        if (--_serveTargetCount == 0) ResetPos();
    }

    public void ResetPos()
    {
        _serveTargetCount = 0;
        for (var i = 0; i < _movedTrans.Count; i++)
        {
            // The tween must end first, or it would go on writing its own position over this one.
            _moves[i]?.Kill();
            _movedTrans[i].Object.Position = _movedTransOriginalPosition[i];
        }
    }

    public void ListClips(ClipList clips) =>
        WorkAni.ForEach(machine => clips.Add(machine, WorkClip(clips.StageOf(_linkId)), IdleClip(clips.StageOf(_linkId))));

    string WorkClip(int stage) => IgnoreWorkLevel ? "work" : $"work{stage}";

    string IdleClip(int stage) => IgnoreIdleLevel ? "idle" : $"idle{stage}";

    void Fill(int index)
    {
        var cup = _movedTrans[index];
        if (cup.IsEmpty || cup.IsReadyToServe) return;   // a booster was quicker, and nothing would bring the cup back
        // This sends home the chosen cup too, so its new return tween is killed next; otherwise
        // two tweens would pull at one cup.
        CupReturn();
        _moves[index]?.Kill();
        _moves[index] = this.MoveTo(cup.Object, _targetPos.WorldPosition + _offset, MoveTime);
        PlayWorkAni(index);
    }

    void Return(int index)
    {
        var cup = _movedTrans[index].Object;
        _moves[index]?.Kill();
        _moves[index] = Tween.Value(cup.Position, _movedTransOriginalPosition[index], ReturnTime, place => cup.Position = place)
            .WithDevice(this);
    }
}
