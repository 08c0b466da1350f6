namespace Torvik.Quenbar.Player.Growth;

/// <summary>The sky behind the road: day over the town, evening on the way, night in the league.</summary>
public sealed class CompRoadSky : AbstractUIComponent
{
    const float FarSpeed = 0.35f;     // of the road's
    const float FarMargin = 300;      // what drifts out above is gone before it comes round
    const float DuskFrom = 0.7f;      // of the way to the league

    /// <summary>From the foot of the road to the league, evenly apart.</summary>
    static readonly Color[] Hours =
        [.. "#7ccbf6 #7ccbf6 #6fb7f4 #a3aef5 #f2abd0 #ffb48f #e986a8 #8a68c9 #3d2f7a".Split(' ').Select(Color.Parse)];

    [Child] readonly Graph _graphSky = null!;
    [Child] readonly Image _imageHaze = null!;
    [Child] readonly Image _imageStars = null!;
    [Child] readonly UIComponent _far = null!;

    /// <param name="climbed">How far the view is from the foot of the road, in units.</param>
    /// <param name="toLeague">How far the league is from there.</param>
    public void Show(float climbed, float toLeague)
    {
        var way = Math.Clamp(climbed / toLeague, 0, 1);
        var hour = way * (Hours.Length - 1);
        var before = Math.Min((int)hour, Hours.Length - 2);
        _graphSky.Color = Color.Mix(Hours[before], Hours[before + 1], hour - before);
        var night = Math.Max(0, (way - DuskFrom) / (1 - DuskFrom));
        _imageStars.Alpha = night;
        _imageHaze.Alpha = 1 - night;
        for (var i = 0; i < _far.Count; i++)
        {
            var thing = _far[i];
            var y = (thing.Y + Math.Max(0, climbed) * FarSpeed) % _far.Height - FarMargin;
            thing.Shift = new(0, y - thing.Y);
            thing.Alpha = 1 - night;
        }
    }
}
