using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>
/// Makes and moves what a card shows. A part that is missing throws, which ends the effect in good order; all movements
/// stand still in a pause.
/// </summary>
static class CardParts
{
    const string Trails = "Assets/Game/Effect/Prefab/Effect_TuoWei/Effect_UI_Tuowei_";

    public static UIComponent Make(string component) =>
        Game.Current.Packages.Create("LevelWindowPackage", component) ?? throw new InvalidOperationException($"There is no '{component}'");

    /// <summary>Makes an object of the world and shows it in the graph.</summary>
    public static async Task<SceneObject> Load(this Graph holder, string address, float scale = Camera.WorldUnit) =>
        await UiToolkitUtils.CreateObjectToGraph(address, holder, scale) ?? throw new InvalidOperationException($"There is no '{address}'");

    public static SceneObject Part(this SceneObject thing, string name) =>
        thing.Find(name) ?? throw new InvalidOperationException($"'{thing.Name}' has no '{name}'");

    public static SkeletalAnimator Animator(this SceneObject thing, string part = "Puppet") =>
        thing.Part(part).Get<SkeletalAnimator>() ?? throw new InvalidOperationException($"'{part}' of '{thing.Name}' plays no clips");

    public static void Play(this SceneObject thing, string clip, bool isLoop = false) => thing.Animator().PlaySkeletalClip(clip, isLoop);

    /// <summary>Shows a graph that was loaded hidden; its particles begin only now.</summary>
    public static SceneObject Reveal(this Graph holder)
    {
        var thing = holder.Shown!.Target!;
        holder.Visible = true;
        foreach (var particles in thing.GetAll<Particles>())
        {
            particles.Stop(clear: true);
            particles.Play();
        }
        return thing;
    }

    /// <summary>Blue for the player, red for the opponent.</summary>
    public static async Task AddTrail(this FlyingThing flight, PlayerType side, float scale = 200)
    {
        var holder = flight.Body.Child<Graph>("GraphEffect") ?? flight.Body.Insert(new Graph(), 0);
        flight.LeaveBehind(await holder.Load(Trails + (side == PlayerType.Player ? "lanse.prefab" : "hongse.prefab"), scale), scale);
    }

    public static Tween MoveTo(this UIObject thing, Vector2 place, float seconds, Ease ease) =>
        Tween.Value(thing.Position, place, seconds, now => thing.Position = now).SetEase(ease).WithLevel(thing);

    public static Tween ScaleTo(this UIObject thing, float scale, float seconds, Ease ease) =>
        Tween.Value(thing.Scale, new(scale), seconds, now => thing.Scale = now).SetEase(ease).WithLevel(thing);

    public static Tween FadeTo(this UIObject thing, float alpha, float seconds) =>
        Tween.Value(thing.Alpha, alpha, seconds, now => thing.Alpha = now).WithLevel(thing);

    /// <summary>A curve whose middle lies beside the straight way. The caller gives it its target and says whether it pauses.</summary>
    public static Tween Arc(Vector2 from, Vector2 to, Vector2 bend, float seconds, Action<Vector2> place) =>
        SplineUtils.TweenPath([new(from, 0), new((from + to) / 2 + bend, 0), new(to, 0)], seconds, Ease.QuadOut, place);
}
