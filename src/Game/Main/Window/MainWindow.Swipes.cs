namespace Torvik.Quenbar.Main.UI;

/// <summary>A slow swipe goes to the nearest page; a quick one turns the page even when it was short.</summary>
public sealed partial class MainWindow
{
    const int Samples = 3;
    const float QuickStep = 8;           // units a frame
    const float ShortestSwipe = 0.05f;   // of a page
    const float Slowing = 0.7f;

    readonly HashSet<SwitchView> _seenViews = [];
    readonly float[] _lastThreeFrameDragDistance = new float[Samples];
    float _lastFrameListPosX;

    ScrollPane Pane => _viewList.ScrollPane!;

    void FollowFinger()
    {
        Pane.Deceleration = Slowing;   // never past the next page
        Pane.Scrolled += OnScroll;
        Pane.ScrollEnded += ViewShowEnd;
        _viewList.TouchBegin.Add(OnListViewTouchBegin);
        _viewList.TouchEnd.Add(OnListViewTouchEnd);
    }

    void OnListViewTouchBegin()
    {
        _lastFrameListPosX = Pane.Position.X;
        Array.Clear(_lastThreeFrameDragDistance);
    }

    void OnScroll()
    {
        IsScroll = true;
        if (!_isDisplayed) return;
        var x = Pane.Position.X;
        Array.Copy(_lastThreeFrameDragDistance, 1, _lastThreeFrameDragDistance, 0, Samples - 1);
        _lastThreeFrameDragDistance[^1] = x - _lastFrameListPosX;
        _lastFrameListPosX = x;
        if (Pane.IsDragged) Select(NearestPage(x), isScrollToView: false);
        RefreshViewVisibleStatus();
    }

    void OnListViewTouchEnd()
    {
        var step = _lastThreeFrameDragDistance.Average();
        if (!_isDisplayed || Math.Abs(step) < QuickStep) return;
        var way = Pane.Position.X / _viewList.Width;
        var (part, page) = (way - MathF.Floor(way), NearestPage(Pane.Position.X));
        if (step > 0 && part is >= ShortestSwipe and <= 0.5f && page + 1 < _switchViews.Count) Select(page + 1, isScrollToView: true);
        else if (step < 0 && part is >= 0.5f and <= 1 - ShortestSwipe && page > 0) Select(page - 1, isScrollToView: true);
    }

    int NearestPage(float x) => Math.Clamp((int)MathF.Round(x / _viewList.Width), 0, _switchViews.Count - 1);

    void Select(int page, bool isScrollToView) => _navigationButtonContent.SetSelectedButtonStatus((NavigationButtonType)page, isPlayAnim: true, isScrollToView);

    void ViewShowEnd()
    {
        if (!_isDisplayed || Pane.IsDragged) return;
        Select(NearestPage(Pane.Position.X), isScrollToView: false);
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
