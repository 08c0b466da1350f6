using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A place whose product is served several times before it is used up: a pot.</summary>
public sealed class ReusableContainer : ProductContainer
{
    /// <summary>The device whose portions are the servings of one product.</summary>
    public int LinkconsumableCountId;

    int _consumableCount;
    int _curUsedCount;

    // However a product goes, the next one is full.
    protected override void OnCreate() => DiscardResponse.AddListener(() => _curUsedCount = 0);

    public override void Initialize(ContainerGroup containerGroup, bool active)
    {
        base.Initialize(containerGroup, active);
        var level = GameSave.Current.Get<RestaurantProfile>().GetEntityLevel(LinkconsumableCountId);
        _consumableCount = GameConfig.Current.Get<DeviceConfig>().GetCookerNum(LinkconsumableCountId, level);
    }

    protected override void ConsumeProduct()
    {
        if (++_curUsedCount < _consumableCount) ConsumeOnce();
        else RemoveProduct(isThrow: false);
    }

    void ConsumeOnce() => ProductHolder?.ProductCooking?.FireTrigger(new ConsumeOnceTrigger(_curUsedCount));
}
