/*
 * Checks scene objects: the order of component hooks, templates, scenes that come and go, taps,
 * and places under a parent. Recorder notes each hook as a word in Calls, so a test can compare a
 * whole life with one list. Its properties also serve as targets for the template test, which
 * fills them from XML.
 */
namespace Torvik.Quenbar.Engine.Tests;

public class SceneTests
{
    public sealed class Recorder : SceneComponent
    {
        public List<string> Calls { get; } = [];

        public int Level { get; set; }

        public Recorder? Friend { get; set; }

        public List<Step> Steps { get; set; } = [];

        public SceneEvent Rang { get; set; } = new();

        public void Ring(int times) => Calls.Add("ring" + times);

        /// <summary>
        /// Notes its own level and its friend's, which shows whether both were set before this hook
        /// ran. Without a friend the second part is empty, as in create0.
        /// </summary>
        protected override void OnCreate() => Calls.Add($"create{Level}{Friend?.Level}");

        protected override void OnEnable() => Calls.Add("enable");

        protected override void OnStart() => Calls.Add("start");

        protected override void OnUpdate() => Calls.Add("update");

        protected override void OnDisable() => Calls.Add("disable");

        protected override void OnDestroy() => Calls.Add("destroy");
    }

    public sealed class Step
    {
        public string Ingredient { get; set; } = "";

        public float Seconds { get; set; }
    }

    [Fact]
    public void A_component_lives_through_its_hooks_in_order()
    {
        using var game = new Game();
        var thing = new SceneObject();
        var recorder = thing.Add<Recorder>();
        game.Step();
        thing.IsActive = false;
        game.Step();
        thing.IsActive = true;
        game.Step();
        thing.Destroy();
        Assert.False(thing.IsAlive);
        game.Step();
        // Start comes once, not again at the second enable. The step while inactive and the one
        // after Destroy add no update.
        Assert.Equal(["create0", "enable", "start", "update", "disable", "enable", "update", "disable", "destroy"], recorder.Calls);
    }

    [Fact]
    public void A_template_sets_fields_links_records_and_calls_before_anything_is_created()
    {
        var log = new MemoryLog();
        using var game = new Game(new() { Log = log });
        var thing = Authored.Object("""
            <object at="1,2">
              <Recorder level="1" friend="#Lamp" rang="#Lamp:Recorder.Ring(3)">
                <steps ingredient="batter" seconds="0.5"/><steps ingredient="berry"/></Recorder>
              <object name="Lamp" at="1,0" scale="2"><Recorder level="7"/></object>
            </object>
            """);
        var (first, lamp) = (thing.Get<Recorder>()!, thing.Find("Lamp")!.Get<Recorder>()!);
        // 1 is its own level and 7 the lamp's: the link was in place and the lamp's fields were
        // set before the first OnCreate.
        Assert.Equal("create17", first.Calls[0]);
        Assert.Equal([("batter", 0.5f), ("berry", 0f)], first.Steps.Select(step => (step.Ingredient, step.Seconds)));
        first.Rang.Invoke();
        Assert.Contains("ring3", lamp.Calls);
        // The lamp's place is added to its parent's: (1, 2) and (1, 0) give (2, 2).
        Assert.Equal(new(2, 2, 0), lamp.Object.WorldPosition);
        Assert.DoesNotContain(log.Lines, line => line.Level == LogLevel.Error);
    }

    [Fact]
    public void When_the_active_scene_goes_the_remaining_one_is_active()
    {
        using var game = new Game();
        var main = game.World.Load("Main");
        game.World.Load("Loading");
        var (guest, kept) = (new SceneObject("Guest"), new SceneObject("Kept"));
        kept.Keep();
        // Main stays active although Loading was loaded after it, so new objects go there. Keep
        // lets one of them outlive its scene.
        Assert.Same(main, guest.Scene);
        game.World.Unload(main);
        Assert.Equal("Loading", game.World.ActiveScene.Name);
        Assert.False(guest.IsAlive);
        Assert.True(kept.IsAlive);
    }

    [Fact]
    public void The_topmost_area_gets_the_tap()
    {
        using var game = new Game();
        SceneObject Area(string name, float depth, int order = 0)
        {
            var thing = new SceneObject(name) { Position = new(0, 0, depth) };
            thing.Add(new Sprite { Order = order });
            thing.Add(new TapBox { Size = new(2, 2) });
            return thing;
        }
        Area("back", 1);
        var front = Area("front", 0);
        Assert.Equal("front", TapArea.At(default)!.Name);
        Area("later", 0);
        Assert.Equal("later", TapArea.At(default)!.Name);
        // A higher sprite order wins even from depth 5. With equal order the smaller depth wins,
        // and with equal depth the one made later.
        var above = Area("above", 5, order: 3);
        Assert.Equal("above", TapArea.At(default)!.Name);
        above.Get<TapBox>()!.IsEnabled = false;
        // A box of 2 by 2 reaches 1 from its middle, so 0.9 hits it and 1.1 does not.
        Assert.Equal("later", TapArea.At(new(0.9f, 0.9f, 0))!.Name);
        Assert.Null(TapArea.At(new(1.1f, 0, 0)));
        Assert.True(front.IsAlive);
    }

    [Fact]
    public void A_thing_keeps_its_place_when_it_changes_its_parent()
    {
        using var game = new Game();
        var parent = new SceneObject { Position = new(3, 1, 0), Scale = new(2, 2, 1), Rotation = 90 };
        var thing = new SceneObject { Position = new(1, 5, 0), Rotation = 10 };
        // Place, turn and size in the world must stay the same, so the local values have to make
        // up for the parent: its turn of 90 leaves 10 - 90 = -80, its scale of 2 leaves 0.5.
        thing.SetParent(parent);
        Assert.Equal(1, thing.WorldPosition.X, 0.001f);
        Assert.Equal(5, thing.WorldPosition.Y, 0.001f);
        Assert.Equal(10, thing.WorldRotation, 0.001f);
        Assert.Equal(1, thing.WorldScale.X, 0.001f);
    }
}
