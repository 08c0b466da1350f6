using Torvik.Quenbar.Main;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>A new player's path, and the guides of the kitchen.</summary>
public static class Guides
{
    [Exhibit("Guides/Path")]
    public static void Path(Showcase show)
    {
        show.Game.Settings.Seasoned = false;
        var profile = GameSave.Current.Get<GuideProfile>();
        profile.NoviceLevel = profile.ShowedNoviceLevel = 0;
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        new Newcomer(show) { TakesPictures = true }.PlayUntil(() => profile.ShowedNoviceLevel == 1);
        show.Strip("descent", 2).Run(0.5).Shot("first-level");
        foreach (var type in (EWebType[])[EWebType.EWT_PrivacyPolicy, EWebType.EWT_TermsOfService])
        {
            show.Await(UISystem.Current.Open<PrivacyPolicyWindow, PrivacyPolicyWindowData>(new(type)));
            show.Run(0.6).Shot(type.ToString()).Tap("BtnClose").Until<NoviceLevelWindow>();
        }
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
