namespace Torvik.Quenbar.Tasks;

/// <summary>An event that runs for some days.</summary>
public abstract class BaseActivity
{
    public abstract void Initialize();
}

/// <summary>All events of the game, in their order.</summary>
public sealed class ActivityManager
{
    public List<BaseActivity> Activities { get; } = [];

    public void Init()
    {
        foreach (var activity in Activities) activity.Initialize();
    }
}
