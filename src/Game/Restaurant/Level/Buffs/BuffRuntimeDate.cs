using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Something that changes one side's work tables. Its id is the card that started it, -1 for the level itself.</summary>
public sealed class BuffEntity : DataEntry
{
    public const float NoEnd = -1;

    public BuffEntity(int sourceId, BuffType buffType, float value, float endTime)
    {
        Id = sourceId;
        BuffType = buffType;
        Value = value;
        EndTime = endTime;
        IsPermanent = endTime < 0;
    }

    public BuffType BuffType { get; }

    /// <summary>Percent for speeds; several add up.</summary>
    public float Value { get; }

    /// <summary>On the level's clock.</summary>
    public float EndTime { get; private set; }

    public bool IsPermanent { get; }

    public void UpdateEndTime(float endTime) => EndTime = endTime;
}

/// <summary>
/// The running buffs of one side. The same buff from the same source only gets a new end; from different sources they add up.
/// </summary>
public sealed class BuffRuntimeDate
{
    /// <summary>From here on cooking takes no time at all.</summary>
    const float FlashWork = 100;

    const float FlashRate = 100000;

    readonly EventGroup _events = new();
    readonly PlayerType _playerType;
    readonly List<BuffEntity> _buffs = [];

    public BuffRuntimeDate(PlayerType playerType)
    {
        _playerType = playerType;
        _events.Listen<LevelEventDefine.AddBuff>(AddBuff);
        _events.Listen<LevelEventDefine.LevelUpdate>(_ => OnUpdate());
    }

    static float IntervalTime => LevelManager.Instance?.IntervalTime ?? 0;

    public void AddBuff(LevelEventDefine.AddBuff added)
    {
        if (added.PlayerType != _playerType) return;
        if (_buffs.Find(buff => buff.BuffType == added.BuffType && buff.Id == added.SourceId) is { } known)
            known.UpdateEndTime(IntervalTime + added.Duration);
        else
            _buffs.Add(
                new(added.SourceId, added.BuffType, added.Value, added.Duration < 0 ? BuffEntity.NoEnd : IntervalTime + added.Duration));
        LevelEventDefine.AddBuffEnd.SendEventMessage(_playerType, added.SourceId, added.BuffType);
    }

    public void RemoveBuff(BuffEntity buff)
    {
        _buffs.Remove(buff);
        LevelEventDefine.RemoveBuffEnd.SendEventMessage(_playerType, buff.Id, buff.BuffType);
    }

    public void OnUpdate() => CheckInvalidBuff();

    public void CheckInvalidBuff()
    {
        for (var i = _buffs.Count - 1; i >= 0; i--)
            if (!_buffs[i].IsPermanent && _buffs[i].EndTime <= IntervalTime) RemoveBuff(_buffs[i]);
    }

    public bool HasBuff(BuffType buffType) => _buffs.Exists(buff => buff.BuffType == buffType);

    public float GetBuffValue(BuffType buffType) => _buffs.Where(buff => buff.BuffType == buffType).Sum(buff => buff.Value);

    /// <summary>How much faster than normal things cook.</summary>
    public float GetCookerTimerFlowRate(out bool isFlashWork)
    {
        var faster = GetBuffValue(BuffType.WorktableSpeedUp) + GetBuffValue(BuffType.WorktableSpeedDown);
        isFlashWork = faster >= FlashWork;
        return isFlashWork ? FlashRate : faster != 0 ? 1 / (1 - 0.01f * faster) : 1;
    }

    public void UnRegisterEvents() => _events.Dispose();
}
