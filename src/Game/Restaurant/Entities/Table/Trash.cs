using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The bin. Its lid opens for a moment whenever something is thrown away, also while the level is paused.</summary>
public sealed class Trash : SceneComponent
{
    public SceneObject OpenObj = null!;
    public SceneObject CloseObj = null!;

    /// <summary>Seconds.</summary>
    [Authored] float _openingTime = 0.5f;

    Tween? _closing;

    protected override void OnCreate()
    {
        Listen<LevelEventDefine.ThrowProduct>(_ => ThrowProductAnimation());
        SetOpenState(false);
    }

    public void SetOpenState(bool isOpen) => (OpenObj.IsActive, CloseObj.IsActive) = (isOpen, !isOpen);

    void ThrowProductAnimation()
    {
        _closing?.Kill();
        SetOpenState(true);
        _closing = Tween.Wait(_openingTime, () => SetOpenState(false)).SetTarget(this);
    }
}
