/*
 * Tests the player's card and the two windows in which a new player picks a chef and a name. Most
 * tests drive the real windows through a GameRig, with the small helpers below for typing, tapping
 * list items and opening the change window, and then read the PlayerProfile of the current save.
 * The cleaning rule for names is tested on its own first, and the window tests rely on it.
 */
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Profile;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Player;

public class ProfileTests
{
    const int Leo = 1201001, LeosAvatar = 4400001, WaffleFrame = 6700001;

    static PlayerProfile Own => GameSave.Current.Get<PlayerProfile>();

    /// <summary>
    /// The tap gives the field the focus before the text arrives, and the short run lets the game
    /// take it in.
    /// </summary>
    static void TypeName(GameRig rig, string text)
    {
        rig.Tap("InputName");
        rig.Game.Pointers.Type(text);   // replaces the name that stands there
        rig.Run(0.1);
    }

    /// <summary>
    /// The index counts from 0 among the list's children. A list that is not on the stage makes the
    /// test fail here.
    /// </summary>
    static void TapItem(GameRig rig, string list, int index) =>
        rig.TapAt(((List)Showcase.FindUi(rig.Game.Stage, list)!)[index].CentreInRoot).Run(0.1);

    /// <summary>
    /// Starts from the main scene: the change window is reached only through the card.
    /// </summary>
    static void OpenChangeWindow(GameRig rig)
    {
        rig.Tap("BtnAvatar").Until<PersonalInformationWindow>();
        rig.Tap("BtnCompAvatar").Until<PersonalInformationChangeWindow>();
    }

    /// <summary>
    /// Other signs are dropped and runs of blanks shrink to one; leading blanks go, but a single
    /// one at the end stays. Combining marks stay only behind a letter: in the last row the marks
    /// at the start, after the dropped "!" and after the digit vanish, while the one on the "e" is
    /// kept.
    /// </summary>
    [Theory]
    [InlineData("  Chef  Bob!", "Chef Bob")]
    [InlineData("a -b", "a b")]
    [InlineData("Zoë 7 ", "Zoë 7 ")]
    [InlineData(" !? 🙂", "")]
    [InlineData("สมศรี น้ำผึ้ง", "สมศรี น้ำผึ้ง")]
    [InlineData("प्रिया தமிழ்", "प्रिया தமிழ்")]
    [InlineData("\u0301Zoe\u0308!\u0301 1\ufe0f\u20e3", "Zoe\u0308 1")]
    public void A_name_keeps_letters_digits_and_single_blanks(string typed, string kept) =>
        Assert.Equal(kept, ModifyNameController.InputValidate(typed));

    [Fact]
    public void Name_chef_avatar_and_frame_are_changed_on_the_card_and_stay_after_a_restart()
    {
        // The folder is declared outside both rigs, so it outlives them, and the second rig loads
        // what the first one left.
        using var player = new PlayerFolder();
        using (var rig = GameRig.InMainScene(player.Path))
        {
            rig.WithTrophies(840);
            OpenChangeWindow(rig);
            TypeName(rig, "Chef  Bob!!");
            TapItem(rig, "ListRole", 0);
            // This tap must not replace the choice of item 0, which is why Leo is expected at the
            // end.
            TapItem(rig, "ListRole", 2);   // locked
            rig.Tap("Tab1").Run(0.1);
            TapItem(rig, "ListAvatar", 0);
            rig.Tap("Tab2").Run(0.1);
            TapItem(rig, "ListFrame", 1);
            // BtnSave is never pressed here: closing the window must be enough to keep the
            // changes.
            rig.Tap("Tab0").Run(0.1).Tap("BtnClose").Until<PersonalInformationWindow>();
            Assert.Equal("Chef Bob", ((Text)Showcase.FindUi(rig.Game.Stage, "TextPlayerName")!).Value);
            Assert.Empty(rig.Errors);
        }
        using (GameRig.InMainScene(player.Path))
            Assert.Equal(("Chef Bob", Leo, LeosAvatar, WaffleFrame), (Own.PlayerName, Own.RoleId, Own.AvatarId, Own.FrameId));
    }

    [Fact]
    public void The_card_tells_what_was_played()
    {
        using var rig = GameRig.InLevel(21001001);
        LevelTrial.Play(rig.Game, new(0.7f));
        rig.Await(PersonalInformationWindow.OpenOwn());
        var tiles = ((List)Showcase.FindUi(rig.Game.Stage, "ListInfo")!).Children.Cast<UIComponent>();
        // The best combo depends on how the scripted player fared, so it is read from the level;
        // the other figures are fixed.
        var combo = GameRig.Level.LevelRuntimeData.MaxComboCount;
        Assert.Equal(["50", "1", "3", "1", "1", "1", "1", $"{combo}"], tiles.Select(tile => tile.Child<Text>("TextScore")!.Value));
    }

    /// <summary>
    /// "a!!" is three characters as typed but one when cleaned, so it is refused. "厨" is a single
    /// character yet passes, having three bytes in UTF-8.
    /// </summary>
    [Theory]
    [InlineData("a!!", null)]
    [InlineData(" !!", null)]
    [InlineData("厨", "厨")]
    public void A_name_must_be_long_enough_after_it_is_cleaned_and_a_tip_says_so(string typed, string? saved)
    {
        using var rig = GameRig.InMainScene();
        var before = Own.PlayerName;
        OpenChangeWindow(rig);
        TypeName(rig, typed);
        rig.Tap("BtnSave").Run(0.5);
        // A refused name must leave the old one in place.
        Assert.Equal(saved ?? before, Own.PlayerName);
        Assert.Equal(saved == null, rig.Game.Stage.Children[^1] is CommonTipsComponent);   // not under the card
    }

    [Fact]
    public void A_new_player_picks_a_chef_with_its_avatar_and_cannot_leave_without_a_name()
    {
        using var rig = GameRig.InMainScene();
        // Both windows count up this one number when they close: 1 after the chef, 2 after the
        // name.
        var closed = 0;
        UIWindowHelper.Open(nameof(QuickChoseCharacterWindow), new QuickChoseCharacterWindowData { CloseCallBack = () => closed++ });
        rig.Until<QuickChoseCharacterWindow>();
        TapItem(rig, "CompPanel/List", 1);
        rig.Tap("BtnChoose").Run(0.5);
        Assert.Equal((1, Leo, LeosAvatar), (closed, Own.RoleId, Own.AvatarId));
        Assert.True(GameSave.Current.Get<RoleProfile>().IsOwned(Leo));

        var inTheTutorial = new QuickModifyNameWindowData { IsGuide = true, CloseCallBack = () => closed++ };
        UIWindowHelper.Open(nameof(QuickModifyNameWindow), inTheTutorial);
        rig.Until<QuickModifyNameWindow>();
        // "?" is cleaned to nothing, so the window must stay open: the count remains 1 and the tip
        // appears.
        TypeName(rig, "?");
        rig.Tap("BtnClose").Run(0.5);
        Assert.Equal((1, "Use at least 3 characters."), (closed, Tip()));
        TypeName(rig, "李明");   // six bytes
        Assert.Equal("", Tip());
        TypeName(rig, "  Chef  Bob!");
        rig.Tap("BtnOK").Run(0.5);
        Assert.Equal((2, "Chef Bob"), (closed, Own.PlayerName));

        string Tip() => ((Text)GameRig.FindUi(rig.Game.Stage, "TextTips")!).Value;
    }
}
