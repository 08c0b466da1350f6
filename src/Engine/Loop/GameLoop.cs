/*
 * Queues callbacks posted from other threads or by awaits and runs them on the game's thread when
 * Game.Step calls Drain. Post returns at once, while Send returns only after its callback has run.
 * Send relies on Thread, which Game.Enter keeps up to date.
 */
using System.Collections.Concurrent;

namespace Torvik.Quenbar.Engine.Loop;

/// <summary>The one place where awaited work of the game resumes: its own thread, between two frames.</summary>
sealed class GameLoop : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> _posted = new();

    public int Thread { get; set; } = Environment.CurrentManagedThreadId;

    public override void Post(SendOrPostCallback d, object? state) => _posted.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        // Queueing here would wait forever, since the waiting thread is the one that drains.
        if (Environment.CurrentManagedThreadId == Thread) { d(state); return; }
        using var done = new ManualResetEventSlim();
        Post(_ => { try { d(state); } finally { done.Set(); } }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    public void Drain()
    {
        // A callback posted while draining still runs in this same call.
        while (_posted.TryDequeue(out var posted))
        {
            try { posted.Call(posted.State); }
            catch (Exception error) { Mistakes.Report($"[Loop] {error}"); }
        }
    }
}
