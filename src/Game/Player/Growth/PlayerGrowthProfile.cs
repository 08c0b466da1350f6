using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>How far the player has come on the trophy road.</summary>
public sealed class PlayerGrowthProfile : PersistentScriptableObject
{
    /// <summary>Trophies.</summary>
    public int Exp;

    public void AddExp(int addExp)
    {
        Exp += addExp;
        SaveToCache();
        UserEventDefine.PlayerExpChanged.SendEventMessage();
    }
}
