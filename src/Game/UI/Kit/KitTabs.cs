namespace Torvik.Quenbar.UI;

/// <summary>A row of tabs on the upper edge of a panel, of which one is chosen. They are its children "Tab0", "Tab1" and so on.</summary>
public sealed class KitTabs : UIComponent
{
    const float Overlap = 6;   // neighbours share their outline

    readonly List<KitTab> _tabs = [];

    /// <summary>The player has chosen another tab; setting <see cref="SelectedIndex"/> does not raise it.</summary>
    public event Action<int>? Changed;

    public int SelectedIndex
    {
        get => _tabs.FindIndex(tab => tab.Selected);
        set
        {
            var chosen = _tabs[value];
            foreach (var tab in _tabs) tab.Selected = tab == chosen;
            BringToFront(chosen);
        }
    }

    /// <summary>Makes a tab for each title and chooses the first.</summary>
    public void SetTitles(params IEnumerable<string> titles)
    {
        RemoveAll(dispose: true);
        _tabs.Clear();
        foreach (var (index, title) in titles.Index())
        {
            var tab = Add((KitTab)Game.Current.Packages.Create("ui://Kit/Tab")!);
            tab.Name = $"Tab{index}";
            tab.Title = title;
            tab.Click.Add(() => Choose(index));
            _tabs.Add(tab);
        }
        Arrange();
        SelectedIndex = 0;
    }

    void Choose(int index)
    {
        if (index == SelectedIndex) return;
        SelectedIndex = index;
        Changed?.Invoke(index);
    }

    protected override void OnResized(Vector2 before) => Arrange();

    void Arrange()
    {
        foreach (var (index, tab) in _tabs.Index())
        {
            tab.Width = (Width - Overlap) / _tabs.Count + Overlap;
            tab.X = index * (tab.Width - Overlap);
        }
    }

    protected override bool Set(string key, string value)
    {
        if (key != "titles") return base.Set(key, value);
        SetTitles(value.Split(',', StringSplitOptions.TrimEntries).Select(Game.Current.Localise));
        return true;
    }
}

/// <summary>One tab. It stands on its panel, so it does not shrink under the finger.</summary>
public sealed class KitTab : Button
{
    protected override bool HasPressedLook => true;

    protected override void OnSelectedChanged() => Controller("Status")!.Page = Selected ? "Selected" : "Unselected";
}
