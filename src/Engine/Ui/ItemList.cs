namespace Torvik.Quenbar.Engine.Ui;

/// <summary>What both kinds of list have: items that come from a pool and keep what they listen to, and the space around them.</summary>
public abstract class ItemList : UIComponent
{
    readonly Dictionary<string, Stack<UIComponent>> _pool = [];
    readonly Dictionary<string, Type> _classes = [];

    /// <summary>Address of the usual item.</summary>
    public string Item { get; set; } = "";

    /// <summary>Space between columns and rows.</summary>
    public Vector2 Gap { get; set; }

    /// <summary>Items of one row in a grid.</summary>
    public int Columns { get; set; }

    public Vector2 StartPadding { get; set; }

    /// <summary>Free space after the last item.</summary>
    public Vector2 EndPadding { get; set; }

    /// <summary>The item that was clicked last, or -1.</summary>
    public int SelectedIndex { get; set; } = -1;

    /// <summary>False from a change until the items are in their places again.</summary>
    private protected bool IsLaidOut { get; set; }

    /// <summary>This list makes its usual items, or those of another address, as that class; other lists are not touched.</summary>
    public void Bind<T>(string? url = null) where T : UIComponent, new() => _classes[url ?? Item] = typeof(T);

    /// <summary>Which of the list's items this is, or -1.</summary>
    public abstract int ItemIndex(UIComponent item);

    /// <summary>Puts every item in its place now instead of when somebody looks.</summary>
    public abstract void LayOut();

    /// <summary>Draws an item over its neighbours. It keeps its place in the list.</summary>
    public override void BringToFront(UIObject child)
    {
        if (child.Parent == this) Front = child;
    }

    private protected UIComponent? Take(string url)
    {
        if (_pool.TryGetValue(url, out var pool) && pool.TryPop(out var kept)) return kept;
        var item = Game.Current.Packages.Create(url, _classes.GetValueOrDefault(url));
        item?.Click.Add(_ => SelectedIndex = ItemIndex(item));
        return item;
    }

    private protected void PutBack(UIComponent item)
    {
        Remove(item);
        if (item.IsDisposed) return;
        if (!_pool.TryGetValue(item.Url, out var pool)) _pool[item.Url] = pool = new();
        pool.Push(item);
    }

    internal override void EnsureLayout()
    {
        if (!IsLaidOut && !IsDisposed) LayOut();
    }

    internal override void OnChildRoomChanged() => IsLaidOut = false;

    protected override void OnChildrenChanged() => IsLaidOut = false;

    protected override void OnResized(Vector2 before)
    {
        base.OnResized(before);
        IsLaidOut = false;
    }

    protected override void OnDispose()
    {
        foreach (var item in _pool.Values.SelectMany(pool => pool)) item.Dispose();
        base.OnDispose();
    }

    protected internal override bool Set(string key, string value)
    {
        switch (key)
        {
            case "item": Item = value; break;
            case "gap": Gap = ContentValue.Pair(value); break;
            case "columns": Columns = (int)ContentValue.Number(value); break;
            case "startPadding": StartPadding = ContentValue.Pair(value); break;
            case "endPadding": EndPadding = ContentValue.Pair(value); break;
            default: return base.Set(key, value);
        }
        return true;
    }
}
