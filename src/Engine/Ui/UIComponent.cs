/*
 * Holds an ordered list of child objects and draws, hit-tests, resizes and disposes of them
 * together. Insert, Remove and SetIndex keep the list sorted by SortingOrder and the parent links
 * in step with it, then call OnChildrenChanged. Drawing runs forwards through the list and Hit
 * backwards, both after EnsureLayout and both shifted by the ScrollPane if there is one. Construct
 * fills a component from a content node, and Set takes its settings one key at a time, also on
 * behalf of children and controllers.
 */
namespace Torvik.Quenbar.Engine.Ui;

/// <summary>An interface object with children, controllers and transitions.</summary>
public class UIComponent : UIObject
{
    /// <summary>
    /// Sorted by SortingOrder, lowest first; among equals the index decides. Change it only through
    /// the methods that keep this order.
    /// </summary>
    readonly List<UIObject> _children = [];
    readonly List<Controller> _controllers = [];
    readonly List<Transition> _transitions = [];
    EventGroup? _events;

    public IReadOnlyList<UIObject> Children => _children;

    public int Count => _children.Count;

    public IReadOnlyList<Transition> Transitions => _transitions;

    /// <summary>The address that it was made from, or empty.</summary>
    public string Url { get; internal set; } = "";

    /// <summary>Children are cut at its edges, as scrolled ones usually are.</summary>
    public bool IsClipped { get; set; }

    /// <summary>Corner radius of the cut.</summary>
    public float ClipRadius { get; set; }

    /// <summary>Takes touches also where no child lies.</summary>
    public bool IsOpaque { get; set; }

    /// <summary>Only what lies inside (or, inverted, outside) this child is seen.</summary>
    public UIObject? Mask { get; set; }

    public bool MaskIsInverted { get; set; }

    public ScrollPane? ScrollPane { get; internal set; }

    /// <summary>A child that is drawn over the others wherever it stands among them.</summary>
    private protected UIObject? Front { get; set; }

    /// <summary>How far its children reach.</summary>
    internal virtual Vector2 ContentSize
    {
        get
        {
            var size = Vector2.Zero;
            // Hidden children do not count. A child at (10, 20) of size (100, 50) and scale (2, 1)
            // reaches (210, 70); the result never falls below zero.
            foreach (var child in _children) if (child.Visible) size = Vector2.Max(size, child.Position + child.Size * child.Scale);
            return size;
        }
    }

    /// <summary>From the units of its children to those of the root.</summary>
    internal Matrix3x2 ContentMatrix => ScrollPane == null ? RootMatrix : Matrix3x2.CreateTranslation(-ScrollPane.Position) * RootMatrix;

    public UIObject this[int index] => _children[index];

    public T Add<T>(T child) where T : UIObject => Insert(child, _children.Count);

    public T Insert<T>(T child, int index) where T : UIObject
    {
        // With either side disposed nothing is added, yet the child is still returned; its Parent
        // tells whether it went in.
        if (IsDisposed || child.IsDisposed) return child;
        // Within the same parent only the list changes, so Front stays set and OnChildrenChanged
        // comes once. Another parent lets go through its own Remove, which clears its Front and
        // tells it.
        if (child.Parent == this) _children.Remove(child);
        else child.Parent?.Remove(child);
        InsertSorted(child, index);
        child.Parent = this;
        OnChildrenChanged();
        return child;
    }

    /// <summary>As near to the index as the sorting orders allow.</summary>
    void InsertSorted(UIObject child, int index)
    {
        // The index is clamped, then moved past neighbours of the wrong order. Among orders 0, 0,
        // 5 a child of order 0 asked to index 3 lands at 2, and one of order 5 asked to index 0
        // also lands at 2.
        index = Math.Clamp(index, 0, _children.Count);
        while (index > 0 && _children[index - 1].SortingOrder > child.SortingOrder) index--;
        while (index < _children.Count && _children[index].SortingOrder < child.SortingOrder) index++;
        _children.Insert(index, child);
    }

    public void Remove(UIObject child)
    {
        if (!_children.Remove(child)) return;
        child.Parent = null;
        // Front is drawn apart from the list, so a removed child would otherwise go on being
        // drawn.
        if (Front == child) Front = null;
        OnChildrenChanged();
    }

    public void RemoveAll(bool dispose = false)
    {
        // Runs over a copy, because taking a child out changes the list.
        foreach (var child in _children.ToArray())
        {
            if (dispose) child.Dispose();
            else Remove(child);
        }
    }

    protected virtual void OnChildrenChanged() { }

    /// <summary>A child has been resized, shown or hidden.</summary>
    internal virtual void OnChildRoomChanged() { }

    /// <summary>Whoever places its children late does so now: somebody draws, touches or measures them.</summary>
    internal virtual void EnsureLayout() { }

    /// <summary>Listens for as long as the component lives.</summary>
    protected void Listen<T>(Action<T> handler) where T : IEventMessage => (_events ??= new()).Listen(handler);

    /// <summary>Ends every listening of this component.</summary>
    protected void StopListening() => _events?.RemoveAllListener();

    /// <summary>Starts work that nobody awaits; its error is logged under the component's name.</summary>
    protected void Start(Func<Task> work) => Work.Start(work, GetType().Name);

    public int IndexOf(UIObject child) => _children.IndexOf(child);

    public virtual void BringToFront(UIObject child) => SetIndex(child, _children.Count);

    public void SetIndex(UIObject child, int index)
    {
        // The index counts without the child: in A, B, C moving A to 2 gives B, C, A. Parent and
        // Front stay as they are.
        if (!_children.Remove(child)) return;
        InsertSorted(child, index);
        OnChildrenChanged();
    }

    /// <summary>A child by name, or a deeper one by names with slashes; null when there is none.</summary>
    public UIObject? Child(string path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path.AsSpan() : path.AsSpan(0, slash);
        foreach (var child in _children)
        {
            if (!name.SequenceEqual(child.Name)) continue;
            if (slash < 0) return child;
            // When a child of the right name lacks the rest of the path, the search goes on to the
            // next one of that name. For "Row/Title" a second Row is tried if the first has no
            // Title.
            if (child is UIComponent component && component.Child(path[(slash + 1)..]) is { } found) return found;
        }
        return null;
    }

    public T? Child<T>(string path) where T : UIObject => Child(path) as T;

    public Controller? Controller(string name)
    {
        foreach (var controller in _controllers) if (controller.Name == name) return controller;
        return null;
    }

    public Transition? Transition(string name)
    {
        foreach (var transition in _transitions) if (transition.Name == name) return transition;
        return null;
    }

    /// <summary>Moves an object here without moving it on the screen.</summary>
    public void Adopt(UIObject child, int index = int.MaxValue)
    {
        // Place and size on the screen are taken before Insert, while the old parents still count.
        var (place, size) = (child.ToRoot(child.Pivot * child.Size), child.ActualSize);
        Insert(child, index);
        var own = child.Size;
        var above = Vector2.One;
        for (UIComponent? one = this; one is not null and not UIRoot; one = one.Parent) above *= one.Scale;
        // Divides out the child's own size and the scales above it: shown 200 wide, with an own
        // width of 100 under a scale of 2, it gets 1. With a zero among the divisors the scale is
        // left alone.
        if (own.X > 0 && own.Y > 0 && above.X != 0 && above.Y != 0) child.Scale = size / own / above;
        var here = Vector2.Transform(place, Matrix3x2.Invert(ContentMatrix, out var back) ? back : Matrix3x2.Identity);
        // Position means the pivot itself if PivotIsAnchor, otherwise the corner: a pivot point at
        // (300, 200), with pivot (0.5, 0.5) and size (100, 50), gives (250, 175).
        child.Position = here - (child.PivotIsAnchor ? Vector2.Zero : child.Pivot * child.Size);
    }

    internal void ApplyPages(Controller controller)
    {
        foreach (var child in _children.ToArray()) child.ApplyPages(this, controller.Name);
        ApplyPages(this, controller.Name);
    }

    protected override void OnResized(Vector2 before)
    {
        var growth = Size - before;
        // Children get the difference, not the new size: growing from 100 to 130 passes on 30.
        foreach (var child in _children.ToArray()) child.FollowParent(growth);
        ScrollPane?.Refresh();
    }

    protected override void OnDispose()
    {
        _events?.Dispose();
        // Must come before the children go, since Stop jumps to the end and still sets their
        // properties. Labels passed in that jump call their hooks; the ended callbacks are not
        // called.
        foreach (var transition in _transitions) transition.Stop();
        foreach (var child in _children.ToArray()) child.Dispose();
        ScrollPane?.Header?.Dispose();
    }

    protected override bool FadesAsOne => _children.Count > 1;

    protected override void DrawSelf(Painter painter)
    {
        EnsureLayout();
        if (IsClipped) painter.BeginClip(new(0, 0, Width, Height), ClipRadius);
        // The layer gathers what the children draw, so that the mask, drawn last, cuts them alone.
        // Begin and end calls must stay nested in this order.
        if (Mask != null) painter.BeginLayer(new(0, 0, Width, Height));
        var matrix = painter.Matrix;
        if (ScrollPane != null) painter.Matrix = Matrix3x2.CreateTranslation(-ScrollPane.Position) * matrix;
        ScrollPane?.Header?.Draw(painter);
        // Counts by index, since a foreach would throw if a child changed the list while being
        // drawn.
        for (var i = 0; i < _children.Count; i++)
        {
            var child = _children[i];
            if (child != Mask && child != Front && (ScrollPane == null || ScrollPane.Shows(child))) child.Draw(painter);
        }
        Front?.Draw(painter);
        painter.Matrix = matrix;
        if (Mask != null)
        {
            painter.BeginMask(MaskIsInverted);
            Mask.Draw(painter);
            painter.EndMask();
            painter.EndLayer();
        }
        if (IsClipped) painter.EndClip();
    }

    internal override UIObject? Hit(Vector2 point)
    {
        EnsureLayout();
        var covered = Covers(point);
        if (IsClipped && !covered) return null;
        var inside = ScrollPane == null ? point : point + ScrollPane.Position;
        // Gives up where hit and inversion agree: a plain mask that is missed, or an inverted one
        // that is hit. A mask whose matrix has no inverse is not asked.
        if (Mask != null && Into(Mask, inside, out var inMask) && (Mask.Hit(inMask) != null) == MaskIsInverted) return null;
        // Runs against the order of the drawing loop, so of two overlapping children the later one
        // is asked first.
        for (var i = _children.Count - 1; i >= 0; i--)
        {
            var child = _children[i];
            // A wholly transparent child takes no touches, except a Graph, which can thus serve as
            // an unseen touch area.
            if (child == Mask || !child.Visible || !child.Touchable || child.Alpha <= 0 && child is not Graph) continue;
            if (Into(child, inside, out var local) && child.Hit(local) is { } hit) return hit;
        }
        // A scrolling component takes touches on its empty ground even if not opaque. Otherwise
        // null lets the search go on to what lies behind.
        return covered && (IsOpaque || ScrollPane != null) ? this : null;
    }

    static bool Into(UIObject child, Vector2 point, out Vector2 local)
    {
        // Fails for a child scaled to zero, for example; local is then meaningless, so callers
        // must look at the result first.
        var invertible = Matrix3x2.Invert(child.LocalMatrix, out var back);
        local = Vector2.Transform(point, back);
        return invertible;
    }

    /// <summary>All children stand, have their settings and are bound to the fields that want them.</summary>
    protected virtual void OnConstruct() { }

    /// <summary>Fills it from the root element of its file.</summary>
    internal void Construct(ContentNode node, string url)
    {
        Url = url;
        if (node["size"] is { } size) Set("size", size);   // before there are children to follow it
        // Parts come before Read, because settings such as "mask" or "Title.text" look up children
        // and controllers by name.
        foreach (var child in node.Children) AddPart(child);
        Read(node);
        foreach (var controller in _controllers) ApplyPages(controller);
        // With Check set, building ends here: nothing is bound, OnConstruct is not called and no
        // transition starts.
        if (Game.Current.Packages.Check != null) return;
        try
        {
            ChildBinding.Bind(this, this);
            OnConstruct();
        }
        catch (Exception error) { Mistakes.Report($"[Ui] {url}: {error}"); }
        foreach (var transition in _transitions) if (transition.PlaysAlways) transition.Play(times: -1);
    }

    void AddPart(ContentNode node)
    {
        switch (node.Name)
        {
            case "when" or "window": break;
            case "controller":
                // "Up, Down" gives the pages Up and Down; without the attribute there is one page
                // with an empty name.
                _controllers.Add(new(this, node["name"] ?? "", (node["pages"] ?? "").Split(',', StringSplitOptions.TrimEntries)));
                if (node["page"] is { } page) _controllers[^1].Page = page;
                break;
            case "transition": _transitions.Add(new(this, node)); break;
            default:
                if (Game.Current.Packages.Make(node) is { } child) Add(child);
                break;
        }
    }

    protected internal override bool Set(string key, string value)
    {
        switch (key)
        {
            case "clip": IsClipped = ContentValue.Flag(value); break;
            case "radius": ClipRadius = ContentValue.Number(value); break;
            case "opaque": IsOpaque = ContentValue.Flag(value); break;
            case "mask": Mask = Child(value); break;
            case "invertedMask": (Mask, MaskIsInverted) = (Child(value), true); break;
            case "scroll":
                var kind = (ScrollKind)ContentValue.Read(typeof(ScrollKind), value);
                // Repeating the same kind keeps the pane and its state; only another kind is
                // refused.
                if (ScrollPane != null && ScrollPane.Kind != kind) throw new FormatException($"it scrolls {ScrollPane.Kind} already");
                ScrollPane ??= new(this, kind);
                IsClipped = true;
                break;
            case "header": (ScrollPane ?? throw new FormatException("it needs 'scroll' before it")).SetHeader(value); break;
            case "snap": if (ScrollPane != null) ScrollPane.Snap = ContentValue.Pair(value); break;
            case "src": break;
            default:
                if (!key.Contains('.')) return base.Set(key, value);
                // "Title.text" sets a child of a used component; "State.page" its controller.
                var (name, setting) = (key[..key.LastIndexOf('.')], key[(key.LastIndexOf('.') + 1)..]);
                // A controller goes before a child of the same name; without one, "page" is passed
                // on to the child as an ordinary setting.
                if (setting == "page" && Controller(name) is { } controller) { controller.Page = value; return true; }
                return Child(name)?.Set(setting, value) == true;
        }
        return true;
    }
}
