/*
 * Shows one number, the seconds left or the guests still to come, as a text, a bar and a pulse on
 * the icon. Init chooses between the two by the level's side goal, and RefreshValue redraws all
 * three from a value.
 */
using System.Globalization;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>The time or the guests that are left, as a number on a bar. None of the level's displays has room for it.</summary>
public sealed class CompOldSideGoal : AbstractUIComponent
{
    [Child] readonly Loader _icon = null!;
    [Child("Value")] readonly Text _text = null!;
    [Child("Bar")] readonly ProgressBar _progressBar = null!;

    LastSecondsPulse _pulse = null!;
    string _suffix = "";
    int _maxValue;

    /// <summary>Percent of the bar that the least value fills.</summary>
    int _fixValue;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        // The bar's custom data must hold a whole number; anything else throws here.
        _fixValue = int.Parse(_progressBar.CustomData, CultureInfo.InvariantCulture);
        _pulse = new(_icon);
    }

    public void Init()
    {
        var (level, info) = (LevelManager.Instance!, LevelInfo.Current);
        var isTime = info.SideGoalType == SideGoal.Time;
        _icon.Url = info.SideGoalType.IconUrl();
        // Added to where the icon stands, so Init may run only once for each component.
        _icon.Position += info.LevelGoal switch
        {
            LevelGoal.Like => new(-5, 7),
            LevelGoal.Dish => new(0, -6),
            LevelGoal.Heart => new(0, -7),
            _ => Vector2.Zero,
        };
        (_maxValue, _suffix) = isTime ? (info.LimitTimer, "s") : (info.CustomerNum, "");
        // Comes after _maxValue is set, because GetCurPercent divides by it.
        RefreshValue(isTime ? level.RemainingTime : level.CanCreateCustomerCount);
    }

    public void RefreshValue(float value)
    {
        var shown = (int)MathF.Ceiling(value);
        _text.Value = $"{shown}{_suffix}";
        _progressBar.Value = GetCurPercent(shown);
        _pulse.Refresh(shown);
    }

    /// <summary>
    /// With a _fixValue of 10 and a maximum of 60, 60 gives 100, 30 gives 10 + 90 * 30 / 60 = 55
    /// and 1 gives 11.5. Zero is set apart so that the bar empties fully.
    /// </summary>
    public float GetCurPercent(int value) => value == 0 ? 0 : _fixValue + (100f - _fixValue) * value / _maxValue;
}
