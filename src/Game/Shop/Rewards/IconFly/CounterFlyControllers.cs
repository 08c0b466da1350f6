using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;

namespace Torvik.Quenbar.Common.IconFly;

/// <summary>The flight of something that has a counter in the bar at the top.</summary>
/// <param name="icon">A picture, or a template with its scale.</param>
/// <param name="effects">The last word in the names of its three effects.</param>
public abstract class CounterFlyController(HudItemType counter, string icon, string effects) : RandomSurroundFlyController
{
    const string Folder = "Assets/Game/Effect/Prefab/IconFly/";

    protected override string AppearEffectPath => $"{Folder}Effect_UI_Appear_{effects}.prefab";

    protected override string TrailingEffectPath => $"{Folder}Effect_UI_Tuowei_{effects}.prefab";

    protected override string FlyEndEffectPath => $"{Folder}Effect_UI_FlyEnd_{effects}.prefab";

    protected override void CorrectFlyConfig(FlyConfig flyConfig)
    {
        flyConfig.FlyIconUrl = icon;
        var counterPos = counter == HudItemType.Exp
            ? IconFlyHelper.GetTrophyFlyTargetPos()
            : IconFlyHelper.GetCurrencyFlyTargetPos((int)counter);
        if (!flyConfig.HasTarget) flyConfig.FlyTargetPos = counterPos;
        // the main window's counter bumps also when the caller has only named its place
        if (flyConfig.FlyTargetPos == counterPos && IconFlyHelper.GetCounterIcon(counter) is { IsShownInTree: true } shown)
            flyConfig.FlyTarget ??= shown;
    }

    /// <summary>Gold and diamonds begin to count up now.</summary>
    protected override void FirstFlightEndCallBack()
    {
        base.FirstFlightEndCallBack();
        if (counter != HudItemType.Exp) GeneralEventDefine.CurrencyFirstFlightEnd.SendEventMessage((int)counter);
    }
}

public sealed class DiamondFlyController()
    : CounterFlyController(HudItemType.Diamond, "ui://CommonResIconPackage/icon_11010021", "Diamond");

/// <summary>Coins turn, and fly as soon as they appear; the first three one by one.</summary>
public sealed class GoldFlyController()
    : CounterFlyController(HudItemType.Gold, "Assets/Game/Common/Prefabs/GoldCoin.prefab:150", "Trophy")
{
    const int SlowCoins = 3;

    protected override Vector2 EaseControlPoint => new(0.3025f, 0.08f);

    protected override void InitIconFlyConfig()
    {
        var config = IconFlyConfig;
        config.FlyTime = 0.9f;
        config.RandomRange = new(0.4f * config.FlyObjSize.X);
        config.TweenToScaleDelay = 0.6f;
        config.TweenToRotationDelay = 0.1f;
        config.TweenToRotationTime = 0.2f;
        config.RandomTweenToRotationArray(10, 120, isRandomSign: true);
        config.RandomMidpointOffsetPosArray(-15 * SizeFactor, 15 * SizeFactor, -10 * SizeFactor, 10 * SizeFactor);
        config.RandomFlyIntervalArray(0.03f, 0.05f);
        for (var i = 0; i < SlowCoins; i++) config.ChangeFlyInterval(i, config.GetFlyInterval(i) + (SlowCoins - i) * 0.04f);
    }
}

/// <summary>Trophies take their time. Once they have flown, none are waiting to fly any more.</summary>
public sealed class TrophyFlyController() : CounterFlyController(HudItemType.Exp, "ui://CommonResIconPackage/icon_11060101", "Trophy")
{
    protected override Vector2 EaseControlPoint => new(0.285f, 0.09f);

    public override Task PlayFlyingAnim(FlyConfig flyConfig)
    {
        GameSave.Current.Get<PlayerGrowthProfile>().SetIsNeedPlayTrophyFlyAnimation(false);
        if (flyConfig.FlyTime == FlyConfig.DefaultFlyTime) flyConfig.FlyTime = 1.5f;
        return base.PlayFlyingAnim(flyConfig);
    }

    protected override void InitIconFlyConfig()
    {
        base.InitIconFlyConfig();
        IconFlyConfig.TweenToScale = Math.Min(120 / BaseFlyConfig.FlyObjSize.X, 1);
        IconFlyConfig.RandomTweenToRotationArray(10, 40, isRandomSign: true);
        IconFlyConfig.RandomResidenceTimeArray(0.17f, 0.22f);
    }
}
