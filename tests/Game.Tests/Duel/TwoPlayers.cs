/*
 * Runs two complete games against one stepped server, for tests that need a real opponent. Both
 * live in one process and share static entry points, so each question to a game goes through In,
 * which enters that game first. GoTo leads both players through the phases of a duel, and Until
 * moves simulated time in small steps until a condition holds. Ann's game can be disposed of and
 * started again from her folder, which shows what was really saved.
 */
using System.Runtime.CompilerServices;
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Hosting;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests;

/// <summary>
/// Listed in the order in which GoTo passes through them; it stops at the one asked for.
/// </summary>
public enum DuelPhase { Asking, Searching, Found, LevelKnown, Loading, Cooking, Result }

/// <summary>Two games on one server that duel each other. The first keeps its data folder, so it can be started again.</summary>
sealed class TwoPlayers : IDisposable
{
    readonly PlayerFolder _folder = new();
    GameRig _ann;
    GameRig? _bob;

    /// <summary>
    /// The server comes first because both games connect to it. Bob has a seed of his own and no
    /// kept folder.
    /// </summary>
    public TwoPlayers(ServerOptions? options = null)
    {
        Server = new(options) { Name = "http://127.0.0.1:5170" };
        _ann = Ready(GameRig.InMainScene(_folder.Path, server: Server));
        _bob = Ready(GameRig.InMainScene(seed: 2, server: Server));
        Before = Account(Ann);
    }

    public SteppedServer Server { get; }

    /// <summary>Asking for a player also turns the static doors to that game.</summary>
    public GameRig Ann => Entered(_ann);

    /// <summary>
    /// Must not be used after BobVanishes, when there is no game left to enter.
    /// </summary>
    public GameRig Bob => Entered(_bob!);

    public (int Cards, int Stars, int Rating) Before { get; }

    public static RestaurantPvpRuntimeData Duel(GameRig player) => In(player, () => RestaurantPvpManager.Instance.RuntimeData!);

    public static (int Cards, int Stars, int Rating) Account(GameRig player) => In(player, () => (
        GameSave.Current.Get<PersistenceProfile>().GetCardCount(FirstItems.FoodTrucksCard),
        RestaurantPvpProfile.Current.GetSelfTierData().TierStar, RestaurantPvpProfile.Current.UserEloRatingScore));

    /// <summary>
    /// Also wants touch enabled and no scene change under way, so that a tap right afterwards can
    /// land. Without a UI system the answer is false.
    /// </summary>
    public static bool Shows<TWindow>(GameRig player) => In(player, () =>
        UISystem.Find()?.GetTopWindow() is TWindow && UITouchController.IsEnabled && !player.Game.Get<SceneSwitch>().IsRunning);

    public static void Earn(GameRig player, int gold)
    {
        player.Game.Enter();
        GameRig.Level.LevelRuntimeData.AddDishGold(gold);
    }

    /// <summary>Both search and play on; Ann earns 120 and Bob 80.</summary>
    public void GoTo(DuelPhase phase)
    {
        Bob.PrepareDuel();
        Ann.PrepareDuel();
        Bob.Tap("BtnPlay");
        // Set before Ann's tap: the delay keeps her request on its way for the Asking phase.
        Ann.Link().Delay = phase == DuelPhase.Asking ? 1 : 0;
        Ann.Tap("BtnPlay");
        Until(() => Shows<RestaurantPvpMatchmakingWindow>(Ann));
        if (phase == DuelPhase.Asking) return;
        Server.Run(0.2);
        if (phase == DuelPhase.Searching) return;
        Until(() => Duel(Ann).GetSelfLogicalId() > 0 && Duel(Bob).GetSelfLogicalId() > 0);
        if (phase == DuelPhase.Found) return;
        Until(() => Duel(Ann).LevelEntry != null);
        if (phase == DuelPhase.LevelKnown) return;
        Until(() => In(Ann, () => LevelManager.Instance != null));
        if (phase == DuelPhase.Loading) return;
        Until(() => In(Ann, () => GameRig.Level.IntervalTime > 3));
        Earn(Ann, 120);
        Earn(Bob, 80);
        // Gives both scores time to reach the other side.
        Server.Run(0.5);
        if (phase == DuelPhase.Result) RunOut();
    }

    /// <summary>Skips to the end of the clock.</summary>
    public void RunOut()
    {
        Ann.SkipDuelTo(2);
        Until(() => Shows<RestaurantPvpResultWindow>(Ann));
    }

    /// <summary>
    /// The condition is tested before time moves, so one that already holds costs nothing. Seconds
    /// are simulated: 70 of them are 1400 steps. The game entered by the condition stays current
    /// afterwards.
    /// </summary>
    public void Until(Func<bool> ready, double seconds = 70, [CallerArgumentExpression(nameof(ready))] string what = "")
    {
        for (var waited = 0.0; !ready(); waited += 0.05)
        {
            if (waited > seconds) Assert.Fail($"Not within {seconds} s: {what}\n{string.Join('\n', _ann.Errors)}");
            Server.Run(0.05);
        }
    }

    public void BobVanishes()
    {
        Bob.Dispose();
        // Keeps Dispose from closing Bob's game a second time.
        _bob = null;
    }

    public void ConfirmDialog(GameRig player, string titleKey)
    {
        Until(() => Shows<CommonTipsWindow>(player));
        var title = (Text)Showcase.FindUi(player.Game.Stage, "CompCommonTips/TextTitle")!;
        Assert.Equal(StringUtils.GetLocalizedString(titleKey), title.Value);
        player.Tap("BtnConfirm");
    }

    public void LeaveResult(GameRig player)
    {
        var result = In(player, () => (RestaurantPvpResultWindow)UISystem.Current.GetTopWindow()!);
        Until(() => result.CurrentPhase == RestaurantPvpResultWindow.Phase.Finished);
        Entered(player).Tap("BtnTouchPad");
    }

    /// <summary>Ann is back in the main window, can prepare the next duel, and has this also after a crash and a new start.</summary>
    public void AssertAnnIsBack(int cards, int stars, int rating)
    {
        var expected = (Before.Cards + cards, Before.Stars + stars, Before.Rating + rating);
        Until(() => Shows<IMainWindow>(Ann));
        Server.Run(1);
        Assert.Equal(expected, Account(Ann));
        Ann.PrepareDuel().Dispose();
        _ann = GameRig.InMainScene(_folder.Path, server: Server);
        Assert.Equal(expected, Account(Ann));
    }

    /// <summary>
    /// The games go first, since they still use the server and the folder.
    /// </summary>
    public void Dispose()
    {
        Ann.Dispose();
        if (_bob != null) Bob.Dispose();
        Server.Dispose();
        _folder.Dispose();
    }

    /// <summary>High enough to meet a person and to lose a star.</summary>
    static GameRig Ready(GameRig player)
    {
        // In tier 2 the rules send robots only after losses, and with two stars a loss takes one
        // without dropping a class.
        player.InSeason(tier: 2, tierClass: 5, stars: 2);
        GameSave.StoreCacheFile(saveToCache: true);
        return player;
    }

    static GameRig Entered(GameRig player) => In(player, () => player);

    /// <summary>
    /// Entering must come before the question, which reads statics. It should return finished
    /// values, not a lazy query that runs later.
    /// </summary>
    static T In<T>(GameRig player, Func<T> ask)
    {
        player.Game.Enter();
        return ask();
    }
}
