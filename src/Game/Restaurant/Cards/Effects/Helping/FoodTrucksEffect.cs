/*
 * Plays the food truck card by running the truck's drive and the serving of dishes side by side,
 * tied together only by their delays. Serving reserves portions through CardPortions, and for each
 * one a ServedDish flies from the truck to its order. The subclasses give the direction and the
 * throwing point, from which the start, the exit and the flights are worked out.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A food truck drives in, throws dishes to waiting guests, and drives on.</summary>
public abstract class FoodTrucksEffect : CardEffect
{
    const float OffScreen = 400;
    const float Height = 400;

    SceneObject _foodTrucksEffect = null!;

    /// <summary>Where dishes leave the truck, from its middle.</summary>
    protected abstract Vector2 FlySourcePosOffset { get; }

    /// <summary>The truck comes from the right.</summary>
    protected abstract bool IsFlipX { get; }

    /// <summary>
    /// The light stands where the truck halts, not where GraphEffect begins, which is off screen.
    /// </summary>
    protected override CardSpot Spot => new(new(Content.Width / 2, Height), CaptionY: 700);

    Vector2 FlySourcePos => new Vector2(Content.Width / 2, Height) + FlySourcePosOffset;

    float StartPosX => IsFlipX ? Content.Width + OffScreen : -OffScreen;

    protected override void InitRootSizeAndPosition() => GraphEffect.Position = new(StartPosX, Height);

    protected override async Task PreLoadEffect() => _foodTrucksEffect = await GraphEffect.Load(Prefabs + "FoodTrucksEffect.prefab");

    protected override async Task ShowEffect()
    {
        using var shown = new ShownEffect(nameof(CardEffect));
        // The truck stands still from about 0.5 to 1.05 seconds; throwing begins at 0.73, inside
        // that gap. Keep it there when changing a delay, since dishes start from the halting place
        // wherever the truck is.
        await Task.WhenAll(PlayFoodTrucksAnimation(), FoodTrucksOnServe());
    }

    async Task PlayFoodTrucksAnimation()
    {
        // Throws when the puppet or its animator is missing, before the curtain is asked for.
        var puppet = _foodTrucksEffect.Animator();
        ShowBlackMask();
        GraphEffect.Visible = true;
        puppet.SetFlipX(IsFlipX);
        PlaySound(SoundEffect.SkillFoodTrucksEffect);
        puppet.PlaySkeletalClip("idle", isLoop: true);
        _ = GraphEffect.MoveTo(new(Content.Width / 2, Height), 0.5f, Ease.QuadOut);
        await Delay(0.1f);
        puppet.PlaySkeletalClip("in", isLoop: false, "work", isNextLoop: false);
        await Delay(0.5f);
        SendSkillPreparationStageEndMessage();
        _foodTrucksEffect.Find("Effect").TrySetActive(true);
        PlaySound(SoundEffect.SkillFoodTrucksServer);
        await Delay(0.45f);
        puppet.PlaySkeletalClip("idle", isLoop: true);
        // Leaves by the side opposite to its entry: with a width of 1000, in at -400 means out at
        // 1400.
        _ = GraphEffect.MoveTo(new(Content.Width - StartPosX, Height), 0.3f, Ease.SineIn);
        await Delay(0.1f);
        await HideBlackMask();
    }

    async Task FoodTrucksOnServe()
    {
        await Delay(0.73f);
        // Reserved together but taken one by one, 0.04 seconds apart, so the third waits about
        // 0.08 seconds under its promise. If the effect breaks off, disposal gives back those not
        // yet taken.
        using var portions = CardPortions.Spread((int)CardEntry.Params[0], ReleaserType);
        var flights = new List<Task>();
        for (var i = 0; i < portions.Count; i++)
        {
            flights.Add(ShowServeAnimation(portions[i], new(portions.Count < 2 ? 0 : (i - 0.5f) * 150, -50)));
            await Delay(0.04f);
        }
        await Task.WhenAll(flights);
    }

    async Task ShowServeAnimation(CardPortion portion, Vector2 movePoint1)
    {
        // Take is false when the guest has gone or no longer waits; it has then released the
        // reservation itself, and no dish is made.
        if (!portion.Take()) return;
        using var dish = new ServedDish(portion, Content, Content.IndexOf(GraphEffect) + 1);
        dish.Show(FlySourcePos);
        // The trail is loaded before the first movement, so the dish does not set off without it.
        await dish.Flight.AddTrail(ReleaserType);
        dish.Picture.Scale = new(0.7f);
        _ = dish.Picture.ScaleTo(1.3f, 0.25f, Ease.QuartOut);
        _ = dish.Flight.MoveTo(dish.Flight.Place + movePoint1, 0.25f, Ease.BackOut);
        await Delay(0.38f);
        _ = dish.Picture.ScaleTo(1, 0.5f, Ease.QuartIn);
        // Awaited, unlike the movements above, because leaving the method disposes the dish.
        await dish.FlyToOrder(0.5f, Ease.BackIn);
    }
}

public sealed class SelfReleasedFoodTrucksEffect : FoodTrucksEffect
{
    protected override Vector2 FlySourcePosOffset => new(-65, -180);

    protected override bool IsFlipX => false;
}

public sealed class OpponentReleasedFoodTrucksEffect : FoodTrucksEffect
{
    /// <summary>
    /// The mirror image of the player's offset, since this truck is flipped.
    /// </summary>
    protected override Vector2 FlySourcePosOffset => new(65, -180);

    protected override bool IsFlipX => true;
}
