/*
 * Checks two small widgets, the avatar and the red point, where something arrives late or fails.
 * The avatar tests put SlowWeb in place of the network and so decide when a picture comes in,
 * after the widget may have been given to another player. The badge tests swap or feed the counts
 * behind a badge, notify a subject and look at the point's visibility and text.
 */
using System.Net;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Tests.Rewards;

/// <summary>Red points and avatars.</summary>
public sealed class WidgetTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so no two tests share a rig. The constructor loads
    /// the persistent objects that the widgets rely on, and Dispose ends the rig after the test.
    /// </summary>
    readonly GameRig _rig = GameRig.Start();

    public WidgetTests() => _rig.Await(PersistentObjectsLoader.Initialize());

    public void Dispose() => _rig.Dispose();

    /// <summary>Answers each request with a picture of one pixel when the test says so.</summary>
    sealed class SlowWeb : HttpMessageHandler
    {
        /// <summary>
        /// Oldest request first, so Answer serves them in the order in which they were sent. It
        /// throws if nothing was asked for, which also reveals a missing download.
        /// </summary>
        public Queue<TaskCompletionSource<HttpResponseMessage>> Requests { get; } = [];

        public void Answer() => Requests.Dequeue().SetResult(new(HttpStatusCode.OK)
        {
            Content = new ByteArrayContent(Convert.FromBase64String(
                "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==")),
        });

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // The task stays open until Answer sets its result, which holds the download for as
            // long as the test wants.
            var answer = new TaskCompletionSource<HttpResponseMessage>();
            Requests.Enqueue(answer);
            return answer.Task;
        }
    }

    [Fact]
    public void A_picture_that_arrives_after_its_row_was_reused_is_dropped_but_kept_for_the_next_time()
    {
        var web = new SlowWeb();
        // The device has to count as connected for a download to be tried at all.
        NetworkHelper.Simulated = NetworkReachability.LocalArea;
        _rig.Game.Set(new DownloadUtils.Web { Client = new(web) });
        var avatar = CommonAvatarItem.CreateInstance();
        void Arrive(string userId)
        {
            web.Answer();
            // The file is written outside the game's frames. Up to 600 s of game time pass
            // quickly, so a millisecond of real sleep per frame gives that work time to finish.
            _rig.Until(() => _rig.Game.Data.Exists(AvatarHelper.GetAvatarSavePath(userId)), seconds: 600, eachFrame: () => Thread.Sleep(1));
        }

        // The same widget asks for a picture and is then given a built-in avatar. When the picture
        // arrives it is saved, but what is shown stays.
        avatar.SetAvatar("ana", "https://a.example/ana").SetAvatar(4400001);
        Arrive("ana");
        Assert.Equal("ui://AvatarPackage/Avatar_4400001", avatar.LoaderAvatar.Url);

        avatar.SetAvatar("ben", "https://a.example/ben").SetAvatar("eve", "https://a.example/eve");
        // Ben's picture comes while the widget already waits for Eve's, so the unknown avatar
        // remains until hers is there.
        Arrive("ben");
        Assert.Equal(AvatarHelper.GetUnknownAvatarUrl(), avatar.LoaderAvatar.Url);
        Arrive("eve");
        Assert.IsType<Photo>(avatar.LoaderAvatar.Art);

        // Ana's picture is now taken from the saved file, at once and without a request.
        Assert.IsType<Photo>(avatar.SetUnknownAvatar().SetAvatar("ana", "https://a.example/ana").LoaderAvatar.Art);
        // The user id becomes part of the save path. One that leads out of its folder must not
        // even start a download, so no request is left waiting.
        avatar.SetAvatar("../Save", "https://a.example/mallory");
        Assert.Empty(web.Requests);
    }

    [Fact]
    public void A_reused_avatar_loses_the_frame_of_the_player_before()
    {
        var avatar = CommonAvatarItem.CreateInstance();
        var frame = avatar.Child<Loader>("LoaderFrame")!;
        avatar.SetAvatarFrame(1, hideDefaultFrame: true);
        Assert.Equal((true, "ui://FramePackage/Frame_6700001"), (frame.Visible, frame.Url));
        // There is no frame 99, and the default is to be hidden, so the loader must vanish and not
        // keep frame 1.
        avatar.SetAvatarFrame(99, hideDefaultFrame: true);
        Assert.False(frame.Visible);
    }

    [Fact]
    public void A_badge_follows_its_count_whatever_other_badges_do_and_stops_when_it_is_gone()
    {
        var (points, counts) = (RedPointEventSystem.Instance, _rig.Game.Get<RedPointCounts>().ByType);
        var (waiting, asked) = (0, 0);
        var button = new UIComponent { Size = new(200, 100) };
        // Works while nothing waits and throws as soon as something does. It is registered first,
        // so its failure must not keep the other badge from being updated.
        counts[RedPointEventType.TeamChat] = () => waiting == 0 ? 0 : throw new InvalidOperationException("no chat");
        counts[RedPointEventType.Team] = () =>
        {
            asked++;
            return waiting;
        };
        points.Init(RedPointEventType.TeamChat, button);
        var badge = points.Init(RedPointEventType.Team, button, RedPointType.Amount)!;
        Assert.Equal((new Vector2(90, -40), false), (badge.Position, badge.Child("Point")!.Visible));

        waiting = 3;
        points.NotifySubject(SubjectType.TeamChat);
        Assert.Equal((true, "3"), (badge.Child("Point")!.Visible, badge.Child<Text>("Point/TextRedPoint")!.Value));
        _rig.Game.TakeMistakes("no chat");
        waiting = 0;
        // A different subject than before, yet the badge has to follow here too and hide its point
        // at 0.
        points.NotifySubject(SubjectType.TeamCheckIn);
        Assert.False(badge.Child("Point")!.Visible);

        button.Dispose();
        // Counts from here, so that any question on behalf of the disposed button would show.
        asked = 0;
        points.NotifySubject(SubjectType.TeamTask);
        Assert.Equal(0, asked);
    }

    [Fact]
    public void A_countdown_badge_counts_the_spins_and_goes_when_its_time_is_up()
    {
        var end = TimeKit.GetServerTimeUtc().AddSeconds(5);
        var badge = RedPointEventSystem.Instance.Init(
            RedPointEventType.ButtonCollection_LuckySpin, new UIComponent(), RedPointType.Countdown, parameter: end)!;
        var point = badge.Child("Point")!;
        Assert.False(point.Visible);
        // One spin is what makes the point visible. At 4.5 s the end, 5 s after the start, is not
        // reached; a second later it has passed and the point goes although the spin is still
        // there.
        GameSave.Current.Get<LuckySpinProfile>().AddPlayCnt(LuckySpinType.Super, 1);
        _rig.Run(4.5);
        Assert.True(point.Visible);
        _rig.Run(1);
        Assert.False(point.Visible);
    }
}
