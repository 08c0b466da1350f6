/*
 * Shows one stage reward as a gift box, either as an animated living box or as a picture of the
 * opened one. Initialize creates the living box and fits the picture to its scale; it should be
 * finished before SetData, which starts the animation that suits the score. SetClaimed later swaps
 * the two without new data.
 */
using System.Globalization;
using Torvik.Quenbar.Common.Reward.UI;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>A gift box at its mark. It hops as soon as it can be opened, and stays open afterwards.</summary>
public sealed class RewardBoxButton : Button
{
    const float OpenedSize = 100 / 17f;   // units for each unit of the living box's scale

    [Child] readonly Graph _graphBox = null!;
    [Child] readonly Loader _loaderBoxOpened = null!;
    [Child] readonly Text _textScore = null!;

    SkeletalAnimator? _boxAnimator;
    Action<RewardBoxButton>? _clickAction;

    public StageReward StageReward { get; private set; } = new();

    public Graph GraphBox => _graphBox;

    public GiftType GiftType => StageReward.Stage == 1 ? GiftType.Blue : GiftType.Purple;

    public float GiftBoxScale { get; private set; }

    public bool IsClaimed { get; private set; }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        // Registered once and reads the current action at each click, so repeated SetData calls do
        // not pile up handlers.
        Click.Add(() => _clickAction?.Invoke(this));
    }

    public async Task Initialize(float giftBoxScale)
    {
        GiftBoxScale = giftBoxScale;
        var box = await UiToolkitUtils.CreateObjectToGraph(GiftBoxShow.Box, _graphBox, giftBoxScale);
        _boxAnimator = box?.Find("Puppet")?.Get<SkeletalAnimator>();
        // The middle of the lower edge stays where it is while the picture changes size, so the
        // opened box stands on the same ground. A scale of 20 gives a square of about 118 units.
        var foot = _loaderBoxOpened.Position + _loaderBoxOpened.Size * new Vector2(0.5f, 1);
        _loaderBoxOpened.Size = new(giftBoxScale * OpenedSize);
        _loaderBoxOpened.Position = foot - _loaderBoxOpened.Size * new Vector2(0.5f, 1);
    }

    public void SetData(int currentScore, StageReward stageReward, bool isClaimed, Action<RewardBoxButton> clickAction)
    {
        StageReward = stageReward;
        IsClaimed = isClaimed;
        _clickAction = clickAction;
        Visible = true;
        _textScore.Value = stageReward.Requirement.ToString(CultureInfo.InvariantCulture);
        _loaderBoxOpened.Url = $"ui://CommonResIconPackage/gift_open_{(int)GiftType}";
        ShowState();
        // A score equal to the requirement already jumps: at 10 of 10 the first stage plays
        // "blue_jump", at 9 "blue_idle". A claimed box needs no clip, since its graph is hidden.
        if (!isClaimed)
            _boxAnimator?.PlaySkeletalClip(
                $"{GiftType.ToString().ToLowerInvariant()}_{(currentScore < stageReward.Requirement ? "idle" : "jump")}", isLoop: true);
    }

    public void SetClaimed()
    {
        IsClaimed = true;
        ShowState();
    }

    void ShowState() => (_loaderBoxOpened.Visible, _graphBox.Visible) = (IsClaimed, !IsClaimed);
}
