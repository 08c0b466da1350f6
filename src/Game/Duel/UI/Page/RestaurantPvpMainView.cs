/*
 * Runs the duel page of the main window, and the window that explains the rules. InitUI draws from
 * the profile; InitData has the season refreshed and passes Redraw, which calls InitUI again when
 * the answer is in. Activate does both on each visit. When the season's timer runs out,
 * GoIntoNextSeason shows the end and asks for fresh data. _isInView holds from ShowEnd to
 * Deactivate and decides whether a redraw may offer the season's gift.
 */
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Duel;

/// <summary>
/// The main window's fifth page: the season, the player's standing, and the way into a duel. It draws what is saved at once, and
/// again when the server has answered.
/// </summary>
public sealed class RestaurantPvpMainView() : LockedPage(NavigationButtonType.Activity)
{
    public const string PackageFolder = "Interface/Remote/RestaurantPvp/";
    const float WidestSeasonName = 860;
    const float TitleGap = 60;

    [Child] readonly UIComponent _locked = null!;
    [Child("Locked/TextTrophies")] readonly Text _textUnlockTrophies = null!;
    [Child] readonly UIComponent _compTitle = null!;
    [Child("CompTitle/ActivityStatus")] readonly Controller _titleStatusCtrl = null!;
    [Child("CompTitle/TextTimer")] readonly RemainingTime _textTimer = null!;
    [Child("CompTitle/TextSeason")] readonly Text _textSeason = null!;
    [Child("CompTitle/TextEnd")] readonly Text _textEnd = null!;
    [Child("CompTitle/BtnHelp")] readonly Button _btnHelp = null!;
    [Child("CompTier")] readonly RestaurantPvpTierInfo _tierInfo = null!;
    [Child("ActivityStatus")] readonly Controller _activityStatusCtrl = null!;
    [Child("Cause")] readonly Controller _causeCtrl = null!;
    [Child("Holdings/CompConsecutiveWins")] readonly RestaurantPvpConsecutiveWinsItem _consecutiveWinsItem = null!;
    [Child("Holdings/ListProtectiveCardTips")] readonly List _listProtectiveCardTips = null!;
    [Child] readonly Button _btnTierRewards = null!;
    [Child] readonly Button _btnMatchmaking = null!;
    [Child] readonly Button _btnDebug = null!;

    readonly SeasonGift _seasonGift = new();
    bool _isInView;

    static RestaurantPvpProfile Profile => RestaurantPvpProfile.Current;

    static bool IsUnlocked => EntryUnlockHelper.IsEntryUnlock(SharedConsts.DuelSystemId);

    public override async Task InitializeUI()
    {
        await base.InitializeUI();
        _textUnlockTrophies.Value = $"{EntryUnlockHelper.UnlockExp(SharedConsts.DuelSystemId)}";
        _btnHelp.Click.Add(() => Start(UISystem.Current.Open<RestaurantPvpHelpWindow>));
        _btnTierRewards.Click.Add(() => Start(UISystem.Current.Open<RestaurantPvpTierHelpWindow>));
        _btnMatchmaking.Click.Add(OnMatckmakingButtonClick);
        // Passes Redraw as the close callback, so that what was changed there shows on return.
        _btnDebug.Click.Add(() => UIWindowHelper.Open(nameof(RestaurantPvpDebugWindow), new RestaurantPvpDebugWindowData(Redraw)));
        _btnDebug.Visible = Game.Current.Settings.Debug;
        InitData();
        await InitUI();
    }

    /// <summary>The road may have opened the page meanwhile, and a server that failed is asked again.</summary>
    public override void Activate()
    {
        base.Activate();
        InitData();
        Redraw();
    }

    public override void ShowEnd()
    {
        base.ShowEnd();
        _isInView = true;
        Start(_seasonGift.Offer);
    }

    public override void Deactivate()
    {
        base.Deactivate();
        _isInView = false;
    }

    void InitData()
    {
        if (IsUnlocked && UserLogin.Instance.IsBackendLoggedIn) Profile.Season.Refresh(Redraw);
    }

    void Redraw()
    {
        // The refresh or the debug window can call back after the page is gone.
        if (IsDisposed) return;
        Start(InitUI);
        if (_isInView) Start(_seasonGift.Offer);
    }

    Task InitUI()
    {
        _locked.Visible = !IsUnlocked;
        if (!IsUnlocked || Profile.GetStatus() is ActivityStatus.Unavailable or ActivityStatus.IsMissedThisEvent)
        {
            _activityStatusCtrl.Page = "Error";
            _causeCtrl.Page = UserLogin.Instance.IsBackendLoggedIn ? "NoSeason" : "NoLogin";
            // Otherwise a countdown from an earlier drawing could run on and call GoIntoNextSeason
            // behind the error page.
            _textTimer.Stop();
            return Task.CompletedTask;
        }

        _textSeason.Value = Profile.GetSeasonName();
        // Widened first, so that the name is not measured inside the narrower width of an earlier
        // one. The result is rounded up and capped: 412.3 gives 413, and 1000 gives 860.
        _textSeason.Width = WidestSeasonName;
        _textSeason.Width = Math.Min(MathF.Ceiling(_textSeason.TextWidth), WidestSeasonName);
        // The callback is given just for a running season. With one that has ended, each redraw
        // could start the wait and the refresh again, and the refresh ends in a redraw.
        _textTimer.CountTo(Profile.EndDateTime, ended: Profile.IsActiveStatus() ? () => Start(GoIntoNextSeason) : null);
        CheckMatchmakingButtonVisible();
        RefreshProtectiveCard();
        _consecutiveWinsItem.SetData(Profile.NumberOfConsecutiveWins);
        return _tierInfo.InitializeSelfUI(isDynamicIcon: true, isShowDownEffect: true);
    }

    /// <summary>The next season starts the player anew, so it waits until a search for a rival is over.</summary>
    async Task GoIntoNextSeason()
    {
        // Shows the end at once, while the refresh waits until the main window is on top again.
        CheckMatchmakingButtonVisible();
        await Clock.Real.Until(() => UISystem.Current.GetTopWindow() is IMainWindow, this);
        InitData();
    }

    void CheckMatchmakingButtonVisible()
    {
        var isActive = Profile.IsActiveStatus();
        _activityStatusCtrl.Page = _titleStatusCtrl.Page = isActive ? "Active" : "End";
        // Centres the name, together with the end mark once the season is over. In a title 900
        // wide, a name of 400 and a mark of 100 make 400 + 60 + 100 = 560, so the name stands at
        // 170 and the mark at 630. The name's width must be final by now, which is why InitUI
        // measures it before this call.
        var titleWidth = _textSeason.Width + (isActive ? 0 : TitleGap + _textEnd.Width);
        _textSeason.X = (_compTitle.Width - titleWidth) / 2;
        _textEnd.X = _textSeason.X + _textSeason.Width + TitleGap;
    }

    void RefreshProtectiveCard()
    {
        _listProtectiveCardTips.ReturnAll();
        Add(RestaurantPvpProfile.StarProtectionCardId, Profile.StarProtectionCardCount);
        Add(RestaurantPvpProfile.TierClassProtectionCardId, Profile.TierClassProtectionCardCount);

        void Add(int cardId, int count)
        {
            if (count > 0) ((RestaurantPvpProtectiveCardItem)_listProtectiveCardTips.AddItem()!).SetData(cardId, count);
        }
    }

    static void OnMatckmakingButtonClick()
    {
        // The helper is asked to show the offline window itself, so a plain return is enough. It
        // comes before the login test, so a player without a network is told of that and not of
        // the login.
        if (NetworkHelper.CheckNetError(isShowNetOffLineWindow: true)) return;
        if (!UserLogin.Instance.IsBackendLoggedIn)
        {
            TellOfMissingLogin();
            return;
        }
        UIWindowHelper.Open(nameof(PreparationWindow), new PreparationWindowData(BattleType.Pvp));
    }

    /// <summary>Another try cannot help: the game logs in only when it starts.</summary>
    static void TellOfMissingLogin() => UIWindowHelper.Open(nameof(CommonTipsWindow), new CommonTipsWindowData
    {
        Title = StringUtils.GetLocalizedString("RESTAURANT_PVP_MATCH_FAILED"),
        Tips = StringUtils.GetLocalizedString("TEAM_NO_LOGIN"),
        Picture = CommonTipsWindow.SadHost,
        ShowConfirmButton = true,
    });
}

/// <summary>The rules of the duel in three pictures.</summary>
public sealed class RestaurantPvpHelpWindow : CommonHelpWindow
{
    const float Darkness = 0.8f;

    protected override float Step3EffectSize => 150;

    public override async Task Initialize<T>(T data)
    {
        await base.Initialize(data);
        // The layer belongs to UISystem and not to this window, so OnHide has to restore it, or
        // the darkness would outlast the help.
        UISystem.ChangeModalLayerAlpha(Darkness);
    }

    public override void OnHide()
    {
        base.OnHide();
        UISystem.RestoreModalLayerAlpha();
    }
}
