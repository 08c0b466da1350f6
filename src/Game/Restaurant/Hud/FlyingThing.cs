using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>
/// Something that flies over the level. Sparks that come from it stay behind as its trail. Its place is that of its
/// middle, in units of the interface's root.
/// </summary>
sealed class FlyingThing(UIComponent body)
{
    readonly List<(Particles Sparks, float Scale)> _trail = [];
    Vector2 _place;

    public UIComponent Body => body;

    public IEnumerable<Particles> Trail => _trail.Select(one => one.Sparks);

    public Vector2 Place
    {
        get => _place;
        set
        {
            var way = value - _place;
            _place = value;
            body.Position = (body.Parent?.FromRoot(value) ?? value) - body.Size / 2;
            foreach (var (sparks, scale) in _trail) sparks.Drift(new Vector2(-way.X, way.Y) / (scale * body.Scale));
        }
    }

    /// <param name="effect">Shown in a graph of the body.</param>
    /// <param name="scale">Units of one world unit in that graph.</param>
    public void LeaveBehind(SceneObject effect, float scale) =>
        _trail.AddRange(effect.GetAll<Particles>(evenInactive: true).Select(sparks => (sparks, scale)));

    /// <summary>Flies straight to a place. Awaiting it ends as cancelled when the thing is gone.</summary>
    public Tween MoveTo(Vector2 place, float seconds, Ease ease) =>
        Tween.Value(_place, place, seconds, now => Place = now).SetEase(ease).WithLevel(body);
}
