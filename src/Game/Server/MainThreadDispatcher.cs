using System.Collections.Concurrent;

namespace Torvik.Quenbar.Server;

/// <summary>Brings what happens on other threads to the game's own, in its order.</summary>
public sealed class MainThreadDispatcher : SceneComponent
{
    sealed class Queue
    {
        public readonly ConcurrentQueue<Action> Actions = new();
    }

    static ConcurrentQueue<Action> Waiting => Game.Current.Get<Queue>().Actions;

    /// <summary>Made if there is none; it outlives every scene.</summary>
    public static MainThreadDispatcher Instance
    {
        get
        {
            if (Game.Current.World.FindComponent<MainThreadDispatcher>() is { } known) return known;
            var holder = new SceneObject(nameof(MainThreadDispatcher));
            holder.Keep();
            return holder.Add<MainThreadDispatcher>();
        }
    }

    public static void Init() => _ = Instance;

    /// <summary>Runs the action with the next frame, also when this is the game's thread already.</summary>
    public static void RunOnMainThread(Action action)
    {
        ArgumentNullException.ThrowIfNull(action);
        Waiting.Enqueue(action);
    }

    public static void RunOnMainThread<T>(Action<T> action, T value)
    {
        ArgumentNullException.ThrowIfNull(action);
        RunOnMainThread(() => action(value));
    }

    public static void RunOnMainThread<T1, T2>(Action<T1, T2> action, T1 first, T2 second)
    {
        ArgumentNullException.ThrowIfNull(action);
        RunOnMainThread(() => action(first, second));
    }

    public static void RunOnMainThread<T1, T2, T3>(Action<T1, T2, T3> action, T1 first, T2 second, T3 third)
    {
        ArgumentNullException.ThrowIfNull(action);
        RunOnMainThread(() => action(first, second, third));
    }

    protected override void OnCreate() => _ = Waiting;   // made here, before another thread asks for it

    protected override void OnUpdate()
    {
        while (Waiting.TryDequeue(out var action))
        {
            try { action(); }
            catch (Exception error) { Mistakes.Report($"[MainThreadDispatcher] {error}"); }
        }
    }
}
