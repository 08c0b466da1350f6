namespace Torvik.Quenbar.Common;

/// <summary>What every feature stands on: the tables, the clock and the player's save.</summary>
public static class CoreServices
{
    /// <summary>Brings them up in their order; a second call does nothing.</summary>
    public static void Start()
    {
        if (Game.Current.Find<Started>() != null) return;
        Game.Current.Localise = static key => Localization.Instance.Translate(key) ?? key;   // authored texts name keys
        PersistentObjectLocator.Register(GameConfig.Load());
        PersistentObjectLocator.Register(GameSave.Create());
        TimeKit.Initialize();   // profiles ask for the time when they load
        GameSave.Current.Initialize();
        Game.Current.Set(new Started());
    }

    sealed class Started;
}
