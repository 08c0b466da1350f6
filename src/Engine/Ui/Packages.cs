namespace Torvik.Quenbar.Engine.Ui;

/// <summary>
/// The authored parts of the interface. A folder below `Interface` is a package, and `ui://Package/Part` leads to whatever lies
/// in it: a component or a picture.
/// </summary>
public sealed class Packages
{
    const string Scheme = "ui://";
    const int DeepestUse = 24;

    readonly Dictionary<string, string> _addresses = new(StringComparer.Ordinal);
    readonly Dictionary<string, Type> _classes = [];
    readonly Stack<string> _reading = new();   // components inside each other, the innermost first

    public Packages()
    {
        foreach (var entry in Game.Current.Content.Entries)
        {
            var isPart = entry.Kind is ContentKind.Node or ContentKind.Picture;
            if (!isPart || !entry.Address.StartsWith("Interface/", StringComparison.Ordinal)) continue;
            var slash = entry.Address.LastIndexOf('/');
            var folder = entry.Address.LastIndexOf('/', slash - 1);
            _addresses.TryAdd(Scheme + entry.Address[(folder + 1)..], entry.Address);
        }
    }

    /// <summary>The content address behind an interface address, or null.</summary>
    public string? Address(string url) =>
        url.StartsWith(Scheme, StringComparison.Ordinal)
            ? _addresses.GetValueOrDefault(url)
            : Game.Current.Content.Exists(url) ? url : null;

    public bool Exists(string url) => Address(url) != null;

    public Picture? Picture(string url)
    {
        if (Address(url) is { } address)
            return Game.Current.Content.Find(address)?.Kind == ContentKind.Picture ? Game.Current.Content.Picture(address) : null;
        Mistakes.Report($"[Ui] There is no picture '{url}'");
        return null;
    }

    /// <summary>Components of this address are made as this class from now on.</summary>
    public void Bind(string url, Type type) => _classes[url] = type;

    public UIComponent? Create(string package, string component) => Create($"{Scheme}{package}/{component}");

    /// <summary>Makes a component; null when there is none of that address.</summary>
    public UIComponent? Create(string url, Type? type = null)
    {
        if (Address(url) is not { } address || Game.Current.Content.Node(address) is not { } node)
        {
            Mistakes.Report($"[Ui] There is no component '{url}'");
            return null;
        }
        if (_reading.Count >= DeepestUse) { Log.Error($"[Ui] '{url}' contains itself"); return null; }
        _reading.Push(address);
        try
        {
            type ??= _classes.GetValueOrDefault(url) ?? Class(node) ?? Basic(node.Name) ?? typeof(UIComponent);
            if (Activator.CreateInstance(type) is not UIComponent made)
                throw new InvalidOperationException($"{type.Name} is no component, but '{url}' is one");
            made.Name = ContentPath.NameOf(url);
            made.Construct(node, url);
            return made;
        }
        finally { _reading.Pop(); }
    }

    Type? Class(ContentNode node)
    {
        if (node["class"] is not { } name) return null;
        var type = Game.Current.Types.Find<UIObject>(name);
        if (type == null) Fault(node, $"there is no interface class '{name}'");
        return type;
    }

    /// <summary>Names a slip in the file that is being read.</summary>
    internal void Fault(ContentNode node, string what) => Game.Current.Content.Fault(File, node, what);

    internal string File => _reading.TryPeek(out var file) ? file : "a component";

    /// <summary>Set during the content check: components are built only to find faults, and OnConstruct is skipped.</summary>
    internal ComponentCheck? Check { get; set; }

    /// <summary>Makes one element of an authored component.</summary>
    internal UIObject? Make(ContentNode node)
    {
        if (node["src"] is { } url && node.Name is "component" or "button" or "progress" or "list" or "input"
            && node["src"] is { } used && Create(used, Class(node)) is { } part)
        {
            part.Read(node);
            return part;
        }
        if ((Class(node) ?? Basic(node.Name)) is not { } type)
        {
            Fault(node, $"there is no element '{node.Name}'");
            return null;
        }
        var made = (UIObject)Activator.CreateInstance(type)!;
        if (made is UIComponent component) component.Construct(node, "");
        else made.Read(node);
        return made;
    }

    /// <summary>Element names and the classes behind them.</summary>
    public static Type? Basic(string element) => element switch
    {
        "component" => typeof(UIComponent),
        "button" => typeof(Button),
        "text" => typeof(Text),
        "rich" => typeof(RichText),
        "image" => typeof(Image),
        "loader" => typeof(Loader),
        "graph" => typeof(Graph),
        "progress" => typeof(ProgressBar),
        "list" => typeof(List),
        "input" => typeof(TextInput),
        "virtualList" => typeof(VirtualList),
        _ => null,
    };
}
