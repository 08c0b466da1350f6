using System.Text;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Shop.Rewards;

// The numbers stand in tables and saves: they never change.

/// <summary>How a grant is booked.</summary>
public enum ConsumableType
{
    None = 0,
    Currency = 1,
    OneMoreChance = 2,
    LuckyBox = 3,
    RandomCard = 4,
    LuckySpin = 5,
    Trophy = 6,
    BoosterShield = 7,
    TeamXp = 8,
    Star = 9,
}

/// <summary>What an item does when it is used, and how it is shown.</summary>
public enum PropEffectType
{
    None = 0,
    Gold = 1,
    Diamond = 2,
    AddTime = 3,
    AddCustomer = 4,
    OneMoreTime = 5,
    LuckyBox = 6,
    RandomCard = 7,
    LuckySpin = 8,
    SuperLuckySpin = 9,
    Trophy = 10,
    BoosterShield = 11,
    TeamXp = 12,
    Star = 13,
}

/// <summary>Where an item was spent.</summary>
public enum BoosterUsedLocation
{
    None = 0,
    ShortcutTools = 1,
    Preparation = 2,
    WorkTableUpgrade = 3,
    WorkTableUpgradeCompleteImmediately = 4,
    ChestSpeedUp = 5,
    Shop = 6,
    GameFailReason = 7,
    CreateTeam = 8,
}

/// <summary>An item of which the player has a number: gold, diamonds, props for one more chance, boxes, spins.</summary>
public sealed class ConsumablesEntry : ItemEntry
{
    const int HourMinutes = 60;
    const int DayMinutes = 24 * HourMinutes;

    /// <summary>Minutes.</summary>
    public int DurationTime;

    /// <summary>Diamonds for one.</summary>
    public int Price;

    public PropEffectType Effect;

    /// <summary>The effect's number: seconds, customers, quality of a card (1 to 4) or cards in a box.</summary>
    public int EffectParam;

    public int Flag;
    public ConsumableType Type;
    public int MinLevel;

    /// <summary>0: a granted item flies in circles; else it swells.</summary>
    public int ClaimAnimation;

    public override string? Describe => GetDescribe();

    public bool IsHaveHud() => Type == ConsumableType.Currency;

    public string GetDescribe() => DescribeWith(EffectParam);

    public override string GetTypeText() => TypeTextId;

    public override int GetOwnCount() => GameSave.Current.Get<ConsumablesProfile>().GetCount(Id);

    public override void OnRewarded(int amount, string reason, object? param)
    {
        switch (Type)
        {
            case ConsumableType.LuckyBox or ConsumableType.RandomCard:   // opened by a window of its own, never held
            case ConsumableType.TeamXp or ConsumableType.Star:           // counted by the server
                break;
            case ConsumableType.LuckySpin:
                var wheel = Effect == PropEffectType.LuckySpin ? LuckySpinType.General : LuckySpinType.Super;
                GameSave.Current.Get<LuckySpinProfile>().AddPlayCnt(wheel, amount);
                break;
            case ConsumableType.Trophy:
                GameSave.Current.Get<PlayerGrowthProfile>().AddExp(amount);
                break;
            default:
                GameSave.Current.Get<ConsumablesProfile>().AddConsumable(Id, reason, amount);
                break;
        }
    }

    /// <summary>The effect's number as the player reads it.</summary>
    public string GetEffectParamShow() => Effect switch
    {
        PropEffectType.AddCustomer => $"{EffectParam}",
        PropEffectType.AddTime => EffectParam + StringUtils.GetLocalizedString("BOOSTER_UPGRADE_UNIT"),
        _ => $"{EffectParam}%",
    };

    /// <param name="duration">Minutes.</param>
    public static string DurationText(int duration)
    {
        if (duration < 1)
        {
            Log.Info($"ConsumablesEntry.DurationText(int duration) 时间小于等于0  duration = {duration}");
            return "";
        }
        var text = new StringBuilder();
        Append("TIME_TIPS_D", duration / DayMinutes);
        Append("TIME_TIPS_HOUR", duration % DayMinutes / HourMinutes);
        Append("TIME_TIPS_MINUTE", duration % HourMinutes);
        return text.ToString();

        void Append(string key, int value)
        {
            if (value > 0) text.Append(StringUtils.GetLocalizedString(key, value));
        }
    }
}
