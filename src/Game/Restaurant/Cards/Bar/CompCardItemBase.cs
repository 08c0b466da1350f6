using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A card of a level with the energy that it has gathered.</summary>
public abstract class CompCardItemBase : AbstractUIComponent
{
    const float FillTime = 0.15f;

    /// <summary>Worded once a second, not in every frame.</summary>
    (int Seconds, string Text) _cooling = (-1, "");

    [Child("LoaderCard")] readonly Loader _loaderCardIcon = null!;
    [Child("LoaderEnergy")] readonly Loader _loaderEnergyIcon = null!;
    [Child("CompEnergy/ImageSelfBar")] readonly Image _imageEnergyBar = null!;
    [Child("CompEnergy/TextEnergy")] readonly Text _textEnergy = null!;

    Tween? _energyTweener;
    float _fullBar;

    public PlayerType PlayerType { get; private set; }

    public CardEntry? CardEntry { get; private set; }

    public int RequiredEnergy { get; protected set; }

    /// <summary>Never above what is required.</summary>
    public int CurrentEnergyValue { get; private set; }

    /// <summary>What the bar and the text show; it follows the energy in a moment.</summary>
    public float CurrentDisplayEnergyValue { get; private set; }

    public Loader LoaderEnergyIcon => _loaderEnergyIcon;

    public Loader LoaderCardIcon => _loaderCardIcon;

    protected virtual Image ImageEnergyBar => _imageEnergyBar;

    protected Text TextEnergy => _textEnergy;

    /// <summary>The part of the bar that the first bit of energy fills.</summary>
    protected virtual float EnergyBarBaseValue => 0.1f;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _fullBar = _imageEnergyBar.Width;
        ShowBar(0);
    }

    public virtual void Initialize(CardEntry? entry, PlayerType playerType)
    {
        (CardEntry, PlayerType) = (entry, playerType);
        if (entry == null)
        {
            Alpha = 0;
            return;
        }
        _loaderCardIcon.Url = $"ui://CardPackage/card_{entry.Id}";
        _loaderEnergyIcon.Url = $"ui://CommonUIPackage/energy_{(playerType == PlayerType.Player ? "blue" : "red")}";
        RequiredEnergy = RequiredEnergyOf(entry);
        RefreshEnergyUI(0);
    }

    protected abstract int RequiredEnergyOf(CardEntry entry);

    public void SetEnergyValue(int value, bool playAnim)
    {
        if (value == CurrentEnergyValue) return;
        CurrentEnergyValue = value;
        _energyTweener?.Kill();
        if (playAnim) PlayEnergyChangeAnim(CurrentDisplayEnergyValue, value, FillTime);
        else RefreshEnergyUI(value);
    }

    protected void PlayEnergyChangeAnim(float oldValue, float newValue, float duration) =>
        _energyTweener = Tween.Value(oldValue, newValue, duration, RefreshEnergyUI).SetEase(Ease.Linear).SetTarget(this);

    protected virtual void RefreshEnergyUI(float energyValue)
    {
        CurrentDisplayEnergyValue = energyValue;
        var shown = (int)MathF.Round(energyValue);
        _textEnergy.Value = shown == RequiredEnergy ? "FULL" : $"{shown}/{RequiredEnergy}";
        if (energyValue <= 0) ShowBar(0);
        else SetImageEnergyBar(energyValue / RequiredEnergy);
    }

    protected void SetImageEnergyBar(float progress) =>
        ShowBar(EnergyBarBaseValue + (1 - EnergyBarBaseValue) * Math.Min(progress, 1));

    /// <summary>The bar runs down with the seconds until the card gathers energy again.</summary>
    protected void ShowCooling(float remaining, float duration)
    {
        SetImageEnergyBar(remaining / duration);
        var seconds = (int)MathF.Ceiling(remaining);
        if (seconds != _cooling.Seconds) _cooling = (seconds, StringUtils.GetLocalizedString("TIME_TIPS_S", seconds) ?? "");
        _textEnergy.Value = _cooling.Text;
    }

    /// <summary>It is never shorter than its round ends.</summary>
    void ShowBar(float amount)
    {
        ImageEnergyBar.Visible = amount > 0;
        ImageEnergyBar.Width = Math.Max(ImageEnergyBar.Height, ProgressBar.StepwiseWidth(_fullBar, amount));
    }

    /// <summary>While the card is at work its bar stays full and tells no number.</summary>
    protected void ShowAtWork()
    {
        _energyTweener?.Kill();
        ShowBar(1);
        _textEnergy.Value = "";
    }

    /// <summary>The bar runs empty after the card's work.</summary>
    protected void PlayEnergyResetAnim()
    {
        const float ResetTime = 0.1f;
        RefreshEnergyUI(CurrentEnergyValue);
        ShowBar(1);
        _energyTweener = Tween.Value(1f, 0f, ResetTime, ShowBar).SetEase(Ease.SineOut).SetTarget(this);
    }
}
