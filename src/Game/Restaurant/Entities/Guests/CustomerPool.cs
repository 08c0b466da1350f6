/*
 * Turns the level's guest ids into prefab addresses, creates one hidden guest for each, and hands
 * them out at random. LoadGuests has to run first, since it fills the pool, the queues and the
 * caches. A draw settles whether a special guest comes, picks an id, and takes a cached guest or
 * creates one. Return hides the guest and queues the id again.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Who may come to a level, and who comes next. Guests who have left are used again.</summary>
/// <param name="specialFixWeight">Percent on top of the level's chance for special guests.</param>
/// <param name="recycle">Called by a guest who has left the stage.</param>
sealed class CustomerPool(CustomerManager manager, LevelInfo levelInfo, float specialFixWeight, Action<CustomerEntity> recycle)
{
    const string MenuAddress = "Assets/Game/Restaurants/Common/Prefabs/Menu/Menu_Top.prefab";

    static readonly Vector3 HighMenu = new(0.68f, -2.15f, 0);
    static readonly Vector3 LowMenu = new(0.68f, -3.34f, 0);

    readonly Dictionary<int, string> _customerPool = [];
    readonly List<int> _customersInQueue = [];
    readonly List<CustomerEntry> _specialCustomers = [];        // with the level's own weights
    readonly List<CustomerEntry> _specialCustomersInQueue = [];
    readonly Dictionary<int, Stack<CustomerEntity>> _caches = [];
    readonly CustomerConfig _customerConfig = GameConfig.Current.Get<CustomerConfig>();
    bool _isSpecialLevel;

    int SpecialProbability => levelInfo.LevelEntry.SpecialCusProbability;

    bool UseSpecialCustomer => SpecialProbability > 0;

    /// <summary>Finds out who may come to this level.</summary>
    public void LoadGuests()
    {
        var ids = GameConfig.Current.Get<RestaurantConfig>().QueryCustomerByRegionId(levelInfo.Region) ?? [];
        var weights = levelInfo.LevelEntry.SpecialCusWeight;
        _isSpecialLevel = UseSpecialCustomer && weights is { Count: > 0 };
        // A chance of 0 drops the region's special guests, and so does a level with its own
        // weights, which adds its own below. Otherwise they stay, with the table's weights.
        if (!UseSpecialCustomer || _isSpecialLevel) ids = ids.FindAll(id => !_customerConfig.IsSpecial(id));
        if (_isSpecialLevel) ids = [.. ids, .. weights.Select(weight => weight.CustomerId)];
        foreach (var id in ids)
        {
            var isSpecial = _customerConfig.IsSpecial(id);
            var address = $"Assets/Game/Restaurants/Common/Prefabs/{(isSpecial ? "SpecialCustomer" : "Customer")}/{id}.prefab";
            if (!Game.Current.Content.Exists(address)) { Log.Error($"[Guests] There is no guest '{address}'"); continue; }
            _customerPool[id] = address;
            if (!isSpecial) { _customersInQueue.Add(id); continue; }
            // The weight may be overwritten on the next line, so a copy is changed and the table's
            // row keeps its own.
            var row = CopyUtils.DeepCopy(_customerConfig.QueryById(id)!);
            if (_isSpecialLevel) row.Probability = weights.Find(weight => weight.CustomerId == id)!.Weight;
            _specialCustomers.Add(row);
            _specialCustomersInQueue.Add(row);
        }
        foreach (var id in _customerPool.Keys) Cache(CreateCustomer(id));
    }

    public CustomerEntity GetCustomer(bool forceNormal) =>
        GetCustomer(!forceNormal && CheckCreateSpecialCustomer() ? GetSpecialCustomerId() : GetCustomerId());

    /// <summary>
    /// A cached guest is still inactive when handed out. Creating one needs an id that LoadGuests
    /// accepted, or the address lookup throws.
    /// </summary>
    public CustomerEntity GetCustomer(int id) =>
        _caches.TryGetValue(id, out var cached) && cached.TryPop(out var guest) ? guest : CreateCustomer(id);

    /// <summary>
    /// Next(100) gives 0 to 99, so 10 from the level and 5 on top win for draws 0 to 14, which is
    /// 15 percent. A level chance of 0 leaves both lists empty, so the extra percent alone brings
    /// nobody.
    /// </summary>
    bool CheckCreateSpecialCustomer() =>
        (_isSpecialLevel ? _specialCustomers : _specialCustomersInQueue).Count > 0
            && specialFixWeight + SpecialProbability > Game.Current.Random.Next(100);

    /// <summary>Somebody who is not on stage; only if all are, somebody comes twice.</summary>
    int GetCustomerId()
    {
        var random = Game.Current.Random;
        if (_customersInQueue.Count == 0)
        {
            var normal = _customerPool.Keys.Where(id => !_customerConfig.IsSpecial(id)).ToArray();
            return normal[random.Next(normal.Length)];
        }
        var index = random.Next(_customersInQueue.Count);
        var chosen = _customersInQueue[index];
        _customersInQueue.RemoveAt(index);
        return chosen;
    }

    int GetSpecialCustomerId()
    {
        var guests = _isSpecialLevel ? _specialCustomers : _specialCustomersInQueue;
        var draw = Game.Current.Random.Next(Math.Max(1, guests.Sum(row => row.Probability)));
        // Weights are taken off the draw until it is used up: with weights 30 and 70, a draw of 45
        // falls to 15, then to -55, so the second guest comes.
        var chosen = guests.Find(row => (draw -= row.Probability) <= 0) ?? guests[^1];
        // He is out of the draw until Return queues him again; with the level's own weights he
        // stays in and may come twice.
        if (!_isSpecialLevel) guests.Remove(chosen);
        return chosen.Id;
    }

    CustomerEntity CreateCustomer(int id)
    {
        var guest = Game.Current.Templates.Create(_customerPool[id], manager.Root)!.Get<CustomerEntity>()!;
        var menu = Game.Current.Templates.Create(MenuAddress, guest.Object)!;
        menu.Name = "Menu";
        menu.Position = manager.IsTop ? HighMenu : LowMenu;
        guest.Initialize(menu.Get<MenuEntity>()!, levelInfo, recycle);
        return guest;
    }

    /// <summary>Waits behind the scene. Everybody does so from the start, so the game never stumbles when one first comes.</summary>
    void Cache(CustomerEntity guest)
    {
        guest.Object.IsActive = false;
        if (!_caches.TryGetValue(guest.Id, out var cached)) _caches[guest.Id] = cached = new();
        cached.Push(guest);
    }

    /// <summary>
    /// Two guests of one normal id can be out together. The check queues that id only once, so it
    /// is not drawn more often than the others.
    /// </summary>
    public void Return(CustomerEntity guest)
    {
        Cache(guest);
        if (_customerConfig.IsSpecial(guest.Id)) _specialCustomersInQueue.Add(_customerConfig.QueryById(guest.Id)!);
        else if (!_customersInQueue.Contains(guest.Id)) _customersInQueue.Add(guest.Id);
    }
}
