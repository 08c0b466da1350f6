namespace Torvik.Quenbar.UI;

/// <summary>Bends the text of the <see cref="Label"/> on the same object along a circle, letter by letter.</summary>
public sealed class AnnularCurvedText : LetterEffect
{
    /// <summary>World units: an arch when positive, a bowl when negative, 0 leaves the text straight.</summary>
    public float Radius { get; set; }

    /// <summary>Widens the letters' distances.</summary>
    public float SpaceCoff { get; set; } = 1;

    protected override void Change(Label letter)
    {
        if (Radius == 0) return;
        var angle = SpaceCoff * letter.Object.Position.X / Radius;
        letter.Object.Position = new(Radius * MathF.Sin(angle), Radius * (MathF.Cos(angle) - 1), 0);
        letter.Object.Rotation = -angle * 180 / MathF.PI;
    }
}
