/*
 * Fills the live profiles from three sources in turn, trying each only when the one before gave
 * false. Each way fills the default file's cache first, then the profiles read from it. A failed
 * try may leave some profiles changed; the next loads them again.
 */
namespace Torvik.Quenbar.Common.Persistence;

/// <summary>The way into the game: the file, else its backup, else a new player's save. What is damaged is kept.</summary>
public sealed partial class GameSave
{
    public void LoadIntoFromCache()
    {
        foreach (var profile in RuntimeDataCollection) profile.LoadIntoFromCache();
        // A second pass, so a repair that looks at another profile finds it loaded.
        foreach (var profile in RuntimeDataCollection) profile.FixLocalErrorData();
    }

    public void SaveDefaultToCache()
    {
        foreach (var profile in DefaultDataCollection)
        {
            Log.Notice(profile.GetType().Name);
            profile.SaveToCache();
        }
    }

    /// <summary>Begins anew with a new player's values.</summary>
    public bool TryCreateFile()
    {
        try
        {
            DataSaver.DeleteFile();
            DataSaver.DeleteBackup();   // a deleted account must not come back
            // Live profiles get new values only through the cache, so this precedes loading.
            SaveDefaultToCache();
            LoadIntoFromCache();
            return StoreCacheFile(false);
        }
        catch (Exception error)
        {
            Log.Error($"[GameSave] 无法重建存档 Error: {error}");
            return false;
        }
    }

    void Load()
    {
        if (TryLoadFile()) return;
        Log.Warning("[GameSave] 读取存档失败，尝试读取备份存档");
        if (TryLoadBackup()) return;
        Log.Warning("[GameSave] 读取存档备份失败，尝试重建存档");
        if (!TryCreateFile()) throw new InvalidOperationException("加载过程存档出现异常", _writeError);
    }

    bool TryLoadFile()
    {
        // A missing file is no damage: nothing is set aside.
        if (!DataSaver.FileExists()) return false;
        try
        {
            DataSaver.CacheFile();
            LoadIntoFromCache();
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"[GameSave] 读取本地存档解析出现异常{error}");
        }
        // Comes before the backup is restored, which writes to the same name.
        DataSaver.SetAside();
        return false;
    }

    bool TryLoadBackup()
    {
        try
        {
            // Copies the backup over the main file, the one CacheFile reads; the backup stays.
            if (!DataSaver.RestoreBackup()) return false;
            DataSaver.CacheFile();
            LoadIntoFromCache();
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"[GameSave] 恢复备份存档时出现异常{error}");
        }
        DataSaver.SetBackupAside();
        return false;
    }
}
