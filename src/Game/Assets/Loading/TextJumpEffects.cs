/*
 * Builds one scene object per letter of a localized title and moves them up and down in turn, a
 * single letter at a time. OnCreate and a change of the language key both go through Init, which
 * replaces the letters and restarts at the first. OnUpdate then counts the current letter's
 * remaining time down and passes the turn on when it is used up.
 */
namespace Torvik.Quenbar.Assets.Loading;

/// <summary>A title whose letters jump one after the other; each leaves its gap while it is in the air.</summary>
public sealed class TextJumpEffects : SceneComponent
{
    const string DefaultLanguageKey = "LOADING";

    readonly List<SceneObject> _letters = [];
    string _languageKey = DefaultLanguageKey;
    int _curJumpCharIndex;
    float _curTime;

    public string LanguageKey
    {
        get => _languageKey;
        set
        {
            // A blank key falls back to the default. Before OnCreate there are no letters, so the
            // key is only stored and OnCreate builds from it.
            _languageKey = string.IsNullOrWhiteSpace(value) ? DefaultLanguageKey : value;
            if (_letters.Count > 0) Init();
        }
    }

    /// <summary>Seconds that a letter is in the air.</summary>
    public float EachCharTime { get; set; } = 0.5f;

    /// <summary>World units.</summary>
    public float JumpHeight { get; set; } = 0.5f;

    /// <summary>
    /// Read when the letters are built, as Size is, so a later change shows only after the next
    /// Init.
    /// </summary>
    public string Style { get; set; } = "title";

    /// <summary>Letter size in interface units.</summary>
    public float Size { get; set; } = 88;

    protected override void OnCreate() => Init();

    void Init()
    {
        foreach (var letter in _letters) letter.Destroy();
        _letters.Clear();
        (_curJumpCharIndex, _curTime) = (0, EachCharTime);
        var title = StringUtils.GetLocalizedString(_languageKey) ?? "";
        _letters.AddRange(Letters.Create(Object, title, Style, Size).Select(letter => letter.Object));
    }

    protected override void OnUpdate()
    {
        if (_letters.Count == 0) return;
        if (_curTime <= 0) JumpNextChar();
        // Runs from 0 to 2 over the jump and is folded back at 1, so the way down mirrors the way
        // up. With 0.5 seconds per letter and 0.375 left, it is 0.5 and the height is half of
        // JumpHeight; with 0.25 left it is 1, the full height.
        var way = (EachCharTime - _curTime) / EachCharTime * 2;
        if (way > 1) way = 2 - way;
        // Two parabolas that meet at one half: the letter speeds up at first and slows down
        // towards the top.
        var height = JumpHeight * (way <= 0.5f ? 2 * way * way : 1 - 2 * (1 - way) * (1 - way));
        var letter = _letters[_curJumpCharIndex];
        letter.Position = letter.Position with { Y = height };
        _curTime -= Clock.Game.Delta;
    }

    void JumpNextChar()
    {
        var landed = _letters[_curJumpCharIndex];
        // The last frame of a jump seldom falls exactly on its end, so the letter is put back on
        // the ground here.
        landed.Position = landed.Position with { Y = 0 };
        // Wraps from the last letter to the first; OnUpdate has already ruled out an empty list,
        // which would divide by zero.
        _curJumpCharIndex = (_curJumpCharIndex + 1) % _letters.Count;
        _curTime = EachCharTime;
    }
}
