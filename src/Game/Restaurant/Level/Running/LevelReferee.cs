using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// Holds the status of a running level and decides how it ends. Every change of status is told to all that run by the level's clock.
/// </summary>
public abstract class LevelReferee : IDisposable
{
    static readonly string[] PausingWindows = ["RestaurantPauseWindow", "PurchaseShortcutPropWindow", "GameFailReasonWindow"];

    const float SoundFadeOut = 0.4f;

    readonly EventGroup _events = new();
    int _showingEffectCount;
    int _pausedWindowCount;

    protected LevelReferee(LevelInfo levelInfo, LevelRuntimeData levelRuntimeData)
    {
        (LevelInfo, LevelRuntimeData) = (levelInfo, levelRuntimeData);
        SetClocks(LevelStatus.PreStart);
        RegisterEvents();
    }

    public LevelResult Result { get; private set; }

    public LevelStatus Status { get; private set; }

    protected LevelInfo LevelInfo { get; }

    protected LevelRuntimeData LevelRuntimeData { get; }

    /// <summary>Judges a running level; anything but <see cref="LevelResult.Normal"/> ends or stops it.</summary>
    protected abstract LevelResult CheckResult();

    /// <summary>Judges a level that only waits for its last effects.</summary>
    protected abstract LevelResult CheckSettling();

    /// <summary>Each frame. A paused or finished level is not judged.</summary>
    public void OnUpdate()
    {
        if (Status is LevelStatus.Paused or LevelStatus.Finish) return;
        if (Result == LevelResult.Settling)
        {
            LevelEventDefine.Settling.SendEventMessage();   // the last guest's money counts too, so it is told first
            Result = CheckSettling();
        }
        else Result = CheckResult();
        if (Result is not (LevelResult.Normal or LevelResult.Settling)) Settlement(Result);
    }

    /// <returns>False when the status cannot follow the present one; then nothing is told.</returns>
    public virtual bool ChangeStatus(LevelStatus status, bool force = false)
    {
        var isPossible = status switch
        {
            LevelStatus.Paused => Status == LevelStatus.Running || (force && Status == LevelStatus.WaitFinish),
            LevelStatus.WaitFinish => Status == LevelStatus.Running,
            LevelStatus.Running => force || Status != LevelStatus.Finish,
            LevelStatus.Finish => Status is LevelStatus.Paused or LevelStatus.Running or LevelStatus.WaitFinish,
            _ => true,
        };
        if (!isPossible || status == LevelStatus.PreStart) return isPossible;
        Log.Info($"修改游戏为 {status} 状态, 修改之前是 {Status} 状态");
        Status = status;
        SetClocks(status);
        switch (status)
        {
            case LevelStatus.Paused: LevelEventDefine.GamePause.SendEventMessage(); break;
            case LevelStatus.Running: LevelEventDefine.GameRunning.SendEventMessage(); break;
            case LevelStatus.WaitFinish: LevelEventDefine.GameWaitFinish.SendEventMessage(); break;
            case LevelStatus.Finish: LevelEventDefine.GameFinish.SendEventMessage(); break;
        }
        return true;
    }

    public void Dispose()
    {
        _events.Dispose();
        SetClocks(LevelStatus.PreStart);
    }

    protected virtual void Settlement(LevelResult result)
    {
        SEManager.Instance.FadeOut(SoundFadeOut);
        switch (result)
        {
            case LevelResult.TimeOverWin: if (ChangeStatus(LevelStatus.Finish)) LevelEventDefine.TimeOverWin.SendEventMessage(); break;
            case LevelResult.CustomerOverWin:
                if (ChangeStatus(LevelStatus.Finish)) LevelEventDefine.CustomerOverWin.SendEventMessage();
                break;
            case LevelResult.GiveUp: Fail(LevelStatus.Finish, result); break;
            case > LevelResult.Normal and < LevelResult.Settling: Fail(LevelStatus.Paused, result); break;
        }
        Log.Notice($"result is {result}");
    }

    protected LevelResult CheckSpecialConditions()
    {
        if (LevelInfo.NoAwayVisitors && LevelRuntimeData.CurLostCustomerCount > 0) return LevelResult.LostCustomer;
        if (LevelInfo.NoTrash && LevelRuntimeData.ThrowCount > 0) return LevelResult.ThrowAway;
        return LevelInfo.NoBurn && LevelRuntimeData.BurntCount > 0 ? LevelResult.Burned : LevelResult.Normal;
    }

    /// <summary>An effect that ended twice must not hold the level up for ever.</summary>
    protected bool CheckEffectsShowOver()
    {
        Log.Verbose($"_showingEffectCount  is {_showingEffectCount}");
        return _showingEffectCount <= 0;
    }

    public static LevelResult GenerateResult(LevelResult result) => result;

    protected virtual void RegisterEvents()
    {
        _events.Listen<UISystemEventDefine.OpenWindow>(message => WindowOpened(message.ViewName));
        _events.Listen<UISystemEventDefine.ViewDidClose>(message => WindowClosed(message.WindowView.ViewEntry.ViewClass));
        _events.Listen<LevelEventDefine.LevelStart>(_ => ChangeStatus(LevelStatus.Running));
        _events.Listen<LevelEventDefine.GameResume>(_ => Resume());
        _events.Listen<LevelEventDefine.ChangeGameStatus>(message => ChangeStatus(message.LevelStatus));
        _events.Listen<LevelEventDefine.ShowRestaurantEffectStart>(message => CountEffects(1, message.Source));
        _events.Listen<LevelEventDefine.ShowRestaurantEffectEnd>(message => CountEffects(-1, message.Source));
        _events.Listen<LevelEventDefine.ShowGameFailed>(_ => ChangeStatus(LevelStatus.Finish));
    }

    static void SetClocks(LevelStatus status)
    {
        Clock.Level.IsRunning = status == LevelStatus.Running;
        Clock.Pausable.IsRunning = status != LevelStatus.Paused;
    }

    void WindowOpened(string window)
    {
        if (!LevelInfo.IsPveLevel || !PausingWindows.Contains(window)) return;
        _pausedWindowCount++;
        ChangeStatus(LevelStatus.Paused);
    }

    void WindowClosed(string window)
    {
        if (!LevelInfo.IsPveLevel || !PausingWindows.Contains(window)) return;
        if (--_pausedWindowCount <= 0) ChangeStatus(LevelStatus.Running);
    }

    /// <summary>Comes two seconds after a second chance. Whatever has stopped the level since then holds it.</summary>
    void Resume()
    {
        var isLost = Result is not (LevelResult.Unknown or LevelResult.Normal);
        if (_pausedWindowCount <= 0 && !isLost && !GuideManager.Instance.IsInGuide) ChangeStatus(LevelStatus.Running);
    }

    void CountEffects(int change, string source)
    {
        _showingEffectCount += change;
        Log.Verbose($"-------------------------- showingEffectCount is {_showingEffectCount}, source = {source}");
    }

    void Fail(LevelStatus status, LevelResult result)
    {
        ChangeStatus(status, force: true);   // also a level that waited for its last effects stands while the player thinks
        LevelEventDefine.GameFailTriggered.SendEventMessage(LevelRuntimeData, LevelInfo, result);
    }
}
