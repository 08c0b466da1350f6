namespace Torvik.Quenbar.Player.Unlock;

/// <summary>For cards and avatars: the screen darkens, and a white flash goes over it.</summary>
public sealed class UnlockCardWindow : UnlockWindowBase
{
    [Child("Flash")] readonly Transition _flash = null!;

    protected override void ShowTopEffect()
    {
        ShowEffect(Effects + "Effect_UI_Unlock_2.prefab", GraphTopEffect, 0.7f);
        _flash.Play();
    }

    protected override void ShowBottomEffect() =>
        ShowEffect("Assets/Game/Common/Prefabs/UI_ItemBottomEffect.prefab", GraphBottomEffect, Camera.WorldUnit);
}

/// <summary>For boosters.</summary>
public sealed class UnlockShortcutPropWindow : UnlockWindowBase
{
    protected override void ShowBottomEffect() => ShowEffect(Effects + "Effect_KuaijieDaoju.prefab", GraphBottomEffect, 1);
}

/// <summary>For restaurants, chefs, features and everything else.</summary>
public sealed class UnlockFunctionWindow : UnlockWindowBase;
