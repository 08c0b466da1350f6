namespace Torvik.Quenbar.Engine.Ui;

/// <summary>One element of an authored file and what was made of it.</summary>
public sealed record CheckedPart(UIObject Made, ContentNode Node, string File);

/// <summary>
/// Makes authored components as the game does, for their slips only, which the content store then names: also those that
/// would show themselves on another page of a controller or when a transition plays.
/// </summary>
public sealed class ComponentCheck
{
    readonly List<CheckedPart> _parts = [];

    /// <summary>All parts of a component, also those of the components in it.</summary>
    public static IReadOnlyList<CheckedPart> Run(string url)
    {
        var (check, packages) = (new ComponentCheck(), Game.Current.Packages);
        packages.Check = check;
        try { packages.Create(url); }
        finally { packages.Check = null; }
        foreach (var part in check._parts) Check(part);
        return check._parts;
    }

    internal void Add(UIObject made, ContentNode node, string file) => _parts.Add(new(made, node, file));

    static void Check(CheckedPart part)
    {
        foreach (var child in part.Node.Children)
        {
            if (child.Name == "when") CheckPages(part, child);
            else if (child.Name == "transition" && part.Made is UIComponent component) CheckTargets(part, component, child);
        }
    }

    static void CheckPages(CheckedPart part, ContentNode when)
    {
        foreach (var (name, pages) in UIObject.ReadPages(when))
        {
            var controller = part.Made.Parent?.Controller(name) ?? (part.Made as UIComponent)?.Controller(name);
            if (controller == null) Fault(part, when, $"there is no controller '{name}'");
            else
                foreach (var page in pages.Where(page => !controller.Has(page)))
                    Fault(part, when, $"controller '{name}' has no page '{page}'");
        }
        foreach (var (key, value) in when.Settings.Where(setting => setting.Key != "page"))
        {
            try
            {
                if (!part.Made.Set(key, value)) Fault(part, when, $"{part.Made.GetType().Name} has no '{key}'");
            }
            catch (FormatException error) { Fault(part, when, $"{key}: {error.Message}"); }
        }
    }

    static void CheckTargets(CheckedPart part, UIComponent component, ContentNode transition)
    {
        foreach (var line in transition.Children)
            if (line["of"] is { Length: > 0 } target && component.Child(target) == null)
                Fault(part, line, $"there is no '{target}' to move");
    }

    static void Fault(CheckedPart part, ContentNode node, string what) => Game.Current.Content.Fault(part.File, node, what);
}
