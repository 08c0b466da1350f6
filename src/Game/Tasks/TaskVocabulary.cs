namespace Torvik.Quenbar.Tasks;

// The numbers stand in tables and saves: they never change.

/// <summary>Deeds that daily tasks (1 to 21) and team tasks (from 1001) count.</summary>
public enum TaskCompleteType
{
    ETT_Invalid = -1,
    ETT_GetCup = 1,
    ETT_Win = 2,
    ETT_UseAnyCard = 3,
    ETT_LevelWinMaxScore = 4,
    ETT_GetStar = 5,
    ETT_SpendCoin = 6,
    ETT_GetCoin = 7,
    ETT_Wins = 8,
    ETT_PlayLuckySpin = 9,
    ETT_MaxCombo = 10,
    ETT_GetEnergy = 11,
    ETT_ShopGetGoods = 12,
    ETT_Useconsumables = 13,
    ETT_SellFood = 14,
    ETT_ServeCustomer = 15,
    ETT_UpgradeDevice = 16,
    ETT_UpgradeIngredient = 17,
    ETT_GetLikes = 18,
    ETT_GetHeart = 19,
    ETT_SpendGem = 20,
    ETT_NoAngry = 21,
    ETT_TeamDonate = 1001,
    ETT_TeamHelp = 1002,
    ETT_TeamRequest = 1003,
    ETT_TeamCheckIn = 1004,
    ETT_TeamChat = 1005,
    ETT_DonateBooster = 1006,
    ETT_ClaimDailyReward = 1007,
}

/// <summary>How a reported number changes a task's progress.</summary>
public enum SetValueMethod { Equals = 0, Add = 1 }

/// <summary>Receivable: done, its reward waits.</summary>
public enum TaskState { Receivable = 0, OnGoing = 1, Received = 2 }

/// <summary>The two wheels of the lucky spin.</summary>
public enum LuckySpinType { General = 0, Super = 1 }
