/*
 * Shows a restaurant's score as a bar and lets the player claim the boxes along it. Initialize
 * comes first and hides the boxes; SetData then loads one restaurant and places a box for each
 * stage that has rewards. Clicks and CheckAutoClaimStageReward both decide through CanBeClaimed
 * and pay through ClaimStageReward. They share the score and the save entry that SetData stored
 * last.
 */
using Torvik.Quenbar.Common.Reward.UI;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The stars of a restaurant in a bar, with a gift box at each mark where they are rewarded.</summary>
public sealed class LevelScoreProgress : AbstractUIComponent
{
    const float LeastShown = 0.05f;   // the first star can be seen
    const float TipGap = 40;
    const float BeforeOpening = 0.5f;

    [Child] readonly Text _textScore = null!;
    [Child] readonly ProgressBar _progressBarScore = null!;
    [Child("BtnRewardBox1")] readonly RewardBoxButton _rewardBoxButton1 = null!;
    [Child("BtnRewardBox2")] readonly RewardBoxButton _rewardBoxButton2 = null!;
    [Child("CompRewardTip")] readonly CommonRewardTip _commonRewardTip = null!;

    RestaurantDataEntry? _restaurantEntry;
    /// <summary>
    /// Null until SetData has found a restaurant; placing and claiming boxes rely on it.
    /// </summary>
    RestaurantProfile.RestaurantEntry _restaurantItem = null!;
    int _curTotalScore, _maxTotalScore;

    public async Task Initialize(float giftBoxScale)
    {
        foreach (var box in (RewardBoxButton[])[_rewardBoxButton1, _rewardBoxButton2])
        {
            await box.Initialize(giftBoxScale);
            box.Visible = false;
        }
    }

    public void SetData(int restaurantId)
    {
        var restaurants = GameConfig.Current.Get<RestaurantConfig>();
        // An unknown id returns here, and the bar keeps showing the restaurant before.
        if ((_restaurantEntry = restaurants.QueryById(restaurantId)) is not { } restaurant) return;
        _restaurantItem = GameSave.Current.Get<RestaurantProfile>().GetRestaurantEntryByRegionId(restaurant.Region);
        (_curTotalScore, _maxTotalScore) = (_restaurantItem.GetSumScore(), restaurants.GetTotalScoreByRegionId(restaurant.Region));
        _progressBarScore.Max = _maxTotalScore;
        // With 1 of 60 stars the bar stands at 3, which is 5 percent; with none it stays empty.
        // The text below still tells the true score.
        _progressBarScore.Value = _curTotalScore == 0 ? 0 : Math.Max(_curTotalScore, LeastShown * _maxTotalScore);
        _textScore.Value = $"{_curTotalScore}/{_maxTotalScore}";
        // Hidden first, so that a box of the restaurant before doesn't stay when this one has no
        // rewards for that stage.
        _rewardBoxButton1.Visible = _rewardBoxButton2.Visible = false;
        foreach (var stage in restaurant.StageRewards) if (stage.RewardsList.Count > 0) PlaceBox(stage);
    }

    /// <summary>Its middle stands over the mark.</summary>
    void PlaceBox(StageReward stage)
    {
        // The cast keeps the fraction, which whole numbers would cut to 0. A requirement of 30 out
        // of 60 gives 0.5: on a bar at 100, 400 wide, a box of width 80 lands at 100 + 200 - 40 =
        // 260. A maximum of 0 puts it at the start instead of dividing by zero.
        var (box, part) = (BoxOf(stage.Stage), _maxTotalScore == 0 ? 0 : (float)stage.Requirement / _maxTotalScore);
        box.X = _progressBarScore.X + part * _progressBarScore.Width - box.Width * 0.5f;
        box.SetData(_curTotalScore, stage, _restaurantItem.IsClaimedStageReward(stage.Stage), OnBoxClick);
    }

    /// <summary>
    /// Any stage other than 1 shares the second box.
    /// </summary>
    RewardBoxButton BoxOf(int stage) => stage == 1 ? _rewardBoxButton1 : _rewardBoxButton2;

    public void SetRewardBoxClaimed(int stage) => BoxOf(stage).SetClaimed();

    void OnBoxClick(RewardBoxButton box)
    {
        // A box not yet reached, or already claimed, shows its contents instead. The tip is
        // centred above it: a tip 200 wide over a box 80 wide starts 60 to the left of the box.
        if (CanBeClaimed(box)) { Start(() => ClaimStageReward(box)); return; }
        _commonRewardTip.Show(box.StageReward.RewardsList, playAnim: true);
        _commonRewardTip.Position = box.Position
            + new Vector2((box.Width - _commonRewardTip.Width) * 0.5f, -_commonRewardTip.Height - TipGap);
    }

    /// <summary>Claim and rewards reach the save together: the box never pays twice and never for nothing.</summary>
    public Task ClaimStageReward(RewardBoxButton box)
    {
        // Taken now, because SetData may put another restaurant into the field while the reward
        // window is open; the claim must go to the one whose box was opened.
        var (stage, restaurant) = (box.StageReward, _restaurantItem);
        void ShowOpened()
        {
            box.SetClaimed();
            GeneralEventDefine.ClaimedRestaurantStageReward.SendEventMessage(restaurant.RestaurantId, stage.Stage);
        }
        return WindowVisit.Run(nameof(RewardWindow), closed => new RewardWindowData
        {
            Rewards = stage.RewardsList,
            Reason = nameof(LevelScoreProgress),
            GiftType = box.GiftType,
            GiftBoxEnterPos = box.GraphBox.CentreInRoot,
            GiftBoxEnterScale = box.GiftBoxScale / Camera.WorldUnit,
            ShowGiftBox = ShowOpened,
            OnCollectButtonClick = () =>
            {
                // The claim is written when the player collects, not when the box opens.
                // ShowOpened may have run already by then, so listeners can get the event twice
                // for one claim.
                restaurant.ClaimStageReward(stage.Stage);
                ShowOpened();   // the bar may have been refreshed behind the window
            },
            OnClose = closed,
        });
    }

    /// <summary>Opens every box that was reached, one after the other.</summary>
    public async Task CheckAutoClaimStageReward()
    {
        foreach (var box in (RewardBoxButton[])[_rewardBoxButton1, _rewardBoxButton2])
        {
            if (!box.Visible || !CanBeClaimed(box)) continue;
            // The block ends with this one statement, before the reward window opens, or the
            // player couldn't press anything in it.
            using (UITouchController.Block(this)) await Clock.Game.Delay(BeforeOpening, this);
            await ClaimStageReward(box);
        }
    }

    bool CanBeClaimed(RewardBoxButton box) => _curTotalScore >= box.StageReward.Requirement && !box.IsClaimed;

    /// <summary>A touch elsewhere closes the list of rewards.</summary>
    public void OnTouchBegin()
    {
        // A touch on the tip itself leaves it open.
        if (_commonRewardTip.IsShow && !UiToolkitUtils.CheckTouchTarget(_commonRewardTip)) _commonRewardTip.Hide(playAnim: true);
    }
}
