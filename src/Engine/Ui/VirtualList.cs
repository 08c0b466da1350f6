namespace Torvik.Quenbar.Engine.Ui;

/// <summary>Where an item is to be seen after scrolling to it.</summary>
public enum ScrollPlace { Nearest, Top, Middle, Bottom }

/// <summary>
/// A vertical list of any length in which only the items in view exist; an item that leaves the view is used for another index.
/// Give it an <see cref="ItemRenderer"/>, then set <see cref="ItemCount"/>. Its children are the items in view, in their order.
/// </summary>
public class VirtualList : ItemList
{
    const float UsualHeight = 140;   // the guess for a row while none has been seen
    const int MostPasses = 32;       // each pass measures what has come into view

    readonly RowHeights _rows = new();
    readonly SortedList<int, Shown> _shown = [];
    int _count;
    float _guess = UsualHeight;
    bool _isFilling;

    readonly record struct Shown(UIComponent Item, object? Key);

    public VirtualList()
    {
        IsClipped = true;
        ScrollPane = Pane = new(this, ScrollKind.Vertical);
        Pane.Scrolled += LayOut;   // the first listener: the others find the items in their places
    }

    /// <summary>Its scroll pane, which it always has.</summary>
    public ScrollPane Pane { get; }

    /// <summary>Fills an item with what belongs to an index. It may set the item's height.</summary>
    public Action<int, UIComponent>? ItemRenderer { get; set; }

    /// <summary>The address of the item at an index, where not all are the usual item.</summary>
    public Func<int, string>? ItemProvider { get; set; }

    /// <summary>The height at an index, where it is known beforehand: every scroll position is then exact.</summary>
    public Func<int, float>? ItemHeight { get; set; }

    /// <summary>
    /// What an index stands for, such as a message's id; null for a spacer. With it, what the player looks at stays where it is
    /// when items come or go above it.
    /// </summary>
    public Func<int, object?>? ItemKey { get; set; }

    /// <summary>Setting it, also to the same number, says that the data has changed: the items in view are filled anew.</summary>
    public int ItemCount
    {
        get => _count;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegative(value);
            Reload(value);
        }
    }

    /// <summary>The items that exist, from top to bottom. A copy, so whoever walks it may scroll.</summary>
    public IReadOnlyList<(int Index, UIComponent Item)> VisibleItems
    {
        get
        {
            EnsureLayout();
            return [.. _shown.Select(shown => (shown.Key, shown.Value.Item))];
        }
    }

    int PerRow => Math.Max(1, Columns);

    internal override Vector2 ContentSize => new(Width, StartPadding.Y + _rows.Total + EndPadding.Y);

    /// <summary>Fills the items in view anew.</summary>
    public void Refresh() => Reload(_count);

    /// <summary>The item that shows an index, or null while that is out of view.</summary>
    public UIComponent? ItemAt(int index)
    {
        EnsureLayout();
        return _shown.TryGetValue(index, out var shown) ? shown.Item : null;
    }

    public override int ItemIndex(UIComponent item)
    {
        foreach (var (index, shown) in _shown) if (shown.Item == item) return index;
        return -1;
    }

    /// <summary>The scroll position at which an item lies at the list's upper edge.</summary>
    public float ItemTop(int index) => RowTop(index / PerRow);

    public void ScrollToIndex(int index, bool animated = false, ScrollPlace place = ScrollPlace.Nearest)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(index, _count);
        var row = index / PerRow;
        if (place == ScrollPlace.Nearest)
        {
            if (RowTop(row) < Pane.Position.Y) place = ScrollPlace.Top;
            else if (RowTop(row) + _rows[row] > Pane.Position.Y + Height) place = ScrollPlace.Bottom;
            else return;
        }
        var part = place switch { ScrollPlace.Top => 0, ScrollPlace.Middle => 0.5f, _ => 1 };
        Pane.Seek(() => new(0, row < _rows.Count ? RowTop(row) - (Height - _rows[row]) * part : float.MaxValue), animated);
    }

    float RowTop(int row) => StartPadding.Y + _rows.Top(row);

    void Reload(int count)
    {
        var (before, now) = FindHeld(count);
        var moved = now - before;
        var heldTop = moved == 0 ? 0 : ItemTop(before);
        var kept = _shown.ToArray();
        _shown.Clear();
        _count = count;
        _isFilling = true;
        try
        {
            _rows.Reset((count + PerRow - 1) / PerRow, Gap.Y, row => ItemHeight?.Invoke(row * PerRow) ?? Guess(row - moved / PerRow));
            foreach (var (index, shown) in kept)
            {
                var stays = index + moved >= 0 && index + moved < count && shown.Item.Url == Address(index + moved);
                if (stays) Render(index + moved, shown.Item);
                else PutBack(shown.Item);
            }
            PlaceItems();
            if (moved != 0) Pane.Hold(ItemTop(now) - heldTop);
        }
        finally { _isFilling = false; }
        LayOut(moved == 0 ? null : now / PerRow);
    }

    /// <summary>The first item in view that the new data has too: its index before and now.</summary>
    (int Before, int Now) FindHeld(int count)
    {
        if (ItemKey == null) return default;
        foreach (var (before, shown) in _shown)
        {
            if (shown.Key == null) continue;
            if (before < count && shown.Key.Equals(ItemKey(before))) return default;
            for (var now = 0; now < count; now++) if (shown.Key.Equals(ItemKey(now))) return (before, now);
        }
        return default;
    }

    float Guess(int rowBefore) => rowBefore >= 0 && rowBefore < _rows.Count ? _rows[rowBefore] : _guess;

    string Address(int index) => ItemProvider?.Invoke(index) ?? Item;

    public override void LayOut() => LayOut(null);

    /// <param name="held">The row that must not move on the screen; else the first one that is seen already.</param>
    void LayOut(int? held)
    {
        if (_isFilling || IsDisposed) return;
        _isFilling = true;
        try
        {
            for (var pass = 0; pass < MostPasses; pass++)
            {
                var position = Pane.Position;
                var isMeasured = _count == 0 || Fill(ref held);
                Pane.Refresh();
                if (isMeasured && position == Pane.Position) break;
            }
        }
        finally
        {
            _isFilling = false;
            IsLaidOut = true;
        }
    }

    /// <summary>Makes the items for the present view. False when they are not as high as was thought, so that it shows others.</summary>
    bool Fill(ref int? held)
    {
        var top = Pane.Position.Y - StartPadding.Y;
        var first = _rows.RowAt(top - ScrollPane.Overhang) * PerRow;
        var last = Math.Min(_count, (_rows.RowAt(top + Height + ScrollPane.Overhang) + 1) * PerRow) - 1;
        for (var i = _shown.Count - 1; i >= 0; i--)
        {
            if (_shown.GetKeyAtIndex(i) >= first && _shown.GetKeyAtIndex(i) <= last) continue;
            PutBack(_shown.GetValueAtIndex(i).Item);
            _shown.RemoveAt(i);
        }
        held ??= Math.Max(_rows.RowAt(top), _shown.Count > 0 ? _shown.GetKeyAtIndex(0) / PerRow : 0);
        var heldTop = RowTop(held.Value);
        for (var index = first; index <= last; index++)
            if (!_shown.ContainsKey(index) && Take(Address(index)) is { } item) Render(index, Insert(item, index - first));
        var isMeasured = ItemHeight != null || Measure(first / PerRow, last / PerRow);
        PlaceItems();
        Pane.Follow(RowTop(held.Value) - heldTop);
        return isMeasured;
    }

    void PlaceItems()
    {
        for (var i = 0; i < _shown.Count; i++)
        {
            var (index, item) = (_shown.GetKeyAtIndex(i), _shown.GetValueAtIndex(i).Item);
            item.Position = new(StartPadding.X + index % PerRow * (item.Width + Gap.X), ItemTop(index));
        }
    }

    bool Measure(int firstRow, int lastRow)
    {
        var (wasRight, sum) = (true, 0f);
        for (var row = firstRow; row <= lastRow; row++)
        {
            var height = 0f;
            for (var index = row * PerRow; index < (row + 1) * PerRow; index++)
                if (_shown.TryGetValue(index, out var shown)) height = Math.Max(height, shown.Item.Height);
            height = Math.Max(1, MathF.Ceiling(height));   // whole units add up without an error
            sum += height;
            if (_rows[row] == height) continue;
            _rows[row] = height;
            wasRight = false;
        }
        _guess = MathF.Ceiling(sum / (lastRow - firstRow + 1));
        return wasRight;
    }

    void Render(int index, UIComponent item)
    {
        _shown[index] = new(item, ItemKey?.Invoke(index));
        if (ItemHeight != null) item.Height = ItemHeight(index);
        try { ItemRenderer?.Invoke(index, item); }
        catch (Exception error) { Mistakes.Report($"[Ui] {PathText}, item {index}: {error}"); }   // the other items are still shown
    }
}
