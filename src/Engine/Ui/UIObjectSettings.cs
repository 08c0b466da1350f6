/*
 * Applies authored key and value pairs to an object and applies them again when a controller
 * changes page. Read sends each setting through TrySet to the virtual Set, remembering its text,
 * and collects the "when" children as looks. ApplyPages later works out each affected key from
 * that memory and the matching looks, so Read has to come first. A key that Set refuses or a value
 * that throws a FormatException is reported against its node, and the remaining settings still
 * apply.
 */
namespace Torvik.Quenbar.Engine.Ui;

/// <summary>What authored files can set, and how it changes with the pages of controllers.</summary>
public abstract partial class UIObject
{
    readonly List<Look> _looks = [];
    readonly Dictionary<string, string> _authored = [];

    /// <summary>What an authored "when" changes on some pages, such as "State:Open,Busy Size:Wide".</summary>
    sealed record Look(ContentNode Node, (string Controller, string[] Pages)[] Pages, KeyValuePair<string, string>[] Settings);

    internal void Read(ContentNode node)
    {
        foreach (var (key, value) in node.Settings) TrySet(key, _authored[key] = value, node);
        foreach (var child in node.Children)
        {
            if (child.Name != "when") continue;
            _looks.Add(new(child, [.. ReadPages(child)], [.. child.Settings.Where(setting => setting.Key != "page")]));
        }
        Game.Current.Packages.Check?.Add(this, node, Game.Current.Packages.File);
    }

    /// <summary>
    /// Pairs are split at spaces and pages at commas, so "State:Open,Busy Size:Wide" gives State
    /// with Open and Busy, then Size with Wide. Without a colon IndexOf gives -1, and the whole
    /// part serves as both controller and page.
    /// </summary>
    internal static IEnumerable<(string Controller, string[] Pages)> ReadPages(ContentNode when) =>
        (when["page"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(part => (part.Split(':')[0], part[(part.IndexOf(':') + 1)..].Split(',')));

    void TrySet(string key, string value, ContentNode node)
    {
        try
        {
            if (!Set(key, value)) Game.Current.Packages.Fault(node, $"{GetType().Name} has no '{key}'");
        }
        catch (FormatException error) { Game.Current.Packages.Fault(node, $"{key}: {error.Message}"); }
    }

    /// <summary>Sets one authored value; false when there is no such setting.</summary>
    protected internal virtual bool Set(string key, string value)
    {
        switch (key)
        {
            case "name": Name = value; break;
            // Authored places don't include what the pin has added since. With "10,20" and a pin
            // move of (100, 0) this gives (110, 20); without the sum, a page change would undo the
            // pinning.
            case "at": Position = ContentValue.Pair(value) + _pinMove; break;
            case "size": Size = ContentValue.Pair(value) + _pinGrowth; break;
            case "scale": Scale = ContentValue.Pair(value); break;
            case "turn": Rotation = ContentValue.Number(value); break;
            case "alpha": Alpha = ContentValue.Number(value); break;
            case "pivot": Pivot = ContentValue.Pair(value); break;
            case "anchor": (Pivot, PivotIsAnchor) = (ContentValue.Pair(value), true); break;
            case "visible": Visible = ContentValue.Flag(value); break;
            case "touchable": Touchable = ContentValue.Flag(value); break;
            case "grey": Grey = ContentValue.Flag(value); break;
            case "data": CustomData = value; break;
            case "pin": Pin = ReadPin(value); break;
            // Accepted without effect here, so that TrySet doesn't report it as unknown.
            case "class": break;
            default: return false;
        }
        return true;
    }

    public static Pin ReadPin(string text)
    {
        var pin = Pin.None;
        // The words are flags joined by or: "Bottom Right" gives 2 | 16 = 18.
        foreach (var word in text.Split(' ', ',')) pin |= (Pin)ContentValue.Read(typeof(Pin), word);
        return pin;
    }

    /// <summary>Takes the look of the present pages: what no page changes goes back to its authored value.</summary>
    internal void ApplyPages(UIComponent owner, string controller)
    {
        if (!_looks.Exists(look => look.Pages.Any(page => page.Controller == controller))) return;
        // Keys come from all looks, not just those naming this controller, since a look may depend
        // on several.
        foreach (var key in _looks.SelectMany(look => look.Settings).Select(setting => setting.Key).Distinct())
        {
            var value = _authored.GetValueOrDefault(key) ?? Usual(key);
            foreach (var look in _looks)
            {
                // Every controller named must exist and be on one of its listed pages. Where
                // several looks match, the last one read wins.
                if (!look.Pages.All(page => owner.Controller(page.Controller) is { } one && page.Pages.Contains(one.Page))) continue;
                foreach (var setting in look.Settings) if (setting.Key == key) value = setting.Value;
            }
            if (value != null) TrySet(key, value, _looks[0].Node);
        }
    }

    /// <summary>
    /// The fallback for a key that a look changes but the node itself never set; null leaves the
    /// property as it stands.
    /// </summary>
    protected virtual string? Usual(string key) => key switch
    {
        "visible" or "touchable" => "true",
        "grey" => "false",
        "alpha" or "scale" => "1",
        "turn" => "0",
        "at" or "pivot" => "0,0",
        "color" => "#ffffff",
        _ => null,
    };
}
