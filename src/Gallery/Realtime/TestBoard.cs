/*
 * Stacks the buttons and texts of a test scene in one column, in the order in which they are
 * added. The constructor sizes the panel for the announced rows, and Add then places each row and
 * moves _top down for the next.
 */
namespace Torvik.Quenbar.Gallery.Realtime;

/// <summary>Buttons and lines of text below each other, for a developer's test scene.</summary>
public sealed class TestBoard
{
    const float Left = 140, Width = 800, RowHeight = 126, Gap = 24;

    readonly UIComponent _panel;
    float _top = 120;

    /// <param name="rows">How many it has room for.</param>
    public TestBoard(Showcase show, string title, float top, int rows)
    {
        _panel = show.Put("ui://Kit/Panel", new(Left - 60, top));
        // Uses _top before any row moves it: three rows give 120 + 3 * 150 + 30 = 600. The count
        // sets just this height, and Add doesn't check it.
        _panel.Size = new(Width + 120, _top + rows * (RowHeight + Gap) + 30);
        _panel.Child<Text>("title")!.Value = title;
    }

    public Button AddButton(string name, string title, Action click, bool isEnabled = true)
    {
        var button = Add((Button)Game.Current.Packages.Create("ui://Kit/ButtonBlue")!, name);
        button.Child<Text>("title")!.Value = title;
        button.Touchable = isEnabled;
        button.Click.Add(click);
        return button;
    }

    public Text AddText(string name, string value = "") => Add(new Text { Style = "body", Value = value }, name);

    T Add<T>(T row, string name) where T : UIObject
    {
        row.Name = name;
        _panel.Add(row);
        // The panel begins 60 left of Left, so this inset puts the row at 140 on the stage.
        row.Position = new(60, _top);
        row.Size = new(Width, RowHeight);
        _top += RowHeight + Gap;
        return row;
    }
}
