/*
 * Shows one gain or loss as an icon with a signed number. SetData fixes the type, the amount and
 * the final text but leaves the animation's counter alone, so PlayAnimation can start from zero
 * and count to RewardCount. The show and count animations scale the whole item, while
 * PlayIconAnimation scales just the icon and so can run beside them.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Screens;

public enum RewardType { Exp = 0, Gold = 1, Gem = 2, Card = 3 }

/// <summary>What a level has brought or cost. It pops in and counts up; everything was booked before.</summary>
public sealed class CompRewardItem : AbstractUIComponent
{
    const int MostSteps = 10;
    const float StepScale = 1.06f;
    const float TrophyScale = 0.95f;
    const float ShieldScale = 48, GlowScale = 48;

    [Child("CompBase/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("CompBase/TextCount")] readonly Text _textCount = null!;
    [Child("CompBase/RewardType")] readonly Controller _rewardTypeController = null!;
    [Child("CompBoosterShield/GraphBottomEffect")] readonly Graph _graphBottomEffect = null!;
    [Child("CompBoosterShield/GraphTopEffect")] readonly Graph _graphTopEffect = null!;
    [Child("ShowBoosterShield")] readonly Transition _showBoosterShield = null!;

    /// <summary>
    /// The number the counter has claimed, not always the one on screen: SetData and
    /// PlayShowAnimation write the text without touching it.
    /// </summary>
    int _currentDisplayValue;

    public Loader LoaderIcon => _loaderIcon;

    public int RewardCount { get; private set; }

    public RewardType RewardType { get; private set; }

    float RestingScale => RewardType == RewardType.Exp ? TrophyScale : 1;

    public void SetData(int rewardId, int count, RewardType rewardType)
    {
        // An id that finds no item leaves page and icon as they were; type and count are taken
        // over all the same.
        if (GameConfig.Current.QueryById(rewardId) is ItemEntry item)
        {
            _rewardTypeController.Page = item is CardEntry ? "Card" : "Normal";
            _loaderIcon.Url = item.IconUrl;
        }
        (RewardType, RewardCount) = (rewardType, count);
        // RestingScale reads RewardType, so this has to come after the assignment above.
        _loaderIcon.Scale = new(RestingScale);
        SetCountText(count);
    }

    public void SetExp(int count) => SetData(SharedConsts.Trophy, count, RewardType.Exp);

    /// <summary>
    /// A gain needs its sign added, a loss brings its own: 5 gives "+5", 0 gives "0" and -1 gives
    /// "-1".
    /// </summary>
    void SetCountText(int count) => _textCount.Value = count >= 1 ? $"+{count}" : $"{count}";

    public async Task PlayShowAnimation()
    {
        const float FadeTime = 0.2f, PopTime = 0.25f;
        if (Visible) return;
        SetCountText(0);
        Alpha = 0;
        Scale = default;
        Visible = true;
        _ = Tween.Value(0f, 1, FadeTime, alpha => Alpha = alpha).SetTarget(this);
        await Tween.Value(0f, 1, PopTime, scale => Scale = new(scale)).SetEase(Ease.BackOut).SetTarget(this);
    }

    /// <summary>Counts in at most ten quick steps, each with a tick.</summary>
    public async Task PlayTextChangeAnimation(int targetValue)
    {
        if (targetValue == _currentDisplayValue) return;
        var value = _currentDisplayValue;
        // Claimed before the first await, so that a second call with the same target returns at
        // once instead of counting again.
        _currentDisplayValue = targetValue;
        // From 0 to 37 gives 10 steps of 3: the text runs 3, 6 and so on up to 27, and the last
        // step jumps to 37 to take in the remainder. From 0 to 4 gives 4 steps of 1. A lower
        // target gives no steps, and the text is set once after the loop.
        var steps = Math.Min(targetValue - value, MostSteps);
        var size = steps > 0 ? (targetValue - value) / steps : 0;
        for (var i = 0; i < steps; i++)
        {
            _ = Tween.Value(1, StepScale, 0.05f, scale => Scale = new(scale)).SetTarget(this);
            await Clock.Game.Delay(0.02f, this);
            value = i == steps - 1 ? targetValue : value + size;
            SetCountText(value);
            SEManager.Instance.Play(SoundEffect.GoalDish);
            await Clock.Game.Delay(0.03f, this);
        }
        Scale = Vector2.One;
        SetCountText(targetValue);
    }

    public async Task PlayAnimation()
    {
        await PlayShowAnimation();
        await PlayTextChangeAnimation(RewardCount);
    }

    /// <summary>Something has flown into it.</summary>
    public void PlayIconAnimation()
    {
        // A bump that is still running would fight the new one over the same scale.
        Game.Current.Tweens.Kill(_loaderIcon);
        Tween.Value(1, 1.2f, 0.08f, Bump).SetTarget(_loaderIcon).OnComplete(() => Tween.Value(1.2f, 1, 0.06f, Bump).SetTarget(_loaderIcon));

        // A trophy goes from 0.95 to 1.14 and back, where other icons go from 1 to 1.2.
        void Bump(float scale) => _loaderIcon.Scale = new(scale * RestingScale);
    }

    /// <summary>A shield has kept the card.</summary>
    public async Task ShowBoosterShield()
    {
        const string Shield = "Assets/Game/Effect/Prefab/GameWin/Effect_BoosterShieldTop.prefab";
        const string Glow = "Assets/Game/Effect/Prefab/GameWin/Effect_BoosterShieldBottom.prefab";
        using var _ = UITouchController.Block(this);
        Start(() => UiToolkitUtils.CreateObjectToGraph(Glow, _graphBottomEffect, GlowScale));
        // Hooked before the transition starts, or its cue for the upper effect could pass unheard.
        _showBoosterShield.SetHook("ShowTopEffect", () =>
            Start(() => UiToolkitUtils.CreateObjectToGraph(Shield, _graphTopEffect, ShieldScale)));
        await _showBoosterShield.PlayAsync();
    }
}
