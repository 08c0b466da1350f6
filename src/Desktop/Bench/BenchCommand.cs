using System.CommandLine;
using System.Diagnostics;
using System.Globalization;

namespace Torvik.Quenbar.Desktop;

/// <summary>
/// Prints what the game costs, one name and value a line: the start, the loading and the memory as measured here,
/// then frames and windows as measured by the gallery, which knows the way to each of them.
/// </summary>
static class BenchCommand
{
    public const int BusyLevel = 21001009;

    public static Command Create()
    {
        var command = new Command("bench", "Measures the game on this computer");
        command.SetAction(_ => Run());
        return command;
    }

    public static void Print(string name, double value) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name} {value:0.##}"));

    static int Run()
    {
        using (var start = new StartBench()) start.Run();
        if (FindGallery() is not { } gallery) return Program.Refuse("Frames and windows can only be measured in the source tree.");
        using var process = Process.Start("dotnet", ["run", "-c", "Release", "--project", gallery, "--", "bench"]);
        process.WaitForExit();
        return process.ExitCode;
    }

    static string? FindGallery()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "src", "Gallery", "Gallery.csproj") is var project && File.Exists(project)) return project;
        return null;
    }
}
