using SkiaSharp;

namespace Torvik.Quenbar.ContentBuild;

/// <summary>Makes keys that also change with the code: with this program, and with the form in which the game stores things.</summary>
static class CodeVersion
{
    static readonly string Version = typeof(CodeVersion).Module.ModuleVersionId + Sample();

    public static string KeyOf(params ReadOnlySpan<object?> parts) => Sources.HashOf(Version + string.Join('\n', parts.ToArray()));

    static string Sample()
    {
        using var memory = new MemoryStream();
        using var writer = new BinaryWriter(memory);
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(new SKRect(0, 0, 1, 1)).DrawColor(SKColors.Red);
        new Picture(recorder.EndRecording(), new Box(0, 0, 1, 1), default).Write(writer);
        new ContentNode
        {
            Name = "sample",
            Settings = { new("name", "value") },
            Children = { new ContentNode { Name = "child" } }
        }.Write(writer);
        return Sources.HashOf(memory.ToArray());
    }
}
