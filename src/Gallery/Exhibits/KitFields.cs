/*
 * Shows the kit's input fields, its composed controls and names in many scripts. Input works
 * through the real pointer and key path: it taps a field by name, types, selects, composes and
 * pastes, with a picture after each stage. Components photographs the controls twice, before and
 * after gold is added and time has passed. Panel prepares the ground for these and for other
 * exhibit classes, and Field and Type serve Input alone.
 */
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>What is typed, ticked and chosen, and letters of other scripts.</summary>
public static class KitFields
{
    /// <summary>
    /// Item ids of the two currencies, used for the prices and for the gold that is put into the
    /// save.
    /// </summary>
    const int Gold = 11010011, Gems = 11010021;

    [Exhibit("Kit/Input")]
    public static void Input(Showcase show)
    {
        Panel(show, "Your team", new(80, 200), 900);
        var name = Field(show, "Name", 340, "Team name");
        var search = Field(show, "Search", 480, "Look for a team");
        var notice = Field(show, "Notice", 620, "What is your team about?");
        // The 16 characters typed into Name stay below this limit. Notice grows to end at 620 +
        // 280 = 900, just above the greeting at 930.
        name.MaxLength = 25;
        (notice.Breaks, notice.Height) = (true, 280);
        var said = show.Game.Stage.Add(new Text { Style = "note", Position = new(140, 930), Size = new(800, 80) });
        // The greeting is composed at the moment of submitting, so it takes the value that Name
        // has then.
        name.Submitted += () => said.Value = $"Welcome, {name.Value}!";
        var keys = show.Game.Pointers;
        show.Shot("empty").Tap("Name");
        Type(show, "The Waffle Irons");
        show.Shot("typed");
        // Two steps to the left by word, with Shift held, extend the selection backwards over the
        // last words typed.
        keys.Key("Left", KeyModifiers.Shift | KeyModifiers.Word);
        keys.Key("Left", KeyModifiers.Shift | KeyModifiers.Word);
        show.Run(0.5).Shot("selected");
        keys.Key("Return");
        show.Tap("Search");
        Type(show, "A name that is far too long for its field ");
        // Composed text is what an input method shows before it is confirmed, so it goes through
        // Compose and not through Type.
        keys.Compose("にほん");
        show.Run(0.2).Shot("composed").Tap("Notice");
        // The paste source is replaced by a fixed text with a line break, an emoji and two further
        // scripts, so that the picture doesn't depend on the machine's clipboard. The former
        // source is put back at the end for whatever runs next.
        var clipboard = show.Game.PasteText;
        show.Game.PasteText = () => "We cook every evening 🧇 and help each other.\r\nمرحبا بالجميع 欢迎!";
        keys.Key("V", KeyModifiers.Command);
        // Both ends of the drag lie inside Notice, so it runs across the pasted text.
        show.Run(0.5).Drag(new(420, 676), new(500, 786)).Shot("pasted");
        show.Game.PasteText = clipboard;
    }

    [Exhibit("Kit/Components")]
    public static void Components(Showcase show)
    {
        Panel(show, "", new(80, 200), 1000);
        var tabs = (KitTabs)show.Put("ui://Kit/Tabs", new(136, 100));
        tabs.SetTitles("Global", "Teams", "Friends");
        foreach (var (index, color) in ((string[])["Plain", "Own", "Grey", "Blue", "Red"]).Index())
        {
            var row = show.Put("ui://Kit/ValueRow", new(120, 256 + index * 156));
            KitLists.Fill(row, index, color);
            row.Child<UIComponent>("ground")!.Controller("Color")!.Page = color;
        }
        ((Button)show.Put("ui://Kit/TickBox", new(140, 1050))).Title = "Don't ask me again";
        // The first and third price are equal, which lets the enabled and the disabled look be
        // compared directly.
        foreach (var (index, (currency, price)) in new[] { (Gold, 240), (Gems, 12500), (Gold, 240) }.Index())
        {
            var button = (PriceButton)show.Put("ui://Kit/PriceButton", new(55 + index * 330, 1270));
            button.SetPrice(currency, price);
            button.Enabled = index < 2;
        }
        // Three lengths for three ways of writing time: 190,000 seconds are 2 days, 4 hours, 46
        // minutes and 40 seconds, and 7000 are 1 hour, 56 minutes and 40 seconds. The last is
        // short enough to end before the second picture.
        foreach (var (index, seconds) in ((int[])[190_000, 7000, 3]).Index())
        {
            var time = show.Put("ui://Kit/TimeLeft", new(85 + index * 330, 1460)).Child<RemainingTime>("title")!;
            time.CountTo(TimeKit.GetServerTimeUtc().AddSeconds(seconds), () => time.Value = "Over");
        }
        for (var i = 0; i < 2; i++)
        {
            show.Game.Stage.Add(new Image { Src = "ui://Kit/plate", Position = new(40 + i * 510, 1600), Size = new(490, 600) });
            var state = (ListState)show.Put("ui://Kit/ListState", new(40 + i * 510, 1600));
            state.Width = 490;
            if (i == 0) state.ShowLoading();
            else state.ShowCount(0);
        }
        show.Shot();
        // The gold comes only after the first picture and equals the price of 240 exactly. The 3.2
        // seconds that follow outlast the 3-second countdown, which then reads "Over".
        GameSave.Current.Get<ConsumablesProfile>().AddConsumable(Gold, "Debug", 240);
        show.Tap("Tab1").Tap("TickBox").Run(3.2).Shot("chosen");
    }

    [Exhibit("Kit/Scripts")]
    public static void Scripts(Showcase show)
    {
        Kit.Background(show);
        // The last name holds two code points without an assigned character, to show what is drawn
        // when no font has a glyph.
        string[] names =
        [
            "Zoë Nguyễn", "Ольга Σοφία", "王小明 さくら", "김민준", "محمد السعيد 25", "שרה כהן (Sara)", "น้ำผึ้ง สมชาย",
            "★ Chef ♥ 🍰👩‍🍳🇧🇷", "Nobody has \u0378\U000e0fff",
        ];
        foreach (var (index, name) in names.Index())
        {
            var y = 50 + index * 156;
            show.Put("ui://Kit/Row", new(40, y)).Width = 490;
            show.Game.Stage.Add(new Text { Value = name, Position = new(70, y + 14), Size = new(430, 104) });
            show.Game.Stage.Add(new Image { Src = "ui://Kit/button-blue-126", Position = new(550, y + 6), Size = new(490, 136) });
            show.Game.Stage.Add(new Text { Value = name, Style = "label", Position = new(580, y + 14), Size = new(430, 104) });
        }
        show.Game.Stage.Add(new Image { Src = "ui://Kit/plate", Position = new(40, 1480), Size = new(1000, 800) });
        string[] lines =
        [
            "今天的华夫饼很好吃，我们明天晚上一起去新的餐厅做饭吧！大家都来吗？",
            "أهلا وسهلا بكم في فريقنا، نطبخ معا كل مساء من الساعة 18:30 ونساعد بعضنا",
            "[color=#2f9bea]{one}[/color] gave 3 cards to [color=#2f9bea]{other}[/color].",
        ];
        foreach (var (index, line) in lines.Index())
        {
            // The value of "one" contains brackets and braces itself, so the picture reveals
            // whether inserted values are read again as markup or as variables. Only the third
            // line uses the variables, though all lines receive them.
            var text = new RichText { Value = line, Breaks = true, Position = new(90, 1520 + index * 240), Size = new(900, 220) };
            show.Game.Stage.Add(text).SetVariable("one", "[TEAM] <3 {other}").SetVariable("other", "שרה כהן").Align = TextAlign.Left;
        }
        show.Shot();
    }

    /// <summary>
    /// Draws the background itself, so call it before adding anything else. An empty title also
    /// switches the panel to its "None" colour page.
    /// </summary>
    internal static void Panel(Showcase show, string title, Vector2 at, float height)
    {
        Kit.Background(show);
        var panel = show.Put("ui://Kit/Panel", at);
        panel.Height = height;
        panel.Child<Text>("title")!.Value = title;
        if (title.Length == 0) panel.Controller("Color")!.Page = "None";
    }

    static TextInput Field(Showcase show, string name, float y, string prompt)
    {
        var field = (TextInput)show.Put("ui://Kit/Input", new(140, y));
        field.Name = name;
        field.Width = 800;
        field.Prompt = prompt;
        return field;
    }

    /// <summary>
    /// Sends one UTF-16 unit at a time with a short run after each, so the text must not contain
    /// characters made of surrogate pairs.
    /// </summary>
    static void Type(Showcase show, string text)
    {
        foreach (var letter in text)
        {
            show.Game.Pointers.Type($"{letter}");
            show.Run(0.04);
        }
    }
}
