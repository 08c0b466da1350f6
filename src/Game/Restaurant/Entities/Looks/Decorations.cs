using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Plays the clips of the figure on its object, and stops the particles below it whenever one begins.</summary>
public sealed class ClipAnimation : SceneComponent
{
    Tween? _completeTween;

    public Figure? Animation => Object.Get<Figure>();

    /// <param name="complete">Called when the clip has played once, unless another one has begun by then.</param>
    public void PlayAnimation(string animClipName, bool isLoop, Action? complete = null)
    {
        if (Animation is not { } figure || !figure.Has(animClipName))
        {
            Log.Error("播放动画错误 不存在动画 " + animClipName);
            return;
        }
        RefreshTimeScale();
        figure.Play(animClipName, isLoop);
        _completeTween?.Kill();
        if (complete != null) _completeTween = Tween.Wait(figure.Length(animClipName) / figure.TimeScale, complete).WithDevice(this);
    }

    public void SetTimeScale(float scale) => Animation?.TimeScale = scale;

    public void RefreshTimeScale() => Object.GetAll<CookingParticleTimeScale>().ForEach(below => below.RefreshTimeScale());
}

/// <summary>Lets particles stand with the devices, in a pause and in frost, wherever in the kitchen they lie.</summary>
public sealed class CookingParticle : SceneComponent
{
    public Particles Effect = null!;

    protected override void OnCreate() => Effect.Object.Clock = Clock.Freezable;
}

/// <summary>Marks particles that end when a <see cref="ClipAnimation"/> above them begins a clip.</summary>
public sealed class CookingParticleTimeScale : SceneComponent
{
    public void RefreshTimeScale() => Object.GetAll<Particles>(evenInactive: true).ForEach(particles => particles.Stop());
}

/// <summary>Shows some of its objects now and then while the level runs: ripples on a pool.</summary>
public sealed class RandomShowObject : SceneComponent
{
    /// <summary>One object fewer than a number from this range is drawn, and the same one may be drawn twice.</summary>
    public int MinNum;

    public int MaxNum;

    /// <summary>Seconds.</summary>
    public float MinInterval;

    public float MaxInterval;

    /// <summary>Played once by each object that is shown.</summary>
    public string AnimationName = "";

    public SceneObject[] Objects = [];

    int _num;
    float _interval;

    static Random Dice => Game.Current.LookRandom;

    protected override void OnStart()
    {
        InitObjects();
        RefreshTime();
        Listen<LevelEventDefine.LevelUpdate>(message =>
        {
            if (!IsActing || (_interval -= message.IntervalTime) > 0) return;
            RandomShowObj();
            RefreshTime();
        });
    }

    public void RandomShowObj()
    {
        InitObjects();
        for (var i = 1; i < _num && Objects.Length > 0; i++)
        {
            var shown = Objects[Dice.Next(Objects.Length)];
            shown.IsActive = true;
            if (AnimationName.Length > 0) shown.Get<Figure>()?.Play(AnimationName, loop: false);
        }
    }

    void InitObjects()
    {
        foreach (var thing in Objects) thing.IsActive = false;
    }

    void RefreshTime()
    {
        _num = Dice.Next(MinNum, MaxNum + 1);
        _interval = float.Lerp(MinInterval, MaxInterval, Dice.NextSingle());
    }
}

/// <summary>Spins its object round the upright axis, also in a pause. Seen from the front, it grows narrow and wide again.</summary>
public sealed class Rotate : SceneComponent
{
    const float DegreesASecond = 100;

    float _angle;
    float _width;

    protected override void OnStart() => _width = Object.Scale.X;

    protected override void OnUpdate()
    {
        _angle = (_angle + DegreesASecond * Clock.Game.Delta) % 360;
        Object.Scale = Object.Scale with { X = _width * MathF.Cos(float.DegreesToRadians(_angle)) };
    }
}

/// <summary>Says how a patrolling walker rests here; it does nothing itself.</summary>
public sealed class PatrolWaypoint : SceneComponent
{
    public float StopProbability = 0.5f;

    /// <summary>Seconds.</summary>
    public float StopDuration = 3;

    public float StopDurationVariation = 2;
}
