/*
 * Reacts to each ThrowProduct message by opening the lid, restarting its closing timer and sending
 * a copy of the product's picture into the bin. The lid is a pair of objects, and SetOpenState
 * shows one and hides the other. A single tap only brings up a hint.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The bin. Its lid opens for a moment whenever something is thrown away, also while the level is paused.</summary>
public sealed class Trash : SceneComponent, ITapResponder
{
    const float FlightTime = 0.32f;
    const float FlightHeight = 2.4f;
    const float Turn = 260;

    public SceneObject OpenObj = null!;
    public SceneObject CloseObj = null!;

    /// <summary>Seconds.</summary>
    [Authored] float _openingTime = 0.5f;

    Tween? _closing;

    protected override void OnCreate()
    {
        Listen<LevelEventDefine.ThrowProduct>(message =>
        {
            ThrowProductAnimation();
            if (message.Container.ProductHolder is { } product) Catch(FoodPicture.Copy(product, Object));
        });
        SetOpenState(false);
    }

    public bool OnSingleTapped()
    {
        ThrowHint.Show(Object);
        return true;
    }

    public bool OnDoubleTapped() => false;

    public void SetOpenState(bool isOpen) => (OpenObj.IsActive, CloseObj.IsActive) = (isOpen, !isOpen);

    void ThrowProductAnimation()
    {
        // A throw while the lid is open cancels the pending close; otherwise the earlier timer
        // would shut the lid too soon.
        _closing?.Kill();
        SetOpenState(true);
        _closing = Tween.Wait(_openingTime, () => SetOpenState(false)).SetTarget(this);
    }

    /// <summary>Food tumbles into the bin, smaller and smaller.</summary>
    void Catch(SceneObject food)
    {
        var from = food.Position;
        new Tween(FlightTime, way =>
        {
            // The lift is 0 at both ends and peaks at 2.4 when way is 0.5, while the scale falls
            // from 1 to 0.4.
            food.Position = Vector3.Lerp(from, default, way) + new Vector3(0, 4 * FlightHeight * way * (1 - way), 0);
            (food.Rotation, food.Scale) = (-Turn * way, new(1 - 0.6f * way * way));
        }).SetEase(Ease.Linear).SetTarget(food).OnComplete(() => food.Destroy());
    }
}
