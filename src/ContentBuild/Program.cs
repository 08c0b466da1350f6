/*
 * Reads the command line and runs a contact sheet, the sound tool or the content build. The build
 * gets its builders and rules from Implementations, so a new class takes part without being named
 * here. It ends with 0 when the report is clean and with 1 when it is not; a wrong call gives 2.
 */
using System.Diagnostics;

namespace Torvik.Quenbar.ContentBuild;

/// <summary>Checks content/ against the code and turns it into the files that the game loads.</summary>
static class Program
{
    static int Main(string[] args)
    {
        SkiaSharp.SKGraphics.Init();
        // Both words are tested before the count, since "sound" with one more argument would
        // otherwise be taken for two folders.
        if (args is ["sheet", var filter, var file]) return ContactSheet.Draw(ContentStore.FindFolder(), filter, file);
        if (args is ["sound", .. var sound]) return Sound.SoundTool.Run(sound, "content");
        if (args.Length != 2)
        {
            Console.Error.WriteLine(
                "usage: Quenbar.ContentBuild <content folder> <output folder>\n       Quenbar.ContentBuild sheet "
                + "<word in the address> <file.png>\n       Quenbar.ContentBuild sound");
            return 2;
        }
        var watch = Stopwatch.StartNew();
        var (root, output) = (Path.GetFullPath(args[0]), Path.GetFullPath(args[1]));
        var report = new Report();
        var pipeline = new Pipeline(
            output, Implementations.Of<IBuilder>(), Implementations.Of<IContentRule>(), Implementations.Of<IAddressRule>());
        pipeline.Run(new Sources(root), report);
        report.Print(root);
        Console.WriteLine($"content: {pipeline.Built} of {pipeline.Total} files built in {watch.Elapsed.TotalSeconds:0.0} s");
        return report.IsClean ? 0 : 1;
    }
}
