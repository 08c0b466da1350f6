namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>While the game has one, its levels are played in this template instead of their restaurant's.</summary>
public sealed record TrialKitchen(string Address);

/// <summary>Opens a level without the screens before it, for tests, pictures and balance.</summary>
public static class LevelTrial
{
    /// <summary>A level that takes longer hangs.</summary>
    const double LongestLevel = 400;

    const double LongestOpening = 30;

    /// <param name="levelId">Of a normal level or of a bonus level.</param>
    /// <param name="withWindows">Else nobody sees or hears it, and it runs as fast as it can.</param>
    /// <param name="change">Makes another level of it.</param>
    public static async Task Open(int levelId, bool withWindows = true, Action<LevelEntry>? change = null)
    {
        await BootStrap.Boot();
        Game.Current.Set<ILevelScreens>(withWindows ? null : Game.Current.Get<SilentLevelScreens>());
        var bonus = GameConfig.Current.Get<SpecialRulesLevelConfig>().QueryById(levelId);
        if (bonus == null) LevelInfo.Current.LevelId = levelId;
        else LevelInfo.Current.SetSpecialRulesLevel(bonus);
        if (change != null)
        {
            var row = CopyUtils.DeepCopyByBin(LevelInfo.Current.LevelEntry);
            change(row);
            LevelInfo.Current.LevelEntry = row;
            if (bonus != null) LevelInfo.Current.SetSpecialRulesData(bonus);
        }
        var scene = SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameScene);
        await scene.RootObjects[0].GetInChildren<RestaurantSceneController>()!.BuildScene();
    }

    /// <summary>Steps until the level runs; its first guest is still to come.</summary>
    public static void Begin(Game game, int levelId, bool withWindows = true, Action<LevelEntry>? change = null)
    {
        var opened = Open(levelId, withWindows, change);
        for (var end = Clock.Real.Now + LongestOpening; Clock.Real.Now < end
            && !opened.IsFaulted
            && LevelManager.Instance is not { IsRunning: true };)
            game.Step();
        if (!opened.IsCompletedSuccessfully) throw new InvalidOperationException($"Level {levelId} does not open", opened.Exception);
    }

    /// <summary>Whoever reaches a level has won those before it, and the game has become a little harder for him.</summary>
    public static void WinAllBefore(LevelEntry level)
    {
        var (difficulty, won) = (DynamicDifficulty.Instance, level.RegionLvl - 1);
        difficulty.IncreaseBasePoints(won);
        difficulty.IncreaseBalancePoints(10 * won);
    }

    /// <summary>Gives the player what he is expected to have bought for a level. Call it before the kitchen is built.</summary>
    public static void UpgradeAsRecommended(LevelEntry level) => Upgrade(level.Region, item => item.RecommendedLevel(level.Id));

    /// <summary>Raises all items of a restaurant, as if that had been done and shown long ago.</summary>
    public static void Upgrade(int region, Func<UpgradableEntry, int> levelOf)
    {
        var profile = GameSave.Current.Get<RestaurantProfile>();
        IEnumerable<UpgradableEntry> items =
            [.. GameConfig.Current.Get<DeviceConfig>().Entries, .. GameConfig.Current.Get<IngredientConfig>().Entries];
        foreach (var item in items.Where(item => item.Region == region))
        {
            profile.GetUpgradableEntryById(item.Id).DebugUpdateEntity(levelOf(item) - profile.GetEntityLevel(item.Id));
            profile.SetPlayedUpgradeEffectInRestaurant(item.Id);
        }
    }

    /// <summary>Ends when the level is decided; the last frames are not played.</summary>
    public static void Play(Game game, ScriptedPlayer player)
    {
        for (var end = Clock.Real.Now + LongestLevel; Clock.Real.Now < end && LevelManager.Instance is not { IsFinish: true };)
        {
            player.Tick();
            DeclineOffer();
            game.Step();
        }
    }

    /// <summary>Gives a lost level up when it offers to go on.</summary>
    public static void DeclineOffer() => (UISystem.Find()?.GetTopWindow() as Screens.GameFailReasonWindow)?.CloseWindow();
}
