using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Gallery;

/// <summary>Players who have come some way along the trophy road.</summary>
public static class TrophySetUp
{
    /// <summary>Everything up to these trophies is paid and has been seen.</summary>
    public static Showcase WithTrophies(this Showcase show, int trophies)
    {
        var save = GameSave.Current;
        if (GameConfig.Current.Get<PlayerStageConfig>().QueryPlayerCurrentStageEntryByExp(trophies) is { } stage)
        {
            save.Get<PlayerStageProfile>().SetStageSeasonUnlock();
            save.Get<PlayerStageProfile>().SetPlayerStageData(stage.Stage, stage.StageLevel);
        }
        save.Get<PlayerGrowthProfile>().SetExp(trophies);
        save.Get<PlayerGrowthProfile>().SetIsNeedPlayTrophyFlyAnimation(false);
        foreach (var node in GameConfig.Current.Get<PlayerGrowthConfig>().Entries) TrophyRoad.Advance(node, nameof(TrophySetUp));
        var reserve = save.Get<RewardReserveProfile>();
        foreach (var id in reserve.WaitingToDisplayUnlockedEntries.ToArray()) reserve.RemoveWaitingToDisplayUnlockedEntries(id);
        WelcomePackProfile.Current.ChangeAutoOpenWindow(false);
        return show;
    }

    /// <summary>
    /// Taps an unlock window away as soon as it lets that happen, unless it offers Go, and leaves the wheel that a gift of
    /// spins opens; for each frame of a wait.
    /// </summary>
    public static void DismissUnlock(this Showcase show)
    {
        if (UITouchController.IsEnabled && Showcase.FindUi(show.Game.Stage, "BtnAmazing") is { Alpha: >= 1, Scale.X: >= 1 } button)
            show.TapAt(button.CentreInRoot);
        if (UITouchController.IsEnabled && UISystem.Current.GetTopWindow() is LuckySpinWindow wheel) wheel.CloseWindow();
    }
}
