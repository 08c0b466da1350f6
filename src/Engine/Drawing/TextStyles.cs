/*
 * Turns the style nodes of the content into TextStyle records and hands them out by name. The
 * first Find in a game reads the whole table and keeps it in Game.Current, where later calls find
 * it again. An unknown name is reported and answered with the plain style.
 */
namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>The named looks of texts that the interface kit holds.</summary>
public static class TextStyles
{
    public const string Address = "Interface/Common/Kit/Styles";

    static readonly TextStyle Plain = new();

    sealed class Table
    {
        public Dictionary<string, TextStyle> Styles { get; } = [];
    }

    public static TextStyle Find(string name)
    {
        var table = Game.Current.Find<Table>() ?? Read();
        if (table.Styles.TryGetValue(name, out var style)) return style;
        Mistakes.Report($"[Content] There is no text style '{name}'");
        return Plain;
    }

    static Table Read()
    {
        var table = new Table();
        foreach (var node in Game.Current.Content.Node(Address)?.Children ?? [])
        {
            if (node["name"] is not { } name) continue;
            // "like" reaches only styles read before this node; any other name leaves Plain as the
            // base. The settings are laid over it one by one, so a faulty value is reported and
            // costs only itself.
            var style = node["like"] is { } like && table.Styles.TryGetValue(like, out var other) ? other : Plain;
            foreach (var (key, value) in node.Settings)
            {
                try { style = Set(style, key, value); }
                catch (FormatException error) { Game.Current.Content.Fault(Address, node, $"{key}: {error.Message}"); }
            }
            // A later node of the same name replaces this one.
            table.Styles[name] = style;
        }
        Game.Current.Set(table);
        return table;
    }

    internal static TextStyle Set(TextStyle style, string key, string value) => key switch
    {
        "size" => style with { Size = ContentValue.Number(value) },
        "color" => style with { Color = Color.Parse(value) },
        "bottom" => style with { Bottom = Color.Parse(value) },
        "outline" => style with { Outline = ContentValue.Number(value) },
        "outlineColor" => style with { OutlineColor = Color.Parse(value) },
        "drop" => style with { Drop = ContentValue.Number(value) },
        "leading" => style with { Leading = ContentValue.Number(value) },
        "name" or "like" => style,
        _ => throw new FormatException("a text style has no such setting"),
    };
}
