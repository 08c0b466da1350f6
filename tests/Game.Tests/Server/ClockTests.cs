/*
 * Checks how the game keeps time when its own clock cannot be relied on, with waits measured
 * against the server's time. One test moves a stepped server ahead while the link is down, one
 * shifts the game's idea of server time by nine years and back, and one refuses the request for
 * events while the game starts. Each test starts its own rig and reads the profiles of the current
 * save, so the rig has to be running before any profile is touched.
 */
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team;
using static Torvik.Quenbar.Gallery.Exhibits.TasksAndChests;

namespace Torvik.Quenbar.Tests.Server;

/// <summary>A computer that sleeps, and one whose date is wrong.</summary>
public sealed class ClockTests
{
    [Fact]
    public void After_the_computer_has_slept_the_game_learns_the_time_as_soon_as_the_server_answers()
    {
        using var server = new SteppedServer();
        using var data = DataFolder.Temporary();
        using var rig = GameRig.StartOn(data, server);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        rig.Until<IMainWindow>();
        rig.WithTrophies(AllOpen);
        var chest = GiveChest(0, GemChest);
        chest.StartUnlocking();
        rig.OpenStreet();
        // The link goes down before the server's clock moves, so the game cannot learn of the
        // fourteen hours, and after five seconds the chest must still be unlocking.
        rig.Link().IsDown = true;   // the network wakes later
        server.Advance(TimeSpan.FromHours(14));
        rig.Run(5);
        Assert.Equal(ChestSlotState.Unlocking, chest.State);

        rig.Link().IsDown = false;
        rig.Until(() => chest.State == ChestSlotState.WaitingForClaim, seconds: 30);
        Assert.Equal(server.GetUtcNow().UtcDateTime, TimeKit.GetServerTimeUtc(), TimeSpan.FromSeconds(2));
    }

    [Fact]
    public void What_began_under_a_wrong_date_costs_no_more_than_its_usual_wait()
    {
        using var rig = GameRig.InMainScene();
        rig.WithTrophies(AllOpen);
        var today = TimeKit.GetServerTimeUtc();
        // Everything down to the gift pack starts under this date, nine years ahead, so end times
        // stored now lie far beyond the real ones.
        TimeKit.SetServerTimeUtc(today.AddYears(9));

        var chest = GiveChest(0, GemChest);
        chest.StartUnlocking();
        var (shop, spins, team) = (ShopProfile.Current, LuckySpinProfile.Current, TeamManager.Counters);
        shop.UpdateLuckyBoxNextRefreshTime();
        spins.ResetFree();
        const AdPlacement Ad = AdPlacement.RewardedVideoFailUseProp;
        var ads = GameSave.Current.Get<AdProfile>();
        ads.WatchAdByLocation(Ad);
        team.OnTeamRequest();
        team.OnDonateBooster(GameConfig.Current.QueryById<CardEntry>(41001001)!);
        var iron = GameSave.Current.Get<RestaurantProfile>().GetUpgradableEntryById(Upgrades.Iron);
        iron.Level = 2;
        iron.TryUpdateEntity(iron.GetUpgradeSec());
        var deal = new ShopProductEntry();
        deal.OnPurchased();
        shop.GiftData.UpdateStartTime();

        // The date has to be put right before the table below is built, because its getters are
        // what must give corrected times. A free spin begun nine years ahead must then end at
        // today plus one day. The deal and the gift pack have a wait of zero, as their own start
        // must have moved to today.
        TimeKit.SetServerTimeUtc(today);
        (string What, DateTime End, TimeSpan Wait)[] waits =
        [
            ("chest", chest.EndTimeDate, TimeSpan.FromMinutes(chest.ChestEntry!.RequiresTime)),
            ("free box", shop.GetLuckyBoxNextRefreshTime(), TimeSpan.FromMinutes(ShopConfig.Current.QueryLuckyBox()!.CD)),
            ("free spin", spins.GetNextRefreshTime(), TimeSpan.FromDays(1)),
            ("ad", DateTimeUtils.Convert2DateTime(ads.GetCdEndTime(Ad)), TimeSpan.FromDays(1)),
            ("request for help", team.GetNextTeamRequestResetDateTime(), TimeSpan.FromDays(1)),
            ("given cards", team.GetNextDonateBoosterResetDateTime(), TimeSpan.FromDays(1)),
            ("upgrade", TimeKit.GetServerTimeUtc() + iron.GetUpdateLeftTime(), TimeSpan.FromSeconds(iron.GetUpgradeSec())),
            ("claimed deal", deal.LastClaimTimeDate, TimeSpan.Zero),
            ("gift pack", shop.GiftData.StartTimeDate, TimeSpan.Zero),
        ];
        Assert.All(waits, wait => Assert.Equal(today + wait.Wait, wait.End, TimeSpan.FromSeconds(2)));

        // Two seconds past the one-day waits, so the tolerance allowed above cannot leave one of
        // them still running.
        TimeKit.SetServerTimeUtc(today.AddDays(1).AddSeconds(2));
        chest.UpdateState();
        Assert.Equal(ChestSlotState.WaitingForClaim, chest.State);
        Assert.True(iron.CheckCanReceive() && ads.CanShowAdsByLocation(Ad) && team.IsNeedResetTeamRequest());
    }

    [Fact]
    public void The_duels_season_is_found_also_when_the_street_has_not_learned_the_servers_time()
    {
        using var server = new SteppedServer();
        server.Advance(TimeSpan.FromDays(60));
        using var rig = GameRig.Start(server: server);
        // Set before the scene loads, so that the request for events fails with status 500 during
        // the start while the others go through. Season.Refresh then has to find the season sixty
        // days on.
        rig.Link().Interfere = (request, handle) => request.Url == ApiCalls.GetInGameEvents ? new(500, []) : handle(request);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        rig.Until<IMainWindow>();
        rig.Link().Interfere = null;
        var duels = GameSave.Current.Get<RestaurantPvpProfile>();
        duels.Season.Refresh(() => { });
        rig.Run(1);
        Assert.True(duels.IsActiveStatus());
    }
}
