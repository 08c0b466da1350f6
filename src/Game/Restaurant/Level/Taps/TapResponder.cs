namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>A device that can be tapped. Both answers say whether the tap was used.</summary>
public interface ITapResponder
{
    bool OnSingleTapped();

    bool OnDoubleTapped();
}

/// <summary>Receives the fingers on its object's <see cref="TapArea"/>.</summary>
public abstract class TapResponder : SceneComponent
{
    /// <returns>True when the tap is used up and must not begin a double tap.</returns>
    public virtual bool OnSingleTapped() => false;

    public virtual bool OnDoubleTapped() => false;

    public virtual void OnFingerUp()
    {
    }

    public virtual void OnFingerDown()
    {
    }
}

/// <summary>Lets a container of the work table react as soon as the finger comes down, and shrinks it while it is held.</summary>
public sealed class ContainerTapResponder : TapResponder
{
    const float PressedScale = 0.9f;

    /// <summary>Shrinks in the object's place.</summary>
    public SceneObject? OtherElasticTrans;

    /// <summary>Shrink with it.</summary>
    public List<SceneObject> AdditionalTrans = [];

    /// <summary>Nothing shrinks.</summary>
    public bool BlockElastic;

    Vector3 _normalScale = Vector3.One;
    bool _isPressed;

    SceneObject Elastic => OtherElasticTrans ?? Object;

    static bool IsWorking => LevelManager.Instance?.WorktableIsRunning == true;

    protected override void OnCreate() => _normalScale = Elastic.NormalScale();

    public override void OnFingerDown()
    {
        if (!IsWorking) return;
        _isPressed = true;
        SetScale(_normalScale * PressedScale);
        foreach (var component in Object.Components.ToArray()) if (component is ITapResponder device) device.OnSingleTapped();
    }

    /// <summary>Also when the level has been paused meanwhile.</summary>
    public override void OnFingerUp()
    {
        if (_isPressed) SetScale(_normalScale);
        _isPressed = false;
    }

    public override bool OnDoubleTapped() => IsWorking && Object.Get<ITapResponder>()?.OnDoubleTapped() == true;

    void SetScale(Vector3 scale)
    {
        if (BlockElastic) return;
        Elastic.Scale = scale;
        foreach (var other in AdditionalTrans) other.Scale = scale;
    }
}
