namespace Torvik.Quenbar.Common.Persistence;

/// <summary>What had to be done at the start because the save was damaged or gone.</summary>
public enum SaveRecovery
{
    None,
    EarlierSaveRestored,
    BegunAnew,
}

/// <summary>The save may well be sound, but cannot be got at. The message names the file.</summary>
public sealed class SaveUnreadableException(string why) : Exception(why);

/// <summary>
/// The way into the game: the file, else its backup, else a new player's save. Only what was read and makes no sense is damaged,
/// and is kept under another name; when the disk or the key is at fault, nothing is moved and the game does not start.
/// </summary>
static class SaveLoader
{
    const string File = DataSaver.DefaultSaveFile;
    const string Backup = File + DataSaver.BackupSuffix;

    enum Found { Nothing, Damaged, Sound }

    /// <exception cref="SaveUnreadableException">The disk or the key is at fault.</exception>
    public static SaveRecovery Load(GameSave save)
    {
        var file = TryLoad(save, File, "[GameSave] 读取本地存档解析出现异常");
        if (file == Found.Sound) return SaveRecovery.None;
        // a save that an earlier start has set aside counts too: that start may have ended before it could tell anybody
        var wasPlayed = Game.Current.Data.Names.Any(name => name is File or Backup || name.StartsWith(File + ".damaged"));
        if (wasPlayed) Log.Warning("[GameSave] 读取存档失败，尝试读取备份存档");
        var backup = TryLoad(save, Backup, "[GameSave] 恢复备份存档时出现异常");
        if (file == Found.Damaged) DataSaver.SetAside(File);
        if (backup == Found.Sound)
        {
            GameSave.StoreCacheFile(false);
            return SaveRecovery.EarlierSaveRestored;
        }
        if (backup == Found.Damaged) DataSaver.SetAside(Backup);
        if (wasPlayed) Log.Warning("[GameSave] 读取存档备份失败，尝试重建存档");
        if (!save.TryCreateFile()) throw new InvalidOperationException("加载过程存档出现异常", save.WriteError);
        return wasPlayed ? SaveRecovery.BegunAnew : SaveRecovery.None;
    }

    static Found TryLoad(GameSave save, string name, string complaint)
    {
        try
        {
            if (!DataSaver.CacheFileAs(name, File)) return Found.Nothing;
            save.LoadIntoFromCache();
            return Found.Sound;
        }
        catch (Exception error) when (error is SaveKeyException || DataFolder.IsDiskError(error))
        {
            throw new SaveUnreadableException($"its save '{Path.Combine(Game.Current.Data.Root, name)}' cannot be read: {error.Message}");
        }
        catch (Exception error)
        {
            Log.Error($"{complaint}{error}");
            return Found.Damaged;
        }
    }
}
