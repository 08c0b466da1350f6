namespace Torvik.Quenbar.UI;

/// <summary>Writes the text of a key on the <see cref="Label"/> of the same object, in the player's language.</summary>
public sealed class LabelLanguage : SceneComponent
{
    public string TextKey { get; set; } = "";

    protected override void OnStart()
    {
        if (TextKey.Length > 0 && Object.Get<Label>() is { } label) label.Text = StringUtils.GetLocalizedString(TextKey) ?? "";
    }
}
