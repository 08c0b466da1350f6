/*
 * Builds a level by hand from one scene object and its managers, and acts as the screens that
 * level talks to. Open registers the stage as ILevelScreens before it starts the level, so that
 * the level finds it there. Opening the window is real, the entry is cut down to an event and a
 * delay, pausing sends only the event, and the results go on to SilentLevelScreens.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>A level that runs without guests, so that an exhibit decides what happens in it.</summary>
public sealed class LevelStage : ILevelScreens
{
    readonly SilentLevelScreens _silent = new();

    /// <summary>
    /// Null until OpenLevelWindow has finished, so it must not be read before the level has asked
    /// for its window.
    /// </summary>
    public LevelMainWindow Window { get; private set; } = null!;

    public static LevelStage Open(Showcase show, int levelId)
    {
        var stage = new LevelStage();
        show.Game.Set<ILevelScreens>(stage);
        LevelInfo.Current.LevelId = levelId;
        var restaurant = new SceneObject("Restaurant");
        var level = restaurant.Add<LevelManager>();
        // One object serves as restaurant, work table and, below, root of the guests.
        level.RestaurantGO = level.WorkTable = restaurant;
        level.ProductManager = restaurant.Add<ProductManager>();
        level.ExpenseManager = restaurant.Add<ExpenseManager>();
        level.CustomerManager = restaurant.Add<CustomerManager>();
        level.CustomerManager.SeatManager = restaurant.Add<SeatManager>();
        level.CustomerManager.Root = restaurant;
        // Started without being awaited; the short run after it gives the start-up frames to get
        // on before the stage is handed back.
        Work.Start(level.Initialize, "Level");
        show.Run(0.1);
        return stage;
    }

    public async Task<ILevelWindow> OpenLevelWindow() => Window = await UISystem.Current.Open<LevelMainWindow>();

    /// <summary>
    /// Completes at once, so nothing holds up the start.
    /// </summary>
    public Task ShowFirstEnter() => Task.CompletedTask;

    public async Task ShowPrepareCooking(BattleType battleType)
    {
        // The chefs' entry is announced by event, and 1.5 seconds of game time stand in for the
        // preparation, whatever the battle type.
        LevelEventDefine.RoleEnter.SendEventMessage();
        await Clock.Game.Delay(1.5f);
    }

    public void OpenPause() => LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);

    public void ShowFailReason(LevelResult result) => _silent.ShowFailReason(result);

    public void ShowWin(GameResultWindowData data) => _silent.ShowWin(data);

    public void ShowFail(GameResultWindowData data) => _silent.ShowFail(data);
}
