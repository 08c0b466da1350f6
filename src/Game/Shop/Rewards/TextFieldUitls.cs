using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.UI;

/// <summary>Common looks of texts.</summary>
public static class TextFieldUitls
{
    const string Affordable = "#ffffff", TooDear = "#ff4d2b";

    /// <summary>Writes a price: white when the player can pay it, else orange-red.</summary>
    /// <param name="localizedString">Key of a text that has the price in the place of {0}; empty shows the price alone.</param>
    public static void SetEnoughStyleText(RichText textField, int currencyId, int costNum, string localizedString = "")
    {
        var enough = GameSave.Current.Get<ConsumablesProfile>().IsEnough(currencyId, costNum);
        var cost = $"[color={(enough ? Affordable : TooDear)}]{costNum}[/color]";
        textField.Value = localizedString.Length == 0 ? cost : StringUtils.GetLocalizedString(localizedString, cost) ?? cost;
    }

    public static void SetGoldText(RichText textField) => textField.Value = $"[color=#fef134,#febd11]{textField.Value}[/color]";

    /// <summary>A longer text shrinks to this width.</summary>
    public static void FixGTextFieldWidth(Text textField, float maxWidth)
    {
        if (textField.Width <= maxWidth) return;
        (textField.Fit, textField.Width) = (TextFit.Shrink, maxWidth);
    }
}
