namespace Torvik.Quenbar.Common.Persistence;

public interface ICache
{
    T Load<T>(string key, T defaultValue);

    void Save<T>(string key, T value);

    void Clear();
}

/// <summary>A small key-value file of its own, written at once with each change.</summary>
public sealed class CacheSaveFile(string cacheFilePath) : ICache
{
    readonly string _cacheFilePath = cacheFilePath;

    public T Load<T>(string key, T defaultValue) => DataSaver.Load(key, defaultValue, _cacheFilePath);

    public void Save<T>(string key, T value) => DataSaver.Save(key, value, _cacheFilePath);

    public void Clear() => DataSaver.DeleteFile(_cacheFilePath);
}
