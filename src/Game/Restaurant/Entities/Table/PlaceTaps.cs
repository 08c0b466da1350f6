/*
 * Turns taps on one place into serving, asking for more or discarding. Single taps and device
 * clicks end in TryServe, which offers the product, then tries the product's own tap handling and
 * the wrong-dish check, and may at last ask the source for more. A double tap must pass
 * CheckCanThrow before the product is removed. The one state kept here is the wrong-dish timer;
 * RemoveProduct cancels it, so a dish that leaves in time is not counted.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What a finger does to a place: one tap serves or asks for more, two throw away.</summary>
sealed class PlaceTaps(ProductContainer place)
{
    const float WrongDishDelay = 0.2f;

    Tween? _wrongDishTweener;

    public bool OnSingleTapped()
    {
        if (!place.IsActing) return false;
        ShowTap();
        return place.Rules.CheckLinkedIngredients(place.ContainerGroup.LinkedSources)
            && place.Ingredients.Count >= place.ContainerGroup.LinkSourceNum
            && TryServe(checkServeWrong: true);
    }

    public bool FireClick(bool checkServeWrong)
    {
        if (!place.IsActing) return false;
        ShowTap();
        return TryServe(checkServeWrong);
    }

    public bool OnDoubleTapped()
    {
        if (!place.IsActing || !CheckCanThrow()) return false;
        SEManager.Instance.Play(SoundEffect.Throw);
        place.RemoveProduct(isThrow: true);
        return true;
    }

    public bool CheckCanThrow()
    {
        // The pattern also fails on a missing holder, so an empty place has nothing to throw.
        if (place.ProductHolder is not { IsCooking: false } product || place.IsReserved || place.Reservation.IsBusy) return false;
        if (product.IsBurnt || place.SingleCanThrow) return true;
        if (place.ThrowMustBurnt) return false;
        return place.DiscardedIngredientCount == ProductContainer.AnyButSingle
            ? !product.IsSingleFood
            : product.IsOverFoodCount(place.DiscardedIngredientCount);
    }

    /// <summary>Somebody was offered a dish that nobody waits for. A moment later it counts, if it still lies there.</summary>
    public bool CheckServeWrongDish()
    {
        if (place.IsEmpty || place.Targets is not [CustomerManager { HaveWaitingCustomer: true }]) return false;
        // Taps during a running delay still count as handled but start no second timer, so quick
        // tapping leads to one penalty.
        if (_wrongDishTweener is not { IsActive: true })
            _wrongDishTweener = CommonTween.DelayCall(WrongDishDelay, PunishWrongDish).SetTarget(place);
        return true;
    }

    public void CancelWrongDish() => _wrongDishTweener?.Kill();

    void ShowTap()
    {
        place.Looks.PlayElasticAnimation();
        place.Sounds.PlayTouch();
        if (place.IsBurnt) ThrowHint.Show(place.Object);
    }

    bool TryServe(bool checkServeWrong)
    {
        // OwnSource leaves out the device's fallback, so a reservation by the device's source
        // blocks the tap. A hand-over in progress blocks it whoever reserved.
        if (place.IsReserved && place.ReservedSource != place.OwnSource || place.Reservation.IsBusy) return false;
        var served = !place.IsEmpty
            && (place.Serve() || place.ProductHolder?.OnSingleTapped() == true || checkServeWrong && CheckServeWrongDish());
        // A tap that served does not also refill. An empty place with TapToFill comes straight
        // here and asks its source.
        if (served || !place.TapToFill) return served;
        return place.RequestToServe(null)?.Serve() == true;
    }

    void PunishWrongDish()
    {
        if (place.ProductHolder is not { } product) return;
        if (LevelManager.Instance?.ServeWrongDish == true)
        {
            product.HaveDeductedPoint = true;
            product.HaveShowDeductedPoint = true;
            Effects.Show(Effects.Folder + "NoWrongDish.prefab", place.Object, seconds: 1);
        }
        else LevelEventDefine.ServeWrongDish.SendEventMessage(product, place.Object);
    }
}
