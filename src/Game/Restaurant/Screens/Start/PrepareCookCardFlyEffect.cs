/*
 * Animates cards flying from one picture to another over the stage. CardFly makes a copy of the
 * source picture, which Meet takes to the middle and back and Land brings to the target in about
 * 1.2 s. The two sides don't know of each other: they meet because both run on the same fixed
 * times, so a change in Meet has to hold for left and right alike. The effects are independent of
 * the flight, and their holders remove themselves.
 */
namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The cards of both sides swing to the middle, clash, bounce apart and land in the level's display.</summary>
public static class PrepareCookCardFlyEffect
{
    const string Clash = "Assets/Game/Effect/Prefab/RestaurantPvp/Effect_zhuang2.prefab";
    const string Arrival = "Assets/Game/Effect/Prefab/Effect_TuoWei/Effect_UI_HudFeiRu.prefab";
    const float EffectTime = 2;

    /// <summary>How far a card reaches over the middle when they meet, and how far it keeps off before and after.</summary>
    const float Overlap = 50, Swing = 260;

    static UIComponent Stage => Game.Current.Stage;

    /// <summary>Flies a copy of a picture. Two flights that start in one frame meet; the left one shows the clash.</summary>
    public static void CardFly(Loader sourceObj, Loader targetObj, bool isLeft, Action? endCallBack) => Work.Start(async () =>
    {
        var card = Stage.Add(new Loader { Url = sourceObj.Url, Size = sourceObj.Size, Pivot = new(0.5f), Touchable = false });
        // Position is the card's corner, so half the size is taken off the centre. The pivot in
        // the middle keeps that centre in place while the card is scaled and turned.
        card.Position = sourceObj.CentreInRoot - card.Size / 2;
        try
        {
            var end = targetObj.CentreInRoot - card.Size / 2;
            await Meet(card, end, isLeft);
            await Land(card, end, targetObj);
        }
        finally { card.Dispose(); }
        // Reached after a completed flight, when the copy is already gone; an exception on the way
        // skips it.
        endCallBack?.Invoke();
    }, nameof(CardFly));

    static async Task Meet(Loader card, Vector2 end, bool isLeft)
    {
        var inwards = isLeft ? 1 : -1;
        // The corner at which the card's inner edge touches the middle. On a stage 1000 wide with
        // cards of 200 it is 300 for the left and 500 for the right; Overlap then makes 350 and
        // 450, each unscaled card 50 over the line.
        var middle = Stage.Width / 2 - (isLeft ? card.Width : 0);
        var meeting = new Vector2(middle + inwards * Overlap, card.Y + (end.Y - card.Y) * 0.7f);
        var path = CreateCurvePath(card.Position, meeting, new(0.5f, 0.75f), new(inwards * -Swing, 0));
        var flight = new Tween(0.6f, way => card.Position = path.At(way).AsVector2()).SetEase(Ease.QuartIn).SetTarget(card);
        _ = Scale(card, new(1.6f), 0.4f);
        _ = Turn(card, inwards * -5, 0.2f, Ease.QuadOut).OnComplete(() => Turn(card, inwards * 15, 0.4f, Ease.QuadIn));
        // Counted from the start of the flight, which is already running, so the clash shows 0.08
        // s before the card arrives.
        await Clock.Game.Delay(0.52f, card);
        if (isLeft) ShowCollisionEffect(new(Stage.Width / 2, meeting.Y + 70));
        await flight;
        _ = Move(card, new(middle - inwards * Swing, card.Y + 20), 0.15f, Ease.QuadOut);
        _ = Turn(card, inwards * -5, 0.15f, Ease.QuadOut);
        await Clock.Game.Delay(0.2f, card);
    }

    static async Task Land(Loader card, Vector2 end, Loader target)
    {
        const float Time = 0.25f, Drop = 50;
        _ = Turn(card, target.Rotation, Time, Ease.QuadIn);
        // Size itself is not changed by the tweens, so this ratio is the final scale: a 100 wide
        // target and a 200 wide card give 0.5, reached from 1.6.
        _ = Scale(card, target.Size / card.Size, Time);
        await Move(card, end - new Vector2(0, Drop), Time, Ease.QuadIn);
        await Move(card, end, 0.12f, Ease.QuadOut);
    }

    /// <param name="midpoint">The part of the way, for each axis, at which the curve is bent by the offset.</param>
    public static CurvePath CreateCurvePath(Vector2 sourcePos, Vector2 targetPos, Vector2 midpoint, Vector2 midpointOffsetPos) => new(
        PathKind.CatmullRom,
        new(sourcePos, 0),
        new(sourcePos + (targetPos - sourcePos) * midpoint + midpointOffsetPos, 0),
        new(targetPos, 0));

    public static void ShowCollisionEffect(Vector2 pos) => ShowEffect(Clash, Stage.Add(new Graph { Position = pos }), Camera.WorldUnit);

    /// <summary>Light behind a card that has landed.</summary>
    public static void ShowCardFlyEndEffect(Loader? targetObj, float scale, Vector2 offsetPos)
    {
        // A target that is null, disposed or without a parent gets no effect, so a late call does
        // no harm.
        if (targetObj is not { IsDisposed: false, Parent: { } parent }) return;
        var holder = new Graph { Position = targetObj.Position + targetObj.Size / 2 + offsetPos };
        // Inserted at the target's own index, which puts the light before it in the parent's
        // order.
        ShowEffect(Arrival, parent.Insert(holder, parent.IndexOf(targetObj)), scale);
    }

    /// <summary>
    /// Takes over the holder and disposes it, 2 s after the effect has loaded or at once when
    /// loading throws.
    /// </summary>
    static void ShowEffect(string address, Graph holder, float scale) => Work.Start(async () =>
    {
        try
        {
            await UiToolkitUtils.CreateObjectToGraph(address, holder, scale);
            await Clock.Game.Delay(EffectTime, holder);
        }
        finally { holder.Dispose(); }
    }, nameof(CardFly));

    static Tween Move(UIObject card, Vector2 to, float seconds, Ease ease) =>
        Tween.Value(card.Position, to, seconds, place => card.Position = place).SetEase(ease).SetTarget(card);

    static Tween Turn(UIObject card, float to, float seconds, Ease ease) =>
        Tween.Value(card.Rotation, to, seconds, degrees => card.Rotation = degrees).SetEase(ease).SetTarget(card);

    static Tween Scale(UIObject card, Vector2 to, float seconds) =>
        Tween.Value(card.Scale, to, seconds, scale => card.Scale = scale).SetEase(Ease.QuadIn).SetTarget(card);
}
