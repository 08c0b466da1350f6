/*
 * Chooses guests, brings them to seats and takes them back for another visit. LoadGuests has to
 * run first, since it fills the pool and the queues from which GetCustomer draws;
 * StartCreateCustomer then opens the gate that IsCanCreateCustomer checks. Guests arrive by the
 * clock through TryCreateCustomer or at a seat's request through SeatAsks, and both ways end in
 * Place. RecycleObjCustomer closes the circle by caching a guest and making him available to the
 * draw again.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

// Who comes, when, and from which side. Guests who have left are used again.
public sealed partial class CustomerManager
{
    const string MenuAddress = "Assets/Game/Restaurants/Common/Prefabs/Menu/Menu_Top.prefab";
    const float NoRate = -1;
    const int AnySeat = -1;
    const int LastLeftSeat = 2;

    static readonly Vector3 HighMenu = new(0.68f, -2.15f, 0);
    static readonly Vector3 LowMenu = new(0.68f, -3.34f, 0);

    readonly Dictionary<int, string> _customerPool = [];
    readonly List<int> _customersInQueue = [];
    readonly List<CustomerEntry> _specialCustomers = [];        // with the level's own weights
    readonly List<CustomerEntry> _specialCustomersInQueue = [];
    bool _isCanPresentCustomer;
    bool _isSpecialLevel;
    /// <summary>
    /// Holds the level time at which the next guest is due, not when the last one came.
    /// </summary>
    float _lastCustomerGenerateTime;

    int SpecialProbability => _levelInfo.LevelEntry.SpecialCusProbability;

    public void StartCreateCustomer()
    {
        _isCanPresentCustomer = true;
        _lastCustomerGenerateTime = Level.TotalIntervalTime + _levelInfo.StartWaitTIme;
    }

    public bool IsCanCreateCustomer(PlayerType playerType)
    {
        if (!_isCanPresentCustomer || Level.IsFinish || HasCustomerLimit() && HasNoMoreCustomers()) return false;
        return _generateCustomerType == GenerateCustomerType.CoveringSeat || Level.TotalIntervalTime >= _lastCustomerGenerateTime;
    }

    /// <summary>A level against the clock never runs out of guests.</summary>
    bool HasCustomerLimit() => _levelInfo.LimitTimer < 1;

    static bool HasNoMoreCustomers() => !Level.CanCreateCustomer;

    void TryCreateCustomer()
    {
        if (!IsCanCreateCustomer(PlayerType.Player) || SeatManager.TryGetEmptySeat() is not { } seat) return;
        GenerateCustomer(seat, NoRate);
    }

    /// <summary>A scripted guest who sits already. He is not counted.</summary>
    public void ForceCreateCustomer(List<int> dishes, float rate, int seatIndex, int energyCount)
    {
        if (Seat(seatIndex) is not { } seat) return;
        var guest = GetCustomer(forceNormal: false);
        _activatedCustomers.Add(guest);
        guest.Refresh(seat, InitialPosition[0], InitialPosition[1], isForceInit: true, dishes, energyCount);
        if (rate > 0)
        {
            // Here the rate is a share of MaxMood, so 0.5 sets half of it; in Place it changes the
            // current mood.
            guest.ModifyMoodWithMaxMood(rate);
            guest.UpdateMood();
        }
        // A scripted guest pushes the next arrival back by one Spawn too, though he sends no
        // GenerateCustomer event.
        _lastCustomerGenerateTime += _levelInfo.Spawn;
    }

    public void ForceCreateCustomerWithRate(float rate, int seatIndex)
    {
        if (Seat(seatIndex) is { } seat) GenerateCustomer(seat, rate);
    }

    CustomerSeatEntry? Seat(int index) => index == AnySeat ? SeatManager.TryGetEmptySeat() : SeatManager.GetSeatByIndex(index);

    /// <summary>The next guest is due a while after this one was, also when this one had to wait for a seat.</summary>
    void GenerateCustomer(CustomerSeatEntry seat, float moodRate)
    {
        Place(seat, moodRate, _levelInfo.NearestSeat);
        // Adds to the due time, not to the present: with a Spawn of 5, a guest due at 10 who is
        // seated at 17 leaves the next one due at 15, who may then follow at once.
        _lastCustomerGenerateTime += _levelInfo.Spawn;
        CustomerEventDefine.GenerateCustomer.SendEventMessage(PlayerType.Player);
    }

    void SeatAsks(CustomerEventDefine.RequestCustomer request)
    {
        var isShared = _levelInfo.LevelEntry.SameScreenAndStandalone;
        if (request.PlayerType != PlayerType.Player && !isShared
            || !IsCanCreateCustomer(request.PlayerType)
            || request.CustomerSeatModel.Entry is not { } seat)
            return;
        Place(seat, request.MoodRate, _levelInfo.NearestSeat || isShared);
        CustomerEventDefine.GenerateCustomer.SendEventMessage(request.PlayerType);
    }

    void Place(CustomerSeatEntry seat, float moodRate, bool isNearest)
    {
        var guest = GetCustomer(forceNormal: false);
        // The nearest end is InitialPosition[0] for seats up to 2 and InitialPosition[1] from seat
        // 3 on; otherwise chance picks. Refresh gets the opposite end as well.
        var entry = isNearest ? seat.Index > LastLeftSeat ? 1 : 0 : Game.Current.Random.Next(2);
        _activatedCustomers.Add(guest);
        guest.Refresh(seat, InitialPosition[entry], InitialPosition[1 - entry], isForceInit: false, null, 0);
        // ModifyMood multiplies by 1 + rate, so 0 changes nothing and -0.25 asks for three
        // quarters; -1 is kept apart to mean no change.
        if (moodRate > NoRate) guest.ModifyMood(moodRate);
    }

    /// <summary>Finds out who may come to this level.</summary>
    void LoadGuests()
    {
        var ids = GameConfig.Current.Get<RestaurantConfig>().QueryCustomerByRegionId(_levelInfo.Region) ?? [];
        var weights = _levelInfo.LevelEntry.SpecialCusWeight;
        _isSpecialLevel = SpecialProbability > 0 && weights is { Count: > 0 };
        // Without a chance for special guests the region's are dropped; with a chance and weights
        // the weighted ones replace them; with a chance but no weights they stay, with the
        // probabilities of their config rows.
        if (SpecialProbability <= 0 || _isSpecialLevel) ids = ids.FindAll(id => !_customerConfig.IsSpecial(id));
        if (_isSpecialLevel) ids = [.. ids, .. weights.Select(weight => weight.CustomerId)];
        foreach (var id in ids)
        {
            var isSpecial = _customerConfig.IsSpecial(id);
            var address = $"Assets/Game/Restaurants/Common/Prefabs/{(isSpecial ? "SpecialCustomer" : "Customer")}/{id}.prefab";
            if (!Game.Current.Content.Exists(address)) { Log.Error($"[Guests] There is no guest '{address}'"); continue; }
            _customerPool[id] = address;
            if (!isSpecial) { _customersInQueue.Add(id); continue; }
            // A copy, because the level's weight is written into the row and must not reach the
            // shared config.
            var row = CopyUtils.DeepCopy(_customerConfig.QueryById(id)!);
            if (_isSpecialLevel) row.Probability = weights.Find(weight => weight.CustomerId == id)!.Weight;
            _specialCustomers.Add(row);
            _specialCustomersInQueue.Add(row);
        }
        foreach (var id in _customersInQueue) Cache(CreateCustomer(id));
    }

    CustomerEntity GetCustomer(bool forceNormal)
    {
        var id = !forceNormal && CheckCreateSpecialCustomer() ? GetSpecialCustomerId() : GetCustomerId();
        return _caches.TryGetValue(id, out var cached) && cached.TryPop(out var guest) ? guest : CreateCustomer(id);
    }

    /// <summary>
    /// The draw runs from 0 to 99, so a sum of 30 lets a special guest through for 0 to 29, which
    /// is 30 percent.
    /// </summary>
    bool CheckCreateSpecialCustomer() =>
        (_isSpecialLevel ? _specialCustomers : _specialCustomersInQueue).Count > 0
            && _specialCustomerFixWeight + SpecialProbability > Game.Current.Random.Next(100);

    /// <summary>Somebody who is not on stage; only if all are, somebody comes twice.</summary>
    int GetCustomerId()
    {
        var random = Game.Current.Random;
        if (_customersInQueue.Count == 0)
        {
            // This id is not taken from the queue, so its guest may be on stage already;
            // GetCustomer creates another when the cache has none.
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
        // Each row in turn takes its weight off the draw until nothing is left: with weights 30
        // and 70, a draw of 50 becomes 20, then -50, which picks the second.
        var chosen = guests.Find(row => (draw -= row.Probability) <= 0) ?? guests[^1];
        // Without level weights, a special guest stays out of the draw until he is recycled; with
        // them he can be drawn again meanwhile.
        if (!_isSpecialLevel) guests.Remove(chosen);
        return chosen.Id;
    }

    CustomerEntity CreateCustomer(int id)
    {
        var guest = Game.Current.Templates.Create(_customerPool[id], Root)!.Get<CustomerEntity>()!;
        var menu = Game.Current.Templates.Create(MenuAddress, guest.Object)!;
        (menu.Name, menu.Position) = ("Menu", IsTop ? HighMenu : LowMenu);
        guest.Initialize(menu.Get<MenuEntity>()!, _levelInfo, RecycleObjCustomer);
        return guest;
    }

    /// <summary>Waits behind the scene. Regular guests do so from the start, so the game never stumbles when one first comes.</summary>
    void Cache(CustomerEntity guest)
    {
        guest.Object.IsActive = false;
        if (!_caches.TryGetValue(guest.Id, out var cached)) _caches[guest.Id] = cached = new();
        cached.Push(guest);
    }

    void RecycleObjCustomer(CustomerEntity guest)
    {
        guest.Rest();
        Cache(guest);
        // A regular id can be on stage twice after the queue ran dry; the check keeps it from
        // being queued twice, which would double its chance.
        if (!_customerConfig.IsSpecial(guest.Id)) { if (!_customersInQueue.Contains(guest.Id)) _customersInQueue.Add(guest.Id); }
        else if (_customerConfig.QueryById(guest.Id) is { } row) _specialCustomersInQueue.Add(row);
        _activatedCustomers.Remove(guest);
    }
}
