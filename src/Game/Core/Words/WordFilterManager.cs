using System.Text.RegularExpressions;

namespace Torvik.Quenbar.Common.Words;

/// <summary>Brings the filter for offensive words when it is first needed.</summary>
public sealed class WordFilterManager : ComponentSingleton<WordFilterManager>
{
    const string Template = "Assets/Game/Common/Prefabs/WordFilter.prefab";

    BadWordFilter? _filter;
    Task? _coming;

    /// <summary>After this the filter is there, for every caller; all wait for the same one. A start that failed is tried again.</summary>
    public async Task<BadWordFilter?> CreateFilter()
    {
        if (_filter is { IsAlive: true }) return _filter;
        if (_coming is not { IsCompleted: false }) _coming = Create();
        await _coming;
        return _filter;
    }

    async Task Create()
    {
        var made = await AssetsManager.Instance.LoadAndInstanceAsync(Template);
        made?.Keep();
        _filter = made?.Get<BadWordFilter>();
    }
}

/// <summary>Finds offensive words, also when a player writes them with other signs or longer, and covers them.</summary>
public sealed class BadWordFilter : SceneComponent
{
    const char Cover = '*';

    /// <summary>Signs that stand for letters.</summary>
    static readonly (char Letter, string Signs)[] Disguises =
    [
        ('a', "a4@"), ('e', "e3"), ('i', "i1!"), ('o', "o0"), ('s', "s5$"), ('t', "t7")
    ];

    Regex? _words;

    /// <summary>Address of a text with one word a line. An ending star also covers longer words.</summary>
    public string Words { get; set; } = "";

    protected override void OnCreate()
    {
        var words = (Game.Current.Content.ReadText(Words) ?? "").Split(
            '\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (words.Length > 0)
            _words = new(
                $@"(?<!\p{{L}})(?:{string.Join('|', words.Select(Pattern))})(?!\p{{L}})",
                RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);
    }

    static string Pattern(string word)
    {
        var letters = word.TrimEnd('*')
            .Select(
                letter =>
                    Array.Find(Disguises, one => one.Letter == letter) is { Signs: { } signs }
                        ? $"[{signs}]+"
                        : Regex.Escape(letter.ToString()) + "+");
        return string.Concat(letters) + (word.EndsWith('*') ? @"\p{L}*" : "");
    }

    /// <summary>More than three marks in a row.</summary>
    public static bool HasExcessivePunctuation(string text) => Regex.IsMatch(text, @"\p{P}{4}");

    public bool Contains(string text) => _words?.Matches(text).Any(IsWord) == true;

    /// <summary>The text with each of its offensive words covered.</summary>
    public string ReplaceAll(string text) =>
        _words?.Replace(text, static word => IsWord(word) ? new string(Cover, word.Length) : word.Value) ?? text;

    /// <summary>Digits alone are a number, whatever letters they could stand for; one letter behind them is its unit.</summary>
    static bool IsWord(Match match) => !Regex.IsMatch(match.Value, @"^(\P{L}*\d\P{L}*|\d+\p{L})$");
}
