namespace Torvik.Quenbar.Engine.Input;

/// <summary>One finger on the screen; the left mouse button is one too. Places are units of the interface's root.</summary>
public sealed class Finger
{
    public required int Id { get; init; }

    public Vector2 Place { get; internal set; }

    public Vector2 StartPlace { get; internal init; }

    /// <summary>Since the last event.</summary>
    public Vector2 Step { get; internal set; }

    /// <summary>When it came down, in real time.</summary>
    public double StartTime { get; internal init; }

    /// <summary>What lies under it in the interface, or null over the open scene.</summary>
    public UIObject? Over { get; internal set; }

    public bool IsOverUi => Over != null;

    public bool StartedOverUi { get; internal init; }

    public Vector3 World => Camera.ToWorld(Place);

    /// <summary>Has moved too far to be a tap.</summary>
    public bool IsDragging { get; internal set; }

    /// <summary>
    /// It lay on a list while that was dragged, by this finger or another, or has stopped one that was still gliding: whoever
    /// does that wants to look, not to click.
    /// </summary>
    internal bool HasScrolled { get; set; }

    internal bool IsTap => !IsDragging && !HasScrolled;

    /// <summary>It came down soon after a single tap, and near it.</summary>
    public bool IsSecondTap { get; internal init; }

    /// <summary>
    /// It clicks nothing: it came down soon after another click, and hits what has only appeared there since. Whoever
    /// double-clicks has not meant that. Or it came down on a price that nobody could have read yet.
    /// </summary>
    public bool IsStray { get; internal init; }

    internal UIObject? Target { get; set; }

    /// <summary>Who was the first to hear it come down.</summary>
    internal UIObject? Hearer { get; init; }

    internal List<UIObject> Captors { get; } = [];
}
