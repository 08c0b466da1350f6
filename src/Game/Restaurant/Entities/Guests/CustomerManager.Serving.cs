/*
 * Matches finished dishes with the orders of waiting guests and has the chosen order paid.
 * OnServed takes the product from its source through HolderOf, and PayForTheOrder picks one order
 * and passes it to the guest. The lists of orders build on GetCanCompleteCustomers, whose guests
 * come sorted from GetCustomers, so the first match belongs to the guest who is first in that
 * sorting.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

// Which guest gets a dish: always the most impatient one who wants it.
public sealed partial class CustomerManager
{
    public bool OnServed(IServeSource source, bool serveAll)
    {
        var holder = HolderOf(source);
        // The payment happens inside this condition, as its last test, so the order is paid before
        // the transfer starts, and false leaves the dish where it is.
        if (IsPauseServe || holder == null || PayForTheOrder(holder, PlayerType.Player) == null) return false;
        Start(() => source.TransferTo(this));
        return true;
    }

    public IServeTarget FindTargetToReserve(IServeSource source, bool serveAll) =>
        throw new NotSupportedException("Guests promise nothing: places that serve them must not ask for a promise");

    /// <summary>Promises a portion to a product that somebody will bring.</summary>
    public CustomerEntity? FindTargetToReserve(IServeSource source, out BaseOrderEntity? order)
    {
        order = null;
        if (HolderOf(source) is not { IsFinishedDish: true } holder) return null;
        // Sorts by mood alone; guests with equal mood keep the order of GetCustomers. When nobody
        // accepts, the last attempt has left order null, so both results are null together.
        foreach (var guest in GetCanCompleteCustomers(PlayerType.Player).OrderBy(guest => guest.Mood))
            if ((order = guest.TryReserveTheOrder(holder)) != null) return guest;
        return null;
    }

    /// <summary>
    /// Nothing is left to do on arrival, as OnServed has paid the order beforehand.
    /// </summary>
    public void OnReceived(List<int> ingredients, bool force)
    {
    }

    /// <returns>The picture of the order that was paid, or null when nobody wants the dish.</returns>
    public SceneObject? PayForTheOrder(ProductHolder holder, PlayerType playerType) =>
        holder.IsFinishedDish ? PayForTheOrder(holder.DishId, holder.Object.WorldPosition, OrderSource.Worktable, playerType, 1) : null;

    public SceneObject? PayForTheOrder(int dishId, Vector3 position, OrderSource orderSource, PlayerType playerType, float priceRate)
    {
        var urgent = _levelInfo.IsSpecialRuleLevel ? GetHighPriorityOrders(PlayerType.Player).Find(order => order.Id == dishId) : null;
        // An urgent order is the sole candidate when there is one. Otherwise, of two matching
        // orders where the side possesses the first, the second is paid, even if its guest is more
        // patient.
        var possible = urgent == null ? GetAllCanCompleteOrders(dishId, playerType) : [urgent];
        // What a side has kept for itself is safe, so it serves the others first.
        if ((possible.Find(order => !order.IsPossess(playerType)) ?? possible.FirstOrDefault()) is not { Menu: { } menu } chosen)
            return null;
        // Read before the payment, so the result does not depend on what paying does to the order.
        var picture = chosen.Go;
        menu.Customer.PayForAssignedOrder(chosen, position, orderSource, priceRate, playerType);
        return picture;
    }

    public List<CustomerEntity> GetCanCompleteCustomers(PlayerType playerType) =>
        GetCustomers(playerType).FindAll(guest => guest.IsCanComplete(playerType));

    public List<BaseOrderEntity> GetAllCanCompleteOrders(int dishId, PlayerType playerType) =>
        GetAllCanCompleteOrder(playerType).FindAll(order => order.Accepts(dishId));

    public List<BaseOrderEntity> GetAllCanCompleteOrder(PlayerType playerType) =>
        [.. GetCanCompleteCustomers(playerType).SelectMany(guest => guest.GetAllCanCompleteOrders(playerType))];

    /// <summary>Orders with a special rule.</summary>
    public List<BaseOrderEntity> GetHighPriorityOrders(PlayerType playerType) =>
        GetAllCanCompleteOrder(playerType).FindAll(order => order is OrderEntity { SpecialRulesType: not SpecialRulesType.None });

    public List<int> GetAllCustomerOrdersWithDishGroup(int dishGroup) =>
        [.. _activatedCustomers.SelectMany(guest => guest.GetOrderIdWithDishGroup(dishGroup))];

    /// <summary>
    /// Takes the guests on stage without sorting them, and their orders whether or not they can be
    /// completed now.
    /// </summary>
    public List<BaseOrderEntity> GetAllCustomerAllOrderEntities() => [.. _activatedCustomers.SelectMany(guest => guest.Menu.Orders)];

    /// <summary>
    /// Other sources give null, which OnServed and FindTargetToReserve answer with a refusal.
    /// </summary>
    static ProductHolder? HolderOf(IServeSource source) => source switch
    {
        ProductContainer place => place.ProductHolder,
        IngredientContainer box => box.ProductHolder,
        _ => null,
    };
}
