namespace Torvik.Quenbar.ContentBuild.Tests;

/// <summary>A small content folder of its own for each test.</summary>
sealed class ContentFolder : IDisposable
{
    readonly string _root = Directory.CreateTempSubdirectory("quenbar-content-").FullName;

    string Source => Path.Combine(_root, "content");

    string Output => Path.Combine(_root, "built");

    public int Built { get; private set; }

    public ContentFolder With(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(Source, file))!);
        File.WriteAllText(Path.Combine(Source, file), text);
        return this;
    }

    public void Delete(string file) => File.Delete(Path.Combine(Source, file));

    public ContentStore Build()
    {
        Assert.Equal([], Errors());
        return new(Output);
    }

    /// <summary>"file(line): text", as they are printed.</summary>
    public List<string> Errors()
    {
        var report = new Report();
        var pipeline = new Pipeline(Output, [new PictureBuilder(), new NodeBuilder(), new TextBuilder()], [], []);
        pipeline.Run(new Sources(Source), report);
        Built = pipeline.Built;
        return [.. report.Errors.Select(error => $"{error.File}({error.Line}): {error.Text}")];
    }

    public void Dispose() => Directory.Delete(_root, recursive: true);
}
