using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Lets a level run without an interface: nothing is shown, nobody is asked, and a lost level is lost.</summary>
public sealed class SilentLevelScreens : ILevelScreens
{
    /// <summary>What the last level was worth, or null after a lost one.</summary>
    public GameResultWindowData? Won { get; private set; }

    /// <summary>Why the last level was lost.</summary>
    public LevelResult Lost { get; private set; }

    public Task<ILevelWindow> OpenLevelWindow()
    {
        Won = null;
        Lost = LevelResult.Unknown;
        return Task.FromResult<ILevelWindow>(new SilentLevelWindow());
    }

    public Task ShowFirstEnter() => Task.CompletedTask;

    public Task ShowPrepareCooking(BattleType battleType) => Task.CompletedTask;

    public void OpenPause()
    {
    }

    public void ShowFailReason(LevelResult result)
    {
        Lost = result;
        if (LevelManager.Instance is not { } level) return;
        LevelEventDefine.ShowGameFailed.SendEventMessage(result, level.LevelRuntimeData, level.LevelInfo);
        level.ShowGameFailWindow();
    }

    public void ShowWin(GameResultWindowData data) => Won = data;

    public void ShowFail(GameResultWindowData data)
    {
    }
}

/// <summary>Its dishes need as long as if they were seen flying.</summary>
sealed class SilentLevelWindow : ILevelWindow, IOwner
{
    const float FlightTime = 0.35f;

    readonly EventGroup _events = new();

    public SilentLevelWindow() =>
        _events.Listen<LevelEventDefine.FlyOrder>(message => Work.Start(() => Fly(message.FlyOrderData.CompleteCB), "Flight"));

    public bool IsAlive { get; private set; } = true;

    public Vector3 HudFailPos => default;

    public Loader? LoaderGoalIcon => null;

    public Task ShowEnterEffect() => Task.CompletedTask;

    public void OnUpdate()
    {
    }

    public Loader? GetLimitLoader(LimitType limitType) => null;

    public Vector3 GetRoleWorldPosition(PlayerType playerType) => default;

    /// <summary>The level's window ends with the level.</summary>
    public void Close()
    {
        IsAlive = false;
        _events.Dispose();
    }

    async Task Fly(Action<SceneObject?>? land)
    {
        using var shown = new ShownEffect(nameof(SilentLevelWindow));
        await GameTweenManager.Instance.DelayAsync(FlightTime, this);
        land?.Invoke(null);
    }
}
