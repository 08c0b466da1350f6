/*
 * Holds separate ways to keep things coming to the work table. IntervalProductGenerator is driven
 * by level events: prepare reads the interval, start arms the countdown, and each level update
 * counts it down and raises CreateProductEvent at zero. MoveingProductGenerator sends a dispenser
 * along a path at each call and takes it back into a pool after the ride or after its hand-over.
 * OldMoveingProductGenerator starts its objects one after another on endless loops and needs no
 * further calls.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Calls for a new product again and again, about once in the cook time of its device.</summary>
public sealed class IntervalProductGenerator : SceneComponent
{
    const float FirstWait = 0.1f;
    const float FlashInterval = 1;
    const float SlowestRate = 0.5f;
    const float FastestRate = 2;

    public int LinkedId;
    public SceneEvent CreateProductEvent = new();

    readonly DeviceSound _sound = new();
    float _intervalTime;
    float _createCountdown;
    bool _startWork;

    protected override void OnEnable()
    {
        Listen<LevelEventDefine.WorkTableStartPrepare>(_ => Initialize());
        Listen<LevelEventDefine.WorkTableStartWork>(_ => StartWork());
        Listen<LevelEventDefine.LevelUpdate>(message => Count(message.IntervalTime));
    }

    protected override void OnDisable() => StopListening();

    protected override void OnUpdate() => _sound.Follow(Object);

    protected override void OnDestroy() => _sound.Stop(SoundEffect.flow, isNeedFade: false);

    /// <summary>
    /// Has to run before the first product is made: that product comes after FirstWait, but the
    /// next countdown is built on this interval.
    /// </summary>
    public void Initialize() =>
        _intervalTime = GameConfig.Current.Get<DeviceConfig>().GetCookTime(LinkedId, LevelManager.Instance!.GetEntityLevel(LinkedId));

    public void StartWork()
    {
        _startWork = true;
        _createCountdown = FirstWait;
        _sound.PlayLooping(SoundEffect.flow);
    }

    public void CreateProduct() => CreateProductEvent.Invoke();

    void Count(float seconds)
    {
        if (!_startWork || LevelManager.Instance?.WorktableIsRunning != true) return;
        var isFlashWork = TableMotion.IsFlashWork;
        // Flash work cuts a long countdown to one second at most. Otherwise time runs at the
        // cooking rate, held between 0.5 and 2, so even a rate of 0 counts down at half speed.
        _createCountdown = isFlashWork
            ? Math.Min(_createCountdown, FlashInterval) - seconds
            : _createCountdown - seconds * Math.Clamp(TableMotion.FlowRate, SlowestRate, FastestRate);
        if (_createCountdown > 0) return;
        CreateProduct();
        // Shifts the interval by up to one second either way: a cook time of 5 gives 4 to just
        // under 6. Time beyond zero is dropped, so one update makes one product at most.
        _createCountdown = isFlashWork ? FlashInterval : _intervalTime + 2 * Game.Current.Random.NextSingle() - 1;
    }
}

/// <summary>A belt. Its items are copies of one dispenser; each is used once or rides to the end, then waits for its next ride.</summary>
public sealed class MoveingProductGenerator : SceneComponent
{
    public List<SceneObject> PathPoints = [];

    /// <summary>On an object that is authored as inactive.</summary>
    public IngredientContainer Ingredient = null!;

    /// <summary>Seconds for the whole path.</summary>
    public float MoveTime;

    /// <summary>
    /// Copies that are off the belt and inactive. The top one may still have a product in flight.
    /// </summary>
    readonly Stack<IngredientContainer> _targetPool = [];
    readonly List<IngredientContainer> _riding = [];

    /// <summary>The one that is farthest along comes first.</summary>
    public IReadOnlyList<IngredientContainer> Riding => _riding;

    public void GeneratorMoveTarget() => GeneratorMoveTarget([.. PathPoints.Select(point => point.WorldPosition)]);

    public void GeneratorMoveTarget(Vector3[] positions)
    {
        var item = GetTarget();
        item.Object.WorldPosition = positions[0];
        item.Object.Scale = Ingredient.Object.Scale;
        item.Object.IsActive = true;
        var area = item.Object.GetInChildren<TapArea>();
        area?.IsEnabled = true;
        // A fresh event for each ride drops the listeners of the ride before. The one added next
        // turns off tapping once the item is served.
        item.ServeEvent = new();
        item.ServeEvent.AddListener(() => area?.IsEnabled = false);
        _riding.Add(item);
        var ride = TableMotion.AlongPath(item.Object, positions, MoveTime).WithDevice(this)
            .OnComplete(() => Recycle(item))
            .OnKill(() => _riding.Remove(item));
        // A hand-over takes the item off the belt by killing its ride, then recycles it after its
        // last clip. Set anew for each ride, so that a reused copy kills its present tween and not
        // an old one.
        item.Object.Get<CustomProductTransition>()?.SetAction(() => ride.Kill(), null, () => Recycle(item));
    }

    IngredientContainer GetTarget()
    {
        // The clips can end before the product arrives, so a recycled copy may still be under way.
        // Then a new copy is made and the used one stays in the pool.
        if (_targetPool.TryPeek(out var used) && used.Object.Get<CustomProductTransition>()?.IsUnderWay != true) return _targetPool.Pop();
        var copy = Templates.Copy(Ingredient.Object, Object);
        copy.Get<CustomProductTransition>()?.InitIdleAnimation();
        return copy.Get<IngredientContainer>()!;
    }

    void Recycle(IngredientContainer item)
    {
        item.Object.IsActive = false;
        _targetPool.Push(item);
    }
}

/// <summary>A rail in the background on which the same objects go round. Neither pause nor frost stops it.</summary>
public sealed class OldMoveingProductGenerator : SceneComponent
{
    [Authored] List<SceneObject> _pathPoints = [];
    [Authored] List<SceneObject> _moveTras = [];

    /// <summary>One companion for each moving object.</summary>
    [Authored] List<SceneObject> _sameMoveTras = [];

    /// <summary>Seconds between two starts.</summary>
    [Authored] float _intervalTime = 0;

    /// <summary>Seconds for one pass.</summary>
    [Authored] float _moveTime = 0;

    protected override void OnStart()
    {
        foreach (var thing in _moveTras.Concat(_sameMoveTras)) thing.WorldPosition = _pathPoints[0].WorldPosition;
        Start(IngredientLoopMove);
    }

    async Task IngredientLoopMove()
    {
        Vector3[] positions = [.. _pathPoints.Select(point => point.WorldPosition)];
        for (var i = 0; i < _moveTras.Count && IsActing; i++)
        {
            // As a child the companion travels along without a tween of its own. With fewer
            // companions than objects none is attached, which also keeps the index in range.
            if (_sameMoveTras.Count >= _moveTras.Count) _sameMoveTras[i].SetParent(_moveTras[i]);
            MoveToPoints(_moveTras[i], positions);
            // The delay sets the gaps: four objects with a pass of 12 seconds and an interval of 3
            // are spread evenly over the rail.
            await Clock.Game.Delay(_intervalTime, this);
        }
    }

    void MoveToPoints(SceneObject item, Vector3[] positions) =>
        TableMotion.AlongPath(item, positions, _moveTime).SetTarget(item).SetLoops(-1).OnLoop(() =>
        {
            // Each new pass shows the first child again, in case it was hidden on the way.
            if (item.Children is [var first, ..]) first.Get<HideObjectInWorking>()?.ShowGo();
        });
}

/// <summary>Marks an object; it does nothing.</summary>
public sealed class CustomerEntityGenerator : SceneComponent;
