namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>Sparks, figures and transitions that stand still for a while and then go on, each at its own speed.</summary>
sealed class Standstill
{
    readonly List<Action> _resume = [];

    /// <summary>Everything that moves in an object and below it.</summary>
    public void Hold(SceneObject thing)
    {
        foreach (var sparks in thing.GetAll<Particles>(evenInactive: true)) if (!sparks.IsPaused) Hold(sparks.Pause, sparks.Resume);
        foreach (var figure in thing.GetAll<Figure>(evenInactive: true))
            if (figure.TimeScale is not 0 and var speed) Hold(() => figure.TimeScale = 0, () => figure.TimeScale = speed);
    }

    public void Hold(Transition transition)
    {
        if (transition.TimeScale is not 0 and var speed) Hold(() => transition.TimeScale = 0, () => transition.TimeScale = speed);
    }

    public void Release()
    {
        foreach (var resume in _resume) resume();
        _resume.Clear();
    }

    void Hold(Action stop, Action resume)
    {
        stop();
        _resume.Add(resume);
    }
}
