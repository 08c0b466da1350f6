using System.Text.Json.Serialization;

namespace Torvik.Quenbar.Common.DataConfiguration;

/// <summary>
/// A piece of the player's progress: its public fields and properties are saved, and private fields marked [Saved].
/// There is one live object of each class, found with GameSave.Get; field initialisers hold a new player's values.
/// Class names are the keys of the save: never rename one that players have.
/// </summary>
public abstract class PersistentScriptableObject
{
    /// <summary>A save that knows nothing of this class yet gets a new player's values instead of counting as damaged.</summary>
    [JsonIgnore]
    public bool CanRecover = true;

    public string Key => GetType().Name;

    /// <summary>Mends what an older version of the game wrote wrongly. Must do no harm to sound data.</summary>
    public virtual void FixErrorData(Version lastFixErrorDataVersion)
    {
    }
}
