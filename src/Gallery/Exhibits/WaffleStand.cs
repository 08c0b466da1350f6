namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The waffle stand as a level shows it, built from its pictures.</summary>
public static class WaffleStand
{
    const string Home = "Assets/Game/Restaurants/Restaurant_26000001/";
    const string Common = "Assets/Game/Restaurants/Common/";

    [Exhibit("World/Stand")]
    public static void Stand(Showcase show)
    {
        foreach (var level in (ReadOnlySpan<int>)[1, 2, 3])
        {
            var scene = show.Game.World.Load($"Level{level}");
            show.Game.World.SetActive(scene);
            Build(level);
            show.Shot($"{level}");
            show.Game.World.Unload(scene);
        }
    }

    /// <summary>All that stands still in a level.</summary>
    internal static void Build(int level)
    {
        Ground();
        Devices(level);
        Goods(level);
        Order(150, "order-2", 0.8f, "dish-waffle-berries", "dish-juice");
        Order(670, "order-3", 0.4f, "dish-waffle-syrup", "dish-waffle", "dish-juice-ice");
    }

    static void Ground()
    {
        Put(Home + "Textures/Background/26000001_0.jpg", 540, 1170);
        foreach (var part in (ReadOnlySpan<string>)["counter", "table"]) Put(Home + part, 540, 1170);
    }

    static void Devices(int level)
    {
        Put($"{Home}iron-{level}", 340, 1640);
        string[] cooking = ["waffle-raw", "waffle", "waffle-burnt", "waffle-raw"];
        for (var i = 0; i < level + 1; i++)
        {
            var x = 106 + 156 * i;
            Put(Home + cooking[i], x, 1640);
            if (cooking[i] == "waffle-burnt") Put(Common + "smoke-cloud", x, 1640);
            else Ring(x, 1548, cooking[i] == "waffle-raw", 0.35f + 0.2f * i);
        }
        Put($"{Home}juicer-{level}", 872, 1660);
        for (var i = 0; i < level; i++)
        {
            Put($"{Home}glass-{level}", 764 + 108 * i, 1660);
            Put(Home + "juice", 764 + 108 * i, 1660);
        }
    }

    static void Goods(int level)
    {
        string[][] plates = [["waffle", "syrup"], ["waffle"], [], ["waffle", "berries"]];
        for (var i = 0; i < 4; i++) Stack(106 + 156 * i, 1826, $"plate-{level}", plates[i]);
        for (var i = 0; i < 3; i++) Stack(764 + 108 * i, 1826, $"glass-{level}", i == 0 ? ["juice", "ice"] : []);
        string[] boxes = ["batter", "syrup", "berries", "ice"];
        int[] places = [112, 302, 492, 764];
        for (var i = 0; i < 4; i++) Put($"{Home}{boxes[i]}-{level}", places[i], 1992);
        Put(Common + "bin", 964, 1992);
    }

    static void Stack(float x, float y, string below, string[] parts)
    {
        Put(Home + below, x, y);
        foreach (var part in parts) Put(Home + part, x, y);
    }

    static void Ring(float x, float y, bool cooks, float amount)
    {
        Put(Common + "ring", x, y);
        var band = Put(Common + (cooks ? "ring-green" : "ring-orange"), x, y);
        (band.Fill, band.Amount) = (FillKind.Clockwise, amount);
        Put(Common + (cooks ? "ring-clock" : "ring-flame"), x, y);
    }

    static void Order(float x, string bubble, float mood, params string[] dishes)
    {
        Put(Common + bubble, x, 1156);
        for (var i = 0; i < dishes.Length; i++)
        {
            var y = 1156 + 64 + 104 * i;
            Put(Common + "order-slot", x + 36, y);
            Put(Home + dishes[i], x + 36, y, dishes[i].StartsWith("dish-juice", StringComparison.Ordinal) ? 0.76f : 0.8f);
        }
        var middle = 1156 + (dishes.Length == 3 ? 166 : 116);
        Put(Common + "hearts-back", x - 74, middle);
        var hearts = Put(Common + "hearts-full", x - 74, middle);
        (hearts.Fill, hearts.Amount) = (FillKind.Vertical, mood);
    }

    /// <summary>A picture whose origin lies at a place of the stage of 1080 x 2340, in front of all before it.</summary>
    static Sprite Put(string picture, float x, float y, float scale = 1)
    {
        var thing = new SceneObject(picture[(picture.LastIndexOf('/') + 1)..]) { Position = new((x - 540) / 100, (1170 - y) / 100, 0), Scale = new(scale) };
        var sprite = thing.Add<Sprite>();
        (sprite.Src, sprite.Order) = (picture, thing.Scene.RootObjects.Count);
        return sprite;
    }
}
