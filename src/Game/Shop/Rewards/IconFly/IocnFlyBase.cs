/*
 * Carries one icon from its start to its target. IconFlyHelper awaits Initialize, which stores the
 * config and loads the trail, then calls PlayFlyAnimation, which runs show, wait, trail, flight
 * and landing in that order. The icons of a flight share one IconFlyConfig and differ by their
 * index, which picks their waits, turns and offsets and decides who reports the first and last
 * landing. The derived classes differ in where the fly object comes from: handed in, or built from
 * a template with a picture.
 */
using System.Globalization;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Common.IconFly;

/// <summary>One icon of a flight: it appears, waits, flies with its trail and lands. All of it ends with the fly object.</summary>
public class IocnFlyBase
{
    const string Trails = "Assets/Game/Effect/Prefab/Effect_TuoWei/Effect_UI_Tuowei_";
    const float TrailFadeTime = 1;

    /// <summary>
    /// Stays empty without a trail, so the loops over it then do nothing.
    /// </summary>
    List<Particles> _trail = [];

    public UIObject FlyObj { get; private set; } = null!;

    /// <summary>Null for an object that flies itself.</summary>
    public UIObject? IconObj { get; protected set; }

    public IconFlyConfig FlyConfig { get; private set; } = null!;

    public int Index { get; private set; }

    float TrailScale => FlyConfig.TrailingEffectScale * Camera.WorldUnit;

    /// <summary>
    /// Must have ended before PlayFlyAnimation, which reads all three values. Loading the trail
    /// here keeps that load out of the launch.
    /// </summary>
    public async Task Initialize(UIObject flyObj, IconFlyConfig flyConfig, int index)
    {
        FlyObj = flyObj;
        FlyConfig = flyConfig;
        Index = index;
        if (flyConfig.IsShowTrailingEffect) await AssetsManager.Instance.ProLoadAssetsAsync<ContentNode>([GetTrailingAssetPath()]);
    }

    /// <summary>The landing is reported through the callbacks of the config.</summary>
    public void PlayFlyAnimation() => Work.Start(Play, nameof(IconFly));

    async Task Play()
    {
        if (FlyObj.IsDisposed) return;
        Show();
        if (FlyConfig.GetResidenceTime(Index) is > 0 and var residence) await Clock.Game.Delay(residence, FlyObj);
        if (FlyConfig.IsShowTrailingEffect) await CreateTrailingEffect();
        await Fly();
        await IconFlyTweenOnComplete();
    }

    /// <summary>
    /// A path of its own beats the colour.
    /// </summary>
    string GetTrailingAssetPath() => FlyConfig.TrailingEffectColor switch
    {
        _ when FlyConfig.TrailingEffectPath.Length > 0 => FlyConfig.TrailingEffectPath,
        IconFlyTrailingColor.Red => Trails + "hongse.prefab",
        IconFlyTrailingColor.Blue => Trails + "lanse.prefab",
        IconFlyTrailingColor.White => Trails + "baise.prefab",
        _ => Trails + "jinse.prefab",
    };

    /// <summary>
    /// Only a component can hold the trail's graph, so other objects fly without one. Index 0 puts
    /// it behind the other children, and the pins keep it centred.
    /// </summary>
    async Task CreateTrailingEffect()
    {
        if (FlyObj is not UIComponent body) return;
        var holder = body.Insert(new Graph { Position = body.Size / 2, Pin = Pin.Centre | Pin.Middle }, 0);
        if (await UiToolkitUtils.CreateObjectToGraph(GetTrailingAssetPath(), holder, TrailScale) is { } trail)
            _trail = trail.GetAll<Particles>();
    }

    void Show()
    {
        // Scattering moves the object itself before Fly reads its position, so the curve starts at
        // the scattered place. A range of 150 shifts each axis by -150 to 150.
        var range = FlyConfig.RandomRange;
        if (FlyConfig.AppearType == IconAppearType.RandomSurround)
            FlyObj.Position += new Vector2(IconFlyConfig.RandomValue(-range.X, range.X), IconFlyConfig.RandomValue(-range.Y, range.Y));
        FlyObj.Visible = true;
        // This comes before the appear animation, which sets the object's scale to 0.8: a scale
        // tween on the whole object would otherwise take its start and goal from that.
        TweenScale();
        TweenRotate();
        PlayAppearAnimation();
        // The config is shared, so clearing the callback lets just the first icon shown report. It
        // is cleared before the call, so a nested show can't repeat it.
        var shown = FlyConfig.OnShowCallBack;
        FlyConfig.OnShowCallBack = null;
        shown?.Invoke();
    }

    void PlayAppearAnimation()
    {
        if (FlyConfig.CustomAppearAnimation is { } custom)
        {
            custom(FlyObj);
            return;
        }
        // The pop takes 0.15 + 0.05 seconds and needs a wait at the start to play in; without one
        // the icon leaves at once at its normal scale.
        if (FlyConfig.AppearType != IconAppearType.RandomSurround || FlyConfig.GetResidenceTime(Index) <= 0) return;
        var rest = FlyObj.Scale;
        FlyObj.Scale = new(0.8f);
        FlyObj.Alpha = 0;
        Tween.Value(0f, 1, 0.1f, alpha => FlyObj.Alpha = alpha).SetTarget(FlyObj);
        FlyObj.ScaleTo(rest * 1.3f, 0.15f).OnComplete(() => FlyObj.ScaleTo(rest, 0.05f));
    }

    void TweenScale()
    {
        if (FlyConfig.TweenToScale == 1) return;
        // An object that flies itself has no separate icon, so the whole object scales. The goal
        // is relative: a scale of 1.5 with a factor of 0.8 ends at 1.2.
        var thing = FlyConfig.IsOnlyIconTweenToScale ? IconObj ?? FlyObj : FlyObj;
        thing.ScaleTo(thing.Scale * FlyConfig.TweenToScale, OrFlyTime(FlyConfig.TweenToScaleTime))
            .SetDelay(FlyConfig.TweenToScaleDelay)
            .SetEase(FlyConfig.TweenScaleType);
    }

    void TweenRotate()
    {
        var turn = FlyConfig.GetTweenToRotation(Index);
        if (turn == 0) return;
        var thing = FlyConfig.IsOnlyIconTweenToRotation ? IconObj ?? FlyObj : FlyObj;
        thing.TurnTo(thing.Rotation + turn, OrFlyTime(FlyConfig.TweenToRotationTime))
            .SetDelay(FlyConfig.TweenToRotationDelay)
            .SetEase(FlyConfig.TweenRotateType);
    }

    float OrFlyTime(float time) => time > 0 ? time : FlyConfig.FlyTime;

    Vector2[] CreatePath()
    {
        // Both ends are upper left corners. From (0, 0) to (400, 800), a midpoint of (0.75, 0.5)
        // gives a middle of (300, 400), before the icon's own offset is added.
        var (source, target) = (FlyObj.Position, FlyConfig.TargetPos);
        if (!FlyConfig.IsCurveMovement) return [source, target];
        var middle = source + (target - source) * FlyConfig.Midpoint + FlyConfig.GetMidpointOffsetPos(Index);
        var detour = FlyConfig.GetDisorderOffsetPos(Index);
        return detour == Vector2.Zero ? [source, middle, target] : [source, source + detour, middle, target];
    }

    Tween Fly()
    {
        var flight = IconMotion.Along(CreatePath(), FlyConfig.FlyTime, IconFlyTweenOnUpdate).SetTarget(FlyObj);
        return FlyConfig.TweenMoveCustomEase is { } custom ? flight.SetEase(custom) : flight.SetEase(FlyConfig.TweenMoveType);
    }

    /// <summary>The sparks of the trail stay where they were born.</summary>
    void IconFlyTweenOnUpdate(Vector2 place)
    {
        // Measured before the position is overwritten. The sparks are pushed against the movement,
        // with y flipped: a step of (3, 4) becomes (-3, 4), then is divided by the scales to reach
        // the trail's own units.
        var way = place - FlyObj.Position;
        FlyObj.Position = place;
        foreach (var sparks in _trail) sparks.Drift(new Vector2(-way.X, way.Y) / (TrailScale * FlyObj.Scale));
    }

    async Task IconFlyTweenOnComplete()
    {
        // The callbacks come before the check for disposal, since they may remove the object
        // themselves. First and last go by index, not by time: of five icons, 0 and 4 report; a
        // single icon sends all three.
        FlyConfig.EveryFlightEndCallBack?.Invoke();
        if (Index == 0) FlyConfig.FirstFlightEndCallBack?.Invoke();
        if (Index + 1 == FlyConfig.FlyCount) FlyConfig.LastFlightEndCallBack?.Invoke();
        if (FlyObj.IsDisposed) return;
        if (FlyConfig.IsShowEndEffect)
            IconFlyHelper.ShowFlyEndEffect(FlyObj.CentreInRoot, FlyConfig.EndEffectScale, FlyConfig.EndEffectPath);
        if (!FlyConfig.IsDestroyInFlyEnd) return;
        // The hidden icon leaves its last sparks a second to fade before the object goes. An
        // object that flies itself has no IconObj and skips this.
        if (FlyConfig.IsShowTrailingEffect && IconObj != null)
        {
            IconObj.Visible = false;
            foreach (var sparks in _trail) sparks.Stop();
            await Clock.Game.Delay(TrailFadeTime, FlyObj);
        }
        // Disposes only what still lies directly on the stage; an object that sits in another
        // parent is left there.
        if (FlyObj.Parent == FlyConfig.Parent) FlyObj.Dispose();
    }
}

/// <summary>Flies an object that exists already.</summary>
public sealed class IconFlyWithSelf : IocnFlyBase
{
    public static IconFlyWithSelf CreateInstance() => new();
}

/// <summary>Makes its own fly object, which waits hidden at the start.</summary>
public sealed class IconFlyWithCommonFlyItem : IocnFlyBase
{
    public async Task Initialize(IconFlyConfig flyConfig, int index)
    {
        var (body, icon) = CreateFlyObj(flyConfig.SourcePos, flyConfig.FlyObjSize);
        IconObj = icon;
        // A square body scales the whole icon: 150 over an icon of 100 gives 1.5. Other shapes
        // resize it instead, so it isn't stretched by uneven scales.
        if (Math.Abs(body.Width - body.Height) < 0.01f) icon.Scale = body.Size / icon.Size;
        else icon.Size = body.Size;
        try { await SetIcon(icon, flyConfig.IconData); }
        catch (ArgumentException error) { Mistakes.Report($"[IconFly] {error.Message}"); }   // somebody waits for its landing
        await Initialize(body, flyConfig, index);
    }

    internal static (UIComponent Body, CommonRewardIconItem Icon) CreateFlyObj(Vector2 corner, Vector2 size)
    {
        // The corner comes from the organised config. The centred pivot makes the body turn and
        // scale about its middle, and it stays hidden until Show.
        var body = Game.Current.Stage.Add(Game.Current.Packages.Create("CommonUIPackage", "CompIconFlyItem")!);
        body.Size = size;
        body.Position = corner;
        body.Pivot = new(0.5f);
        body.Visible = false;
        return (body, body.Child<CommonRewardIconItem>("CompRewardIcon")!);
    }

    static async Task SetIcon(CommonRewardIconItem icon, object? data)
    {
        // Null or another type matches no case and leaves the icon as the template made it.
        switch (data)
        {
            case int id: icon.SetData(id, -1); break;
            case RewardItem reward: icon.SetData(reward); break;
            case Art texture: icon.SetData(texture, -1, ""); break;
            // Has to precede the plain address case, which takes every string. "Coin.prefab:150"
            // gives the path and a scale of 150; without a readable number the scale is the world
            // unit.
            case string template when template.Contains(".prefab", StringComparison.Ordinal):
                var parts = template.Split(':');
                var isScaled = float.TryParse(parts.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out var scale);
                await icon.SetData(parts[0], isScaled ? scale : Camera.WorldUnit);
                break;
            case string url: icon.SetData(url, -1, ""); break;
        }
    }
}
