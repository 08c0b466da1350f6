namespace Torvik.Quenbar.ContentBuild;

static class Program
{
    static int Main(string[] args)
    {
        var (source, output) = (args[0], args[1]);
        Directory.CreateDirectory(output);
        ContentManifest.Write(output, "0", []);
        Console.WriteLine($"content: nothing in {source} yet");
        return 0;
    }
}
