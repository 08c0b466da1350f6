/*
 * Types, taps and pastes into one focused TextInput and checks its value, its caret and what the
 * rest of the game hears. The constructor gives the field the focus after the listeners are
 * attached, so _heard starts with "begin". Play and Tap send input through the game's pointers and
 * then step the game once. The clipboard is a plain string here, reached through CopyText and
 * PasteText.
 */
namespace Torvik.Quenbar.Engine.Tests;

public sealed class TextInputTests : IDisposable
{
    readonly Game _game = new();
    readonly TextInput _input;
    readonly List<string> _heard = [];
    /// <summary>
    /// Has a line break and a control character, so that pasting into a field of one line must give
    /// "two lines".
    /// </summary>
    string _clipboard = "two\r\nlines\u0007";

    public TextInputTests()
    {
        _input = Authored.Component<TextInput>("""<input size="400,300" maxLength="24"/>""");
        _input.FocusGained += () => _heard.Add("begin");
        _input.FocusLost += () => _heard.Add($"end {_input.Value}");
        _input.Submitted += () => _heard.Add("submit");
        // Only keys that the field does not keep for itself arrive here, so _heard shows in one
        // list who got what and in which order.
        _game.Pointers.KeyPressed += _heard.Add;
        _game.CopyText = text => _clipboard = text;
        _game.PasteText = () => _clipboard;
        _input.Focus();
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Steps are parted by "|". One that begins with ":" is a key, held with Control after "^" and with Shift after "+".</summary>
    void Play(string steps)
    {
        foreach (var step in steps.Split('|'))
        {
            // Matters for keys only; a typed text goes to Type without modifiers.
            var modifiers = (step.Contains('^') ? KeyModifiers.Control : 0) | (step.Contains('+') ? KeyModifiers.Shift : 0);
            if (step[0] == ':') _game.Pointers.Key(step.TrimStart(':', '^', '+'), modifiers);
            else _game.Pointers.Type(step);
        }
        _game.Step();
    }

    void Tap(Vector2 place)
    {
        _game.Pointers.PressAt(0, Vector2.Transform(place, _game.View.ToPixels));
        _game.Pointers.ReleaseAt(0, Vector2.Transform(place, _game.View.ToPixels));
        _game.Step();
    }

    [Theory]
    [InlineData("wafle|:Left|:Left|f|:Home|:Delete|W|:End|s", "Waffles")]
    [InlineData("hot waffle|:^+Left|:^X|:Home|:^V| ", "waffle hot ")]
    [InlineData("hot waffle|:^Backspace|tea|:^A|:^C|:Right|:^V", "hot teahot tea")]
    [InlineData("old|:^A|:^V", "two lines")]
    [InlineData("a👩‍🍳e\u0301|:Backspace|:Left|b|:Delete", "ab")]
    [InlineData("12345678901234567890123|🍰|4|5", "123456789012345678901234")]
    [InlineData("שלם|:Right|ו", "שלום")]
    public void Keys_edit_whole_characters_within_the_limit(string steps, string expected)
    {
        // The limit of 24 counts UTF-16 units: after 23 digits the cake needs two and is refused
        // whole, "4" still fits and "5" does not. In Hebrew, Right goes towards the beginning of
        // the text, so the letter lands before the last one.
        Play(steps);
        Assert.Equal(expected, _input.Value);
    }

    [Fact]
    public void Lines_are_broken_and_the_caret_goes_between_them()
    {
        _input.Breaks = true;
        // The width breaks the text after "wonderful " and Shift+Return makes the third line. End
        // on the first line stops before the space, so Y joins the word.
        Play("wonderful waffles|:+Return|tea|:Up|:Home|X|:Up|:End|Y");
        Assert.Equal("wonderfulY Xwaffles\ntea", _input.Value);
        Assert.Equal(3 * 44 * 1.24f, _input.TextHeight, 0.1f);
    }

    [Fact]
    public void Enter_and_a_touch_elsewhere_end_it_and_Escape_takes_the_typing_back_before_anybody_else_hears_it()
    {
        Play("Hi|:Return");
        _input.Focus();
        Play(" there");
        _game.Pointers.CancelAll();   // the window has lost its focus
        _game.Pointers.Key("Escape");
        // The first Escape restores "Hi" and ends the field. Its repeat, from the key still being
        // held, must not reach the game; only a new press does.
        _game.Pointers.Key("Escape", isRepeat: true);
        Play(":Escape");
        Tap(new(390, 150));
        Play("!");
        Tap(new(900, 900));
        Assert.Equal(["begin", "end Hi", "submit", "begin", "end Hi", "Escape", "begin", "end Hi!"], _heard);
    }

    [Fact]
    public void A_hidden_field_gives_the_keys_back()
    {
        Assert.True(_game.Pointers.WantsText);
        _input.Visible = false;
        Play(":Escape");
        Assert.Equal(["begin", "end ", "Escape"], _heard);
        Assert.False(_game.Pointers.WantsText);
    }

    [Fact]
    public void A_correction_keeps_the_caret_and_composed_text_counts_only_when_it_is_done()
    {
        // The handler sets the value while a key is being handled. The caret must stay before "d",
        // or the "c" would land elsewhere.
        _input.Changed += () => _input.Value = _input.Value.Replace("!", "");
        Play("ad|:Left|b|!|c");
        _game.Pointers.Compose("ni");
        // Return belongs to the unfinished composition: it neither ends the field nor adds "ni" to
        // the value. The finished text then goes in at the caret.
        Play(":Return");
        Assert.Equal("abcd", _input.Value);
        Play("你");
        Assert.Equal("abc你d", _input.Value);
    }

    [Fact]
    public void A_tap_places_the_caret_and_a_second_one_selects_the_word()
    {
        Play("hot waffle");
        // Left of the first letter, so the caret goes to the beginning and "A " is put in front.
        Tap(new(1, 150));
        Play("A ");
        Tap(new(250, 150));
        Tap(new(250, 150));
        Assert.Equal(("A hot waffle", "waffle"), (_input.Value, _input.SelectedText));
    }
}
