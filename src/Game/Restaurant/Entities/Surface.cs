/*
 * Gives kitchen, orders and guests their types: each class here is a SceneComponent, directly or
 * through a base class, and so belongs to a scene object. A ProductContainer is a single place
 * with a holder for its dish, a ContainerGroup is the device that such places belong to, and a
 * guest's orders are reached through CustomerEntity.Menu.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

// What others may already build on; each class moves to its own file with its behaviour.

public abstract class AbstractProductCooking : SceneComponent;

public sealed class ProductHolder : SceneComponent
{
    /// <summary>
    /// The list itself cannot be replaced from outside, but whoever holds it can change its
    /// contents.
    /// </summary>
    public List<int> Ingredients { get; } = [];

    public int DishId { get; private set; }
}

public abstract class AbstractContainer : SceneComponent;

public class ProductContainer : AbstractContainer
{
    /// <summary>
    /// May be null, which AcceptRules treats like a holder without ingredients.
    /// </summary>
    public ProductHolder? ProductHolder { get; protected set; }

    public bool IsBurnt => false;

    public void CleanWorkTableByUseShortcutProp(Vector2 source) { }
}

public class ContainerGroup : AbstractContainer
{
    public int LinkedIdForUnLock => 0;

    public virtual void Init() { }

    public void TryAutoFill() { }
}

public class IngredientContainer : AbstractContainer;

public sealed class CookerTimer : SceneComponent
{
    public void RelieveLimit() { }
}

public abstract class UpgradableEntity : SceneComponent
{
    public int LinkedId { get; protected set; }

    public bool ForceInit;

    /// <summary>
    /// Switches the whole scene object, not just this component.
    /// </summary>
    public void SetActive(bool isActive) => Object.IsActive = isActive;

    public virtual void Initialize(int graphLevel) { }

    public void PlayUnLockAnimation() { }
}

public sealed class ProductManager : SceneComponent
{
    public void Initialize() { }

    /// <summary>The picture of a dish as bubbles and flights show it.</summary>
    public SceneObject? CreateOrder(int dishId, int orderIndex, SceneObject? parent) => null;
}

public sealed class Expense : SceneComponent
{
    public PlayerType PlayerType { get; private set; }

    public float OrdersPrice { get; private set; }

    public float Tips { get; private set; }
}

public sealed class ExpenseManager : SceneComponent
{
    public void Initialize() { }

    public void Tick() { }
}

public class CustomerEntity : SceneComponent
{
    public int Id;

    /// <summary>
    /// The null! only quiets the compiler: until Menu is set, reading it gives null.
    /// </summary>
    public MenuEntity Menu { get; private set; } = null!;
}

public sealed class MenuEntity : SceneComponent
{
    public List<BaseOrderEntity> Orders { get; } = [];
}

public sealed class CustomerManager : SceneComponent
{
    public bool IsInitialized { get; private set; }

    public bool NoActivityCustomer => true;

    /// <summary>
    /// Finishes at once: IsInitialized is already true when the completed task is returned.
    /// </summary>
    public Task Initialize()
    {
        IsInitialized = true;
        return Task.CompletedTask;
    }
}
