/*
 * Shows one reward in the window's grid: SetData fills the slot, Show brings it in and Leave sends
 * it off. A null reward makes a spacer, which Show passes over. Reward and LoaderIcon stay
 * readable so that the window can name the icon from which each reward flies.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Common.Reward.UI;

/// <summary>A place on the grid of the reward window. A blank one is half as wide and so centres its row.</summary>
public sealed class RewardSlot : AbstractUIComponent
{
    public const string Glow = "Assets/Game/Effect/CommonRewardWindow/Prefab/Effect_UI_tongyongguangxiao.prefab";

    [Child] readonly Graph _graphBottomEffect = null!;
    [Child] readonly UIComponent _compBase = null!;
    [Child("CompBase/Type")] readonly Controller _type = null!;
    [Child("CompBase/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("CompBase/CompCount")] readonly UIComponent _compCount = null!;
    [Child("CompBase/CompCount/TextCount")] readonly Text _textCount = null!;
    [Child("Show")] readonly Transition _show = null!;
    [Child("Leave")] readonly Transition _leave = null!;

    public RewardItem? Reward { get; private set; }

    public Loader LoaderIcon => _loaderIcon;

    public void SetData(RewardItem? reward)
    {
        Reward = reward;
        if (reward == null)
        {
            // Half a width moves the row by half a slot: leaving gaps aside, a blank of 50 and
            // three slots of 100 fill 350 of 400, with 50 free on either side.
            Width = _compBase.Width / 2;
            return;
        }
        // An id without a row has a null ItemEntry and so falls to the Normal page.
        var isCard = reward.ItemEntry is CardEntry or ShortcutPropEntry or ConsumablesEntry { Type: ConsumableType.RandomCard };
        _type.Page = isCard ? "Card" : "Normal";
        _loaderIcon.Url = reward.PileUrl;
        _textCount.Value = $"{reward.Amount}";
        _compCount.Visible = reward.Amount > 1;
    }

    public void Show()
    {
        if (Reward == null) return;
        _compBase.Visible = true;
        _show.Play();
        SEManager.Instance.Play(SoundEffect.RewardAppear);
        // Started without being awaited, so the glow does not hold up the next slot.
        Start(() => UiToolkitUtils.CreateObjectToGraph(Glow, _graphBottomEffect));
    }

    /// <summary>Its reward flies off, and the slot goes with its glow.</summary>
    public void Leave(float delay) => _leave.Play(delay: delay);
}
