using Torvik.Quenbar.Restaurant.Entities;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// Plays a kitchen as a person would: one tap after the other on what can be seen, the most impatient guest first. It
/// knows nothing of a restaurant but its dishes and its serve graph.
/// </summary>
public sealed class ScriptedPlayer(float secondsPerTap)
{
    const double Held = 0.04;
    const double BetweenDoubleTaps = 0.08;

    readonly Queue<(double At, Vector3 Place, bool Down)> _moves = new();
    readonly HashSet<SceneComponent> _claimed = [];
    double _nextTap;

    public int Taps { get; private set; }

    /// <summary>Lets food burn and never clears it away.</summary>
    public bool IsCareless { get; init; }

    /// <summary>Leaves the money on the tables.</summary>
    public bool IsGenerous { get; init; }

    static LevelManager Level => LevelManager.Instance!;

    static DishConfig Dishes => GameConfig.Current.Get<DishConfig>();

    /// <summary>Each frame.</summary>
    public void Tick()
    {
        var now = Clock.Real.Now;
        while (_moves.TryPeek(out var move) && move.At <= now)
        {
            _moves.Dequeue();
            var pixels = Vector2.Transform(Camera.ToStage(move.Place), Game.Current.View.ToPixels);
            if (move.Down) Game.Current.Pointers.PressAt(0, pixels);
            else Game.Current.Pointers.ReleaseAt(0, pixels);
        }
        if (_moves.Count > 0 || now < _nextTap || LevelManager.Instance is not { IsRunning: true }) return;
        if (Choose() is not var (thing, isDouble)) return;
        _nextTap = now + secondsPerTap;
        Tap(thing, now);
        if (isDouble) Tap(thing, now + Held + BetweenDoubleTaps);
    }

    void Tap(SceneComponent thing, double at)
    {
        Taps++;
        _moves.Enqueue((at, thing.Object.WorldPosition, true));
        _moves.Enqueue((at + Held, thing.Object.WorldPosition, false));
    }

    (SceneComponent Thing, bool IsDouble)? Choose()
    {
        if (!IsGenerous && Game.Current.World.FindComponent<Expense>() is { IsGet: false, PlayerType: PlayerType.Player } pile)
            return (pile, false);
        _claimed.Clear();
        var wanted = Level.CustomerManager.GetAllCanCompleteOrder(PlayerType.Player)
            .SelectMany(order => Enumerable.Repeat(order.Id, order.CanServeCount))
            .ToArray();
        foreach (var dish in wanted) if (Ready(dish) is { } ready) return (ready, false);
        var clearsAway = !IsCareless && !Level.NoTrash;
        if (clearsAway && Level.ProductContainers.Find(place => place.IsBurnt && place.CheckCanThrow()) is { } burnt) return (burnt, true);
        foreach (var dish in wanted) if (NextStep(Dishes.GetIngredients(dish) ?? []) is { } step) return (step, false);
        return null;
    }

    /// <summary>A finished dish that only has to be handed over.</summary>
    static ProductContainer? Ready(int dish) =>
        Level.ProductContainers.Find(place => place.DishId == dish && place.IsReadyToServe && ServesGuests(place));

    /// <summary>What brings a dish nearer to its guest. Each place works for one order at a time.</summary>
    SceneComponent? NextStep(List<int> recipe)
    {
        var best = Level.ProductContainers.Where(place =>
            !place.IsEmpty && !place.IsBurnt && !_claimed.Contains(place) && place.Ingredients.TrueForAll(recipe.Contains))
            .OrderByDescending(place => place.Ingredients.Count)
            .ThenByDescending(place => place.UseSprite)
            .ThenByDescending(place => place.IsReadyToServe)
            .FirstOrDefault();
        if (best == null) return Box(recipe[0]) is { } source && HasRoom(source.Target) ? source : null;
        _claimed.Add(best);
        if (!best.IsReadyToServe) return null;
        if (best.UseSprite)
            return recipe.Find(ingredient => !best.Ingredients.Contains(ingredient)) is > 0 and var missing ? Box(missing) : null;
        return best.Targets.Exists(HasRoom) ? best : null;
    }

    static bool ServesGuests(ProductContainer place) => place.Targets.Exists(target => target is CustomerManager);

    static bool HasRoom(IServeTarget target) => target is ContainerGroup { IsActing: true, IsFull: false };

    static IngredientContainer? Box(int ingredient) =>
        Level.IngredientContainers.Find(box =>
            box.Ingredients is [var only] && only == ingredient && box.Object.Get<TapResponder>() != null);
}
