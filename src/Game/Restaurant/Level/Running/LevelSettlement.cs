/*
 * Works out what a won level earns and books it in the profiles of the save. The rewards are
 * computed on reading, from the score, the takings and the level's entry, and Grant pays out
 * whatever the result data then holds. SavePassedLevel records the pass itself.
 * CheckDailyTaskProgress reports the level's counts to the daily tasks and then updates the career
 * records. Rewards depend on HistoryLevelScore and IsPassedNoviceLevel as they stand when read, so
 * mind the order with saving.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>What a won level is worth and what it changes in the save. It shows nothing.</summary>
public sealed class LevelSettlement(LevelManager level)
{
    const string WinReason = "GameWinWindow";

    /// <summary>
    /// Experience, gems and gold are all 0 as long as the novice level has not been passed.
    /// </summary>
    public int ExpReward => level.IsPassedNoviceLevel ? Entry.ExpRewards : 0;

    public int GemReward => level.IsPassedNoviceLevel ? Entry.StarConversionRateGems * NewStars : 0;

    LevelEntry Entry => level.LevelInfo.LevelEntry;

    /// <summary>
    /// Only stars beyond the earlier best are paid: 3 now after 2 before gives 1, and 1 after 2
    /// gives 0 instead of a negative reward.
    /// </summary>
    int NewStars => Math.Max(0, level.LevelScore - level.HistoryLevelScore);

    /// <summary>A part of the takings, and something for each star that the player did not have yet.</summary>
    public int GetGoldReward(out int starGold)
    {
        starGold = level.IsPassedNoviceLevel ? Entry.StarConversionRate * NewStars : 0;
        if (!level.IsPassedNoviceLevel) return 0;
        // The rate is in percent and only the share of the takings is rounded down: 250.5 gold at
        // a rate of 10 gives 25, and 2 new stars at 50 each make it 125. Negative takings count as
        // 0, so they cannot eat into the star gold.
        return (int)MathF.Floor(Math.Max(level.LevelRuntimeData.CurGolds, 0) * Entry.TurnoverConversionRate / 100) + starGold;
    }

    /// <returns>Whether the level was passed for the first time.</returns>
    public bool SavePassedLevel()
    {
        // A level that is not to be saved leaves the profiles untouched and never counts as a
        // first pass.
        if (!level.LevelInfo.SaveLevel) return false;
        // The novice level sets only its mark in the guide; no score is stored and no first pass
        // is reported.
        if (!level.IsPassedNoviceLevel)
        {
            GameSave.Current.Get<GuideProfile>().PassedNoviceLevel();
            return false;
        }
        var combo = level.LevelRuntimeData.CurCombo;
        return level.Profile.UpdatePassedLevel(level.LevelInfo.LevelId, level.LevelScore, level.LevelGoalReached, combo).FirstPass;
    }

    /// <summary>Trophies that lead past the end of the road are struck off the rewards: nobody gets them.</summary>
    public static void Grant(GameResultWindowData rewards)
    {
        var consumables = GameSave.Current.Get<ConsumablesProfile>();
        if (rewards.Gold > 0) consumables.AddConsumable(SharedConsts.CoinId, WinReason, rewards.Gold);
        if (rewards.Gem > 0) consumables.AddConsumable(SharedConsts.GemId, WinReason, rewards.Gem);
        if (rewards.Exp < 1) return;
        var road = GameSave.Current.Get<PlayerGrowthProfile>();
        var before = road.Exp;
        road.AddExp(rewards.Exp);
        // The difference is what the road really took: offered 30 with room for 12, the data says
        // 12 afterwards. Whoever shows the rewards should therefore read them after Grant.
        rewards.Exp = road.Exp - before;
    }

    public void UploadCustomerHeart() =>
        GameSave.Current.Get<PlayerBehaviorProfile>().CollectCustomerHeart(level.LevelRuntimeData.HeartCount);

    public void CheckDailyTaskProgress()
    {
        var data = level.LevelRuntimeData;
        Report(TaskCompleteType.ETT_ServeCustomer, data.CurServerCustomerCount);
        // Likes and hearts are reported only when they are the level's goal, whereas guests and
        // dishes are reported for every level.
        if (level.LevelGoal == LevelGoal.Like) Report(TaskCompleteType.ETT_GetLikes, data.CurLikeCount);
        if (level.LevelGoal == LevelGoal.Heart) Report(TaskCompleteType.ETT_GetHeart, data.HeartCount);
        Report(TaskCompleteType.ETT_SellFood, data.CurDishCount);
        // Combo and energy go out with Equals, unlike the other reports, which use the default
        // Add.
        Report(TaskCompleteType.ETT_MaxCombo, data.MaxComboCount, SetValueMethod.Equals);
        Report(TaskCompleteType.ETT_GetEnergy, data.MaxEnergyCount, SetValueMethod.Equals);
        UpdateCareer();

        static void Report(TaskCompleteType deed, int value, SetValueMethod method = SetValueMethod.Add) =>
            DailyTasksEventDefine.DailyTasksCheckTask.SendEventMessage(deed, value, method);
    }

    void UpdateCareer()
    {
        var (data, behaviour) = (level.LevelRuntimeData, GameSave.Current.Get<PlayerBehaviorProfile>());
        var career = behaviour.CareerData;
        Set(PlayerCareerType.MaxCombo, Math.Max(career.MaxCombo, data.MaxComboCount));
        // CountCareer has already raised both career counts guest by guest under the same
        // condition, so the rate includes this level. With 7 served and 2 lost, 0.777 is rounded
        // to 0.78 and gives 78.
        if (level.ServeCustomerState == ServeCustomerState.SceneStandaloneAndCustomerStandalone)
            Set(PlayerCareerType.CustomerSatisfactionRate, SatisfactionRate(career.ServerCustomerCnt, career.LostCustomerCnt));
        if (level.LevelGoal == LevelGoal.Heart) Set(PlayerCareerType.HeartLevelMaxCnt, Math.Max(career.HeartLevelMaxCnt, data.HeartCount));
        if (level.LevelGoal == LevelGoal.Dish) Set(PlayerCareerType.DishLevelMaxCnt, Math.Max(career.DishLevelMaxCnt, data.CurDishCount));
        // The cast drops the fraction, so the gold record is kept in whole gold.
        if (level.LevelGoal == LevelGoal.Gold) Set(PlayerCareerType.GoldLevelMaxCnt, Math.Max(career.GoldLevelMaxCnt, (int)data.CurGolds));

        void Set(PlayerCareerType type, float value) => behaviour.SetPlayerCareerValueByType(type, value, savesFile: false);
    }

    /// <summary>Whole percent of all guests who were served; with none yet, all of them.</summary>
    static float SatisfactionRate(int served, int lost) => served + lost == 0 ? 100 : MathF.Round((float)served / (served + lost), 2) * 100;

    /// <summary>The piggy bank grows with each level won.</summary>
    public void SettlementAdditionalDataProcessing()
    {
        var piggyBank = GameSave.Current.Get<PiggyBankProfile>();
        if (level.LevelInfo.LevelType == LevelType.SpecialRule || !piggyBank.IsActive()) return;
        // The old number has to be kept before the next line changes it, or the growth from this
        // win could no longer be told.
        piggyBank.LastDiamondCountInGameWin = piggyBank.CurrentDiamondCount;
        piggyBank.SetCurrentDiamondCountByDiff(level.LevelInfo.Diff, level.LevelScore);
    }
}
