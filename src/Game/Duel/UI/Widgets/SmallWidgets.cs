/*
 * Holds three independent widgets of the duel: a protection card, a line about a winning streak
 * and a country's flag. Each takes its data in one call. The streak and the flag decide from that
 * data whether they are visible, while the card waits for one of its two show methods.
 */
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Duel;

/// <summary>One kind of protection card, and what it protects.</summary>
public sealed class RestaurantPvpProtectiveCardItem : UIComponent
{
    [Child("CompBase/LoaderProtectiveCard")] readonly Loader _loaderProtectiveCard = null!;
    [Child("CompBase/TextDes")] readonly Text _textDes = null!;
    [Child("CompBase/TextCount")] readonly Text _textCount = null!;
    [Child("Show")] readonly Transition _showAnim = null!;

    /// <param name="count">Below 0 it is not told.</param>
    public void SetData(int id, int count)
    {
        _textDes.Value = GetDes(id);
        _loaderProtectiveCard.Url = GameConfig.Current.Get<ConsumablesConfig>().QueryById(id)!.IconUrl;
        // A negative count leaves the old counter untouched; 0 is told, as x0.
        if (count < 0) return;
        _textCount.Value = $"x{count}";
        _textCount.Visible = true;
    }

    public static string GetDes(int cardId) => cardId switch
    {
        RestaurantPvpProfile.TierClassProtectionCardId => Game.Current.Localise("RESTAURANT_PVP_PROTECTION_RANK_EXPLAIN_1"),
        RestaurantPvpProfile.StarProtectionCardId => Game.Current.Localise("RESTAURANT_PVP_PROTECTION_STAR_EXPLAIN_1"),
        _ => "",
    };

    public void PlayShowAnimation()
    {
        Visible = true;
        _showAnim.Play();
    }

    public void ImmediatelyShow()
    {
        Visible = true;
        // Stopped before X is set, so that a running transition cannot overwrite the position.
        _showAnim.Stop();
        X = 0;
    }
}

/// <summary>Tells of a winning streak, once it counts.</summary>
public sealed class RestaurantPvpConsecutiveWinsItem : UIComponent
{
    [Child] readonly Text _textConsecutiveWins = null!;

    public void SetData(int consecutiveWinsCount)
    {
        _textConsecutiveWins.Value = StringUtils.GetLocalizedString("RESTAURANT_PVP_RANK_WIN_1", consecutiveWinsCount) ?? "";
        // The text is written even for a short streak; the minimum itself already counts as
        // enough.
        Visible = consecutiveWinsCount >= RestaurantPvpProfile.MinNumberOfConsecutiveWins;
    }
}

/// <summary>The flag of a country; hidden where there is none.</summary>
public sealed class RestaurantPvpCountryItem : UIComponent
{
    [Child] readonly Loader _loaderCountry = null!;

    public bool ShowCountry(string countryCode)
    {
        var flag = "ui://RestaurantPvpCountryPackage/country_" + countryCode;
        // The length is checked because All is true for an empty code. A code such as F1 fails on
        // its digit and never reaches the package lookup.
        Visible = countryCode.Length > 0 && countryCode.All(char.IsAsciiLetter) && Game.Current.Packages.Exists(flag);
        if (Visible) _loaderCountry.Url = flag;
        return Visible;
    }
}
