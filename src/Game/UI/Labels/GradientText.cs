namespace Torvik.Quenbar.UI;

/// <summary>A diagonal one has the start colour in the two corners that it names, and the end colour in the others.</summary>
public enum GradientDirection { Vertical = 0, Horizontal = 1, LeftUpToRightDown = 2, LeftDownToRightUp = 3 }

/// <summary>Colours each letter of the <see cref="Label"/> on the same object from one colour to another.</summary>
public sealed class GradientText : LetterEffect
{
    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.Black;

    public GradientDirection Direction { get; set; }

    protected override void Change(Label letter)
    {
        if (Direction == GradientDirection.Vertical) letter.Text = $"[color={StartColor},{EndColor}]{letter.Text}[/color]";
        else letter.Paint = place => Color.Mix(StartColor, EndColor, WayAt(place));
    }

    float WayAt(Vector2 place) => Direction switch
    {
        GradientDirection.Horizontal => place.X,
        GradientDirection.LeftUpToRightDown => Math.Abs(place.X - place.Y),
        GradientDirection.LeftDownToRightUp => 1 - Math.Abs(place.X - place.Y),
        _ => throw new ArgumentOutOfRangeException(nameof(Direction)),
    };
}
