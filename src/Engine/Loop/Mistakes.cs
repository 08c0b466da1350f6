namespace Torvik.Quenbar.Engine.Loop;

/// <summary>
/// What a player plays on past: slips in code or content, such as a misspelt page or a missing picture, and exceptions that the
/// game has caught. They are logged as errors and kept, so that every exhibit and every test of a rig fails on them.
/// </summary>
public sealed class Mistakes
{
    readonly List<string> _texts = [];

    /// <summary>The same text counts once.</summary>
    public static void Report(string text)
    {
        if (!Game.Exists) Log.Error(text);
        else Game.Current.Get<Mistakes>().Add(text);
    }

    /// <summary>Hands over those made since the last call.</summary>
    public List<string> Take()
    {
        lock (_texts)
        {
            List<string> taken = [.. _texts];
            _texts.Clear();
            return taken;
        }
    }

    void Add(string text)
    {
        if (!Game.Current.TryRemember(text)) return;
        lock (_texts) _texts.Add(text);
        Log.Error(text);
    }
}
