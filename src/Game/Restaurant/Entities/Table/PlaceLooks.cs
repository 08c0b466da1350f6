/*
 * Switches the groups of objects around a place to match its work state, and plays its bounce.
 * SetVisible has to run before any bounce, because it records the normal scale that both
 * PlayElasticAnimation methods use.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What a place shows around its product, and how it bounces.</summary>
sealed class PlaceLooks(ProductContainer place)
{
    Vector3 _initScale = Vector3.One;

    bool Bounces => place.UseSprite || place.ForceElastic;

    public void SetVisible(bool visible)
    {
        place.Object.IsActive = visible;
        if (!visible) Show(place.RenderGOs, false);
        place.NoBurntPan?.Initialize(Stage.Of(place.LinkedId) - 1);
        _initScale = place.Object.NormalScale();
    }

    public void ChangeIdleObj(WorkState look)
    {
        if (place.ObjDisableNotChangeIdleObj && !place.IsActing) return;
        // Without a level this is true, as null differs from false.
        var canBurn = LevelManager.Instance?.CanBurnt != false;
        var cookedLooksIdle = look == WorkState.cooked && (place.CookedObjs.Length == 0 || canBurn);
        var burntLooksIdle = look == WorkState.burn && place.BurnObjs.Length == 0;
        Show(place.IdleGOs, look == WorkState.idle || cookedLooksIdle || burntLooksIdle);
        Show(place.WorkGOs, look == WorkState.work || look == WorkState.burning && place.CookedObjs.Length == 0);
        Show(place.BurnObjs, look == WorkState.burn);
        // Where food can burn, a cooked product still shows IdleGOs and CookedObjs wait for
        // burning; where it cannot, they appear once it is cooked.
        Show(place.CookedObjs, look == (canBurn ? WorkState.burning : WorkState.cooked));
    }

    public void PlayElasticAnimation()
    {
        if (!Bounces) return;
        Game.Current.Tweens.Kill(place.Object);
        // The stopped bounce may have left the object stretched, so its scale is restored even
        // when no new bounce follows.
        place.Object.Scale = _initScale;
        if (!place.NoElasticIDs.IsTrueContainsAll(place.Ingredients)) CommonTween.DoElastic(place.Object);
    }

    public void PlayElasticAnimation(SceneObject target)
    {
        if (Bounces) CommonTween.DoElastic(target, _initScale);
    }

    static void Show(SceneObject[] things, bool isShown)
    {
        foreach (var thing in things) thing.IsActive = isShown;
    }
}
