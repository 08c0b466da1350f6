using System.Text;
using System.Text.Json;

namespace Torvik.Quenbar.Common.Persistence;

/// <summary>
/// The player's key-value files. Each can have a copy in memory, its cache: the game reads and writes there,
/// and the whole copy is stored at once. Only their owner can read the files; with a key in the settings they are encrypted.
/// </summary>
public static class DataSaver
{
    public const string DefaultSaveFile = "Save";
    public const string BackupSuffix = ".backup";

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

    public static bool DirectoryExists(string folderName) => Data.HasFolder(folderName);

    public static void DeleteDirectory(string folderName) => Data.DeleteFolder(folderName);

    /// <summary>Copies the stored file to its backup.</summary>
    public static void CreateBackup(string filePath = DefaultSaveFile) => Copy(filePath, filePath + BackupSuffix);

    /// <summary>Puts the backup in the place of the file; false when there is none.</summary>
    public static bool RestoreBackup(string filePath = DefaultSaveFile) => Copy(filePath + BackupSuffix, filePath);

    public static void DeleteBackup(string filePath = DefaultSaveFile) => DeleteFile(filePath + BackupSuffix);

    /// <summary>Keeps a damaged file under a dated name, so that nothing overwrites it.</summary>
    public static void SetAside(string filePath = DefaultSaveFile)
    {
        if (Data.Exists(filePath)) Log.Warning($"[DataSaver] The damaged file is kept as '{Data.MoveAside(filePath)}'");
    }

    /// <summary>Keeps a file's cache on the disk under a dated name, such as Save.replaced-20260601-090000, and returns it.</summary>
    public static string KeepCacheAs(string name, string filePath = DefaultSaveFile)
    {
        var dated = Data.DatedName(name);
        Write(dated, CacheOf(filePath));
        return dated;
    }

    public static void CacheFile(string filePath = DefaultSaveFile) => All[filePath] = FromDisk(filePath);

    /// <summary>Makes a stored file the cache of another one; false when there is none. A damaged one throws.</summary>
    public static bool CacheFileAs(string stored, string filePath)
    {
        if (Read(stored) is not { } file) return false;
        All[filePath] = file;
        return true;
    }

    public static void StoreCacheFile(string filePath = DefaultSaveFile) => Write(filePath, CacheOf(filePath));

    public static byte[] LoadRawBytesFromCache(string filePath = DefaultSaveFile) => Encoding.UTF8.GetBytes(CacheOf(filePath).ToString());

    public static void SaveRawWithCache(string text, string filePath = DefaultSaveFile) => All[filePath] = KeyValueText.Parse(text);

    static Caches All => Game.Current.Get<Caches>();

    static KeyValueText CacheOf(string filePath) => All.TryGetValue(filePath, out var cache) ? cache : All[filePath] = new();

    static SaveCipher Cipher => Game.Current.Get<SaveCipher>();

    /// <summary>
    /// These files have no backup: a damaged one is set aside and begun anew, or its feature would never work again.
    /// So is one of another key: the save has been opened before them, so that key has been given up.
    /// </summary>
    static KeyValueText FromDisk(string filePath)
    {
        try { return Read(filePath) ?? new(); }
        catch (Exception error) when (error is JsonException or InvalidDataException or InvalidOperationException or SaveKeyException)
        {
            Log.Error($"[DataSaver] '{filePath}' is damaged: {error.Message}");
            SetAside(filePath);
            return new();
        }
    }

    static KeyValueText? Read(string filePath) =>
        Data.Read(filePath) is { } bytes ? KeyValueText.ParseStored(Encoding.UTF8.GetString(Cipher.Open(bytes))) : null;

    static void Write(string filePath, KeyValueText file) => Data.Write(filePath, Cipher.Seal(Encoding.UTF8.GetBytes(file.ToStoredText())));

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
