/*
 * Turns a content node into a working component. Construct sets the size, lets AddPart make
 * controllers, transitions and children in authored order, reads the node's own settings, applies
 * the controller pages, and then binds and calls OnConstruct. Set is the entry for single settings
 * and returns false for a dotted key whose target is missing or refuses it.
 */
namespace Torvik.Quenbar.Engine.Ui;

/// <summary>How a component is built from its authored file.</summary>
public partial class UIComponent
{
    /// <summary>All children stand, have their settings and are bound to the fields that want them.</summary>
    protected virtual void OnConstruct() { }

    /// <summary>Fills it from the root element of its file.</summary>
    internal void Construct(ContentNode node, string url)
    {
        Url = url;
        if (node["size"] is { } size) Set("size", size);   // before there are children to follow it
        foreach (var child in node.Children) AddPart(child);
        Read(node);
        // Pages are applied once all children stand, so a controller also reaches those authored
        // after it.
        foreach (var controller in _controllers) ApplyPages(controller);
        if (Game.Current.Packages.Check != null) return;
        try
        {
            ChildBinding.Bind(this, this);
            OnConstruct();
        }
        catch (Exception error) { Mistakes.Report($"[Ui] {url}: {error}"); }
        // Reached even if binding or OnConstruct threw, as the error is only reported; the looping
        // transitions still start.
        foreach (var transition in _transitions) if (transition.PlaysAlways) transition.Play(times: -1);
    }

    void AddPart(ContentNode node)
    {
        switch (node.Name)
        {
            case "when" or "window": break;
            case "controller":
                _controllers.Add(new(this, node["name"] ?? "", (node["pages"] ?? "").Split(',', StringSplitOptions.TrimEntries)));
                if (node["page"] is { } page) _controllers[^1].Page = page;
                break;
            case "transition": _transitions.Add(new(this, node)); break;
            default:
                // Where Make gives null, the node is passed over and the following parts are still
                // added.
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
                if (ScrollPane != null && ScrollPane.Kind != kind) throw new FormatException($"it scrolls {ScrollPane.Kind} already");
                ScrollPane ??= new(this, kind);
                IsClipped = true;
                break;
            // The order of settings matters here: "header" throws until "scroll" has made the
            // pane, while "snap" without a pane has no effect and still counts as known.
            case "header": (ScrollPane ?? throw new FormatException("it needs 'scroll' before it")).SetHeader(value); break;
            case "snap": if (ScrollPane != null) ScrollPane.Snap = ContentValue.Pair(value); break;
            case "src": break;
            default:
                if (!key.Contains('.')) return base.Set(key, value);
                // "Title.text" sets a child of a used component; "State.page" its controller.
                var (name, setting) = (key[..key.LastIndexOf('.')], key[(key.LastIndexOf('.') + 1)..]);
                if (setting == "page" && Controller(name) is { } controller) { controller.Page = value; return true; }
                return Child(name)?.Set(setting, value) == true;
        }
        return true;
    }
}
