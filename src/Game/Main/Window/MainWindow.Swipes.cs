namespace Torvik.Quenbar.Main.UI;

/// <summary>A slow swipe goes to the nearest page; a quick one turns the page even when it was short.</summary>
public sealed partial class MainWindow
{
    const float Slowing = 0.7f;

    readonly HashSet<SwitchView> _seenViews = [];

    ScrollPane Pane => _viewList.ScrollPane!;

    void FollowFinger()
    {
        Pane.Deceleration = Slowing;   // never past the next page
        Pane.Scrolled += OnScroll;
        Pane.ScrollEnded += () =>
        {
            Log.Info("OnScrollEnd");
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
        Log.Info($"ViewShowEnd _isShowed = {_isDisplayed}, isDragged = {Pane.IsDragged}");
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
