namespace Torvik.Quenbar.Engine.Figures;

/// <summary>The rectangle that is taken into a texture, in world units; its middle is counted from the object's place.</summary>
public sealed class RenderCanvas : SceneComponent
{
    public Vector2 Size { get; set; } = Vector2.One;

    public Vector2 Offset { get; set; }

    public Box Rect => new(Offset.X, Offset.Y, Offset.X + Size.X, Offset.Y + Size.Y);
}

/// <summary>Draws the figure of its object into a texture instead of onto the screen. The canvas beside it fills the texture.</summary>
public sealed class PuppetRenderTextureDrawer : SceneComponent
{
    const int Pixels = 512;

    Figure _figure = null!;
    RenderCanvas _renderCanvas = null!;

    public RenderTexture? RenderTexture { get; private set; }

    /// <summary>Shows the texture, if there is one to do so.</summary>
    public Sprite? Consumer { get; set; }

    public void SetRenderTexture(RenderTexture renderTexture)
    {
        DestroyRenderTexture();
        RenderTexture = renderTexture;
    }

    public void DestroyRenderTexture()
    {
        RenderTexture?.Dispose();
        RenderTexture = null;
    }

    /// <summary>While the figure is switched off, the texture keeps its last picture.</summary>
    public void DrawTo(int pixelsPerUnit)
    {
        if (!_figure.IsActing || RenderTexture is not { } texture) return;
        var stretch = texture.Size / (_renderCanvas.Size * pixelsPerUnit);
        var matrix = Matrix3x2.CreateScale(Object.WorldScale * pixelsPerUnit / Camera.WorldUnit)
            * Matrix3x2.CreateRotation(-Object.Rotation * MathF.PI / 180)
            * Matrix3x2.CreateTranslation(_renderCanvas.Offset * new Vector2(-pixelsPerUnit, pixelsPerUnit))
            * Matrix3x2.CreateScale(stretch)
            * Matrix3x2.CreateTranslation(texture.Size / 2);
        texture.Draw(Paint, stretch.X * pixelsPerUnit / Camera.WorldUnit);
        if (Consumer != null) Consumer.Art = texture.Picture;

        void Paint(Painter painter)
        {
            painter.Matrix = matrix;
            _figure.Draw(painter);
        }
    }

    protected override void OnCreate()
    {
        _figure = Object.Get<Figure>() ?? throw new InvalidOperationException("There is no figure to draw");
        _renderCanvas = Object.Get<RenderCanvas>() ?? throw new InvalidOperationException("There is no canvas to draw on");
        _figure.IsOffScreen = true;
        RenderTexture = new(Pixels, Pixels);
    }

    protected override void OnLateUpdate() => DrawTo((int)Camera.WorldUnit);

    protected override void OnDestroy() => DestroyRenderTexture();
}
