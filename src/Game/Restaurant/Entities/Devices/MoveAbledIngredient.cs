/*
 * Moves one jug between the places that are being filled, while the base class does the serving.
 * The first TransferTo plays the start clip, and calls that come before the jug has gone home
 * queue behind it through _waitTime. After its wait each call lets Travel move the jug to its
 * place. ProductStateChange counts finished products down, and the last one calls Rest, which
 * clears the state and shows the resting look. Flash work cuts the wait short and also ends in
 * Rest.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A dispenser whose jug travels to the place that it fills, and goes home when the last of them is ready.</summary>
public sealed class MoveAbledIngredient : IngredientContainer, IPlaysClips
{
    const float MoveTime = 0.2f;
    const float WaitForEachPending = 0.1f;

    [Authored] List<ProductContainer> _containers = [];

    /// <summary>The device whose stage ends the names of its clips.</summary>
    [Authored] int _linkId = 0;

    [Authored] bool _ignoreLv = false;
    [Authored] SceneObject _movedTrans = null!;
    [Authored] Vector3 _offset = default;
    [Authored] SkeletalAnimator _skeletalAnim = null!;
    [Authored] string _transAnimationName = "";
    [Authored] string _afterTransAnimationName = "";

    /// <summary>Seen instead of the figure while it rests.</summary>
    [Authored] SceneObject? _sprite = null;

    Vector3 _originalPos;
    int _serveTargetCount;
    /// <summary>
    /// Seconds until the latest queued journey may begin. With a start clip of 1 second, three
    /// calls in a row wait 1, then 1 + 0.1 + 0.2 = 1.3, then 1.3 + 0.2 + 0.2 = 1.7.
    /// </summary>
    float _waitTime;
    Tween? _move;

    protected override void OnCreate()
    {
        base.OnCreate();
        _originalPos = _skeletalAnim.Object.Position;
        Listen<LevelEventDefine.CookerTimerFlowRateChanged>(_ =>
        {
            // At rest the idle clip keeps its own speed of 1, so the rate is passed on only while
            // something is being served.
            if (_serveTargetCount > 0) _skeletalAnim.SetTimeScale(TableMotion.FlowRate);
        });
    }

    public override async Task TransferTo(IServeTarget target)
    {
        ShowFigure(true);
        if (_serveTargetCount == 0)
        {
            Play("start", isLoop: false);
            _waitTime = _skeletalAnim.GetAnimationTime(Clip("start", Stage.Of(_linkId)));
        }
        else _waitTime += _serveTargetCount * WaitForEachPending + MoveTime;
        // Copied, because later calls raise the field while this one still waits.
        var wait = _waitTime;
        _serveTargetCount++;
        Start(() => base.TransferTo(target));
        if (!TableMotion.IsFlashWork) await this.CookingDelay(wait);
        if (TableMotion.IsFlashWork) { FlashWork(); return; }
        // Takes off the time that has passed for calls still to come. Waits overlap, so the
        // difference can fall below 0: after 1.7 - 1 = 0.7, the second call would take off 1.3.
        _waitTime = Math.Max(0, _waitTime - wait);
        if (_serveTargetCount > 0) await Travel(_containers.Find(place => place == target));   // else it has gone home meanwhile
    }

    /// <param name="target">The place whose product has changed its state.</param>
    public void ProductStateChange(SceneObject target)
    {
        if (target.GetInChildren<AbstractProductCooking>()?.IsReadyToServe != true) return;
        if (--_serveTargetCount <= 0) Rest(_originalPos);
    }

    public void FlashWork() => Rest(Vector3.Zero);

    public void ListClips(ClipList clips)
    {
        foreach (var stem in new[] { "start", "idle", _transAnimationName, _afterTransAnimationName })
            if (stem.Length > 0) clips.Add(_skeletalAnim, Clip(stem, clips.StageOf(_linkId)));
    }

    async Task Travel(ProductContainer? destination)
    {
        _move?.Kill();
        // A target that is not among _containers gives null here: the jug stays where it is, but
        // its clips still play.
        if (destination != null) _move = this.MoveTo(_movedTrans, destination.Object.WorldPosition + _offset, MoveTime);
        Play(_transAnimationName, isLoop: true);
        if (_afterTransAnimationName.Length == 0) return;
        await this.Delay(MoveTime);
        // Rest may have run during the delay, and this clip would then replace the idle one.
        if (_serveTargetCount > 0) Play(_afterTransAnimationName, isLoop: false);
    }

    void Rest(Vector3 position)
    {
        // The zero also tells calls that are still waiting in TransferTo not to send the jug out
        // again.
        _serveTargetCount = 0;
        _waitTime = 0;
        _move?.Kill();
        _movedTrans.Position = position;
        _skeletalAnim.PlaySkeletalClip(Clip("idle", Stage.Of(_linkId)), isLoop: true, timeScale: 1);
        ShowFigure(false);
    }

    void ShowFigure(bool isShown)
    {
        if (_sprite == null) return;
        _sprite.IsActive = !isShown;
        _skeletalAnim.Object.IsActive = isShown;
    }

    void Play(string stem, bool isLoop) => _skeletalAnim.PlaySkeletalClip(Clip(stem, Stage.Of(_linkId)), isLoop, TableMotion.FlowRate);

    /// <summary>
    /// Stem "idle" at stage 2 gives "idle2", or plain "idle" when _ignoreLv is set.
    /// </summary>
    string Clip(string stem, int stage) => _ignoreLv ? stem : $"{stem}{stage}";
}
