namespace Torvik.Quenbar.Common.DataConfiguration;

/// <summary>The short way to a table, to a row and to a piece of the player's progress.</summary>
public static class Data
{
    public static T Table<T>() where T : AbstractDataCollection =>
        PersistentObjectLocator.Get<GameConfig>().Get<T>() ?? throw new InvalidOperationException($"There is no table {typeof(T).Name}");

    public static DataEntry? Row(int id) => PersistentObjectLocator.Get<GameConfig>().QueryById(id);

    public static T? Row<T>(int id) where T : DataEntry => PersistentObjectLocator.Get<GameConfig>().QueryById<T>(id);

    public static T Profile<T>() where T : PersistentScriptableObject =>
        PersistentObjectLocator.Get<GameSave>().Get<T>() ?? throw new InvalidOperationException($"The save has no {typeof(T).Name}");
}
