/*
 * Turns one key stroke into a caret move, a selection, an edit or a clipboard action on an
 * EditedText, asking the TextMap where characters lie. The order of cases matters: strokes that
 * fail a guarded case fall to the plainer ones below.
 */
namespace Torvik.Quenbar.Engine.Ui;

/// <summary>What the keys do to the text of an input.</summary>
static class InputKeys
{
    public static void Apply(KeyStroke stroke, EditedText text, TextMap map, bool hasLines)
    {
        var selects = stroke.Modifiers.HasFlag(KeyModifiers.Shift);
        var byWord = stroke.Modifiers.HasFlag(KeyModifiers.Word);
        var isCommand = stroke.Modifiers.HasFlag(KeyModifiers.Command);
        var hasSelection = text.Start != text.End;
        // Half a line is added so that one LineHeight up or down lands inside the neighbouring
        // line, not on its edge.
        var caret = map.CaretAt(text.Caret) + new Vector2(0, map.LineHeight / 2);
        switch (stroke.Key)
        {
            case "Left" or "Right":
                var goesBack = stroke.Key == (map.RunsLeftAt(text.Caret) ? "Right" : "Left");
                // Without Shift, an arrow only collapses the selection to one of its ends.
                if (hasSelection && !selects) text.MoveTo(goesBack ? text.Start : text.End);
                else text.MoveTo(goesBack ? text.Before(byWord) : text.After(byWord), selects);
                break;
            case "Up" when hasLines: text.MoveTo(map.IndexAt(caret - new Vector2(0, map.LineHeight)), selects); break;
            case "Down" when hasLines: text.MoveTo(map.IndexAt(caret + new Vector2(0, map.LineHeight)), selects); break;
            case "Home" when hasLines && !isCommand: text.MoveTo(LineEnds(map, caret.Y).Min(), selects); break;
            case "End" when hasLines && !isCommand: text.MoveTo(LineEnds(map, caret.Y).Max(), selects); break;
            case "Home" or "Up": text.MoveTo(0, selects); break;
            case "End" or "Down": text.MoveTo(text.Value.Length, selects); break;
            case "Backspace" or "Delete":
                // With nothing selected, the character or word is selected first, since inserting
                // an empty text removes just the selection.
                if (!hasSelection) text.MoveTo(stroke.Key == "Delete" ? text.After(byWord) : text.Before(byWord), selects: true);
                text.Insert("");
                break;
            case "A" when isCommand: text.Select(0, text.Value.Length); break;
            case "C" or "X" when isCommand && hasSelection:
                Game.Current.CopyText(text.Selected);
                if (stroke.Key == "X") text.Insert("");
                break;
            case "V" when isCommand:
            case "Insert" when selects:
                // A paste that is empty after cleaning leaves the selection alone.
                if (EditedText.Clean(Game.Current.PasteText(), hasLines) is { Length: > 0 } pasted) text.Insert(pasted);
                break;
        }
    }

    /// <summary>
    /// Looks up points far out on both sides; callers take Min or Max because the left end can have
    /// the higher index.
    /// </summary>
    static int[] LineEnds(TextMap map, float y) => [map.IndexAt(new(-View.Width, y)), map.IndexAt(new(2 * View.Width, y))];
}
