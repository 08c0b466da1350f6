/*
 * Tests the services around the game through their visible results: lines in the report file,
 * friends credited on a stepped server, notifications that ring, windows on top and the page
 * handed to the browser. Most tests start a rig in the main scene, act by taps or events, let time
 * pass and then read the saved profiles or the reports. The two report helpers read the data of
 * the current game, so they need a running rig.
 */
using System.Text;
using System.Text.Json.Nodes;
using Dapper;
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.RateUs;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Services;
using Torvik.Quenbar.Services.Reports;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tests.Services;

/// <summary>Reports, links, reminders, the rating and the developer's tools.</summary>
public sealed class SideTests
{
    /// <summary>
    /// The report file is read anew at each use and holds one JSON object per line, so a report
    /// must be written before it is asked for.
    /// </summary>
    static string[] Reports =>
        Encoding.UTF8.GetString(Game.Current.Data.Read(ReportFile.Name)!).Split('\n', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The parameters of the last report of that name.</summary>
    static JsonObject Of(string name) =>
        Reports.Select(line => JsonNode.Parse(line)!).Last(line => (string?)line["event"] == name)["parameters"]!.AsObject();

    [Fact]
    public void A_level_and_what_it_pays_are_reported_under_each_services_own_names()
    {
        using var rig = GameRig.InMainScene();
        // The level is chosen before the jump, because the game scene takes no level from the
        // event, only the scene's name.
        LevelInfo.Current.LevelId = 21001001;
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
        rig.Until(() => LevelManager.Instance is { IsRunning: true });
        LevelTrial.Play(rig.Game, new(0.7f));
        rig.Run(5);
        GuideEventDefine.GuideComplete.SendEventMessage(32000151, true);

        Assert.Equal((21001001, "Gold"), ((int)Of("level_started")["level_id"]!, (string?)Of("level_started")["level_goal"]));
        Assert.Equal(GameRig.Level.LevelScore, (int)Of("level_completed")["level_star_reached"]!);
        // Ordinal order puts capitals before small letters, so ClientVersion comes first; the
        // comparison also fails if any further parameter is sent.
        Assert.Equal(["ClientVersion", "attr_level"], Of("level_achieved").Select(one => one.Key).Order(StringComparer.Ordinal));
        Assert.True((int)Of("virtual_currency_earned")["virtual_currency_amount"]! > 0);
        // The flag is sent as text, not as a JSON boolean, and the cast to string would throw on a
        // boolean.
        Assert.Equal("True", (string?)Of("tutorial_finished")["is_tutorial_skipped"]);
        Assert.Contains($"\"user\":\"{LoginUtils.GetBackendId()}\"", Reports[^1]);
    }

    [Fact]
    public void Upgrading_and_buying_are_reported_with_price_and_item()
    {
        using var rig = GameRig.InMainScene();
        // Reads only the latest spending report, so it must be called right after the purchase it
        // is meant for.
        static (int Currency, int Price, int Item) Spent()
        {
            var spent = Of("virtual_currency_spend");
            return ((int)spent["virtual_currency_id"]!, (int)spent["virtual_currency_amount"]!, (int)spent["prop_id"]!);
        }

        Upgrades.Hold(SharedConsts.CoinId, 900);
        var upgrades = rig.OpenUpgrades();
        rig.TapInRow(Upgrades.Iron, "BtnUpgrade").Run(1);
        Assert.Equal((SharedConsts.CoinId, 100, Upgrades.Iron), Spent());

        upgrades.Close();
        rig.Run(1).TapThroughUnlocks();
        const int TrucksForDiamonds = 3804011;
        EntryUnlockHelper.AddUnlockEntryId(SharedConsts.LuckyBoxSystemId);
        // The day's offer is replaced by this one product, and the view is refreshed afterwards
        // because it has to show the new list before the product can be clicked.
        ShopProfile.Current.DailyProductData = [new() { Id = TrucksForDiamonds, Type = ShopItemType.SmallProp }];
        ((ShopView)rig.Until<MainWindow>().GetView(NavigationButtonType.Shop)).RefreshUI(isReset: true);
        rig.GoToShop().Product(TrucksForDiamonds).ItemBase.FireClick(downEffect: false);
        // The item is compared with the one reported as earned, which ties the two reports of the
        // purchase together without fixing the item's number here.
        Assert.Equal((SharedConsts.GemId, 80, (int)Of("prop_earned")["prop_id"]!), Spent());
    }

    [Fact]
    public void The_reports_never_fill_the_disk()
    {
        using var rig = GameRig.Start();
        // Forty reports of 100,000 characters make at least 4 million. Only two files may remain,
        // neither of them empty or larger than MostBytes, so older reports have to give way.
        for (var i = 0; i < 40; i++) rig.Game.Get<ReportFile>().Write("play", "", new('x', 100_000), new Dictionary<string, object>());
        Assert.Equal(2, rig.Game.Data.Names.Count());
        Assert.All(rig.Game.Data.Names, name => Assert.InRange(rig.Game.Data.Read(name)!.Length, 1, ReportFile.MostBytes));
    }

    [Theory]
    [InlineData("", "Cook with me! \n {0}", 1)]
    [InlineData("https://invite.example/go?from=game", "{0}", 1)]
    [InlineData("", "quenbar://elsewhere?referral=1", 0)]
    public void A_new_player_who_starts_with_a_link_is_told_to_his_inviter(string address, string pasted, int friends)
    {
        using var server = new SteppedServer();
        using var ann = GameRig.InMainScene(server: server);
        ann.Game.Settings.InvitationAddress = address;
        // The text is a format: the first case hides the link between other words, the second uses
        // an address that already has a query, and the third has no placeholder and so stays a
        // foreign link.
        var link = string.Format(pasted, InvitationLinks.For(LoginUtils.GetBackendId()));
        using var bob = GameRig.Start(seed: 2, server: server);
        // The link must be in the settings before the start scene loads, since the start is what
        // tells the inviter.
        bob.Game.Settings.Link = link;
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        bob.Until<IMainWindow>();
        ann.Game.Enter();
        Assert.Equal(friends, ann.Await(ServerHttpApiAsync.GetInstallReferralsAsync(new()))!.InstallReferrals.Count);
    }

    [Theory]
    [InlineData("BtnYes", false, 1)]
    [InlineData("BtnYes", true, 0)]
    [InlineData("BtnNo", false, 0)]
    public void The_free_box_rings_at_its_time_for_a_player_who_has_said_yes_and_is_away(string answer, bool comesBack, int rings)
    {
        using var rig = GameRig.InMainScene();
        var rung = new List<Notification>();
        rig.Game.Get<NotificationsManager>().Due += rung.Add;
        EntryUnlockHelper.AddUnlockEntryId(SharedConsts.LuckyBoxSystemId);
        // The box is due in 12 seconds. The pauses of 0.5 and 8 seconds end before that, the last
        // 6 pass it, so a ring can only fall into the final stretch.
        GameSave.Current.Get<ShopProfile>().LuckyBoxNextRefreshTime = TimeKit.GetServerTimeUtc().AddSeconds(12).ToUnifiedString();
        Notifications.IsNeedOpenNotificationPermissionTipsWindow = true;
        UISystemEventDefine.CloseCardLuckyBoxWindow.SendEventMessage();
        rig.Until<NotificationPermissionTipsWindow>();
        rig.Run(0.5).Tap(answer);
        ApplicationEventsDispatcher.OnApplicationFocus(false);
        rig.Run(8);
        Assert.Empty(rung);
        // Coming back before the box is due must cancel the ring, even though the player agreed to
        // be notified.
        if (comesBack) ApplicationEventsDispatcher.OnApplicationFocus(true);
        rig.Run(6);
        Assert.Equal(rings, rung.Count);
    }

    [Fact]
    public void A_suggestion_waits_for_the_server_and_then_ends_all_asking()
    {
        using var rig = GameRig.InMainScene();
        var behaviour = GameSave.Current.Get<PlayerBehaviorProfile>();
        Assert.True(behaviour.CheckCanOpenRateUs(RateType.BonusPass));
        // Opening the window is enough to use up this occasion, whatever the player answers; the
        // checks before and after show it.
        rig.Await(UISystem.Current.Open<RateUsWindow, RateUsParam>(new(RateType.BonusPass)));
        Assert.False(behaviour.CheckCanOpenRateUs(RateType.BonusPass));
        rig.Run(0.6).Tap("BtnLate").Until<SuggestionsWindow>();
        rig.Tap("InputTextName").Game.Pointers.Type("More mango");
        // With the link down the suggestion cannot arrive, so the player must not yet be marked as
        // finished with; closing the offline window leads back to the suggestion.
        rig.Link().IsDown = true;
        rig.Run(0.1).Tap("BtnSend").Until<NetOffLineWindow>();
        Assert.False(behaviour.RateUsData.NotPromptAgain);
        rig.Run(0.6).Tap("BtnClose").Until<SuggestionsWindow>();
        rig.Link().IsDown = false;
        // The second tap follows at once, yet the table must hold a single review.
        rig.Run(0.6).Tap("BtnSend").Run(0.1).TapAgain().Until<IMainWindow>();
        Assert.True(behaviour.RateUsData.NotPromptAgain);
        rig.Run(0.6);
        Assert.Single(rig.Game.Stage.Children.OfType<CommonTipsComponent>());   // the thanks outlast a double click
        // The text was typed before the failed attempt and is not typed again, so finding it here
        // proves that the window kept it.
        Assert.Equal(["More mango"], rig.Link().Server.Rules.Transact(call => call.Db.Query<string>("SELECT review FROM reviews")));
    }

    [Fact]
    public void The_rating_follows_the_first_bonus_level_that_is_won_and_no_later_one()
    {
        using var rig = GameRig.InMainScene();
        WinBonusLevel();
        Assert.IsType<RateUsWindow>(UISystem.Current.GetTopWindow());
        // The box is ticked before closing, and that choice is what the second win is tested
        // against.
        rig.Tap("BtnNotPromptAgain").Tap("BtnClose").Run(1);
        Assert.True(GameSave.Current.Get<PlayerBehaviorProfile>().RateUsData.NotPromptAgain);
        WinBonusLevel();
        Assert.IsType<MainWindow>(UISystem.Current.GetTopWindow());
        Assert.Empty(rig.Errors);

        void WinBonusLevel()
        {
            // Both wins play the same bonus level, so the difference between them lies in the
            // player's saved answer and not in the level.
            LevelInfo.Current.SetSpecialRulesLevel(GameConfig.Current.Get<SpecialRulesLevelConfig>().QueryById(28000101)!);
            SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
            rig.Until(() => LevelManager.Instance is { IsRunning: true });
            LevelTrial.Play(rig.Game, new(0.8f));
            rig.Run(10).Tap("BtnNext").Run(4).TapThroughUnlocks();
        }
    }

    [Fact]
    public void A_player_finds_no_way_to_the_tools_of_the_street_or_the_duel()
    {
        using var rig = GameRig.InMainScene();
        rig.InSeason().TapThroughUnlocks();
        // Comparing with true lets both a missing button and a hidden one pass, as the lookup
        // gives null for the first.
        Assert.NotEqual(true, GameRig.FindUi(rig.Game.Stage, "PveView/BtnDebug")?.Visible);
        rig.GoToPage(NavigationButtonType.Activity);
        // A button that must be visible shows that the duel page is really open; otherwise the
        // next check would pass on an absent page.
        Assert.True(GameRig.FindUi(rig.Game.Stage, "DuelView/BtnTierRewards")!.Visible);
        Assert.NotEqual(true, GameRig.FindUi(rig.Game.Stage, "DuelView/BtnDebug")?.Visible);
        // Hiding the button is not enough: opening the window directly must be refused too.
        Assert.Throws<InvalidOperationException>(() => rig.Await(UISystem.Current.Open<RestaurantPvpDebugWindow>()));
    }

    [Fact]
    public void The_developers_tools_give_and_jump_but_only_when_the_command_line_asks()
    {
        using var rig = GameRig.Start();
        rig.Game.Data.Write(Common.Settings.FileName, """{ "Debug": true }"""u8);
        // The settings file may not switch the tools on, and reading such a file fails outright.
        // The property set next in code takes the place of the command line.
        Assert.Throws<InvalidDataException>(() => Common.Settings.Read(rig.Game.Data));
        rig.Game.Settings.Debug = true;
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        rig.Until<IMainWindow>();
        rig.Tap("PveView/BtnDebug").Until<DebugWindow>();
        Press("BtnReward", ("InputRewardId", $"{SharedConsts.CoinId}"), ("InputRewardCount", "700"));
        Assert.Equal(700, GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId));
        Press("BtnReward", ("InputRewardId", "99999999"), ("InputRewardCount", "many"));
        // Bad input gives no reward and is answered in the fields themselves: the first text means
        // "invalid id", the second "error".
        Assert.Equal(("无效Id", "错误"), (Field("InputRewardId").Value, Field("InputRewardCount").Value));
        Press("BtnReward", ("InputRewardId", "26000002"), ("InputRewardCount", "1"));
        rig.TapThroughUnlocks();
        Assert.True(EntryUnlockHelper.IsEntryUnlock(26000002));
        Press("BtnAddPlayerExp", ("InputAddExp", "99999"));
        // Experience stops at 3575 although 99999 is added, and the systems unlocked on the way,
        // such as teams, are open afterwards.
        Assert.Equal(3575, GameSave.Current.Get<PlayerGrowthProfile>().PlayerGrowthWindowLastDisplayExp);
        Assert.True(EntryUnlockHelper.IsEntryUnlock(SharedConsts.TeamSystemId));
        Press("BtnJumpLevel", ("InputJumpRegion", "1"), ("InputJumpRegionLvl", "12"));
        // Jumping to level 12 makes it the next one to play, so 11 levels count as passed.
        Assert.Equal(11, GameSave.Current.Get<RestaurantProfile>().GetPassedLvByRegionId(1));

        // The switch is checked at each opening, so turning it off takes effect in a running game.
        rig.Game.Settings.Debug = false;
        Assert.Throws<InvalidOperationException>(() => rig.Await(UISystem.Current.Open<DebugWindow>()));

        void Press(string button, params (string Field, string Text)[] fields)
        {
            // The fields are filled before the tap because the button reads them when pressed; the
            // two seconds let its effects finish.
            foreach (var (field, text) in fields) Field(field).Value = text;
            rig.Tap(button).Run(2);
        }

        TextInput Field(string name) => (TextInput)GameRig.FindUi(rig.Game.Stage, name)!;
    }

    [Theory]
    [InlineData("https://quenbar.example/a page.html", true)]
    [InlineData("http://quenbar.example/page.html", false)]
    [InlineData("../../Save.html", false)]
    [InlineData("missing.html", false)]
    public void Only_secure_pages_and_the_games_own_reach_the_browser(string page, bool opens)
    {
        using var rig = GameRig.Start();
        var closed = 0;
        WebView.OpenWebView(page, () => closed++);
        // The closing callback comes exactly once in every case, so a caller that waits for it
        // goes on even when the page is refused.
        Assert.Equal((opens, 1), (rig.Game.Get<LinkUtils.Opener>().LastOpened != null, closed));
    }
}
