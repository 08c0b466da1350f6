/*
 * Plays a new player's first session, from the start scene through the novice levels to the street
 * and the first real level. A Newcomer does what the guides ask and records their ids in Steps,
 * which the tests use both as a place to stop and as proof of the path taken. The others leave
 * that path: they close the game in each step, lose a level, skip the training, or break a step on
 * purpose. Progress is read from the current GameSave, so it belongs to the rig that is running.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Tutorial;

/// <summary>The way from an empty data folder to the street.</summary>
public sealed class TutorialTests
{
    const int FirstStreet = 32000151, TryAgain = 32000111, BoosterGift = 32000271;

    static GuideProfile Profile => GameSave.Current.Get<GuideProfile>();

    static bool WantsPictures => Environment.GetEnvironmentVariable("QUENBAR_SHOTS") != null;

    static GameRig Start(string? data = null)
    {
        var rig = GameRig.Start(data, isNewPlayer: true);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        // Returns once the main scene is active. A test that has to act before that, such as the
        // one that leaves the training, must start its rig itself.
        rig.Until(() => SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain);
        return rig;
    }

    [Fact]
    public void The_hand_and_the_bubbles_lead_through_the_novice_levels_and_the_first_real_one()
    {
        using var rig = Start();
        var player = new Newcomer(rig) { TakesPictures = WantsPictures };
        player.PlayUntil(() => player.Steps.Contains(32000345));
        Assert.True(GameRig.Level.LevelGoalReached > 0, "The first waffle has not reached its guest");
        player.PlayUntil(() => player.Steps.Contains(32000033));
        var guests = GameRig.Level.CustomerManager;
        Assert.DoesNotContain(guests.GetAllCanCompleteOrder(PlayerType.Player), order => order.Id == 24001007);   // the juice is served

        player.PlayUntil(() => player.Steps.Contains(FirstStreet));
        // Read when the first street guide appears: the training has paid 25 Exp and 100 coins,
        // and no booster lies ready yet.
        Assert.Equal(25, GameSave.Current.Get<PlayerGrowthProfile>().Exp);
        Assert.Equal(100, GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId));   // the road's first node
        Assert.Empty(GameSave.Current.Get<PersistenceProfile>().ShortcutProps);

        player.PlayUntil(() => player.Steps.Contains(32000171));
        int[] expected =
            [11, 13, 341, 343, 344, 345, 32, 33, 21, 351, 352, 51, 61, 71, 81, 82, 91, 92, 94, 95, 121, 123, 101, 102, 151, 271, 171];
        // The last three digits identify a step here, so 32000011 becomes 11. The whole sequence
        // is compared, so a step that is missing, repeated or out of order fails the test.
        Assert.Equal(expected, player.Steps.Select(id => id % 1000));
        // The three boosters come after the first street guide, where the shortcuts were still
        // empty, and before step 171 ends this run.
        Assert.Equal(3, GameSave.Current.Get<PersistenceProfile>().GetPropCount(FirstItems.ChocolateBooster));
        Assert.Empty(player.Lost);
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void Whoever_upgrades_the_iron_as_soon_as_he_can_is_not_taught_that_later()
    {
        using var rig = Start();
        var player = new Newcomer(rig) { TakesPictures = WantsPictures };
        player.PlayUntil(() => player.Steps.Contains(FirstStreet));
        rig.Until<PreparationWindow>();
        // Upgrades the iron by hand right after the training, long before the lesson is due.
        rig.Run(1).Tap("BtnUpgrade").Run(1).TapInRow(Upgrades.Iron, "BtnUpgrade");
        rig.Run(2).Tap("WorkTableUpgradeWindow/CompTopContent/BtnBack");
        Assert.Equal(2, GameSave.Current.Get<RestaurantProfile>().GetEntityLevel(Upgrades.Iron));
        player.PlayUntil(() => UISystem.Current.GetTopWindow() is WorkTableUpgradeWindow);   // Play recommends what he can pay by now
        // This is the level before which the lesson would come. The upgrade window opens here as a
        // mere recommendation, so the upgrade guide must be missing from the steps.
        Assert.Equal(21001004, LevelInfo.Current.LevelId);
        Assert.DoesNotContain(GuideIds.Upgrade, player.Steps);
        rig.Run(1).Tap("WorkTableUpgradeWindow/CompTopContent/BtnBack");
        player.PlayUntil(() => LevelManager.Instance is { IsRunning: true });
        Assert.Empty(player.Lost);
        Assert.Empty(rig.Errors);
    }

    /// <summary>Each run ends in the first step that no earlier run has ended in.</summary>
    [Fact]
    public void Closing_the_game_in_every_step_still_leads_to_the_street()
    {
        var data = Directory.CreateTempSubdirectory("quenbar");
        var closedIn = new HashSet<int>();
        while (!closedIn.Contains(FirstStreet))
        {
            using var rig = Start(data.FullName);
            var guides = GuideManager.Instance;
            // Add is true only for an id that is not in the set yet, so steps in which an earlier
            // run ended are played through. If the first run ends in 32000011, the second passes
            // it and ends in the next new one. IsInGuide is asked first, so nothing is recorded
            // between two guides.
            new Newcomer(rig).PlayUntil(() => guides.IsInGuide && closedIn.Add(guides.CurGuideId));
            rig.Run(0.5);
            // An even count saves before closing and an odd one does not, so the next start has to
            // cope with both. The folder is shared by all runs and carries the progress from one
            // to the next.
            if (closedIn.Count % 2 == 0) GameSave.Current.SaveFile();   // else as in a crash
            Assert.Empty(rig.Errors);
            // However often the game was closed, the training must have paid its Exp once.
            if (closedIn.Contains(FirstStreet)) Assert.Equal(25, GameSave.Current.Get<PlayerGrowthProfile>().Exp);
        }
        data.Delete(recursive: true);
        // The first test lists 25 steps up to the first street guide; at least 26 different ones
        // are asked for here. This keeps the loop from passing after skipping most of the way.
        Assert.True(closedIn.Count > 25);
    }

    [Fact]
    public void A_lost_novice_level_is_offered_again()
    {
        using var rig = Start();
        // An idle player serves nobody and loses, which brings up the guide to try again. The
        // novice level stays at 0 until he plays and wins.
        var player = new Newcomer(rig) { IsIdle = true };
        player.PlayUntil(() => player.Steps.Contains(TryAgain));
        Assert.Equal(0, Profile.NoviceLevel);
        player.IsIdle = false;
        player.PlayUntil(() => Profile.NoviceLevel == 1);
    }

    [Fact]
    public void Leaving_the_training_in_the_middle_of_a_guide_leads_to_the_street()
    {
        using var rig = GameRig.Start(isNewPlayer: true);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        // Waits just until the save exists, because the experiment has to be set in it before the
        // first guide window is reached.
        rig.Until(() => PersistentObjectLocator.Find<GameSave>() != null);
        GameSave.Current.Get<PlayerBehaviorProfile>().CheckRemoteExperiment("SkipFTUE", "A");
        rig.Until<GuideWindow>();
        rig.Tap("Root/BtnSkip").Until<CommonTipsWindow>();
        rig.Tap("BtnQuit").Until(() => GuideManager.Instance.IsPlayingGuideById(FirstStreet));
        // Leaving counts as having finished the training: both counters stand at 4, and the Exp is
        // the same 25 that playing through gives.
        Assert.Equal((4, 4), (Profile.NoviceLevel, Profile.ShowedNoviceLevel));
        Assert.Equal(25, GameSave.Current.Get<PlayerGrowthProfile>().Exp);
        rig.Until<GuideWindow>();
        rig.Tap("BtnSkip").Until<MainWindow>();
        // Skipping a guide completes it as well, so it is not left open in the save.
        Assert.True(Profile.IsCompleted(FirstStreet));
    }

    [Theory]
    [InlineData("missing target")]
    [InlineData("error")]
    [InlineData("scene")]
    public void A_step_that_goes_wrong_gives_the_game_back(string fault)
    {
        using var rig = GameRig.InLevel(21001002);
        rig.Game.Settings.Seasoned = false;
        var step = GameConfig.Current.Get<GuideConfig>().QueryById(BoosterGift)!;
        // Rewrites the loaded step to start in this very level and to point at a button that does
        // not exist. Each fault then breaks it in its own way.
        step.TriggerParam = ["21001002"];
        step.ActionType = fault == "error" ? GuideActionType.DelayAutoClose : GuideActionType.ClickUIButton;
        step.HighLights = [new() { TargetPath = "LevelMainWindow/Nothing", TriggerClick = true }];
        GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.EnterGameScene);
        // The step pauses the level, so waiting for the pause makes sure that it has really begun
        // before it is disturbed.
        rig.Until(() => !GameRig.Level.IsRunning).Run(0.5);
        if (fault == "scene") SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
        else if (fault != "error") rig.TapAt(new(200, 900));
        rig.Until(() => !GuideManager.Instance.IsPlayingGuideById(BoosterGift), seconds: 3);
        // A step that failed or was tapped away counts as done, so it cannot block the player
        // again. One cut off by a change of scene stays open.
        Assert.Equal(fault != "scene", Profile.IsCompleted(BoosterGift));
        // Giving the game back means both that the level runs on and that touches are accepted.
        // After a change of scene there is no level left to check.
        if (fault != "scene") rig.Until(() => GameRig.Level.IsRunning && UITouchController.IsEnabled, seconds: 0.5);
        // This one message is expected, so it is taken from the recorded mistakes.
        if (fault == "error") rig.Game.TakeMistakes($"Step {BoosterGift} has failed");
    }
}
