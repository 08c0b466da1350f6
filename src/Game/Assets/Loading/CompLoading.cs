namespace Torvik.Quenbar.Assets.Loading;

/// <summary>The bar of the start and loading screens with its percentage and a hint below.</summary>
public sealed class CompLoading : UIComponent
{
    /// <summary>Steps smaller than this are not worth a movement.</summary>
    const float SmallStep = 0.02f;

    /// <summary>Seconds of a movement to a new value.</summary>
    public const float MoveTime = 0.5f;

    [Child] readonly UIComponent _compHint = null!;
    [Child("CompHint/TextHint")] readonly Text _textHint = null!;
    [Child("CompProgressBar/ProgressBar")] readonly ProgressBar _progressBar = null!;
    [Child("CompProgressBar/TextPercentage")] readonly Text _textPercentage = null!;

    float _lastTargetLoadProgress = -1;
    float _currentDisplayProgress;

    /// <summary>What the bar shows now, 0 to 1.</summary>
    public float DisplayedProgress => (float)_progressBar.Value;

    protected override void OnConstruct() => _progressBar.Max = 1;

    public void Initialize() => SetProgress(0);

    /// <param name="isForce">Shows the value at once instead of moving there.</param>
    public void SetProgress(float value, bool isForce = false)
    {
        value = Math.Clamp(value, 0, 1);
        if (!isForce && Math.Abs(value - _lastTargetLoadProgress) < 1e-6f) return;
        _lastTargetLoadProgress = value;
        Game.Current.Tweens.Kill(_progressBar);
        if (isForce || value - _progressBar.Value < SmallStep) Display(value);
        else Tween.Value(_currentDisplayProgress, value, MoveTime, Display).SetEase(Ease.Linear).SetTarget(_progressBar);
    }

    /// <summary>Shows a text in place of the percentage.</summary>
    public void SetProgress(float value, string tips)
    {
        _progressBar.Value = value;
        _textPercentage.Value = tips;
    }

    public void SetHint(string hint)
    {
        _textHint.Value = hint;
        _compHint.Visible = true;
    }

    void Display(float value)
    {
        (_currentDisplayProgress, _progressBar.Value) = (value, value);
        _textPercentage.Value = $"{(int)(value * 100 + 1e-4f)}%";
    }
}
