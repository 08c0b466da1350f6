using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>
/// One portion that a card fills. It is promised from the start, so that nobody else serves it and its guest does not lose
/// patience meanwhile.
/// </summary>
sealed class CardPortion
{
    readonly PlayerType _playerType;
    readonly CustomerEntity _customer;
    readonly int _visit;
    float _price;

    CardPortion(BaseOrderEntity order, PlayerType playerType)
    {
        Order = order;
        _playerType = playerType;
        _customer = order.Menu!.Customer;
        _visit = _customer.Visit;
        order.SetReserved();
        _customer.SetLockMoodNotZero(1);
    }

    public BaseOrderEntity Order { get; }

    /// <summary>
    /// As many different guests as possible first, then their other orders, then further portions of one order, and what
    /// takes any dish last. They come in the order of their seats.
    /// </summary>
    public static List<CardPortion> Choose(int count, PlayerType playerType)
    {
        if (LevelManager.Instance is not { } level) return [];
        var all = RandomUtils.RandomizeList(
            level.CustomerManager.GetAllCanCompleteOrder(level.SameScreenAndStandalone ? playerType : PlayerType.Player));
        var normal = all.Where(order => !order.IsUniversal).ToList();
        var first = normal.DistinctBy(order => order.Menu!.Customer).ToList();
        var more = RandomUtils.RandomizeList(all.SelectMany(order => Enumerable.Repeat(order, Math.Max(0, order.CanServeCount - 1))));
        return [.. first.Concat(normal.Except(first)).Concat(more).Concat(all.Where(order => order.IsUniversal))
            .Take(count).OrderBy(order => order.Menu!.Customer.SeatIndex).Select(order => new CardPortion(order, playerType))];
    }

    /// <summary>The dish is on its way: the portion is done and paid. False when its guest has gone.</summary>
    public bool Take()
    {
        if (_customer.Visit != _visit) return false;
        _customer.CancelLockMoodNotZero(1);
        if (!_customer.IsWaiting)
        {
            Order.CancelReserved();
            return false;
        }
        _price = _customer.CompleteAssignedOrder(Order, _playerType);
        return true;
    }

    /// <summary>The dish has arrived.</summary>
    /// <param name="dish">Its picture, which the bubble takes over.</param>
    public void Land(SceneObject? dish)
    {
        LevelEventDefine.SettleSingleOrderGold.SendEventMessage(_price, _playerType);
        LevelEventDefine.AddSkillScore.SendEventMessage(_playerType, _price, LevelGoal.Gold);
        var place = Order.Go is { IsAlive: true } picture ? new Vector3(Camera.ToStage(picture.WorldPosition), 0) : default;
        Order.Menu!.CompleteOrder(Order, _playerType, CompleteOrderType.Card, dish, () =>
        {
            LevelEventDefine.AfterSettleSingleOrderGold.SendEventMessage(_price, place, _playerType);
            if (_customer.Visit == _visit) _customer.AfterPayForTheOrder();
        });
    }
}
