/*
 * Turns a finished level into stars, rewards, saved progress and a result window. A win enters
 * through StartShowGameWin, which settles the stars and stores the pass, then runs ShowGameWin:
 * rewards, events, tasks, career, piggy bank, save and at last the window. A loss goes through
 * ShowGameFailReason or, when the player quits, ShowPlayerEndGame, and ends in ShowGameFailWindow.
 * LevelScore and HistoryLevelScore are shared by these steps: the stars must be settled before any
 * reward is worked out. The virtual methods let other kinds of level replace single steps.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Restaurant.Level;

// From the referee's decision to stars, rewards and the result's window.
public partial class LevelManager
{
    /// <summary>
    /// Handed over as the reason with the coins and gems of a win.
    /// </summary>
    const string WinReason = "GameWinWindow";
    const float BeforeWinWindow = 0.5f;

    /// <summary>The stars of this attempt.</summary>
    public int LevelScore { get; protected set; }

    /// <summary>The best stars before this attempt.</summary>
    public int HistoryLevelScore { get; protected set; }

    public int HistoryLevelGoal { get; protected set; }

    public int HistoryLevelMaxCombo { get; }

    public int CoinRewardCount { get; }

    public int CoinRewardCountToShow { get; }

    /// <summary>One star for each threshold that the goal has reached.</summary>
    protected virtual void SettleLevelScore() =>
        LevelScore = 1 + LevelInfo.LevelScore.FindLastIndex(threshold => threshold <= LevelGoalReached);

    void StartShowGameWin()
    {
        // Comes first, because the saved pass and all star rewards read LevelScore. It takes the
        // last threshold reached, so the list must ascend: with 100, 200 and 300, a goal of 250
        // finds index 1 and gives 2 stars; 50 finds -1 and gives none.
        SettleLevelScore();
        var isFirstPassed = false;
        // A level that is not saved leaves isFirstPassed false and so brings no experience.
        if (LevelInfo.SaveLevel)
        {
            if (IsPassedNoviceLevel)
                isFirstPassed = Profile.UpdatePassedLevel(
                    LevelInfo.LevelId, LevelScore, LevelGoalReached, LevelRuntimeData.CurCombo).FirstPass;
            else _guideProfile.PassedNoviceLevel();
        }
        Start(() => ShowGameWin(isFirstPassed));
    }

    protected virtual Task ShowGameWin(bool isFirstPassed)
    {
        // The order matters: rewards, tasks, career and piggy bank change the save first, and
        // StoreCacheFile then stores them together. The window opens last, so leaving it early
        // loses nothing.
        UploadCustomerHeart();
        var data = GetGameWinWindowData(isFirstPassed, saveToProfile: true);
        // Set before LevelComplete is sent, so that its listeners already see a win.
        LevelInfo.GameResult = GameResult.Win;
        LevelEventDefine.LevelComplete.SendEventMessage(LevelRuntimeData, LevelInfo);
        CheckDailyTaskProgress();
        SettlementAdditionalDataProcessing();
        GameSave.StoreCacheFile(saveToCache: true);
        SEManager.Instance.Play(SoundEffect.GameWin);
        return ShowGameWinWindow(data);
    }

    protected virtual async Task ShowGameWinWindow(GameResultWindowData data)
    {
        // The block covers only the half second of waiting and is lifted before the window opens,
        // which needs the touches.
        using (UITouchController.Block(this)) await Clock.Game.Delay(BeforeWinWindow, this);
        ILevelScreens.Current.ShowWin(data);
    }

    /// <summary>What the level is worth; it is granted at once when asked to, before any window opens.</summary>
    public virtual GameResultWindowData GetGameWinWindowData(bool isFirstPassed, bool saveToProfile)
    {
        // Gold is worked out first because it also yields starGold for the next property. StarGold
        // is already contained in Gold and is only for show; granting it as well would pay it
        // twice.
        var data = new GameResultWindowData
        {
            Gold = GetGoldReward(out var starGold),
            StarGold = starGold,
            Exp = isFirstPassed ? GetExpReward() : 0,
            Gem = GetGemReward()
        };
        // Without saveToProfile the call only calculates and can be repeated; with it, each call
        // grants the rewards again.
        if (!saveToProfile) return data;
        var consumables = GameSave.Current.Get<ConsumablesProfile>();
        if (data.Gold > 0) consumables.AddConsumable(SharedConsts.CoinId, WinReason, data.Gold);
        if (data.Gem > 0) consumables.AddConsumable(SharedConsts.GemId, WinReason, data.Gem);
        if (data.Exp > 0) GameSave.Current.Get<PlayerGrowthProfile>().AddExp(data.Exp);
        return data;
    }

    protected virtual int GetExpReward() => IsPassedNoviceLevel ? LevelInfo.LevelEntry.ExpRewards : 0;

    /// <summary>A part of the takings, and something for each star that the player did not have yet.</summary>
    protected virtual int GetGoldReward(out int starGold)
    {
        // Only stars beyond the earlier best are paid. With a rate of 50 and 3 stars after an
        // earlier 1, starGold is 100. Takings of 1255 at 10 percent give 125.5, floored to 125, so
        // the result is 225. Negative takings count as 0 and cannot eat into the star gold.
        starGold = IsPassedNoviceLevel ? LevelInfo.LevelEntry.StarConversionRate * NewStars : 0;
        if (!IsPassedNoviceLevel) return 0;
        return (int)MathF.Floor(Math.Max(LevelRuntimeData.CurGolds, 0) * LevelInfo.LevelEntry.TurnoverConversionRate / 100) + starGold;
    }

    protected virtual int GetGemReward() => IsPassedNoviceLevel ? LevelInfo.LevelEntry.StarConversionRateGems * NewStars : 0;

    /// <summary>How much more than normal dishes and combos bring.</summary>
    public virtual float GetCoinsMultiplier() => 1;

    /// <summary>
    /// A repeat with fewer stars than before gives 0, not a negative number.
    /// </summary>
    int NewStars => Math.Max(0, LevelScore - HistoryLevelScore);

    void UploadCustomerHeart() => GameSave.Current.Get<PlayerBehaviorProfile>().CollectCustomerHeart(LevelRuntimeData.HeartCount);

    void CheckDailyTaskProgress()
    {
        var data = LevelRuntimeData;
        Report(TaskCompleteType.ETT_ServeCustomer, data.CurServerCustomerCount);
        // Likes and hearts are reported only from levels that have them as their goal; guests,
        // dishes, combo and energy from every win.
        if (LevelGoal == LevelGoal.Like) Report(TaskCompleteType.ETT_GetLikes, data.CurLikeCount);
        if (LevelGoal == LevelGoal.Heart) Report(TaskCompleteType.ETT_GetHeart, data.HeartCount);
        Report(TaskCompleteType.ETT_SellFood, data.CurDishCount);
        // A peak does not add up over several levels, so combo and energy are passed with Equals
        // instead of the default Add.
        Report(TaskCompleteType.ETT_MaxCombo, data.MaxComboCount, SetValueMethod.Equals);
        Report(TaskCompleteType.ETT_GetEnergy, data.MaxEnergyCount, SetValueMethod.Equals);
        UpdateCareer();

        static void Report(TaskCompleteType deed, int value, SetValueMethod method = SetValueMethod.Add) =>
            DailyTasksEventDefine.DailyTasksCheckTask.SendEventMessage(deed, value, method);
    }

    /// <summary>
    /// Records only rise: each is the larger of the stored value and this level's. The values go
    /// into the profile without writing the file, which ShowGameWin does afterwards.
    /// </summary>
    void UpdateCareer()
    {
        var (data, behaviour) = (LevelRuntimeData, GameSave.Current.Get<PlayerBehaviorProfile>());
        var career = behaviour.CareerData;
        Set(PlayerCareerType.MaxCombo, Math.Max(career.MaxCombo, data.MaxComboCount));
        // The career counts already include this level's guests, since LevelCounting raised them
        // as each one left. 2 served and 1 lost give 0.67 after rounding, so 67.
        if (ServeCustomerState == ServeCustomerState.SceneStandaloneAndCustomerStandalone)
            Set(PlayerCareerType.CustomerSatisfactionRate, SatisfactionRate(career.ServerCustomerCnt, career.LostCustomerCnt));
        if (LevelGoal == LevelGoal.Heart) Set(PlayerCareerType.HeartLevelMaxCnt, Math.Max(career.HeartLevelMaxCnt, data.HeartCount));
        if (LevelGoal == LevelGoal.Dish) Set(PlayerCareerType.DishLevelMaxCnt, Math.Max(career.DishLevelMaxCnt, data.CurDishCount));
        if (LevelGoal == LevelGoal.Gold) Set(PlayerCareerType.GoldLevelMaxCnt, Math.Max(career.GoldLevelMaxCnt, (int)data.CurGolds));

        void Set(PlayerCareerType type, float value) => behaviour.SetPlayerCareerValueByType(type, value, savesFile: false);
    }

    /// <summary>Whole percent of all guests who were served; with none yet, all of them.</summary>
    static float SatisfactionRate(int served, int lost) => served + lost == 0 ? 100 : MathF.Round((float)served / (served + lost), 2) * 100;

    /// <summary>The piggy bank grows with each level won.</summary>
    void SettlementAdditionalDataProcessing()
    {
        var piggyBank = GameSave.Current.Get<PiggyBankProfile>();
        if (LevelInfo.LevelType == LevelType.SpecialRule || !piggyBank.IsActive()) return;
        // Has to come before the next call, which changes the current count; the other way round,
        // the amount before this win would be lost.
        piggyBank.LastDiamondCountInGameWin = piggyBank.CurrentDiamondCount;
        piggyBank.SetCurrentDiamondCountByDiff(LevelInfo.Diff, LevelScore);
    }

    /// <summary>
    /// Nothing is stored or settled yet, because the player may still go on; one who declines
    /// reaches ShowGameFailWindow through that window.
    /// </summary>
    static void ShowGameFailReason(LevelResult levelResult) => ILevelScreens.Current.ShowFailReason(levelResult);

    /// <summary>The player has quit.</summary>
    void ShowPlayerEndGame()
    {
        // There is no offer to go on here, so the event that the reason's window would send on
        // declining is sent directly, before the result shows.
        LevelEventDefine.ShowGameFailed.SendEventMessage(Result, LevelRuntimeData, LevelInfo);
        ShowGameFailWindow();
    }

    /// <summary>
    /// A lost level is worth nothing here, whatever saveToProfile says; an override can grant
    /// something.
    /// </summary>
    public virtual GameResultWindowData GetGameFailWindowData(bool saveToProfile) => new();

    /// <summary>The level is lost for good.</summary>
    public virtual void ShowGameFailWindow()
    {
        // Also brings the guests counted into the career during a lost level to storage, as
        // LevelCounting does not write the file itself.
        GameSave.StoreCacheFile(saveToCache: true);
        SEManager.Instance.Play(SoundEffect.GameFail);
        ILevelScreens.Current.ShowFail(GetGameFailWindowData(saveToProfile: true));
    }
}
