namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What a place has promised and was promised, and what keeps it from serving meanwhile.</summary>
sealed class Reservation(ProductContainer place)
{
    int _handOvers;

    /// <summary>Where its product will go.</summary>
    public IServeTarget? ReservedTarget { get; private set; }

    /// <summary>Whose product will come here.</summary>
    public IServeSource? ReservedSource { get; private set; }

    public bool IsReserved => ReservedSource?.CheckReserved(place) == true;

    /// <summary>A helper, a booster or a thief is at work on the place.</summary>
    public bool IsBeReserved { get; set; }

    /// <summary>At least one ingredient is still in the air.</summary>
    public bool IsReceiving => _handOvers > 0;

    public bool IsBusy => IsBeReserved || IsReceiving;

    public void BeginHandOver() => _handOvers++;

    /// <summary>What is forced onto the place arrives without a hand-over, so the count stops at 0.</summary>
    public void EndHandOver() => _handOvers = Math.Max(0, _handOvers - 1);

    public bool CheckReserved(IServeTarget target) => ReservedTarget == null || ReservedTarget == target;

    /// <summary>The first of the place's targets that would take what a source gives.</summary>
    public IServeTarget? TryReserveTarget(IServeSource source, bool serveAll)
    {
        foreach (var target in place.Targets)
            if (target.FindTargetToReserve(source, serveAll) is { } found) return found;
        return null;
    }

    public void ReserveTarget(IServeTarget target)
    {
        if (target is ContainerGroup) return;
        ReservedTarget = target;
        if (target is not ProductContainer next) return;
        next.Reservation.ReservedSource = place;
        next.ReservedResponse.Invoke();
    }

    public void RemoveReservedTarget()
    {
        if (ReservedTarget is ProductContainer next)
        {
            next.ReserveRemovedResponse.Invoke();
            next.Reservation.ReservedSource = null;
        }
        ReservedTarget = null;
    }
}
