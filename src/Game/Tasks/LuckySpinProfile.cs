using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Tasks;

/// <summary>The spins that the player may still make.</summary>
public sealed class LuckySpinProfile : PersistentScriptableObject
{
    public int GeneralLeftPlayCnt;
    public int SuperLeftPlayCnt;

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
