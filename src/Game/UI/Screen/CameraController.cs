/*
 * Drives the main camera in two ways. Moves by code go from MoveToTarget, after an optional delay,
 * to MoveToPos, whose tween ends in Arrive and Finish, where the waiting callback is used up.
 * Fingers come in through the pointer events, subscribed only while the component is enabled, and
 * act only as far as PanEnabled and ZoomEnabled allow; both start as false.
 */
namespace Torvik.Quenbar.Common.TKCamera;

/// <summary>Moves and zooms the <see cref="Camera"/> on the same object, by code or by the player's fingers.</summary>
public sealed class CameraController : SceneComponent
{
    Action? _displayFinishedCB;
    /// <summary>
    /// True from the first dragged step until a finger is lifted, which keeps PanStarted and
    /// PanFinished in pairs.
    /// </summary>
    bool _isPanning;

    public event Action? PanStarted, PanFinished;

    /// <summary>
    /// Looked up at each access. It is null without a main camera, and also, with no warning, when
    /// that camera has no controller.
    /// </summary>
    public static CameraController? Instance
    {
        get
        {
            if (Camera.Main is { } main) return main.Object.Get<CameraController>();
            Log.Warning("[CameraController] Can't find main Camera.");
            return null;
        }
    }

    Camera Camera2D => Object.Get<Camera>() ?? throw new InvalidOperationException($"'{Object.Path}' has no camera");

    public bool IsMoving { get; private set; }

    public bool PanEnabled { get; set; }

    public bool ZoomEnabled { get; set; }

    /// <summary>
    /// Half the height that is seen at zoom 1. Dividing it by the zoom gives the size seen now.
    /// </summary>
    static float HalfHeight => Game.Current.View.Height / 2 / Camera.WorldUnit;

    protected override void OnEnable()
    {
        Game.Current.Pointers.Moved += Follow;
        Game.Current.Pointers.Up += EndPan;
    }

    protected override void OnDisable()
    {
        Game.Current.Pointers.Moved -= Follow;
        Game.Current.Pointers.Up -= EndPan;
    }

    /// <summary>Called once when the running move ends, or when the next one is refused.</summary>
    public void SetDisplayFinishedCB(Action? cb) => _displayFinishedCB = cb;

    public void AddDisplayFinishedCB(Action cb) => _displayFinishedCB += cb;

    public void RemoveDisplayFinishedCB(Action cb) => _displayFinishedCB -= cb;

    /// <param name="newSize">Half the height that is seen, in world units.</param>
    public void UpdateScreenSize(float newSize, float duration, Action? finishedCb = null)
    {
        var camera = Camera2D;
        // The tween runs over the size and derives the zoom: with a HalfHeight of 5, going from
        // size 5 to 2.5 takes the zoom from 1 to 2. The size is a divisor, so it must stay above
        // 0.
        Tween.Value(HalfHeight / camera.Zoom, newSize, duration, size => camera.Zoom = HalfHeight / size)
            .SetEase(Ease.QuadInOut)
            .SetTarget(camera)
            .OnComplete(finishedCb);
    }

    /// <summary>
    /// The value is a size, not a Camera.Zoom: a larger one shows more of the world.
    /// </summary>
    public void ZoomToValue(float zoomValue, float duration) => UpdateScreenSize(zoomValue, duration);

    public bool MoveToTarget(SceneObject target, float duration, float delay) =>
        MoveToTarget(target.WorldPosition, duration, delay, overWrite: false);

    /// <returns>False when another move is running and must not be replaced.</returns>
    public bool MoveToTarget(Vector3 position, float duration, float delay, bool overWrite)
    {
        if (IsMoving && !overWrite)
        {
            // This uses up the callback while the older move is still under way, so that move's
            // arrival calls nothing unless a new one is set.
            Finish();
            return false;
        }
        // Set before the delay, so that a move still waiting to start also counts as running.
        IsMoving = true;
        if (delay <= 0) return MoveToPos(position, duration);
        Start(async () =>
        {
            await Clock.Game.Delay(delay, this);
            MoveToPos(position, duration);
        });
        return true;
    }

    public bool MoveToPos(Vector3 position, float duration)
    {
        // Moves are tied to Object and the size tween to the camera, so a new move leaves a
        // running zoom alone.
        Game.Current.Tweens.Kill(Object);
        void Arrive()
        {
            (IsMoving, Object.WorldPosition) = (false, position);
            // IsMoving is already false, so the callback can start the next move without being
            // refused.
            Finish();
        }
        // Without a duration the camera jumps, and the callback runs before this method returns.
        if (duration <= 0) Arrive();
        else
            Tween.Value(Object.WorldPosition, position, duration, place => Object.WorldPosition = place)
                .SetTarget(Object)
                .OnComplete(Arrive);
        return true;
    }

    void Finish()
    {
        var finished = _displayFinishedCB;
        // Cleared before the call, so that a callback set from inside the old one survives for the
        // next move.
        _displayFinishedCB = null;
        finished?.Invoke();
    }

    public static void SetMoveable(bool enabled)
    {
        if (Instance is not { } camera) return;
        Log.Notice($"设置相机是否可以移动 camera = {camera.Name}, enabled = {enabled}");
        camera.PanEnabled = camera.ZoomEnabled = enabled;
    }

    /// <summary>
    /// Z counts as well: an offset of (3, 4, 0) gives 5, and (3, 4, 12) gives 13.
    /// </summary>
    public float Get2dDistanceFromTarget(Vector3 position) => Vector3.Distance(Object.WorldPosition, position);

    /// <summary>One finger pulls the world along, two fingers stretch it.</summary>
    void Follow(Finger finger)
    {
        if (finger.StartedOverUi || !finger.IsDragging) return;
        var other = Game.Current.Pointers.Fingers.FirstOrDefault(one => one != finger && !one.StartedOverUi);
        var camera = Camera2D;
        // With two fingers down and zoom switched off neither branch runs, so a second finger also
        // halts panning.
        if (other != null && ZoomEnabled)
        {
            // Compares the distance before this finger's step with the one after it: from 100 to
            // 110 multiplies the zoom by 1.1. Starting distances of 1 or less are skipped, which
            // keeps the divisor away from zero.
            var before = Vector2.Distance(finger.Place - finger.Step, other.Place);
            if (before > 1) camera.Zoom *= Vector2.Distance(finger.Place, other.Place) / before;
        }
        else if (other == null && PanEnabled)
        {
            if (!_isPanning) PanStarted?.Invoke();
            _isPanning = true;
            // The camera goes against the finger so that the world follows it. Dividing by the
            // zoom keeps the pace: at zoom 2 the same step moves it half as far.
            Object.Position += new Vector3(-finger.Step.X, finger.Step.Y, 0) / (Camera.WorldUnit * camera.Zoom);
        }
    }

    void EndPan(Finger finger)
    {
        // A finger lifted without a pan raises nothing.
        if (!_isPanning) return;
        _isPanning = false;
        PanFinished?.Invoke();
    }

    public static void ZoomEnable(bool enabled) => Instance?.ZoomEnabled = enabled;

    public static void PanEnable(bool enabled) => Instance?.PanEnabled = enabled;
}
