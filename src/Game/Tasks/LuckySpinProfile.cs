using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Tasks;

/// <summary>The spins that the player may still make.</summary>
public sealed class LuckySpinProfile : PersistentScriptableObject
{
    public int GeneralLeftPlayCnt;
    public int SuperLeftPlayCnt;

    /// <summary>From when the shop offers the next free spin, UTC.</summary>
    public string LuckySpinFreeResetTime = "";

    public DateTime GetNextRefreshTime() => DateTimeUtils.Convert2DateTime(LuckySpinFreeResetTime);

    public bool IsFree() =>
        EntryUnlockHelper.IsEntryUnlock(SharedConsts.LuckySpinSystemId) && GetNextRefreshTime() <= TimeKit.GetServerTimeUtc();

    /// <summary>The free spin was taken: the next one comes a day later.</summary>
    public void ResetFree()
    {
        LuckySpinFreeResetTime = TimeKit.GetServerTimeUtc().AddDays(1).ToUnifiedString();
        SaveToCache();
    }

    public int GetAllLeftPlayCnt() => GeneralLeftPlayCnt + SuperLeftPlayCnt;

    [RedPointCount(RedPointEventType.ButtonCollection_LuckySpin)]
    public static int CountSpins() => GameSave.Current.Get<LuckySpinProfile>().GetAllLeftPlayCnt();

    public void AddPlayCnt(LuckySpinType type, int cnt)
    {
        if (type == LuckySpinType.General) GeneralLeftPlayCnt += cnt;
        else SuperLeftPlayCnt += cnt;
        LuckySpinEventDefine.LuckySpinUpdatePlayCnt.SendEventMessage(type);
        RedPointEventSystem.Instance.NotifySubject(SubjectType.ButtonCollection_LuckySpin);
        SaveToCache();
    }
}
