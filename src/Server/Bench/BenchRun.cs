/*
 * Gives the loads of a bench one server link, the logged-in players and a shared list of timings.
 * A load can make a Timing with Time and pass it to Repeat, which runs a deed on a schedule for
 * each player and has Measure record how long it took or that it was lost. Deeds can reach the
 * server by Send or Ask, whose failures Measure counts as losses. Many deeds run at once, so the
 * figures are in concurrent queues and an interlocked counter.
 */
using System.Collections.Concurrent;
using System.Diagnostics;

namespace Torvik.Quenbar.Hosting;

/// <summary>What the loads of a bench share: the server, its players, and the figures.</summary>
sealed class BenchRun(ServerLink link, TimeSpan length)
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    public ServerLink Link { get; } = link;

    public TimeSpan Length { get; } = length;

    public List<LoginResult> Players { get; } = [];

    public ConcurrentQueue<Timing> Timings { get; } = [];

    /// <summary>Something that the report tells of, with one name and value a line.</summary>
    /// <param name="goal">Milliseconds for the 99th percentile.</param>
    public Timing Time(string name, double goal)
    {
        var timing = new Timing(name, goal);
        Timings.Enqueue(timing);
        return timing;
    }

    /// <summary>Fails unless the server answers with a success.</summary>
    public async Task<byte[]> Send(WireRequest request)
    {
        using var patience = new CancellationTokenSource(Patience);
        var answer = await Link.Send(request, patience.Token);
        return answer.Status == 200 ? answer.Body : throw new HttpRequestException($"{request}: {answer.Status}");
    }

    public async Task<T> Ask<T>(LoginResult? player, string path, ClientRequest request) where T : class
    {
        var envelope = WireJson.Read<HttpResponse>(await Send(WireRequest.Post(path, player?.SessionTicket, request)))!;
        // An envelope without a result is a failure even under status 200, with its message in the
        // exception.
        return WireJson.ResultOf<T>(envelope) ?? throw new HttpRequestException($"{path}: {envelope.ErrorMessage}");
    }

    /// <summary>Has each player do something again and again, all of them spread evenly over the period, and times it.</summary>
    public Task Repeat(IReadOnlyList<LoginResult> players, TimeSpan period, Timing timing, Func<LoginResult, Task> deed)
    {
        var began = Stopwatch.GetTimestamp();
        return Task.WhenAll(players.Select(async (player, index) =>
        {
            // With 4 players and a period of 10 seconds the first turns are at 0, 2.5, 5 and 7.5,
            // and the third player's next at 15 and 25, as long as they are before Length. Turns
            // are set from the common start, so after a slow deed an overdue one begins at once
            // and the schedule does not shift.
            for (var due = period * index / players.Count; due < Length; due += period)
            {
                if (due - Stopwatch.GetElapsedTime(began) is { Ticks: > 0 } wait) await Task.Delay(wait);
                await timing.Measure(() => deed(player));
            }
        }));
    }
}

sealed class Timing(string name, double goal)
{
    readonly ConcurrentQueue<double> _milliseconds = [];
    int _lost;

    public int Lost => _lost;

    public void Add(TimeSpan taken) => _milliseconds.Enqueue(taken.TotalMilliseconds);

    public void Lose() => Interlocked.Increment(ref _lost);

    /// <summary>
    /// Only a success gets a time. A failed request or a timeout adds to the lost count; other
    /// exceptions pass through to the caller.
    /// </summary>
    public async Task Measure(Func<Task> deed)
    {
        var began = Stopwatch.GetTimestamp();
        try
        {
            await deed();
            Add(Stopwatch.GetElapsedTime(began));
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException) { Lose(); }
    }

    /// <summary>Milliseconds.</summary>
    public double Percentile(int percent)
    {
        // Without samples the single NaN keeps the index below valid.
        var sorted = _milliseconds.Order().DefaultIfEmpty(double.NaN).ToList();
        // 200 samples and percent 99 give index 198, the 199th smallest. Percent must stay below
        // 100, where the index would be one past the end.
        return sorted[sorted.Count * percent / 100];
    }

    public override string ToString()
    {
        var key = name.Replace(' ', '_');
        return FormattableString.Invariant(
            $"""
            {key}_done {_milliseconds.Count}
            {key}_lost {Lost}
            {key}_median_ms {Percentile(50):0.0}
            {key}_p99_ms {Percentile(99):0.0}
            {key}_p99_goal_ms {goal}
            """);
    }
}
