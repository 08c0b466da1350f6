namespace Torvik.Quenbar.UI;

/// <summary>
/// The stacking rule: a window of mode Modal hides the modal ones below it, one of mode All everything that allows it.
/// When it closes they come back, or wait on for the next such window above it.
/// </summary>
public sealed partial class UIViewManager
{
    public void OnViewWillShow(IUIView source)
    {
        ForgetHidden(source);   // it may have been opened again while it waited
        if (source.ViewEntry.Mode == UIMode.None) return;
        for (var i = _cachedHidedViews.Count - 1; i >= 0; i--)
        {
            var cached = _cachedHidedViews[i];
            if (source.ViewEntry.Mode == UIMode.Modal && !cached.IsModal) continue;
            source.HidedViews.Add(cached);
            _cachedHidedViews.RemoveAt(i);
        }
        foreach (var view in _views.ToArray())
            if (view.HideOnOtherViewShow(source)) source.HidedViews.Add(view);
    }

    public void OnViewDidShow(IUIView view)
    {
        AdjustWindowAlwaysOnTop();
        AdjustTouchMask();
    }

    public void OnViewWillHide(IUIView source)
    {
        if (source.ViewEntry.Mode == UIMode.None) return;
        if (FindTargetTransferView(source) is { } target) TransferHidedViews(source, target);
        var returning = source.HidedViews.ToArray();
        source.HidedViews.Clear();
        foreach (var view in returning) view.ShowOnOtherViewHide(source);
    }

    /// <summary>A closed window must not come back when the one that hid it closes later.</summary>
    public void OnViewWillClose(IUIView source)
    {
        _views.Remove(source);
        ForgetHidden(source);
        _alwaysOnTop.Remove(source);
    }

    void ForgetHidden(IUIView source)
    {
        _cachedHidedViews.Remove(source);
        foreach (var view in _views) view.HidedViews.Remove(source);
    }

    /// <summary>The next window after it that hides others.</summary>
    IUIView? FindTargetTransferView(IUIView source)
    {
        var index = _views.IndexOf(source);
        return index < 0 ? null : _views.Skip(index + 1).FirstOrDefault(view => view.ViewEntry.Mode != UIMode.None);
    }

    static void TransferHidedViews(IUIView source, IUIView target)
    {
        foreach (var view in source.HidedViews.ToArray())
        {
            if (view == target || (target.ViewEntry.Mode == UIMode.Modal && !view.ViewEntry.Modal)) continue;
            if (!target.HidedViews.Contains(view)) target.HidedViews.Add(view);
            source.HidedViews.Remove(view);
        }
    }

    public void CacheHidedViews(List<IUIView> list)
    {
        _cachedHidedViews.AddRange(list);
        list.Clear();
    }
}
