namespace Torvik.Quenbar.Common.Utilities;

public static class SceneUtils
{
    static readonly string[] Scenes =
        [SharedConsts.SceneNameGameStart, SharedConsts.SceneNameLoading, SharedConsts.SceneNameMain, SharedConsts.SceneNameGameScene];

    public static string GetSceneName(int id) => Scenes[id];

    public static List<T> FindAllSceneObjects<T>(bool getInactive) where T : class =>
        [.. Game.Current.World.FindComponents<T>(getInactive)];

    /// <summary>Pixels of the window that cannot be used at its sides, or else above and below; never more than 120.</summary>
    public static float GetSceneSafeAreaOffset(bool isLandscape) => isLandscape ? GetSceneSafeAreaOffsetX() : GetSceneSafeAreaOffsetY();

    public static float GetSceneSafeAreaOffsetX() => SafeAreaOffset(Game.Current.View.PixelWidth - Game.Current.SafeArea().Width);

    public static float GetSceneSafeAreaOffsetY() => SafeAreaOffset(Game.Current.View.PixelHeight - Game.Current.SafeArea().Height);

    static float SafeAreaOffset(float offset)
    {
        Log.Error($"SafeArea offset is {offset}");
        return Math.Min(offset, 120);
    }

    /// <summary>Shakes the world and the interface together, ever weaker. Whatever ends the shake puts both back.</summary>
    /// <param name="strength">Greatest way in world units.</param>
    /// <param name="vibrato">Swings a second.</param>
    public static void CameraDoShake(float strength, int vibrato, float duration)
    {
        var places = ShakePlaces(strength, Math.Max(2, (int)(vibrato * duration)));
        new Tween(duration, way => Put(At(places, way))).SetEase(Ease.Linear).OnKill(() => Put(default));
    }

    static void Put(Vector2 offset)
    {
        if (Camera.Main is { } camera) camera.Shake = offset;
        // what the camera leaves behind moves the other way
        Game.Current.Stage.Shift = new Vector2(-offset.X, offset.Y) * Camera.WorldUnit;
    }

    static Vector2[] ShakePlaces(float strength, int swings)
    {
        var places = new Vector2[swings + 1];
        var angle = Game.Current.LookRandom.NextSingle() * MathF.Tau;
        for (var i = 1; i < swings; i++)
        {
            places[i] = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * strength * (1 - (float)i / swings);
            angle += MathF.PI + (Game.Current.LookRandom.NextSingle() - 0.5f) * MathF.PI;   // back, and up to 90° aside
        }
        return places;
    }

    static Vector2 At(Vector2[] places, float way)
    {
        var at = way * (places.Length - 1);
        var step = Math.Min((int)at, places.Length - 2);
        return Vector2.Lerp(places[step], places[step + 1], Ease.SineInOut.At(at - step));
    }
}
