using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

// Waits, movements and sounds, all of which stand still while the level is paused.
public abstract partial class CardEffect
{
    readonly List<Transition> _transitions = [];

    readonly Standstill _still = new();

    protected bool IsPause { get; private set; }

    void OnPause()
    {
        if (IsDispose) return;
        IsPause = true;
        foreach (var thing in Shown(Content)) _still.Hold(thing);
        _transitions.ForEach(_still.Hold);
    }

    void OnRunning()
    {
        IsPause = false;
        _still.Release();
    }

    static IEnumerable<SceneObject> Shown(UIComponent parent) => parent.Children.SelectMany(child => child switch
    {
        Graph { Shown.Target: { IsAlive: true } thing } => [thing],
        UIComponent component => Shown(component),
        _ => Enumerable.Empty<SceneObject>(),
    });

    /// <summary>Starts work that nobody awaits; it ends quietly with the effect.</summary>
    protected void Start(Func<Task> work) => Work.Start(work, GetType().Name);

    /// <summary>Waits on the level's clock. An effect that is gone by then ends here.</summary>
    protected async Task Delay(float seconds)
    {
        if (seconds > 0) await GameTweenManager.Instance.DelayAsync(seconds);
        if (IsGone) throw new OperationCanceledException();
    }

    protected void PlaySound(SoundEffect soundEffect, float delay = 0) => Start(async () =>
    {
        await Delay(delay);
        SEManager.Instance.Play(soundEffect);
    });

    protected void PlayTransition(Transition? transition)
    {
        if (transition == null) return;
        transition.Play();
        if (!_transitions.Contains(transition)) _transitions.Add(transition);
    }

    /// <summary>Makes an object of the world that the effect shows in a graph.</summary>
    protected static async Task<SceneObject> Create(string address, Graph holder, float scale = Camera.WorldUnit) =>
        await UiToolkitUtils.CreateObjectToGraph(address, holder, scale) ?? throw new InvalidOperationException($"There is no '{address}'");

    /// <summary>A place for an object of the world.</summary>
    protected Graph AddGraph(Vector2 position, int index) => Content.Insert(new Graph { Position = position, Touchable = false }, index);

    protected static Tween MoveTo(UIObject thing, Vector2 place, float seconds, Ease ease) =>
        Tween.Value(thing.Position, place, seconds, now => thing.Position = now).SetEase(ease).WithLevel(thing);

    protected static Tween ScaleTo(UIObject thing, float scale, float seconds, Ease ease) =>
        Tween.Value(thing.Scale, new(scale), seconds, now => thing.Scale = now).SetEase(ease).WithLevel(thing);
}
