using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Restaurant.Level;

public sealed partial class RestaurantProfile
{
    /// <summary>The record of one restaurant; its id is the restaurant's region number.</summary>
    public sealed partial class RestaurantEntry : DataEntry
    {
        public List<UpgradableEntityEntry> Devices = [];

        public List<UpgradableEntityEntry> Ingredients = [];

        /// <summary>Items whose unlock was shown outside a level.</summary>
        public List<int> LockedIds = [];

        /// <summary>Items whose unlock was shown in a level.</summary>
        public List<int> LockedInLevelIds = [];

        /// <summary>The highest passed number within the restaurant.</summary>
        public int PassedLv;

        public List<LevelScore> LevelScores = [];

        public List<int> StageRewardsClaimed = [];

        public RestaurantEntry()
        {
        }

        public RestaurantEntry(int id) => Id = id;

        public int RestaurantId => GameConfig.Current.Get<RestaurantConfig>().GetIdByRegionId(Id);

        public bool IsPassed(int value) => PassedLv >= value;

        public bool IsPassedAllLevelOnRegion() => IsPassed(Levels.GetMaxRegionLvlByRegion(Id));

        public int GetLevelScore(int regionLvl) => FindScore(regionLvl)?.Score ?? 0;

        public int GetSumScore() => LevelScores.Sum(level => level.Score);

        public bool IsClaimedStageReward(int stage) => StageRewardsClaimed.Contains(stage);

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
            if (improved && score == 3) ReportDeed(TaskCompleteType.ETT_LevelWinMaxScore, 1);
            var firstPass = PassedLv < regionLvl;
            PassedLv = Math.Max(PassedLv, regionLvl);
            return (firstPass, improved);
        }

        bool Record(int regionLvl, int score, int goal, int combo)
        {
            if (FindScore(regionLvl) is not { } known)
            {
                LevelScores.Add(new(regionLvl, score, goal, Levels.GetLevelGoal(Id, regionLvl), combo));
                CountStars(score);
                return true;
            }
            known.HistoryGoal = Math.Max(known.HistoryGoal, goal);
            known.HistoryCombo = Math.Max(known.HistoryCombo, combo);
            if (known.Score >= score) return false;
            CountStars(score - known.Score);
            known.Score = score;
            return true;
        }

        static void CountStars(int stars)
        {
            ReportDeed(TaskCompleteType.ETT_GetStar, stars);
            var behaviour = GameSave.Current.Get<PlayerBehaviorProfile>();
            behaviour.SetPlayerCareerValueByType(PlayerCareerType.StarCnt, behaviour.CareerData.StarCnt + stars);
        }

        LevelScore? FindScore(int regionLvl) => LevelScores.Find(level => level.Id == regionLvl);
    }

    /// <summary>The best results of one level; its id is the level's number within the restaurant.</summary>
    public sealed class LevelScore : DataEntry
    {
        /// <summary>Stars, 0 to 3.</summary>
        public int Score;

        public LevelGoal Goal;

        public int HistoryGoal;

        public int HistoryCombo;

        public LevelScore()
        {
        }

        public LevelScore(int id, int score, int goal, LevelGoal goalType, int combo) =>
            (Id, Score, HistoryGoal, Goal, HistoryCombo) = (id, score, goal, goalType, combo);

        /// <summary>A best value of another goal says nothing any more.</summary>
        public void CheckHistoryGoalValidity(LevelGoal goalType)
        {
            if (goalType != Goal) HistoryGoal = 0;
        }
    }

    static void ReportDeed(TaskCompleteType deed, int count) =>
        DailyTasksEventDefine.DailyTasksCheckTask.SendEventMessage(deed, count, SetValueMethod.Add);
}
