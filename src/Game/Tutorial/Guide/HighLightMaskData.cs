namespace Torvik.Quenbar.Tutorial;

/// <summary>One target of a step, of the interface or of the scene. Its places are units of the stage, and follow it.</summary>
public sealed record HighLightMaskData(GuideHighLight HighLight, UIObject? Obj, SceneObject? Thing)
{
    public Vector2 Size => Pair(HighLight.HighLightSize);

    public Vector2 Centre => (Obj?.CentreInRoot ?? Camera.ToStage(Thing!.WorldPosition)) + Pair(HighLight.HighLightFixPos);

    /// <summary>The upper left corner.</summary>
    public Vector2 Pos => Centre - Size / 2;

    public Vector2 HandPos => Centre + Pair(HighLight.HandFixPos);

    public bool IsThere => Obj?.IsShownInTree ?? Thing is { IsAlive: true };

    /// <summary>A finger can still reach it.</summary>
    public bool IsInReach =>
        IsThere && Obj?.Touchable != false && Box.Of(0, 0, Game.Current.Stage.Width, Game.Current.Stage.Height).Contains(Centre);

    static Vector2 Pair(List<float> values) => values is [var x, var y, ..] ? new(x, y) : default;
}
