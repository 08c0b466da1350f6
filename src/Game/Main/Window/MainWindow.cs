using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Main.UI;

/// <summary>
/// The hub of the game: its pages lie side by side and follow the finger. A tap on the navigation bar and a swipe both end
/// in <see cref="ShowView"/>.
/// </summary>
public sealed class MainWindow : UIWindowView, IMainWindow, IClosableWindow
{
    const float Slowing = 0.7f;

    [Child("CompNavigationButtonContent")] readonly NavigationButtonContent _navigationButtonContent = null!;
    [Child("CompTopContent")] readonly MainWindowTopContent _topContent = null!;
    [Child("CompTopContent/CompTopHud/BtnCollection")] readonly Button _btnCollection = null!;
    [Child("CompButtonCollectionPanel")] readonly ButtonCollectionPanel _collectionPanel = null!;
    [Child("CompNavigationButtonContent/CompShopClaimTips")] readonly CompShopClaimTips _compShopClaimTips = null!;
    [Child("CompActivityMenu")] readonly ActivityMenu _activityMenu = null!;
    [Child("ListView")] readonly List _viewList = null!;

    readonly List<SwitchView> _switchViews = [];
    SwitchView? _currentOpeningView;
    bool _isDisplayed;

    readonly HashSet<SwitchView> _seenViews = [];

    /// <summary>From the first movement of the pages until one of them has come to rest.</summary>
    public bool IsScroll { get; private set; }

    public override async Task Initialize<T>(T data)
    {
        Listen<GeneralEventDefine.SetSelectedNavigationButton>(message =>
            ShowView(message.ButtonType, message.IsPlayAnimation, message.IsScrollToView));
        Listen<GeneralEventDefine.MainWindowPlayerLevelInfoShowUnlock>(message => OnStripShowsUnlock(message.UnlockId));
        _btnCollection.Click.Add(_collectionPanel.Show);
        await InitializeView();
        await _topContent.InitializeUI();
        _navigationButtonContent.InitializeUI();
        await _activityMenu.Initialize();
    }

    async Task InitializeView()
    {
        foreach (var view in _viewList.Children.Cast<SwitchView>())
        {
            await view.InitializeUI();
            _switchViews.Add(view);
        }
        _viewList.LayOut();
        FollowFinger();
    }

    /// <summary>The page of a button.</summary>
    public SwitchView GetView(NavigationButtonType buttonType) =>
        _switchViews[(int)(Enum.IsDefined(buttonType) ? buttonType : NavigationButtonType.PVE)];

    public SwitchView? GetCurrentOpenView() => _currentOpeningView;

    public HudItemBase? GetHudItem(HudItemType type) => _topContent.GetHudItem(type);

    public UIComponent GetCompAvatar() => _topContent.GetCompAvatar();

    public Button GetBtnCollection() => _btnCollection;

    void ShowView(NavigationButtonType buttonType, bool isPlayAnimation, bool isScrollToView)
    {
        var view = GetView(buttonType);
        if (view == _currentOpeningView) return;
        Log.Info($"ShowView Type = {buttonType}, isPlayAnimation = {isPlayAnimation}, isScrollToView = {isScrollToView}");
        if (HasTopBar(buttonType)) _topContent.Show(isPlayAnimation, showPlayerLevelInfo: buttonType == NavigationButtonType.PVE);
        else _topContent.Hide(isPlayAnimation);
        if (buttonType == NavigationButtonType.Shop) HideShopClaimTips();
        _currentOpeningView = view;
        if (isScrollToView) _viewList.ScrollPane!.ScrollIntoView(view, isPlayAnimation);
        view.Show();
    }

    static bool HasTopBar(NavigationButtonType page) => page switch
    {
        NavigationButtonType.Shop or NavigationButtonType.PVE => true,
        NavigationButtonType.Tasks => EntryUnlockHelper.IsEntryUnlock(SharedConsts.DailyTaskSystemId),
        _ => false,
    };

    void OnStripShowsUnlock(int unlockId)
    {
        if (unlockId == SharedConsts.LuckySpinSystemId) ShowShopClaimTips(CompShopClaimTips.ShopClaimTipsType.LuckySpin);
        if (unlockId == SharedConsts.LuckyBoxSystemId) ShowShopClaimTips(CompShopClaimTips.ShopClaimTipsType.LuckyBox);
    }

    public void ShowShopClaimTips(CompShopClaimTips.ShopClaimTipsType type) => _compShopClaimTips.Show(type);

    public void HideShopClaimTips() => _compShopClaimTips.Hide();

    public void RefreshRedPoint() => _navigationButtonContent.RefreshRedPoint();

    public override void OnShown()
    {
        base.OnShown();
        RefreshRedPoint();
        RefreshViewVisibleStatus();
        ActivityEventDefine.ActivityGetScore.SendEventMessage();
    }

    /// <summary>The main scene has come to rest: from now on swipes count, and pages report that they have arrived.</summary>
    public async Task OnDisplay()
    {
        _isDisplayed = true;
        await CheckPlayExpAnimation();
        if (!IsDisposed) ViewShowEnd();
    }

    public Task CheckPlayExpAnimation() => _topContent.CheckPlayExpAnimation();

    public Task RefreshPlayerLevelInfo() => _topContent.RefreshPlayerLevelInfo();

    /// <summary>The back key asks whether to leave the game instead.</summary>
    public void CloseWindow() { }

    public bool TryGoBack()
    {
        if (!_collectionPanel.Visible) return _currentOpeningView?.TryGoBack() == true;
        _collectionPanel.Hide();
        return true;
    }

    ScrollPane Pane => _viewList.ScrollPane!;

    /// <summary>A slow swipe goes to the nearest page; a quick one turns the page even when it was short.</summary>
    void FollowFinger()
    {
        Pane.Deceleration = Slowing;   // never past the next page
        Pane.TakesWheel = false;       // it is turned over what looks like a list
        Pane.Scrolled += OnScroll;
        Pane.ScrollEnded += () =>
        {
            Log.Verbose("OnScrollEnd");
            ViewShowEnd();
        };
        _viewList.TouchEnd.Add(OnListViewTouchEnd);
    }

    void OnScroll()
    {
        IsScroll = true;
        if (!_isDisplayed) return;
        if (Pane.IsDragged) SelectNearest(Pane.Position.X);
        RefreshViewVisibleStatus();
    }

    /// <summary>The navigation bar need not wait until the page has arrived.</summary>
    void OnListViewTouchEnd()
    {
        if (_isDisplayed) SelectNearest(Pane.Destination.X);
    }

    void SelectNearest(float x)
    {
        var page = Math.Clamp((int)MathF.Round(x / _viewList.Width), 0, _switchViews.Count - 1);
        _navigationButtonContent.SetSelectedButtonStatus((NavigationButtonType)page, isPlayAnim: true, isScrollToView: false);
    }

    void ViewShowEnd()
    {
        Log.Verbose($"ViewShowEnd _isShowed = {_isDisplayed}, isDragged = {Pane.IsDragged}");
        if (!_isDisplayed || Pane.IsDragged) return;
        SelectNearest(Pane.Position.X);
        IsScroll = false;
        RedPointEventSystem.Instance.NotifySubject(SubjectType.TeamCheckIn);   // a new day may have begun
        _currentOpeningView?.ShowEnd();
    }

    /// <summary>Pages off the screen rest.</summary>
    void RefreshViewVisibleStatus()
    {
        foreach (var view in _switchViews)
        {
            var x = view.X - Pane.Position.X;
            if (x < Width - 0.01f && x > 0.01f - view.Width)
            {
                if (_seenViews.Add(view)) view.Activate();
            }
            else if (_seenViews.Remove(view)) view.Deactivate();
        }
        RefreshActivityMenu();
    }

    /// <summary>The side menu comes and goes with the street.</summary>
    void RefreshActivityMenu()
    {
        var street = GetView(NavigationButtonType.PVE);
        var wasVisible = _activityMenu.Visible;
        _activityMenu.X = street.X - Pane.Position.X;
        _activityMenu.Visible = _seenViews.Contains(street);
        if (_activityMenu.Visible && !wasVisible) _activityMenu.RefreshActivityData();
    }
}
