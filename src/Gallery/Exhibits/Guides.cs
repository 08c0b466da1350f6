/*
 * Plays the training of a new player and takes pictures of the moments where guides and their
 * windows appear. BeginTraining writes the progress into the save and loads the start scene. A
 * Newcomer then plays until a condition on the save, the guides or the top window holds, and the
 * Showcase takes the picture. Rocket opens a level directly and Community a window, so neither
 * needs BeginTraining.
 */
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>A new player's path, and the guides of the kitchen.</summary>
public static class Guides
{
    [Exhibit("Guides/Path")]
    public static void Path(Showcase show)
    {
        var profile = BeginTraining(show, won: 0);
        new Newcomer(show) { TakesPictures = true }.PlayUntil(() => profile.ShowedNoviceLevel == 1);
        show.Strip("descent", 2).Run(0.5).Shot("first-level");
        // Waiting for NoviceLevelWindow after BtnClose makes sure that one document is gone before
        // the next is opened.
        foreach (var type in (EWebType[])[EWebType.EWT_PrivacyPolicy, EWebType.EWT_TermsOfService])
        {
            show.Await(UISystem.Current.Open<PrivacyPolicyWindow, PrivacyPolicyWindowData>(new(type)));
            show.Run(0.6).Shot(type.ToString()).Tap("BtnClose").Until<NoviceLevelWindow>();
        }
    }

    [Exhibit("Guides/Juice")]
    public static void Juice(Showcase show)
    {
        BeginTraining(show, won: 0);
        new Newcomer(show).PlayUntil(() => GuideManager.Instance.IsPlayingGuideById(GuideIds.FirstJuice));
        show.Run(0.8).Shot();
    }

    /// <summary>The screens around the last novice level, which is given up once and then won.</summary>
    [Exhibit("Guides/First boss")]
    public static void FirstBoss(Showcase show)
    {
        BeginTraining(show, won: 2);
        var player = new Newcomer(show);
        player.PlayUntil(() => GuideManager.Instance.IsPlayingGuideById(GuideIds.TakeCard));
        show.Run(0.8).Shot("card");
        // The level must still be running when this guide is completed, because the pause window
        // is opened through LevelManager.Instance.
        player.PlayUntil(() => GameSave.Current.Get<GuideProfile>().IsCompleted(GuideIds.BossServes));
        show.Run(1);
        LevelManager.Instance!.OpenPauseWindow();
        show.Run(0.6).Tap("BtnQuit").Run(0.8).Shot("give up").Tap("BtnYes").Until<GameFailWithDoublePlayerWindow>();
        show.Run(1).Shot("lost").Tap("BtnBack").Until<GuideWindow>();
        show.Run(1).Shot("again");
        // The same Newcomer plays on after the defeat. While there is no UISystem or no top
        // window, the pattern is false and play continues.
        player.PlayUntil(() => UISystem.Find()?.GetTopWindow() is GameWinWithDoublePlayerWindow);
        show.Run(4).Shot("won");
    }

    /// <summary>
    /// Returns the profile it has changed, so that Path can watch ShowedNoviceLevel on it rise from
    /// 0 to 1.
    /// </summary>
    static GuideProfile BeginTraining(Showcase show, int won)
    {
        show.Game.Settings.Seasoned = false;
        var profile = GameSave.Current.Get<GuideProfile>();
        // The progress is set before the scene loads, so that the start already finds it.
        profile.NoviceLevel = profile.ShowedNoviceLevel = won;
        if (won > 0) profile.Completed(GuideIds.Patience);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        return profile;
    }

    [Exhibit("Guides/Rocket")]
    public static void Rocket(Showcase show)
    {
        show.Game.Settings.Seasoned = false;
        show.Await(LevelTrial.Open(21001007));
        var player = new Newcomer(show) { TakesPictures = true, IsIdle = true };
        player.PlayUntil(() => player.Steps.Contains(32000402), seconds: 60);
    }

    [Exhibit("Guides/Community")]
    public static void Community(Showcase show)
    {
        show.Await(UISystem.Current.Open<CommunityWindow>());
        show.Run(0.6).Shot();
    }
}
