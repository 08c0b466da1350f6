using System.Text.Json.Serialization;

namespace Torvik.Quenbar.Common.DataConfiguration;

/// <summary>
/// A piece of the player's progress: its public fields and properties are saved, and private fields marked [Saved].
/// There is one live object of each class, found with GameSave.Get; field initialisers hold a new player's values.
/// The class name is the key in the save: never rename one that players have.
/// </summary>
public abstract class SavedProfile
{
    /// <summary>A save that knows nothing of this class yet gets a new player's values instead of counting as damaged.</summary>
    [JsonIgnore]
    public bool CanRecover = true;

    [JsonIgnore]
    public string Key => GetType().Name;

    /// <summary>
    /// Writes this profile into the copy of the save in memory, and with <paramref name="toFile"/> in the next frame to the disk.
    /// </summary>
    public void Save(bool toFile)
    {
        GameSave.SaveToCache(Key, this);
        if (toFile) GameSave.Current.StoreSoon();
    }

    public void SaveToCache() => Save(false);

    public void SaveToFile() => Save(true);

    public void SaveToServerCache() => GameSave.SaveToServerCache(Key, this);

    public void LoadIntoFromCache() => GameSave.LoadIntoFromCache(Key, this);

    public void LoadIntoFromServerCache() => GameSave.LoadIntoFromServerCache(Key, this);

    /// <summary>Turns a new player's values into those of <see cref="Settings.Seasoned"/>.</summary>
    public virtual void BeginSeasoned()
    {
    }

    public virtual void FixLocalErrorData() => FixErrorData(GameSave.Current.Get<MetaProfile>()!.GetClientVersion());

    public virtual void FixServerErrorData() => FixErrorData(GameSave.Current.GetServer<MetaProfile>()!.GetClientVersion());

    /// <summary>Mends what an older version of the game wrote wrongly. Must do no harm to sound data.</summary>
    /// <param name="lastFixErrorDataVersion">The version that wrote the data.</param>
    public virtual void FixErrorData(Version lastFixErrorDataVersion)
    {
    }
}

/// <summary>A profile that keeps itself current by listening to messages, from the start to the end of the game.</summary>
public interface IEventReceiver
{
    void RegisterEvents();

    void RemoveEvents();

    void OnHandleEventMessage(IEventMessage message);
}
