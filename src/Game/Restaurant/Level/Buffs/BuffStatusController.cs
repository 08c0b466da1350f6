/*
 * Turns the running buffs of one side into states that its work tables can read: frozen, served
 * automatically, and how fast they cook. BuffRuntimeDate owns the buffs and changes its list
 * before it sends AddBuffEnd or RemoveBuffEnd. Those messages lead to Refresh, which derives the
 * matching state anew from the whole list, so nothing here counts buffs. UnRegisterEvents ends the
 * listening of both objects.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Restaurant.Level;

public enum BuffStatus { WorktableFreeze = 1, AutoServer = 2 }

/// <summary>Something that a status does again and again.</summary>
public sealed class BuffStatusUpdateEntry
{
    public required BuffStatus BuffStatus { get; init; }

    /// <summary>Seconds.</summary>
    public required float UpdateInterval { get; init; }

    /// <summary>
    /// Starts at 0, so the first update with a positive step already reloads it.
    /// </summary>
    public float UpdateCountdown;
}

/// <summary>What the buffs of one side mean for its work tables. Every change is told, also one that changes nothing.</summary>
public sealed class BuffStatusController
{
    const float AutoServerInterval = 0.2f;

    readonly EventGroup _events = new();
    readonly PlayerType _playerType;
    readonly List<BuffStatusUpdateEntry> _statusUpdateEntries = [];

    public BuffStatusController(PlayerType playerType)
    {
        _playerType = playerType;
        BuffRuntimeDate = new(playerType);
        _events.Listen<LevelEventDefine.AddBuffEnd>(message => Refresh(message.PlayerType, message.BuffType));
        _events.Listen<LevelEventDefine.RemoveBuffEnd>(message => Refresh(message.PlayerType, message.BuffType));
        _events.Listen<LevelEventDefine.LevelUpdate>(message => OnUpdate(message.IntervalTime));
    }

    public BuffRuntimeDate BuffRuntimeDate { get; }

    public List<BuffStatus> BuffStatusList { get; } = [];

    /// <summary>The speed of cooking, 1 is normal.</summary>
    public float CookerTimerFlowRate { get; private set; } = 1;

    /// <summary>Everything is done at once.</summary>
    public bool CookerIsFlashWork { get; private set; }

    public bool IsWorktableFreeze => BuffStatusList.Contains(BuffStatus.WorktableFreeze);

    public bool IsAutoServer => BuffStatusList.Contains(BuffStatus.AutoServer);

    public void OnUpdate(float intervalTime)
    {
        foreach (var entry in _statusUpdateEntries)
            if ((entry.UpdateCountdown -= intervalTime) <= 0) entry.UpdateCountdown = entry.UpdateInterval;
    }

    public void UnRegisterEvents()
    {
        _events.Dispose();
        BuffRuntimeDate.UnRegisterEvents();
    }

    /// <summary>
    /// Messages of both sides arrive here, hence the check of the side. A new BuffType needs a
    /// case: AddBuff stores any type first, and the throw comes only afterwards.
    /// </summary>
    void Refresh(PlayerType playerType, BuffType buffType)
    {
        if (playerType != _playerType) return;
        switch (buffType)
        {
            case BuffType.WorktableFreeze: RefreshWorktableFreezeStatus(); break;
            case BuffType.WorktableSpeedUp or BuffType.WorktableSpeedDown: RefreshCookerTimerFlowRate(); break;
            case BuffType.AutoServer: RefreshAutoServerStatus(); break;
            default: throw new ArgumentOutOfRangeException(nameof(buffType));
        }
    }

    void RefreshWorktableFreezeStatus()
    {
        // Asks the list, not the message: when one of two freezes from different sources ends, the
        // tables stay frozen.
        SetStatus(BuffStatus.WorktableFreeze, BuffRuntimeDate.HasBuff(BuffType.WorktableFreeze));
        LevelEventDefine.WorktableFreezeStatusChanged.SendEventMessage(_playerType, IsWorktableFreeze);
    }

    void RefreshCookerTimerFlowRate()
    {
        // Speeds add up as percent: 50 gives 1 / (1 - 0.5) = 2, -100 gives 0.5, and from 100 on it
        // is flash work, which also keeps the divisor above zero.
        CookerTimerFlowRate = BuffRuntimeDate.GetCookerTimerFlowRate(out var isFlashWork);
        CookerIsFlashWork = isFlashWork;
        LevelEventDefine.CookerTimerFlowRateChanged.SendEventMessage(_playerType, CookerTimerFlowRate, isFlashWork);
    }

    void RefreshAutoServerStatus()
    {
        var isOn = BuffRuntimeDate.HasBuff(BuffType.AutoServer);
        SetStatus(BuffStatus.AutoServer, isOn);
        // A renewed buff keeps its entry, so its countdown runs on instead of starting over.
        if (!isOn) _statusUpdateEntries.RemoveAll(entry => entry.BuffStatus == BuffStatus.AutoServer);
        else if (!_statusUpdateEntries.Exists(entry => entry.BuffStatus == BuffStatus.AutoServer))
            _statusUpdateEntries.Add(new() { BuffStatus = BuffStatus.AutoServer, UpdateInterval = AutoServerInterval });
    }

    void SetStatus(BuffStatus status, bool isOn)
    {
        // Each status is listed at most once, so a single Remove switches it off.
        if (!isOn) BuffStatusList.Remove(status);
        else if (!BuffStatusList.Contains(status)) BuffStatusList.Add(status);
    }
}
