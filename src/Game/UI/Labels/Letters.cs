namespace Torvik.Quenbar.UI;

/// <summary>Texts of the world whose letters move one by one.</summary>
static class Letters
{
    /// <summary>Makes an object of each letter; together they stand in a row round the middle of their parent.</summary>
    /// <param name="size">Letter size in interface units; 0 keeps the style's.</param>
    public static List<Label> Create(SceneObject parent, string text, string style, float size)
    {
        var look = TextStyles.Find(style);
        if (size > 0) look = look with { Size = size };
        float Width(string part) => new WrittenText(part, look).Width / Camera.WorldUnit;
        var (letters, start) = (new List<Label>(), -Width(text) / 2);
        for (var i = 0; i < text.Length; i++)
        {
            var letter = text[i].ToString();
            var thing = new SceneObject(letter, parent) { Position = new(start + Width(text[..(i + 1)]) - Width(letter) / 2, 0, 0) };
            var label = thing.Add<Label>();
            label.Style = style;
            label.Size = size;
            label.Text = letter;
            letters.Add(label);
        }
        return letters;
    }
}
