using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.GameSetting.UI;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Main.UI;

/// <summary>
/// The hub of the game: its pages lie side by side and follow the finger. A tap on the navigation bar and a swipe both end
/// in <see cref="ShowView"/>.
/// </summary>
public sealed partial class MainWindow : UIWindowView, IMainWindow, IClosableWindow
{
    [Child("CompNavigationButtonContent")] readonly NavigationButtonContent _navigationButtonContent = null!;
    [Child("CompTopContent")] readonly MainWindowTopContent _topContent = null!;
    [Child("CompTopContent/CompTopHud/BtnCollection")] readonly Button _btnCollection = null!;
    [Child("ListView")] readonly List _viewList = null!;

    readonly List<SwitchView> _switchViews = [];
    SwitchView? _currentOpeningView;
    bool _isDisplayed;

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
        foreach (var type in Enum.GetValues<NavigationButtonType>())
        {
            var view = (SwitchView)_viewList.Children[(int)type];
            if (view is LockedPage locked) locked.InitializeUI(type);
            else if (view is RestaurantSelectView street) await street.InitializeUI();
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
    public void OnDisplay()
    {
        _isDisplayed = true;
        ViewShowEnd();
    }

    /// <summary>The back key asks whether to leave the game instead.</summary>
    public void CloseWindow() { }
}
