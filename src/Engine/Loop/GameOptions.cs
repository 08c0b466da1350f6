namespace Torvik.Quenbar.Engine.Loop;

/// <summary>What a game is started with; everything has a default that suits a test.</summary>
public sealed class GameOptions
{
    /// <summary>Where saves, settings and logs lie. Without one the game has a folder that goes when it ends.</summary>
    public string? DataFolder { get; init; }

    /// <summary>In place of <see cref="DataFolder"/>: a folder that is claimed already, or one in memory.</summary>
    public DataFolder? Data { get; init; }

    /// <summary>The built content; found beside the program or in the source tree when not given.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>Content that lies in no folder.</summary>
    public ContentStore? Content { get; init; }

    /// <summary>Background work then runs at once on the game thread, so that every run is alike.</summary>
    public bool Deterministic { get; init; } = true;

    public int Seed { get; init; } = 1;

    /// <summary>The computer's time. A stepped game counts its own steps from a fixed moment instead.</summary>
    public Func<DateTimeOffset>? WallClock { get; init; }

    /// <summary>The language that the computer is set to, such as "de_DE.UTF-8"; empty when it does not tell.</summary>
    public string SystemLocale { get; init; } = "";

    /// <summary>Width and height of the picture in pixels.</summary>
    public (int Width, int Height) Screen { get; init; } = (540, 1170);

    /// <summary>Behind everything, and in the bars of a window with another shape.</summary>
    public Color Background { get; init; } = new(0x2a, 0x15, 0x18);

    public ILogSink? Log { get; init; }
}
