using System.Globalization;

namespace Torvik.Quenbar.UI;

/// <summary>What the bar at the top can show; currencies by their item ids.</summary>
public enum HudItemType
{
    Exp = 1,
    Gold = 11010011,
    Diamond = 11010021,
}

/// <summary>An amount with its icon. It counts to its new value.</summary>
public abstract class HudItemBase : Button
{
    const int FirstShortened = 100000;

    [Child] readonly Loader _loaderBg = null!;
    [Child] readonly Text _textAmount = null!;

    Tween? _changeDisplayToDataTweener;
    Action? _customClickAction;

    [Child] public readonly Loader LoaderIcon = null!;

    /// <summary>-1 before it was initialised.</summary>
    public int CurrentDisplayValue { get; private set; } = -1;

    public HudItemType HudItemType { get; private set; }

    /// <summary>The amount in the save.</summary>
    public virtual int ProfileValue => 0;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Click.Add(_ => (_customClickAction ?? OnClick)());
    }

    /// <summary>An item out of the list's pool may have shown something else before.</summary>
    public virtual void Initialize(HudItemType type)
    {
        HudItemType = type;
        UnRegisterEvents();
        RegisterEvents();
        _customClickAction = null;
        _changeDisplayToDataTweener?.Kill();
        Display(ProfileValue);   // an equal amount of another currency may be written differently
    }

    protected virtual void RegisterEvents() { }

    protected virtual void OnClick() { }

    public void UnRegisterEvents() => StopListening();

    public void ChangeDisplayToProfileData(bool isPlayChangeAnim = true) => ChangeDisplayToTargetValue(ProfileValue, isPlayChangeAnim);

    public void ChangeDisplayToTargetValue(int targetValue, bool isPlayChangeAnim)
    {
        _changeDisplayToDataTweener?.Kill();
        if (targetValue == CurrentDisplayValue) return;
        if (!isPlayChangeAnim || !IsShownInTree) { Display(targetValue); return; }
        var time = Math.Clamp(Math.Abs((long)targetValue - CurrentDisplayValue) * 0.1f, 0.2f, 0.5f);
        _changeDisplayToDataTweener = Tween.Value(CurrentDisplayValue, targetValue, time, Display).SetEase(Ease.Linear).SetTarget(this);
    }

    void Display(int value)
    {
        CurrentDisplayValue = value;
        SetTextValue(FormatCurrencyValue(value));
    }

    public string FormatCurrencyValue(int value) =>
        value < FirstShortened || HudItemType == HudItemType.Diamond
            ? value.ToString(CultureInfo.InvariantCulture)
            : (value * 0.001).ToString("0.0", CultureInfo.InvariantCulture) + "k";

    public void SetTextValue(string text) => _textAmount.Value = text;

    public void SetTextFontSize(float fontSize) => _textAmount.FontSize = fontSize;

    public void SetCustomClickAction(Action? action) => _customClickAction = action;

    public void SetBg(string url) => _loaderBg.Url = url;
}
