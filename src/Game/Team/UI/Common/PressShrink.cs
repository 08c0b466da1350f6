namespace Torvik.Quenbar.Team.UI;

/// <summary>A row gives way a little while its touch pad is pressed.</summary>
public static class PressShrink
{
    public const float DownEffectValue = 0.95f;

    public static void Add(UIObject row, UIObject pad)
    {
        pad.TouchBegin.Add(() => row.Scale = new(DownEffectValue));
        pad.TouchEnd.Add(() => row.Scale = Vector2.One);
    }
}
