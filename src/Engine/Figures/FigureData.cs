/*
 * Reads figures from content nodes and keeps them in a cache that belongs to the current game. On
 * a miss, Find fills one new instance through Read, which takes in the figures named by like, then
 * its own parts and clips, and last the follow links; Bind then ties the clip lines to part
 * indexes. Figures taken in write into that same instance, so what is read later overrides what
 * came before. A FormatException is reported for its node, and reading goes on with the next.
 * Picture and Write turn a finished part into something to draw.
 */
namespace Torvik.Quenbar.Engine.Figures;

sealed class FigurePart
{
    public required string Name { get; init; }

    public string Src { get; set; } = "";

    /// <summary>Shown for a moment instead; {face} stands for the mood, as in the source.</summary>
    public string Blink { get; set; } = "";

    /// <summary>Stretches the picture, its middle on the part's place; nothing keeps the picture's own size and origin.</summary>
    public Vector2 Size { get; set; }

    /// <summary>Words instead of a picture: a key of the texts, or the words themselves.</summary>
    public string Text { get; set; } = "";

    public bool IsTextKey { get; set; }

    public string Style { get; set; } = "big";

    /// <summary>Letter size; 0 keeps the style's.</summary>
    public float Letters { get; set; }

    public Vector2 At { get; set; }

    public Vector2 Pivot { get; set; }

    /// <summary>Index of the followed part, -1 for the whole figure.</summary>
    public int Parent { get; set; } = -1;

    public bool Visible { get; set; } = true;

    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>
    /// Keyed by face alone and filled on first use, so a change of Src afterwards does not reach a
    /// face that is already here.
    /// </summary>
    public Dictionary<string, Picture?> Faces { get; } = [];

    public Dictionary<string, Picture?> Blinks { get; } = [];
}

sealed class FigureClip
{
    public required string Name { get; init; }

    public float Length { get; set; } = 1;

    public string Face { get; set; } = "";

    public bool Blinks { get; set; }

    /// <summary>Lines with the index of their part, -1 for the whole figure.</summary>
    public List<(int Part, MotionLine Line)> Lines { get; } = [];

    /// <summary>The first line of each part and kind.</summary>
    public HashSet<MotionLine> Begins { get; } = [];
}

/// <summary>A puppet as it is authored: parts from back to front, and clips that move them.</summary>
sealed class FigureData
{
    /// <summary>
    /// Ends a circle of likes: a figure that is like itself is read at depths 0 to 8 and refused at
    /// 9.
    /// </summary>
    const int DeepestLike = 8;

    public List<FigurePart> Parts { get; } = [];

    /// <summary>
    /// Clip names ignore case, while part names are compared exactly.
    /// </summary>
    public Dictionary<string, FigureClip> Clips { get; } = new(StringComparer.OrdinalIgnoreCase);

    public Vector2 Scale { get; private set; } = Vector2.One;

    sealed class Library
    {
        public Dictionary<string, FigureData?> Figures { get; } = [];
    }

    public static void ForgetAll() => Game.Current.Set<Library>(null);

    public static void ForgetFolder(string folder)
    {
        var library = Game.Current.Get<Library>().Figures;
        // Dictionary allows removal while its keys are enumerated; adding an entry here would
        // break the loop.
        foreach (var address in library.Keys)
            if (address.StartsWith(folder, StringComparison.Ordinal)) library.Remove(address);
    }

    public static FigureData? Find(string address)
    {
        var library = Game.Current.Get<Library>().Figures;
        if (library.TryGetValue(address, out var data)) return data;
        if (Game.Current.Content.Node(address) is { } node)
        {
            data = new();
            data.Read(address, node, 0);
            // Has to wait until Read is through, since parts from all figures taken in must be in
            // place before a name can become an index.
            foreach (var clip in data.Clips.Values) data.Bind(clip);
        }
        // A null is stored too, so an address without a node is not looked up again until it is
        // forgotten.
        return library[address] = data;
    }

    /// <summary>What cannot be read is left out.</summary>
    void Read(string address, ContentNode node, int depth)
    {
        // Settings go before children: the parts and clips that like brings in must exist before
        // the children change them or build on them.
        Try(address, node, () =>
        {
            foreach (var (key, value) in node.Settings)
            {
                // A bare name is a neighbour: "cat" becomes "./cat.figure", whereas a value with a
                // slash is taken as it is.
                if (key == "like") ReadOther(ContentPath.From(address, value.Contains('/') ? value : $"./{value}.figure"), depth + 1);
                else if (key == "scale") Scale = ContentValue.Pair(value);
                else throw new FormatException($"a figure has no '{key}'");
            }
        });
        foreach (var child in node.Children)
        {
            if (child.Name == "part") Try(address, child, () => ReadPart(address, child));
            else if (child.Name == "clip") Try(address, child, () => ReadClips(address, child));
            else Game.Current.Content.Fault(address, child, "a figure has parts and clips");
        }
        // A second pass, so that a part can follow one that is written further down. Parts are
        // only ever appended, which keeps these indexes valid.
        foreach (var child in node.Children)
            if (child["follow"] is { } followed)
                Try(address, child, () => Parts.Find(part => part.Name == child["name"])!.Parent = Index(followed));
    }

    void ReadOther(string address, int depth)
    {
        if (depth > DeepestLike || Game.Current.Content.Node(address) is not { } node)
            throw new FormatException($"there is no figure '{address}'");
        Read(address, node, depth);
    }

    /// <summary>
    /// Catches only FormatException; other errors go on to the caller of Find. Whatever the action
    /// had changed before the fault stays changed.
    /// </summary>
    static void Try(string address, ContentNode node, Action read)
    {
        try { read(); }
        catch (FormatException error) { Game.Current.Content.Fault(address, node, error.Message); }
    }

    void ReadPart(string address, ContentNode node)
    {
        var name = node["name"] ?? throw new FormatException("a part has no name");
        var part = Parts.Find(one => one.Name == name);
        // A known name changes the existing part, which keeps its place in the drawing order and
        // every setting not named again.
        if (part == null) Parts.Add(part = new() { Name = name });
        foreach (var (key, value) in node.Settings)
        {
            switch (key)
            {
                case "name": break;
                // The address is that of the figure being read, so an inherited part resolves its
                // pictures from its own figure, not from the one that took it in.
                case "src": part.Src = ContentPath.From(address, value); break;
                case "blink": part.Blink = ContentPath.From(address, value); break;
                case "at": part.At = ContentValue.Pair(value); break;
                case "size": part.Size = ContentValue.Pair(value); break;
                case "key" or "text": (part.Text, part.IsTextKey) = (value, key == "key"); break;
                case "style": part.Style = value; break;
                case "letters": part.Letters = ContentValue.Number(value); break;
                case "pivot": part.Pivot = ContentValue.Pair(value); break;
                case "scale": part.Scale = ContentValue.Pair(value); break;
                case "follow": break;
                case "visible": part.Visible = ContentValue.Flag(value); break;
                default: throw new FormatException($"a part has no '{key}'");
            }
        }
    }

    /// <summary>With each="1,2" it is one clip for each word, for which {} stands in its name and face.</summary>
    void ReadClips(string address, ContentNode node)
    {
        // Without each, splitting the empty text still gives one empty word, so the clip is read
        // once. With each="1,2", "wave{}" gives wave1 and wave2.
        foreach (var word in (node["each"] ?? "").Split(',')) ReadClip(address, node, word);
    }

    void ReadClip(string address, ContentNode node, string word)
    {
        var name = node["name"]?.Replace("{}", word) ?? throw new FormatException("a clip has no name");
        var clip = new FigureClip { Name = name };
        // Each line has its own Try, so a bad one is lost alone. The -1 holds until Bind looks up
        // the part.
        foreach (var child in node.Children) Try(address, child, () => clip.Lines.Add((-1, MotionLine.Read(child))));
        clip.Length = clip.Lines.Select(line => line.Line.End).DefaultIfEmpty(0).Max();
        // Stands between the two other sources of the length: it replaces the one measured from
        // the clip's own lines, and the settings below can still replace that.
        if (node["like"] is { } models) TakeOver(clip, models.Split(' '));
        foreach (var (key, value) in node.Settings)
        {
            switch (key)
            {
                case "name" or "each" or "like": break;
                case "face": clip.Face = value.Replace("{}", word); break;
                case "blink": clip.Blinks = ContentValue.Flag(value); break;
                case "length": clip.Length = ContentValue.Number(value); break;
                default: throw new FormatException($"a clip has no '{key}'");
            }
        }
        // Stored last, so a clip whose settings fail is left out whole. Until here an inherited
        // clip of the same name is still found, so a clip can be like its own namesake and then
        // replace it.
        Clips[name] = clip;
    }

    /// <summary>A clip begins with the lines of earlier ones, and has the length and the face of the first of them.</summary>
    void TakeOver(FigureClip clip, string[] names)
    {
        var models = Array.ConvertAll(names, name => Clips.GetValueOrDefault(name) ?? throw new FormatException($"no clip '{name}' above"));
        // Models go in front, in the order named: with two lines from the first, three from the
        // second and one of its own, the clip's own line comes sixth.
        clip.Lines.InsertRange(0, models.SelectMany(model => model.Lines));
        (clip.Length, clip.Face, clip.Blinks) = (models[0].Length, models[0].Face, models[0].Blinks);
    }

    /// <summary>Shared clips may move parts that this figure does not have.</summary>
    void Bind(FigureClip clip)
    {
        // Runs backwards because RemoveAt shifts the lines behind it, which have been handled
        // already.
        for (var i = clip.Lines.Count - 1; i >= 0; i--)
        {
            var line = clip.Lines[i].Line;
            if (line.Of.Length == 0) continue;
            var part = Parts.FindIndex(one => one.Name == line.Of);
            if (part < 0) clip.Lines.RemoveAt(i);
            else clip.Lines[i] = (part, line);
        }
        // Needs the final indexes from the loop above. Groups keep the order of the lines, so
        // where a model and the clip itself move the same part in the same kind, the model's line
        // is the first.
        foreach (var lines in clip.Lines.GroupBy(one => (one.Part, one.Line.Kind))) clip.Begins.Add(lines.First().Line);
    }

    int Index(string part) =>
        Parts.FindIndex(one => one.Name == part) is var index and >= 0
            ? index
            : throw new FormatException($"there is no part '{part}' to follow");

    /// <summary>
    /// A blink picture that cannot be found gives null; it does not fall back to Src.
    /// </summary>
    public static Picture? Picture(FigurePart part, string face, bool blinks) =>
        blinks && part.Blink.Length > 0
            ? Find(part.Blinks, part.Blink, face)
            : part.Src.Length == 0 ? null : Find(part.Faces, part.Src, face);

    /// <summary>The words of a part in the present language, or null for a picture.</summary>
    public static WrittenText? Write(FigurePart part)
    {
        if (part.Text.Length == 0) return null;
        var style = TextStyles.Find(part.Style);
        // The with expression makes a copy, so the style that other parts use keeps its size.
        if (part.Letters > 0) style = style with { Size = part.Letters };
        return new(part.IsTextKey ? Game.Current.Localise(part.Text) : part.Text, style);
    }

    /// <summary>
    /// A null result is remembered like a picture, so each face asks the content once per part.
    /// </summary>
    static Picture? Find(Dictionary<string, Picture?> pictures, string address, string face) =>
        pictures.TryGetValue(face, out var picture)
            ? picture
            : pictures[face] = Game.Current.Content.Picture(address.Replace("{face}", face));
}
