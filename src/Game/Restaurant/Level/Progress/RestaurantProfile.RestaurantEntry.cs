/*
 * Keeps one restaurant's saved progress: passed levels, best results, claimed rewards, shown
 * unlocks and item upgrades. A won level comes in through UpdatePassedLevel, which updates the
 * matching LevelScore and sends only newly earned stars to the daily tasks and the career total.
 * Upgrades go through Upgrade, which works on the two item lists that the level, recommendation
 * and payment checks also read. Nothing here writes the save, so whoever changes a record must
 * call SaveToCache on the profile afterwards, as the profile's own methods do.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Restaurant.Level;

public sealed partial class RestaurantProfile
{
    /// <summary>The record of one restaurant; its id is the restaurant's region number.</summary>
    public sealed class RestaurantEntry : DataEntry
    {
        /// <summary>
        /// An item has at most one record here, because adding is preceded by a search for its id.
        /// A missing record stands for level 1.
        /// </summary>
        public List<UpgradableEntityEntry> Devices = [];

        public List<UpgradableEntityEntry> Ingredients = [];

        /// <summary>Items whose unlock was shown outside a level.</summary>
        public List<int> LockedIds = [];

        /// <summary>Items whose unlock was shown in a level.</summary>
        public List<int> LockedInLevelIds = [];

        /// <summary>The highest passed number within the restaurant.</summary>
        public int PassedLv;

        /// <summary>
        /// Holds one entry per level played to a result, keyed by the number within the restaurant
        /// and not by the global level id.
        /// </summary>
        public List<LevelScore> LevelScores = [];

        public List<int> StageRewardsClaimed = [];

        public RestaurantEntry()
        {
        }

        public RestaurantEntry(int id) => Id = id;

        /// <summary>
        /// Id is a region number, so the config has to translate it into the restaurant's own id.
        /// </summary>
        public int RestaurantId => GameConfig.Current.Get<RestaurantConfig>().GetIdByRegionId(Id);

        /// <summary>
        /// Passing is a single high mark: with PassedLv 5, levels 1 to 5 all count as passed.
        /// IsPassed(0) holds even for a new record, which makes items of the first level active
        /// from the start.
        /// </summary>
        public bool IsPassed(int value) => PassedLv >= value;

        public bool IsPassedAllLevelOnRegion() => IsPassed(Levels.GetMaxRegionLvlByRegion(Id));

        public int GetLevelScore(int regionLvl) => FindScore(regionLvl)?.Score ?? 0;

        public int GetSumScore() => LevelScores.Sum(level => level.Score);

        public bool IsClaimedStageReward(int stage) => StageRewardsClaimed.Contains(stage);

        /// <summary>
        /// Adds without looking for the stage first, so a repeated claim leaves a second copy;
        /// IsClaimedStageReward answers the same either way.
        /// </summary>
        public void ClaimStageReward(int stage) => StageRewardsClaimed.Add(stage);

        public int GetCurrentDiff() => -1;

        /// <summary>Records come with a won level.</summary>
        public void UpdateLevelRecord(int regionLvl, int levelRecord)
        {
        }

        /// <summary>Records a result; tells whether the level was passed the first time and whether its stars improved.</summary>
        public (bool FirstPass, bool Improved) UpdatePassedLevel(int regionLvl, int score, int goal, int combo)
        {
            var improved = Record(regionLvl, score, goal, combo);
            // Three stars can improve a level only once, so replaying a level that already has
            // them does not report this deed again.
            if (improved && score == 3) ReportDeed(TaskCompleteType.ETT_LevelWinMaxScore, 1);
            // Must be read before PassedLv is raised, or no win would count as the first. With
            // PassedLv 4, winning level 5 gives true and moves the mark to 5; winning level 3
            // gives false and leaves it.
            var firstPass = PassedLv < regionLvl;
            PassedLv = Math.Max(PassedLv, regionLvl);
            return (firstPass, improved);
        }

        /// <summary>
        /// Returns true for the first result of a level, even one with 0 stars, and later only when
        /// the stars go up.
        /// </summary>
        bool Record(int regionLvl, int score, int goal, int combo)
        {
            if (FindScore(regionLvl) is not { } known)
            {
                LevelScores.Add(new(regionLvl, score, goal, Levels.GetLevelGoal(Id, regionLvl), combo));
                CountStars(score);
                return true;
            }
            // Goal and combo keep their own maxima, so they may rise in a replay that earns no
            // better stars; hence they come before the early return.
            known.HistoryGoal = Math.Max(known.HistoryGoal, goal);
            known.HistoryCombo = Math.Max(known.HistoryCombo, combo);
            if (known.Score >= score) return false;
            // Counts the difference only, and before the old score is overwritten: going from 1
            // star to 3 adds 2.
            CountStars(score - known.Score);
            known.Score = score;
            return true;
        }

        static void CountStars(int stars)
        {
            ReportDeed(TaskCompleteType.ETT_GetStar, stars);
            var behaviour = GameSave.Current.Get<PlayerBehaviorProfile>();
            // The setter is given the new total, while the daily task above is given only the
            // increase.
            behaviour.SetPlayerCareerValueByType(PlayerCareerType.StarCnt, behaviour.CareerData.StarCnt + stars);
        }

        LevelScore? FindScore(int regionLvl) => LevelScores.Find(level => level.Id == regionLvl);

        /// <summary>
        /// Gives null for an item without a record and adds none, unlike the GetOrCreate methods.
        /// </summary>
        public UpgradableEntityEntry? QueryDeviceEntity(int id) => Devices.Find(device => device.Id == id);

        public UpgradableEntityEntry? QueryIngredientEntity(int id) => Ingredients.Find(ingredient => ingredient.Id == id);

        public UpgradableEntityEntry GetOrCreateDeviceEntity(int id) => GetOrCreate(Devices, id);

        public UpgradableEntityEntry GetOrCreateIngredientEntity(int id) => GetOrCreate(Ingredients, id);

        public UpgradableEntityEntry GetOrCreateEntity(bool isIngredient, int id) => GetOrCreate(isIngredient ? Ingredients : Devices, id);

        /// <summary>
        /// Reading a level this way adds a level 1 record when the item has none.
        /// </summary>
        public int GetDeviceLevel(int id) => GetOrCreateDeviceEntity(id).Level;

        public int GetIngredientLevel(int id) => GetOrCreateIngredientEntity(id).Level;

        public int GetEntityLevel(bool isIngredient, int id) => GetOrCreateEntity(isIngredient, id).Level;

        public static int GetItemMinLevel(int itemId) => GameConfig.Current.QueryById<UpgradableEntry>(itemId)?.MinLevel ?? -1;

        /// <summary>Whether the unlock of an item still has to be shown.</summary>
        public bool IsUnLockedItem(int uId, bool isInLevel) => !Shown(isInLevel).Contains(uId);

        public void AddUnLockedItem(int uId, bool isInLevel)
        {
            // The check keeps each id in the list once, however often its unlock is shown.
            if (IsUnLockedItem(uId, isInLevel)) Shown(isInLevel).Add(uId);
        }

        /// <summary>
        /// Looks only at items that already have a record, and CanUpgrade also asks whether the
        /// player can pay.
        /// </summary>
        public bool CheckAnyEntryUpgradable() => Devices.Concat(Ingredients).Any(item => item.CanUpgrade());

        /// <summary>Every running upgrade can be received now.</summary>
        public void SetAllInstantDelivery()
        {
            // Only moves the end time to now. The level rises when the item is received, and until
            // then it still counts as upgrading.
            foreach (var item in Devices.Concat(Ingredients).Where(item => item.IsUpgrading)) item.SpeedUpOverTime();
        }

        /// <summary>Forgets upgrades, shown unlocks and passed levels; stars and claimed gift boxes stay.</summary>
        public bool ClearInfo()
        {
            // The arrays hold references to the record's own lists, so clearing them empties the
            // fields. Since LevelScores stays, winning a level again counts as a first pass but
            // brings stars only for a better score.
            foreach (var items in new[] { Devices, Ingredients }) items.Clear();
            foreach (var ids in new[] { LockedIds, LockedInLevelIds }) ids.Clear();
            PassedLv = 0;
            return true;
        }

        public bool UpdateDevice(int id) => Upgrade(isIngredient: false, id);

        public bool UpdateIngredient(int id) => Upgrade(isIngredient: true, id);

        public bool UpdateEntity(bool isIngredient, int id) => Upgrade(isIngredient, id);

        /// <summary>The item that is best upgraded next: -1 when there is none, 0 when the restaurant has no such level.</summary>
        public int GetRecItem(SlotType type)
        {
            // Before the first pass PassedLv is 0, so level 1 is used. The entry's global id is
            // handed on because MinLevel is compared with global ids.
            if (Levels.GetLevelEntry(Id, Math.Max(PassedLv, 1)) is not { } level) return 0;
            return type == SlotType.Ingredient ? GetRecIngredient(level.Id) : GetRecDevice(level.Id);
        }

        /// <summary>
        /// Lowest level first, then lowest Step, then best CostPerformance. Items that are
        /// upgrading or at their maximum drop out, and each item that is far enough unlocked gets a
        /// record by being looked at.
        /// </summary>
        public int GetRecIngredient(int levelUid) => GameConfig.Current.Get<IngredientConfig>().GetIngredientsByRegion(Id)
            .Where(item => item.MinLevel <= levelUid && CanGrow(GetOrCreateIngredientEntity(item.Id)))
            .OrderBy(item => GetIngredientLevel(item.Id)).ThenBy(item => item.Step).ThenByDescending(item => item.CostPerformance())
            .Select(item => item.Id).DefaultIfEmpty(-1).First();

        public int GetRecDevice(int levelUid) => GameConfig.Current.Get<DeviceConfig>().GetDevicesByRegion(Id)
            .Where(item => item.NotUpgrade != 1 && item.MinLevel <= levelUid && CanGrow(GetOrCreateDeviceEntity(item.Id)))
            .OrderBy(item => GetDeviceLevel(item.Id)).ThenBy(item => item.CurRecLevel()).ThenBy(item => item.CurCost())
            .Select(item => item.Id).DefaultIfEmpty(-1).First();

        /// <summary>The upgrade level that the player is expected to have in the level being played.</summary>
        public int GetRecommendDeviceLevel(int id) => Recommended(id);

        public int GetRecommendIngredientLevel(int id) => Recommended(id);

        /// <summary>
        /// One lookup serves devices and ingredients, since both are UpgradableEntry rows; the
        /// level comes from the shared LevelInfo, not from this record.
        /// </summary>
        static int Recommended(int id) =>
            GameConfig.Current.QueryById<UpgradableEntry>(id)!.RecommendedLevel(PersistentObjectLocator.Get<LevelInfo>().LevelId);

        static bool CanGrow(UpgradableEntityEntry item) => !item.IsUpgrading && !item.IsMaxLevel();

        /// <summary>Starts an upgrade; true when it is done at once.</summary>
        bool Upgrade(bool isIngredient, int id)
        {
            var items = isIngredient ? Ingredients : Devices;
            if (items.Find(item => item.Id == id) is not { } known)
            {
                // Level 2 is used only if the step from level 1 takes no time; otherwise the item
                // stays at level 1 with the upgrade running, and the result is false.
                var item = new UpgradableEntityEntry(id, 2, UpgradableEntityEntry.UpgradeSeconds(id, 1));
                items.Add(item);
                return !item.IsUpgrading;
            }
            // False here means nothing was started, but a started upgrade that takes time also
            // gives false.
            if (!CanGrow(known)) return false;
            var isDone = known.TryUpdateEntity(known.GetUpgradeSec());
            // Reported when the upgrade starts, without waiting for it to be received.
            ReportDeed(isIngredient ? TaskCompleteType.ETT_UpgradeIngredient : TaskCompleteType.ETT_UpgradeDevice, 1);
            return isDone;
        }

        List<int> Shown(bool isInLevel) => isInLevel ? LockedInLevelIds : LockedIds;

        static UpgradableEntityEntry GetOrCreate(List<UpgradableEntityEntry> items, int id)
        {
            if (items.Find(item => item.Id == id) is { } known) return known;
            var item = new UpgradableEntityEntry(id);
            items.Add(item);
            return item;
        }
    }

    /// <summary>The best results of one level; its id is the level's number within the restaurant.</summary>
    public sealed class LevelScore : DataEntry
    {
        /// <summary>Stars, 0 to 3.</summary>
        public int Score;

        /// <summary>
        /// The kind of goal that HistoryGoal was reached under, taken from the level config when
        /// the first result is recorded.
        /// </summary>
        public LevelGoal Goal;

        public int HistoryGoal;

        public int HistoryCombo;

        public LevelScore()
        {
        }

        public LevelScore(int id, int score, int goal, LevelGoal goalType, int combo)
        {
            Id = id;
            Score = score;
            HistoryGoal = goal;
            Goal = goalType;
            HistoryCombo = combo;
        }

        /// <summary>A best value of another goal says nothing any more.</summary>
        public void CheckHistoryGoalValidity(LevelGoal goalType)
        {
            if (goalType != Goal) HistoryGoal = 0;
        }
    }

    /// <summary>
    /// Add makes the count an increase to the task's progress. Being a private static of the outer
    /// class, it can be called directly from the nested records.
    /// </summary>
    static void ReportDeed(TaskCompleteType deed, int count) =>
        DailyTasksEventDefine.DailyTasksCheckTask.SendEventMessage(deed, count, SetValueMethod.Add);
}
