/*
 * Plays a reward effect in strict phases: settle the positions, stack the copies, shake and swell
 * the first, burst, spread the ring, and send the copies off one after another. PlayAnimation
 * awaits each phase, because the next one reads the positions and scales that the last one left.
 * The phases share _flyObjs, whose first entry stands for the whole stack until the burst, and
 * _centerPoint, the middle of the burst. Copies dispose themselves on arrival but stay in the
 * list.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Common.IconFly;

/// <summary>
/// For cards, boosters and whatever else has no counter: the icon trembles, swells and bursts into a ring of copies, which
/// shoot to the player's portrait. A controller runs one effect.
/// </summary>
public sealed class UniversalReceiveRewardEffectController
{
    const int MostIcons = 30;
    const string BurstEffect = "Assets/Game/Effect/Prefab/Effect_tongyonglingjiang.prefab";
    const float BurstScale = 0.25f;
    const float UsualSize = 240;
    /// <summary>
    /// Widths that the first copy swells to, not scales: from 240 a card grows by about 1.46 and
    /// anything else by about 1.08.
    /// </summary>
    const float SwollenCard = 350;
    const float SwollenItem = 260;
    const float VibrateTime = 0.15f;
    const float DiffuseTime = 0.6f;
    const float FlyTime = 0.4f;

    readonly List<UIObject> _flyObjs = [];
    UniversalReceiveRewardEffectConfig _effectConfig = null!;
    Vector2 _centerPoint;

    /// <summary>Positions are centres on the stage.</summary>
    public sealed class UniversalReceiveRewardEffectConfig
    {
        public int RewardId;
        public UIObject? SourceObj;

        /// <summary>Counts without a source object; unset, it is the middle of the screen.</summary>
        public Vector2 SourcePos = IconFlySharedConsts.TempVector2;

        public Vector2 FlyTargetPos = IconFlySharedConsts.TempVector2;
        public Vector2 ExplodePointOffset;
        public int FlyCount = 1;
        public bool HideSourceObj;
        public Action? FlyEndCallBack;
    }

    public async Task PlayAnimation(UniversalReceiveRewardEffectConfig config)
    {
        _effectConfig = config;
        CorrectFlyConfig();
        CreateIconObj();
        // A FlyCount below 1 makes no copies, so the effect ends here without burst, sound or
        // FlyEndCallBack. The later phases rely on a first copy.
        if (_flyObjs.Count == 0) return;
        await PlayIconVibrateAnimation();
        IconFlyHelper.ShowFlyEndEffect(_centerPoint, BurstScale, BurstEffect);
        SEManager.Instance.Play(SoundEffect.UniversalReceiveReward);
        await PlayIconDiffuseAnimation();
        await PlayIconFlyAnimation();
        config.FlyEndCallBack?.Invoke();
    }

    /// <summary>
    /// Writes the settled values back into the caller's config. A disposed source is treated like a
    /// missing one.
    /// </summary>
    void CorrectFlyConfig()
    {
        var config = _effectConfig;
        config.FlyCount = Math.Min(config.FlyCount, MostIcons);
        if (config.SourceObj is { IsDisposed: false } source) config.SourcePos = UiToolkitUtils.GetRootPosition(source);
        else if (config.SourcePos.IsUnset()) config.SourcePos = Game.Current.Stage.Size / 2;
        _centerPoint = config.SourcePos + config.ExplodePointOffset;
        if (config.FlyTargetPos.IsUnset()) config.FlyTargetPos = IconFlyHelper.GetPlayerBagPos();
    }

    void CreateIconObj()
    {
        var config = _effectConfig;
        var picture = config.SourceObj as Image;
        var size = picture?.Size ?? new(UsualSize);
        var url = GameConfig.Current.QueryById<ItemEntry>(config.RewardId)?.IconUrl ?? "";
        for (var i = 0; i < config.FlyCount; i++)
        {
            // CreateFlyObj is given the top left corner, so half the size is taken off the centre.
            // Only an Image lends its size and rotation; other sources get a square of 240.
            var (body, icon) = IconFlyWithCommonFlyItem.CreateFlyObj(config.SourcePos - size / 2, size);
            body.Rotation = picture?.Rotation ?? 0;
            body.Visible = i == 0;
            icon.Size = size;
            icon.SetData(url, -1, "");
            _flyObjs.Add(body);
        }
        // The source is hidden only if a copy has taken its place.
        if (config is { HideSourceObj: true, SourceObj: { } source, FlyCount: > 0 }) source.Visible = false;
    }

    async Task PlayIconVibrateAnimation()
    {
        var first = _flyObjs[0];
        // Not awaited, so that it runs beside the swelling, which takes equally long.
        _ = first.Shake(first.Width * 0.03f, VibrateTime);
        var width = GameConfig.Current.QueryById(_effectConfig.RewardId) is CardEntry ? SwollenCard : SwollenItem;
        await first.ScaleTo(new(width / first.Width), VibrateTime).SetEase(Ease.QuadIn);
    }

    async Task PlayIconDiffuseAnimation()
    {
        var (first, random) = (_flyObjs[0], Game.Current.LookRandom);
        var radius = Math.Clamp(first.Width * 0.8f, 200, 300);
        // The step is in whole degrees: seven copies get 51 each, and the last gap is 54. The cap
        // of 30 copies keeps it at 12 or more.
        var (angle, step) = (random.Next(360), 360 / _flyObjs.Count);
        foreach (var icon in _flyObjs)
        {
            // The jitter is at most 0.3 of a step either way, so neighbours cannot swap places.
            // Ten copies stand 36 degrees apart, give or take 10.8 each.
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle + IconFlyConfig.RandomValue(-0.3f, 0.3f) * step));
            var offset = radius * IconFlyConfig.RandomValue(0.8f, 1.3f) * new Vector2(cos, sin);
            icon.Scale = first.Scale;
            icon.Visible = true;
            // The copies still sit at SourcePos, so the explode offset is added to centre the ring
            // on the burst.
            _ = icon.SlideTo(icon.Position + offset + _effectConfig.ExplodePointOffset, DiffuseTime).SetEase(Ease.ExpoOut);
            _ = icon.TurnTo(random.Next(-12, 12), DiffuseTime).SetEase(Ease.ExpoOut);
            angle += step;
        }
        await Clock.Game.Delay(DiffuseTime, first);
    }

    /// <summary>The nearest goes first.</summary>
    async Task PlayIconFlyAnimation()
    {
        // One copy gives 0.04 seconds, five give 0.02, and from seven on it stays at 0.015.
        var interval = Math.Clamp(0.1f / _flyObjs.Count, 0.015f, 0.04f);
        foreach (var icon in _flyObjs.OrderBy(icon => Vector2.Distance(icon.Position, _effectConfig.FlyTargetPos)).ToList())
        {
            IconFly(icon);
            await Clock.Game.Delay(interval);
        }
        // Gives the last copy time to arrive, since the flights are not awaited.
        await Clock.Game.Delay(FlyTime);
    }

    /// <summary>Its top points at the target.</summary>
    void IconFly(UIObject icon)
    {
        // Measured from the burst and not from each copy, so all copies turn to the same angle.
        var way = _effectConfig.FlyTargetPos - _centerPoint;
        // Zero degrees points up and Y grows downwards: a way of (100, -100) gives 45. Without the
        // test a zero way would give 180, as Atan2(0, -0) is pi.
        var angle = way == Vector2.Zero ? 0 : float.RadiansToDegrees(MathF.Atan2(way.X, -way.Y));
        var end = _effectConfig.FlyTargetPos - icon.Size / 2;
        // A fifth of the way short of the end, so the scattered copies draw together before they
        // arrive.
        var middle = end - way * 0.2f;
        icon.TurnTo(angle, 0.6f * FlyTime).SetEase(Ease.SineIn);
        icon.ScaleTo(Vector2.Zero, FlyTime).SetEase(Ease.SineIn);
        IconMotion.Along([icon.Position, middle, end], FlyTime, place => icon.Position = place)
            .SetEase(Ease.SineIn)
            .SetTarget(icon)
            .OnComplete(icon.Dispose);
    }
}
