namespace Torvik.Quenbar.Engine.Ui;

/// <summary>A switch with named pages; the children of its component look as the present page says.</summary>
public sealed class Controller(UIComponent owner, string name, string[] pages)
{
    int _index;

    public UIComponent Owner { get; } = owner;

    public string Name { get; } = name;

    public IReadOnlyList<string> Pages { get; } = pages;

    public int Index
    {
        get => _index;
        set
        {
            if (value == _index || value < 0 || value >= Pages.Count) return;
            _index = value;
            Owner.ApplyPages(this);
        }
    }

    /// <summary>An unknown page changes nothing and is a mistake.</summary>
    public string Page
    {
        get => Pages.Count > 0 ? Pages[_index] : "";
        set
        {
            var index = Pages.IndexOf(value);
            if (index < 0) Mistakes.Report($"[Ui] {Owner.PathText}: controller '{Name}' has no page '{value}'");
            else Index = index;
        }
    }

    public bool Has(string page) => Pages.IndexOf(page) >= 0;
}
