using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.UI;

/// <summary>Common looks and manners of texts.</summary>
public static class TextFieldUitls
{
    static string Affordable(int cost) => $"[color=#ffffff]{cost}[/color]";

    /// <summary>Red on a dark edge could hardly be read on a green button.</summary>
    static string TooDear(int cost) => $"[outline=#ffffff][color=#ff4d2b]{cost}[/color][/outline]";

    /// <summary>Writes a price: white when the player can pay it, else orange-red.</summary>
    /// <param name="localizedString">Key of a text that has the price in the place of {0}; empty shows the price alone.</param>
    public static void SetEnoughStyleText(RichText textField, int currencyId, int costNum, string localizedString = "")
    {
        var enough = GameSave.Current.Get<ConsumablesProfile>().IsEnough(currencyId, costNum);
        var cost = enough ? Affordable(costNum) : TooDear(costNum);
        textField.Value = localizedString.Length == 0 ? cost : StringUtils.GetLocalizedString(localizedString, cost) ?? cost;
    }

    public static void SetGoldText(RichText textField) => textField.Value = $"[color=#fef134,#febd11]{textField.Value}[/color]";

    /// <summary>A longer text shrinks to this width.</summary>
    public static void FixTextFieldWidth(Text textField, float maxWidth)
    {
        if (textField.Width <= maxWidth) return;
        (textField.Fit, textField.Width) = (TextFit.Shrink, maxWidth);
    }

    /// <summary>What is typed into a field then replaces its text. A second touch places the caret.</summary>
    public static void SelectOnFocus(TextInput input) => input.FocusGained += () => Work.Start(async () =>
    {
        await Clock.Real.NextFrame();   // the touch that gave the focus also places the caret
        if (!input.IsDisposed && input.HasFocus) input.SelectAll();
    }, nameof(SelectOnFocus));
}

/// <summary>Outline and shadow of a text, as they were when this was made.</summary>
public sealed class TextFieldProfile(Text textField)
{
    public float Stroke { get; } = textField.Outline;

    public Color StrokeColor { get; } = textField.OutlineColor;

    public Vector2 ShadowOffset { get; } = new(0, TextStyles.Find(textField.Style).Drop * textField.FontSize);
}
