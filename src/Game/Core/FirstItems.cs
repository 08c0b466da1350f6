namespace Torvik.Quenbar.Common;

/// <summary>Ids of what a new player has and what the tutorial explains.</summary>
public static class FirstItems
{
    /// <summary>How many the tutorial gives of the first card and the first booster.</summary>
    public const int Count = 3;

    /// <summary>What the novice levels bring.</summary>
    public const int Trophies = 25;

    public const int Restaurant = 26000001;

    public const int Waffle = 24001001;
    public const int Juice = 24001007;
    public const int WaffleIron = 22000104;

    public const int FoodTrucksCard = 41001001;
    public const int GoldCoinBoxCard = 41001002;
    public const int HarpCard = 41001003;

    public const int ChocolateBooster = 15011001;
    public const int OrderBombBooster = 15011002;
    public const int CakeBooster = 15012005;

    public const int Role = 1201003;
    public const int Avatar = 4400004;
    public const int Frame = 6700000;
}
