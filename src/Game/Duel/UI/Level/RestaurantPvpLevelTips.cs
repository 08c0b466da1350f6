/*
 * Shows two notices over a duel. The countdown is fed the remaining time through
 * CheckShowCountDownTips and picks its own moments to change; _currentDisplayCD goes from
 * NotStarted down to 0, where it stays. The double-score notice needs InitializeUI to load its
 * banner, then Show for the announcement, ShowLighting for the looping light and Hide to end it.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Duel;

/// <summary>The last ten seconds, as big numbers that squash and stretch.</summary>
public sealed class RestaurantPvpLevelCountdownTips : AbstractUIComponent
{
    const int StartDisplayCD = 10, NotStarted = -1;
    const float LatestStart = 2, Lead = 0.1f;
    const float Squashes = 0.133f, Settles = 0.0667f, Fades = 0.2f, Stretch = 1.25f, GroundAlpha = 0.4f;

    [Child("ImageCDBg")] readonly UIObject _imageCDBg = null!;
    [Child("Number/TextCountdown")] readonly Text _textCountdown = null!;

    int _currentDisplayCD = NotStarted;

    /// <param name="remaining">Seconds.</param>
    public void CheckShowCountDownTips(float remaining)
    {
        var isFirst = _currentDisplayCD == NotStarted;
        if (remaining > StartDisplayCD || _currentDisplayCD == 0) return;
        // A countdown that would begin with less than 2 seconds left is not shown. Once running,
        // each number gives way up to 0.1 seconds early: 10 stays while more than 9.1 seconds
        // remain, and at 9.08 the value rounds to 9. After a long gap numbers are skipped, so 6.2
        // leads straight to 6.
        if (isFirst ? remaining < LatestStart : remaining > _currentDisplayCD - 1 + Lead) return;
        _currentDisplayCD = (int)MathF.Round(remaining);
        Game.Current.Tweens.Kill(_textCountdown);
        if (isFirst)
        {
            Visible = true;
            _imageCDBg.Alpha = 0;
            _textCountdown.Scale = new(1, 0);
            FadeGround(GroundAlpha);
            ShowNumber();
        }
        else ScaleNumber(0, Squashes, Ease.QuadOut).OnComplete(_currentDisplayCD > 0 ? ShowNumber : null);
        // No number follows at 0: the last one shrinks away and the ground fades with it.
        if (_currentDisplayCD == 0) FadeGround(0);
    }

    public void SetCD(int cd) => _textCountdown.Value = $"{Math.Clamp(cd, 1, StartDisplayCD)}";

    void ShowNumber()
    {
        SetCD(_currentDisplayCD);
        ScaleNumber(Stretch, Squashes, Ease.QuadIn).OnComplete(() => ScaleNumber(1, Settles, Ease.QuadOut));
    }

    Tween ScaleNumber(float to, float seconds, Ease ease) =>
        Tween.Value(_textCountdown.Scale.Y, to, seconds, y => _textCountdown.Scale = new(1, y)).SetEase(ease).SetTarget(_textCountdown);

    void FadeGround(float to)
    {
        Game.Current.Tweens.Kill(_imageCDBg);
        Tween.Value(_imageCDBg.Alpha, to, Fades, alpha => _imageCDBg.Alpha = alpha).SetTarget(_imageCDBg);
    }
}

/// <summary>Announces that dishes pay double, and then lights the edge of the screen for as long as that lasts.</summary>
public sealed class RestaurantPvpLevelDoubleScoreTips : AbstractUIComponent
{
    [Child] readonly UIObject _imageLightingTips = null!;
    [Child] readonly Graph _graphEffect = null!;
    [Child("Announce")] readonly Transition _announce = null!;
    [Child("Show")] readonly Transition _showAnim = null!;

    SkeletalAnimator? _banner;

    public async Task InitializeUI() => _banner = await DuelEffects.Create("DoubleScoreText", _graphEffect);

    public void Show()
    {
        Visible = true;
        // The banner is null until it has loaded, and Show then makes do with the transition and
        // the sound. When its single run ends, just its graph is hidden; the component stays
        // visible for ShowLighting.
        _banner?.PlaySkeletalClip("idle", isLoop: false, () => _graphEffect.Visible = false);
        _announce.Play();
        SEManager.Instance.Play(SoundEffect.PvpShowTime);
    }

    public void ShowLighting()
    {
        _imageLightingTips.Visible = true;
        _showAnim.Play(times: -1);
    }

    public void Hide()
    {
        _showAnim.Stop();
        Visible = false;
    }
}
