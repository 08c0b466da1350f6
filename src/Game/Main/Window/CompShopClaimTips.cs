/*
 * Plays a bubble through three transitions: it appears, idles until told to go, and fades before
 * it becomes invisible. Show and Hide may interrupt each other, so each stops the other's
 * transitions first.
 */
namespace Torvik.Quenbar.Main.UI;

/// <summary>A bubble over the shop's button: something that was just unlocked is free there.</summary>
public sealed class CompShopClaimTips : AbstractUIComponent
{
    public enum ShopClaimTipsType { LuckyBox, LuckySpin }

    const float BeforeIdle = 1;

    [Child("CompBase/TextDescribe")] readonly Text _textDescribe = null!;
    [Child("CompBase/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("Show")] readonly Transition _showAnim = null!;
    [Child("Hide")] readonly Transition _hideAnim = null!;
    [Child("Idle")] readonly Transition _idleAnim = null!;

    public void Show(ShopClaimTipsType type)
    {
        var (text, feature) = type == ShopClaimTipsType.LuckySpin
            ? ("CLAIM_LUCKY_SPIN_TIPS", SharedConsts.LuckySpinSystemId)
            : ("CLAIM_LUCKY_BOX_TIPS", SharedConsts.LuckyBoxSystemId);
        _textDescribe.Value = StringUtils.GetLocalizedString(text) ?? "";
        _loaderIcon.Url = $"ui://CommonResIconPackage/icon_{feature}";
        // A hiding that still plays must end here, or its callback would make the new bubble
        // invisible.
        _hideAnim.Stop(complete: false);
        Visible = true;
        // The idling starts one second after the appearance has ended and repeats without end.
        _showAnim.Play(() => _idleAnim.Play(times: -1, delay: BeforeIdle));
    }

    public void Hide()
    {
        // A bubble that is not on show has nothing to play, so Hide can be called at any time.
        if (!Visible) return;
        _showAnim.Stop();
        _idleAnim.Stop();
        _hideAnim.Play(() => Visible = false);
    }
}
