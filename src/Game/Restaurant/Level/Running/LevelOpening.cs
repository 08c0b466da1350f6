/*
 * Plays the opening in a fixed order and ends by calling for the first guest. Show picks one of
 * two ways, and both pass through Begin, which sends LevelStart; the referee answers it by setting
 * the level running.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>The way from a furnished kitchen to its first guest.</summary>
sealed class LevelOpening(LevelManager level, ILevelWindow window, WorkTableSetup workTable, Func<Task> showGoal)
{
    /// <summary>So many novice levels are passed when the new player meets his first boss.</summary>
    const int BeforeFirstBoss = 2;

    const float BeforeFirstGuest = 0.2f;

    /// <param name="checkGuide">Starts what explains the level; guests wait until it is over.</param>
    public async Task Show(Action checkGuide)
    {
        await window.ShowEnterEffect();
        // Only the value 2 takes the novice way, which triggers its own guide and never calls
        // checkGuide.
        if (GameSave.Current.Get<GuideProfile>().NoviceLevel == BeforeFirstBoss) await ShowNoviceLevelStart();
        else await ShowLevelStart(checkGuide);
        LevelEventDefine.StartCreateCustomer.SendEventMessage();
    }

    async Task ShowLevelStart(Action checkGuide)
    {
        await showGoal();
        await workTable.ShowUpgradeAnimation();
        // Here the level begins before its guide is triggered; on the novice way the guide has to
        // end first.
        Begin();
        checkGuide();
        await Clock.Game.Delay(BeforeFirstGuest, level);
        await EndOfGuide();
    }

    async Task ShowNoviceLevelStart()
    {
        await ILevelScreens.Current.ShowFirstEnter();
        GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.CustomCondition, new List<string> { "NoviceLevel", "3" });
        await EndOfGuide();
        await Clock.Game.Delay(BeforeFirstGuest, level);
        LevelEventDefine.NoviceLevelShowPrepareCooking.SendEventMessage();
        await showGoal();
        Begin();
        await Clock.Game.Delay(BeforeFirstGuest, level);
    }

    void Begin()
    {
        // Sent before the containers start, so the level is told to run before they fill.
        LevelEventDefine.LevelStart.SendEventMessage(level.LevelInfo.LevelEntry);
        ContainersStartWork();
    }

    void ContainersStartWork()
    {
        // Groups that are not acting stay unfilled.
        foreach (var group in level.WorkTable.GetAll<ContainerGroup>()) if (group.IsActing) group.TryAutoFill();
        LevelEventDefine.WorkTableStartWork.SendEventMessage();
        if (level.BattleType == BattleType.PveWithRobot) SEManager.Instance.Play(SoundEffect.BattleBegin);
    }

    /// <summary>
    /// The wait is tied to the level, and without a guide its condition already holds.
    /// </summary>
    Task EndOfGuide() => Clock.Game.Until(() => !GuideManager.Instance.IsInGuide, level);
}
