namespace Torvik.Quenbar.Engine.Input;

/// <summary>Keys that are held with another one, by what they mean: which key that is differs between systems.</summary>
[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,

    /// <summary>Makes a letter a command, such as copy.</summary>
    Command = 2,

    /// <summary>Makes the caret go by words.</summary>
    Word = 4,

    Control = Command | Word,
}

/// <param name="Key">Its name, such as "Escape".</param>
/// <param name="IsRepeat">The key is still held.</param>
readonly record struct KeyStroke(string Key, KeyModifiers Modifiers, bool IsRepeat);
