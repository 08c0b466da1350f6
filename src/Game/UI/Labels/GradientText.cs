namespace Torvik.Quenbar.UI;

/// <summary>Colours the letters of the <see cref="Label"/> on the same object from top to bottom.</summary>
public sealed class GradientText : SceneComponent
{
    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.Black;

    protected override void OnStart()
    {
        if (Object.Get<Label>() is { } label) label.Text = $"[color={StartColor},{EndColor}]{label.Text}[/color]";
    }
}
