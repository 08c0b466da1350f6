using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>
/// One portion that a card or an order bomb fills, always in the same steps. It is promised from the start, so that nobody
/// else serves it and its guest does not lose patience; <see cref="Take"/> counts it done; <see cref="Land"/> pays and ticks
/// it. Disposing it gives back a promise that was not taken.
/// </summary>
public sealed class CardPortion : IDisposable
{
    readonly PlayerType _playerType;
    readonly CustomerEntity _customer;
    readonly int _visit;
    bool _isPromised = true;
    float _price;

    /// <param name="order">One portion of it is reserved already.</param>
    public CardPortion(BaseOrderEntity order, PlayerType playerType)
    {
        Order = order;
        _playerType = playerType;
        _customer = order.Menu!.Customer;
        _visit = _customer.Visit;
        _customer.SetLockMoodNotZero(1);
    }

    public BaseOrderEntity Order { get; }

    /// <summary>Where the order's dish is shown, in units of the interface's root; null once its bubble is gone.</summary>
    public Vector2? Place => Order.Go is { IsAlive: true } picture ? Camera.ToStage(picture.WorldPosition) : null;

    bool IsSameGuest => _customer.IsAlive && _customer.Visit == _visit;

    public static CardPortion Reserve(BaseOrderEntity order, PlayerType playerType)
    {
        order.SetReserved();
        return new(order, playerType);
    }

    /// <summary>The dish is on its way: the portion is done. False when its guest has gone.</summary>
    public bool Take()
    {
        if (!_isPromised || !IsSameGuest || !_customer.IsWaiting)
        {
            Dispose();
            return false;
        }
        _isPromised = false;
        _customer.CancelLockMoodNotZero(1);
        _price = _customer.Bill.CompleteAssignedOrder(Order, _playerType);
        return true;
    }

    /// <summary>What was taken has arrived.</summary>
    /// <param name="dish">Its picture, which the bubble takes over.</param>
    /// <param name="type">Only what a card serves counts as the card's gold.</param>
    public void Land(SceneObject? dish, CompleteOrderType type = CompleteOrderType.Card)
    {
        LevelEventDefine.SettleSingleOrderGold.SendEventMessage(_price, _playerType);
        if (type == CompleteOrderType.Card) LevelEventDefine.AddSkillScore.SendEventMessage(_playerType, _price, LevelGoal.Gold);
        var place = new Vector3(Place ?? default, 0);
        Order.Menu!.CompleteOrder(Order, _playerType, type, dish, () =>
        {
            LevelEventDefine.AfterSettleSingleOrderGold.SendEventMessage(_price, place, _playerType);
            if (IsSameGuest) _customer.Bill.AfterPayForTheOrder();
        });
    }

    public void Dispose()
    {
        if (!_isPromised) return;
        _isPromised = false;
        Order.CancelReserved();
        if (IsSameGuest) _customer.CancelLockMoodNotZero(1);
    }
}
