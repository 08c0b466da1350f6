using System.Text;

namespace Torvik.Quenbar.Common.Persistence;

/// <summary>The copy of the save that came from the server, beside the player's own until it is taken over.</summary>
public sealed partial class GameSave
{
    /// <summary>Far above the largest save, in characters.</summary>
    const int MaxServerDataLength = 16 << 20;

    string? _serverData;
    List<SavedProfile>? _serverDataCollection;

    /// <summary>A profile of the server's copy; null when none was loaded.</summary>
    public T? GetServer<T>() where T : SavedProfile => (T?)GetByKeyFrom(typeof(T).Name, _serverDataCollection);

    public static void SaveToServerCache<T>(string key, T value) => DataSaver.SaveToCache(key, value, ServerSaveFileName);

    public static void LoadIntoFromServerCache(string key, SavedProfile profile) =>
        LoadIntoFrom(ServerSaveFileName, key, profile);

    public string GetServerSignature() => CalculateSignature(Encoding.UTF8.GetBytes(_serverData ?? ""));

    public void PrepareForDownloadServerData() => (_serverDataCollection, _serverData) = (null, null);

    /// <summary>Reads a downloaded copy without touching the live profiles.</summary>
    public bool TryLoadServerData(string serverData)
    {
        _serverData = serverData;
        try
        {
            if (serverData.Length > MaxServerDataLength) throw new InvalidDataException($"{serverData.Length} characters are no save");
            DataSaver.SaveRawWithCache(serverData, ServerSaveFileName);
            _serverDataCollection = [.. RuntimeDataCollection.Select(ReadFromServerCopy)];
            foreach (var profile in _serverDataCollection) profile.FixServerErrorData();
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"[GameSave] SaveAndLoadServerData出现异常{error}");
            _serverDataCollection = null;
            return false;
        }
    }

    /// <summary>Makes the downloaded copy the player's save; the file follows at the next moment of writing.</summary>
    public bool TryOverwriteWithServerCache()
    {
        if (_serverDataCollection == null) return false;
        SaveToCache();
        var before = Encoding.UTF8.GetString(LoadRawBytesFromCache());
        try
        {
            foreach (var profile in RuntimeDataCollection) profile.LoadIntoFromServerCache();
            foreach (var profile in RuntimeDataCollection) profile.FixLocalErrorData();
            SaveToCache();
            OnSynchronized(GetServerSignature());
            if (_recovery == SaveRecovery.BegunAnew) _recovery = SaveRecovery.EarlierSaveRestored;
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"[GameSave] OverwriteWithServerCache发生异常{error}");
            DataSaver.SaveRawWithCache(before);   // never a mix of two saves
            LoadIntoFromCache();
            return false;
        }
    }

    /// <summary>From now on the save descends from the server's copy with this signature.</summary>
    public void OnSynchronized(string signature)
    {
        Log.Notice("保存 signature 到本地 = " + signature);
        Get<MetaProfile>().UpdateParentSignature(signature);
    }

    static SavedProfile ReadFromServerCopy(SavedProfile live)
    {
        var copy = New(live.GetType());
        copy.CanRecover = live.CanRecover;
        copy.LoadIntoFromServerCache();
        return copy;
    }
}
