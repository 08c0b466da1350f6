namespace Torvik.Quenbar.Tasks;

/// <summary>An event that runs for some days.</summary>
public abstract class BaseActivity
{
    public abstract string GetActivityName();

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

    /// <summary>The template of an event's button in the side menu.</summary>
    public static string IconAddressOf(string activityName) => $"Assets/Game/Common/Prefabs/ActivityIcon/{activityName}.prefab";

    /// <summary>No event comes from the server yet.</summary>
    public Task GetAllServerActivityData() => Task.CompletedTask;

    public List<BaseActivity> GetAllCanShowEnterLeftMenuActivity() => [];

    public List<BaseActivity> GetAllCanShowEnterRightMenuActivity() => [];
}
