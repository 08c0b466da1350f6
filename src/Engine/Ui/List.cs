namespace Torvik.Quenbar.Engine.Ui;

public enum ListLayout { Column, Row, Grid }

/// <summary>Lays its items out one after the other. Items come from a pool and keep what they listen to.</summary>
public class List : UIComponent
{
    readonly Dictionary<string, Stack<UIComponent>> _pool = [];
    bool _isLaidOut;

    public ListLayout Layout { get; set; }

    /// <summary>Space between columns and rows.</summary>
    public Vector2 Gap { get; set; }

    /// <summary>Items of one row in a grid; 0 takes as many as fit.</summary>
    public int Columns { get; set; }

    public TextAlign Align { get; set; }

    /// <summary>Free space after the last item.</summary>
    public Vector2 EndPadding { get; set; }

    public Vector2 StartPadding { get; set; }

    /// <summary>Address of the usual item.</summary>
    public string Item { get; set; } = "";

    public int SelectedIndex { get; set; } = -1;

    /// <summary>Takes an item out of the pool, or makes one, and adds it as the last.</summary>
    public UIComponent? AddItem(string? url = null) => InsertItem(Count, url);

    public UIComponent? InsertItem(int index, string? url = null)
    {
        url ??= Item;
        if (_pool.GetValueOrDefault(url)?.TryPop(out var item) != true)
        {
            item = Game.Current.Packages.Create(url);
            if (item == null) return null;
            var made = item;
            made.Click.Add(_ => SelectedIndex = IndexOf(made));
        }
        return Insert(item!, index);
    }

    public void ReturnItem(UIComponent item)
    {
        Remove(item);
        if (!_pool.TryGetValue(item.Url, out var pool)) _pool[item.Url] = pool = new();
        pool.Push(item);
    }

    public void ReturnAll()
    {
        foreach (var child in Children.ToArray())
        {
            if (child is UIComponent { Url.Length: > 0 } item) ReturnItem(item);
            else child.Dispose();
        }
        SelectedIndex = -1;
    }

    protected override void OnChildrenChanged() => _isLaidOut = false;

    protected override void OnResized(Vector2 before)
    {
        base.OnResized(before);
        _isLaidOut = false;
    }

    protected override void OnDispose()
    {
        foreach (var item in _pool.Values.SelectMany(pool => pool)) item.Dispose();
        base.OnDispose();
    }

    /// <summary>Puts every item in its place now instead of before the next picture.</summary>
    public void LayOut()
    {
        _isLaidOut = true;
        var columns = Layout == ListLayout.Column ? 1 : Layout == ListLayout.Row ? int.MaxValue : Columns > 0 ? Columns : int.MaxValue;
        var place = StartPadding;
        for (var first = 0; first < Count;)
        {
            var (count, width, height) = Measure(first, columns);
            var free = Math.Max(0, Width - width);
            place.X = StartPadding.X + (Align == TextAlign.Right ? free : Align == TextAlign.Centre ? free / 2 : 0);
            for (var i = first; i < first + count; i++)
            {
                var child = Children[i];
                if (!child.Visible) continue;
                child.Position = place;
                place.X += child.Width + Gap.X;
            }
            if (height > 0) place.Y += height + Gap.Y;
            first += count;
        }
        ScrollPane?.Refresh();
    }

    (int Count, float Width, float Height) Measure(int first, int columns)
    {
        var (count, shown, width, height) = (0, 0, 0f, 0f);
        for (var i = first; i < Count && shown < columns; i++, count++)
        {
            var child = Children[i];
            if (!child.Visible) continue;
            var wider = width + (shown > 0 ? Gap.X : 0) + child.Width;
            if (Layout == ListLayout.Grid && Columns == 0 && shown > 0 && wider > Width + 0.5f) break;
            (width, height) = (wider, Math.Max(height, child.Height));
            shown++;
        }
        return (Math.Max(1, count), width, height);
    }

    protected override void DrawSelf(Painter painter)
    {
        if (!_isLaidOut) LayOut();
        base.DrawSelf(painter);
    }

    protected internal override bool Set(string key, string value)
    {
        switch (key)
        {
            case "layout": Layout = (ListLayout)ContentValue.Read(typeof(ListLayout), value); break;
            case "gap": Gap = ContentValue.Pair(value); break;
            case "columns": Columns = (int)ContentValue.Number(value); break;
            case "align": Align = (TextAlign)ContentValue.Read(typeof(TextAlign), value); break;
            case "item": Item = value; break;
            case "endPadding": EndPadding = ContentValue.Pair(value); break;
            case "startPadding": StartPadding = ContentValue.Pair(value); break;
            default: return base.Set(key, value);
        }
        return true;
    }
}
