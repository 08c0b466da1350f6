namespace Torvik.Quenbar.UI;

/// <summary>One reason for touches to wait. It can end only itself: after a reset there is nothing left to end.</summary>
public sealed class TouchBlock : IDisposable, IOwner
{
    readonly int _resets = UITouchController.Resets;
    readonly IOwner? _owner;
    bool _isReleased;

    internal TouchBlock(IOwner? owner)
    {
        _owner = owner;
        UITouchController.DisableTouch();
        if (owner != null) Work.Start(EndWithOwner, nameof(TouchBlock));
    }

    public bool IsAlive => !_isReleased && _owner is not { IsAlive: false };

    public void Dispose()
    {
        if (_isReleased) return;
        _isReleased = true;
        if (_resets == UITouchController.Resets) UITouchController.CancelDisableTouch();
    }

    async Task EndWithOwner()
    {
        try { await Clock.Real.Delay(double.PositiveInfinity, this); }
        finally { Dispose(); }
    }
}
