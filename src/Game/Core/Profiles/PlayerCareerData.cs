/*
 * Holds the career numbers as plain fields and lets callers set one by its PlayerCareerType.
 * PlayerBehaviorProfile reads the fields directly but writes through Set, then sends and saves the
 * number itself.
 */
namespace Torvik.Quenbar.Common.BaseInfo;

/// <summary>
/// Each name here has a field of the same name in PlayerCareerData and a case in Set. A new one
/// needs all three, since Set passes over a type it has no case for without any error.
/// </summary>
public enum PlayerCareerType
{
    MaxCup,
    TotalWin,
    StarCnt,
    CurWinningStreak,
    MaxWinningStreak,
    MaxLevel,
    TotalPlay,
    MaxCombo,
    ServerCustomerCnt,
    LostCustomerCnt,
    CustomerSatisfactionRate,
    HeartLevelMaxCnt,
    DishLevelMaxCnt,
    GoldLevelMaxCnt,
    ClothsCnt,
    GlobalRank,
}

/// <summary>The numbers that the player's card shows.</summary>
public sealed class PlayerCareerData
{
    /// <summary>Trophies.</summary>
    public int MaxCup;

    public int TotalWin;

    public int StarCnt;

    public int CurWinningStreak;

    public int MaxWinningStreak;

    public int MaxLevel;

    public int TotalPlay;

    public int MaxCombo;

    public int ServerCustomerCnt;

    public int LostCustomerCnt;

    /// <summary>Percent.</summary>
    public float CustomerSatisfactionRate;

    public int HeartLevelMaxCnt;

    public int DishLevelMaxCnt;

    public int GoldLevelMaxCnt;

    public int ClothsCnt;

    public int GlobalRank;

    /// <summary>
    /// Replaces the old value without comparing or adding, so a caller that wants a sum or a
    /// maximum works it out first.
    /// </summary>
    public void Set(PlayerCareerType type, float value)
    {
        // Cuts towards zero, so 4.9 becomes 4. A float holds every whole number only up to
        // 16,777,216; 16,777,217 already arrives as 16,777,216.
        var number = (int)value;
        switch (type)
        {
            case PlayerCareerType.MaxCup: MaxCup = number; break;
            case PlayerCareerType.TotalWin: TotalWin = number; break;
            case PlayerCareerType.StarCnt: StarCnt = number; break;
            case PlayerCareerType.CurWinningStreak: CurWinningStreak = number; break;
            case PlayerCareerType.MaxWinningStreak: MaxWinningStreak = number; break;
            case PlayerCareerType.MaxLevel: MaxLevel = number; break;
            case PlayerCareerType.TotalPlay: TotalPlay = number; break;
            case PlayerCareerType.MaxCombo: MaxCombo = number; break;
            case PlayerCareerType.ServerCustomerCnt: ServerCustomerCnt = number; break;
            case PlayerCareerType.LostCustomerCnt: LostCustomerCnt = number; break;
            // Takes the uncut value, as the one field with a fraction: 97.5 stays 97.5.
            case PlayerCareerType.CustomerSatisfactionRate: CustomerSatisfactionRate = value; break;
            case PlayerCareerType.HeartLevelMaxCnt: HeartLevelMaxCnt = number; break;
            case PlayerCareerType.DishLevelMaxCnt: DishLevelMaxCnt = number; break;
            case PlayerCareerType.GoldLevelMaxCnt: GoldLevelMaxCnt = number; break;
            case PlayerCareerType.ClothsCnt: ClothsCnt = number; break;
            case PlayerCareerType.GlobalRank: GlobalRank = number; break;
        }
    }
}
