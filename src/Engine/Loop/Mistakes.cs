namespace Torvik.Quenbar.Engine.Loop;

/// <summary>
/// Slips in code or content that a player plays on past, such as a misspelt page or a missing picture. They are logged as
/// errors and kept, so that every exhibit and every test of the rig fails on them.
/// </summary>
public sealed class Mistakes
{
    readonly List<string> _texts = [];

    /// <summary>The same text counts once.</summary>
    public static void Report(string text)
    {
        if (Game.Current.LoggedOnce.Contains(text)) return;
        Game.Current.Get<Mistakes>()._texts.Add(text);
        Log.Once(LogLevel.Error, text);
    }

    /// <summary>Hands over those made since the last call.</summary>
    public List<string> Take()
    {
        List<string> taken = [.. _texts];
        _texts.Clear();
        return taken;
    }
}
