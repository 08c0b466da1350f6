using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Tasks;

/// <summary>The spins that the player may still make.</summary>
public sealed class LuckySpinProfile : PersistentScriptableObject
{
    public int GeneralLeftPlayCnt;
    public int SuperLeftPlayCnt;

    public int GetAllLeftPlayCnt() => GeneralLeftPlayCnt + SuperLeftPlayCnt;

    public void AddPlayCnt(LuckySpinType type, int cnt)
    {
        if (type == LuckySpinType.General) GeneralLeftPlayCnt += cnt;
        else SuperLeftPlayCnt += cnt;
        LuckySpinEventDefine.LuckySpinUpdatePlayCnt.SendEventMessage(type);
        SaveToCache();
    }
}
