namespace Torvik.Quenbar.Engine.Loop;

/// <summary>An object whose figures, particles and transitions run on a clock that it hands down to all below it.</summary>
public interface IClocked
{
    /// <summary>Its own clock if it was given one, else its parent's; <see cref="Clock.Game"/> at the top.</summary>
    Clock Clock { get; }
}
