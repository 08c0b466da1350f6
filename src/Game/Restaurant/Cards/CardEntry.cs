using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Cards;

public sealed class CardEntry : ItemEntry
{
    /// <summary>-1 switches the card off.</summary>
    public int Flag;

    /// <summary>The number of the card's pictures.</summary>
    public int AssetId;

    /// <summary><see cref="Cards.UsageType"/> bits; 0 allows the card everywhere.</summary>
    public int UsageType;

    /// <summary>The goals of the levels that the card suits; empty: all.</summary>
    public List<LevelGoal> LevelGoalType = [];

    public CardType CardType;

    /// <summary>Diamonds for one.</summary>
    public int Price;

    /// <summary>Diamonds for three.</summary>
    public int GroupPrice;

    public CardEffectType CardEffectType;

    /// <summary>Each effect has its own; the first two fill the description.</summary>
    public List<float> Params = [];

    public int RequiredEnergy;

    public CardQuality Quality;

    public int FixGoalValue;

    /// <summary>Seconds that the other side suffers.</summary>
    public float EffectDuration;

    /// <summary>How often random draws give the card, against the others.</summary>
    public int GiftRandomWeight;

    /// <summary>Cards are listed by it, ascending.</summary>
    public int OrderIndex;

    public override string IconUrl => $"ui://CardPackage/card_{AssetId}";

    public string UnknownBackIconUrl => $"ui://CardPackage/card_back_unknown_{(int)Quality}";

    public string CardNameUrl => $"ui://CardNamePackage/card_name_{AssetId}";

    /// <summary>The back that all cards of this quality share.</summary>
    public string? NormalBackIconUrl =>
        GameConfig.Current.Get<ConsumablesConfig>().GetFirstEntryByEffectAndEffectParam(PropEffectType.RandomCard, (int)Quality)?.IconUrl;

    public override string Describe => DescribeWith(Params);

    public override string? RewardName => StringUtils.GetLocalizedString(TypeTextId);

    public override int GetOwnCount() => GameSave.Current.Get<PersistenceProfile>().GetCardCount(Id);

    public override string GetTypeText() => $"{Quality}{TypeTextId}";

    public bool IsUnlock() => EntryUnlockHelper.IsEntryUnlock(Id);

    /// <summary>Whether the card may be chosen for a level. An unlocked card is asked for.</summary>
    /// <param name="battleType">Against whom it is played: of a duel the level is only known later.</param>
    public bool IsUsableIn(LevelEntry level, BattleType battleType)
    {
        if (LevelGoalType.Count > 0 && !LevelGoalType.Contains(level.LevelGoal)) return false;
        // no card reaches the other player's kitchen, and only the black hole needs nothing there
        if (battleType == BattleType.Pvp && CardType == CardType.DeBuff && CardEffectType != CardEffectType.BlackHole) return false;
        var shared = level.ServeCustomerState == ServeCustomerState.SameScreenAndSharedCustomer;
        var alone = battleType == BattleType.Pve;
        return UsageType <= 0 || (Has(Cards.UsageType.Single) || !alone) && (Has(Cards.UsageType.Pk) || alone)
            && (Has(Cards.UsageType.NotSameScreenAndSharedCustomer) || shared)
            && (Has(Cards.UsageType.SameScreenAndSharedCustomer) || !shared);
    }

    public override void OnRewarded(int amount, string reason, object? param) =>
        UserEventDefine.GetCard.SendEventMessage(Id, amount, reason);

    bool Has(UsageType usage) => ((UsageType)UsageType & usage) != 0;
}
