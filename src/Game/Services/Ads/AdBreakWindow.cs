/*
 * Runs a real-time countdown that ends in one of two ways: it runs out and sets IsWatched, or the
 * window is closed earlier and IsWatched stays false. Initialize fills in the tip and the truck,
 * and OnShown starts the countdown.
 */
using Torvik.Quenbar.Assets.Loading;

namespace Torvik.Quenbar.Services.Ads;

/// <summary>Five seconds with the food truck and a cooking tip. It covers everything and closes by itself.</summary>
public sealed class AdBreakWindow : UIWindowView, IClosableWindow
{
    public const float Seconds = 5;

    const int TipCount = 10;
    const float TruckScale = 150;

    [Child] readonly Graph _graphTruck = null!;
    [Child("CompTip/TextTip")] readonly Text _textTip = null!;
    [Child("CompCountdown/TextSeconds")] readonly Text _textSeconds = null!;
    [Child] readonly ProgressBar _barTime = null!;
    [Child] readonly Text _textReward = null!;
    [Child] readonly Button _btnClose = null!;
    [Child] readonly Transition _tick = null!;

    /// <summary>The countdown has reached its end.</summary>
    public bool IsWatched { get; private set; }

    /// <summary>The player is told that staying pays.</summary>
    public bool IsRewarded { get => _textReward.Visible; set => _textReward.Visible = value; }

    public override async Task Initialize<T>(T data)
    {
        Clock = Clock.Real;
        // Next gives 0 to 9, so the keys run from 1 to 10.
        _textTip.Value = StringUtils.GetLocalizedString($"AD_BREAK_TIP_{Game.Current.Random.Next(TipCount) + 1}") ?? "";
        _btnClose.Click.Add(CloseWindow);
        await UiToolkitUtils.CreateObjectToGraph(LoadingCover.Car, _graphTruck, TruckScale);
    }

    public override void OnShown()
    {
        base.OnShown();
        AlwaysOnTop = true;
        Start(CountDown);
    }

    public void CloseWindow() => Close();

    async Task CountDown()
    {
        var end = Clock.Real.Now + Seconds;
        while (Clock.Real.Now < end)
        {
            var left = end - Clock.Real.Now;
            _barTime.Value = 1 - left / Seconds;
            // Rounded up, 4.2 seconds left reads 5; the cap keeps a rounding error in the
            // subtraction from showing 6.
            ShowSeconds($"{Math.Ceiling(Math.Min(left, Seconds))}");
            await Clock.Real.NextFrame(this);
            // Closed during the wait: leave before IsWatched is set.
            if (IsClose) return;
        }
        // Set before Close, so that code reacting to the closing already sees it.
        IsWatched = true;
        Close();
    }

    void ShowSeconds(string seconds)
    {
        // Called every frame, but the tick may play only when the number changes.
        if (_textSeconds.Value == seconds) return;
        _textSeconds.Value = seconds;
        _tick.Play();
    }
}
