using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Common.IconFly;

/// <summary>Starts plain flights of icons, and knows where each kind of reward flies to. Positions are centres on the stage.</summary>
public static class IconFlyHelper
{
    const string DefaultEndEffect = "Assets/Game/Effect/Prefab/Effect_TuoWei/Effect_UI_HudFeiRu.prefab";
    const int MostIcons = 20;
    const float EffectTime = 2;

    /// <summary>Where rewards leave the screen while there is no main window.</summary>
    internal const float AboveScreen = -100;

    static MainWindow? Main => UISystem.Current.FindUIView(nameof(MainWindow)) as MainWindow;

    public static void PlayIconFlyingAnim(UIObject sourceObject, Vector2 targetPos, IconFlyConfig flyConfig)
    {
        flyConfig.TargetPos = targetPos;
        PlayIconFlyingAnim(sourceObject, null, flyConfig);
    }

    public static void PlayIconFlyingAnim(Vector2 sourcePos, UIObject targetObject, IconFlyConfig flyConfig)
    {
        flyConfig.SourcePos = sourcePos;
        PlayIconFlyingAnim(null, targetObject, flyConfig);
    }

    public static void PlayIconFlyingAnim(Vector2 sourcePos, Vector2 targetPos, IconFlyConfig flyConfig)
    {
        (flyConfig.SourcePos, flyConfig.TargetPos) = (sourcePos, targetPos);
        PlayIconFlyingAnim(null, null, flyConfig);
    }

    public static void PlayIconFlyingAnim(UIObject? sourceObject, UIObject? targetObject, IconFlyConfig flyConfig)
    {
        OrganizeIconFlyConfig(sourceObject, targetObject, flyConfig);
        StartIconFly(flyConfig);
    }

    /// <summary>Takes what the config leaves open from the two objects. Call it once: it moves both positions by half the size.</summary>
    public static void OrganizeIconFlyConfig(UIObject? sourceObject, UIObject? targetObject, IconFlyConfig flyConfig)
    {
        if (sourceObject != null) TakeFrom(sourceObject, flyConfig, ref flyConfig.SourcePos);
        if (targetObject != null)
        {
            TakeFrom(targetObject, flyConfig, ref flyConfig.TargetPos);
            if (flyConfig.IsTweenToTargetSize) flyConfig.TweenToScale = targetObject.ActualSize.X / flyConfig.FlyObjSize.X;
        }
        flyConfig.FlyCount = Math.Clamp(flyConfig.FlyCount, 1, MostIcons);
        if (flyConfig.FlyObjSize.IsUnset()) flyConfig.FlyObjSize = IconFlySharedConsts.DefaultFlyObjSize;
        flyConfig.SourcePos -= flyConfig.FlyObjSize / 2;
        flyConfig.TargetPos -= flyConfig.FlyObjSize / 2;
    }

    static void TakeFrom(UIObject thing, IconFlyConfig flyConfig, ref Vector2 place)
    {
        if (place.IsUnset()) place = UiToolkitUtils.GetRootPosition(thing);
        if (flyConfig.FlyObjSize.IsUnset()) flyConfig.FlyObjSize = thing.ActualSize;
        flyConfig.IconData ??= thing switch
        {
            CommonRewardIconItem icon => icon.RewardItem,
            Image image => image.Art,
            _ => null,
        };
    }

    /// <summary>Launches the icons of an organised config. Touches wait until the last one can have landed.</summary>
    public static void StartIconFly(IconFlyConfig flyConfig) => Work.Start(async () =>
    {
        using var block = UITouchController.Block();
        await Launch(flyConfig, async index =>
        {
            var item = new IconFlyWithCommonFlyItem();
            await item.Initialize(flyConfig, index);
            return item;
        });
    }, nameof(IconFly));

    /// <summary>Ends when the last icon can have landed.</summary>
    internal static async Task Launch(IconFlyConfig flyConfig, Func<int, Task<IocnFlyBase>> itemAt)
    {
        for (var i = 0; i < flyConfig.FlyCount; i++)
        {
            var item = await itemAt(i);
            item.PlayFlyAnimation();
            if (flyConfig.GetFlyInterval(i) is > 0 and var interval) await Clock.Game.Delay(interval);
        }
        if (flyConfig.GetFlyMaxDuration() - flyConfig.GetFlyTotalInterval() is > 0 and var rest) await Clock.Game.Delay(rest);
    }

    /// <summary>Flies an object itself. The config is not organised, so its target is an upper left corner.</summary>
    public static void PlaySpecifyObjectFlyingAnim(UIObject flyObj, IconFlyConfig flyConfig) => Work.Start(async () =>
    {
        using var block = UITouchController.Block();
        flyConfig.SourcePos = flyObj.Position;
        var item = IconFlyWithSelf.CreateInstance();
        await item.Initialize(flyObj, flyConfig, 0);
        item.PlayFlyAnimation();
        await Clock.Game.Delay(flyConfig.FlyTime);
    }, nameof(IconFly));

    public static Vector2 GetCurrencyFlyTargetPos(int currencyId, HudItemBase? targetHud = null) => currencyId == SharedConsts.GemId
        ? PlaceOf(targetHud?.LoaderIcon ?? GetCounterIcon(HudItemType.Diamond), 735)
        : PlaceOf(targetHud?.LoaderIcon ?? GetCounterIcon(HudItemType.Gold), 465);

    public static Vector2 GetTrophyFlyTargetPos(HudItemBase? targetHud = null) =>
        PlaceOf(targetHud?.LoaderIcon ?? GetCounterIcon(HudItemType.Exp), 240);

    public static Vector2 GetLuckySpinFlyTargetPos() => PlaceOf(Main?.GetBtnCollection(), Game.Current.Stage.Width - 65);

    public static Vector2 GetPlayerBagPos() => PlaceOf(Main?.GetCompAvatar(), 80);

    /// <summary>The icon of one of the main window's counters.</summary>
    internal static UIObject? GetCounterIcon(HudItemType type) => Main?.GetHudItem(type)?.LoaderIcon;

    static Vector2 PlaceOf(UIObject? target, float xWithout) =>
        target == null ? new(xWithout, AboveScreen) : UiToolkitUtils.GetRootPosition(target);

    /// <summary>Plays an effect once and removes it.</summary>
    /// <param name="scale">1 is its size in the world.</param>
    public static void ShowFlyEndEffect(Vector2 pos, float scale, string path = "", UIComponent? parent = null) => Work.Start(async () =>
    {
        var holder = (parent ?? Game.Current.Stage).Add(new Graph { Name = "FlyEffect", Position = pos });
        await UiToolkitUtils.CreateObjectToGraph(path.Length > 0 ? path : DefaultEndEffect, holder, scale * Camera.WorldUnit);
        await Clock.Game.Delay(EffectTime, holder);
        holder.Dispose();
    }, nameof(IconFly));
}
