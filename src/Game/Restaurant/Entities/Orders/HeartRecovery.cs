/*
 * Plays the return of hearts on a bubble's bar. One entry gives back a single heart, the other
 * climbs the bar and starts overlapping effects, and both use RecoverSingleHeartEffect. The new
 * mood is reported through changeMood at the moment a heart lands, and onComplete also follows
 * when the bubble is not open.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Shows hearts that are given back to a bubble, one after the other.</summary>
sealed class HeartRecovery(MenuEntity menu)
{
    const string RecoverEffect = Effects.Folder + "RecoverMood.prefab";
    const float HeartInterval = 0.05f;

    HeartBar LoadBar => menu.LoadBar;

    public async Task HarpRecoverHeartEffect(int targetHeartCount, Action<float> changeMood, Action onComplete)
    {
        await GameTweenManager.Instance.DelayAsync(HeartInterval, menu);
        // Asked after the delay, since the bubble may have closed meanwhile. Heart 3 of 5 reports
        // a mood of 0.6.
        if (menu.IsOpening) await RecoverSingleHeartEffect(targetHeartCount, () => changeMood(targetHeartCount / LoadBar.Hearts));
        onComplete();
    }

    public async Task StartRecoverMoodEffect(float rate, Action<float> changeMood, Action onComplete)
    {
        await GameTweenManager.Instance.DelayAsync(HeartInterval, menu);
        var filled = new List<Task>();
        for (var heart = 1; heart <= LoadBar.Hearts && menu.IsOpening; heart++)
        {
            var target = heart / LoadBar.Hearts;
            // Skips hearts that are already full. With 5 hearts, a value of 0.5 and a rate of 0.7,
            // hearts 1 and 2 are skipped, heart 3 reports 0.6, and heart 4 reports 0.7 and ends
            // the loop.
            if (LoadBar.Value > target) continue;
            filled.Add(RecoverSingleHeartEffect(heart, () => changeMood(Math.Min(target, rate))));
            if (rate < target) break;
            await GameTweenManager.Instance.DelayAsync(HeartInterval, menu);
        }
        // Each effect takes 0.4 s but they start 0.05 s apart, so several still run when the loop
        // ends.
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
                    .WithLevel(picture)
                    .OnComplete(() => picture.IsActive = false);
        }
        // As long as the fall of the picture, so the mood changes on landing. It changes on time
        // even if no effect could be created.
        await GameTweenManager.Instance.DelayAsync(0.2f, menu);
        changeMood();
        await GameTweenManager.Instance.DelayAsync(0.1f, menu);
        effect?.Find("Effect").TrySetActive(true);
        await GameTweenManager.Instance.DelayAsync(0.1f, menu);
    }
}
