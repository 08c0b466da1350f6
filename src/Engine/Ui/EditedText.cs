using System.Globalization;
using System.Text;

namespace Torvik.Quenbar.Engine.Ui;

/// <summary>The text of an input with its caret and selection. Nothing here ever cuts a character in two.</summary>
sealed class EditedText
{
    public string Value { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>The other end of the selection; at the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int MaxLength { get; set; } = 1000;

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public string Selected => Value[Start..End];

    /// <summary>The caret keeps its distance from the end, so it stays in place when typing is corrected.</summary>
    public void Replace(string text)
    {
        text = Fitting(text, MaxLength);
        if (text == Value) return;
        var fromEnd = Value.Length - Caret;
        Value = text;
        MoveTo(text.Length - fromEnd);
    }

    /// <summary>Puts as much of a text as fits in the place of the selection.</summary>
    public void Insert(string text)
    {
        text = Fitting(text, MaxLength - (Value.Length - (End - Start)));
        var caret = Start + text.Length;
        Value = Value[..Start] + text + Value[End..];
        MoveTo(caret);
    }

    public void MoveTo(int index, bool selects = false)
    {
        Caret = Edges().FirstOrDefault(edge => edge >= index, Value.Length);
        if (!selects) Anchor = Caret;
    }

    public void Select(int anchor, int caret)
    {
        MoveTo(anchor);
        MoveTo(caret, selects: true);
    }

    public void SelectWord()
    {
        var (start, end) = (Caret, Caret);
        while (start > 0 && !char.IsWhiteSpace(Value[start - 1])) start--;
        while (end < Value.Length && !char.IsWhiteSpace(Value[end])) end++;
        Select(start, end);
    }

    /// <summary>Where the character or the word before the caret begins.</summary>
    public int Before(bool byWord) => Edges().LastOrDefault(edge => edge < Caret && (!byWord || StartsWord(edge)), 0);

    public int After(bool byWord) => Edges().FirstOrDefault(edge => edge > Caret && (!byWord || StartsWord(edge)), Value.Length);

    bool StartsWord(int index) => index > 0 && char.IsWhiteSpace(Value[index - 1]) && !char.IsWhiteSpace(Value[index]);

    int[] Edges() => StringInfo.ParseCombiningCharacters(Value);

    static string Fitting(string text, int room)
    {
        var length = 0;
        while (length < text.Length)
        {
            var next = length + StringInfo.GetNextTextElementLength(text, length);
            if (next > room) break;
            length = next;
        }
        return text[..length];
    }

    /// <summary>Typed or pasted text without control characters; line ends that a field cannot hold become blanks.</summary>
    public static string Clean(string text, bool keepsLines)
    {
        var clean = new StringBuilder();
        foreach (var part in text.ReplaceLineEndings(keepsLines ? "\n" : " ").Replace('\t', ' ').EnumerateRunes())
            if (part.Value == '\n' || !Rune.IsControl(part)) clean.Append(part.ToString());
        return clean.ToString();
    }
}
