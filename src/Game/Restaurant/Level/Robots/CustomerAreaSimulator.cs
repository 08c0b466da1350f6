/*
 * Seats guests for a robot with its own restaurant and keeps the list of those present. A
 * RequestCustomer message for the opponent names a seat, and CreateCustomer fills it if guests may
 * come and the generator has an order. The owner calls OnUpdate to move seats and guests on; a
 * guest leaves the list through the callback that it was given.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Entities;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>The four seats of a robot that has a restaurant of its own, and the guests on them.</summary>
public sealed class CustomerAreaSimulator : IDisposable
{
    readonly EventGroup _events = new();
    readonly List<SimulatedCustomer> _activatedCustomers = [];
    readonly List<CustomerSeatModel> _seats;
    readonly NewOrderGeneratorBase _orderGenerator;
    readonly Robot _robot;
    readonly LevelInfo _levelInfo;
    bool _isCanPresentCustomer;

    public CustomerAreaSimulator(Robot robot, LevelInfo levelInfo)
    {
        _robot = robot;
        _levelInfo = levelInfo;
        // The seats share out the turns 1 to 4 in random order, so no two have the same: seats 1
        // to 4 may get 3, 1, 4, 2.
        var turns = RandomUtils.RandomizeList([1, 2, 3, 4]);
        _seats = [.. turns.Select((turn, i) => new CustomerSeatModel(i + 1, PlayerType.Opponent, turn, null))];
        _orderGenerator = NewOrderGeneratorFactory.Create(levelInfo.LevelController, isRobot: true);
        _events.Listen<LevelEventDefine.StartCreateCustomer>(_ => _isCanPresentCustomer = true);
        _events.Listen<CustomerEventDefine.RequestCustomer>(message =>
        {
            if (message.PlayerType == PlayerType.Opponent) CreateCustomer(message.CustomerSeatModel);
        });
        // Runs over the new list that the getter builds, so a guest may leave _activatedCustomers
        // meanwhile.
        _events.Listen<CustomerEventDefine.SimulatedCustomerModifyMood>(message => GetAllWaitingServicedCustomer()?
            .ForEach(guest => guest.ModifyMoodByPercentage(message.ChangePercentage, message.PauseUpdateMoodTime)));
    }

    /// <summary>The last guest of a level without a clock has gone.</summary>
    public bool CustomerOver => _activatedCustomers.Count == 0 && HasCustomerLimit() && HasNoMoreCustomers();

    /// <summary>
    /// A time limit below 1 means that the level has no clock and ends by its number of guests.
    /// </summary>
    public bool HasCustomerLimit() => _levelInfo.LimitTimer < 1;

    public bool HasNoMoreCustomers() => !_robot.CanCreateCustomer;

    /// <summary>
    /// Nobody comes before StartCreateCustomer. After it, a level with a limit of 60 goes on
    /// creating guests even when the count is used up; one with a limit of 0 stops.
    /// </summary>
    public bool IsCanCreateCustomer() => _isCanPresentCustomer && !(HasCustomerLimit() && HasNoMoreCustomers());

    /// <summary>Those who sit and want something, the most impatient first; null when there is nobody.</summary>
    public List<SimulatedCustomer>? GetAllWaitingServicedCustomer() =>
        _activatedCustomers.Exists(guest => guest.IsCanServer)
            ? [.. _activatedCustomers.Where(guest => guest.IsCanServer).OrderBy(guest => guest.Mood)]
            : null;

    /// <summary>
    /// Index 0 exists whenever there is a list, since the getter returns null and not an empty one.
    /// </summary>
    public SimulatedCustomer? GetWaitingServicedCustomer() => GetAllWaitingServicedCustomer()?[0];

    public void OnUpdate()
    {
        // Finish counts as well, so guests still go on then; in any other status they and the
        // seats stand still.
        if (_robot.Level.Status is not (LevelStatus.Running or LevelStatus.Finish)) return;
        foreach (var seat in _seats) seat.Tick();
        for (var i = _activatedCustomers.Count - 1; i >= 0; i--) _activatedCustomers[i].Tick();   // one who leaves is removed
    }

    public void DoDebugLog() => Robot.Trace(string.Concat(_seats.Select(seat => seat.Customer is SimulatedCustomer guest
        ? $" SeatIndex {seat.Index} CurOrderCount is  {guest.CurOrderCount} \n"
        : $" SeatIndex {seat.Index} Empty \n")));

    /// <summary>
    /// The events go first, so that no request can seat a guest while the seats are being disposed.
    /// </summary>
    public void Dispose()
    {
        _events.Dispose();
        _seats.ForEach(seat => seat.Dispose());
    }

    void CreateCustomer(CustomerSeatModel seat)
    {
        // The generator is asked last, so no order is made for a guest who may not come. Without
        // an order the seat stays as it is.
        if (!IsCanCreateCustomer() || _orderGenerator.GenerateOrder(PlayerType.Player) is not { } order) return;
        var guest = new SimulatedCustomer(_robot, seat, order, _levelInfo.GenerateEnergy(), ReleaseCustomer);
        seat.Customer = guest;
        _activatedCustomers.Add(guest);
        CustomerEventDefine.GenerateCustomer.SendEventMessage(PlayerType.Opponent);
    }

    void ReleaseCustomer(SimulatedCustomer customer) => _activatedCustomers.Remove(customer);
}
