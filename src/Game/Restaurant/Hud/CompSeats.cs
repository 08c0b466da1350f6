/*
 * Mirrors the guests of one restaurant on a strip of small seats. CompSeats creates the seats and
 * finds them by number; each CompSeat picks the customer messages of its side and index and hands
 * them to its CompCustomer, which draws the face, the mood and the dishes. A visit runs from
 * CustomerEnter over the entry progress to ArrivedSeat, then through moods and orders to
 * CustomerLeft. _customerArrived parts the walk from the stay and decides which updates count.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>
/// The member names are part of the picture addresses in ShowFace, so both must change together.
/// None is what a new guest component starts with; no progress yields it, so the first face is
/// loaded in any case.
/// </summary>
public enum MoodType { None = 0, Happy = 1, Normal = 2, Angry = 3 }

/// <summary>The four seats of one side's restaurant, small enough to be seen from the other.</summary>
public sealed class CompSeats : AbstractUIComponent
{
    const int Seats = 4;

    readonly List<CompSeat> _seatList = [];

    [Child] readonly List _listSeats = null!;

    /// <summary>
    /// To be called once, before any query: each call adds four more seats, numbered from 1 to 4.
    /// </summary>
    public void Initialize(PlayerType playerType)
    {
        for (var index = 1; index <= Seats; index++)
        {
            var seat = (CompSeat)_listSeats.AddItem()!;
            seat.Initialize(index, playerType);
            _seatList.Add(seat);
        }
    }

    /// <summary>
    /// Null for a number outside 1 to 4. QueryCompSeats keeps such gaps, so asking for 2 and 7
    /// gives seat 2 and then null, in the order asked.
    /// </summary>
    public CompSeat? QueryCompSeat(int seatIndex) => _seatList.Find(seat => seat.SeatIndex == seatIndex);

    /// <summary>All seats when none is named; null stands for a seat that there is not.</summary>
    public List<CompSeat?> QueryCompSeats(List<int>? seatIndexes) =>
        seatIndexes is { Count: > 0 } ? seatIndexes.ConvertAll(QueryCompSeat) : [.. _seatList];
}

/// <summary>One seat of a strip. It hears of all guests and shows those of its side and number.</summary>
public sealed class CompSeat : AbstractUIComponent
{
    const string Burst = "Assets/Game/Effect/Prefab/Effect_UI_BaoDian_Orange.prefab";
    const string AngryLeave = "Assets/Game/Restaurants/UI/Prefabs/CustomerAngryLeave.prefab";
    const string HappyLeave = "Assets/Game/Restaurants/UI/Prefabs/CustomerHappyLeave.prefab";
    const float BurstScale = 50;
    const float BurstTime = 1.2f;

    [Child("CompCustomer")] readonly CompCustomer _customer = null!;
    [Child] readonly Graph _effectRoot = null!;

    PlayerType _playerType;
    bool _customerArrived;

    /// <summary>From 1.</summary>
    public int SeatIndex { get; private set; }

    /// <summary>Null while the seat is empty.</summary>
    public Image? MoodProgressBar => _customer.Visible ? _customer.MoodProgressBar : null;

    /// <summary>
    /// The listeners are added here and not on construction, since IsHere needs the index and the
    /// side.
    /// </summary>
    public void Initialize(int index, PlayerType playerType)
    {
        SeatIndex = index;
        _playerType = playerType;
        Listen<CustomerEventDefine.CustomerEnter>(message => { if (IsHere(message.PlayerType, message.SeatIndex)) _customer.Enter(); });
        Listen<CustomerEventDefine.UpdateEntryProgress>(message =>
        {
            // Progress that still comes after the arrival is dropped, or it would shrink the face
            // that ArrivedSeat has filled.
            if (IsHere(message.PlayerType, message.SeatIndex) && !_customerArrived) _customer.UpdateEntryProgress(message.Progress);
        });
        Listen<CustomerEventDefine.ArrivedSeat>(message =>
        {
            if (IsHere(message.PlayerType, message.SeatIndex)) ArrivedSeat(message.OrdersCount);
        });
        Listen<CustomerEventDefine.UpdateMood>(message =>
        {
            // During the walk the face stays Normal; moods count from the arrival on.
            if (IsHere(message.PlayerType, message.SeatIndex) && _customerArrived) _customer.UpdateMood(message.Progress);
        });
        Listen<CustomerEventDefine.UpdateOrder>(message =>
        {
            if (IsHere(message.PlayerType, message.SeatIndex) && _customerArrived) _customer.UpdateOrders(message.OrdersCount);
        });
        Listen<CustomerEventDefine.CustomerLeft>(message =>
        {
            if (IsHere(message.PlayerType, message.SeatIndex)) CustomerLeft(message.IsFailToLeave);
        });
    }

    bool IsHere(PlayerType playerType, int seatIndex) => playerType == _playerType && seatIndex == SeatIndex;

    void ArrivedSeat(int ordersCount)
    {
        // Set before anything is drawn, so that the mood and order messages that follow are let
        // through.
        _customerArrived = true;
        _customer.ArrivedSeat();
        _customer.UpdateOrders(ordersCount);
        Start(ShowBurst);
    }

    /// <summary>A later effect of the seat takes its place.</summary>
    async Task ShowBurst()
    {
        var burst = await UiToolkitUtils.CreateObjectToGraph(Burst, _effectRoot, BurstScale);
        await Clock.Game.Delay(BurstTime, this);
        // The effect may be null, or no longer alive if another has replaced it during the wait.
        if (burst is { IsAlive: true }) burst.IsActive = false;
    }

    void CustomerLeft(bool isFailToLeave)
    {
        // Cleared so that the next guest's entry progress is shown again and late moods or orders
        // of this one are ignored.
        _customerArrived = false;
        _customer.Visible = false;
        // Once the level is finished or gone, the seat empties without an effect.
        if (LevelManager.Instance is { IsFinish: false })
            Start(() => UiToolkitUtils.CreateObjectToGraph(isFailToLeave ? AngryLeave : HappyLeave, _effectRoot));
    }
}

/// <summary>A guest on a strip: a face that fills while he walks in, then his mood and a mark for each dish that he wants.</summary>
public sealed class CompCustomer : AbstractUIComponent
{
    const float HappyAbove = 0.5f;
    const float NormalAbove = 0.3f;
    const float ArrivalSwell = 1.25f;
    const float ArrivalTime = 0.5f;

    [Child] readonly Loader _loader = null!;
    [Child] readonly Image _progressBar = null!;
    [Child] readonly List _listDish = null!;
    [Child] readonly Controller _status = null!;

    MoodType _moodStatus;

    public Image MoodProgressBar => _progressBar;

    /// <summary>
    /// Both bounds belong to the lower mood: 0.51 is Happy, exactly 0.5 is Normal, and exactly 0.3
    /// is Angry.
    /// </summary>
    public static MoodType GetMoodStatus(float progress) =>
        progress > HappyAbove ? MoodType.Happy : progress > NormalAbove ? MoodType.Normal : MoodType.Angry;

    public void Enter()
    {
        Visible = true;
        _status.Page = "Walk";
        ShowFace(MoodType.Normal);
        UpdateEntryProgress(0);
    }

    public void UpdateEntryProgress(float progress) => _loader.Amount = progress;

    /// <summary>A scripted guest sits there without having walked in.</summary>
    public void ArrivedSeat()
    {
        Visible = true;
        _status.Page = "Seat";
        UpdateEntryProgress(1);
        // A full bar and a Happy face, until the first UpdateMood message brings the real value.
        UpdateMood(1);
        UiToolkitUtils.ShakeScale(this, ArrivalSwell, ArrivalTime);
    }

    public void UpdateMood(float progress)
    {
        // The bar stops at 0, while the face is chosen from the raw progress; below zero that is
        // Angry all the same.
        _progressBar.Amount = Math.Max(progress, 0);
        ShowFace(GetMoodStatus(progress));
    }

    public void UpdateOrders(int count)
    {
        // Built anew each time: all marks go back first, then one is added per dish, so a count of
        // 0 leaves the list empty.
        _listDish.ReturnAll();
        for (var i = 0; i < count; i++) _listDish.AddItem();
    }

    void ShowFace(MoodType mood)
    {
        // Moods arrive often, and the picture is set only when the face changes. The field
        // outlasts a guest, as does the picture, so the two still agree for the next one.
        if (mood == _moodStatus) return;
        _moodStatus = mood;
        _loader.Url = $"ui://LevelWindowPackage/MoodStatue_{mood}";
    }
}
