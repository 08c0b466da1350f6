namespace Torvik.Quenbar.Hosting;

/// <summary>What a server is started with; everything has a default that suits a test.</summary>
public sealed record ServerOptions
{
    /// <summary>Holds the database and the file "RemoteConfig". Without one the database lives in memory.</summary>
    public string? DataFolder { get; init; }

    /// <summary>The built content; found beside the program or in the source tree when not given.</summary>
    public string? ContentFolder { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>For chance in the rules. Secrets never come from it.</summary>
    public int Seed { get; init; } = 1;

    /// <summary>Simulated cooks keep a lone player company.</summary>
    public bool HasCooks { get; init; }

    /// <summary>Where players reach the server when a proxy stands before it.</summary>
    public Uri? PublicAddress { get; init; }

    /// <summary>The two-letter country of new accounts; may be empty.</summary>
    public string Country { get; init; } = "";

    /// <summary>Whom a platform's identity token stands for; null for a false one. Without this, such sign-ins are refused.</summary>
    public Func<string, string?>? VerifyPlatformToken { get; init; }

    /// <summary>Gets the server's faults. No secret, body or save is ever written to it.</summary>
    public Action<string> LogError { get; init; } = Console.Error.WriteLine;

    /// <summary>Beside those that the server finds in its own code.</summary>
    public IReadOnlyList<Feature> MoreFeatures { get; init; } = [];
}
