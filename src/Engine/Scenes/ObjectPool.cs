/*
 * Lends out template instances by address and stores returned ones, switched off, for the next
 * request. Take moves an instance from the free stacks to the lent table, or creates one when no
 * live one is stored; Return moves it back under the address noted there.
 */
namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>Instances of templates that are used again instead of being built anew.</summary>
public sealed class ObjectPool
{
    readonly Dictionary<string, Stack<SceneObject>> _free = [];
    readonly Dictionary<SceneObject, string> _lent = [];

    public SceneObject? Take(string address, SceneObject? parent = null)
    {
        while (_free.GetValueOrDefault(address)?.TryPop(out var free) == true)
        {
            // Stored instances may have died meanwhile; they are dropped until a live one turns
            // up.
            if (!free.IsAlive) continue;
            _lent[free] = address;
            free.SetParent(parent, keepPlace: false);
            free.IsActive = true;
            return free;
        }
        var made = Game.Current.Templates.Create(address, parent, keepName: true);
        if (made != null) _lent[made] = address;
        return made;
    }

    /// <summary>Gives an instance back; one from elsewhere is destroyed.</summary>
    public void Return(SceneObject thing)
    {
        if (!thing.IsAlive) { _lent.Remove(thing); return; }
        // A second return of the same instance finds no entry and destroys it.
        if (!_lent.Remove(thing, out var address)) { thing.Destroy(); return; }
        thing.IsActive = false;
        thing.Keep();
        if (!_free.TryGetValue(address, out var free)) _free[address] = free = new();
        free.Push(thing);
    }

    public void Clear()
    {
        foreach (var free in _free.Values) foreach (var thing in free) thing.Destroy();
        _free.Clear();
        // Living lent instances stay listed, so Return still takes them back.
        foreach (var gone in _lent.Keys.Where(thing => !thing.IsAlive).ToArray()) _lent.Remove(gone);
    }
}
