/*
 * Plays the food truck card as two timelines that start together: one drives the truck, its clips
 * and the curtain, the other picks portions and throws a dish for each. They share no signal, only
 * matching delays, so a change to one timing usually needs a change to the other. The two
 * subclasses supply the side's direction, throwing point and trail.
 */
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A food truck drives in, throws dishes to waiting guests, and drives on.</summary>
public abstract class FoodTrucksEffect : CardEffect
{
    const string Truck = "Assets/Game/Restaurants/CardEffect/Prefabs/FoodTrucksEffect.prefab";
    const float OffScreen = 400;
    const float Height = 400;
    const float TrailScale = 200;

    SceneObject _foodTrucksEffect = null!;

    /// <summary>Where dishes leave the truck, from its middle.</summary>
    protected abstract Vector2 FlySourcePosOffset { get; }

    protected abstract string TrailingPath { get; }

    /// <summary>The truck comes from the right.</summary>
    protected abstract bool IsFlipX { get; }

    /// <summary>
    /// Measured from the truck's halt in the middle, not from where it is now. With a content 1000
    /// wide the player's dishes start at (435, 220) and the opponent's at (565, 220).
    /// </summary>
    Vector2 FlySourcePos => new Vector2(Content.Width / 2, Height) + FlySourcePosOffset;

    /// <summary>
    /// For a width of 1000 the truck starts at -400, or at 1400 when it comes from the right.
    /// </summary>
    float StartPosX => IsFlipX ? Content.Width + OffScreen : -OffScreen;

    protected override void InitRootSizeAndPosition() => GraphEffect.Position = new(StartPosX, Height);

    protected override async Task PreLoadEffect() => _foodTrucksEffect = await Create(Truck, GraphEffect);

    protected override async Task ShowEffect()
    {
        using var shown = new ShownEffect(nameof(CardEffect));
        // From the start, the truck halts at about 0.5 seconds, the first dish leaves at 0.73, the
        // truck drives on at 1.05 and the curtain is asked to go at 1.15.
        await Task.WhenAll(PlayFoodTrucksAnimation(), FoodTrucksOnServe());
    }

    async Task PlayFoodTrucksAnimation()
    {
        // Without an animator the clips are skipped, yet the truck still drives and the dishes
        // still fly.
        var spine = _foodTrucksEffect.Find("Spine")?.Get<SkeletalAnimator>();
        ShowBlackMask();
        GraphEffect.Visible = true;
        spine?.SetFlipX(IsFlipX);
        PlaySound(SoundEffect.SkillFoodTrucksEffect);
        spine?.PlaySkeletalClip("idle", isLoop: true);
        _ = MoveTo(GraphEffect, new(Content.Width / 2, Height), 0.5f, Ease.QuadOut);
        await Delay(0.1f);
        spine?.PlaySkeletalClip("in", isLoop: false, "work", isNextLoop: false);
        await Delay(0.5f);
        SendSkillPreparationStageEndMessage();
        _foodTrucksEffect.Find("Effect").TrySetActive(true);
        PlaySound(SoundEffect.SkillFoodTrucksServer);
        await Delay(0.45f);
        spine?.PlaySkeletalClip("idle", isLoop: true);
        // The width minus the start is the opposite edge: 1000 - (-400) = 1400, and 1000 - 1400 =
        // -400.
        _ = MoveTo(GraphEffect, new(Content.Width - StartPosX, Height), 0.3f, Ease.SineIn);
        await Delay(0.1f);
        await HideBlackMask();
    }

    async Task FoodTrucksOnServe()
    {
        await Delay(0.73f);
        // Chosen when the throwing begins, not when the card is played, so the choice fits the
        // guests of that moment.
        var portions = CardPortion.Choose((int)CardEntry.Params[0], ReleaserType);
        var flights = new List<Task>();
        for (var i = 0; i < portions.Count; i++)
        {
            // Not awaited here, so flights overlap and start 0.04 seconds apart. Two portions
            // swerve by -75 and 75 sideways, a single one by 0.
            flights.Add(ShowServeAnimation(portions[i], new(portions.Count < 2 ? 0 : (i - 0.5f) * 150, -50)));
            await Delay(0.04f);
        }
        await Task.WhenAll(flights);
    }

    /// <summary>A portion that was paid is also shown as done, whatever becomes of its flight.</summary>
    async Task ShowServeAnimation(CardPortion portion, Vector2 movePoint1)
    {
        if (!portion.Take()) return;
        UIComponent? body = null;
        // The lambda captures the variable and not its present null, so Land receives the body
        // that is created below.
        using var landing = new Arrival(() => portion.Land(FlyingDish.Take(body)));
        body = Content.Insert(
            Game.Current.Packages.Create("LevelWindowPackage", "CompOrder") ?? new UIComponent(), Content.IndexOf(GraphEffect) + 1);
        var flight = new FlyingThing(body) { Place = Content.ToRoot(FlySourcePos) };
        await LoadDish(flight, portion);
        var dish = body.Child("GraphOrder")!;
        dish.Scale = new(0.7f);
        _ = ScaleTo(dish, 1.3f, 0.25f, Ease.QuartOut);
        _ = flight.MoveTo(flight.Place + movePoint1, 0.25f, Ease.BackOut);
        await Delay(0.38f);
        _ = ScaleTo(dish, 1, 0.5f, Ease.QuartIn);
        // If the order's picture is gone by now, the target is the dish's own place, and the
        // flight still runs its time and lands.
        await flight.MoveTo(
            portion.Order.Go is { IsAlive: true } order ? Camera.ToStage(order.WorldPosition) : flight.Place, 0.5f, Ease.BackIn);
        landing.Tell();
        PlaySound(SoundEffect.OrderComplete);
        foreach (var sparks in flight.Trail) sparks.Stop();
    }

    async Task LoadDish(FlyingThing flight, CardPortion portion)
    {
        FlyingDish.Load(flight.Body, portion.Order.Id);
        // The trail's graph goes in at index 0, so it lies behind the dish.
        flight.LeaveBehind(await Create(TrailingPath, flight.Body.Insert(new Graph(), 0), TrailScale), TrailScale);
    }
}

public sealed class SelfReleasedFoodTrucksEffect : FoodTrucksEffect
{
    protected override Vector2 FlySourcePosOffset => new(-65, -180);

    protected override string TrailingPath => "Assets/Game/Effect/Prefab/Effect_TuoWei/Effect_UI_Tuowei_lanse.prefab";

    protected override bool IsFlipX => false;
}

public sealed class OpponentReleasedFoodTrucksEffect : FoodTrucksEffect
{
    protected override Vector2 FlySourcePosOffset => new(65, -180);

    protected override string TrailingPath => "Assets/Game/Effect/Prefab/Effect_TuoWei/Effect_UI_Tuowei_hongse.prefab";

    protected override bool IsFlipX => true;
}
