using System.Text.Json.Serialization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Common.Persistence;

/// <summary>
/// The player's cards and boosters, and which of them go into the next level. A card is lost only with its level: a won
/// one gives it back, or the shield that was spent in its place.
/// </summary>
public sealed class PersistenceProfile : SavedProfile, IEventReceiver
{
    /// <summary>Boosters that go into a level.</summary>
    const int PropSlots = 2;

    /// <summary>Steps of the tutorial that let the player try a booster for nothing.</summary>
    static readonly Dictionary<int, int> FreePropsOfGuides = new()
    {
        [32000271] = FirstItems.ChocolateBooster,
        [32000321] = FirstItems.ChocolateBooster,
        [32000401] = FirstItems.OrderBombBooster,
        [32000411] = FirstItems.CakeBooster,
    };

    /// <summary>In the order in which the player first got them; a record stays when its count is 0.</summary>
    public List<CardItemEntry> CardEntries = [new(FirstItems.FoodTrucksCard, FirstItems.Count)];

    /// <summary>The first is the card of the next level.</summary>
    public List<int> CurSelectCardIds = [FirstItems.FoodTrucksCard];

    public List<ShortcutPropItemEntry> ShortcutProps = [];

    /// <summary>The boosters in the slots, each once.</summary>
    public List<int> CurSelectPropIds = [];

    /// <summary>A shield was spent instead of the card.</summary>
    public bool IsUsedBoosterShield;

    readonly List<int> _infinityUsPropId = [];
    EventGroup? _eventGroup;

    static bool IsPassedNoviceLevel => GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel;

    public override void BeginSeasoned()
    {
        CardEntries.AddRange([new(FirstItems.GoldCoinBoxCard, FirstItems.Count), new(FirstItems.HarpCard, FirstItems.Count)]);
        CurSelectPropIds = [FirstItems.ChocolateBooster, FirstItems.OrderBombBooster];
        ShortcutProps = CurSelectPropIds.ConvertAll(id => new ShortcutPropItemEntry(id, FirstItems.Count));
    }

    public CardItemEntry? GetCardEntry(int id) => CardEntries.Find(card => card.Id == id);

    public ShortcutPropItemEntry? GetPropEntry(int id) => ShortcutProps.Find(prop => prop.Id == id);

    public int GetCardCount(int id) => GetCardEntry(id)?.Count ?? 0;

    public int GetPropCount(int id) => GetPropEntry(id)?.Count ?? 0;

    public List<CardEntry?> GetCurSelectCards() => [.. CurSelectCardIds.Select(GameConfig.Current.Get<CardConfig>().QueryById)];

    public List<ShortcutPropEntry?> GetCurSelectProps() =>
        [.. CurSelectPropIds.Select(GameConfig.Current.Get<ShortcutPropConfig>().QueryById)];

    /// <param name="force">Sets the count instead of adding to it.</param>
    public void GetProp(int id, int count, bool force)
    {
        if (GetPropEntry(id) is { } known) known.Count = force ? count : Sum(known.Count, count);
        else
        {
            ShortcutProps.Add(new(id, count));
            if (CurSelectPropIds.Count < PropSlots) ChangeSelectPropId(CurSelectPropIds.Count, id);
            EntryUnlockHelper.AddUnlockEntryId(id);
        }
        UserEventDefine.ShortcutPropCountChanged.SendEventMessage(id);
    }

    /// <summary>False when there are too few, or when it costs nothing just now.</summary>
    public bool CostProp(int id, int count)
    {
        if (CheckIsInfinityUseProp(id) || GetPropEntry(id) is not { } prop || prop.Count < count) return false;
        prop.Count -= count;
        UserEventDefine.ShortcutPropCountChanged.SendEventMessage(id);
        return true;
    }

    public bool CheckIsInfinityUseProp(int id) => _infinityUsPropId.Contains(id);

    /// <param name="force">Sets the count instead of adding to it.</param>
    public void GetCard(int id, int count, bool force)
    {
        if (GetCardEntry(id) is { } known) known.Count = force ? count : Sum(known.Count, count);
        else
        {
            CardEntries.Add(new(id, count));
            EntryUnlockHelper.AddUnlockEntryId(id);
        }
        UserEventDefine.CardCountChanged.SendEventMessage(id);
    }

    public bool CostCard(int id, int count)
    {
        if (GetCardEntry(id) is not { } card || card.Count < count) return false;
        card.Count -= count;
        UserEventDefine.CardCountChanged.SendEventMessage(id);
        DailyTasksEventDefine.DailyTasksCheckTask.SendEventMessage(TaskCompleteType.ETT_UseAnyCard, 1, SetValueMethod.Add);
        return true;
    }

    /// <summary>A drawn card is replaced; it does not count as used.</summary>
    public void TakeBackCard(int id) => DonateCard(id, 1);

    public void DonateCard(int id, int count)
    {
        if (GetCardEntry(id) is not { } card) return;
        card.Count = Math.Max(0, card.Count - count);
        UserEventDefine.CardCountChanged.SendEventMessage(id);
    }

    public bool OwnAndWoreProp(int id) => CurSelectPropIds.Contains(id) && GetPropCount(id) > 0;

    public void ChangeSelectCardId(int index, int id) => SetOrAppend(CurSelectCardIds, index, id);

    public void ChangeSelectPropId(int index, int id)
    {
        if (!CurSelectPropIds.Contains(id)) SetOrAppend(CurSelectPropIds, index, id);
    }

    /// <summary>The booster that a step of the tutorial hands out for nothing; 0 for none.</summary>
    public static int FreePropOfGuide(int guideId) => FreePropsOfGuides.GetValueOrDefault(guideId);

    public void CheckTurnToInfinityProp(int guideId)
    {
        if (FreePropOfGuide(guideId) is > 0 and var prop) _infinityUsPropId.Add(prop);
    }

    public void ResetInfinityPropList() => _infinityUsPropId.Clear();

    public void RegisterEvents()
    {
        _eventGroup ??= new();
        _eventGroup.AddListener<UserEventDefine.GetShortcutProp>(OnHandleEventMessage);
        _eventGroup.AddListener<UserEventDefine.CostShortcutProp>(OnHandleEventMessage);
        _eventGroup.AddListener<UserEventDefine.GetCard>(OnHandleEventMessage);
        _eventGroup.AddListener<UserEventDefine.UsedCard>(OnHandleEventMessage);
        _eventGroup.AddListener<LevelEventDefine.LevelComplete>(OnHandleEventMessage);
        _eventGroup.AddListener<GuideEventDefine.TriggerBegin>(OnHandleEventMessage);
        _eventGroup.AddListener<SceneEventDefine.JumpScene>(OnHandleEventMessage);
        _eventGroup.AddListener<LevelEventDefine.LevelStart>(OnHandleEventMessage);
    }

    public void RemoveEvents() => _eventGroup?.RemoveAllListener();

    public void OnHandleEventMessage(IEventMessage message)
    {
        switch (message)
        {
            case UserEventDefine.GetShortcutProp got:
                GetProp(got.Id, got.Count, false);
                break;
            case UserEventDefine.CostShortcutProp cost:
                CostProp(cost.Id, cost.Count);
                break;
            case UserEventDefine.GetCard got:
                GetCard(got.Id, got.Count, false);
                break;
            case UserEventDefine.UsedCard used when IsPassedNoviceLevel:
                ChangeSelectCardId(0, used.Id);
                CostCard(used.Id, used.Count);
                break;
            case LevelEventDefine.LevelComplete when IsPassedNoviceLevel:
                GiveBack();
                break;
            case GuideEventDefine.TriggerBegin guide:
                CheckTurnToInfinityProp(guide.Id);
                break;
            case SceneEventDefine.JumpScene or LevelEventDefine.LevelStart:
                ResetInfinityPropList();
                break;
        }
    }

    void GiveBack()
    {
        if (!IsUsedBoosterShield)
        {
            if (CurSelectCardIds.Count > 0) GetCard(CurSelectCardIds[0], 1, false);
        }
        else if (GameConfig.Current.Get<ConsumablesConfig>().QueryBoosterShield() is { } shield)
            GameSave.Current.Get<ConsumablesProfile>().AddConsumable(shield.Id, "LevelComplete", 1);
    }

    static void SetOrAppend(List<int> ids, int index, int id)
    {
        if (index >= 0 && index < ids.Count) ids[index] = id;
        else ids.Add(id);
    }

    static int Sum(int count, int more) => (int)Math.Clamp((long)count + more, 0, int.MaxValue);
}

public sealed class CardItemEntry : DataEntry
{
    public int Count;

    public CardItemEntry()
    {
    }

    public CardItemEntry(int id, int count) => (Id, Count) = (id, count);

    /// <summary>The card's row; null when the table no longer has it.</summary>
    [JsonIgnore]
    public CardEntry? Entry => GameConfig.Current.Get<CardConfig>().QueryById(Id);
}

public sealed class ShortcutPropItemEntry : DataEntry
{
    public int Count;

    public ShortcutPropItemEntry()
    {
    }

    public ShortcutPropItemEntry(int id, int count) => (Id, Count) = (id, count);

    /// <summary>The booster's row; null when the table no longer has it.</summary>
    [JsonIgnore]
    public ShortcutPropEntry? Entry => GameConfig.Current.Get<ShortcutPropConfig>().QueryById(Id);
}
