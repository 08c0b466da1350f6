using System.Security.Cryptography;
using System.Text;
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Common.Persistence;

/// <summary>
/// The player's progress: one live profile of each class, a copy of all of them in memory, and the file "Save".
/// A change reaches the copy when its profile saves itself, and the disk at the moments listed in <see cref="Initialize"/>.
/// </summary>
public sealed partial class GameSave
{
    public const string ServerSaveFileName = "ServerSave";

    /// <summary>Seconds of play after which the next scene switch writes and uploads the save.</summary>
    const float SaveInterval = 300;

    /// <summary>A start without reading the file leaves every profile as a new player's.</summary>
    public bool Autoload = true;

    public readonly List<SavedProfile> RuntimeDataCollection = [];

    /// <summary>A new player's values; never changed.</summary>
    public readonly List<SavedProfile> DefaultDataCollection = [];

    readonly EventGroup _eventGroup = new();
    bool _initialized;
    bool _needSave;
    bool _isWriteDue;
    SaveRecovery _recovery;
    Timer? _saveTimer;

    /// <summary>The disk has not taken the save. The game goes on.</summary>
    public event Action? WriteFailed;

    /// <summary>It is time for the server's copy; true when the least time between two uploads does not count.</summary>
    public event Action<bool>? UploadDue;

    public static GameSave Current => PersistentObjectLocator.Get<GameSave>();

    /// <summary>Why the last write failed; null when it did not.</summary>
    public Exception? WriteError { get; private set; }

    /// <summary>A save with every profile class of the game.</summary>
    public static GameSave Create()
    {
        var save = new GameSave();
        var classes = typeof(GameSave).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(SavedProfile)))
            .OrderBy(type => type.Name, StringComparer.Ordinal);
        foreach (var type in classes) save.Add(type);
        return save;
    }

    public void Add(Type profile)
    {
        RuntimeDataCollection.Add(New(profile));
        DefaultDataCollection.Add(New(profile));
    }

    /// <summary>The live profile of a class. Every profile class of the game has one; any other gives null.</summary>
    public T Get<T>() where T : SavedProfile => (T)GetByKeyFrom(typeof(T).Name, RuntimeDataCollection)!;

    public SavedProfile? GetDefaultByKey(string key) => GetByKeyFrom(key, DefaultDataCollection);

    public static SavedProfile? GetByKeyFrom(string key, List<SavedProfile>? list)
    {
        foreach (var profile in list ?? []) if (profile.GetType().Name == key) return profile;
        return null;
    }

    /// <summary>Loads the save, once; from then on it is written whenever the window's focus or pause changes and at the end.</summary>
    public void Initialize()
    {
        if (_initialized) return;
        if (Autoload) _recovery = SaveLoader.Load(this);
        foreach (var receiver in RuntimeDataCollection.OfType<IEventReceiver>()) receiver.RegisterEvents();
        Get<MetaProfile>().UpdateClientVersion();   // after loading: repairs ask which version wrote the data
        _eventGroup.Listen<ApplicationEventDefine.ApplicationFocus>(_ => SaveFile());
        _eventGroup.Listen<ApplicationEventDefine.ApplicationPause>(_ => SaveFile());
        _eventGroup.Listen<ApplicationEventDefine.ApplicationQuit>(_ => SaveFile());
        _eventGroup.Listen<SceneEventDefine.JumpScene>(_ => StoreCacheFileAndTryUpload(true));
        StartSaveTimer();
        _initialized = true;
    }

    /// <summary>What became of a damaged save at the start; told only once.</summary>
    public SaveRecovery TakeRecovery()
    {
        var recovery = _recovery;
        _recovery = SaveRecovery.None;
        return recovery;
    }

    /// <summary>Begins anew with a new player's values. When they cannot be written, all stays as it was.</summary>
    public bool TryCreateFile()
    {
        if (_initialized) SaveToCache();
        var before = Encoding.UTF8.GetString(LoadRawBytesFromCache());
        try
        {
            DataSaver.SaveRawWithCache("{}");
            SaveDefaultToCache();
            LoadIntoFromCache();
            Write(saveToCache: false);
        }
        catch (Exception error)
        {
            Log.Error($"[GameSave] 无法重建存档 Error: {error}");
            WriteError = error;
            DataSaver.SaveRawWithCache(before);
            if (_initialized) LoadIntoFromCache();
            return false;
        }
        WithBackup(() => DataSaver.DeleteBackup());   // a deleted account must not come back
        return true;
    }

    /// <summary>
    /// Writes the copy in memory to the disk, with <paramref name="saveToCache"/> after every profile has renewed its part.
    /// False when the disk takes nothing: the game goes on and tells the player.
    /// </summary>
    public static bool StoreCacheFile(bool saveToCache) => Current.Store(saveToCache);

    /// <summary>Writes in the next frame. A won level asks for it many times at once.</summary>
    public void StoreSoon()
    {
        if (_isWriteDue) return;
        _isWriteDue = true;
        Work.Start(async () =>
        {
            await Clock.Real.NextFrame();
            if (_isWriteDue) Store(saveToCache: false);
        }, nameof(GameSave));
    }

    bool Store(bool saveToCache)
    {
        try { Write(saveToCache); }
        catch (Exception error) when (DataFolder.IsDiskError(error))
        {
            Log.Error($"[GameSave] {error.Message}");
            WriteError = error;
            WriteFailed?.Invoke();
            return false;
        }
        return true;
    }

    void Write(bool saveToCache)
    {
        _isWriteDue = false;
        Get<MetaProfile>().SetSaveTime();
        if (saveToCache) SaveToCache();
        DataSaver.StoreCacheFile();
        WriteError = null;
    }

    /// <summary>The save itself is on the disk by then, so a failure costs the player nothing yet.</summary>
    static void WithBackup(Action change)
    {
        try { change(); }
        catch (Exception error) when (DataFolder.IsDiskError(error)) { Log.Error($"[GameSave] The backup: {error.Message}"); }
    }

    public void SaveFile()
    {
        if (StoreCacheFile(true)) WithBackup(() => DataSaver.CreateBackup());
    }

    public void StoreCacheFileAndTryUpload(bool isForceUpload)
    {
        if (!_needSave) return;
        StartSaveTimer();
        SaveFile();
        UploadDue?.Invoke(isForceUpload);
    }

    public void LoadIntoFromCache()
    {
        foreach (var profile in RuntimeDataCollection) profile.LoadIntoFromCache();
        foreach (var profile in RuntimeDataCollection) profile.FixLocalErrorData();
    }

    public void SaveDefaultToCache()
    {
        foreach (var profile in DefaultDataCollection)
        {
            Log.Verbose(profile.GetType().Name);
            profile.SaveToCache();
        }
    }

    public void SaveToCache()
    {
        foreach (var profile in RuntimeDataCollection) profile.SaveToCache();
    }

    public static void SaveToCache<T>(string key, T value) => DataSaver.SaveToCache(key, value);

    public static void LoadIntoFromCache(string key, SavedProfile profile) =>
        LoadIntoFrom(DataSaver.DefaultSaveFile, key, profile);

    public static byte[] LoadRawBytesFromCache() => DataSaver.LoadRawBytesFromCache();

    /// <summary>Tells two copies of a save apart; it protects nothing.</summary>
    public static string CalculateSignature(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    static void LoadIntoFrom(string file, string key, SavedProfile profile)
    {
        if (profile.CanRecover && !DataSaver.KeyExistsInCache(key, file) && Current.GetDefaultByKey(key) is { } fresh)
            DataSaver.SaveToCache(key, fresh, file);
        DataSaver.LoadIntoFromCache(key, profile, file);
    }

    static SavedProfile New(Type type)
    {
        var profile = (SavedProfile)Activator.CreateInstance(type)!;
        if (Game.Current.Settings.Seasoned) profile.BeginSeasoned();
        return profile;
    }

    void StartSaveTimer()
    {
        _needSave = false;
        Timer.Cancel(_saveTimer);
        _saveTimer = Timer.Register(SaveInterval, () => _needSave = true, isRemaining: true);
    }
}
