/*
 * Builds one button and one split line for each NavigationButtonType and keeps the single
 * selection among them. Taps on buttons and the three events listened to here all end in
 * SetSelectedButtonStatus, which switches the two buttons, moves the mark and then announces the
 * page. The buttons must exist before the first selection, because an unknown type is ignored.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Main.UI;

/// <summary>The bar at the lower edge. It alone knows which page is chosen; everybody else asks it or listens to it.</summary>
public sealed class NavigationButtonContent : AbstractUIComponent
{
    const float MarkWidth = 253;
    const float MarkTime = 0.2f;

    readonly List<NavigationButton> _navigationBtns = [];
    NavigationButton? _currentSelectedNavigationButton;

    [Child("ListNavigationButtonSplitLine")] readonly List _navigationButtonSplitLineList = null!;
    [Child("ListNavigationButton")] readonly List _navigationButtonList = null!;
    [Child] readonly Image _imageSelectedBg = null!;

    public void InitializeUI()
    {
        InitializeNavigationButton();
        // Also sends the selection event, so whoever needs this first message has to listen before
        // InitializeUI is called.
        SetSelectedButtonStatus(NavigationButtonType.PVE, isPlayAnim: false, isScrollToView: true);
        Listen<GeneralEventDefine.ClickMainWindowDiamondHud>(_ => SetSelectedButtonStatus(NavigationButtonType.Shop, true, true));
        Listen<GeneralEventDefine.UnlockWindowClickGoButton>(_ => SetSelectedButtonStatus(NavigationButtonType.PVE, true, true));
        Listen<GeneralEventDefine.DisplayAppointMainView>(message => SetSelectedButtonStatus(message.NavigationType, true, true));
    }

    void InitializeNavigationButton()
    {
        // Items go back to their lists first, so that a second call does not add a second row.
        _navigationButtonList.ReturnAll();
        _navigationButtonSplitLineList.ReturnAll();
        _navigationBtns.Clear();
        var types = Enum.GetValues<NavigationButtonType>();
        foreach (var type in types)
        {
            var button = (NavigationButton)_navigationButtonList.AddItem()!;
            var splitLine = (NavigationButtonSplitLine)_navigationButtonSplitLineList.AddItem()!;
            _navigationBtns.Add(button);
            // A line parts a button from the next, so the last type shows none.
            splitLine.InitializeUI(isShow: type != types[^1]);
            button.InitializeUI(type, splitLine, pressed => SetSelectedButtonStatus(pressed, isPlayAnim: true, isScrollToView: true));
        }
        _imageSelectedBg.Width = MarkWidth;
    }

    public void RefreshRedPoint() => _navigationBtns.ForEach(button => button.RefreshRedPoint());

    /// <summary>Choosing the page that is chosen already changes nothing.</summary>
    public void SetSelectedButtonStatus(NavigationButtonType buttonType, bool isPlayAnim, bool isScrollToView)
    {
        // Leaves early in two cases: the page is chosen already, or no button has this type.
        // Neither sends an event.
        if (_currentSelectedNavigationButton?.ButtonType == buttonType
            || _navigationBtns.Find(button => button.ButtonType == buttonType) is not { } chosen)
            return;
        // Both buttons change in equal time, so while one shrinks from 252 to 207 the other grows
        // by as much.
        _currentSelectedNavigationButton?.SetSelectStatus(isSelected: false, isPlayAnim);
        _currentSelectedNavigationButton = chosen;
        chosen.SetSelectStatus(isSelected: true, isPlayAnim);
        // Buttons before the chosen one are all unselected, so the target needs no finished
        // layout: the third button, index 2, lies 2 * 207 = 414 from the list's edge.
        MoveMark(_navigationButtonList.X + _navigationBtns.IndexOf(chosen) * NavigationButton.UnselectedWidth, isPlayAnim);
        // Sent last, when buttons and selection already hold the new state that listeners may ask
        // for.
        GeneralEventDefine.SetSelectedNavigationButton.SendEventMessage(buttonType, isPlayAnim, isScrollToView);
    }

    void MoveMark(float x, bool isPlayAnim)
    {
        // Ends a move to an earlier target, which would otherwise pull the mark back.
        Game.Current.Tweens.Kill(_imageSelectedBg);
        if (isPlayAnim) Tween.Value(_imageSelectedBg.X, x, MarkTime, value => _imageSelectedBg.X = value).SetTarget(_imageSelectedBg);
        else _imageSelectedBg.X = x;
    }
}
