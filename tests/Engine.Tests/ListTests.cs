/*
 * Checks by the places of rows on the screen that VirtualList shows the right part of a long list
 * while it knows most heights only by guess. The constructor gives each test a Game and a list of
 * 900 by 1200 whose key, renderer and heights come from _lines. A test changes _lines and then
 * sets ItemCount, which makes the list take up the change. ScreenTop and AssertViewIsFilled judge
 * the result, and Pull plays a finger. The last test is about the plain List.
 */
namespace Torvik.Quenbar.Engine.Tests;

public sealed class ListTests : IDisposable
{
    const string Row = "ui://Kit/Badge";   // any component serves

    /// <summary>
    /// Made before the constructor's body runs, which needs a current game to put the list on its
    /// stage.
    /// </summary>
    readonly Game _game = new();
    readonly List<int> _lines = [.. Enumerable.Range(0, 10_000)];
    readonly VirtualList _list;

    sealed class OwnRow : UIComponent;

    public ListTests()
    {
        _list = Authored.Component<VirtualList>($"""<virtualList size="900,1200" item="{Row}" gap="0,10" header="{Row}"/>""");
        _list.ItemKey = index => _lines[index];
        _list.ItemRenderer = (index, item) =>
        {
            item.Data = _lines[index];
            item.Height = HeightOf(_lines[index]);
        };
    }

    public void Dispose() => _game.Dispose();

    static float HeightOf(int line) => 60 + Math.Abs(line) * 37 % 300;

    /// <summary>
    /// Single also makes this fail when the line is not in view, or is there twice.
    /// </summary>
    float ScreenTop(int line) => _list.VisibleItems.Single(shown => line.Equals(shown.Item.Data)).Item.ToRoot(default).Y;

    /// <summary>
    /// Moves in 20 parts with a step after each, so that the list sees a drag and not a jump: 100
    /// to 700 goes 30 units at a time. Places are turned into pixels, which the pointers take.
    /// </summary>
    void Pull(float from, float to)
    {
        _game.Pointers.PressAt(0, Vector2.Transform(new(300, from), _game.View.ToPixels));
        for (var i = 1; i <= 20; i++)
        {
            _game.Pointers.MoveTo(0, Vector2.Transform(new(300, from + (to - from) * i / 20), _game.View.ToPixels));
            _game.Step();
        }
        _game.Pointers.ReleaseAt(0, Vector2.Transform(new(300, to), _game.View.ToPixels));
        _game.Step();
    }

    /// <summary>
    /// Rows must be few, in order, show the line of their index, stand exactly 10 apart, and reach
    /// from the top edge to the bottom one at 1200.
    /// </summary>
    void AssertViewIsFilled()
    {
        var shown = _list.VisibleItems;
        Assert.InRange(shown.Count, 3, 20);
        Assert.Equal(shown.Select(one => one.Item), _list.Children);
        Assert.All(shown, one => Assert.Equal(_lines[one.Index], one.Item.Data));
        Assert.All(shown.Zip(shown.Skip(1)), pair => Assert.Equal(pair.First.Item.Y + pair.First.Item.Height + 10, pair.Second.Item.Y));
        Assert.True(shown[0].Item.ToRoot(default).Y <= 0.5f);
        Assert.True(shown[^1].Item.ToRoot(shown[^1].Item.Size).Y >= 1199.5f);
    }

    [Theory]
    [InlineData(5000, ScrollPlace.Top, false, 0)]
    [InlineData(5000, ScrollPlace.Middle, true, 0.5f)]
    [InlineData(9999, ScrollPlace.Nearest, false, 1)]
    [InlineData(9999, ScrollPlace.Nearest, true, 1)]
    public void Scrolling_to_an_index_arrives_although_the_heights_were_only_guessed(int line, ScrollPlace place, bool animated, float part)
    {
        _list.ItemCount = _lines.Count;
        _list.ScrollToIndex(line, animated, place);
        _game.Run(animated ? 0.5 : 0);
        Assert.Equal((1200 - HeightOf(line)) * part, ScreenTop(line), 0.5f);
        Assert.Equal(line == 9999, _list.Pane.IsAtBottom);
        AssertViewIsFilled();
    }

    [Fact]
    public void Rows_do_not_jump_while_those_above_them_are_measured()
    {
        _list.ItemCount = _lines.Count;
        _list.Pane.ScrollToBottom();
        for (var i = 0; i < 100; i++)
        {
            var line = (int)_list.VisibleItems[1].Item.Data!;
            var before = ScreenTop(line);
            // Rows coming in above get their real height only now. The difference from the guess
            // must not show, so the row in view moves by exactly 170.
            _list.Pane.Position -= new Vector2(0, 170);
            Assert.Equal(before + 170, ScreenTop(line), 0.5f);
            AssertViewIsFilled();
        }
    }

    [Fact]
    public void The_view_holds_when_rows_come_at_either_end_and_stays_filled_when_they_go()
    {
        _list.ItemCount = _lines.Count;
        _list.ScrollToIndex(300, place: ScrollPlace.Top);
        _lines.InsertRange(0, Enumerable.Range(-50, 50));
        _lines.AddRange(Enumerable.Range(10_000, 30));
        _list.ItemCount = _lines.Count;
        Assert.Equal(0, ScreenTop(300), 0.5f);
        AssertViewIsFilled();
        // Keeps only lines -50 to -31. The row that held the view is gone, so the list has to
        // settle at its new end.
        _lines.RemoveRange(20, _lines.Count - 20);
        _list.ItemCount = _lines.Count;
        Assert.True(_list.Pane.IsAtBottom);
        AssertViewIsFilled();
        _list.ItemCount = 0;
        Assert.Empty(_list.Children);
    }

    [Fact]
    public void Older_rows_come_between_a_spacer_and_the_row_that_is_held()
    {
        _list.ItemKey = index => index == 0 ? null : _lines[index];
        _list.ItemProvider = index => index == 0 ? "ui://Kit/Spinner" : Row;
        _list.ItemCount = _lines.Count;
        var before = ScreenTop(1);
        _lines.InsertRange(1, Enumerable.Range(-20, 20));
        _list.ItemCount = _lines.Count;
        Assert.Equal(before, ScreenTop(1), 0.5f);
        Assert.All(_list.VisibleItems, shown => Assert.Equal(Row, shown.Item.Url));
        AssertViewIsFilled();
    }

    [Fact]
    public void A_grid_ends_with_a_row_that_is_not_full()
    {
        _list.Columns = 4;
        _list.ItemRenderer = (_, item) => item.Size = new(200, 190);
        _list.ItemCount = 102;
        _list.ScrollToIndex(101);
        // Of 102 items the last row holds two, 100 and 101. The latter is in the second column, at
        // 200 across, and ends at the bottom: 1200 - 190 = 1010.
        Assert.Equal(new(200, 1010), _list.ItemAt(101)!.ToRoot(default));
        Assert.Equal(0, _list.VisibleItems[0].Index % 4);
    }

    [Fact]
    public void Known_heights_give_exact_places_and_a_row_class_belongs_to_one_list()
    {
        _list.Bind<OwnRow>();
        _list.ItemHeight = HeightOf;
        _list.ItemCount = 500;
        // Exact although row 400 has not been made, since ItemHeight answers for rows out of view.
        Assert.Equal(Enumerable.Range(0, 400).Sum(line => HeightOf(line) + 10), _list.ItemTop(400));
        Assert.IsType<OwnRow>(_list.ItemAt(0));
        Assert.Null(_list.ItemAt(400));
        Assert.IsNotType<OwnRow>(Authored.Component<List>($"""<list item="{Row}"/>""").AddItem());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_pull_opens_the_header_and_older_rows_take_its_place(bool byWheel)
    {
        var pane = _list.Pane;
        _list.ItemCount = _lines.Count;
        // Let go beyond its own height, the header stays open at that height; otherwise it closes,
        // as after the first pull of 50.
        pane.PullDownReleased += () => pane.LockHeader(pane.Header!.Height > pane.HeaderHeight ? pane.HeaderHeight : 0);
        Pull(100, 150);
        _game.Run(1);
        Assert.Equal(0, ScreenTop(0));
        if (byWheel) _game.Pointers.Wheel(new(0, 1));
        else Pull(100, 700);
        _game.Run(1);
        Assert.Equal(pane.HeaderHeight, pane.Header!.Height);
        pane.LockHeader(0);
        _lines.InsertRange(0, Enumerable.Range(-20, 20));
        _list.ItemCount = _lines.Count;
        _game.Run(1);
        Assert.Equal(pane.HeaderHeight, ScreenTop(0), 0.5f);
        Assert.False(pane.Header.Visible);
        AssertViewIsFilled();
    }

    [Fact]
    public void A_plain_list_follows_its_items_room_and_keeps_their_order()
    {
        var list = Authored.Component<List>($"""<list size="900,900" item="{Row}"/>""");
        var (first, second, third) = (list.AddItem()!, list.AddItem()!, list.AddItem()!);
        list.LayOut();
        first.Height = 200;
        Assert.Equal(200, second.ToRoot(default).Y);
        second.Visible = false;
        Assert.Equal(200, third.ToRoot(default).Y);
        list.BringToFront(first);
        list.LayOut();
        // The first item, now in front, still stands first: BringToFront changes what covers what,
        // not the layout. The hidden second takes no room.
        Assert.Equal((0, 200), (first.Y, third.Y));
    }
}
