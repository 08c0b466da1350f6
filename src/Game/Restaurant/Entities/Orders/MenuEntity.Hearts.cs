/*
 * Resizes the heart bar and plays the return of lost hearts. ShowRecoverMoodAnimation sends a ray
 * of light first and starts the climb when it arrives, while HarpRecoverHeartEffect fills one
 * given heart. Both end in RecoverSingleHeartEffect, which reports the mood through changeMood and
 * leaves it to the caller to apply it.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

// Hearts that are given back, one after the other.
public sealed partial class MenuEntity
{
    const string RecoverEffect = "Assets/Game/Restaurants/Common/Prefabs/Effects/RecoverMood.prefab";
    const float HeartInterval = 0.05f;

    /// <param name="duration">0 changes it at once; anything else takes 0.2 s.</param>
    public void ChangeLoadBarHeight(float maxHeartCount, bool isAlignBottom, float duration)
    {
        // The old height must be read before SetHearts, which sets the new one at once.
        var (from, to, bar) = (LoadBar.Height, HeartBar.HeightOf(maxHeartCount), LoadBar.Object);
        if (Math.Abs(from - to) < 0.001f) return;
        LoadBar.SetHearts(maxHeartCount);
        var middle = bar.Position.Y;
        void Grow(float height)
        {
            LoadBar.SetHeight(height);
            // Moves the middle by half the growth, so the lower edge stays put: from 5 to 6 hearts
            // the height goes from 1.84 to 2.18 and the bar rises by 0.17.
            if (isAlignBottom) bar.Position = bar.Position with { Y = middle + (height - from) / 2 };
        }
        if (duration == 0) Grow(to);
        else Tween.Value(from, to, 0.2f, Grow).SetEase(Ease.Linear).SetTarget(LoadBar);
    }

    /// <summary>
    /// The ray aims at the lower end of the bar, half its height below the middle, where the climb
    /// begins.
    /// </summary>
    public void ShowRecoverMoodAnimation(
        float rate, Vector2 source, RayLight rayLight, Action<float> changeMood, Action onComplete, int propId) =>
        LevelEventDefine.ShowRayLightEffect.SendEventMessage(
            source, Camera.ToStage(LoadBar.Object.ToWorld(new(0, -LoadBar.Height / 2, 0))), rayLight,
            () => Start(() => StartRecoverMoodEffect(rate, changeMood, onComplete)), iconId: propId);

    public async Task HarpRecoverHeartEffect(int targetHeartCount, Action<float> changeMood, Action onComplete)
    {
        await GameTweenManager.Instance.DelayAsync(HeartInterval, this);
        // The bubble may have closed during the delay; then no heart is shown, but onComplete
        // still follows.
        if (IsOpening) await RecoverSingleHeartEffect(targetHeartCount, () => changeMood(targetHeartCount / LoadBar.Hearts));
        onComplete();
    }

    async Task StartRecoverMoodEffect(float rate, Action<float> changeMood, Action onComplete)
    {
        await GameTweenManager.Instance.DelayAsync(HeartInterval, this);
        var filled = new List<Task>();
        for (var heart = 1; heart <= LoadBar.Hearts && IsOpening; heart++)
        {
            var target = heart / LoadBar.Hearts;
            if (LoadBar.Value > target) continue;
            // The last heart is capped by the rate. With 4 hearts, a value of 0.3 and a rate of
            // 0.6, heart 1 is skipped, heart 2 reports 0.5 and heart 3 reports 0.6 instead of
            // 0.75.
            filled.Add(RecoverSingleHeartEffect(heart, () => changeMood(Math.Min(target, rate))));
            if (rate < target) break;
            await GameTweenManager.Instance.DelayAsync(HeartInterval, this);
        }
        // Waits for the effects that still overlap, so onComplete comes after the last change of
        // mood.
        await Task.WhenAll(filled);
        onComplete();
    }

    /// <summary>A large heart falls into its place.</summary>
    async Task RecoverSingleHeartEffect(int heart, Action changeMood)
    {
        var effect = Game.Current.Templates.Create(RecoverEffect, LoadBar.Object);
        if (effect != null)
        {
            effect.Position = new(0, HeartBar.HeartAt(heart, LoadBar.Hearts), 0);
            effect.Destroy(1.9f);
            if (effect.Find("Heart") is { } picture)
                _ = Tween.Value(0f, 1f, 0.2f, way => (picture.Alpha, picture.Scale) = (way, new(2.5f - 1.5f * way)))
                    .SetEase(Ease.QuadIn)
                    .SetTarget(picture)
                    .OnComplete(() => picture.IsActive = false);
        }
        await GameTweenManager.Instance.DelayAsync(0.2f, this);
        // Comes when the falling picture has landed, and does not depend on the effect having been
        // created.
        changeMood();
        await GameTweenManager.Instance.DelayAsync(0.1f, this);
        effect?.Find("Effect").TrySetActive(true);
        await GameTweenManager.Instance.DelayAsync(0.1f, this);
    }
}
