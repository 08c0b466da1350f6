using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.GameSetting.UI;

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
        _btnCollection.Click.Add(() => Start(UISystem.Open<GameSettingWindow>));
        await InitializeView();
        _topContent.InitializeUI();
        _navigationButtonContent.InitializeUI();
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
        if (buttonType is NavigationButtonType.Shop or NavigationButtonType.PVE) _topContent.Show(isPlayAnimation);
        else _topContent.Hide(isPlayAnimation);
        _currentOpeningView = view;
        if (isScrollToView) _viewList.ScrollPane!.ScrollIntoView(view, isPlayAnimation);
        view.Show();
    }

    public override void OnShown()
    {
        base.OnShown();
        RefreshViewVisibleStatus();
        ActivityEventDefine.ActivityGetScore.SendEventMessage();
    }

    /// <summary>The main scene has come to rest: from now on swipes count, and pages report that they have arrived.</summary>
    public Task OnDisplay()
    {
        _isDisplayed = true;
        ViewShowEnd();
        return Task.CompletedTask;
    }

    /// <summary>The top bar has no strip of the trophy road yet.</summary>
    public Task RefreshPlayerLevelInfo() => Task.CompletedTask;

    /// <summary>The back key asks whether to leave the game instead.</summary>
    public void CloseWindow() { }

    ScrollPane Pane => _viewList.ScrollPane!;

    /// <summary>A slow swipe goes to the nearest page; a quick one turns the page even when it was short.</summary>
    void FollowFinger()
    {
        Pane.Deceleration = Slowing;   // never past the next page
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
    }
}
