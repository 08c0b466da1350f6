namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>Looks at the world from the front.</summary>
public sealed class Camera : SceneComponent
{
    /// <summary>Interface units that one world unit covers at its usual size.</summary>
    public const float WorldUnit = 100;

    /// <summary>1 shows the world at its usual size, 2 twice as large.</summary>
    public float Zoom { get; set; } = 1;

    /// <summary>Added to its place while it shakes; it always ends at nothing.</summary>
    public Vector2 Shake { get; set; }

    public static Camera? Main => Game.Current.World.FindComponent<Camera>();

    /// <summary>From world units to units of the interface's root.</summary>
    public static Matrix3x2 WorldToStage => Seen(Main, new(View.Width, Game.Current.View.Height), 1);

    public static Vector2 ToStage(Vector3 world) => Vector2.Transform(new(world.X, world.Y), WorldToStage);

    public static Vector3 ToWorld(Vector2 stage) =>
        Matrix3x2.Invert(WorldToStage, out var back) ? new(Vector2.Transform(stage, back), 0) : default;

    /// <summary>Takes the world without the interface: as high as the window shows it, and as wide as the picture is.</summary>
    public void Draw(RenderTexture picture)
    {
        var scale = picture.Size.Y / Game.Current.View.Height;
        var worldToPixels = Seen(this, picture.Size, scale);
        picture.Draw(painter => Game.Current.SceneDrawing.Draw(Game.Current.World, painter, worldToPixels), scale);
    }

    /// <param name="size">What the camera fills; its own place is in the middle of that.</param>
    /// <param name="unit">Size of an interface unit there.</param>
    static Matrix3x2 Seen(Camera? camera, Vector2 size, float unit)
    {
        var scale = WorldUnit * unit * (camera?.Zoom ?? 1);
        var place = camera == null ? default : new Vector2(camera.Object.WorldPosition.X, camera.Object.WorldPosition.Y) + camera.Shake;
        return new(scale, 0, 0, -scale, size.X / 2 - place.X * scale, size.Y / 2 + place.Y * scale);
    }
}
