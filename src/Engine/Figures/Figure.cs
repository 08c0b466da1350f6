/*
 * Plays clips on a tree of parts and draws the parts where the clips put them. Load sizes the
 * arrays for the source; Play, Queue and Stop change the tracks; each late update advances them,
 * and ComputePose then works out the poses anew. Draw turns poses into matrices, each part under
 * its parent. In _pose, _blendFrom and _matrices index 0 is the whole figure and part i lies at i
 * + 1, while _sites and _texts have no such extra entry.
 */
namespace Torvik.Quenbar.Engine.Figures;

/// <summary>
/// A puppet that plays clips. A higher track moves its parts on top of the lower ones; a new clip takes over gently,
/// while the face changes at once.
/// </summary>
public sealed class Figure : SceneRenderer
{
    const float BlendTime = 0.12f;
    const float BlinkTime = 0.12f;

    struct Pose
    {
        public Vector2 Move, Scale;
        public float Turn, Alpha;
        public bool Visible;
    }

    readonly SortedList<int, Track> _tracks = [];
    FigureData? _data;
    Pose[] _pose = [], _blendFrom = [];
    Matrix3x2[] _matrices = [];
    DrawSite[] _sites = [];
    WrittenText?[] _texts = [];
    string _src = "";
    string _face = "";
    bool _isBlinking;
    /// <summary>
    /// _blend runs from BlendTime down to 0. The blink shows while _untilBlink is below 0, until it
    /// passes -BlinkTime and is set to 3 to 4 seconds again.
    /// </summary>
    float _blend, _untilBlink;

    /// <summary>For the content check: reads a figure only so that its faults are reported.</summary>
    public static void Check(string address) => FigureData.Find(address);

    sealed class Track
    {
        public FigureClip? Clip;
        public bool Loops, HasEnded;
        /// <summary>
        /// Counts the clips started on this track, so that Advance notices when a callback has
        /// started another.
        /// </summary>
        public int Run;
        public float Time;
        public Action? Completed;
        public Queue<(string Clip, bool Loops, Action? Completed)> Next { get; } = new();
    }

    /// <summary>Address of the figure.</summary>
    public string Src
    {
        get => _src;
        set
        {
            if (_src == value) return;
            _src = value;
            Load();
        }
    }

    /// <summary>Played as soon as the figure stands.</summary>
    public string Clip { get; set; } = "";

    /// <summary>Follows the first clip. Without one the first clip repeats.</summary>
    public string Next { get; set; } = "";

    /// <summary>The first clip is played a single time.</summary>
    public bool PlaysOnce { get; set; }

    public float TimeScale { get; set; } = 1;

    public bool Mirrored { get; set; }

    /// <summary>A clip takes over, on whichever track.</summary>
    public event Action<string>? Started;

    /// <summary>At the end of every play-through of a clip, loops included.</summary>
    public event Action<string>? Completed;

    /// <summary>A label of a clip was passed.</summary>
    public event Action<string>? Passed;

    public IEnumerable<string> Clips => _data?.Clips.Keys ?? Enumerable.Empty<string>();

    public bool Has(string clip) => _data?.Clips.ContainsKey(clip) == true;

    /// <summary>Seconds of a clip, 0 for a missing one.</summary>
    public float Length(string clip) => _data?.Clips.TryGetValue(clip, out var found) == true ? found.Length : 0;

    public float Time(int track = 0) => _tracks.GetValueOrDefault(track)?.Time ?? 0;

    void Load()
    {
        _data = _src.Length == 0 ? null : FigureData.Find(_src);
        _tracks.Clear();
        var parts = _data?.Parts.Count ?? 0;
        _pose = new Pose[parts + 1];
        _blendFrom = new Pose[parts + 1];
        _matrices = new Matrix3x2[parts + 1];
        _sites = new DrawSite[parts];
        _texts = [.. _data?.Parts.Select(FigureData.Write) ?? []];
        _untilBlink = 1 + 2 * Game.Current.LookRandom.NextSingle();
        ComputePose();
    }

    protected override void OnCreate()
    {
        // With a Next the first clip is not looped, so that it can end. If Clip is empty or
        // missing, Queue finds the track free and plays Next at once.
        if (Clip.Length > 0) Play(Clip, loop: !PlaysOnce && Next.Length == 0);
        if (Next.Length > 0) Queue(Next);
    }

    /// <summary>Figures that are made from now on are read anew.</summary>
    public static void ForgetAll() => FigureData.ForgetAll();

    /// <summary>The same for those below a folder.</summary>
    public static void ForgetFolder(string folder) => FigureData.ForgetFolder(folder);

    /// <summary>Starts a clip at once. One that the figure lacks counts as ended at once.</summary>
    public void Play(string clip, bool loop = true, int track = 0, Action? completed = null)
    {
        if (_data?.Clips.TryGetValue(clip, out var found) != true)
        {
            if (_data != null) Mistakes.Report($"[Figures] '{_src}' has no clip '{clip}'");
            // A caller may be waiting for this, so it is called even when there is nothing to
            // play.
            completed?.Invoke();
            return;
        }
        if (!_tracks.TryGetValue(track, out var line)) _tracks[track] = line = new();
        if (line.Clip != null) BeginBlend();
        // What was queued is dropped; neither its callbacks nor that of the interrupted clip will
        // be called.
        line.Next.Clear();
        line.Clip = found;
        line.Loops = loop;
        line.Time = 0;
        line.Completed = completed;
        line.HasEnded = false;
        line.Run++;
        // A clip on track 0 sets the face even if it names none, one on another track only if it
        // names one.
        if (track == 0 || found!.Face.Length > 0) (_face, _isBlinking) = (found!.Face, found.Blinks);
        Started?.Invoke(found!.Name);
    }

    /// <summary>Follows when the clip before has ended its present play-through.</summary>
    public void Queue(string clip, bool loop = true, int track = 0, Action? completed = null)
    {
        if (_tracks.GetValueOrDefault(track) is { Clip: not null } line) line.Next.Enqueue((clip, loop, completed));
        else Play(clip, loop, track, completed);
    }

    public void Stop(int track = 0)
    {
        if (_tracks.Remove(track)) BeginBlend();
    }

    void BeginBlend()
    {
        // The pose is copied as it stands, mixed or not, so a blend that interrupts another starts
        // without a jump.
        _pose.CopyTo(_blendFrom, 0);
        _blend = BlendTime;
    }

    public void StopAll() => _tracks.Clear();

    /// <summary>Goes on from where another figure of the same source is, without its callbacks.</summary>
    internal void TakeClipsOf(Figure other)
    {
        _tracks.Clear();
        foreach (var (number, track) in other._tracks)
        {
            var own = _tracks[number] = new() { Clip = track.Clip, Loops = track.Loops, HasEnded = track.HasEnded, Time = track.Time };
            foreach (var next in track.Next) own.Next.Enqueue(next with { Completed = null });
        }
        (_face, _isBlinking) = (other._face, other._isBlinking);
        ComputePose();
    }

    protected override void OnLateUpdate()
    {
        var delta = Object.Clock.Delta * TimeScale;
        _blend = Math.Max(0, _blend - delta);
        if ((_untilBlink -= delta) < -BlinkTime) _untilBlink = 3 + Game.Current.LookRandom.NextSingle();
        // Counted by index because callbacks in Advance may add or remove tracks, at which an
        // enumerator would throw.
        for (var i = 0; i < _tracks.Count; i++) Advance(_tracks.GetKeyAtIndex(i), _tracks.GetValueAtIndex(i), delta);
        ComputePose();
    }

    void Advance(int number, Track track, float delta)
    {
        if (track.HasEnded || track.Clip is not { } clip) return;
        var before = track.Time;
        track.Time += delta;
        // A label counts at the start of a step but not at its end, so two neighbouring steps
        // never both pass it: one at 0.5 is left out from 0.48 to 0.5 and passed by the next step.
        foreach (var (_, line) in clip.Lines)
            if (line.Kind == MotionKind.Label && line.After >= before && line.After < track.Time) Passed?.Invoke(line.Name);
        // A handler of Passed may have started another clip on this track; then this one no longer
        // completes.
        if (track.Time < clip.Length || track.Clip != clip) return;
        var hasNext = track.Next.Count > 0;
        var (completed, run) = (track.Completed, track.Run);
        // Keeps what went beyond the end, so loops do not drift: 1.02 in a clip of 1 second goes
        // on at 0.02. The lower limit keeps a clip without length from yielding NaN.
        if (track.Loops && !hasNext) track.Time %= Math.Max(0.001f, clip.Length);
        else
        {
            track.Time = clip.Length;   // its last pose stays
            track.Completed = null;
            track.HasEnded = true;
        }
        Completed?.Invoke(clip.Name);
        completed?.Invoke();
        // If a callback has started a clip here, the queue now belongs to that clip and is left
        // alone. If it has only queued one, that clip can be taken up right here.
        if (track.Run != run || !track.Next.TryDequeue(out var next)) return;
        // Play empties the queue when it starts a clip, so those behind the next are set aside and
        // put back.
        var later = track.Next.ToArray();
        Play(next.Clip, next.Loops, number, next.Completed);
        foreach (var one in later) track.Next.Enqueue(one);
    }

    void ComputePose()
    {
        if (_data == null) return;
        _pose[0] = new() { Scale = Vector2.One, Alpha = 1, Visible = true };
        for (var i = 0; i < _data.Parts.Count; i++)
            _pose[i + 1] = new() { Scale = Vector2.One, Alpha = 1, Visible = _data.Parts[i].Visible };
        // The list is sorted by track number, so higher tracks work on what the lower ones left.
        for (var i = 0; i < _tracks.Count; i++)
            if (_tracks.GetValueAtIndex(i) is { Clip: { } clip } track) Apply(clip, track.Time);
        if (_blend <= 0) return;
        // Runs from 0 to 1 as _blend runs out. Visible and Alpha are not mixed and change at once.
        // Turn is mixed as a plain number: from 350 to 10 it goes back through 180, not on through
        // 360.
        var way = Ease.SineInOut.At(1 - _blend / BlendTime);
        for (var i = 0; i < _pose.Length; i++)
        {
            ref var pose = ref _pose[i];
            var from = _blendFrom[i];
            pose.Move = Vector2.Lerp(from.Move, pose.Move, way);
            pose.Scale = Vector2.Lerp(from.Scale, pose.Scale, way);
            pose.Turn = from.Turn + (pose.Turn - from.Turn) * way;
        }
    }

    void Apply(FigureClip clip, float time)
    {
        foreach (var (part, line) in clip.Lines)
        {
            // Part -1 stands for the whole figure.
            ref var pose = ref _pose[part + 1];
            if (line.Kind is MotionKind.Show or MotionKind.Hide)
            {
                if (time >= line.After) pose.Visible = line.Kind == MotionKind.Show;
                continue;
            }
            // A single number fills both halves of the vector, so that ValueOf can serve all
            // kinds; only X is read back.
            var present = line.Kind switch
            {
                MotionKind.Move => pose.Move,
                MotionKind.Scale => pose.Scale,
                MotionKind.Turn => new(pose.Turn),
                _ => new(pose.Alpha)
            };
            if (ValueOf(clip, line, time, present) is not { } value) continue;
            switch (line.Kind)
            {
                case MotionKind.Move: pose.Move = value; break;
                case MotionKind.Scale: pose.Scale = value; break;
                case MotionKind.Turn: pose.Turn = value.X; break;
                case MotionKind.Alpha: pose.Alpha = value.X; break;
            }
        }
    }

    /// <summary>Nothing before a line begins, unless it is the first of its part and says where that starts.</summary>
    static Vector2? ValueOf(FigureClip clip, MotionLine line, float time, Vector2 present)
    {
        // Scale and Alpha combine by multiplying and rest at 1, the others by adding and rest at
        // 0.
        var grows = line.Kind is MotionKind.Scale or MotionKind.Alpha;
        if (line.IsSwinging)
        {
            var value = line.Swing(time, clip.Length);
            return !line.Adds ? value : grows ? present * value : present + value;
        }
        var way = line.Way(time);
        if (way < 0 && (line.From == null || !clip.Begins.Contains(line))) return null;
        var from = line.From ?? present;
        // Without an end the value returns to rest. From 10 with an end of 5, half way gives 12.5
        // if the line is relative and 7.5 if not.
        var to = line.To is not { } end ? grows ? Vector2.One : Vector2.Zero : line.Relative ? from + end : end;
        return from + (to - from) * Math.Max(0, way);
    }

    protected internal override void Draw(Painter painter)
    {
        if (_data == null) return;
        var (matrix, alpha) = (painter.Matrix, painter.Alpha);
        var whole = _pose[0];
        _matrices[0] = Local(whole, default, default, _data.Scale * (Mirrored ? new Vector2(-1, 1) : Vector2.One)) * matrix;
        // A zero matrix means that it is not worked out yet. All are cleared before the first part
        // is drawn, as MatrixOf may need a parent that stands later in the list.
        for (var i = 0; i < _data.Parts.Count; i++) _matrices[i + 1] = default;
        for (var i = 0; i < _data.Parts.Count; i++)
        {
            var (part, pose) = (_data.Parts[i], _pose[i + 1]);
            // Only the part itself is skipped. Those that hang from it take its matrix but not its
            // Alpha or Visible, so they are still drawn.
            if (!pose.Visible || pose.Alpha <= 0) continue;
            painter.Matrix = MatrixOf(i);
            painter.Alpha = alpha * whole.Alpha * pose.Alpha;
            if (_texts[i] is { } text) painter.Draw(text, ref _sites[i], new Vector2(text.Width, text.Height) / -2, Color);
            else if (FigureData.Picture(part, _face, _isBlinking && _untilBlink < 0) is not { } picture) continue;
            else if (part.Size == default) painter.Draw(picture, ref _sites[i], Vector2.Zero, Color);
            else painter.Draw(picture, ref _sites[i], new Box(-part.Size.X / 2, -part.Size.Y / 2, part.Size.X / 2, part.Size.Y / 2), Color);
        }
        (painter.Matrix, painter.Alpha) = (matrix, alpha);
    }

    Matrix3x2 MatrixOf(int part)
    {
        ref var matrix = ref _matrices[part + 1];
        if (matrix != default) return matrix;
        var data = _data!.Parts[part];
        var parent = data.Parent < 0 || data.Parent == part ? _matrices[0] : MatrixOf(data.Parent);
        return matrix = Local(_pose[part + 1], data.At, data.Pivot, data.Scale) * parent;
    }

    static Matrix3x2 Local(in Pose pose, Vector2 at, Vector2 pivot, Vector2 scale)
    {
        // Scale and turn work about the pivot, which is moved to the origin and then put back.
        // With pivot (10, 0), a turn of 90 degrees and nothing else set, the point (20, 0) lands
        // at (10, 10) while the pivot stays.
        var matrix = Matrix3x2.CreateTranslation(-pivot) * Matrix3x2.CreateScale(pose.Scale * scale);
        if (pose.Turn != 0) matrix *= Matrix3x2.CreateRotation(pose.Turn * MathF.PI / 180);
        matrix.Translation += at + pivot + pose.Move;
        return matrix;
    }
}
