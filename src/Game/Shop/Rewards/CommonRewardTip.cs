/*
 * Lists rewards in a bubble that shows for a set time. Showing a list fills it, fits the width and
 * goes on to Show(playAnim), which starts the delayed hide; each Show or Hide first kills the
 * delay still pending, so there is at most one.
 */
namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>A small bubble that lists rewards and hides itself after a while.</summary>
public sealed class CommonRewardTip : AbstractUIComponent
{
    const float DelayHideTime = 3;
    const float Edges = 90;

    [Child] readonly List _listReward = null!;
    [Child("Show")] readonly Transition _showAnim = null!;
    [Child("Hide")] readonly Transition _hideAnim = null!;

    Tween? _delayedHide;

    public bool IsShow { get; private set; }

    public bool IsHide => !IsShow;

    /// <summary>As wide as its rewards; nothing to list changes nothing.</summary>
    public void Show(IReadOnlyList<RewardItem>? rewards, bool playAnim)
    {
        if (rewards is not { Count: > 0 }) return;
        _listReward.ReturnAll();
        var width = 0f;
        foreach (var reward in rewards)
        {
            var item = _listReward.AddItem()!;
            var icon = item.Child<CommonRewardIconItem>("CompRewardIcon")!;
            // The text must be attached before SetData, which writes only to a text it already
            // has.
            icon.SetCountText(item.Child<Text>("TextNum"));
            icon.SetData(reward, $"[color=#f6fd74,#ffd922]x{reward.Amount}[/color]");
            width += item.Width + _listReward.Gap.X;
        }
        // Each item adds its width and one gap, the last one too: two items of 100 with a gap of
        // 10 give 220, and with the edges 310.
        Width = width + Edges;
        Show(playAnim);
    }

    /// <summary>Each showing has its full time.</summary>
    public void Show(bool playAnim)
    {
        IsShow = Visible = true;
        _hideAnim.Stop(complete: false);
        // A hide or show animation stopped midway may leave the bubble faint or small, so alpha is
        // restored here, and scale below when no animation plays.
        Alpha = 1;
        if (playAnim) _showAnim.Play();
        else Scale = Vector2.One;
        _delayedHide?.Kill();
        _delayedHide = Tween.Wait(DelayHideTime, () => Hide(playAnim: true)).SetTarget(this);
    }

    public void Hide(bool playAnim)
    {
        _delayedHide?.Kill();
        // Changes at once, while Visible stays true until the hide animation ends.
        IsShow = false;
        _showAnim.Stop(complete: false);
        if (playAnim) _hideAnim.Play(() => Visible = false);
        else Visible = false;
    }

    public void ImmediatelyHide()
    {
        // Tests Visible and not IsShow, so a bubble that is still playing its hide animation
        // vanishes too.
        if (Visible) Hide(playAnim: false);
    }
}
