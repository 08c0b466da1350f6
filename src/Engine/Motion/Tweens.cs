namespace Torvik.Quenbar.Engine.Motion;

/// <summary>All running tweens of a game.</summary>
public sealed class Tweens
{
    readonly List<Tween> _running = [];
    readonly List<Tween> _added = [];

    public int Count => _running.Count + _added.Count;

    internal void Add(Tween tween)
    {
        if (tween.IsListed) return;   // restarted in the same frame in which it ended
        tween.IsListed = true;
        _added.Add(tween);
    }

    internal void Step()
    {
        _running.AddRange(_added);
        _added.Clear();
        foreach (var tween in _running)
        {
            try { tween.Step(); }
            catch (Exception error)
            {
                Mistakes.Report($"[Tweens] {error}");
                tween.Kill();
            }
        }
        _running.RemoveAll(static tween => !(tween.IsListed = tween.IsActive));
    }

    /// <summary>Ends the tweens of a target, or of an id.</summary>
    public void Kill(object targetOrId, bool complete = false)
    {
        foreach (var tween in Matching(targetOrId)) tween.Kill(complete);
    }

    public void Pause(object targetOrId)
    {
        foreach (var tween in Matching(targetOrId)) tween.Pause();
    }

    public void Play(object targetOrId)
    {
        foreach (var tween in Matching(targetOrId)) tween.Play();
    }

    public void PauseAll()
    {
        foreach (var tween in _running.Concat(_added)) tween.Pause();
    }

    /// <summary>Ends every tween but those of the interface, without completing it.</summary>
    public void KillAll()
    {
        foreach (var tween in _running.Concat(_added).Where(tween => !tween.BelongsToUi).ToArray()) tween.Kill();
    }

    Tween[] Matching(object wanted) =>
        [.. _running.Concat(_added).Where(tween => tween.IsActive && (Equals(tween.Target, wanted) || Equals(tween.Id, wanted)))];
}
