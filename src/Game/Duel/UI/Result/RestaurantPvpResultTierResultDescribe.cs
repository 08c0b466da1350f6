/*
 * Shows a single line of text that explains a change of stars or tier. For awards and protections
 * the prompts in the player's profile decide whether there is anything to tell; if not, a finished
 * task comes back and an awaiting caller goes straight on. The texts for a better or a kept tier
 * skip that check. Either way Tell writes the text first and then plays the show animation, whose
 * end completes the task.
 */
using static Torvik.Quenbar.Duel.RestaurantPvpResultWindowStarPrompt;

namespace Torvik.Quenbar.Duel;

/// <summary>The line that tells why the stars moved as they did.</summary>
public sealed class RestaurantPvpResultTierResultDescribe : UIComponent
{
    [Child("Line/TextDes")] readonly Text _textDes = null!;
    [Child("Show")] readonly Transition _showAnim = null!;
    [Child("Hide")] readonly Transition _hideAnim = null!;

    static RestaurantPvpProfile Profile => RestaurantPvpProfile.Current;

    /// <summary>
    /// The two awards also put their factor into the text. A type without a text falls to the null
    /// arm, which the operator at the end turns into an empty string.
    /// </summary>
    public static string GetStarAdditionalTypeDesStr(RestaurantPvpResultWindowStarPrompt type) => type switch
    {
        ConsecutiveWins => StringUtils.GetLocalizedString("RESTAURANT_PVP_WIN_AWARD_1", StarRules.StreakFactor),
        LastSeasonAward => StringUtils.GetLocalizedString("RESTAURANT_PVP_WIN_AWARD_2", Profile.LastSeasonAwardMagnification),
        StarProtection_System => StringUtils.GetLocalizedString("RESTAURANT_PVP_RANK_PROTECT_1"),
        TierClassProtection_System => StringUtils.GetLocalizedString("RESTAURANT_PVP_RANK_PROTECT_2"),
        StarProtection_Card => StringUtils.GetLocalizedString("RESTAURANT_PVP_PROTECTION_STAR_EFFCET_1"),
        TierClassProtection_Card => StringUtils.GetLocalizedString("RESTAURANT_PVP_PROTECTION_RANK_EFFCET_1"),
        _ => null,
    } ?? "";

    /// <summary>Tells the first protection that has applied, if any.</summary>
    public Task CheckShowProtectionTips() =>
        Profile.ResultWindowStarPrompts.Where(prompt => prompt >= StarProtection_System).Select(CheckShowTipsByType).FirstOrDefault()
            ?? Task.CompletedTask;

    public Task CheckShowConsecutiveWinsTips() => CheckShowTipsByType(ConsecutiveWins);

    public Task CheckShowLastSeasonAwardTips() => CheckShowTipsByType(LastSeasonAward);

    /// <summary>
    /// Does nothing visible when the profile lacks this prompt, so callers may ask for a type
    /// without checking it first.
    /// </summary>
    public Task CheckShowTipsByType(RestaurantPvpResultWindowStarPrompt type) =>
        Profile.IsHaveResultWindowTierTips(type) ? Tell(GetStarAdditionalTypeDesStr(type)) : Task.CompletedTask;

    public Task ShowTierImproveTips() => Tell(Game.Current.Localise("RESTAURANT_PVP_UPGRADE_1"));

    public Task ShowTierClassImproveTips() => Tell(Game.Current.Localise("RESTAURANT_PVP_UPGRADE_2"));

    public Task ShowNotLoseTierClassTips() => Tell(Game.Current.Localise("RESTAURANT_PVP_UPGRADE_3"));

    Task Tell(string text)
    {
        _textDes.Value = text;
        return PlayShowAnimation();
    }

    /// <summary>
    /// Stops a hide still under way, so that the two transitions do not work against each other;
    /// PlayHideAnimation does the same the other way round.
    /// </summary>
    public Task PlayShowAnimation()
    {
        _hideAnim.Stop();
        return _showAnim.PlayAsync();
    }

    public Task PlayHideAnimation()
    {
        _showAnim.Stop();
        return _hideAnim.PlayAsync();
    }
}
