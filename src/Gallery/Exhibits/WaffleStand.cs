/*
 * Composes a still picture of the waffle stand for each of three machine levels. Build calls the
 * parts from back to front, and almost everything goes through Put, which gives a new picture a
 * higher order than those before it. The sequence of calls therefore decides what covers what.
 * Place turns stage units into world positions, so the numbers in the other methods can be read as
 * places on a stage of 1080 x 2340.
 */
namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The waffle stand as a level shows it, built from its pictures. Places are units of the stage of 1080 x 2340.</summary>
public static class WaffleStand
{
    /// <summary>
    /// Pictures of this restaurant are under Home, and those that restaurants share are under
    /// Common.
    /// </summary>
    const string Home = "Assets/Game/Restaurants/Restaurant_26000001/";
    const string Common = "Assets/Game/Restaurants/Common/";

    /// <summary>Where guests stand, on the counter's upper edge.</summary>
    static readonly int[] Seats = [150, 410, 670, 930];

    /// <summary>
    /// Higher on the stage than the middle at 1170, so guests stand at 0.66 above the world's
    /// origin.
    /// </summary>
    const int CounterTop = 1104;

    [Exhibit("World/Stand")]
    public static void Stand(Showcase show)
    {
        foreach (var level in (ReadOnlySpan<int>)[1, 2, 3])
        {
            var scene = show.Game.World.Load($"Level{level}");
            // New objects belong to the active scene, so it is set before Build. Unloading the
            // scene then removes the whole stand before the next level is built.
            show.Game.World.SetActive(scene);
            Build(level);
            show.Run(0.4).Shot($"{level}");
            show.Game.World.Unload(scene);
        }
    }

    /// <summary>The stand at work, with machines of one level.</summary>
    internal static void Build(int level)
    {
        // The background comes first, then the guests, then counter and table, which hide the
        // guests' lower parts. Machines, goods and bubbles follow in front.
        Put(Home + "Textures/Background/26000001_0.jpg", 540, 1170);
        Guests(level);
        foreach (var part in (ReadOnlySpan<string>)["counter", "table"]) Put(Home + part, 540, 1170);
        Devices(level);
        Goods(level);
        Order(Seats[0], "order-2", 0.8f, "dish-waffle-berries", "dish-juice");
        Order(Seats[2], "order-3", 0.4f, "dish-waffle-syrup", "dish-waffle", "dish-juice-ice");
        // The last guest has no order but has left coins, at 972 on the stage.
        Put(Common + (level == 1 ? "coins" : "coins-many"), Seats[3] + 42, 1135);
    }

    static void Guests(int level)
    {
        // One row for each level and one name for each seat, so level must be 1 to 3.
        string[][] guests = [["Mia", "Otto", "Rosa", "Ben"], ["Ama", "Tim", "Raj", "Mia"], ["Lin", "Ben", "Otto", "Ama"]];
        string[] moods = ["Standby", "Veryhappy", "Unhappy", "Happy"];
        for (var i = 0; i < Seats.Length; i++)
        {
            // The figure's order is the count of root objects with this one included, the same
            // rule as in Put, so both kinds share one sequence.
            var thing = new SceneObject(guests[level - 1][i]) { Position = Place(Seats[i], CounterTop) };
            var guest = thing.Add<Figure>();
            (guest.Src, guest.Order) = ($"{Common}Figures/{thing.Name}.figure", thing.Scene.RootObjects.Count);
            guest.Play(moods[i]);
        }
    }

    static void Devices(int level)
    {
        Put($"{Home}iron-{level}", 340, 1640);
        string[] cooking = ["waffle-raw", "waffle", "waffle-burnt", "waffle-raw"];
        // The iron has one place more than its level: two at level 1 and four at level 3, which
        // uses up the array above. The places are 156 apart, at 106, 262, 418 and 574.
        for (var i = 0; i < level + 1; i++)
        {
            var x = 106 + 156 * i;
            Put(Home + cooking[i], x, 1640);
            // A burnt waffle gets smoke and no ring. The others get a ring that grows with the
            // place: 0.35, 0.55 and, at the fourth, 0.95. It is green while the waffle is raw and
            // orange once it is done.
            if (cooking[i] == "waffle-burnt") Put(Common + "smoke-cloud", x, 1640);
            else Ring(x, 1548, cooking[i] == "waffle-raw", 0.35f + 0.2f * i);
        }
        Put($"{Home}juicer-{level}", 872, 1660);
        // As many glasses as the level, at 764, 872 and 980.
        for (var i = 0; i < level; i++)
        {
            Put($"{Home}glass-{level}", 764 + 108 * i, 1660);
            Put(Home + "juice", 764 + 108 * i, 1660);
        }
    }

    static void Goods(int level)
    {
        string[][] plates = [["waffle", "syrup"], ["waffle"], [], ["waffle", "berries"]];
        // The plates use the columns of the iron. All four are there at each level, and the third
        // stays empty.
        for (var i = 0; i < 4; i++) Stack(106 + 156 * i, 1826, $"plate-{level}", plates[i]);
        for (var i = 0; i < 3; i++) Stack(764 + 108 * i, 1826, $"glass-{level}", i == 0 ? ["juice", "ice"] : []);
        string[] boxes = ["batter", "syrup", "berries", "ice"];
        int[] places = [112, 302, 492, 764];
        for (var i = 0; i < 4; i++) Put($"{Home}{boxes[i]}-{level}", places[i], 1992);
        Put(Common + "bin", 964, 1992);
    }

    /// <summary>
    /// The parts share one place and lie on each other in the order of the array.
    /// </summary>
    static void Stack(float x, float y, string below, string[] parts)
    {
        Put(Home + below, x, y);
        foreach (var part in parts) Put(Home + part, x, y);
    }

    static void Ring(float x, float y, bool cooks, float amount)
    {
        Put(Common + "ring", x, y);
        // Lies between the full ring and the sign in its middle, and is cut clockwise to the given
        // share.
        var band = Put(Common + (cooks ? "ring-green" : "ring-orange"), x, y);
        (band.Fill, band.Amount) = (FillKind.Clockwise, amount);
        Put(Common + (cooks ? "ring-clock" : "ring-flame"), x, y);
    }

    static void Order(float x, string bubble, float mood, params string[] dishes)
    {
        Put(Common + bubble, x, 1156);
        for (var i = 0; i < dishes.Length; i++)
        {
            // The first dish is 64 below the top of the bubble and the next ones 104 apart: 1220,
            // 1324 and 1428.
            var y = 1156 + 64 + 104 * i;
            Put(Common + "order-slot", x + 36, y);
            Put(Home + dishes[i], x + 36, y, dishes[i].StartsWith("dish-juice", StringComparison.Ordinal) ? 0.76f : 0.8f);
        }
        // The hearts sit at half the height of the dishes: 1322 for three and 1272 for two, the
        // only numbers used here.
        var middle = 1156 + (dishes.Length == 3 ? 166 : 116);
        Put(Common + "hearts-back", x - 74, middle);
        // The full hearts cover the empty ones up to the mood, so 0.4 leaves more than half of
        // them empty.
        var hearts = Put(Common + "hearts-full", x - 74, middle);
        (hearts.Fill, hearts.Amount) = (FillKind.Vertical, mood);
    }

    /// <summary>A picture with its origin at a place, in front of all before it.</summary>
    static Sprite Put(string picture, float x, float y, float scale = 1)
    {
        var thing = new SceneObject(ContentPath.NameOf(picture)) { Position = Place(x, y), Scale = new(scale) };
        var sprite = thing.Add<Sprite>();
        (sprite.Src, sprite.Order) = (picture, thing.Scene.RootObjects.Count);
        return sprite;
    }

    /// <summary>
    /// The middle of the stage, 540 and 1170, becomes the origin, and 100 units make one world
    /// unit. The vertical axis turns round, since the stage counts downwards: 150, 1104 becomes
    /// -3.9, 0.66.
    /// </summary>
    static Vector3 Place(float x, float y) => new((x - 540) / 100, (1170 - y) / 100, 0);
}
