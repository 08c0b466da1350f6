namespace Torvik.Quenbar.UI;

/// <summary>Bends the text of the <see cref="Label"/> on the same object along a circle, letter by letter.</summary>
public sealed class AnnularCurvedText : SceneComponent
{
    /// <summary>World units: an arch when positive, a bowl when negative, 0 leaves the text straight.</summary>
    public float Radius { get; set; }

    /// <summary>Widens the letters' distances.</summary>
    public float SpaceCoff { get; set; } = 1;

    protected override void OnStart()
    {
        if (Radius == 0 || Object.Get<Label>() is not { } whole) return;
        var style = TextStyles.Find(whole.Style);
        if (whole.Size > 0) style = style with { Size = whole.Size };
        float Width(string text) => new WrittenText([new TextRun(text)], style, 0, TextAlign.Centre).Width / 100;
        var (text, start) = (whole.Text, -Width(whole.Text) / 2);
        for (var i = 0; i < text.Length; i++)
        {
            var angle = SpaceCoff * (start + Width(text[..(i + 1)]) - Width(text[i].ToString()) / 2) / Radius;
            var letter = new SceneObject(text[i].ToString(), Object)
            {
                Position = new(Radius * MathF.Sin(angle), Radius * (MathF.Cos(angle) - 1), 0),
                Rotation = -angle * 180 / MathF.PI,
            };
            var label = letter.Add<Label>();
            (label.Style, label.Size, label.Text, label.Color, label.Order, label.Layer) = (whole.Style, whole.Size, text[i].ToString(), whole.Color, whole.Order, whole.Layer);
        }
        whole.Text = "";
    }
}
