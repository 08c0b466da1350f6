namespace Torvik.Quenbar.Engine.Motion;

public enum MotionKind { Move, Turn, Scale, Alpha, Tint, Size, Fill, Show, Hide, Play, Label }

/// <summary>
/// One line of an authored movement. It either goes from one value to another in a time, or swings for as long as its
/// clip lasts: base + wave·sin + hop·|sin| + land·(1 − |sin|)², or it passes smoothly through <see cref="MotionKeys"/>.
/// </summary>
public sealed class MotionLine
{
    public required MotionKind Kind { get; init; }

    /// <summary>Name of what moves; empty for the whole.</summary>
    public string Of { get; private set; } = "";

    /// <summary>Name of a label, or of the transition that a line starts.</summary>
    public string Name { get; private set; } = "";

    /// <summary>Seconds before it begins.</summary>
    public float After { get; private set; }

    /// <summary>Seconds that it takes.</summary>
    public float For { get; private set; }

    public float End => _keys?.End ?? After + For * Math.Max(1, Repeat);

    /// <summary>Where it begins; nothing means: where the thing is at that moment.</summary>
    public Vector2? From { get; private set; }

    public Vector2? To { get; private set; }

    public Color FromColor { get; private set; } = Color.White;

    public Color ToColor { get; private set; } = Color.White;

    /// <summary>Added to where the thing rests, instead of replacing it.</summary>
    public bool Relative { get; private set; }

    public int Repeat { get; private set; } = 1;

    /// <summary>Every second time it runs backwards.</summary>
    public bool Back { get; private set; }

    public bool IsSwinging { get; private set; }

    /// <summary>Comes on top of what the lines before it did to the same part of a figure.</summary>
    public bool Adds { get; private set; }

    MotionKeys? _keys;
    Ease _ease = Ease.QuadOut;
    Vector2? _base;
    Vector2 _wave, _hop, _land;
    float _beats = 1, _phase;

    /// <exception cref="FormatException">A setting is unknown or wrong.</exception>
    public static MotionLine Read(ContentNode node)
    {
        var line = new MotionLine { Kind = (MotionKind)ContentValue.Read(typeof(MotionKind), node.Name) };
        foreach (var (key, value) in node.Settings) line.Set(key, value);
        return line;
    }

    void Set(string key, string value)
    {
        switch (key)
        {
            case "of": Of = value; break;
            case "name" or "transition": Name = value; break;
            case "after" or "at": After = ContentValue.Number(value); break;
            case "for": For = ContentValue.Number(value); break;
            case "from" when Kind == MotionKind.Tint: FromColor = Color.Parse(value); break;
            case "to" when Kind == MotionKind.Tint: ToColor = Color.Parse(value); break;
            case "from": From = ContentValue.Pair(value); break;
            case "to": To = ContentValue.Pair(value); break;
            case "by": (To, Relative) = (ContentValue.Pair(value), true); break;
            case "ease": _ease = (Ease)ContentValue.Read(typeof(Ease), value); break;
            case "repeat": Repeat = (int)ContentValue.Number(value); break;
            case "back": Back = ContentValue.Flag(value); break;
            case "base": _base = ContentValue.Pair(value); break;
            case "wave": (_wave, IsSwinging) = (ContentValue.Pair(value), true); break;
            case "hop": (_hop, IsSwinging) = (ContentValue.Pair(value), true); break;
            case "land": (_land, IsSwinging) = (ContentValue.Pair(value), true); break;
            case "keys": (_keys, IsSwinging) = (MotionKeys.Read(value), true); break;
            case "adds": Adds = ContentValue.Flag(value); break;
            case "beats": _beats = ContentValue.Number(value); break;
            case "phase": _phase = ContentValue.Number(value); break;
            default: throw new FormatException($"a movement has no '{key}'");
        }
        if (_base != null && To == null) IsSwinging = true;
    }

    /// <summary>How far it has come at a time since the start: below 0 before it begins, else 0 to 1, eased.</summary>
    public float Way(float time)
    {
        if (time < After) return -1;
        if (For <= 0) return 1;
        var turn = (time - After) / For;
        if (Repeat > 0 && turn >= Repeat) return Back && Repeat % 2 == 0 ? 0 : 1;
        var part = turn - MathF.Floor(turn);
        return _ease.At(Back && (int)turn % 2 == 1 ? 1 - part : part);
    }

    /// <summary>The value of a line that lasts as long as its clip.</summary>
    public Vector2 Swing(float time, float length) => _keys?.At(time) ?? Swing(length <= 0 ? 0 : time / length);

    Vector2 Swing(float turn)
    {
        var rest = _base ?? (Kind is MotionKind.Scale or MotionKind.Alpha ? Vector2.One : Vector2.Zero);
        var wave = MathF.Sin(MathF.Tau * (_beats * turn + _phase));
        var hop = Math.Abs(MathF.Sin(MathF.PI * (_beats * turn + _phase)));
        return rest + _wave * wave + _hop * hop + _land * (1 - hop) * (1 - hop);
    }
}
