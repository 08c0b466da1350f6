/*
 * Tests the activities beside the street, from the piggy bank and welcome pack to the leaderboard
 * and invitations. Most tests start a rig with Begin, raise the trophies or connect the rig to a
 * server, and then compare profiles, diamonds and side buttons. Time limits are reached by setting
 * the server clock a few seconds before an end and letting the game run past it. Tests of
 * interrupted payments start a second game on the same player folder, and where a claim passes
 * through the server, that server outlives both games.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Services;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Tests.Tasks;

/// <summary>The side menu, the piggy bank, the welcome pack, the leaderboard and invitations.</summary>
public sealed class ActivityTests
{
    /// <summary>
    /// A fixed start of the week, so that the bank's period can be reckoned in hours from here.
    /// </summary>
    static readonly DateTime Monday = new(2027, 1, 4);

    static PiggyBankProfile Bank => PiggyBankProfile.Current;

    static int Gems => GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.GemId);

    /// <summary>
    /// Searches the stage by the activity's name, so it is meaningful once the street has been
    /// opened.
    /// </summary>
    static bool HasButton(GameRig rig, string activity) => Showcase.FindUi(rig.Game.Stage, activity) != null;

    /// <summary>
    /// Loads the persistent objects but opens no street; a test that needs windows or buttons does
    /// that itself.
    /// </summary>
    static GameRig Begin(string? data = null)
    {
        var rig = GameRig.Start(data);
        rig.Await(PersistentObjectsLoader.Initialize());
        return rig;
    }

    /// <summary>
    /// The rows cover a first win, a harder win (100 + 70 = 170), the cap (580 stops at 600), and a
    /// result without stars, which adds nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, 25)]
    [InlineData(100, 1, 3, 170)]
    [InlineData(580, 2, 3, 600)]
    [InlineData(100, 0, 0, 100)]
    public void A_win_feeds_the_pig_until_it_is_full_and_never_takes_from_it(int before, int diff, int stars, int after)
    {
        using var rig = Begin();
        Bank.SetCurrentDiamond(before);
        Bank.SetCurrentDiamondCountByDiff(diff, stars);
        Assert.Equal(after, Bank.CurrentDiamondCount);
    }

    [Fact]
    public void The_banks_bar_gives_each_stage_its_own_stretch_and_stays_empty_without_any()
    {
        using var rig = Begin();
        var bar = (PiggyBankBarComp)rig.Game.Packages.Create("PiggyBankPackage", "CompBar")!;
        // The bar has no stages before Initialize, and must then answer 0 instead of failing.
        Assert.Equal(0, bar.CalculateProgress(50));
        bar.Initialize(Bank);
        // The ends of the stretches match their amounts, but 225 diamonds stand at 250 on the bar:
        // progress is reckoned within a stage and is not proportional to the whole.
        Assert.Equal([0, 150, 250, 600], new[] { 0f, 150, 225, 600 }.Select(bar.CalculateProgress));
    }

    [Fact]
    public void The_bank_keeps_its_diamonds_all_week_and_its_button_goes_when_the_time_runs_down()
    {
        using var rig = Begin();
        // The clock is set before the trophies open the bank, so that its period begins exactly on
        // this Monday.
        TimeKit.SetServerTimeUtc(Monday);
        rig.WithTrophies(125);
        Assert.True(Bank.IsActive());
        Bank.SetCurrentDiamond(90);
        // The bank is open for 167 of the week's 168 hours. Eight seconds before that end the
        // button must still be there, and the nine seconds run below carry the game past it.
        TimeKit.SetServerTimeUtc(Monday.AddHours(167).AddSeconds(-8));
        rig.OpenStreet();
        Assert.True(HasButton(rig, "piggy_bank"));
        Assert.Equal(90, Bank.CurrentDiamondCount);

        rig.Run(9);
        Assert.False(HasButton(rig, "piggy_bank"));
        Assert.False(Bank.IsActive());

        TimeKit.SetServerTimeUtc(Monday.AddDays(7));
        // The next week starts a new period with an empty bank, so diamonds that were not bought
        // are not carried over.
        Assert.Equal((true, 0, Monday.AddDays(7)), (Bank.IsActive(), Bank.CurrentDiamondCount, Bank.StartDateTime));
    }

    [Fact]
    public void What_the_lucky_box_brings_with_it_stands_beside_the_street_at_once()
    {
        using var rig = Begin();
        rig.OpenStreet();
        EntryUnlockHelper.AddUnlockEntryId(SharedConsts.LuckyBoxSystemId);
        // The street is already open when the unlock comes, so the buttons have to appear without
        // the page being shown again.
        rig.Run(0.5);
        Assert.All(["welcome_pack", "piggy_bank", "invite_friends"], activity => Assert.True(HasButton(rig, activity), activity));
    }

    [Fact]
    public void A_new_stage_opens_the_bank_and_breaking_it_pays_once_even_when_the_game_ends_under_the_mallet()
    {
        using var data = new PlayerFolder();
        int before;
        using (var rig = Begin(data.Path))
        {
            rig.WithTrophies(125);
            Assert.True(Bank.IsActive());
            Bank.SetCurrentDiamond(320);
            rig.ArriveOnStreet().Until<PiggyBankWindow>();
            before = Gems;
            // The place is taken once, so the second tap lands on the same spot even if the button
            // has gone by then.
            var button = rig.Run(1).PlaceOf("BtnBuy");
            // The game is disposed of 0.4 seconds after the first tap, while the breaking is still
            // being shown.
            rig.TapAt(button).Run(0.2).TapAt(button).Run(0.2);
        }
        using var again = Begin(data.Path);
        // Loading alone must show the full 320 diamonds, and just once despite two taps. The
        // street is not opened in this second game.
        Assert.Equal((before + 320, 0), (Gems, Bank.CurrentDiamondCount));
    }

    [Fact]
    public void The_welcome_pack_opens_by_itself_once_pays_once_and_leaves_the_menu()
    {
        using var rig = Begin();
        rig.WithTrophies(125);
        // Arms the automatic opening, which the arrival on the street then uses up.
        WelcomePackProfile.Current.ChangeAutoOpenWindow(true);
        rig.ArriveOnStreet().Until<WelcomePackWindow>();
        Assert.False(WelcomePackProfile.Current.CanAutoOpenWindow());
        // The pack lasts 72 hours; the margin allows for the time that the arrival took.
        Assert.InRange(WelcomePackProfile.Current.GetEndRemainTime().TotalHours, 71.9, 72.1);

        var before = Gems;
        var button = rig.Run(0.5).PlaceOf("BtnBuy");
        rig.TapAt(button).TapAt(button).Until<MainWindow>();
        Assert.Equal(before + 100, Gems);
        Assert.Equal((false, true), (HasButton(rig, "welcome_pack"), HasButton(rig, "piggy_bank")));
        // Well past the 72 hours, a pack that was bought must not come round again.
        TimeKit.SetServerTimeUtc(TimeKit.GetServerTimeUtc().AddDays(5));
        Assert.Equal(ActivityStatus.Unavailable, WelcomePackProfile.Current.GetStatus());
    }

    [Fact]
    public void The_leaderboard_places_the_player_among_the_cooks_and_follows_new_trophies()
    {
        using var rig = Begin();
        rig.ReadyForTeams(trophies: 900);
        var ranks = RankProfile.Current;
        // Waits for the callback by running the game, since the answer from the server needs game
        // time to arrive.
        void Fetch()
        {
            var isThere = false;
            ranks.RequestRankData(RankType.Global, () => isThere = true);
            rig.Until(() => isThere);
        }

        Fetch();
        var rows = ranks.GetRankDataList(RankType.Global);
        // Positions count from zero without gaps, and the values below must fall in the same
        // order.
        Assert.Equal(Enumerable.Range(0, 41), rows.Select(row => row.Position));
        Assert.Equal(rows.Select(row => row.StatValue).OrderDescending(), rows.Select(row => row.StatValue));
        Assert.Equal(900, ranks.SelfInfo.StatValue);
        Assert.False(ranks.IsNeedPullRankData(RankType.Global));

        GameSave.Current.Get<PlayerGrowthProfile>().SetExp(2000);
        // The new value needs a moment to reach the server before the ranks are fetched again.
        rig.Run(1);
        Fetch();
        // Counted in the list fetched earlier. The player's own row cannot disturb the count,
        // since neither 900 nor 2000 is greater than 2000.
        var better = rows.Count(row => row.StatValue > 2000);
        Assert.Equal(better, ranks.SelfInfo.Position);
        // The saved rank counts from one while the position counts from zero, hence the added 1.
        Assert.Equal(better + 1, GameSave.Current.Get<PlayerBehaviorProfile>().CareerData.GlobalRank);
    }

    [Fact]
    public void A_player_outside_the_best_hundred_stays_behind_them_at_every_look()
    {
        using var rig = Begin();
        rig.ReadyForTeams(cooks: false);
        // These players hold 1000 to 1100 trophies, all more than the player's 400, so there is
        // one more of them than the hundred that are listed.
        for (var i = 0; i < 101; i++) _ = new OtherPlayer(rig.Link().Server, $"Cook {i}", trophies: 1000 + i);
        // The second look must replace the player's extra row and not append another: the list
        // stays at 100 + 1 = 101 rows.
        for (var look = 0; look < 2; look++)
        {
            RankProfile.Current.RequestRankData(RankType.Global);
            rig.Run(0.5);
            Assert.Equal((100, 400), (RankProfile.Current.SelfInfo.Position, RankProfile.Current.SelfInfo.StatValue));
            Assert.Equal(101, RankProfile.Current.GetRankDataList(RankType.Global).Count);
        }
        // The position of 100 is merely a place at the end of the list, so no rank is recorded for
        // it.
        Assert.Equal(0, GameSave.Current.Get<PlayerBehaviorProfile>().CareerData.GlobalRank);
    }

    [Fact]
    public void The_copied_invitation_names_the_player_and_a_friend_pays_once()
    {
        using var rig = Begin();
        rig.ReadyForTeams(cooks: false);
        var copied = "";
        rig.Game.CopyText = text => copied = text;
        InviteFriendsProfile.Current.InviteFriend();
        // The inviter is read out of the copied text itself, which proves that the link in it
        // carries the player's id.
        var inviter = InvitationLinks.InviterOf(InvitationLinks.DeepLinkIn(copied));
        var friend = new OtherPlayer(rig.Link().Server, "Juniper");
        friend.Do(ApiCalls.InstallReferral, new InstallReferralRequest { ReferrerId = inviter });

        rig.ArriveOnStreet();
        Assert.True(InviteFriendsProfile.CanShowRedPoint());
        rig.Tap("invite_friends").Until<InviteFriendsWindow>();
        var before = Gems;
        var reward = rig.Run(0.5).PlaceOf("CompInviteFriendItem1/CompReward");
        // The second tap meets a reward that was already paid, and the total of 25 shows that it
        // brings nothing.
        rig.TapAt(reward).Run(3).TapAt(reward).Run(1);
        Assert.Equal(before + 25, Gems);
        Assert.False(InviteFriendsProfile.CanShowRedPoint());
    }

    /// <summary>
    /// With true the server books the claim but its answer is lost; with false the claim never
    /// reaches it. In both cases the diamonds must come after the restart, and once.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_friends_diamonds_outlive_a_lost_claim_or_its_lost_answer_and_a_restart(bool hasArrived)
    {
        using var data = new PlayerFolder();
        // Shared by both games, so the second one meets whatever the server recorded of the first
        // claim.
        using var server = new SteppedServer();
        int before;
        using (var rig = GameRig.Start(data.Path, server: server))
        {
            rig.Await(PersistentObjectsLoader.Initialize());
            rig.ReadyForTeams(cooks: false);
            new OtherPlayer(server, "Juniper")
                .Do(ApiCalls.InstallReferral, new InstallReferralRequest { ReferrerId = LoginUtils.GetBackendId() });
            rig.ArriveOnStreet().Tap("invite_friends").Until<InviteFriendsWindow>();
            before = Gems;
            rig.Run(0.5).Link().Interfere = (request, handle) =>
            {
                if (hasArrived) handle(request);
                // A null answer stands for a lost connection, whether or not the request was
                // handled above.
                return null;
            };
            rig.Tap("CompInviteFriendItem1/CompReward").Run(0.5);
            // Without an answer nothing may be credited yet, or the later claim would pay a second
            // time.
            Assert.Equal(before, Gems);
        }
        using var again = GameRig.Start(data.Path, server: server);
        again.ArriveOnStreet().Tap("invite_friends").Until<InviteFriendsWindow>();
        var reward = again.Run(0.5).PlaceOf("CompInviteFriendItem1/CompReward");
        again.TapAt(reward).Run(3).TapAt(reward).Run(1);
        Assert.Equal(before + 25, Gems);
    }

    [Fact]
    public void A_welcome_pack_that_runs_out_in_its_open_window_makes_room_for_the_next()
    {
        using var rig = Begin();
        rig.WithTrophies(125);
        Assert.Equal(ActivityStatus.IsActive, WelcomePackProfile.Current.GetStatus());
        var first = WelcomePackProfile.Current.EndDateTime;
        TimeKit.SetServerTimeUtc(first.AddSeconds(-8));
        rig.OpenStreet();
        rig.Tap("welcome_pack").Until<WelcomePackWindow>();
        // Runs one second past the end while the window stays open. The later end date shows that
        // a new pack has taken its place.
        rig.Run(9);
        Assert.True(WelcomePackProfile.Current.EndDateTime > first);

        // Reckoned from the pack that is on offer now, after the change, because that is the one
        // the tap buys.
        var expected = Gems + WelcomePackProfile.Current.Rewards.Where(one => one.Id == SharedConsts.GemId).Sum(one => one.Amount);
        rig.Tap("BtnBuy").Until<MainWindow>();
        Assert.Equal((expected, false), (Gems, HasButton(rig, "welcome_pack")));
    }
}
