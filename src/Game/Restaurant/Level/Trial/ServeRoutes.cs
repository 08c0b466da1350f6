using Torvik.Quenbar.Restaurant.Entities;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// The ways that food can take through a kitchen, whatever lies on its places. It reads authored fields only, so the content
/// check asks it too.
/// </summary>
public sealed class ServeRoutes(List<ContainerGroup> devices, List<IngredientContainer> dispensers, IngredientConfig ingredients)
{
    const int NoWay = 100;

    readonly Dictionary<(ContainerGroup, int), bool> _supplied = [];
    readonly Dictionary<ContainerGroup, List<IServeTarget>> _targets = devices.ToDictionary(
        device => device, device => device.Target.Union(device.ProductContainers.SelectMany(place => place.OwnTargets)).ToList());

    /// <summary>The lowest step first.</summary>
    public List<int> InSteps(List<int> recipe) => [.. recipe.OrderBy(ingredients.GetStep)];

    public bool HasRoute(List<int> recipe) =>
        Starts(InSteps(recipe)).Any()
            || dispensers.Exists(box => box.Target is CustomerManager && box.Ingredients.Order().SequenceEqual(recipe.Order()));

    /// <summary>The devices in which a dish can be begun.</summary>
    /// <param name="recipe">In steps.</param>
    public IEnumerable<ContainerGroup> Starts(List<int> recipe) =>
        devices.Where(device => HasDispenser(device, recipe[0]) && CanFinish(device, recipe[1..]));

    /// <summary>Whether a product in this device gets all that it lacks, here or on its way to the guests.</summary>
    /// <param name="missing">In steps.</param>
    public bool CanFinish(ContainerGroup device, List<int> missing) => CanFinish(device, missing, devices.Count);

    /// <summary>Whether a dispenser or a pot gives this ingredient to the device.</summary>
    public bool IsSupplied(ContainerGroup device, int ingredient)
    {
        if (_supplied.TryGetValue((device, ingredient), out var known)) return known;
        return _supplied[(device, ingredient)] = HasDispenser(device, ingredient) || Pots(device, ingredient).Any();
    }

    /// <summary>Devices that prepare this one ingredient and pass it on to the device.</summary>
    public IEnumerable<ContainerGroup> Pots(ContainerGroup device, int ingredient) =>
        devices.Where(pot => Next(pot).Contains(device) && CanBeginWith(pot, ingredient) && HasDispenser(pot, ingredient));

    /// <summary>How many devices a product still passes before a guest can get it.</summary>
    public int StepsToGuests(ContainerGroup device) => StepsToGuests(device, devices.Count);

    public static bool Feeds(IngredientContainer box, ContainerGroup device) =>
        box.Target == device || box.Target is ProductContainer place && device.ProductContainers.Contains(place);

    bool CanFinish(ContainerGroup device, List<int> missing, int devicesLeft)
    {
        var rest = Lacking(device, missing);
        if (rest.Count == 0 && ServesGuests(device)) return true;
        return devicesLeft > 0 && Next(device).Any(next => CanFinish(next, rest, devicesLeft - 1));
    }

    /// <summary>What cannot be added here: it is not supplied, or a lower step is still missing.</summary>
    public List<int> Lacking(ContainerGroup device, List<int> missing)
    {
        var first = missing.FindIndex(ingredient => !IsSupplied(device, ingredient));
        if (first < 0) return [];
        var step = ingredients.GetStep(missing[first]);
        return missing.FindAll(ingredient => ingredients.GetStep(ingredient) > step || !IsSupplied(device, ingredient));
    }

    int StepsToGuests(ContainerGroup device, int devicesLeft)
    {
        if (ServesGuests(device)) return 0;
        return devicesLeft == 0 ? NoWay : 1 + Next(device).Select(next => StepsToGuests(next, devicesLeft - 1)).DefaultIfEmpty(NoWay).Min();
    }

    bool ServesGuests(ContainerGroup device) => _targets[device].Exists(target => target is CustomerManager);

    IEnumerable<ContainerGroup> Next(ContainerGroup device) => devices.Where(next =>
        _targets[device].Exists(target => target == next || target is ProductContainer place && next.ProductContainers.Contains(place)));

    bool HasDispenser(ContainerGroup device, int ingredient) =>
        dispensers.Exists(box => Feeds(box, device) && box.Ingredients.Contains(ingredient));

    bool CanBeginWith(ContainerGroup device, int ingredient) => device.AcceptSequences.Count == 0
        ? ingredients.GetStep(ingredient) == 1
        : device.AcceptSequences.Exists(sequence => sequence.Ingredients.FirstOrDefault() == ingredient);
}
