namespace Torvik.Quenbar.Restaurant.Entities;

// Small abilities that a restaurant's scene hangs on its events.

/// <summary>Lets a picture appear gently when its object begins.</summary>
public sealed class FadeObject : SceneComponent
{
    public SceneRenderer? Render;

    /// <summary>Seconds.</summary>
    public float DelayTime;

    public float FadeTime;

    protected override void OnStart() => FadeShow();

    public void FadeShow()
    {
        if (Render == null) return;
        var alpha = Render.Alpha;
        Render.Alpha = 0;
        Tween.Value(0f, alpha, FadeTime, value => Render.Alpha = value).SetDelay(DelayTime).SetTarget(Render);
    }
}

/// <summary>Moves its object to another parent and back.</summary>
public sealed class BelongObject : SceneComponent
{
    public SceneObject? InitParent;
    [Authored] SceneObject? _parentTra = null;

    public void SetToSameParent()
    {
        if (_parentTra == null) return;
        Object.SetParent(_parentTra);
        Object.Position = default;
    }

    public void ResetInitParent() => Object.SetParent(InitParent);
}

public sealed class HideObjectInWorking : SceneComponent
{
    public SceneObject? HideGO;

    public void HideGo() => HideGO.TrySetActive(false);

    public void ShowGo() => HideGO.TrySetActive(true);
}

/// <summary>Lets taps reach either one group of areas or the other.</summary>
public sealed class TouchColiderVisableCtr : SceneComponent
{
    public List<TapArea> SourceColliders = [];
    public List<TapArea> TargetColliders = [];
    public ContainerGroup? ContainerGroup;
    public AbstractContainer? AbstractContainer;

    public void HideSourceCollider() => ColliderCtr(false);

    public void HideTargetCollider()
    {
        if (ContainerGroup is { IsEmpty: false } || AbstractContainer is { IsEmpty: false }) return;
        ColliderCtr(true);
    }

    public void ColliderCtr(bool sourceColliderState)
    {
        foreach (var area in SourceColliders) area.IsEnabled = sourceColliderState;
        foreach (var area in TargetColliders) area.IsEnabled = !sourceColliderState;
    }
}
