/*
 * Builds the scene of a restaurant level step by step: the UI, the assets of the restaurant, its
 * prefab, and last the level manager that suits the battle type. The restaurant follows from the
 * region of the current LevelInfo, so that must be set before BuildScene runs. The loaded folder
 * and the last music are kept with the Game, so a later level can reuse the content and avoid
 * repeating the music.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Level;

public sealed class RestaurantSceneArgs : SceneArgs;

/// <summary>Builds the kitchen of the chosen level and starts the level in it.</summary>
[SceneController(SharedConsts.SceneNameGameScene)]
public sealed class RestaurantSceneController : AbstractSceneController<RestaurantSceneController, RestaurantSceneArgs>
{
    const float MusicFadeIn = 3;
    const int FirstRegion = 1;

    /// <summary>What played last, so that it does not play twice in a row.</summary>
    sealed class LastMusic
    {
        public string? Name;
    }

    /// <summary>The restaurant whose content is loaded. It stays from level to level, until another one is entered.</summary>
    sealed class LoadedRestaurant
    {
        public string? Folder;
    }

    public override async Task BuildScene()
    {
        await UISystem.Initialize();
        // not every way here has asked before: a duel's kitchen is known only once the opponent is found
        await AssetUpdateHelper.Instance.RequireAsset(HotUpdaterConfigHelper.RestaurantLabel + GetRestaurantId());
        DispatchBuildProgress(0.1f);
        await InitRestaurant();
        DispatchBuildProgress(1);
    }

    public async Task InitRestaurant()
    {
        var restaurantId = GetRestaurantId();
        // The slash at the end matters when the folder is released by prefix: without it,
        // Restaurant_1 would also match Restaurant_10.
        var folder = $"Assets/Game/Restaurants/Restaurant_{restaurantId}/";
        // Comes before the load, so that the content of two restaurants need not be held at once.
        ReleaseOtherRestaurant(folder);
        // A TrialKitchen changes only the prefab's address; the folder that is remembered and
        // later released is still the restaurant's.
        var address = Game.Current.Find<TrialKitchen>()?.Address ?? $"{folder}Restaurant_{restaurantId}.prefab";
        await AssetsManager.Instance.LoadAssetAsync<ContentNode>(address, isResidentAsset: true);   // outlasts the street
        var restaurant = await AssetsManager.Instance.LoadAndInstanceAsync(address, Object)
            ?? throw new InvalidOperationException($"There is no restaurant '{address}'");
        restaurant.Position = default;
        restaurant.Clock = Clock.Pausable;
        // Not awaited, so the combo template loads while the level is being set up.
        Work.Start(PreloadingAssets, nameof(PreloadingAssets));
        DispatchBuildProgress(0.6f);
        // Gives the manager its parts; this has to be done before Initialize is awaited below.
        var level = InitLevelManager(restaurant);
        CheckPlayBgm(restaurantId);
        await level.Initialize();
    }

    public static int GetRestaurantId() => GameConfig.Current.Get<RestaurantConfig>().GetIdByRegionId(LevelInfo.Current.Region);

    /// <summary>One template holds both effects of a combo.</summary>
    static Task PreloadingAssets() => AssetsManager.Instance.ProLoadAssetsAsync<ContentNode>([ComboPlayControl.ComboPath]);

    static void ReleaseOtherRestaurant(string folder)
    {
        var loaded = Game.Current.Get<LoadedRestaurant>();
        // Nothing is released on the first entry, when Folder is null, or when the same restaurant
        // is played again.
        if (loaded.Folder is { } previous && previous != folder)
        {
            AssetsManager.Instance.ReleaseByPrefixName(previous);
            Game.Current.Content.ForgetFolder(previous);
            Figure.ForgetFolder(previous);
        }
        loaded.Folder = folder;
    }

    /// <summary>
    /// The manager is added to the controller's own object, while its parts come from the
    /// restaurant's prefab. A prefab without ManagerRoot, one of the three managers or the work
    /// table ends the build with an exception that names what is missing.
    /// </summary>
    LevelManager InitLevelManager(SceneObject restaurant)
    {
        var managers = restaurant.Find("ManagerRoot") ?? throw new InvalidOperationException($"'{restaurant.Name}' has no ManagerRoot");
        var level = LevelInfo.Current.BattleType switch
        {
            BattleType.PveWithRobot => Object.Add<LevelManagerWithRobot>(),
            BattleType.Pvp => Object.Add<RestaurantPvpLevelManager>(),
            _ => Object.Add<LevelManager>(),
        };
        level.ProductManager = Part<ProductManager>(managers);
        level.ExpenseManager = Part<ExpenseManager>(managers);
        level.CustomerManager = Part<CustomerManager>(managers);
        level.WorkTable = restaurant.Find("Container/Root/WorkTable")
            ?? throw new InvalidOperationException($"'{restaurant.Name}' has no work table");
        level.RestaurantGO = restaurant;
        return level;
    }

    static T Part<T>(SceneObject managers) where T : class =>
        managers.Get<T>() ?? throw new InvalidOperationException($"'{managers.Path}' has no {typeof(T).Name}");

    public static void CheckPlayBgm(int restaurantId)
    {
        if (ChooseMusic(GameConfig.Current.Get<RestaurantConfig>().GetRegionId(restaurantId)) is { } music)
            BGMSwitcher.FadeIn(music, MusicFadeIn);
    }

    /// <summary>New players and the first boss hear the music of the beginning.</summary>
    static Bgm? ChooseMusic(int region)
    {
        // This check comes first, so even a level against a boss has the beginning's music until
        // the novice level is passed.
        if (!GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel) return Bgm.FTUERestaurant;
        var battle = LevelInfo.Current.BattleType;
        if (battle == BattleType.PveWithRobot) return region == FirstRegion ? Bgm.FTUERestaurant : Named($"BossBattle{region}");
        if (region == FirstRegion)
            return GameSave.Current.Get<PlayerBehaviorProfile>().GetRemoteExperiment("FirstRestaurantBgm") == "A"
                ? Bgm.Restaurant1
                : Bgm.Restaurant1_2;
        // Only a name from the configuration is remembered. The fallback, such as Restaurant3 for
        // region 3, leaves the last name as it was.
        var last = Game.Current.Get<LastMusic>();
        var name = GameConfig.Current.Get<RestaurantConfig>().GetMusicByRegionId(region, battle, last.Name);
        if (string.IsNullOrEmpty(name)) return Named($"Restaurant{region}");
        last.Name = name;
        return Named(name);
    }

    /// <summary>
    /// A name that Bgm does not know gives null, and CheckPlayBgm then leaves the music alone.
    /// </summary>
    static Bgm? Named(string name) => Enum.TryParse<Bgm>(name, out var music) ? music : null;
}
