using System.Text;

namespace Torvik.Quenbar.Common.Persistence;

/// <summary>
/// The player's key-value files. Each can have a copy in memory, its cache: the game reads and writes there,
/// and the whole copy is stored at once. Files are plain text that only their owner can change.
/// </summary>
public static class DataSaver
{
    public const string DefaultSaveFile = "Save";
    const string BackupSuffix = ".backup";

    sealed class Caches : Dictionary<string, KeyValueText>;

    static DataFolder Data => Game.Current.Data;

    public static T Load<T>(string key, T defaultValue, string filePath = DefaultSaveFile) => Get(FromDisk(filePath), key, defaultValue);

    public static T LoadFromCache<T>(string key, T defaultValue, string filePath = DefaultSaveFile) =>
        Get(CacheOf(filePath), key, defaultValue);

    public static void LoadInto(string key, object target, string filePath = DefaultSaveFile) => Fill(FromDisk(filePath), key, target);

    /// <summary>Fails when the cache does not have the key.</summary>
    public static void LoadIntoFromCache(string key, object target, string filePath = DefaultSaveFile) =>
        Fill(CacheOf(filePath), key, target);

    public static void Save<T>(string key, T value, string filePath = DefaultSaveFile)
    {
        var file = FromDisk(filePath);
        file.Set(key, value, value?.GetType() ?? typeof(T));
        Write(filePath, file);
    }

    public static void SaveToCache<T>(string key, T value, string filePath = DefaultSaveFile) =>
        CacheOf(filePath).Set(key, value, value?.GetType() ?? typeof(T));

    public static bool KeyExistsInFile(string key, string filePath = DefaultSaveFile) => FromDisk(filePath).Has(key);

    public static bool KeyExistsInCache(string key, string filePath = DefaultSaveFile) => CacheOf(filePath).Has(key);

    public static bool FileExists(string filePath = DefaultSaveFile) => Data.Exists(filePath);

    public static void DeleteKey(string key, string filePath = DefaultSaveFile)
    {
        var file = FromDisk(filePath);
        file.Remove(key);
        Write(filePath, file);
    }

    public static void DeleteFile(string filePath = DefaultSaveFile)
    {
        if (Data.Exists(filePath)) Data.Delete(filePath);
    }

    /// <summary>Copies the stored file to its backup.</summary>
    public static void CreateBackup(string filePath = DefaultSaveFile) => Copy(filePath, filePath + BackupSuffix);

    /// <summary>Puts the backup in the place of the file; false when there is none.</summary>
    public static bool RestoreBackup(string filePath = DefaultSaveFile) => Copy(filePath + BackupSuffix, filePath);

    public static void DeleteBackup(string filePath = DefaultSaveFile) => DeleteFile(filePath + BackupSuffix);

    /// <summary>Keeps a file that cannot be read under a dated name, so that nothing overwrites it.</summary>
    public static void SetAside(string filePath = DefaultSaveFile)
    {
        if (Data.Exists(filePath)) Log.Warning($"[DataSaver] The damaged file is kept as '{Data.MoveAside(filePath)}'");
    }

    public static void SetBackupAside(string filePath = DefaultSaveFile) => SetAside(filePath + BackupSuffix);

    public static void CacheFile(string filePath = DefaultSaveFile) => All[filePath] = FromDisk(filePath);

    public static void StoreCacheFile(string filePath = DefaultSaveFile) => Write(filePath, CacheOf(filePath));

    public static byte[] LoadRawBytesFromCache(string filePath = DefaultSaveFile) => Encoding.UTF8.GetBytes(CacheOf(filePath).ToString());

    public static void SaveRawWithCache(string text, string filePath = DefaultSaveFile) => All[filePath] = KeyValueText.Parse(text);

    static Caches All => Game.Current.Get<Caches>();

    static KeyValueText CacheOf(string filePath) => All.TryGetValue(filePath, out var cache) ? cache : All[filePath] = new();

    static KeyValueText FromDisk(string filePath) =>
        Data.Read(filePath) is { } bytes ? KeyValueText.Parse(Encoding.UTF8.GetString(bytes)) : new();

    static void Write(string filePath, KeyValueText file) => Data.Write(filePath, Encoding.UTF8.GetBytes(file.ToString()));

    static bool Copy(string from, string to)
    {
        if (Data.Read(from) is not { } bytes) return false;
        Data.Write(to, bytes);
        return true;
    }

    static T Get<T>(KeyValueText file, string key, T defaultValue) => file.Has(key) ? (T)file.Get(key, typeof(T))! : defaultValue;

    static void Fill(KeyValueText file, string key, object target)
    {
        if (!file.Has(key)) throw new KeyNotFoundException($"The save has no '{key}'");
        var saved = file.Get(key, target.GetType()) ?? throw new InvalidDataException($"'{key}' is empty in the save");
        DataJson.CopyState(saved, target);
    }
}
