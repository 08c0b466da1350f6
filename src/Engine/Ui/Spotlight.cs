namespace Torvik.Quenbar.Engine.Ui;

/// <summary>
/// Shows an object of another window here as well, at its own place on the stage, and passes touches on to it. The object
/// never leaves its parent, so its list, its controllers and its listeners go on as before.
/// </summary>
public sealed class Spotlight(UIObject target) : UIObject
{
    protected override void DrawSelf(Painter painter)
    {
        if (!target.IsShownInTree || target.Parent is not { } parent || !Matrix3x2.Invert(RootMatrix, out var fromRoot)) return;
        var matrix = painter.Matrix;
        painter.Matrix = parent.ContentMatrix * fromRoot * matrix;
        target.Draw(painter);
        painter.Matrix = matrix;
    }

    internal override UIObject? Hit(Vector2 point) =>
        target is { IsShownInTree: true, Touchable: true } ? target.Hit(ToOther(point, target)) : null;
}
