/*
 * Plays out what a win adds to the piggy bank. Initialize has to come first: it keeps the amount
 * and the fullness from before the win, and through Visible it decides whether Show does anything.
 * Show pops the pig up, sends the icons off and finishes when the last has landed, while the first
 * landing starts the pig's reaction and the counting text.
 */
using Torvik.Quenbar.Common.IconFly;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The pig takes its share of a win, which was booked before.</summary>
public sealed class CompPiggyBank : AbstractUIComponent
{
    const string Pig = "Assets/Game/Activity/Local/PiggyBank/Prefab/PiggyBankSettleAccounts.prefab";
    /// <summary>
    /// Caps the icons, not the amount: a gain of 12 flies as 5 icons, a gain of 3 as 3.
    /// </summary>
    const int MostIcons = 5;
    const float PopTime = 0.2f;
    const float CountTime = 0.6f;

    [Child("GraphPuppet")] readonly Graph _graphPig = null!;
    [Child] readonly Text _textDiamondNum = null!;
    [Child] readonly Image _imageDiamond = null!;

    SkeletalAnimator? _pig;
    bool _isLastFull;
    int _lastDiamond;

    static PiggyBankProfile Bank => PiggyBankProfile.Current;

    /// <summary>Without a running bank, and after a bonus level, it stays away.</summary>
    public async Task Initialize()
    {
        // Zero size keeps the pig unseen until Show grows it to 1. Visible can't serve for that,
        // as Show reads it to learn whether the pig takes part.
        Scale = default;
        Visible = LevelInfo.Current.LevelType == LevelType.Normal && Bank.IsActive();
        if (!Visible) return;
        _isLastFull = Bank.LastIsFull();
        _lastDiamond = Bank.LastDiamondCountInGameWin;
        _textDiamondNum.Value = _isLastFull ? "Full" : $"{_lastDiamond}";
        _pig = (await UiToolkitUtils.CreateObjectToGraph(Pig, _graphPig))?.GetInChildren<SkeletalAnimator>();
        _pig?.PlaySkeletalClip(_isLastFull ? "idle_normal_full" : "idle_normal", isLoop: true);
    }

    public async Task Show(int diff, int star)
    {
        if (!Visible) return;
        await Tween.Value(0f, 1, PopTime, scale => Scale = new(scale)).SetEase(Ease.QuadOut).SetTarget(this);
        await FlyDiamond(diff, star);
    }

    async Task FlyDiamond(int diff, int star)
    {
        var hasLanded = false;
        IconFlyHelper.PlayIconFlyingAnim(_imageDiamond, _graphPig, new()
        {
            FlyCount = Math.Min(PiggyBankProfile.GetGoldByDiff(diff, star), MostIcons),
            AppearType = IconAppearType.RandomSurround,
            IsShowTrailingEffect = false,
            FirstFlightEndCallBack = FirstFlightEnd,
            LastFlightEndCallBack = () => hasLanded = true,
        });
        await Clock.Game.Until(() => hasLanded, this);
    }

    void FirstFlightEnd()
    {
        // The flight calls back later, when the component may already be disposed and its parts
        // must be left alone.
        if (IsDisposed) return;
        var isFull = Bank.IsFull();
        // Full before the win takes precedence over full now. A bank that this win fills plays
        // pop_award_full and counts up; one that was full already plays its own pop and skips the
        // count.
        var pop = _isLastFull ? "pop_award_full_before" : isFull ? "pop_award_full" : "pop_award";
        _pig?.PlaySkeletalClip(pop, isLoop: false, _isLastFull || isFull ? "idle_award_full" : "idle_award", isNextLoop: true);
        SEManager.Instance.Play(SoundEffect.ScoreHide);
        if (!_isLastFull) UiToolkitUtils.TweenValue(_textDiamondNum, _lastDiamond, Bank.CurrentDiamondCount, CountTime, ShowEndDiamond);
    }

    void ShowEndDiamond() => _textDiamondNum.Value = Bank.IsFull() ? "FULL" : $"{Bank.CurrentDiamondCount}";
}
