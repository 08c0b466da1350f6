/*
 * Runs each deed once without a cut and then once for every moment of that run, and starts the
 * game again from what the cut left behind. Attempt prepares a player on his own server, counts
 * saves and requests with a receipt as moments, and copies the data folder at the chosen one.
 * Owned is a snapshot of what the player has, and its value equality decides whether a deed is
 * done, undone or half done. The remaining tests look at lost answers and late requests, for which
 * the receipts are the key.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team.Model;

namespace Torvik.Quenbar.Tests.Wild;

/// <summary>
/// What a killed game leaves behind changes only when it writes its save and when the server takes a request.
/// So a cut after each of these is a cut at every moment.
/// </summary>
public class CutTests
{
    /// <summary>
    /// Moments counts up from 1 and does not get this far, so the game is not cut and no copy is
    /// made.
    /// </summary>
    const int Never = int.MaxValue;

    public static TheoryData<string> Names => [.. Deeds.All.Keys];

    [Theory, MemberData(nameof(Names))]
    public void Wherever_the_game_is_killed_a_deed_is_either_done_once_or_still_to_do(string name)
    {
        var deed = Deeds.All[name];
        using var uncut = new Attempt(deed, Never);
        var (before, after) = (uncut.Before, uncut.After);
        // A deed that changes nothing would make every comparison below true without proving
        // anything.
        Assert.NotEqual(before, after);
        // The uncut run tells how many moments there are: with three of them the deed is played
        // four times in all.
        for (var moment = 1; moment <= uncut.Moments; moment++)
        {
            using var attempt = new Attempt(deed, moment);
            // Declared after the attempt and therefore disposed before it, so the game ends while
            // its server still exists.
            using var rig = attempt.StartAgain(out var hands);
            var found = Owned.Now;
            // A staked card may be gone before the deed is done. With 12 cards and 1 staked, 11
            // cards and all else unchanged is accepted, and no second try follows.
            if (deed.StakedCards > 0 && found == before with { Cards = before.Cards - deed.StakedCards }) continue;
            Assert.True(found == before || found == after, $"Moment {moment}: {found}\nis neither {before}\nnor {after}");
            // Doing a repeatable deed again would rightly lead beyond the expected state.
            if (found == after && deed.IsRepeatable) continue;
            deed.Do(rig, hands);
            hands.Rest();
            // Where chance decides, the second try need not match the first run, so only a change
            // is asked for. Otherwise it must end at after, which also means that a deed found
            // done is not booked again.
            if (found == before && deed.IsByChance) Assert.NotEqual(before, Owned.Now);
            else Assert.True(Owned.Now == after, $"Moment {moment}: a second try leads from {found}\nto {Owned.Now}\nand not to {after}");
        }
    }

    [Theory]
    [InlineData("check-in")]
    [InlineData("donation")]
    [InlineData("mate's card")]
    [InlineData("weekly reward")]
    [InlineData("level's gift")]
    [InlineData("help")]
    [InlineData("helping")]
    [InlineData("asking for help")]
    [InlineData("giving a card")]
    public void A_deal_whose_answer_is_lost_is_booked_when_the_server_is_back(string name)
    {
        // Both attempts run to their end; the late one loses the answer and then has its link
        // restored. Equal results mean that the deal was booked once, neither dropped nor doubled.
        using var uncut = new Attempt(Deeds.All[name], Never);
        using var late = new Attempt(Deeds.All[name], Never, losesAnswer: true);
        Assert.NotEqual(late.Before, late.After);
        Assert.Equal(uncut.After, late.After);
    }

    [Fact]
    public void A_request_that_arrives_after_the_game_has_given_it_up_is_not_carried_out()
    {
        using var server = new SteppedServer();
        var player = new OtherPlayer(server, "Hana").Found("The Hot Pans");
        // The question comes before the request and is answered with false. From then on that
        // receipt is spent, so the check-in that arrives late is refused.
        Assert.False(Settle("slow"));
        Assert.Throws<InvalidOperationException>(() => CheckIn("slow"));
        CheckIn("second");
        // A request that the server turns down leaves its receipt undone, which is why the last
        // question gives false for it and true for "second".
        Assert.Throws<InvalidOperationException>(() => CheckIn("refused"));
        Assert.Equal((true, false), (Settle("second"), Settle("refused")));

        void CheckIn(string receipt) =>
            player.Do(ApiCalls.TeamCheckin, new TeamCheckinRequest { TeamId = player.TeamId, Receipt = receipt });

        bool? Settle(string receipt) =>
            player.Ask<SettleReceiptResult>(ApiCalls.SettleReceipt, new SettleReceiptRequest { Asked = receipt }).IsDone;
    }

    /// <summary>Cards and boosters are only counted: which ones a box holds is drawn when it is opened.</summary>
    sealed record Owned(int Gold, int Diamonds, int Trophies, int Cards, int Boosters, int Spins, int IronLevel, int TeamDeeds)
    {
        /// <summary>
        /// Reads the running game anew at each call, so a value kept earlier does not change along
        /// with the player.
        /// </summary>
        public static Owned Now =>
            Of(GameSave.Current, GameSave.Current.Get<ConsumablesProfile>(), GameSave.Current.Get<PersistenceProfile>());

        static Owned Of(GameSave save, ConsumablesProfile purse, PersistenceProfile bag) => new(
            purse.GetCount(SharedConsts.CoinId),
            purse.GetCount(SharedConsts.GemId),
            save.Get<PlayerGrowthProfile>().Exp,
            bag.CardEntries.Sum(card => card.Count),
            bag.ShortcutProps.Sum(booster => booster.Count),
            save.Get<LuckySpinProfile>().GetAllLeftPlayCnt(),
            save.Get<RestaurantProfile>().GetEntityLevel(Upgrades.Iron),
            save.Get<TeamTaskProfile>().Tasks.Sum(task => task.Progress));
    }

    /// <summary>One player on a server of his own does a deed; what follows the given moment reaches neither disk nor server.</summary>
    sealed class Attempt : IDisposable
    {
        /// <summary>
        /// Shared by the first game and the one started again: what the server had taken before the
        /// cut is still there when the copied folder is loaded.
        /// </summary>
        readonly SteppedServer _server = new(new() { HasCooks = false });
        readonly WatchedFolder _data = new();
        /// <summary>
        /// Stays null until the cut. It is both the copied folder and the sign that the game counts
        /// as dead.
        /// </summary>
        WatchedFolder? _leftBehind;

        public Attempt(Deed deed, int cutAt, bool losesAnswer = false)
        {
            // Preparation runs in a game of its own before the counting starts, so its saves are
            // not moments.
            Career.Single.Write(_data, _server, gold: 5000, diamonds: 500, change: player =>
            {
                GiveEveryTeamTask();
                deed.Prepare(player);
            });
            using var rig = Start(_data, out var hands);
            Before = Owned.Now;
            _data.Saved += Count;
            rig.Link().Interfere = (request, handle) =>
            {
                // After the cut no request may reach the server, although the game object goes on
                // running.
                if (_leftBehind != null) throw new IOException("The game is dead");
                var answer = handle(request);
                if (request.Body.AsSpan().IndexOf("\"receipt\""u8) < 0) return answer;
                // Counted after the server has handled the request and before the game gets the
                // answer, the point at which the two sides can disagree.
                Count();
                // When the answer is to be lost, the link goes down with it, so the game cannot
                // simply ask again until it is restored below.
                rig.Link().IsDown = losesAnswer;
                return losesAnswer ? null : answer;
            };
            deed.Do(rig, hands);
            if (losesAnswer)
            {
                hands.Wait(20);
                rig.Link().IsDown = false;
                hands.Wait(15);
            }
            // A dead game gets no further hands, since its requests would only fail.
            if (_leftBehind == null) hands.Rest();
            if (_leftBehind == null) hands.TurnTo(NavigationButtonType.PVE).Wait(4);   // the counters have caught up by then
            After = Owned.Now;

            void Count()
            {
                // Equality makes the copy just once. Later saves go on into the first folder and
                // leave the copy as it was.
                if (++Moments == cutAt) _leftBehind = _data.Copy();
            }
        }

        /// <summary>So that each deed for the team counts; the game would draw four of them.</summary>
        static void GiveEveryTeamTask()
        {
            var profile = GameSave.Current.Get<TeamTaskProfile>();
            // The reset is dealt with before the list is replaced. The new list has one task for
            // each CompleteType, taken from the first row that has it.
            profile.CheckResetTask();
            profile.Tasks = [.. GameConfig.Current.Get<TeamTaskConfig>().TaskEntries.DistinctBy(row => row.CompleteType)
                .Select(row => new TaskEntry(row.Id, row.CompleteType))];
        }

        public int Moments { get; private set; }

        public Owned Before { get; }

        public Owned After { get; }

        /// <summary>
        /// Needs an attempt whose cut was reached; after Never there is no folder to start from.
        /// </summary>
        public GameRig StartAgain(out Hands hands) => Start(_leftBehind!, out hands);

        public void Dispose() => _server.Dispose();

        GameRig Start(WatchedFolder data, out Hands hands)
        {
            var rig = GameRig.StartOn(data, _server);
            // Every fault that is reported while the hands play fails the test at once.
            hands = new(rig.Game, new LastingFaults(rig.Game, fault => Assert.Fail(fault)).AfterFrame);
            rig.ArriveOnStreet();
            hands.Rest();
            return rig;
        }
    }
}
