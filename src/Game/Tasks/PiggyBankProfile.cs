namespace Torvik.Quenbar.Tasks;

/// <summary>Collects diamonds with each level won. Nobody has one yet.</summary>
public sealed class PiggyBankProfile : PersistentScriptableObject
{
    public int CurrentDiamondCount;

    /// <summary>What it held before the last win.</summary>
    public int LastDiamondCountInGameWin;

    public void SetCurrentDiamond(int count)
    {
        CurrentDiamondCount = count;
        SaveToCache();
    }

    public bool IsActive() => false;

    public bool CheckIsPopPiggyBank() => false;

    public void SetCurrentDiamondCountByDiff(int diff, int stars)
    {
    }
}
