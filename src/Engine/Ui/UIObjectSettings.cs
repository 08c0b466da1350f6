namespace Torvik.Quenbar.Engine.Ui;

/// <summary>What authored files can set, and how it changes with the pages of controllers.</summary>
public abstract partial class UIObject
{
    readonly List<Look> _looks = [];
    Dictionary<string, string>? _authored;

    sealed record Look((string Controller, string[] Pages)[] Pages, KeyValuePair<string, string>[] Settings);

    internal void Read(ContentNode node)
    {
        _authored = new(node.Settings);
        foreach (var (key, value) in node.Settings) TrySet(key, value);
        foreach (var child in node.Children)
        {
            if (child.Name != "when") continue;
            (string, string[])[] pages = [.. (child["page"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(part => (part.Split(':')[0], part[(part.IndexOf(':') + 1)..].Split(',')))];
            _looks.Add(new(pages, [.. child.Settings.Where(setting => setting.Key != "page")]));
        }
    }

    void TrySet(string key, string value)
    {
        try
        {
            if (!Set(key, value)) Log.Once(LogLevel.Error, $"[Ui] {PathText}: {GetType().Name} has no '{key}'");
        }
        catch (FormatException error) { Log.Once(LogLevel.Error, $"[Ui] {PathText}: {key}: {error.Message}"); }
    }

    /// <summary>Sets one authored value; false when there is no such setting.</summary>
    protected internal virtual bool Set(string key, string value)
    {
        switch (key)
        {
            case "name": Name = value; break;
            case "at": Position = ContentValue.Pair(value) + _pinMove; break;
            case "size": Size = ContentValue.Pair(value) + _pinGrowth; break;
            case "scale": Scale = ContentValue.Pair(value); break;
            case "turn": Rotation = ContentValue.Number(value); break;
            case "alpha": Alpha = ContentValue.Number(value); break;
            case "pivot": Pivot = ContentValue.Pair(value); break;
            case "anchor": (Pivot, PivotIsAnchor) = (ContentValue.Pair(value), true); break;
            case "visible": Visible = value == "true"; break;
            case "touchable": Touchable = value == "true"; break;
            case "grey": Grey = value == "true"; break;
            case "data": CustomData = value; break;
            case "pin": Pin = ReadPin(value); break;
            case "class": break;
            default: return false;
        }
        return true;
    }

    public static Pin ReadPin(string text)
    {
        var pin = Pin.None;
        foreach (var word in text.Split(' ', ',')) pin |= (Pin)ContentValue.Read(typeof(Pin), word);
        return pin;
    }

    /// <summary>Takes the look of the present pages: what no page changes goes back to its authored value.</summary>
    internal void ApplyPages(UIComponent owner, string controller)
    {
        if (!_looks.Exists(look => look.Pages.Any(page => page.Controller == controller))) return;
        foreach (var key in _looks.SelectMany(look => look.Settings).Select(setting => setting.Key).Distinct())
        {
            var value = _authored!.GetValueOrDefault(key) ?? Usual(key);
            foreach (var look in _looks)
            {
                if (!look.Pages.All(page => owner.Controller(page.Controller) is { } one && page.Pages.Contains(one.Page))) continue;
                foreach (var setting in look.Settings) if (setting.Key == key) value = setting.Value;
            }
            if (value != null) TrySet(key, value);
        }
    }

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
