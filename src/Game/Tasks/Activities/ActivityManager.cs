/*
 * Gathers the activities from the save, fetches the server's events for them and answers what
 * menus, levels and win screens ask. GetAllServerActivityData picks the activities that need new
 * data and sends one request built by RequestFor; Take then hands each its event and has missing
 * content checked. The queries filter the same list by interface, name or menu side. That list is
 * built on each access, so the state lives in the profiles and not here.
 */
using Torvik.Quenbar.Entity.Abstract;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Tasks;

/// <summary>Knows all activities, and asks the server about them in one request.</summary>
public sealed class ActivityManager
{
    const float LongestWait = 2;

    public static ActivityManager Current => PersistentObjectLocator.Get<ActivityManager>();

    /// <summary>The profiles of the save. Their order decides between equal priorities.</summary>
    public List<IActivity> Activities =>
    [
        GameSave.Current.Get<WelcomePackProfile>(), GameSave.Current.Get<PiggyBankProfile>(), GameSave.Current.Get<InviteFriendsProfile>(),
    ];

    public IEnumerable<IActivityServer> ServerActivities => Activities.OfType<IActivityServer>();

    /// <summary>The template of an activity's icon in the side menu.</summary>
    public static string IconAddressOf(string activityName) => $"Assets/Game/Common/Prefabs/ActivityIcon/{activityName}.prefab";

    /// <summary>
    /// The activity's name is the key in the query, so two activities with the same name would make
    /// ToDictionary throw. ServerActivity.GetNewEvent uses this too, with a list of one.
    /// </summary>
    public static GetInGameEventRequest RequestFor(IEnumerable<IActivityServer> activities) => new()
    {
        QueryEvents = activities.ToDictionary(activity => activity.GetActivityName(), activity => activity.GetQueryId()),
        UserId = LoginUtils.GetBackendId(),
        LevelPlayed = GameSave.Current.Get<RestaurantProfile>().MaxPassLevelId,
    };

    public void Init()
    {
        foreach (var activity in Activities) activity.Initialize();
    }

    /// <summary>Waits two seconds at most; a later answer is still taken.</summary>
    public async Task GetAllServerActivityData()
    {
        if (NetworkHelper.CheckNetError(isShowNetOffLineWindow: false))
        {
            Log.Error("网络错误");
            return;
        }
        // The list is fixed here because the answer changes what NeedUpdateData says, and the
        // callback must reach the same activities that were asked.
        var eventList = ServerActivities.Where(activity => activity.NeedUpdateData()).ToList();
        if (eventList.Count == 0) return;

        var isGettingData = true;
        var end = Clock.Game.Now + LongestWait;
        ServerHttpApi.GetInGameEvents(
            RequestFor(eventList),
            answer =>
            {
                // Ends the wait before the answer is worked through. The failure callback ends it
                // too but tells no activity, so their need for data stays and the next call asks
                // again.
                isGettingData = false;
                Take(answer, eventList);
            },
            _ => isGettingData = false);
        await Clock.Game.Until(() => !isGettingData || Clock.Game.Now >= end);
    }

    void Take(GetInGameEventsResult answer, List<IActivityServer> asked)
    {
        foreach (var activity in asked)
        {
            // Find gives null when the answer holds no event of that name. The activity is told
            // even so, and can note that the server has replied.
            var target = answer.InGameEvents.Find(running => running.ActivityName == activity.GetActivityName());
            Log.Info($"AAAAAAAA ---> ActivityName = {activity.GetActivityName()}, target = {target}, {target?.EventId}");
            activity.OnServerDataFetched(target);
        }
        CheckActivityAssetIsLackAndDownload(answer.InGameEvents.ConvertAll(running => running.ActivityName));
    }

    public void CheckActivityAssetIsLackAndDownload(List<string> activityNames)
    {
        if (!NetworkHelper.IsWifi()) return;
        // A name without a server activity adds no labels, and a label that several activities
        // share is checked once.
        var labels = activityNames.SelectMany(name => GetActivity<IActivityServer>(name)?.GetAssetLabels() ?? []).Distinct();
        AssetUpdateHelper.Instance.CheckAssetIsLackAndDownload([.. labels], autoOpenDownloadWindow: false);
    }

    public List<IActivity> GetAllCanShowEnterActivity() => Activities.FindAll(activity => activity.CanDisplayMenu());

    public List<IActivity> GetAllCanShowEnterLeftMenuActivity() => ShownOn(MenuType.Left);

    public List<IActivity> GetAllCanShowEnterRightMenuActivity() => ShownOn(MenuType.Right);

    /// <summary>
    /// The smallest priority comes first. OrderBy is stable: with priorities 2, 1, 1 the second
    /// profile leads, then the third, then the first.
    /// </summary>
    List<IActivity> ShownOn(MenuType side) =>
        [.. GetAllCanShowEnterActivity().Where(activity => activity.GetMenuType() == side).OrderBy(activity => activity.GetMenuPriority())];

    public IActivity? GetActivityByActivityName(string activityName) => GetActivity<IActivity>(activityName);

    public T? GetActivity<T>() => Activities.OfType<T>().FirstOrDefault();

    public T? GetActivity<T>(string activityName) =>
        Activities.Where(activity => activity.GetActivityName() == activityName).OfType<T>().FirstOrDefault();

    /// <summary>
    /// The first activity of this kind in the list decides alone; later ones are not asked.
    /// </summary>
    public IActivityScoreInLevel? GetShowInGameActivity() =>
        GetActivity<IActivityScoreInLevel>() is { ShowScoreInGame: true } first ? first : null;

    public List<IActivityScore> GetAllShowInGameWinActivity() =>
        [.. Activities.OfType<IActivityScore>().Where(activity => activity is { ShowInGameWinWindow: true, ScoreInGame: > 0 })];

    public bool CheckNeedShowActivityGetScore() => Activities.OfType<ISideMenuScore>().Any(activity => activity.CheckNeedShowGetScore());

    /// <summary>
    /// OfType drops the nulls of activities that have no such output.
    /// </summary>
    public List<Output> GetAllOutPut(bool isAvatar) =>
        [.. Activities.Select(activity => isAvatar ? activity.GetAvatarOutPut() : activity.GetFrameOutPut()).OfType<Output>()];
}
