/*
 * Moves products on from a place and fetches new ones. Serve pushes: Offer finds a taker, whose
 * OnServed starts TransferTo, and then the product is removed here. RequestToServe pulls: it asks
 * up the chain of sources and returns one that is ready, and its caller must then call Serve on
 * it. TryServe joins both for taps, pushing first and pulling only if that fails and TapToFill is
 * set.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

// A place as a source: taps, serving on, asking for more, throwing away.
public partial class ProductContainer
{
    public virtual bool OnSingleTapped()
    {
        if (!IsActing) return false;
        // The tap is seen and heard even if the conditions below refuse it.
        PlayTap();
        return CheckLinkedIngredients(ContainerGroup.LinkedSources)
            && Ingredients.Count >= ContainerGroup.LinkSourceNum
            && TryServe(checkServeWrong: true);
    }

    /// <summary>A tap on the device that reaches this place.</summary>
    public bool FireClick(bool checkServeWrong)
    {
        if (!IsActing) return false;
        PlayTap();
        return TryServe(checkServeWrong);
    }

    public virtual bool OnDoubleTapped()
    {
        if (!IsActing || !CheckCanThrow()) return false;
        SEManager.Instance.Play(SoundEffect.Throw);
        RemoveProduct(isThrow: true);
        return true;
    }

    public bool CheckCanThrow()
    {
        // Food that is cooking, promised or still on its way stays, even where SingleCanThrow is
        // set.
        if (ProductHolder == null || IsReserved || _isReceiving || _isBeReserved || ProductHolder.IsCooking) return false;
        if (IsBurnt || SingleCanThrow) return true;
        if (ThrowMustBurnt) return false;
        return DiscardedIngredientCount == AnyButSingle ? !IsSingleFood : ProductHolder.IsOverFoodCount(DiscardedIngredientCount);
    }

    public virtual bool Serve()
    {
        if (!IsReadyToServe || !Offer())
        {
            FailServeResponse.Invoke();
            return false;
        }
        // Offer needs the reservation, so it is dropped only now. It must go before
        // ConsumeProduct, which ends in TryAutoFill and may bring the next product.
        RemoveReservedTarget();
        StopCookedMusic();   // the next product may begin to cook at once
        ConsumeProduct();
        SuccessfulServeResponse.Invoke();
        return true;
    }

    /// <summary>Lets the way be seen, then hands over what the product holds now.</summary>
    public virtual async Task TransferTo(IServeTarget target)
    {
        var ingredients = Ingredients;   // the holder goes, its list stays
        await Transit(target);
        target.OnReceived(ingredients, false);
    }

    public IServeSource? OnRequestToServe(IServeTarget target)
    {
        if (!IsActing) return null;
        if (IsReadyToServe) return this;
        // The source returned may lie further up. If an empty place B is asked and its source C is
        // ready, the caller gets C, whose Serve then fills B and not the one that asked.
        return AutoServe && !TapToFill ? RequestToServe(target) : null;
    }

    /// <summary>
    /// A place that has reserved nothing is open to any target.
    /// </summary>
    public bool CheckReserved(IServeTarget target) => ReservedTarget == null || ReservedTarget == target;

    public override void TryRequestToServe()
    {
        Log.Notice($"StartWork  {LinkedId}  name {Name}");
        RequestToServe(null)?.Serve();
    }

    bool TryServe(bool checkServeWrong)
    {
        if (IsReserved && ReservedSource != _source || _isBeReserved || _isReceiving) return false;
        var served = ProductHolder != null
            && (Serve() || ProductHolder?.OnSingleTapped() == true || checkServeWrong && CheckServeWrongDish());
        if (served || !TapToFill) return served;
        return RequestToServe(null)?.Serve() == true;
    }

    bool Offer()
    {
        // A reservation is binding: if that target refuses, no other is tried.
        if (ReservedTarget != null) return ReservedTarget.OnServed(this, ServeAll);
        var served = false;
        foreach (var target in Targets)
        {
            // Each target reached is really offered the product. If A refuses and B accepts, C is
            // asked only with ServerAllTarget; Serve still removes the product just once.
            served |= target.OnServed(this, ServeAll);
            if (served && !ServerAllTarget) break;
        }
        return served;
    }

    /// <summary>Asks its own source for more.</summary>
    /// <param name="from">Where the product would go on to, when that is known.</param>
    IServeSource? RequestToServe(IServeTarget? from)
    {
        // A held product stops the request unless TapToFill lets more be added to it.
        if (!IsEmpty && !TapToFill || Source?.OnRequestToServe(this) is not { } source) return null;
        if (!NoStorage) return source;
        // Without storage there must be a place to go on to, or nothing is fetched.
        if ((from ?? TryReserveTarget(source, ServeAll)) is not { } target) return null;
        // Reserved before the source serves, so that OnServed finds the target set and does not
        // search again.
        ReserveTarget(target);
        return source;
    }

    void PlayTap()
    {
        PlayElasticAnimation();
        SEManager.Instance.Play(_touchSound.Convert2SoundEffect());
        if (IsBurnt) ThrowHint.Show(Object);
    }
}
