namespace Torvik.Quenbar.UI;

/// <summary>
/// Knows every live window, and which of them waits hidden for which other one to close. A window of mode Modal hides the
/// modal ones below it, one of mode All everything that allows it. When it closes they come back, or wait on for the next
/// such window above it.
/// </summary>
public sealed class UIViewManager(UISystem system, UIRoot container)
{
    readonly List<IUIView> _views = [];
    readonly List<IUIView> _cachedHidedViews = [];
    readonly List<IUIView> _alwaysOnTop = [];
    readonly Dictionary<string, Task<IUIView>> _creating = [];
    Graph? _touchMask;
    int _generation;

    public UIRoot Container { get; } = container;

    public UISystem UISystem { get; } = system;

    /// <summary>Lies above all other windows, whenever they come. When it closes, the one before it takes its place again.</summary>
    public IUIView? WindowAlwaysOnTop => _alwaysOnTop.LastOrDefault();

    public void KeepOnTop(IUIView view, bool keep)
    {
        _alwaysOnTop.Remove(view);
        if (!keep) return;
        _alwaysOnTop.Add(view);
        AdjustWindowAlwaysOnTop();
    }

    /// <summary>All live windows in the order of their creation.</summary>
    public IReadOnlyList<IUIView> Views => _views;

    /// <summary>The live window of a class that exists once, else a new one. Two calls at the same time share one window.</summary>
    public async Task<IUIView> GetOrCreateView<T>(UIViewEntry entry, T data)
    {
        if (!entry.Singleton) return await CreateViewInstance(entry, data);
        if (FindExistingView(entry) is { } live) return live;
        if (_creating.TryGetValue(entry.ViewClass, out var creating)) return await creating;
        var created = CreateViewInstance(entry, data);
        _creating[entry.ViewClass] = created;
        try { return await created; }
        finally { _creating.Remove(entry.ViewClass); }
    }

    public async Task<IUIView> Open<T>(UIViewEntry entry, T data)
    {
        var view = await GetOrCreateView(entry, data);
        view.Show();
        return view;
    }

    async Task<IUIView> CreateViewInstance<T>(UIViewEntry entry, T data)
    {
        var generation = _generation;
        var view = (IUIView)Activator.CreateInstance(GetViewClassType(entry.ViewClass))!;
        try
        {
            view.BindExtensions();
            await view.PreLoad();
            (view.ViewEntry, view.Container, view.UISystem) = (entry, Container, UISystem);
            view.Content = CreateComponent(entry);
            view.View.Name = entry.ViewClass;
            if (view is StageWindow window) window.Modal = entry.Modal;
            ChildBinding.Bind(view, view.Content);
            await view.Initialize(data);
            if (generation != _generation && view is not ILoadingView)
                throw new OperationCanceledException($"The scene of {entry.ViewClass} has ended");
        }
        catch
        {
            view.Dispose();
            throw;
        }
        if (!view.View.IsDisposed) _views.Add(view);
        return view;
    }

    static Type GetViewClassType(string controllerClass) =>
        Game.Current.Get<ContentTypes>().Find<IUIView>(controllerClass)
            ?? throw new InvalidOperationException($"There is no window class '{controllerClass}'");

    UIComponent? CreateComponent(UIViewEntry entry)
    {
        if (entry.Package == null) return null;
        var content = Game.Current.Packages.Create(entry.Package.Name, entry.ComponentName)
            ?? throw new InvalidOperationException($"The content of {entry.ViewClass} cannot be read");
        if (entry.FullScreen) content.Size = Container.Size;
        return content;
    }

    /// <summary>The oldest live window of the entry's class.</summary>
    public IUIView? FindExistingView(UIViewEntry? entry) =>
        entry == null ? null : _views.Find(view => view.GetType().Name == entry.ViewClass);

    public void AdjustWindowAlwaysOnTop()
    {
        if (WindowAlwaysOnTop is not { IsShowing: true } top || GetTopWindow() == top) return;
        Container.BringToFront(top.View);
        StageWindow.Dim();
    }

    public StageWindow? GetTopWindow()
    {
        for (var i = Container.Count - 1; i >= 0; i--) if (Container[i] is StageWindow window) return window;
        return null;
    }

    public static void BringToFront(IUIView view) => (view as UIWindowView)?.BringToFront();

    /// <summary>Ends all windows but those of the loading screens, without a word: their scene is going.</summary>
    public void DestroyAllViews()
    {
        _generation++;
        _cachedHidedViews.Clear();
        foreach (var view in _views.ToArray())
        {
            if (view is ILoadingView) continue;
            _views.Remove(view);
            UnloadPackageAssets(view);
            view.Dispose();
        }
        _alwaysOnTop.RemoveAll(static view => view.View.IsDisposed);
        ClearStage();
        UISystem.RestoreModalLayerAlpha();   // a disposed window never hides, so it cannot do that itself
        StageWindow.Dim();
    }

    /// <summary>Messages and flying things that stand beside the windows.</summary>
    void ClearStage()
    {
        foreach (var loose in Container.Children.Where(child => child is not StageWindow && !IsLayer(child)).ToArray())
        {
            Container.HidePopup(loose);
            loose.Dispose();
        }
    }

    /// <summary>Lets go what only this window's packages hold; the next opening loads it again.</summary>
    public static void UnloadPackageAssets(IUIView view)
    {
        if (view.ViewEntry.Package is { } own) UiToolkitUtils.UnloadAssets(own.Name);
        foreach (var package in view.ViewEntry.DependPackages) UiToolkitUtils.UnloadAssets(package.Name);
    }

    /// <summary>Swallows every touch while it lies on the stage.</summary>
    public Graph TouchMask => _touchMask ??= CreateTouchMask();

    Graph CreateTouchMask()
    {
        var mask = new Graph { Name = "TouchMaskLayer", Pin = Pin.Fill };
        mask.DrawRectangle(Container.Width, Container.Height, 0, default, Color.Transparent);
        return mask;
    }

    public void DisableTouch()
    {
        TouchMask.Size = Container.Size;
        Container.Add(TouchMask);
    }

    public void EnableTouch() => _touchMask?.RemoveFromParent();

    public void AdjustTouchMask()
    {
        if (_touchMask is { Parent: not null }) Container.BringToFront(_touchMask);
    }

    public static void OnViewDidClose(IUIView view) => UISystemEventDefine.ViewDidClose.SendEventMessage((UIWindowView)view);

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
        var above = Container.Children.SkipWhile(child => child != source.View).Skip(1).Where(child => !IsLayer(child)).ToArray();
        foreach (var view in returning) view.ShowOnOtherViewHide(source);
        if (returning.Length > 0 && above.Length > 0) KeepAbove(above);
    }

    /// <summary>The dark and the touch mask have places of their own among the windows.</summary>
    bool IsLayer(UIObject child) => child == Container.ModalLayer || child == _touchMask;

    /// <summary>Windows, messages and flying rewards over a window stay on top when those come back that it had hidden.</summary>
    void KeepAbove(UIObject[] things)
    {
        foreach (var thing in things) Container.BringToFront(thing);
        StageWindow.Dim();
        AdjustWindowAlwaysOnTop();
        AdjustTouchMask();
    }

    /// <summary>A closed window must not come back when the one that hid it closes later.</summary>
    public void OnViewWillClose(IUIView source)
    {
        _views.Remove(source);
        ForgetHidden(source);
        _alwaysOnTop.Remove(source);
        AdjustWindowAlwaysOnTop();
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
