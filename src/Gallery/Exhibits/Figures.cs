/*
 * Lays out animated figures on a coloured sheet, so that poses and clips can be checked side by
 * side. Paper comes first because it covers the view; Stand then puts one figure on the stage and
 * starts a clip, and Film calls Stand for a row of moments from one clip. Film moves the show's
 * time forward, so figures placed before it keep playing while it works, unless an earlier Film
 * has stopped them. Counter draws the bar in front of guests.
 */
namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The living characters: all together, and eight moments of every clip.</summary>
public static class Figures
{
    const string Folder = "Assets/Game/Restaurants/Common/Figures/";
    /// <summary>
    /// Film places this many figures 135 apart from x 68, the last at 1013, which fits a width of
    /// 1080. More moments need a smaller step.
    /// </summary>
    const int Moments = 8;

    /// <summary>
    /// Exhibits pick guests by index, so a new order changes who shows which mood.
    /// </summary>
    static readonly string[] GuestNames = ["Mia", "Ben", "Ama", "Otto", "Lin", "Raj", "Rosa", "Tim"];
    /// <summary>
    /// Boss has to stay at index 3: Chefs gives that index its own scale and last clip, and
    /// ChefClips leaves it out.
    /// </summary>
    static readonly string[] ChefNames = ["Pia", "Leo", "Hana", "Boss"];

    [Exhibit("Figures/Guests")]
    public static void Guests(Showcase show)
    {
        Paper(show, "#ddebea");
        // Four in a row: i = 5 stands in the second column and second row, at x 410, y 970.
        for (var i = 0; i < GuestNames.Length; i++) Stand(show, GuestNames[i], "Standby", new(150 + i % 4 * 260, 470 + i / 4 * 500));
        (string Clip, int Guest)[] moods = [("Happy", 3), ("Veryhappy", 5), ("Unhappy", 2), ("Angry", 6)];
        for (var i = 0; i < moods.Length; i++) Stand(show, GuestNames[moods[i].Guest], moods[i].Clip, new(150 + i * 260, 1490));
        (string Clip, int Guest)[] others = [("Angry", 5), ("Happy", 4), ("Unhappy", 0), ("Veryhappy", 7)];
        for (var i = 0; i < others.Length; i++) Stand(show, GuestNames[others[i].Guest], others[i].Clip, new(150 + i * 260, 2010));
        // Gives 470, 970, 1490 and 2010, the heights of the four rows of guests. The bars are
        // added after the guests so that they lie over them.
        for (var i = 0; i < 4; i++) Counter(show, i < 2 ? 470 + i * 500 : 1490 + (i - 2) * 520);
        show.Run(0.5).Shot();
    }

    [Exhibit("Figures/Guest clips")]
    public static void GuestClips(Showcase show)
    {
        Paper(show, "#ddebea");
        string[] clips = ["Standby", "Walk", "Happy", "Veryhappy", "Unhappy", "Angry"];
        // Starts with guest 3 and wraps round at the end of the names: the sixth clip has i = 5
        // and takes guest 0.
        for (var i = 0; i < clips.Length; i++) Film(show, GuestNames[(i + 3) % 8], clips[i], 340 + i * 370, 0.52f);
        for (var i = 0; i < clips.Length; i++) Counter(show, 340 + i * 370, 40);
        show.Shot();
    }

    [Exhibit("Figures/Chefs")]
    public static void Chefs(Showcase show)
    {
        Paper(show, "#f6e7cc");
        for (var i = 0; i < ChefNames.Length; i++) Stand(show, ChefNames[i], "Idle", new(150 + i * 260, 500), i < 3 ? 0.9f : 0.85f);
        for (var i = 0; i < ChefNames.Length; i++) Stand(show, ChefNames[i], "Work", new(150 + i * 260, 1090), i < 3 ? 0.9f : 0.85f);
        for (var i = 0; i < ChefNames.Length; i++) Stand(show, ChefNames[i], "Veryhappy", new(150 + i * 260, 1680), i < 3 ? 0.9f : 0.85f);
        // The last row differs by figure: the first three use "Sad" and Boss uses "Angry".
        for (var i = 0; i < ChefNames.Length; i++)
            Stand(show, ChefNames[i], i < 3 ? "Sad" : "Angry", new(150 + i * 260, 2220), i < 3 ? 0.9f : 0.85f);
        show.Run(0.4).Shot();
    }

    [Exhibit("Figures/Chef clips")]
    public static void ChefClips(Showcase show)
    {
        Paper(show, "#f6e7cc");
        string[] clips = ["Idle", "In", "Work", "Happy", "Veryhappy", "Sad"];
        // The remainder by 3 goes through the first three chefs twice.
        for (var i = 0; i < clips.Length; i++) Film(show, ChefNames[i % 3], clips[i], 270 + i * 380, 0.52f);
        show.Shot();
    }

    [Exhibit("Figures/Helpers")]
    public static void Helpers(Showcase show)
    {
        Paper(show, "#f6e7cc");
        Stand(show, "Host", "Happy", new(290, 520));
        Stand(show, "Courier", "idle", new(790, 520));
        // Moves the two large figures off their first frame. They play on during the films below,
        // whose own figures are added later.
        show.Run(0.5);
        (string Figure, string Clip)[] clips = [("Host", "Happy"), ("Host", "Happy_idle"), ("Host", "idle"), ("Courier", "idle")];
        for (var i = 0; i < clips.Length; i++) Film(show, clips[i].Figure, clips[i].Clip, 980 + i * 380, 0.52f);
        show.Shot();
    }

    [Exhibit("Figures/Curtain")]
    public static void Curtain(Showcase show)
    {
        Paper(show, "#2a79c9");
        Stand(show, "Curtain", "animation", new(540, 1170));
        show.Run(0.1).Strip("opens", 2.4);
    }

    [Exhibit("Figures/Boss clips")]
    public static void BossClips(Showcase show)
    {
        Paper(show, "#f6e7cc");
        string[] clips = ["Idle", "In", "Work", "Happy", "Veryhappy", "Angry"];
        for (var i = 0; i < clips.Length; i++) Film(show, "Boss", clips[i], 270 + i * 380, 0.48f);
        show.Shot();
    }

    [Exhibit("Figures/Bosses")]
    public static void Bosses(Showcase show)
    {
        Paper(show, "#f6e7cc");
        string[] names = ["Boss", "Miso", "Baron", "Coral"];
        for (var i = 0; i < names.Length; i++)
        {
            // Miso and Baron, at 1 and 2, end with "Sad", the other two with "Angry".
            string[] clips = ["Idle", "Work", "Veryhappy", i is 1 or 2 ? "Sad" : "Angry"];
            for (var row = 0; row < clips.Length; row++) Stand(show, names[i], clips[row], new(140 + i * 266, 470 + row * 570), 0.82f);
        }
        show.Run(0.4).Shot();
    }

    [Exhibit("Figures/Thief")]
    public static void Thief(Showcase show)
    {
        Paper(show, "#ddebea");
        string[] clips = ["Enter", "Idle", "Get2", "Get1", "Leave"];
        for (var i = 0; i < clips.Length; i++) Film(show, "Thief", clips[i], 250 + i * 450, 0.72f);
        for (var i = 0; i < clips.Length; i++) Counter(show, 250 + i * 450, 260);
        show.Shot();
    }

    [Exhibit("Figures/Money")]
    public static void Money(Showcase show)
    {
        Paper(show, "#ddebea");
        string[] clips = ["show3", "idle3", "show4", "idle4"];
        for (var i = 0; i < clips.Length; i++) Film(show, "Pile", clips[i], 300 + i * 300, 0.8f);
        show.Shot();
    }

    [Exhibit("Figures/Table effects")]
    public static void TableEffects(Showcase show)
    {
        Paper(show, "#e3c79e");
        (string Figure, string Clip)[] clips =
        [
            ("Puff", "idle"), ("Bag", "idle"), ("Shield", "idle"), ("Bomb", "idle"), ("Bomb", "work"), ("Hand", "tap"), ("Hand", "sweep")
        ];
        for (var i = 0; i < clips.Length; i++) Film(show, clips[i].Figure, clips[i].Clip, 180 + i * 240, 0.8f);
        show.Shot();
    }

    [Exhibit("Figures/Results")]
    public static void Results(Showcase show)
    {
        Paper(show, "#3f97e3");
        Stand(show, "Stars", "idle3", new(540, 235));
        Stand(show, "Stars", "idle1", new(540, 520));
        Stand(show, "Banner", "idle", new(540, 800));
        Film(show, "Stars", "Show_0_3", 980, 0.16f);
        Film(show, "Stars", "Show_2_3", 1100, 0.16f);
        Film(show, "Banner", "idle", 1220, 0.12f);
        Film(show, "Versus", "show", 1400, 0.3f);
        Stand(show, "Versus", "idle", new(300, 1700));
        Stand(show, "BannerYouWin", "idle", new(540, 2050));
        // Affects the standing figures alone, as the filmed ones have a time scale of 0.
        show.Run(0.5).Shot();
    }

    [Exhibit("Figures/Boxes and locks")]
    public static void Boxes(Showcase show)
    {
        Paper(show, "#f6e7cc");
        (string Figure, string Clip, float Scale)[] clips =
        [
            ("Gift", "blue_idle", 0.16f), ("Gift", "purple_jump", 0.16f), ("Lock", "idle", 0.8f), ("Lock", "unlock", 0.8f),
            ("Parcel", "idle", 0.36f),
            ("Parcel", "open", 0.36f), ("Parcel", "done", 0.36f), ("LostHeart", "idle", 0.8f), ("Bonus", "idle", 0.8f),
        ];
        // Each clip brings its own scale, because these figures differ much in size.
        for (var i = 0; i < clips.Length; i++) Film(show, clips[i].Figure, clips[i].Clip, 200 + i * 240, clips[i].Scale);
        show.Shot();
    }

    /// <summary>The same clip eight times, each a little farther than the one before.</summary>
    static void Film(Showcase show, string name, string clip, float y, float scale)
    {
        var figures = new List<Figure>();
        // Goes from right to left, since the figure placed first plays longest. Time runs on
        // between two placements, so figure i gets i steps: with a clip of 1.6 seconds a step is
        // 0.2, the rightmost shows 1.4 and the leftmost 0.
        for (var i = Moments - 1; i >= 0; i--)
        {
            figures.Add(Stand(show, name, clip, new(68 + i * 135, y), scale));
            // No step follows the last figure, which keeps it at the start of the clip.
            if (i > 0) show.Run(figures[0].Length(clip) / Moments);
        }
        // Stops them all together at the end. Stopping one earlier would spoil the steps between
        // them, and without a stop later runs would carry them past their moments.
        foreach (var figure in figures) figure.TimeScale = 0;
    }

    /// <summary>
    /// Returns the figure so that Film can ask for the clip's length and stop it; other callers
    /// ignore it. The source is set before Play, which needs the clip from it. The scale is a
    /// factor on 100, so 0.52 becomes 52.
    /// </summary>
    static Figure Stand(Showcase show, string name, string clip, Vector2 place, float scale = 1)
    {
        var thing = new SceneObject(name);
        var figure = thing.Add<Figure>();
        figure.Src = $"{Folder}{name}.figure";
        figure.Play(clip);
        var holder = new Graph { Name = name, Position = place };
        holder.Show(thing, 100 * scale);
        show.Game.Stage.Add(holder);
        return figure;
    }

    static void Paper(Showcase show, string colour)
    {
        var paper = new Graph { Name = "Paper" };
        paper.DrawRectangle(View.Width, show.Game.View.Height, 0, default, Color.Parse(colour));
        show.Game.Stage.Add(paper);
    }

    /// <summary>
    /// Starts 20 left of the view and is 40 wider, so that the ends and their outline fall outside
    /// the picture.
    /// </summary>
    static void Counter(Showcase show, float y, float height = 80)
    {
        var counter = new Graph { Name = "Counter", Position = new(-20, y) };
        counter.DrawRectangle(View.Width + 40, height, 6, Color.Parse("#4b2a2e"), Color.Parse("#e9b679"));
        show.Game.Stage.Add(counter);
    }
}
