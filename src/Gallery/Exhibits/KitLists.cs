/*
 * Demonstrates virtual lists with rows of differing height. List builds the panel and an empty
 * list; the exhibit then supplies a renderer and a count, and the list calls the renderer with a
 * row to fill. FillMixed derives a row's whole content from its number, so a reused row always
 * comes out the same for the same number.
 */
namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Lists that are too long to exist as a whole.</summary>
public static class KitLists
{
    static readonly string[] Names = ["Hana", "Bruno", "Mia", "Otto", "Priya", "Sam", "Noor"];
    static readonly string[] Icons = ["dish", "heart", "star", "like", "gift-blue"];
    static readonly string[] Sayings = ["", " has a card to give away", " has served a hundred guests and not burnt a single waffle"];

    [Exhibit("Kit/LongList")]
    public static void LongList(Showcase show)
    {
        var list = TenThousandRows(show);
        show.Shot("top").Drag(new(540, 1800), new(540, 900), 0.15).Strip("glide", 0.8);
        // Indexes start at 0, so 9999 is the last of the 10,000 rows.
        list.ScrollToIndex(9999, animated: true);
        show.Run(0.5).Shot("end");
    }

    [Exhibit("Kit/PullToRefresh")]
    public static void PullToRefresh(Showcase show)
    {
        var list = List(show, "Team chat");
        var oldest = 101;
        // The key follows the message and not its place: number 101 is at index 0 first and at
        // index 20 after one refresh, still with key 101.
        list.ItemKey = index => oldest + index;
        list.ItemRenderer = (index, row) => FillMixed(row, oldest + index);
        list.ItemCount = 20;
        list.Pane.SetHeader("ui://Kit/PullHeader");
        PullHeader.OnPull(list, async () =>
        {
            await Clock.Real.Delay(1, list);
            // Steps back by 20 but never below number 1: 101, 81, 61, 41, 21, 1, then 0 more rows.
            // The variable oldest changes before the count, so rows rendered for the new count
            // already use the new numbers.
            var older = Math.Min(20, oldest - 1);
            oldest -= older;
            list.ItemCount += older;
        });
        Vector2 Pixels(float y) => Vector2.Transform(new(540, y), show.Game.View.ToPixels);
        show.Game.Pointers.PressAt(0, Pixels(500));
        // Moves in small steps with a frame after each, as a finger would, and pauses for a
        // picture at 780, before the pull is complete.
        for (var y = 510; y <= 900; y += 10)
        {
            show.Game.Pointers.MoveTo(0, Pixels(y));
            show.Run(1 / 60.0);
            if (y == 780) show.Shot("1-pulled");
        }
        show.Shot("2-ready");
        show.Game.Pointers.ReleaseAt(0, Pixels(900));
        show.Run(0.6).Shot("3-loading").Run(1).Shot("4-older");
    }

    /// <summary>Their heights are known only once their texts are set.</summary>
    public static VirtualList TenThousandRows(Showcase show)
    {
        var list = List(show, "10,000 rows");
        list.ItemRenderer = (index, row) => FillMixed(row, index + 1);
        list.ItemCount = 10_000;
        return list;
    }

    /// <summary>
    /// The number must not be negative, since its remainder picks the icon. Zero is shown as 2340.
    /// </summary>
    internal static void Fill(UIComponent row, int number, string title)
    {
        row.Child<Loader>("icon")!.Src = $"ui://Kit/icon-{Icons[number % Icons.Length]}-small";
        row.Child<Text>("title")!.Value = title;
        row.Child<Loader>("valueIcon")!.Src = "ui://Kit/icon-trophy-small";
        row.Child<Text>("value")!.Value = $"{(number == 0 ? 2340 : number)}";
    }

    static void FillMixed(UIComponent row, int number)
    {
        // The two remainders mix the lengths without chance: number 5 gives 35 % 11 % 3 = 2, so
        // Sam gets the long saying.
        Fill(row, number, Names[number % Names.Length] + Sayings[number * 7 % 11 % Sayings.Length]);
        var title = row.Child<Text>("title")!;
        (title.Breaks, title.Fit) = (true, TextFit.None);
        // The height is read after text and wrapping are set, since both decide it. A text 60 high
        // keeps the minimum of 140, one 150 high gives 214.
        row.Height = Math.Max(140, title.TextHeight + 64);
    }

    static VirtualList List(Showcase show, string title)
    {
        KitFields.Panel(show, title, new(80, 200), 1900);
        return show.Game.Stage.Add(new VirtualList
        {
            Item = "ui://Kit/ValueRow",
            Position = new(120, 300),
            Size = new(840, 1750),
            Gap = new(0, 16),
            EndPadding = new(0, 10),
        });
    }
}
