namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>
/// One ability of a scene object. Its fields are set from the template before it is created; everything it listens to,
/// waits for or moves ends with it.
/// </summary>
public abstract class SceneComponent : IOwner
{
    EventGroup? _events;
    bool _isEnabled = true;
    bool _started;

    public SceneObject Object { get; internal set; } = null!;

    public string Name => Object.Name;

    public bool IsAlive { get; private set; } = true;

    /// <summary>Its own switch. It acts only while its object is active too.</summary>
    public bool IsEnabled
    {
        get => _isEnabled;
        set { _isEnabled = value; Refresh(); }
    }

    /// <summary>Created, enabled and on an active object.</summary>
    public bool IsActing { get; private set; }

    internal bool IsCreated { get; private set; }

    /// <summary>Its fields are set and its whole template stands.</summary>
    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    /// <summary>Once, before its first update.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnUpdate() { }

    /// <summary>After all components have had their update, as figures that follow them do.</summary>
    protected virtual void OnLateUpdate() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    protected void Listen<T>(Action<T> handler) where T : IEventMessage => (_events ??= new()).Listen(handler);

    /// <summary>Ends every listening of this component.</summary>
    protected void StopListening() => _events?.RemoveAllListener();

    /// <summary>Starts work that nobody awaits; its error is logged under the component's name.</summary>
    protected void Start(Func<Task> work) => Work.Start(work, GetType().Name);

    internal void Create()
    {
        if (IsCreated || !IsAlive) return;
        IsCreated = true;
        Guard(OnCreate);
        Refresh();
    }

    internal void Refresh()
    {
        var acts = IsCreated && IsAlive && _isEnabled && Object.IsActiveInTree;
        if (acts == IsActing) return;
        IsActing = acts;
        Guard(acts ? OnEnable : OnDisable);
    }

    internal void Update()
    {
        if (!IsActing) return;
        try
        {
            if (!_started)
            {
                _started = true;
                OnStart();
                if (!IsActing) return;
            }
            OnUpdate();
        }
        catch (Exception error) { Report(error); }
    }

    internal void LateUpdate()
    {
        if (!IsActing) return;
        try { OnLateUpdate(); }
        catch (Exception error) { Report(error); }
    }

    internal void Destroy()
    {
        if (!IsAlive) return;
        _isEnabled = false;
        Refresh();
        IsAlive = false;
        _events?.Dispose();
        if (IsCreated) Guard(OnDestroy);
    }

    void Guard(Action hook)
    {
        try { hook(); }
        catch (Exception error) { Report(error); }
    }

    void Report(Exception error) => Mistakes.Report($"[{GetType().Name}] on '{Object.Path}': {error}");
}
