namespace Torvik.Quenbar.Hosting;

/// <summary>Thrown by a rule: nothing is changed, and this becomes the answer.</summary>
public sealed class Refusal(ServerErrorCodes code, string message) : Exception(message)
{
    public Refusal(string message) : this(ServerErrorCodes.Unknown, message)
    {
    }

    public ServerErrorCodes Code { get; } = code;

    /// <summary>A rule's refusal travels as 200; other numbers are for requests that never get that far.</summary>
    public int HttpStatus { get; init; } = 200;

    public static Refusal Unauthorized() => new("No valid session for that player") { HttpStatus = 401 };
}

/// <summary>Bounds for what a request brings. Each returns the value or refuses.</summary>
public static class Require
{
    public static int Within(int value, int least, int most, string what) =>
        value >= least && value <= most ? value : throw new Refusal($"{what} must be from {least} to {most}");

    /// <summary>Without the blanks around it.</summary>
    public static string Text(string? text, int shortest, int longest, string what)
    {
        var trimmed = (text ?? "").Trim();
        Within(trimmed.Length, shortest, longest, $"The length of {what}");
        return trimmed;
    }

    /// <summary>A text without line breaks or other control characters.</summary>
    public static string Line(string? text, int shortest, int longest, string what)
    {
        var line = Text(text, shortest, longest, what);
        return line.Any(char.IsControl) ? throw new Refusal($"No control characters in {what}") : line;
    }
}
