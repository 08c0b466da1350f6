/*
 * Starts the game's services in sequence: Boot hands every caller one shared task, Run records a
 * failure for the program to show, and BringUp does the work. The order matters because later
 * steps use what earlier ones create: the Global object, the content packages, then the registered
 * persistent objects. The steps after the last await attach analytics, notices and the save upload
 * to what is already up.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.GameSetting.Model;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Services;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Services.Reports;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Assets;

/// <summary>Brings the whole game up, once and in a fixed order, before the first scene is built.</summary>
public sealed class BootStrap : SceneComponent
{
    sealed class State
    {
        public Task? Booting;
        public string? Problem;
    }

    /// <summary>Why the game cannot start. Without its windows it can tell nobody, so the program does.</summary>
    public static string? Problem => Game.Current.Get<State>().Problem;

    public static bool HasBegun => Game.Current.Get<State>().Booting != null;

    /// <summary>
    /// The login may complete after analytics has started with the id known at that moment, so the
    /// id is set again then.
    /// </summary>
    protected override void OnCreate() =>
        Listen<GeneralEventDefine.BackendLoginCompleted>(_ => AnalyticsTracking.Instance.UpdateUserId(LoginUtils.GetBackendId()));

    /// <summary>Every caller waits for the one start. After a failed one the next call tries again.</summary>
    public static Task Boot()
    {
        // The state belongs to the current Game. A task that is running or has succeeded is handed
        // out again; only a faulted one is replaced by a new Run.
        var state = Game.Current.Get<State>();
        return state.Booting is { IsFaulted: false } running ? running : state.Booting = Run();
    }

    /// <summary>Ends the program with the reason in one line.</summary>
    public static void GiveUp(Exception error) => Game.Current.Get<State>().Problem = error.GetBaseException().Message;

    static async Task Run()
    {
        try { await BringUp(); }
        catch (Exception error)
        {
            // Kept as text for Problem, while the rethrow faults the shared task, which is what
            // lets the next Boot try again.
            GiveUp(error);
            throw;
        }
    }

    static async Task BringUp()
    {
        InstantiateGlobalObject();
        Game.Current.Set(
            new DownloadNetwork(NetworkHelper.CheckConnections, NetworkHelper.IsWifi, () => NetworkHelper.CheckNetError(true)));
        // A non-empty remote path selects the host mode, whose package must have begun before
        // later steps ask for content.
        await AssetsManager.Instance.Init(PatchConfigHelper.GetRemotePath().Length > 0 ? PlayMode.Host : PlayMode.Offline);
        AdsProvider.Instance.Initialize(UserLogin.Instance.BackendId);
        // Registers the ActivityManager that is fetched below, and a UISystem if there is none
        // yet.
        await PersistentObjectsLoader.Initialize();
        GameSave.Current.Get<GameSettingProfile>().ResetCurLanguage();
        Game.Current.Localise = key => StringUtils.GetLocalizedString(key) ?? "";
        GuideManager.Instance.Initialize();
        PersistentObjectLocator.Get<ActivityManager>().Init();
        // The two run side by side, and a failure of either fails the whole start.
        await Task.WhenAll(UISystem.Current.Initialize(), RemoteConfigManager.Instance.Initialize());
        InitializeAnalytics();
        Game.Current.World.FindObject("Global")!.Add<Notifications>();
        ConnectSave();
        UISystem.Current.RequireNetwork = static () => !NetworkHelper.CheckNetError(isShowNetOffLineWindow: true);
        Work.Start(ClockWatch.Run, nameof(ClockWatch));
    }

    static void InitializeAnalytics() => AnalyticsTracking.Instance.Initialize(new AnalyticsTrackingConfigBuilder()
        .EnableService(AnalyticsService.Links, AnalyticsStore.Unknown)
        .EnableService(AnalyticsService.Play, AnalyticsStore.Unknown)
        .SetEventSource(new AnalyticsEventSources())
        .SetUserId(LoginUtils.GetBackendId())
        .Build());

    /// <summary>
    /// Called after the last await, so a start that failed at an earlier step has not attached the
    /// upload handler and a second try does not double it.
    /// </summary>
    static void ConnectSave()
    {
        GameSave.Current.UploadDue += isForced => SaveFileSynchronizer.Instance.TryUploadSave(isForced);
        Game.Current.World.FindObject("Global")!.Add<SaveNotices>();
    }

    /// <summary>Holds what no scene switch ends.</summary>
    static void InstantiateGlobalObject()
    {
        // A second try after a failed start finds the object here and keeps it, so its components
        // and the back key handler are not added twice.
        if (Game.Current.World.FindObject("Global") != null) return;
        var global = new SceneObject("Global");
        global.Keep();
        global.Add<ApplicationEventsDispatcher>();
        global.Add<MainThreadDispatcher>();
        global.Add<ButtonSounds>();
        var backKey = global.Add<BackButtonResponder>();
        // A function rather than a value, so GuideManager is not touched here, before BringUp
        // initializes it.
        backKey.IsSuspended = static () => GuideManager.Instance.IsInGuide;
        backKey.PressedInLevel += LevelBackKey.OnPressed;
    }
}
