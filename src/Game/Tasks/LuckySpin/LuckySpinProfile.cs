using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Tasks;

/// <summary>The spins that the player may still make.</summary>
public sealed class LuckySpinProfile : SavedProfile
{
    /// <summary>Hours from one free spin to the next.</summary>
    public const int ResetTime = 24;

    public int GeneralLeftPlayCnt;
    public int SuperLeftPlayCnt;

    /// <summary>From when the shop offers the next free spin, UTC.</summary>
    public string LuckySpinFreeResetTime = "";

    public static LuckySpinProfile Current => GameSave.Current.Get<LuckySpinProfile>();

    public bool IsUnLock => EntryUnlockHelper.IsEntryUnlock(SharedConsts.LuckySpinSystemId);

    public DateTime GetNextRefreshTime() => TimeKit.GetEndOfWait(ref LuckySpinFreeResetTime, TimeSpan.FromHours(ResetTime));

    public bool IsFree() => IsUnLock && GetNextRefreshTime() <= TimeKit.GetServerTimeUtc();

    /// <summary>The free spin was taken: the next one comes a day later.</summary>
    public void ResetFree()
    {
        LuckySpinFreeResetTime = TimeKit.GetServerTimeUtc().AddHours(ResetTime).ToUnifiedString();
        SaveToCache();
    }

    public int GetLeftPlayCnt(LuckySpinType type) => type == LuckySpinType.General ? GeneralLeftPlayCnt : SuperLeftPlayCnt;

    public int GetAllLeftPlayCnt() => GeneralLeftPlayCnt + SuperLeftPlayCnt;

    [RedPointCount(RedPointEventType.ButtonCollection_LuckySpin)]
    public static int CountSpins() => Current.GetAllLeftPlayCnt();

    public void AddPlayCnt(LuckySpinType type, int cnt)
    {
        if (type == LuckySpinType.General) GeneralLeftPlayCnt += cnt;
        else SuperLeftPlayCnt += cnt;
        LuckySpinEventDefine.LuckySpinUpdatePlayCnt.SendEventMessage(type);
        RedPointEventSystem.Instance.NotifySubject(SubjectType.ButtonCollection_LuckySpin);
        SaveToCache();
    }

    /// <summary>Counts as one spin for the daily tasks, however many plays it takes.</summary>
    public void UsePlayCnt(LuckySpinType type, int cnt)
    {
        var left = Math.Max(0, GetLeftPlayCnt(type) - cnt);
        if (type == LuckySpinType.General) GeneralLeftPlayCnt = left;
        else SuperLeftPlayCnt = left;
        LuckySpinEventDefine.LuckySpinUpdatePlayCnt.SendEventMessage(type);
        DailyTasksEventDefine.DailyTasksCheckTask.SendEventMessage(TaskCompleteType.ETT_PlayLuckySpin, 1, SetValueMethod.Add);
        SaveToCache();
    }

    /// <summary>Draws a row by its weight; null when there are none.</summary>
    /// <param name="angle">Degrees that the wheel has to turn on from its rotation for that row to stand under the pointer.</param>
    public static LuckySpinEntry? GetRandomRewardEntry(IReadOnlyList<LuckySpinEntry> entrys, int curRotation, out float angle)
    {
        angle = 0;
        if (entrys.Count == 0) return null;
        int[] weights = [.. entrys.Select(row => row.Reward.Probability)];
        var index = RandomUtils.Pick(weights, Game.Current.Random.Next(weights.Sum()));
        var entry = entrys[index];
        var step = 360 / entrys.Count;
        angle = ((360 - (curRotation + step * index)) % 360 + 360) % 360;
        Log.Notice($"【LuckySpin】 获取转盘奖励，ID：{entry.Reward.Id}，Amount：{entry.Reward.Amount}，Angle：{angle}，i:{index}");
        return entry;
    }
}
