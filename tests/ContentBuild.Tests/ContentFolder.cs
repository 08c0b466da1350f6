/*
 * Gives a test a temporary folder with content sources and, beside them, the output of the build.
 * A test writes sources with With or WithTheGames, then either asks the checks for faults or runs
 * the pipeline through Build or Errors. Sources are read anew by each of these calls, while the
 * output stays between them, so a test can change a file and build again. Dispose removes both.
 */
using Torvik.Quenbar.ContentBuild.Rules;

namespace Torvik.Quenbar.ContentBuild.Tests;

/// <summary>A small content folder of its own for each test.</summary>
sealed class ContentFolder : IDisposable
{
    readonly string _root = Directory.CreateTempSubdirectory("quenbar-content-").FullName;

    string Source => Path.Combine(_root, "content");

    string Output => Path.Combine(_root, "built");

    /// <summary>
    /// Set by Errors, and so by Build too. It counts the last run alone, not the sum of all.
    /// </summary>
    public int Built { get; private set; }

    public ContentFolder With(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(Source, file))!);
        File.WriteAllText(Path.Combine(Source, file), text);
        return this;
    }

    /// <summary>Takes over files of the game itself.</summary>
    /// <param name="part">A folder or file below content/.</param>
    public ContentFolder WithTheGames(string part)
    {
        // Climbs from the folder of the test program to the one that holds the solution. Without
        // one above, the path becomes null at the root and the test fails with an exception.
        var game = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(game, "Quenbar.slnx"))) game = Path.GetDirectoryName(game)!;
        game = Path.Combine(game, "content");
        // The part is compared as the plain beginning of a path with forward slashes, so
        // "Tables/Dish" would also take "Tables/Dishes/A.json". End it with a slash to get one
        // folder.
        foreach (var file in Directory.EnumerateFiles(game, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(game, file).Replace('\\', '/'))
            .Where(file => file.StartsWith(part, StringComparison.Ordinal)))
            With(file, File.ReadAllText(Path.Combine(game, file)));
        return this;
    }

    public void Replace(string file, string text, string by)
    {
        var before = File.ReadAllText(Path.Combine(Source, file));
        // Without this, a text that no longer occurs would leave the file as it was, and the test
        // would check nothing.
        Assert.Contains(text, before, StringComparison.Ordinal);
        With(file, before.Replace(text, by, StringComparison.Ordinal));
    }

    /// <summary>What the rules say of tables and kitchens.</summary>
    public List<string> Faults()
    {
        // Rules are found by reflection, so a new one takes part without being listed here. It
        // must be a concrete class with a constructor that takes no arguments.
        var (sources, report) = (new Sources(Source), new Report());
        foreach (var rule in typeof(IContentRule).Assembly.GetTypes()
            .Where(type => type is { IsClass: true, IsAbstract: false } && typeof(IContentRule).IsAssignableFrom(type)))
            ((IContentRule)Activator.CreateInstance(rule)!).Check(sources, report);
        return Lines(report);
    }

    /// <summary>What the game's own readers say of scenes, figures and screens.</summary>
    public List<string> PartFaults()
    {
        var report = new Report();
        new PartsFitTheirClasses().Check(new(Source), new([]), report);
        return Lines(report);
    }

    /// <summary>"file(line): text", as they are printed.</summary>
    static List<string> Lines(Report report) => [.. report.Errors.Select(error => $"{error.File}({error.Line}): {error.Text}")];

    public void Delete(string file) => File.Delete(Path.Combine(Source, file));

    public ContentStore Build()
    {
        // A fault fails the test here and shows its message, so whoever expects faults calls
        // Errors instead.
        Assert.Equal([], Errors());
        return new(Output);
    }

    public List<string> Errors()
    {
        var report = new Report();
        var pipeline = new Pipeline(Output, [new PictureBuilder(), new NodeBuilder(), new TextBuilder()], [], []);
        pipeline.Run(new Sources(Source), report);
        Built = pipeline.Built;
        return Lines(report);
    }

    public void Dispose() => Directory.Delete(_root, recursive: true);
}
