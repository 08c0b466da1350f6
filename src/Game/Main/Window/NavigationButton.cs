/*
 * Draws one page's button, its badge and the split line beside it, and switches them between
 * chosen and not chosen. A tap does not select the button: OnClick reports to the owner, which
 * calls SetSelectStatus on the old and the new button. InitializeUI has to come first, since
 * SetSelectStatus changes the width of the split line that it hands over. Tweens start from the
 * present values, so a change of mind halfway does not jump.
 */
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Main.UI;

/// <summary>The button of one page. The chosen one is wider, and its icon larger.</summary>
public sealed class NavigationButton : AbstractUIComponent
{
    public const float UnselectedWidth = 207;
    public const float SelectedWidth = 252;

    const float ChangeTime = 0.2f;
    const float BadgeScale = 1, SelectedBadgeGrowth = 1.2f;

    static readonly Vector2 BadgeOffset = new(-150, -16);
    static readonly Vector2 SelectedBadgeShift = new(10, -45);

    [Child] readonly Button _btnNavigation = null!;
    [Child("BtnNavigation/CompIcon/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("BtnNavigation/TextTitle")] readonly Text _textTitle = null!;
    [Child("BtnNavigation/Selected")] readonly Transition _selectedAnim = null!;
    [Child("BtnNavigation/Unselected")] readonly Transition _unselectedAnim = null!;
    [Child("BtnNavigation/Jump")] readonly Transition _jumpAnim = null!;

    NavigationButtonSplitLine _splitLine = null!;
    Action<NavigationButtonType>? _onClickAction;
    RedPointNodeBase? _redPoint;
    Vector2 _redPointUnselectedPos;
    Tween? _tweener;
    bool _isSelected;

    public NavigationButtonType ButtonType { get; private set; }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _btnNavigation.Mode = ButtonMode.Radio;   // it clicks as a switch does
        _btnNavigation.Click.Add(OnClick);
    }

    public void InitializeUI(NavigationButtonType type, NavigationButtonSplitLine splitLine, Action<NavigationButtonType> onClickAction)
    {
        ButtonType = type;
        _splitLine = splitLine;
        _onClickAction = onClickAction;
        (_loaderIcon.Url, _textTitle.Value) = (type.IconUrl(), type.Title());
        // On the first initialization there is no badge yet, so only the transition and the width
        // are set. The badge's place is recorded below, before any selection can shift it.
        SetSelectStatus(isSelected: false, isPlayAnim: false);
        _redPoint = RedPointEventSystem.Instance.Init(
            type.Badge(), _btnNavigation, RedPointType.Amount, BadgeOffset.X, BadgeOffset.Y, BadgeScale);
        // Every later badge place is worked out from this one. Without a badge it stays at zero
        // and is not used.
        _redPointUnselectedPos = _redPoint?.Position ?? default;
        RefreshRedPoint();
    }

    public void RefreshRedPoint() => _redPoint?.Notify();

    void OnClick()
    {
        // The chosen button only hops; telling the owner would change nothing.
        if (_isSelected) _jumpAnim.Play();
        else _onClickAction?.Invoke(ButtonType);
    }

    public void SetSelectStatus(bool isSelected, bool isPlayAnim)
    {
        _isSelected = isSelected;
        var (shown, hidden) = isSelected ? (_selectedAnim, _unselectedAnim) : (_unselectedAnim, _selectedAnim);
        // Both transitions belong to the same button, so the opposite one is stopped first and not
        // run to its end.
        hidden.Stop(complete: false);
        shown.Play();
        if (!isPlayAnim) shown.Stop();
        ChangeWidth(isSelected ? SelectedWidth : UnselectedWidth, isPlayAnim);
        if (_redPoint != null) MoveBadge(_redPoint, isPlayAnim);
    }

    /// <summary>Whoever has looked at the tasks is not reminded of them again while the main screen stays.</summary>
    void MoveBadge(RedPointNodeBase badge, bool isPlayAnim)
    {
        if (_isSelected && ButtonType == NavigationButtonType.Tasks) badge.Visible = false;
        // Added to the remembered place, not to the present one, so repeated selection does not
        // push the badge further away. From (60, -16) the chosen place is (70, -61).
        var place = _isSelected ? _redPointUnselectedPos + SelectedBadgeShift : _redPointUnselectedPos;
        var scale = new Vector2(_isSelected ? BadgeScale * SelectedBadgeGrowth : BadgeScale);
        // Position and scale both have the badge as their target, so one call ends both.
        Game.Current.Tweens.Kill(badge);
        if (!isPlayAnim)
        {
            (badge.Position, badge.Scale) = (place, scale);
            // The values are in place already; tweens would only delay them.
            return;
        }
        Tween.Value(badge.Position, place, ChangeTime, now => badge.Position = now).SetEase(Ease.Linear).SetTarget(badge);
        Tween.Value(badge.Scale, scale, ChangeTime, now => badge.Scale = now).SetEase(Ease.Linear).SetTarget(badge);
    }

    void ChangeWidth(float width, bool isPlayAnim)
    {
        // An older tween would keep writing its own width between the steps of the new one.
        _tweener?.Kill();
        if (isPlayAnim) _tweener = Tween.Value(Width, width, ChangeTime, Apply).SetEase(Ease.Linear).SetTarget(this);
        else Apply(width);

        void Apply(float value)
        {
            // Button and line lie in two separate lists. Both get the same width at each step and
            // both lists are laid out again, or the lines would drift away from the edges of the
            // buttons.
            _splitLine.Width = Width = value;
            (Parent as List)?.LayOut();
            (_splitLine.Parent as List)?.LayOut();
        }
    }
}

/// <summary>Parts a button from the next one; as wide as its button.</summary>
public sealed class NavigationButtonSplitLine : AbstractUIComponent
{
    [Child] readonly Loader _loaderLine = null!;

    /// <summary>
    /// Hides only the drawing. The component keeps its place and width in the list, so the last
    /// button has a line item like the others.
    /// </summary>
    public void InitializeUI(bool isShow) => _loaderLine.Visible = isShow;
}
