/*
 * Tests how UISystem stacks windows: which ones a new window hides, which come back when it
 * closes, and in what order they lie on the stage. Announce adds the entry that describes a window
 * type, Open announces and opens it and waits a second, and Shown lists the names on the stage
 * from bottom to top. The constructor starts the services and registers a UISystem, which the
 * helpers then reach through UISystem.Current. _closed gathers the names from the ViewDidClose
 * event.
 */
namespace Torvik.Quenbar.Tests.UI;

public sealed class StackTests : IDisposable
{
    readonly GameRig _rig = GameRig.Start();
    readonly EventGroup _events = new();
    readonly List<string> _closed = [];

    public StackTests()
    {
        CoreServices.Start();
        PersistentObjectLocator.Register(new UISystem());
        _events.Listen<UISystemEventDefine.ViewDidClose>(message => _closed.Add(message.WindowView.Name));
    }

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// Its set-up is complete at once. The derived types are empty because only their names matter:
    /// entries and lookups go by the type name.
    /// </summary>
    class PlainWindow : UIWindowView
    {
        public override Task Initialize<T>(T data) => Task.CompletedTask;
    }

    sealed class Street : PlainWindow;

    sealed class Shop : PlainWindow;

    sealed class Offer : PlainWindow;

    sealed class Gift : PlainWindow;

    /// <summary>
    /// Writes down its own calls, so that a test can see that each came once and in order.
    /// </summary>
    sealed class Note : PlainWindow
    {
        public string Heard { get; private set; } = "";

        public override void OnShown() => Heard += "shown ";

        public override void OnHide() => Heard += "hidden";
    }

    /// <summary>
    /// Throws from the call itself and does not return a failed task.
    /// </summary>
    sealed class BrokenWindow : UIWindowView
    {
        public override Task Initialize<T>(T data) => throw new InvalidOperationException("burnt");
    }

    /// <summary>
    /// Each call appends an entry, even for a type that has one already. All entries share the same
    /// panel and differ only in name and flags.
    /// </summary>
    static void Announce<T>(UIMode mode = UIMode.None, bool modal = false, bool canHide = true) => UISystem.Current.UIData.ViewEntries.Add(
        new()
        {
            ViewClass = typeof(T).Name,
            Mode = mode,
            Modal = modal,
            CanHide = canHide,
            Package = new("Kit", "Interface/Common/"),
            ComponentName = "Panel"
        });

    /// <summary>
    /// The second that runs covers the entrance, so callers get a window that is ready. The lookup
    /// gives null if the window did not open, and the caller's next use of it would then fail.
    /// </summary>
    T Open<T>(UIMode mode = UIMode.None, bool modal = false, bool canHide = true) where T : UIWindowView
    {
        Announce<T>(mode, modal, canHide);
        Work.Start(() => UISystem.Current.Open<T>());
        _rig.Run(1);
        return (T)UISystem.Current.FindUIView(typeof(T).Name)!;
    }

    void Close(UIWindowView window)
    {
        window.Close();
        _rig.Run(1);
    }

    /// <summary>
    /// Looks only at windows that are direct children of the stage, so hidden windows, the veil and
    /// other objects do not appear.
    /// </summary>
    string Shown => string.Join(" ", Game.Current.Stage.Children.OfType<UIWindowView>().Select(window => window.Name));

    [Fact]
    public void A_window_that_fills_the_screen_hides_the_others_and_brings_them_back()
    {
        Open<Street>();
        Open<Gift>(canHide: false);
        var shop = Open<Shop>(UIMode.All);
        // Shop takes the street away, but not Gift, which was announced with canHide: false.
        Assert.Equal("Gift Shop", Shown);
        Close(shop);
        Assert.Equal("Gift Street", Shown);   // the one that comes back lies on top
        Assert.Equal(["Shop"], _closed);
    }

    [Fact]
    public void A_box_hides_only_other_boxes()
    {
        Open<Street>();
        var offer = Open<Offer>(UIMode.Modal, modal: true);
        var gift = Open<Gift>(UIMode.Modal, modal: true);
        // Gift takes the place of Offer, the other box, while the street stays visible below.
        Assert.Equal("Street Gift", Shown);
        Close(gift);
        Assert.Equal("Street Offer", Shown);
        Close(offer);
        Assert.Equal("Street", Shown);
        Assert.False(UISystem.HasModalLayer());
    }

    [Theory]
    [InlineData(UIMode.All, "Gift", "Street")]
    [InlineData(UIMode.Modal, "Street Gift", "Street")]   // a box takes no plain window over, but stays above it
    public void What_a_closed_window_hid_waits_for_the_next_one_above_it(UIMode mode, string afterFirst, string afterSecond)
    {
        Open<Street>();
        var shop = Open<Shop>(UIMode.All);
        var gift = Open<Gift>(mode, modal: true);
        // With All, Gift had hidden Shop, so closing Shop shows nothing new and the street waits
        // for Gift to close. With Modal, Shop was still visible, so the street comes back at once,
        // below Gift.
        Close(shop);
        Assert.Equal(afterFirst, Shown);
        Close(gift);
        Assert.Equal(afterSecond, Shown);
    }

    [Fact]
    public void A_message_over_a_closing_window_stays_above_the_one_that_comes_back()
    {
        Open<Offer>(UIMode.Modal, modal: true);
        var gift = Open<Gift>(UIMode.Modal, modal: true);
        var message = Game.Current.Stage.Add(new Graph { Name = "Message" });
        Close(gift);
        // Offer returns just above the veil and not at the very top, where it would cover the
        // message.
        Assert.Equal(["Veil", "Offer", "Message"], Game.Current.Stage.Children.Select(child => child.Name));
    }

    [Fact]
    public void A_hidden_window_that_is_opened_again_is_shown_and_can_be_hidden_anew()
    {
        Open<Street>(UIMode.All);
        var shop = Open<Shop>(UIMode.All);
        // The hidden street is opened a second time while Shop is in front. It must change places
        // with Shop, and later be hidden and brought back by Gift like any other window.
        Open<Street>();
        Assert.Equal("Street", Shown);
        var gift = Open<Gift>(UIMode.All);
        Assert.Equal("Gift", Shown);
        Close(gift);
        Assert.Equal("Street", Shown);
        // Shop is hidden by now, and closing it must not disturb the street.
        Close(shop);
        Assert.Equal("Street", Shown);
    }

    [Fact]
    public void A_window_closed_while_hidden_never_comes_back()
    {
        var offer = Open<Offer>(UIMode.Modal, modal: true);
        var gift = Open<Gift>(UIMode.Modal, modal: true);
        // Closing works on a hidden window too and is announced at once. Gift must then forget it,
        // or it would bring back a window that is closed.
        Close(offer);
        Assert.Equal(["Offer"], _closed);
        Close(gift);
        Assert.Equal("", Shown);
        Assert.Empty(UISystem.Current.UIManager.Views);
    }

    [Fact]
    public void A_window_that_pops_up_lies_over_a_dimmed_stage_and_goes_with_a_touch_beside_it()
    {
        Open<Street>(UIMode.All);
        Announce<Note>(UIMode.All, modal: true);
        // Changes the entry added last, so it has to follow Announce directly and come before the
        // window opens.
        UISystem.Current.UIData.ViewEntries[^1].FullScreen = false;
        Work.Start(() => UISystem.Current.PopUpWindow<Note>());
        _rig.Run(1);
        var note = (Note)UISystem.Current.GetTopWindow()!;
        _rig.TapAt(note.CentreInRoot).Run(1);
        Assert.Equal(("Street Note", "shown ", true), (Shown, note.Heard, UISystem.HasModalLayer()));
        // The point (5, 5) lies beside the window; the touch must close it and take the veil away
        // as well.
        _rig.TapAt(new(5)).Run(1);
        Assert.Equal(("Street", "shown hidden", false), (Shown, note.Heard, UISystem.HasModalLayer()));
    }

    [Theory]
    [InlineData(0.02)]
    [InlineData(0.2)]
    public void A_window_closed_while_it_still_opens_is_gone_and_frees_the_touches(double after)
    {
        Announce<Offer>(modal: true);
        Work.Start(() => UISystem.Current.Open<Offer>());
        _rig.Run(after);
        // Touches are blocked while a window opens. Closing it halfway must lift that block, at
        // 0.02 s as well as at 0.2 s.
        Assert.False(UITouchController.IsEnabled);
        UISystem.Current.GetTopWindow()!.Close();
        _rig.Run(1);
        Assert.Equal(["Offer"], _closed);
        Assert.True(UITouchController.IsEnabled);
        Assert.False(UISystem.HasModalLayer());
    }

    [Fact]
    public async Task A_window_that_cannot_open_leaves_the_game_as_it_was()
    {
        Open<Street>();
        Announce<BrokenWindow>();
        await Assert.ThrowsAsync<InvalidOperationException>(() => UISystem.Current.Open<BrokenWindow>());
        Assert.Equal("Street", Shown);
        Assert.True(UITouchController.IsEnabled);
        // If this stayed true after the failure, the system would look busy although nothing is
        // opening.
        Assert.False(UISystem.Current.IsOpening);
    }
}
