namespace Torvik.Quenbar.Duel;

/// <summary>The one way into a duel: it holds the player's session, and the robot when one stands in for the opponent.</summary>
public sealed class RestaurantPvpManager : Singleton<RestaurantPvpManager>
{
    IPvpEvent? _pkEvent;
    RobotManager? _robotManager;

    /// <summary>The cards that the player takes into the duel.</summary>
    public List<int> UsedCardIds = [];

    public IPvpEvent PKEvent => _pkEvent ??= new UserPvpEvent();

    public RobotManager RobotManager => _robotManager ??= new();

    public bool IsMatchmakingWithRobot { get; private set; }

    /// <summary>Of the running or last duel; null before the first search.</summary>
    public RestaurantPvpRuntimeData? RuntimeData => PKEvent.RuntimeData;

    /// <summary>True once an opponent is found and the duel's connection stands.</summary>
    public Task<bool> StartMatchmaking()
    {
        IsMatchmakingWithRobot = RobotManager.IsMatchmakingWithRobot();
        if (IsMatchmakingWithRobot) RobotManager.StartMatchmaking();
        return PKEvent.StartMatchmaking();
    }

    public void StopMatchmaking()
    {
        PKEvent.StopMatchmaking();
        _robotManager?.StopMatchmaking();
    }

    public void CheckClearRobot() => _robotManager?.ClearRobot();
}
