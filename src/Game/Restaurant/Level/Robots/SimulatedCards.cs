using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Restaurant.Level;

public static class SimulatedCardEffectFactory
{
    public static AbstractSimulatedCard CreateCardEffect(Robot robot, CardEntry cardEntry) => cardEntry.CardEffectType switch
    {
        CardEffectType.BlackHole => new SimulatedBlackHoleEffect(robot, cardEntry),
        CardEffectType.FoodTrucks => new SimulatedFoodTrucksEffect(robot, cardEntry),
        _ => new NormalSimulatedCard(robot, cardEntry),
    };
}

/// <summary>How the robot plays a card.</summary>
public abstract class AbstractSimulatedCard(Robot robot, CardEntry cardEntry)
{
    protected Robot Robot { get; } = robot;

    protected CardEntry CardEntry { get; } = cardEntry;

    public abstract void DoEffect();

    /// <summary>The layer of card effects shows the card and does what it does.</summary>
    protected void Use(object? param = null) => LevelEventDefine.UseCardInGame.SendEventMessage(CardEntry.Id, PlayerType.Opponent, param);
}

public class NormalSimulatedCard(Robot robot, CardEntry cardEntry) : AbstractSimulatedCard(robot, cardEntry)
{
    public override void DoEffect() => Use();
}

/// <summary>The imp needs nothing of its own, so the factory plays it as a normal card.</summary>
public sealed class SimulatedDemonEffect(Robot robot, CardEntry cardEntry) : NormalSimulatedCard(robot, cardEntry);

/// <summary>Whoever plays the black hole says how much it takes.</summary>
public sealed class SimulatedBlackHoleEffect(Robot robot, CardEntry cardEntry) : AbstractSimulatedCard(robot, cardEntry)
{
    public override void DoEffect() => Use(BlackHoleHelper.GetBlackHoleIncreasedScore(isRobot: true));
}

/// <summary>In a restaurant of its own the robot's truck serves unseen: each guest once, then their further dishes.</summary>
public sealed class SimulatedFoodTrucksEffect(Robot robot, CardEntry cardEntry) : AbstractSimulatedCard(robot, cardEntry)
{
    public override void DoEffect()
    {
        if (!Robot.SceneStandAlone)
        {
            Use();
            return;
        }
        var waiting = Robot.CustomerAreaSimulator!.GetAllWaitingServicedCustomer() ?? [];
        var further = RandomUtils.RandomizeList(waiting.SelectMany(guest => Enumerable.Repeat(guest, guest.CurOrderCount - 1)));
        foreach (var guest in RandomUtils.RandomizeList(waiting).Concat(further).Take((int)CardEntry.Params[0]))
            CustomerEventDefine.SimulatedCustomerDoServe.SendEventMessage(guest);
    }
}
