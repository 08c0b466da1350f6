namespace Torvik.Quenbar.Desktop.Tests;

/// <summary>A test that opens the real window on a virtual screen; skipped where the tools for that are missing.</summary>
public sealed class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute()
    {
        if (Find("Xvfb") == null || Find("xdotool") == null) Skip = "needs Xvfb and xdotool";
    }

    static string? Find(string program) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator)
            .Select(folder => Path.Combine(folder, program))
            .FirstOrDefault(File.Exists);
}
