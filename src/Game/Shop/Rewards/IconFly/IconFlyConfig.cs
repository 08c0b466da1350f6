namespace Torvik.Quenbar.Common.IconFly;

public enum IconAppearType { Successively = 0, RandomSurround = 1 }

public enum IconFlyTrailingColor { Gold = 0, Red = 1, Blue = 2, White = 3 }

public static class IconFlySharedConsts
{
    public const float DefaultFlyTime = 0.4f;
    public const float DefaultFlyInterval = 0.1f;

    public static readonly Vector2 ConvexCurveMidpoint = new(0.75f, 0.5f);
    public static readonly Vector2 ConcaveCurveMidpoint = new(0.5f, 0.75f);
    public static readonly Vector2 DefaultFlyObjSize = new(150);

    /// <summary>Stands for a position or size that was not given.</summary>
    public static readonly Vector2 TempVector2 = SharedConsts.DefaultVector2;

    /// <summary>Below the lower right of the screen.</summary>
    public static Vector2 BagPosition => new(Game.Current.Stage.Width * 7 / 8, Game.Current.Stage.Height + 100);

    public static bool IsUnset(this Vector2 value) => Vector2.DistanceSquared(value, TempVector2) < 1e-10f;
}

/// <summary>
/// The settings of one flight, shared by all its icons. Positions are units of the stage, times seconds, angles degrees.
/// An array that is shorter than <see cref="FlyCount"/> gives its last value to the remaining icons.
/// </summary>
public sealed class IconFlyConfig
{
    /// <summary>Centres as a caller gives them; organising the config makes upper left corners of them.</summary>
    public Vector2 SourcePos = IconFlySharedConsts.TempVector2, TargetPos = IconFlySharedConsts.TempVector2;

    /// <summary>An item id, a reward, an <see cref="Art"/>, a picture's address, or a template's with an optional ":scale".</summary>
    public object? IconData;

    public int FlyCount = 1;
    public Vector2 FlyObjSize = IconFlySharedConsts.TempVector2;
    public float FlyTime = IconFlySharedConsts.DefaultFlyTime;
    public IconAppearType AppearType;

    /// <summary>How far icons scatter to each side of the start.</summary>
    public Vector2 RandomRange = new(150);

    public Action<UIObject>? CustomAppearAnimation;
    public bool IsCurveMovement = true;

    /// <summary>The middle of the curve, in parts of the way along each axis.</summary>
    public Vector2 Midpoint = IconFlySharedConsts.ConvexCurveMidpoint;

    public Ease TweenMoveType = Ease.SineIn;

    /// <summary>Takes the place of <see cref="TweenMoveType"/>.</summary>
    public Func<float, float>? TweenMoveCustomEase;

    public float TweenToScale = 1;

    /// <summary>Counted from the moment at which the icon is shown.</summary>
    public float TweenToScaleDelay, TweenToRotationDelay;

    /// <summary>0 or less means <see cref="FlyTime"/>.</summary>
    public float TweenToScaleTime = -1, TweenToRotationTime = -1;

    public bool IsTweenToTargetSize;
    public Ease TweenScaleType = Ease.Linear;
    public Ease TweenRotateType = Ease.QuadInOut;

    /// <summary>The trail is left as it is.</summary>
    public bool IsOnlyIconTweenToScale = true, IsOnlyIconTweenToRotation = true;

    public bool IsShowTrailingEffect = true;
    public float TrailingEffectScale = 1.5f;

    /// <summary>Empty chooses by <see cref="TrailingEffectColor"/>.</summary>
    public string TrailingEffectPath = "";

    public IconFlyTrailingColor TrailingEffectColor = IconFlyTrailingColor.White;
    public bool IsShowEndEffect;
    public float EndEffectScale = 0.5f;
    public string EndEffectPath = "";
    public Action? OnShowCallBack, FirstFlightEndCallBack, LastFlightEndCallBack, EveryFlightEndCallBack;
    public bool IsDestroyInFlyEnd = true;

    /// <summary>The wait after each icon's launch.</summary>
    public float[]? FlyIntervalArray { get; private set; }

    /// <summary>How long each icon stays at its start.</summary>
    public float[]? ResidenceTimeArray { get; private set; }

    public float[]? TweenToRotationArray { get; private set; }

    public Vector2[]? MidpointOffsetPosArray { get; private set; }

    /// <summary>A detour next to the start.</summary>
    public Vector2[]? DisorderOffsetPosArray { get; private set; }

    public UIComponent Parent => Game.Current.Stage;

    public Vector2 AppearCenterPos => SourcePos + FlyObjSize / 2;

    public void SetFlyInterval(float interval) => FlyIntervalArray = [interval];

    public void SetResidenceTime(float time) => ResidenceTimeArray = [time];

    public void SetTweenToRotation(float rotation) => TweenToRotationArray = [rotation];

    public void SetMidpointOffsetPos(Vector2 offset) => MidpointOffsetPosArray = [offset];

    public void SetDisorderOffsetPos(Vector2 offset) => DisorderOffsetPosArray = [offset];

    public void RandomFlyIntervalArray(float min, float max) => FlyIntervalArray = ForEachIcon(() => RandomValue(min, max));

    public void RandomResidenceTimeArray(float min, float max) => ResidenceTimeArray = ForEachIcon(() => RandomValue(min, max));

    public void RandomTweenToRotationArray(float min, float max, bool isRandomSign) =>
        TweenToRotationArray = ForEachIcon(() => RandomValue(min, max, isRandomSign));

    public void RandomMidpointOffsetPosArray(
        float minX, float maxX, float minY, float maxY, bool isRandomSignX = false, bool isRandomSignY = false) =>
        MidpointOffsetPosArray =
            ForEachIcon(() => new Vector2(RandomValue(minX, maxX, isRandomSignX), RandomValue(minY, maxY, isRandomSignY)));

    public void RandomDisorderOffsetPosArray(float min, float max, bool isRandomSignX = false, bool isRandomSignY = false) =>
        DisorderOffsetPosArray = ForEachIcon(() => new Vector2(RandomValue(min, max, isRandomSignX), RandomValue(min, max, isRandomSignY)));

    public float GetFlyInterval(int index) => At(FlyIntervalArray, index, IconFlySharedConsts.DefaultFlyInterval);

    public float GetResidenceTime(int index) => At(ResidenceTimeArray, index, 0);

    public float GetTweenToRotation(int index) => At(TweenToRotationArray, index, 0);

    public Vector2 GetMidpointOffsetPos(int index) => At(MidpointOffsetPosArray, index, Vector2.Zero);

    public Vector2 GetDisorderOffsetPos(int index) => At(DisorderOffsetPosArray, index, Vector2.Zero);

    public void ChangeFlyInterval(int index, float interval)
    {
        if (FlyIntervalArray != null && index >= 0 && index < FlyIntervalArray.Length) FlyIntervalArray[index] = interval;
    }

    public float GetFlyTotalInterval() => GetFlyTotalInterval(0, FlyIntervalArray?.Length ?? 0);

    /// <summary>The intervals from one icon up to, but without, another.</summary>
    public float GetFlyTotalInterval(int start, int end) =>
        FlyIntervalArray is { Length: > 0 }
            ? Enumerable.Range(start, Math.Max(0, end - start)).Sum(GetFlyInterval)
            : IconFlySharedConsts.DefaultFlyInterval;

    /// <summary>From the first launch until the last icon has landed.</summary>
    public float GetFlyMaxDuration() =>
        FlyCount < 1 ? 0 : Enumerable.Range(0, FlyCount).Max(i => FlyTime + GetResidenceTime(i) + Math.Max(0, GetFlyTotalInterval(0, i)));

    public static float RandomValue(float min, float max, bool isRandomSign = false)
    {
        var random = Game.Current.LookRandom;
        var value = min + (max - min) * random.NextSingle();
        return isRandomSign && random.Next(2) == 0 ? -value : value;
    }

    T[] ForEachIcon<T>(Func<T> draw) => [.. Enumerable.Range(0, Math.Max(0, FlyCount)).Select(_ => draw())];

    static T At<T>(T[]? values, int index, T without) => values is { Length: > 0 } ? values[Math.Min(index, values.Length - 1)] : without;
}
