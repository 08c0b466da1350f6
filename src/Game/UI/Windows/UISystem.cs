namespace Torvik.Quenbar.UI;

/// <summary>Opens every window of the game, by its class or its class name.</summary>
public sealed class UISystem
{
    Task? _initializing;
    int _openingCount;

    public UISystem()
    {
        UIData = UIData.Load();
        UIManager = new(this, Game.Current.Stage);
    }

    public static UISystem Current => PersistentObjectLocator.Get<UISystem>();

    public UIData UIData { get; private set; }

    public UIViewManager UIManager { get; }

    public bool Initialized { get; private set; }

    /// <summary>Asked before a window that needs the network opens; it tells the player when it says no.</summary>
    public Func<bool> RequireNetwork { get; set; } = static () => true;

    /// <summary>A window is on its way and not shown yet.</summary>
    public bool IsOpening => _openingCount > 0;

    /// <summary>A window of this class has been asked for; nothing of it is loaded yet.</summary>
    public event Action<string>? Opening;

    /// <summary>The window service, or null before it is registered.</summary>
    public static UISystem? Find() => PersistentObjectLocator.Find<UISystem>();

    /// <summary>Loads the packages that all screens share, once.</summary>
    public Task Initialize() => _initializing ??= LoadCommonPackages();

    /// <summary>Newer content may bring other windows and packages.</summary>
    public Task ReadAgain()
    {
        UIData = UIData.Load();
        return LoadCommonPackages();
    }

    async Task LoadCommonPackages()
    {
        foreach (var package in UIData.CommonPackages) await UiToolkitUtils.AddPackage(package);
        await TryLoadCommonExtendPackages();
        Initialized = true;
    }

    /// <summary>Also called when extension content has come.</summary>
    public async Task TryLoadCommonExtendPackages()
    {
        foreach (var package in UIData.CommonExtendPackages) await UiToolkitUtils.AddPackage(package);
    }

    public Task<T> Open<T>() where T : UIWindowView => Open<T, object?>(null);

    public async Task<T> Open<T, U>(U data) where T : UIWindowView
    {
        Log.Info("UISystem.Open 1 ---> " + typeof(T).Name);
        return (T)await OpenView(typeof(T).Name, data);
    }

    public Task<IUIView> Open<U>(string viewName, U data)
    {
        Log.Info("UISystem.Open 2 ---> " + viewName);
        return OpenView(viewName, data);
    }

    async Task<IUIView> OpenView<U>(string viewName, U data)
    {
        Opening?.Invoke(viewName);
        IUIView view;
        using (UITouchController.Block())
        {
            OnWindowOpenStarted();
            try
            {
                view = await GetOrCreate(viewName, data);
                if (view is UIWindowView { IsClose: true }) return view;   // it had nothing to show
                view.Show();
            }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                Log.Error($"[UISystem] {viewName} cannot be opened: {error.Message}");
                throw;
            }
            finally { OnWindowOpenEnded(); }
        }
        UISystemEventDefine.OpenWindow.SendEventMessage(viewName);
        return view;
    }

    public Task<T> GetOrCreate<T>() where T : UIWindowView => GetOrCreate<T, object?>(null);

    public async Task<T> GetOrCreate<T, U>(U data) where T : UIWindowView => (T)await GetOrCreate(typeof(T).Name, data);

    public async Task<IUIView> GetOrCreate<U>(string viewName, U data)
    {
        await Initialize();
        var entry = UIData.QueryByName(viewName)
            ?? throw new InvalidOperationException($"No interface file has a window element for {viewName}");
        foreach (var package in entry.DependPackages) await LoadComponentPackage(package);
        await LoadComponentPackage(entry.Package);
        return await UIManager.GetOrCreateView(entry, data);
    }

    /// <summary>Shows a window that a touch beside it takes away again.</summary>
    public async Task<T> PopUpWindow<T>() where T : UIWindowView
    {
        OnWindowOpenStarted();
        try
        {
            var window = await GetOrCreate<T>();
            window.PopUp();
            return window;
        }
        finally { OnWindowOpenEnded(); }
    }

    public Task LoadComponentPackage(UIPackageEntry? entry) => entry == null ? Task.CompletedTask : UiToolkitUtils.AddPackage(entry);

    public IUIView? FindUIView(string controllerName) => UIManager.FindExistingView(UIData.QueryByName(controllerName));

    public bool IsShowingWindow(string controllerName) => FindUIView(controllerName)?.IsShowing == true;

    public UIWindowView? GetTopWindow() => UIManager.GetTopWindow() as UIWindowView;

    public static bool HasModalLayer() => Game.Current.Stage.ModalLayer.Parent != null;

    /// <summary>Takes windows off the stage; none is closed.</summary>
    public static void HideAllWindows() => Hide(static _ => true);

    public static void HideAllExceptModals() => Hide(static window => !window.Modal);

    static void Hide(Func<StageWindow, bool> which)
    {
        foreach (var window in Game.Current.Stage.Children.OfType<StageWindow>().Where(which).ToArray()) window.Hide();
    }

    public void DestroyAllWindows() => UIManager.DestroyAllViews();

    public void EnableTouch() => UIManager.EnableTouch();

    public void DisableTouch() => UIManager.DisableTouch();

    public void OnWindowOpenStarted() => _openingCount++;

    public void OnWindowOpenEnded() => _openingCount--;

    /// <summary>How dark the layer under modal windows is; whoever changes it restores it when it hides.</summary>
    public static void ChangeModalLayerAlpha(float alpha) => Game.Current.Stage.ModalLayer.Color = Color.Black.WithAlpha(alpha);

    public static void RestoreModalLayerAlpha() => Game.Current.Stage.ModalLayer.Color = UIRoot.ModalColor;

    /// <summary>The design height in parts of the stage's present one.</summary>
    public float GetScaling() => UIData.DesignResolutionHeight / Game.Current.Stage.Height;
}
