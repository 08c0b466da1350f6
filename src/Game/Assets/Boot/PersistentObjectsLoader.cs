using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Assets;

/// <summary>Registers the objects that live as long as the game.</summary>
public static class PersistentObjectsLoader
{
    sealed class Done;

    public static bool Initialized => Game.Current.Find<Done>() != null;

    public static Task Initialize()
    {
        Log.Notice("PersistentObjectsLoader Initialize");
        if (Initialized) return Task.CompletedTask;
        CoreServices.Start();
        if (PersistentObjectLocator.Find<LevelInfo>() == null) PersistentObjectLocator.Register(new LevelInfo());
        PersistentObjectLocator.Register(new ActivityManager());
        if (UISystem.Find() == null) PersistentObjectLocator.Register(new UISystem());
        Game.Current.Set(new Done());
        return Task.CompletedTask;
    }

    /// <summary>Takes newer content once all that is necessary of it has come, and reads again what it may have changed.</summary>
    public static async Task CheckRefreshPersistentObjects()
    {
        if (ContentPackage.Current?.TakeNewerContent() != true) return;
        AssetsManager.Instance.ReleaseAll();
        Figure.ForgetAll();
        Localization.Instance.ReadAgain();
        PersistentObjectLocator.Register(GameConfig.Load());
        await UISystem.Current.ReadAgain();
    }
}
