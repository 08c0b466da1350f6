/*
 * Places visible children row by row. LayOut asks Measure how many children the next row takes,
 * positions them and moves on until none are left. Changes to the children or the size merely
 * clear IsLaidOut, and reading ContentSize lays out again if needed.
 */
namespace Torvik.Quenbar.Engine.Ui;

public enum ListLayout { Column, Row, Grid }

/// <summary>
/// Lays its visible items out one after the other; a grid without a number of columns takes as many as fit.
/// For more items than a few screens hold there is <see cref="VirtualList"/>.
/// </summary>
public class List : ItemList
{
    public ListLayout Layout { get; set; }

    public TextAlign Align { get; set; }

    /// <summary>Items keep their room however they are scaled.</summary>
    internal override Vector2 ContentSize
    {
        get
        {
            EnsureLayout();
            var size = Vector2.Zero;
            // Hidden items do not count; with none visible the result is EndPadding alone.
            for (var i = 0; i < Count; i++) if (this[i].Visible) size = Vector2.Max(size, this[i].Position + this[i].Size);
            return size + EndPadding;
        }
    }

    /// <summary>Takes an item out of the pool, or makes one, and adds it as the last.</summary>
    public UIComponent? AddItem(string? url = null) => InsertItem(Count, url);

    public UIComponent? InsertItem(int index, string? url = null) => Take(url ?? Item) is { } item ? Insert(item, index) : null;

    public void ReturnItem(UIComponent item) => PutBack(item);

    public void ReturnAll()
    {
        // Works on a copy, because returning or disposing a child changes the list. The pool is
        // keyed by address, so children without one are disposed instead.
        foreach (var child in Children.ToArray())
        {
            if (child is UIComponent { Url.Length: > 0 } item) ReturnItem(item);
            else child.Dispose();
        }
        SelectedIndex = -1;
    }

    public override int ItemIndex(UIComponent item) => IndexOf(item);

    public override void LayOut()
    {
        // Set before the work, so that a call to EnsureLayout on the way does not start another
        // LayOut.
        IsLaidOut = true;
        var columns = Layout == ListLayout.Column ? 1 : Layout == ListLayout.Row ? int.MaxValue : Columns > 0 ? Columns : int.MaxValue;
        var place = StartPadding;
        for (var first = 0; first < Count;)
        {
            var (count, width, height) = Measure(first, columns);
            // Never negative: a row wider than the list starts at StartPadding whatever the
            // alignment.
            var free = Math.Max(0, Width - width);
            place.X = StartPadding.X + (Align == TextAlign.Right ? free : Align == TextAlign.Centre ? free / 2 : 0);
            for (var i = first; i < first + count; i++)
            {
                var child = Children[i];
                if (!child.Visible) continue;
                child.Position = place;
                place.X += child.Width + Gap.X;
            }
            // A row of hidden items alone has no height and must not leave a gap.
            if (height > 0) place.Y += height + Gap.Y;
            first += count;
        }
        ScrollPane?.Refresh();
    }

    (int Count, float Width, float Height) Measure(int first, int columns)
    {
        var (count, shown, width, height) = (0, 0, 0f, 0f);
        // Hidden children raise count but not shown: LayOut has to step over them, yet they fill
        // no column.
        for (var i = first; i < Count && shown < columns; i++, count++)
        {
            var child = Children[i];
            if (!child.Visible) continue;
            var wider = width + (shown > 0 ? Gap.X : 0) + child.Width;
            // With width 100, gap 5 and items of 30, the row grows to 30, 65 and 100; a fourth
            // would need 135 and starts the next row. The first visible item is accepted even if
            // too wide.
            if (Layout == ListLayout.Grid && Columns == 0 && shown > 0 && wider > Width + 0.5f) break;
            (width, height) = (wider, Math.Max(height, child.Height));
            shown++;
        }
        // LayOut advances by this count, so zero would keep its loop from ending.
        return (Math.Max(1, count), width, height);
    }

    protected internal override bool Set(string key, string value)
    {
        switch (key)
        {
            case "layout": Layout = (ListLayout)ContentValue.Read(typeof(ListLayout), value); break;
            case "align": Align = (TextAlign)ContentValue.Read(typeof(TextAlign), value); break;
            default: return base.Set(key, value);
        }
        return true;
    }
}
