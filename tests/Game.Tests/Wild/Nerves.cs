using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Wild;

/// <summary>
/// Startles a player at a third of all that changes before him, so that he acts a few frames later: faults lie where a new view
/// has not settled yet.
/// </summary>
sealed class Nerves(Random random)
{
    const int SlowestFrames = 25;

    (UIWindowView? Top, bool? TakesTouch, bool CanTouch, LevelStatus? Level) _view;
    int? _framesLeft;

    public bool IsCalm { get; set; }

    public bool IsStartled => _framesLeft == 0 && !IsCalm;

    public void AfterFrame()
    {
        if (_framesLeft > 0) _framesLeft--;
        var view = (Hands.Top, Hands.Top?.Touchable, UITouchController.IsEnabled, LevelManager.Instance?.Status);
        if (view != _view && random.Next(3) == 0) _framesLeft = random.Next(SlowestFrames + 1);
        _view = view;
    }

    public void Settle() => _framesLeft = null;
}
