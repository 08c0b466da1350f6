/*
 * Shoots a ray by moving the graph that holds its effect. Show waits briefly, loads the effect,
 * lets ShowIcon dress it and runs the flight; then Arrive switches the effect to its end and the
 * arrival is told. The graph outlives Show by a short afterglow.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>A ray of light shoots from a booster or card to what it changes.</summary>
static class RayFlight
{
    const float FlyTime = 0.1f;
    const float Pause = 0.02f;
    const float AfterGlow = 0.4f;

    public static async Task Show(UIComponent usualParent, LevelEventDefine.ShowRayLightEffect message, Arrival arrival)
    {
        var parent = message.Parent ?? usualParent;
        await GameTweenManager.Instance.DelayAsync(Pause, parent, message.IgnoreGamePause);
        var graph = parent.Add(new Graph { Position = message.SourcePos });
        var body = await UiToolkitUtils.CreateObjectToGraph(
            $"Assets/Game/Effect/Prefab/Effect_UI_RayLight_{message.RayLight}.prefab", graph, message.Scale);
        // The try has not been entered yet, so the graph has to be disposed here; the arrival is
        // left to the caller.
        if (body?.Find("Step_1") is not { } ray) { graph.Dispose(); return; }
        body.IsActive = ray.IsActive = true;
        ShowIcon(ray, message.IconId);
        var trail = ray.GetAll<Particles>(evenInactive: true);
        await GameTweenManager.Instance.DelayAsync(Pause, graph, message.IgnoreGamePause);
        try
        {
            await Tween.Value(message.SourcePos, message.EndPos, FlyTime, place =>
            {
                // Has to be taken before the graph moves, or it would be zero. The sparks drift
                // against the movement, with Y turned over for the effect's axis: a step of (10,
                // 4) at scale 2 gives (-5, 2).
                var way = place - graph.Position;
                graph.Position = place;
                foreach (var sparks in trail) sparks.Drift(new Vector2(-way.X, way.Y) / message.Scale);
            }).SetEase(Ease.QuadOut).WithLevel(graph);
            foreach (var sparks in trail) sparks.Stop();
            Arrive(ray);
            arrival.Tell();
        }
        finally { _ = Tween.Wait(AfterGlow).OnKill(graph.Dispose).WithLevel(graph); }
    }

    static void ShowIcon(SceneObject ray, int iconId)
    {
        var address = $"Assets/Game/Restaurants/Common/Textures/PropIcon/icon_{iconId}_light.png";
        // Without a positive id, a node, a sprite and an existing picture the ray flies as it is.
        if (iconId <= 0 || ray.Find("Icon") is not { } icon
            || icon.Get<Sprite>() is not { } sprite || !AssetsManager.CheckAssetExist(address))
            return;
        sprite.Src = address;
        icon.IsActive = true;
    }

    static void Arrive(SceneObject ray)
    {
        ray.Find("Step_2").TrySetActive(true);
        ray.Find("Point").TrySetActive(false);
        // Fades within 0.15 seconds, well before the afterglow ends and takes the graph away.
        if (ray.Find("Icon") is { IsActive: true } icon)
            Tween.Value(icon.Alpha, 0, 0.15f, alpha => icon.Alpha = alpha)
                .SetEase(Ease.Linear)
                .WithLevel(icon);
    }
}
