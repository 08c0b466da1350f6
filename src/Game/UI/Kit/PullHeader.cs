namespace Torvik.Quenbar.UI;

/// <summary>The header of a list that is pulled down to fetch: it says when the pull is far enough, and turns while it waits.</summary>
public class PullHeader : UIComponent
{
    const float CoolingTime = 0.5f;   // it closes after a fetch, which is no pull

    float _designHeight = float.MaxValue;
    double _coolUntil;
    bool _isLoading;

    /// <summary>It is pulled beyond its authored height.</summary>
    public bool IsReadyToRefresh { get; private set; }

    /// <summary>Lets every pull that is far enough fetch; the header stays open until that has ended, also by an error.</summary>
    public static void OnPull(UIComponent list, Func<Task> fetch)
    {
        if (list.ScrollPane is not { Header: PullHeader header } pane)
            throw new InvalidOperationException($"{list.PathText} has no header to pull");
        pane.PullDownReleased += () => header.Start(() => header.Fetch(list, pane, fetch));
    }

    async Task Fetch(UIComponent list, ScrollPane pane, Func<Task> fetch)
    {
        if (!IsReadyToRefresh || _isLoading || Clock.Real.Now < _coolUntil) return;
        ShowLoading();
        pane.LockHeader(pane.HeaderHeight);
        list.Touchable = false;
        try { await fetch(); }
        finally
        {
            if (!IsDisposed)
            {
                list.Touchable = true;
                HideLoading();
                pane.LockHeader(0);
            }
        }
    }

    public void ShowLoading()
    {
        _isLoading = true;
        Controller("Status")!.Page = "Loading";
    }

    public void HideLoading()
    {
        _isLoading = false;
        _coolUntil = Clock.Real.Now + CoolingTime;
        Controller("Status")!.Page = "None";
    }

    protected override void OnConstruct() => _designHeight = Height;

    protected override void OnResized(Vector2 before)
    {
        base.OnResized(before);
        if (_isLoading || Clock.Real.Now < _coolUntil || Controller("Status") is not { } status) return;
        IsReadyToRefresh = Height > _designHeight;
        status.Page = IsReadyToRefresh ? "PromptRelease" : "PromptDropdown";
    }
}
