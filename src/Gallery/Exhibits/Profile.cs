/*
 * Shows a player's own card, that of another player, a moving face, and the two windows of the
 * first choice. Own and FirstChoice open the street and then tap their way as a player would, so
 * each tap relies on the window the one before has opened. Other and MovingFace need no such path:
 * the first hands the window made-up data, the second puts two faces on a plain background.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Profile;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Players' cards, and the windows in which a name and a chef are chosen.</summary>
public static class Profile
{
    [Exhibit("Profile/Own")]
    public static void Own(Showcase show)
    {
        show.WithTrophies(3400).OpenStreet();
        var career = GameSave.Current.Get<PlayerBehaviorProfile>();
        // Pairs the career types, in the order of their enum values, with these numbers. Zip stops
        // at the shorter side, so a type added beyond the eighth keeps its old value, and one
        // added between shifts the numbers after it.
        foreach (var (type, value) in Enum.GetValues<PlayerCareerType>().Zip<PlayerCareerType, int>([3400, 64, 148, 5, 12, 57, 71, 9]))
            career.SetPlayerCareerValueByType(type, value);
        show.Tap("BtnAvatar").Run(0.8).Shot();
        show.Tap("BtnCompAvatar").Run(0.8).Tap("BtnRandomName").Run(0.2).Shot("chefs");
        show.Tap("Tab1").Run(0.2).Tap("BtnAvatarItem").Run(0.3).Shot("avatars");
        show.Tap("Tab2").Run(0.2);
        // The frames are picked by position, so the list itself is looked up and its second entry
        // tapped.
        show.Tap(((List)Showcase.FindUi(show.Game.Stage, "ListFrame")!)[1]).Run(0.3).Shot("frames");
        show.Tap("BtnSave").Run(1).Shot("changed");
    }

    [Exhibit("Profile/Other")]
    public static void Other(Showcase show)
    {
        show.OpenStreet();
        // The window gets all it shows from this object. AvatarUrl holds an avatar's id as text
        // here, not an address.
        show.Await(UISystem.Current.Open<PersonalInformationWindow, PersonalInformationWindowData>(new()
        {
            UserProfile = new()
            {
                UserId = "other",
                DisplayName = "Grandmaster Dumpling 2000",
                AvatarUrl = "4400003",
                AvatarFrame = 3,
                Trophy = 5420,
                TeamName = "The Wonderful Hot Pans",
            },
            UserStats = new() { HighestTrophy = 5420, GameWon = 131, Star = 190, CurrentLevel = 65, GamePlayed = 172, MaxCombo = 14 },
        }));
        show.Run(0.8).Shot();
    }

    /// <summary>The face beside it stands still.</summary>
    [Exhibit("Profile/Moving face")]
    public static void MovingFace(Showcase show)
    {
        Kit.Background(show);
        CommonAvatarItem Avatar(float x) => (CommonAvatarItem)show.Put("ui://AvatarPackage/CompCommonAvatar", new(x, 700));
        Avatar(180).SetAvatar(4400001);
        var moving = Avatar(594).SetAvatarBg("ui://Kit/avatar-blue");
        // Waits until the animation is ready, so the strip does not begin on an empty face. Both
        // faces use the same avatar, which makes the still one a fair comparison.
        show.Await(moving.SetAnimatedAvatar(4400001));
        show.Run(0.1).Shot().Strip("looks about", 9);
    }

    [Exhibit("Profile/First choice")]
    public static void FirstChoice(Showcase show)
    {
        show.OpenStreet();
        show.Await(UISystem.Current.Open<QuickChoseCharacterWindow>());
        show.Strip("comes", 0.48).Run(0.5).Shot("chef");
        show.Tap("CompCharacter").Strip("another", 0.8).Tap("BtnChoose").Run(0.5);
        // Opened directly, so this part does not depend on what BtnChoose leads to.
        show.Await(UISystem.Current.Open<QuickModifyNameWindow>());
        show.Run(1).Shot("name");
        // The tap gives the field the focus, and selecting all makes the typed letters replace the
        // name already in it instead of adding to it.
        show.Tap("InputName");
        ((TextInput)Showcase.FindUi(show.Game.Stage, "InputName")!).SelectAll();
        show.Game.Pointers.Type("Jo");
        show.Run(0.3).Shot("too short");
    }
}
