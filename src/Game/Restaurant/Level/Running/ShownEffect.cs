using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// Something that the player still watches: until it is disposed the level decides no result. Its end is told exactly
/// once, and never to a later level.
/// </summary>
public sealed class ShownEffect : IDisposable
{
    readonly LevelManager? _level = LevelManager.Instance;
    readonly string _source;
    bool _isOver;

    public ShownEffect(string source)
    {
        _source = source;
        LevelEventDefine.ShowRestaurantEffectStart.SendEventMessage(source + " Start");
    }

    public void Dispose()
    {
        if (_isOver) return;
        _isOver = true;
        if (LevelManager.Instance == _level) LevelEventDefine.ShowRestaurantEffectEnd.SendEventMessage(_source + " End");
    }
}

/// <summary>
/// A call that somebody waits for: it comes exactly once, also when what should lead to it fails. A level that is gone
/// waits for nothing.
/// </summary>
public sealed class Arrival(Action? call) : IDisposable
{
    readonly LevelManager? _level = LevelManager.Instance;
    Action? _call = call;

    public void Tell()
    {
        var told = _call;
        _call = null;
        if (LevelManager.Instance == _level) told?.Invoke();
    }

    public void Dispose() => Tell();
}
