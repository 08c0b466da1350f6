namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Hands ingredients or a product on.</summary>
public interface IServeSource
{
    /// <summary>What it would hand over now.</summary>
    List<int> Ingredients { get; }

    /// <summary>What a target must already hold; empty for anything.</summary>
    List<int> LinkedTargets { get; }

    /// <summary>How many ingredients a target must already hold; 0 for any number.</summary>
    int LinkedTargetsCount { get; }

    /// <returns>Whether something was taken.</returns>
    bool Serve();

    /// <summary>Brings what it hands over on its way; the target receives it at the end.</summary>
    Task TransferTo(IServeTarget target);

    /// <summary>A target asks for more.</summary>
    /// <returns>Whoever will serve it, or null.</returns>
    IServeSource? OnRequestToServe(IServeTarget target);

    /// <summary>Whether it may serve this target: it has promised itself to no other.</summary>
    bool CheckReserved(IServeTarget target);
}

/// <summary>Takes ingredients or a product.</summary>
public interface IServeTarget
{
    /// <returns>Whether the offer was accepted; then it is on its way.</returns>
    bool OnServed(IServeSource source, bool serveAll);

    /// <summary>Who would accept, without accepting.</summary>
    IServeTarget? FindTargetToReserve(IServeSource source, bool serveAll);

    /// <param name="force">The product is finished at once.</param>
    void OnReceived(List<int> ingredients, bool force);
}

/// <summary>Shows how something travels from one place to another; a component of the place that it leaves.</summary>
public interface IProductTransition
{
    Task Transit(SceneObject? target);
}

/// <summary>A place or device of the work table. What is laid out in the scene decides what flows where.</summary>
public abstract class AbstractContainer : SceneComponent
{
    /// <summary>A tap that serves nothing asks for more.</summary>
    public abstract bool TapToFill { get; }

    /// <summary>A product is served as soon as it is done.</summary>
    public abstract bool AutoServe { get; }

    /// <summary>One product may go to several places.</summary>
    public abstract bool ServeAll { get; }

    /// <summary>A place takes a product only when the next one is free for it.</summary>
    public abstract bool NoStorage { get; }

    public virtual bool IsEmpty => false;

    /// <summary>Asks its source for more.</summary>
    public virtual void TryRequestToServe()
    {
    }

    /// <summary>Plays the way to a target, if there is one to be seen.</summary>
    protected Task Transit(IServeTarget target) =>
        Object.Get<IProductTransition>()?.Transit((target as SceneComponent)?.Object) ?? Task.CompletedTask;
}
