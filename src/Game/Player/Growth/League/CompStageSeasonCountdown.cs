/*
 * Writes the time left in the season once a second while the season is unlocked, and hides itself
 * otherwise.
 */
namespace Torvik.Quenbar.Player.Growth;

/// <summary>The time until the season ends. No screen shows it while seasons have no end.</summary>
public sealed class CompStageSeasonCountdown : AbstractUIComponent
{
    [Child] readonly Text _textCountdown = null!;

    DateTime _seasonEndDate;
    Timer? _timer;

    /// <summary>
    /// Never negative, and fractions are cut off: 59.9 seconds count as 59.
    /// </summary>
    long SecondsLeft => (long)Math.Max(0, (_seasonEndDate - TimeKit.GetServerTimeUtc()).TotalSeconds);

    public void Initialize()
    {
        var profile = GameSave.Current.Get<PlayerStageProfile>();
        Visible = profile.IsStageSeasonUnlock;
        if (!Visible) return;
        _seasonEndDate = profile.StageSeasonEndDateTime;
        ShowTime();
        // A repeated Initialize keeps the running timer, which reads the new end date at its next
        // tick.
        if (SecondsLeft > 0) _timer ??= Timer.Register(1, ShowTime, isLooped: true, useRealTime: true);
    }

    void ShowTime() => _textCountdown.Value = TimeKit.GetLeftTimeText(SecondsLeft, DateTimeFormat.Multilingual);

    protected override void OnDispose()
    {
        base.OnDispose();
        // The looping timer would otherwise go on writing to a disposed text.
        Timer.Cancel(_timer);
    }
}
